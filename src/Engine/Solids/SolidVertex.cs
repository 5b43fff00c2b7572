using System.Numerics;

namespace Keepshore.Engine.Solids;

public readonly record struct SolidVertex(Vector3 Position, Vector3 Normal, Colour Colour);

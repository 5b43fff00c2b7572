using System.Numerics;

namespace Keepshore.Engine.Solids;

public readonly record struct Ball(Vector3 Centre, float Radius);

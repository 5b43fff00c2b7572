using System.Numerics;

namespace Keepshore.Engine.Solids;

/// <summary>A corner of a triangle.</summary>
public readonly record struct SolidVertex(Vector3 Position, Vector3 Normal, Colour Colour);

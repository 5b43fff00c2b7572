using System.Numerics;

namespace Keepshore.Engine.Triggers;

/// <summary>The first body on a ray's way, and where the ray met it.</summary>
public readonly record struct RayHit(Body Body, Vector3 Point);

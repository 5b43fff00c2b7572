using System.Numerics;

namespace Keepshore.Engine.Particles;

/// <summary>One small solid in flight.</summary>
public struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;
    public Vector3 Axis;
    public float Angle;
    public float Age;
    public float Life;

    /// <summary>From 0 at its birth to 1 at its end.</summary>
    public readonly float Share => Age / Life;
}

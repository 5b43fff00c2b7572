using System.Numerics;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Particles;

/// <summary>Looks and motion of one kind of particle. Directions are relative to the emitter, sizes and speeds are in world units.</summary>
/// <param name="Solid">The shape. Without one it is a soft puff with a radius of one metre, in the colours of the tints, whose alpha is its opacity.</param>
public sealed record ParticleKind(Solid? Solid = null)
{
    /// <summary>In seconds; each particle lives up to a third less.</summary>
    public float Life { get; init; } = .8f;

    public Vector3 Direction { get; init; } = Vector3.UnitY;

    /// <summary>Maximum deviation from the direction, in degrees.</summary>
    public float Spread { get; init; } = 35;

    /// <summary>Initial speed in metres per second; each particle is up to a third slower.</summary>
    public float Speed { get; init; } = 3;

    /// <summary>Downward acceleration, in metres per second squared.</summary>
    public float Gravity { get; init; } = 9;

    /// <summary>Share of its speed that a particle loses per second.</summary>
    public float Drag { get; init; }

    /// <summary>Maximum distance from the emitter at which a particle starts, in metres.</summary>
    public float Radius { get; init; } = .1f;

    /// <summary>Height of the space in which particles start, as a share of its width.</summary>
    public float HeightShare { get; init; } = 1;

    public float StartSize { get; init; } = 1;

    public float EndSize { get; init; }

    /// <summary>Degrees per second, round a different axis for each particle.</summary>
    public float Spin { get; init; } = 360;

    /// <summary>Whether each particle starts at a random angle; off for those that fall straight.</summary>
    public bool Tumbles { get; init; } = true;

    /// <summary>Laid over the solid's colours at the start; its alpha is its share.</summary>
    public Colour StartTint { get; init; } = Colour.Clear;

    public Colour EndTint { get; init; } = Colour.Clear;
}

using System.Numerics;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Particles;

/// <summary>How one sort of particles looks and flies. Ways are those of the emitter, sizes and speeds those of the world.</summary>
/// <param name="Solid">What flies; without one it is a soft puff, one unit in radius, in the colours of the tints, whose alpha thins it.</param>
public sealed record ParticleKind(Solid? Solid = null)
{
    /// <summary>Seconds; each particle lives up to a third less.</summary>
    public float Life { get; init; } = .8f;

    public Vector3 Direction { get; init; } = Vector3.UnitY;

    /// <summary>How far ways may differ from the direction, in degrees.</summary>
    public float Spread { get; init; } = 35;

    /// <summary>Units a second at the start; each particle has up to a third less.</summary>
    public float Speed { get; init; } = 3;

    public float Gravity { get; init; } = 9;

    /// <summary>The share of its speed that a particle loses in a second.</summary>
    public float Drag { get; init; }

    /// <summary>How far from the emitter's middle particles may begin.</summary>
    public float Radius { get; init; } = .1f;

    /// <summary>The height of the space in which they begin, as a share of its width.</summary>
    public float Flatness { get; init; } = 1;

    public float StartSize { get; init; } = 1;

    public float EndSize { get; init; }

    /// <summary>Degrees a second, round an axis of its own for each particle.</summary>
    public float Spin { get; init; } = 360;

    /// <summary>Begins turned anyhow; what falls straight does not.</summary>
    public bool Tumbles { get; init; } = true;

    /// <summary>Laid over the solid's colours at the start; alpha is the share.</summary>
    public Colour StartTint { get; init; } = Colour.Clear;

    public Colour EndTint { get; init; } = Colour.Clear;
}

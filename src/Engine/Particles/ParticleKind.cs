using System.Numerics;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Particles;

/// <summary>Looks and motion of one kind of particle. The direction turns with the emitter, whose scale has no effect.</summary>
/// <param name="Solid">The shape. Without one it is a soft puff with a radius of one metre, in the colours of the tints, whose alpha is its opacity.</param>
public sealed record ParticleKind(Solid? Solid = null)
{
    /// <summary>In seconds; each particle lives up to a third less.</summary>
    public float Life { get; init; } = .8f;

    public Vector3 Direction { get; init; } = Vector3.UnitY;

    /// <summary>Most particles deviate from the direction by less than this angle, in degrees.</summary>
    public float Spread { get; init; } = 35;

    /// <summary>Initial speed in metres per second; each particle is up to a third slower.</summary>
    public float Speed { get; init; } = 3;

    /// <summary>Downward acceleration, in metres per second squared.</summary>
    public float Gravity { get; init; } = 9;

    /// <summary>Air resistance: the share of its current speed that a particle loses, per second.</summary>
    public float Drag { get; init; }

    /// <summary>Radius of the space round the emitter in which particles start, in metres.</summary>
    public float Radius { get; init; } = .1f;

    /// <summary>Height of that space as a share of its width.</summary>
    public float HeightShare { get; init; } = 1;

    /// <summary>Scale of the shape at the start.</summary>
    public float StartSize { get; init; } = 1;

    public float EndSize { get; init; }

    /// <summary>Degrees per second, round a different axis for each particle.</summary>
    public float Spin { get; init; } = 360;

    /// <summary>Seconds of its flight for which a puff leaves a streak of light behind it. It needs a speed.</summary>
    public float Streak { get; init; }

    /// <summary>Whether each particle starts at a random angle. Otherwise it starts upright.</summary>
    public bool HasRandomAngle { get; init; } = true;

    /// <summary>Laid over the solid's colours at the start; its alpha is its share.</summary>
    public Colour StartTint { get; init; } = Colour.Clear;

    public Colour EndTint { get; init; } = Colour.Clear;
}

using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Particles;

/// <summary>
/// Emits particles from its object's position: in one burst, at a steady rate, or along the way of the object. They don't move with
/// the object. Each new particle takes the slot of the oldest one, even if that still flies.
/// </summary>
public sealed class ParticleEmitter(ParticleKind kind, int capacity = 64) : Component
{
    private readonly Particle[] _particles = new Particle[capacity];
    private int _next;

    /// <summary>Number of particles that are due, including a part of the next one.</summary>
    private float _pending;

    private Vector3 _lastPosition;
    private float _untilBurst;
    private bool _isNew;

    public ParticleKind Kind => kind;

    /// <summary>Number of particles that are emitted together, once after each start.</summary>
    public int Burst { get; init; }

    /// <summary>Seconds from the start to the burst, so that several emitters can form one effect.</summary>
    public float BurstDelay { get; init; }

    /// <summary>Particles per second.</summary>
    public float Rate { get; set; }

    /// <summary>Particles per metre that the object moves.</summary>
    public float Trail { get; set; }

    /// <summary>Whether rate and trail emit new particles. Those in flight, and a burst that is due, go on either way.</summary>
    public bool IsPlaying { get; set; } = true;

    /// <summary>All slots. Those with a life of 0 are empty.</summary>
    public ReadOnlySpan<Particle> Particles => _particles;

    public int Count { get; private set; }

    /// <summary>Removes all particles and starts again, as when the emitter is enabled.</summary>
    public void Play()
    {
        Array.Clear(_particles);
        (Count, _pending) = (0, 0);
        (_isNew, IsPlaying) = (true, true);
        _untilBurst = Burst > 0 ? BurstDelay : float.PositiveInfinity;
    }

    protected internal override void OnEnabled() => Play();

    internal void Move(float seconds, Random random)
    {
        Fly(seconds);
        var place = Transform.Position;
        // Code that enables the emitter may set its position only afterwards.
        if (_isNew)
            (_isNew, _lastPosition) = (false, place);
        int burst = 0;
        if (_untilBurst <= 0)
            (_untilBurst, burst) = (float.PositiveInfinity, Burst);
        _untilBurst -= seconds;
        if (IsPlaying)
            _pending += Rate * seconds + Trail * Vector3.Distance(place, _lastPosition);
        int count = Math.Min(burst + (int)_pending, capacity);
        for (int i = 0; i < count; i++)
            Add(Vector3.Lerp(_lastPosition, place, (i + 1f) / count), random);
        _pending -= (int)_pending;
        _lastPosition = place;
    }

    private void Fly(float seconds)
    {
        Count = 0;
        float kept = MathF.Max(1 - kind.Drag * seconds, 0);
        foreach (ref var particle in _particles.AsSpan())
        {
            if (particle.Life <= 0)
                continue;
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                particle.Life = 0;
                continue;
            }
            particle.Velocity = particle.Velocity * kept - new Vector3(0, kind.Gravity * seconds, 0);
            particle.Position += particle.Velocity * seconds;
            particle.Angle += kind.Spin * seconds;
            Count++;
        }
    }

    private void Add(Vector3 place, Random random)
    {
        var aside = PointInBall(random);
        var direction = Vector3.Transform(Vector3.Normalize(kind.Direction), Transform.Rotation);
        direction = Vector3.Normalize(direction + aside * MathF.Tan(float.DegreesToRadians(Math.Clamp(kind.Spread, 0, 89))));
        ref var particle = ref _particles[_next];
        if (particle.Life <= 0)
            Count++;
        particle = new Particle
        {
            Position = place + PointInBall(random) * new Vector3(kind.Radius, kind.Radius * kind.HeightShare, kind.Radius),
            Velocity = direction * kind.Speed * Vary(random),
            Axis = Vector3.Normalize(PointInBall(random) + new Vector3(0, .01f, 0)),
            Angle = kind.HasRandomAngle ? random.NextSingle() * 360 : 0,
            Life = kind.Life * Vary(random),
        };
        _next = (_next + 1) % capacity;

        static float Vary(Random random) => 1 - random.NextSingle() / 3;

        static Vector3 PointInBall(Random random)
        {
            while (true)
            {
                var point = new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) * 2 - Vector3.One;
                if (point.LengthSquared() <= 1)
                    return point;
            }
        }
    }
}

/// <summary>One particle in flight. Times are in seconds, the angle is in degrees.</summary>
public struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;
    public Vector3 Axis;
    public float Angle;
    public float Age;
    public float Life;

    /// <summary>The share of its life that has passed, from 0 to 1.</summary>
    public readonly float Share => Age / Life;
}

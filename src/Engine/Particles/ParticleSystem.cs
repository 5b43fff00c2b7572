using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;

namespace Keepshore.Engine.Particles;

/// <summary>Moves the particles of all emitters. They are only visual, so they have their own random numbers and leave the game's sequence unchanged.</summary>
public sealed class ParticleSystem(Scene scene, Clock clock)
{
    private readonly LiveSet<ParticleEmitter> _emitters = scene.Live<ParticleEmitter>();
    private readonly Random _random = new(1);

    public void Step()
    {
        foreach (var emitter in _emitters)
            emitter.Move(clock.Delta, _random);
    }
}

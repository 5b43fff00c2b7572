using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Particles;

/// <summary>Moves what the emitters threw. Looks only: it has a chance of its own, so that it changes nothing in the game's.</summary>
public sealed class ParticleSystem(Scene scene, Clock clock)
{
    private readonly LiveSet<ParticleEmitter> _emitters = scene.Live<ParticleEmitter>();
    private readonly Random _random = new(1);

    /// <summary>One step.</summary>
    public void Step()
    {
        foreach (var emitter in _emitters)
            emitter.Move(clock.Delta, _random);
    }
}

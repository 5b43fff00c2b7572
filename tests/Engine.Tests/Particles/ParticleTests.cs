/*
 * Runs emitters in a game loop step by step and counts their living particles. AddEmitter puts an
 * emitter on an object of its own in the scene, since it is the step of the loop that makes it
 * emit. A second has 60 steps, so the particles of the shared kind, which live for half a second,
 * are gone after 30.
 */
using System.Numerics;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Particles;
using Keepshore.Engine.Solids;
using Xunit;

namespace Keepshore.Engine.Tests.Particles;

public sealed class ParticleTests
{
    private readonly GameLoop _loop = new(seed: 1);
    private readonly ParticleKind _kind = new(new Solid("Spark", [])) { Life = .5f, Gravity = 0 };

    [Fact]
    public void ABurstIsEmittedOnceAndAgainWhenPlayed()
    {
        var emitter = AddEmitter(new ParticleEmitter(_kind) { Burst = 12 });
        _loop.Step(1);
        Assert.Equal(12, emitter.Count);
        // One step more than the 30 of a life, so that rounding cannot keep a particle alive.
        _loop.Step(31);
        Assert.Equal(0, emitter.Count);
        emitter.Play();
        _loop.Step(1);
        Assert.Equal(12, emitter.Count);
    }

    [Fact]
    public void ARateEmitsUntilStoppedAndParticlesFinishTheirFlight()
    {
        var emitter = AddEmitter(new ParticleEmitter(_kind) { Rate = 30 });
        _loop.Step(12);
        // At 30 a second, 12 steps or .2 seconds make 6 particles; rounding may delay the last
        // one.
        Assert.InRange(emitter.Count, 5, 6);
        emitter.IsPlaying = false;
        _loop.Step(1);
        Assert.InRange(emitter.Count, 5, 6);
        _loop.Step(31);
        Assert.Equal(0, emitter.Count);
    }

    [Fact]
    public void ABurstStartsAtTheEmittersPositionAfterItsDelay()
    {
        var emitter = AddEmitter(new ParticleEmitter(_kind with { Speed = 0, Radius = 0 }) { Burst = 4, BurstDelay = .1f });
        emitter.Transform.Position = new Vector3(9, 0, 0);
        // The delay of .1 seconds takes 6 steps: nothing may appear after 5, and the whole burst
        // is there after 8.
        _loop.Step(5);
        Assert.Equal(0, emitter.Count);
        _loop.Step(3);
        Assert.Equal(4, emitter.Count);
        Assert.All(emitter.Particles.ToArray().Where(particle => particle.Life > 0), particle => Assert.Equal(9, particle.Position.X));
    }

    [Fact]
    public void ATrailLeavesParticlesAlongThePathOfItsObject()
    {
        var emitter = AddEmitter(new ParticleEmitter(_kind with { Speed = 0, Radius = 0 }) { Trail = 2 });
        // The first step fixes the place where the path begins. The move by 5 units in the next
        // one then gives 5 * 2 = 10 particles, one for each half unit. Without speed and radius
        // they stay exactly on the path.
        _loop.Step(1);
        emitter.Transform.Position = new Vector3(5, 0, 0);
        _loop.Step(1);
        Assert.Equal(10, emitter.Count);
        float[] places = [.. emitter.Particles.ToArray().Where(particle => particle.Life > 0).Select(particle => particle.Position.X)];
        Assert.Equal([.5f, 1, 1.5f, 2, 2.5f, 3, 3.5f, 4, 4.5f, 5], places);
    }

    [Fact]
    public void NewParticlesReplaceTheOldestAtFullCapacity()
    {
        var emitter = AddEmitter(new ParticleEmitter(_kind, capacity: 8) { Burst = 8 });
        _loop.Step(10);
        emitter.Trail = 1;
        emitter.Transform.Position = new Vector3(3, 0, 0);
        _loop.Step(1);
        Assert.Equal(8, emitter.Count);
        // The path of 3 units adds 3 particles of age 0, which take the places of 3 from the
        // burst.
        Assert.Equal(3, emitter.Particles.ToArray().Count(particle => particle.Age == 0));
    }

    private ParticleEmitter AddEmitter(ParticleEmitter emitter)
    {
        _loop.Scene.Add(new SceneObject("emitter", emitter));
        return emitter;
    }
}

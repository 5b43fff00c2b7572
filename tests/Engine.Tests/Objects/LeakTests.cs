/*
 * Creates and destroys a million scene objects, each with components, a subscription and a running
 * tween, and checks that nothing of them stays behind. The subject lives until the end, so a
 * subscription that outlived its object would still receive the final value.
 */
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using R3;
using Xunit;

namespace Keepshore.Engine.Tests.Objects;

public sealed class LeakTests
{
    [Fact]
    public void AMillionObjectsLeakNothing()
    {
        var loop = new GameLoop(seed: 1);
        using var news = new Subject<int>();
        int received = 0;
        long before = 0;
        for (int step = 0; step < 1000; step++)
        {
            for (int i = 0; i < 1000; i++)
            {
                var item = loop.Scene.Add(new SceneObject("Item", new Body(Shape.Upright(.5f, 1)), new Busy()));
                news.Subscribe(_ => received++).TiedTo(item);
                loop.Tweens.Move(item, default, 1);
                item.Destroy();
            }
            loop.Step();
            // Measured only after 101 steps, when caches and lists have grown to their usual size.
            // Some 899,000 objects follow, so keeping a single byte for each would already exceed
            // the limit.
            if (step == 100)
                before = GC.GetTotalMemory(forceFullCollection: true);
        }
        news.OnNext(1);
        Assert.Equal((0, 0, 0), (received, loop.Tweens.RunningCount, loop.Scene.FindAll<Component>(alsoInactive: true).Count));
        Assert.Empty(loop.Scene.Live<Body>());
        long grown = GC.GetTotalMemory(forceFullCollection: true) - before;
        Assert.True(grown < 100_000, $"{grown} bytes more than after 100 steps");
    }

    /// <summary>Overrides hooks only so that the scene lists it for them.</summary>
    private sealed class Busy : Component
    {
        protected override void OnStarted() { }

        protected override void OnUpdate() { }
    }
}

/*
 * Checks how pools hand out scene objects, take them back and limit how many they keep, mainly by
 * counting objects in the scene. Effects return by themselves when their lifetime ends, loot
 * returns through ReleaseLootAnimation, and an IPoolable through the callback its pool gives it.
 * The constructor arrives at home, where loot is pooled, before any test begins.
 */
using System.Numerics;
using Keepshore.Engine.Flights;
using Keepshore.Engine.Objects;
using Keepshore.Game.Data;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Services.Scenes;
using Xunit;

namespace Keepshore.Game.Tests.Services;

public sealed class PoolTests : IDisposable
{
    /// <summary>A template without a <see cref="PoolItem"/>, so its pool keeps five copies.</summary>
    private static readonly Template<SceneObject> Spark = new("spark", static () => new SceneObject(""));

    /// <summary>Its pool begins with three pieces and keeps up to four, which is twice the count.</summary>
    private readonly CurrencyData _shell = new() { Id = "Shell", poolCount = 2, poolCreateAtStartCount = 3 };
    private readonly GameFixture _game;

    public PoolTests()
    {
        // The currency must be among the assets before the game loads, as its pool is filled at
        // the start.
        _game = new GameFixture(assets => assets.Add("Game/Currency/Shell", _shell));
        _game.Arrive();
    }

    private PoolController Pools => _game.Get<PoolController>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ThePoolKeepsCopiesAfterTheirLifetimeUpToItsMaximum()
    {
        // The parent is turned and enlarged, so a returned copy that kept its rotation or scale
        // would fail the last check of this test.
        var parent = Add("parent", new Vector3(1, 2, 3));
        (parent.Transform.Yaw, parent.Transform.LocalScale) = (90, new Vector3(2));
        // Six copies are one more than the pool keeps, so five remain as inactive roots after
        // their return.
        for (int i = 0; i < 6; i++)
            Assert.Equal(parent.Transform.Position, Pools.SpawnSceneObject(Spark, parent, lifeTime: 1)!.Transform.Position);
        Assert.Equal(6, parent.Children.Count);

        // Lifetimes follow the scaled clock: at scale 0, two seconds pass and copies with a
        // lifetime of one second stay.
        _game.Loop.Clock.Scale = 0;
        _game.Wait(2);
        Assert.Equal(6, parent.Children.Count);

        _game.Loop.Clock.Scale = 1;
        _game.Wait(1.1f);
        Assert.Empty(parent.Children);
        Assert.Equal(5, _game.Loop.Scene.Roots.Count(item => item is { Name: "spark", IsActive: false }));
        var next = Pools.SpawnSceneObject(Spark, null, lifeTime: 1)!.Transform;
        Assert.Equal((Quaternion.Identity, Vector3.One), (next.Rotation, next.Scale));
    }

    [Fact]
    public void AnEffectOutlivesItsParentIfItIsDetachedFirst()
    {
        var (careful, careless) = (Add("careful"), Add("careless"));
        var kept = Pools.SpawnSceneObject(Spark, careful, lifeTime: 1)!;
        var lost = Pools.SpawnSceneObject(Spark, careless, lifeTime: 1)!;
        // Takes the copy away from its parent, which would otherwise destroy it along with itself,
        // as happens to the other one.
        Pools.ClearPoolObjects(careful);
        careful.Destroy();
        careless.Destroy();
        Assert.Equal((false, true), (kept.IsGone, lost.IsGone));

        _game.Wait(1.1f);
        // Six spawns are more than the pool can hold, so the returned copy must come up among
        // them. None may be the destroyed one, which wouldn't be active.
        var next = Enumerable.Range(0, 6).Select(_ => Pools.SpawnSceneObject(Spark, null, lifeTime: 1)!).ToList();
        Assert.Contains(kept, next);
        Assert.All(next, copy => Assert.True(copy.IsActiveInScene));
    }

    [Fact]
    public void LootIsPooledOnlyAtHome()
    {
        Assert.Equal(3, CountOf("Shell"));
        // Three pieces are ready and three more are made. On return the pool keeps 2 * 2 = 4, and
        // the other two go.
        var pieces = Enumerable.Range(0, 6).Select(_ => Pools.SpawnLootAnimation(_shell)).ToList();
        pieces[0].Transform.LocalScale = new Vector3(3);
        foreach (var piece in pieces)
            Pools.ReleaseLootAnimation(piece);
        Assert.Equal(4, CountOf("Shell"));
        // This piece was released first, while the pool had room, so it was kept and its scale of
        // 3 was reset.
        Assert.Equal(Vector3.One, pieces[0].Transform.LocalScale);
        // A second release throws, so the same piece can't be in the pool twice and be handed out
        // to two users.
        Assert.Throws<InvalidOperationException>(() => Pools.ReleaseLootAnimation(pieces[0]));

        var scenes = _game.Get<ISceneController>();
        scenes.LoadTravelLevel(0);
        _game.StepUntil(() => scenes.IsTravelLevel, "a journey");
        // On a journey no pieces are kept ready, and a released one is destroyed instead of
        // stored.
        Assert.Equal(0, CountOf("Shell"));
        var one = Pools.SpawnLootAnimation(_shell);
        Pools.ReleaseLootAnimation(one);
        Assert.True(one.IsGone);
    }

    [Fact]
    public void AHundredPiecesCanFlyWithASmallPool()
    {
        var target = Add("purse", new Vector3(0, 0, 5));
        // The second round starts with the pool the first one left, and must end with four pieces
        // again.
        for (int round = 0; round < 2; round++)
        {
            var flight = _game.Loop.Flights.Launch(new FlightPlan { Amount = 100, Gap = .01f, IsOwed = true, Target = target, Show = _ => Fly() });
            _game.StepUntil(() => !flight.IsRunning, "the last piece");
            Assert.Equal(100, flight.Landed);
            Assert.Equal(4, CountOf("Shell"));
        }

        LootAnimation Fly()
        {
            var piece = Pools.SpawnLootAnimation(_shell);
            // The piece gives itself back, as the release method is passed along with its path.
            piece.SetPath(default, height: 0, arcShare: 0, () => target.Transform.Position, tumble: default, Pools.ReleaseLootAnimation);
            return piece;
        }
    }

    [Fact]
    public void APoolableReturnsThroughItsCallback()
    {
        var pool = new ObjectPool<Puff>(() => _game.Loop.Scene.Add(new SceneObject("puff").Add(new Puff())), capacity: 3);
        Assert.Equal(3, CountOf("puff"));
        // Three puffs exist from the start, so the fourth is made on demand. It is kept as well,
        // so capacity is a starting number and not a limit.
        var puffs = Enumerable.Range(0, 4).Select(_ => pool.Spawn()).ToList();
        Assert.All(puffs, puff => Assert.True(puff.IsLive));
        puffs.ForEach(static puff => puff.Release!(puff));
        Assert.All(puffs, puff => Assert.Equal((false, 1), (puff.IsLive, puff.Resets)));
        Assert.Equal(4, pool.Count);
    }

    private SceneObject Add(string name, Vector3 place = default)
    {
        var item = _game.Loop.Scene.Add(new SceneObject(name));
        item.Transform.Position = place;
        return item;
    }

    /// <summary>
    /// Counts only objects without a parent, whether active or not.
    /// </summary>
    private int CountOf(string name) => _game.Loop.Scene.Roots.Count(item => item.Name == name);

    /// <summary>
    /// Keeps the pool's callback for the test to call, and counts resets to show that each return
    /// causes exactly one.
    /// </summary>
    private sealed class Puff : Component, IPoolable<Puff>
    {
        public Action<Puff>? Release { get; private set; }
        public int Resets { get; private set; }

        public void SetRelease(Action<Puff> release) => Release = release;

        public void Reset() => Resets++;
    }
}

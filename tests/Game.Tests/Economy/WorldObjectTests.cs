/*
 * Tests how placed collectables are timed, destroyed, rewarded and saved by real entity systems,
 * with the outside services faked. The constructor puts a hero at the origin; a test then builds
 * chests with MakeChest, finishes configuring them, and hands them to _world.Place, where their
 * entities are made. Step advances the loop, and results are read from the components and from
 * Calls, the log that FakeServices keeps.
 */
using System.Numerics;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Indicators;
using Keepshore.Game.Data;
using Keepshore.Game.Inventory.Finds;
using Keepshore.Game.Tests.Ecs;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Economy;

public sealed class WorldObjectTests : IDisposable
{
    private static readonly CurrencyData Wood = new() { Id = "Wood", shouldPlayerStack = true };

    /// <summary>
    /// Binding order shows in the results: the drop, give and save systems are bound in the
    /// sequence in which the first test expects their calls.
    /// </summary>
    private readonly EcsWorld _world = new(bind =>
    {
        bind.Single<ClearSaveDestroyedMapGuidSystem>();
        bind.Single<WorldObjectInitializeSystem>();
        bind.Single<DestroyWhenPlayerStayTimeSystem>();
        bind.Single<DropItemOnDestroySystem>();
        bind.Single<GiveItemOnDestroySystem>();
        bind.Single<SaveDestroyedMapGuidSystem>();
    });

    private readonly CharacterView _hero;

    public WorldObjectTests() => _hero = _world.AddHero();

    private List<string> Calls => _world.FakeServices.Calls;

    [Fact]
    public void TheHeroCollectsAnObjectByStayingBesideIt()
    {
        // Each step lasts half a second, and the hero has to stay for two seconds.
        _world.Loop.Clock.Scale = 30;
        var chest = MakeChest("a");
        _world.Place(chest);
        Calls.Clear();
        var progress = new List<float>();
        for (int i = 0; i < 6; i++)
        {
            _world.Step();
            Assert.False(_hero.CanBattle);
            progress.Add(chest.destroyWhenPlayerStayTime.values.Progress.CurrentValue);
        }
        // The first step only starts the wait, so it reads 0; each later one adds 0.5 s of 2 s,
        // which is .25. The fifth step reaches 1, the sixth still shows 1 with the chest in place,
        // and the chest is gone after the seventh.
        Assert.Equal([0, .25f, .5f, .75f, 1, 1], progress);

        _world.Step();
        Assert.True(chest.IsGone);
        Assert.True(_hero.CanBattle);
        Assert.Equal(["drop Wood 3", "add Wood 5", "equip Axe", "window Axe", "save"], Calls);
        Assert.Equal(["a"], _world.FakeServices.CurrentGameData.LevelVo.DestroyedWoGuids);
    }

    [Fact]
    public void LeavingAnObjectResetsItsTime()
    {
        var (west, east) = (MakeChest("west"), MakeChest("east"));
        // The hero at 1 is one unit from both chests. At 1.5 it is 1.5 from west, which is out of
        // reach, and 0.5 from east, which is not, so battle stays blocked until it has left both.
        east.Transform.Position = new Vector3(2, 0, 0);
        _world.Place(west, east);
        _hero.Transform.Position = new Vector3(1, 0, 0);
        _world.Step(10);
        Assert.False(_hero.CanBattle);

        _hero.Transform.Position = new Vector3(1.5f, 0, 0);
        _world.Step();
        Assert.Equal(0, west.destroyWhenPlayerStayTime.values.TimeElapsedS);
        Assert.False(west.destroyWhenPlayerStayTime.values.IsPlayerNearby.Value);
        Assert.False(_hero.CanBattle);

        _hero.Transform.Position = new Vector3(9, 0, 0);
        _world.Step();
        Assert.True(_hero.CanBattle);
    }

    [Fact]
    public void DestroyedObjectsInTheSaveGetNoEntity()
    {
        var (a, b, c) = (MakeChest("a"), MakeChest("b"), MakeChest("c"));
        // The guids have to be in the save before Place, where it is decided which objects get an
        // entity.
        _world.FakeServices.CurrentGameData.LevelVo.DestroyedWoGuids = ["a", "c"];
        int before = _world.Game.Count;
        _world.Place(a, b, c);
        Assert.Equal((true, false, true), (a.IsGone, b.IsGone, c.IsGone));
        Assert.Equal(before + 1, _world.Game.Count);
    }

    [Fact]
    public void EveryRewardShowsAnIndicator()
    {
        var shown = new List<string>();
        _world.Services.Get<SignalBus>().GetStream<SignalShowItemIndicator>()
            .Subscribe(signal => shown.Add($"{signal.Category} {signal.Id} {signal.Amount} at {signal.WorldPosition.X}"));
        var chest = MakeChest("a");
        chest.Transform.Position = new Vector3(7, 0, 0);
        chest.giveItemOnDestroy.values.notificationType = ENotificationType.Indicator;
        chest.giveItemOnDestroy.values.skins = [new() { name = "Red", amount = 1 }];
        chest.dropCurrencyOnDestroy.values.maxInDrop = 2;
        _world.Place(chest);
        Calls.Clear();
        foreach (var entity in _world.Game.GetGroup(Game.Ecs.GameMatcher.GiveItemOnDestroy))
            entity.IsDestroyed = true;
        _world.Step();
        Assert.Equal(["Currency Wood 5 at 7", "Item Axe 1 at 7", "Skin Red 1 at 7"], shown);
        // A maxInDrop of 2 leads to DropLootInGround, whose text carries the limit and the owner;
        // the first test, without that setting, gets the shorter text of DropOnTheGround.
        Assert.Equal("drop Wood 3 in 2 for hero", Calls[0]);
    }

    [Fact]
    public void ADelayedWindowDoesNotOpenInTheNextLevel()
    {
        var chest = MakeChest("a");
        chest.giveItemOnDestroy.values.showWindowDelay = 1;
        _world.Place(chest);
        foreach (var entity in _world.Game.GetGroup(Game.Ecs.GameMatcher.GiveItemOnDestroy))
            entity.IsDestroyed = true;
        _world.Step(30);
        _world.Dispose();
        // The loop keeps running after the world is disposed, so a window still waiting for its
        // delay would have 60 more steps in which to open.
        _world.Step(60);
        Assert.DoesNotContain("window Axe", Calls);
    }

    /// <summary>
    /// xUnit calls this after each test, so in the delayed window test the world is disposed twice
    /// and has to accept that.
    /// </summary>
    public void Dispose() => _world.Dispose();

    private CollectableObject MakeChest(string guid)
    {
        var id = new MapGuid(guid);
        var chest = new CollectableObject();
        _world.Loop.Scene.Add(new SceneObject($"chest {guid}", chest, id));
        chest.saveDestroyedMapGuid.enabled = chest.destroyWhenPlayerStayTime.enabled = true;
        chest.dropCurrencyOnDestroy.enabled = chest.giveItemOnDestroy.enabled = true;
        chest.saveDestroyedMapGuid.values.mapGuid = id;
        chest.dropCurrencyOnDestroy.values.currencies = [new CurrencyAmount(Wood, 3)];
        chest.giveItemOnDestroy.values.currencies = [new CurrencyAmount(Wood, 5)];
        chest.giveItemOnDestroy.values.items = [new() { name = "Axe", amount = 1, playEquipAnimation = true }];
        return chest;
    }
}

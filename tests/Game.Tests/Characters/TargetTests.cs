/*
 * Tests the buildings on an island as targets and as shooters: how they take damage, fall, drop
 * loot, and open the way or change sides. The constructor sails to an island and removes its
 * enemies, so a test adds just the buildings and fighters it needs through `AddBuilding` and
 * `_cast`. Some tests sail on to a chosen island and use what stands there. Falls are followed
 * through two signals: `_fallen` collects the guid of a building when its destruction begins, and
 * `_destroyed` records when it is complete.
 */
using System.Numerics;
using Keepshore.Content.Buildings;
using Keepshore.Content.Effects;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Inventory.Finds;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Services.Scenes;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

/// <summary>Buildings on an island shoot, fall and drop their contents.</summary>
public sealed class TargetTests : IDisposable
{
    private readonly GameFixture _game = new();
    private readonly Cast _cast;
    private readonly List<string> _fallen = [];
    private readonly IReadOnlyList<SignalBuildingDestroyComplete> _destroyed;

    public TargetTests()
    {
        _destroyed = _game.RecordSignals<SignalBuildingDestroyComplete>();
        _game.Arrive();
        _game.Sail();
        _cast = new Cast(_game);
        _cast.RemoveEnemies();
        // Subscribed when the setup is over, so the list names only what falls during the test
        // itself.
        _game.Get<SignalBus>().GetStream<SignalBuildingDestroyInProcess>().Subscribe(signal => _fallen.Add(signal.Guid));
    }

    [Fact]
    public void ABuildingFallsOnceAndDropsItsLoot()
    {
        var config = _game.Get<GameConfig>();
        var hut = AddBuilding("hut", 0, -20, new OcBuildingTarget
        {
            AddCurrencyOnDestroy = [new(config.GetCurrencyData("RegularCoins"), 25), new(config.GetCurrencyData("Experience"), 5)],
        });
        long experience = _game.Save.Currencies["Experience"];
        // The hut has 50 health, so hits of 20 leave 30, 10 and -10; the value isn't cut off at
        // zero. The list is checked before each hit, which shows that the first two don't bring
        // the hut down.
        foreach (float left in (ReadOnlySpan<float>)[30, 10, -10])
        {
            Assert.Empty(_fallen);
            hut.ApplyDamage(new DamageData(20, null), isBaseTarget: true);
            Assert.Equal(left, hut.CurrentHealth);
        }
        // Hits the hut again before the next step removes it. Neither a second fall nor more loot
        // may come of this.
        hut.ApplyDamage(new DamageData(20, null), isBaseTarget: true);
        Assert.Equal(["hut"], _fallen);
        Assert.Single(_destroyed);
        // The coins lie in ten pieces at most.
        Assert.Equal(10, LootAt(hut.Transform.Position, "RegularCoins").Count());
        // Experience is credited at once, while the coins lie on the ground to be collected.
        Assert.Equal(experience + 5, _game.Save.Currencies["Experience"]);
        _game.Step();
        Assert.True(hut.IsGone);
    }

    [Fact]
    public void ATowerShootsAtEnemiesInRangeUntilItFalls()
    {
        var raider = _cast.AddEnemy(0, -10);
        int hits = 0;
        raider.OnDamage.Subscribe(_ => hits++);
        // The role `OcBuildingAttack` makes this tower the player's, so the raider is its enemy.
        // Fast arrows that can't miss and start without a random delay let the hits be counted by
        // time.
        var tower = AddBuilding("tower", 0, 0, new OcBuildingTarget(),
            new OcBuildingAttack(new RangeAttackSettings(new(Projectiles.Arrow) { Speed = 100, AlwaysHit = true, StartAttackRandomDelay = 0 })) { Damage = 1 });
        tower.Object.Require<BuildingView>().BulletSpawnPoint = tower.Transform;
        _game.Wait(3);
        Assert.Equal(0, hits);
        // The tower has a horizontal range of 5 metres, and shoots every 2 seconds.
        raider.Transform.Position = new Vector3(0, 3, -4.9f);
        _game.Wait(.2f);
        Assert.Equal(1, hits);
        // One hit has landed already. Four seconds at one shot every 2 seconds add two more, which
        // makes 3.
        _game.Wait(4);
        Assert.Equal(3, hits);
        // The damage equals the tower's full health, and the count has to stay at 3 from then on.
        tower.ApplyDamage(new DamageData(50, null), isBaseTarget: true);
        _game.Wait(4);
        Assert.Equal(3, hits);
    }

    /// <summary>The shot hits the tower and the hut, which also bring each other down. Each of them still falls only once.</summary>
    [Fact]
    public void OneBoltDestroysATowerWithItsGuardAndTheLastHut()
    {
        var victories = _game.RecordSignals<SignalBattleComplete>();
        var guard = _game.Get<GameConfig>().GetCharactersTemplateById("TowerGuard")!.Make();
        guard.Transform.LocalPosition = new Vector3(0, 3, 0);
        var tower = AddBuilding("tower", guard.Object, 0, 0, new OcBuildingTarget());
        _cast.Controller.AddCharacterInLogic(guard, guard.Transform.Position, spendResources: false);
        var hut = AddBuilding("hut", 1.5f, 0, new OcBuildingTarget { BuildingsDestroyed = [tower] });
        // Closes the circle: each building brings down the other. It is set afterwards because the
        // hut doesn't exist yet when the tower is made.
        tower.BuildingsDestroyed = [hut];
        // With all other targets gone, the fall of these two ends the battle. The array is a copy,
        // so destroying the targets can't disturb the loop.
        foreach (var other in _game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true).Except([tower, hut]).ToArray())
            other.Object.Destroy();
        // The splash reaches 5 metres and the hut stands only 1.5 metres from the tower, so the
        // bolt hits both besides the fall that each passes on.
        var bolt = new RangeAttackSettings(new(Projectiles.Arrow) { Speed = 100, ShouldUseSplashDamage = true, SplashRange = 5, StartAttackRandomDelay = 0 });
        // The settings are made by hand here and not by the game, so they need their services
        // before `Attack` is called.
        _game.Services.Inject(bolt);
        var archer = _cast.AddFriend(0, -8, kind: "ArcherHunter");
        bolt.Attack(new Shooter(archer), tower, 500, null, null);
        _game.Wait(.2f);
        // Sorted, because only the names matter and not which building went first. A second fall
        // would show as a repeated name.
        Assert.Equal(["hut", "tower"], _fallen.Order());
        Assert.Equal(2, _destroyed.Count);
        // The guard outlives his tower for a moment, and is gone only some time after its fall.
        Assert.False(guard.IsGone);
        _game.Wait(3);
        Assert.True(guard.IsGone);
        Assert.Equal([new SignalBattleComplete(IsWin: true)], victories);
    }

    [Fact]
    public void CratesGiveTheirContents()
    {
        var config = _game.Get<GameConfig>();
        var goods = EnemyBuildings.CrateGoods("goods", health: 50, new CurrencyAmount(config.GetCurrencyData("Stone"), 12));
        _game.Loop.Scene.Add(goods);
        _game.Step(2);
        goods.Require<OcBuildingTarget>().ApplyDamage(new DamageData(99, null), isBaseTarget: true);
        _game.Step(2);
        // Adds up the pieces, since the 12 stones may be split among several.
        Assert.Equal(12, LootAt(goods.Transform.Position, "Stone").Sum(static piece => piece.currencyAmount!.Amount));

        var gear = EnemyBuildings.CrateGear("gear", "Axe_Rare");
        gear.Transform.Position = _game.Hero + Vector3.UnitX;
        _game.Loop.Scene.Add(gear);
        // The gear is placed a metre from the hero, and linked to an entity by hand as it was made
        // outside the map. It is then collected without a blow, between 1 and 1.5 seconds later.
        gear.Require<CollectableObject>().Link(_game.Get<GameContext>().CreateEntity());
        _game.Wait(1);
        Assert.Equal(0, _game.Get<IInventoryItemsProvider>().GetItemCountById("Axe_Rare"));
        _game.Wait(.5f);
        Assert.Equal(1, _game.Get<IInventoryItemsProvider>().GetItemCountById("Axe_Rare"));
        Assert.Contains("gear", _game.Save.LevelVo.DestroyedWoGuids);
        // The open chest stays for a moment.
        Assert.True(gear.FindNamed("Open")!.IsActive);
        _game.Wait(1.6f);
        Assert.True(gear.IsGone);
    }

    [Fact]
    public void EveryTargetOnEveryIslandCanBeReached()
    {
        // Attack distance of a spearman, in metres.
        const float Reach = 2.2f;
        // In later rounds, the same islands differ only in the raiders that are left out.
        var islands = _game.Get<GameConfig>().GetIslandsTableData().TableData.Index()
            .DistinctBy(static row => (row.Item.IslandScene, row.Item.ForceRemoveUnits)).ToList();
        // The index was given before the repeated rows were dropped, so `i` is still the row in
        // the table that `Sail` expects.
        foreach (var (i, row) in islands)
        {
            string island = row.IslandScene;
            _game.Sail(i);
            var (ground, landing) = (_game.Loop.Navigation, _game.Hero);
            var targets = _game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true);
            // A near-empty list would let the loop below pass without checking much.
            Assert.True(targets.Count > 4, island);
            foreach (var target in targets)
            {
                var place = target.Transform.Position;
                // Goes from the centre of the target towards the landing, level with the ground,
                // as far as its attack offset. The nearest walkable point to that is where a
                // soldier would stand.
                var wall = ground.Nearest(place + Vector3.Normalize((landing - place) with { Y = 0 }) * target.AttackDistanceOffset, within: 10,
                    GroundAreas.Walkable);
                // Needs a standing point, a path to it from the landing, and a gap within reach.
                // With an offset of 3, a point 4.5 metres from the centre leaves 1.5 and passes;
                // one at 5.5 leaves 2.5 and fails.
                Assert.True(wall is { } beside && ground.HasPath(landing, beside, GroundAreas.Walkable)
                    && Vector3.Distance(beside, place) - target.AttackDistanceOffset < Reach,
                    $"{island}: {target.Object.Name} at {place}, wall {wall}");
            }
            // Enemies on towers are left out, as nobody walks up to them.
            foreach (var enemy in _game.Get<ICharactersController>().Enemies)
                Assert.True(enemy.IsTowerCharacter || ground.HasPath(landing, enemy.Transform.Position, GroundAreas.Walkable),
                    $"{island}: {enemy.Object.Name}");
        }
    }

    [Fact]
    public void ATowerClearsTheCloudsOverTheLastCourt()
    {
        _game.Sail(7);
        var clouds = _game.Loop.Scene.FindAll<OcOpenIsland>().Single(static gate => !gate.OpensAtStart);
        var open = _game.Get<IBuildingsProvider>().GetActiveOpenIsland()!;
        Assert.Equal((true, true, false), (clouds.CloudIslandRoot!.IsActive, clouds.hideObjects[0].IsActive, open == clouds));
        // Picks the towers that raise more than one building when they fall. They are listed
        // before the first is hit, as their fall may change the targets.
        var towers = _game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true).Where(static target => target.LevelUpBuildings.Count > 1).ToList();
        foreach (var tower in towers)
            tower.ApplyDamage(new DamageData(tower.MaxHealth, null), isBaseTarget: true);
        _game.Wait(2.2f);
        Assert.Equal((false, false), (clouds.CloudIslandRoot.IsActive, clouds.hideObjects[0].IsActive));
        // The ballista reaches no farther than before.
        Assert.Equal(open.BallistaTargetIndicatorMoveZones, clouds.BallistaTargetIndicatorMoveZones);
    }

    [Fact]
    public void AHeroWhoRunsPastTheTowersClearsTheClouds()
    {
        _game.Sail(7);
        var clouds = _game.Loop.Scene.FindAll<OcOpenIsland>().Single(static gate => !gate.OpensAtStart);
        // Puts the hero 6 metres in front of the gate without touching a tower, so his coming
        // alone has to clear the clouds.
        _game.Put(clouds.Transform.Position + new Vector3(0, 0, -6));
        _game.Wait(2.2f);
        Assert.Equal((false, false), (clouds.CloudIslandRoot!.IsActive, clouds.hideObjects[0].IsActive));
    }

    [Fact]
    public void FromTheRuinsOfATowerThePlayersMenShootAtRaiders()
    {
        _game.Sail(3);
        var raiders = _game.Get<ICharactersController>().Enemies;
        var tower = _game.Get<ITargetBuildingProvider>().GetEnemyTarget(isEnemy: true).Single(static target => target.LevelUpBuildings.Count > 0);
        var raider = raiders.First(static raider => !raider.IsTowerCharacter);
        raider.Transform.Position = tower.Transform.Position + new Vector3(0, 0, -3);
        _game.Wait(3);
        // Three seconds beside the standing tower do the raider no harm, so a later wound must
        // come from its ruins.
        Assert.Equal(raider.MaxHealth, raider.Health.Value);
        tower.ApplyDamage(new DamageData(tower.MaxHealth, null), isBaseTarget: true);
        // He may have walked off during the wait, so he is put back within range.
        raider.Transform.Position = tower.Transform.Position + new Vector3(0, 0, -3);
        _game.StepUntil(() => raider.Health.Value < raider.MaxHealth, "an arrow", timeout: 3);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Looks through the whole scene, so the currency and a radius of 4 metres pick out the pieces
    /// of one building. Pieces without a currency are skipped.
    /// </summary>
    private IEnumerable<LootAnimation> LootAt(Vector3 place, string currency)
        => _game.Loop.Scene.FindAll<LootAnimation>()
            .Where(piece => piece.currencyAmount?.Id == currency && Vector3.Distance(piece.Transform.Position, place) < 4);

    /// <summary>Adds an enemy building, or one of the player's if it shoots, so that it has raiders to shoot at.</summary>
    private OcBuildingTarget AddBuilding(string guid, float x, float z, params Component[] roles) => AddBuilding(guid, null, x, z, roles);

    /// <summary>
    /// The guard becomes a child of the building before it enters the scene, so his position counts
    /// from it. The two steps at the end let the new parts start before a test uses them. The guid
    /// is the name that `_fallen` reports.
    /// </summary>
    private OcBuildingTarget AddBuilding(string guid, SceneObject? guard, float x, float z, params Component[] roles)
    {
        var building = new SceneObject(guid, [new BuildingView { IsEnemy = !roles.OfType<OcBuildingAttack>().Any() }, new MapGuid(guid), .. roles]);
        building.Transform.Position = new Vector3(x, 0, z);
        if (guard is not null)
            building.Add(guard);
        _game.Loop.Scene.Add(building);
        _game.Step(2);
        return building.Require<OcBuildingTarget>();
    }

    /// <summary>
    /// Lets a test fire a shot directly, without waiting for the archer to choose a target. The
    /// shot starts at his position and counts as the player's.
    /// </summary>
    private sealed class Shooter(CharacterView archer) : IAttacking
    {
        public Transform AttackingTransform => archer.Transform;
        public Transform? BulletSpawnPoint => archer.Transform;
        public bool ShouldIgnoreRaycastToTarget => false;
        public bool IsEnemy => false;
        public float AttackSpeed => 1;
    }
}

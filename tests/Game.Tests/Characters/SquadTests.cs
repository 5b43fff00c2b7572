using System.Numerics;
using Keepshore.Content.Buildings;
using Keepshore.Content.Models.Buildings;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Shell.Analytics;
using Keepshore.Playtest.Players;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

/// <summary>The barracks of the spearmen is built, and its first squad stands beside it.</summary>
public sealed class SquadTests : IDisposable
{
    private readonly GameFixture _game = new(stage: PreparedGame.FirstIsland);

    public SquadTests() => _game.Arrive();

    private BuildingView Barracks => _game.Building("BuildingSquad1");
    private List<CharacterView> Soldiers => [.. _game.Get<ICharactersController>().Players.Where(static fighter => !fighter.IsMainPlayer)];
    private long Coins => _game.GetAmount(GameConfig.REGULAR_COINS);

    [Fact]
    public void ASquadAtHomeIsRestoredAndGrowsWithItsBuilding()
    {
        Assert.Equal(["SoldierSpear", "SoldierSpear", "SoldierSpear"], Soldiers.Select(static soldier => soldier.CharacterDataId));
        Assert.Equal(100, Coins);
        _game.Wait(5);
        Assert.All(Soldiers, static soldier => Assert.False(soldier.Agent!.IsEnabled));

        var first = Soldiers[0];
        RaiseBarracks(2);
        // The new soldier comes with the level, so only its price is taken.
        Assert.Equal((4, 100), (Soldiers.Count, Coins));
        Assert.Contains(first, Soldiers);
        _game.Wait(8);
        Assert.All(Soldiers, CheckInPlace);
    }

    [Fact]
    public void ABetterKindReplacesTheSquadWithoutASecondPayment()
    {
        SetPrices();
        RaiseBarracks(4);
        Assert.Equal((6, 97), (Soldiers.Count, Coins));
        // Five swordsmen replace six spearmen, and none of them is paid for again.
        RaiseBarracks(5);
        Assert.Equal(Enumerable.Repeat("SoldierSword", 5), Soldiers.Select(static soldier => soldier.CharacterDataId));
        Assert.Equal(97, Coins);
    }

    [Theory]
    [InlineData("BuildingSquad1", 12)]
    [InlineData("BuildingSquad2", 12)]
    [InlineData("BuildingSquad3", 12)]
    [InlineData("BuildingTavern", 5)]
    public void EachLevelRaisesTheSquadsPower(string id, int levels)
    {
        var building = _game.Building(id);
        float power = 0;
        for (int level = 1; level <= levels; level++)
        {
            building.SetLevel(level);
            var squad = building.Entity.ProductionAdvancedCharacter.Data;
            float next = squad.GetMaxUnits * _game.Get<GameConfig>().GetCharacterDataById(squad.Character!)!.SquadPower;
            Assert.True(next > power, $"Level {level} has a power of {next} after {power}");
            power = next;
        }
    }

    [Fact]
    public void TheBarracksWindowSellsTheNextLevelAndGivesCoinsForTickets()
    {
        var (window, zone) = (_game.Get<UiBarracksUpgradeView>(), Barracks.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!);
        _game.WalkTo(zone.Transform.Position);
        _game.Wait(1);
        // A spearman has a strength of 21.
        Assert.Equal(("63\u00A0▶\u00A084", 1, false), (window.textSquadPower.Text, window.stars.Count(static star => star.IsActive), window.nextKind.IsActive));
        _game.Press(window.buttonUpgrade);
        _game.Wait(2);
        // The castle allows no higher level yet.
        Assert.Equal((2, "84\u00A0▶\u00A0105", true), (Barracks.Level, window.textSquadPower.Text, window.maxLevelObject.IsActive));
        _game.Give(GameConfig.REGULAR_COINS, 1000);
        window.buttonUpgrade.Click();
        Assert.Equal(2, Barracks.Level);
        long before = Coins;
        _game.Press(window.buttonTickets);
        Assert.InRange(Coins, before + 10, before + 1000);
        _game.Press(window.buttonClose);
        _game.Wait(1);
        Assert.False(window.IsShow());
        Assert.Equal(4, Soldiers.Count);
    }

    /// <summary>
    /// The focus is on the upgrade, but the player may have pressed Enter for something else. It spends only after he could see where the focus is.
    /// </summary>
    [Fact]
    public void PressingEnterRepeatedlyInTheBarracksWindowSpendsNothing()
    {
        var (tickets, coins) = (_game.GetAmount("Tickets"), _game.GetAmount(GameConfig.REGULAR_COINS));
        _game.WalkTo(Barracks.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!.Transform.Position);
        _game.Wait(1);
        for (int i = 0; i < 6; i++)
        {
            _game.Press(Key.Enter);
            _game.Wait(.7f);
        }
        Assert.True(tickets > 0 && coins > 0);
        Assert.Equal((1, tickets, coins), (Barracks.Level, _game.GetAmount("Tickets"), _game.GetAmount(GameConfig.REGULAR_COINS)));
    }

    /// <summary>The player came for the upgrade, and only closes the window. The offer beside it has to be chosen.</summary>
    [Fact]
    public void EnterTakesNoTicketWhileTheUpgradeIsLocked()
    {
        Barracks.SetLevel(2);
        long tickets = _game.GetAmount("Tickets");
        var (window, zone) = (_game.Get<UiBarracksUpgradeView>(), Barracks.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!);
        _game.WalkTo(zone.Transform.Position);
        _game.StepUntil(window.IsShow, "the window");
        Assert.True(window.buttonTickets.Object.IsActive);
        for (int i = 0; i < 2; i++)
        {
            _game.Wait(1.5f);
            _game.Press(Key.Enter);
        }
        _game.Wait(1);
        Assert.Equal((tickets, false), (_game.GetAmount("Tickets"), window.IsShow()));
    }

    [Fact]
    public void ADoubleClickInTheBarracksWindowBuysOneLevel()
    {
        _game.Building("Castle").SetLevel(3);
        _game.Give(GameConfig.REGULAR_COINS, 10000);
        var (window, zone) = (_game.Get<UiBarracksUpgradeView>(), Barracks.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!);
        _game.WalkTo(zone.Transform.Position);
        _game.Wait(1);
        _game.Press(window.buttonUpgrade);
        _game.Press(window.buttonUpgrade);
        Assert.Equal(2, Barracks.Level);
        _game.Wait(1);
        _game.Press(window.buttonUpgrade);
        Assert.Equal(3, Barracks.Level);
    }

    /// <summary>The publisher hears of each opening once. Where better soldiers come next, the player counts as looking at them, not at the gift.</summary>
    [Fact]
    public void TheBarracksWindowOffersAGiftForAnAdvertUpToAConfiguredLevel()
    {
        _game.Building("Castle").SetLevel(3);
        _game.Set(("Tickets", 0), (GameConfig.REGULAR_COINS, 10000));
        RaiseBarracks(3);
        _game.Get<GameConfig>().GetAdConfigData().UnitUpgradeRwLevelMax = 4;
        var (window, sent) = (_game.Get<UiBarracksUpgradeView>(), _game.RecordSignals<SignalAnalyticsCustomSend>());
        _game.WalkTo(Barracks.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!.Transform.Position);
        _game.StepUntil(window.IsShow, "the window");
        Assert.Equal(["rewarded_offer", "show", "click"], Offers());
        foreach (bool hasGift in (bool[])[true, false])
        {
            _game.Wait(1);
            _game.Press(window.buttonUpgrade);
            Assert.Equal(hasGift, window.buttonUpgradeFree.Object.IsActive);
        }
        Assert.Equal((5, 3), (Barracks.Level, Offers().Count()));

        IEnumerable<object> Offers() => sent.Where(static signal => signal.EventName is "rewarded_offer" or "custom_ctr")
            .Select(static signal => signal.EventData!.GetValueOrDefault("action_type", signal.EventName));
    }

    [Fact]
    public void SquadsGatherAtTheBoatAndReturnToTheirBarracks()
    {
        var places = Soldiers.ConvertAll(static soldier => soldier.Transform.Position);
        _game.WalkTo(0, -30);
        _game.Wait(9);
        Assert.All(Soldiers, CheckInPlace);
        Assert.All(Soldiers, soldier => Assert.InRange(Vector3.Distance(soldier.Transform.Position, _game.Hero), 5, 18));
        _game.WalkTo(0, -12);
        _game.Wait(9);
        Assert.Equal(places, Soldiers.ConvertAll(static soldier => soldier.Transform.Position), static (a, b) => Vector3.Distance(a, b) < .8f);
    }

    [Fact]
    public void AMissingSoldierIsTrainedOnceThePlayerCanPay()
    {
        SetPrices();
        _game.Get<ICurrencyController>().SpendCurrency(new CurrencyAmount(_game.Get<GameConfig>().GetCurrencyData(GameConfig.REGULAR_COINS), Coins));
        RaiseBarracks(2);
        Assert.Equal(3, Soldiers.Count);
        _game.Give(GameConfig.REGULAR_COINS, 1);
        _game.Step(2);
        Assert.Equal((4, 0), (Soldiers.Count, Coins));
    }

    [Fact]
    public void ASquadMarchesInFormationFightsAndClosesItsRanks()
    {
        var (formation, raider) = Land();
        // The squad ignores a keep that can't be attacked yet.
        var keep = _game.Loop.Scene.Add(new SceneObject("Keep", new BuildingView { IsEnemy = true }, new MapGuid("keep"),
            new OcBuildingTarget { IsGuarded = true }).At(10, 0, -14)).Require<OcBuildingTarget>();
        _game.Wait(2);
        Assert.All(Soldiers, CheckInPlace);

        // The squad comes to the hero and waits until he sets out.
        Attack(formation);
        Assert.All(Soldiers, soldier => Assert.InRange(Vector3.Distance(soldier.Transform.Position, _game.Hero), 0, 8));
        _game.WalkTo(0, -18);
        _game.StepUntil(() => Soldiers.TrueForAll(soldier => soldier.Transform.Position.Z > -20), "the squad on its way");
        Assert.All(Soldiers, static soldier => Assert.InRange(DistanceToPlace(soldier), 0, 3));
        _game.StepUntil(() => Soldiers.TrueForAll(static soldier => soldier.Blackboard.Target.Present is not null), "everybody in the fight");
        Soldiers[0].DeathSelf();
        _game.StepUntil(() => raider.IsGone, "the raider's end");
        Assert.Equal(keep.MaxHealth, keep.CurrentHealth);
        _game.WalkTo(8, -28);
        _game.Wait(12);
        Assert.Equal(3, Soldiers.Count);
        Assert.All(Soldiers, CheckInPlace);
    }

    /// <param name="route">The points where the hero goes, as pairs of x and z.</param>
    [Theory]
    [InlineData("takes coins beside the squad", false, 9, -31, -9, -26, 0, -28)]
    [InlineData("takes a coin in front of it", false, 3, -22, 0, -28)]
    [InlineData("returns from the beach", false, 0, -42, 0, -26)]
    [InlineData("goes for the camp", true, 0, -18)]
    [InlineData("goes for it on a detour", true, 9, -24, 6, -17)]
    public void TheSquadSetsOutWhenTheHeroGoesForTheNextCamp(string whatHeDoes, bool setsOut, params int[] route)
    {
        Attack(Land().Squad);
        for (int i = 0; i < route.Length; i += 2)
            _game.WalkTo(route[i], route[i + 1]);
        _game.Wait(1);
        Assert.True(_game.Get<ArmyMarch>().Destination is null == setsOut, $"When the hero {whatHeDoes}");
    }

    [Fact]
    public void SoldiersAndACampFightOnlyOnceTheHeroGoesThere()
    {
        var (squad, raider) = Land();
        Attack(squad);
        // However long the hero rests, nobody attacks, even where soldiers and raiders see each other.
        _game.Wait(40);
        Assert.NotNull(_game.Get<ArmyMarch>().Destination);
        raider.Transform.Position = Soldiers.MinBy(static soldier => soldier.Transform.Position.X)!.Transform.Position + new Vector3(-5, 0, 3);
        _game.Wait(.7f);
        Assert.All([raider, .. Soldiers], static fighter => Assert.Null(fighter.Blackboard.Target.Present));
        _game.WalkTo(0, -18);
        _game.StepUntil(() => Soldiers.TrueForAll(static soldier => soldier.Blackboard.Target.Present is not null), "everybody in the fight");
    }

    /// <summary>A raider whom the ballista has hurt comes to the landing. The squad ends his attack, then waits for the hero again.</summary>
    [Fact]
    public void AWaitingSquadDefendsTheLanding()
    {
        var (_, raider) = Land();
        _game.Wait(2);
        Assert.All(Soldiers, static soldier => Assert.Null(soldier.Blackboard.Target.Present));
        raider.Transform.Position = new Vector3(6, 0, -24);
        _game.StepUntil(() => Soldiers.TrueForAll(soldier => soldier.Blackboard.Target.Present == raider), "everybody in the fight", timeout: 3);
        _game.StepUntil(() => raider.IsGone, "the raider's end", timeout: 20);
        _game.Wait(8);
        Assert.Equal(4, Soldiers.Count);
        Assert.All(Soldiers, static soldier => Assert.False(soldier.Blackboard.CanBattle.Value));
        Assert.All(Soldiers, CheckInPlace);
    }

    /// <summary>
    /// The hero stops every two metres on his way to the first camp. Since nobody attacks a hero who rests, an arrow has to lead him on until the
    /// soldiers set out.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void AnArrowLeadsTheHeroUntilTheFightBegins(int index)
    {
        _game.Sail(index);
        var landing = _game.Get<ICharactersController>().GetPlayerMainSpawnPoint();
        Attack(AddSquad(landing));
        var camp = _game.Loop.Scene.FindAll<Squad>().MinBy(camp => Vector3.Distance(camp.Transform.Position, landing))!.Transform.Position;
        var (way, silent) = (Vector3.Normalize(camp - landing), new List<float>());
        for (float distance = 2; _game.Get<ArmyMarch>().Destination is not null; distance += 2)
        {
            Assert.True(distance < Vector3.Distance(camp, landing), "The hero stands in the camp, and nobody fights");
            _game.Get<HeroStance>().Put(_game.Loop.Navigation.Nearest(landing + way * distance, 5)!.Value);
            _game.Wait(5);
            if (_game.Get<ArmyMarch>().Destination is not null && _game.Loop.Scene.Find<TargetIndicatorUnlockView>() is null)
                silent.Add(distance);
        }
        Assert.Empty(silent);
    }

    /// <summary>A tower calls its raiders to arms, as they do themselves. What fights falls first, however near the crates are.</summary>
    [Fact]
    public void SoldiersAnswerATowerThatShootsAtTheHeroAndLeaveCratesForLater()
    {
        var (squad, raider) = Land();
        Attack(squad);
        var crates = Add(EnemyBuildings.CrateGoods("crates", health: 30), new Vector3(-8, 0, 2));
        var tower = Add(EnemyBuildings.Tower("tower", RaiderHomes.Crates, health: 60, damage: 1), new Vector3(7.5f, 0, 2));
        _game.StepUntil(() => tower.IsGone && raider.IsGone, "the end of the tower and the raider");
        Assert.False(crates.HasFallen);
        _game.StepUntil(() => crates.IsGone, "the end of the crates");

        OcBuildingTarget Add(SceneObject building, Vector3 toHero) => AddBuilding(building, _game.Hero + toHero);
    }

    /// <summary>What doesn't fight is no reason to leave the hero alone. He is faster than they are, so they have to run.</summary>
    [Fact]
    public void SoldiersLeaveCratesAndRunAfterAHeroWhoGoesToTheNextCamp()
    {
        var (squad, raider) = Land();
        var crates = AddBuilding(EnemyBuildings.CrateGoods("crates", health: 1e4f), new Vector3(5, 0, -8));
        AddBuilding(EnemyBuildings.CrateGoods("next", health: 1e4f), new Vector3(0, 0, 12));
        Attack(squad);
        _game.WalkTo(0, -18);
        _game.StepUntil(() => raider.IsGone && Soldiers.TrueForAll(soldier => soldier.Blackboard.TargetBuilding.Present == crates), "everybody at the crates");
        _game.WalkTo(0, 9);
        // They take up to a second to turn away from the crates. At a walk they would need two seconds more.
        _game.StepUntil(() => Soldiers.TrueForAll(soldier => Vector3.Distance(soldier.Transform.Position, _game.Hero) < 6),
            "the soldiers to catch up", timeout: 3.5f);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Puts a squad on the first island, and a single raider into its first camp.</summary>
    private (SquadFormation Squad, CharacterView Raider) Land()
    {
        _game.Sail();
        var cast = new Cast(_game);
        cast.RemoveEnemies();
        // An enemy that can't be attacked keeps the battle going.
        var last = cast.AddEnemy(0, 30);
        last.SetCanBeAttacked(false);
        var camps = _game.Loop.Scene.FindAll<Squad>().OrderBy(static camp => camp.Transform.Position.Z).ToList();
        last.SetSquad(camps[^1]);
        var squad = AddSquad(new Vector3(0, 0, -26));
        var raider = _game.Loop.Scene.Add(_game.Get<GameConfig>().GetCharactersTemplateById("RaiderShield")!.Make());
        cast.Controller.AddCharacterInLogic(raider, new Vector3(0, 0, -4), spendResources: false);
        raider.SetSquad(camps[0]);
        return (squad, raider);
    }

    private SquadFormation AddSquad(Vector3 place)
    {
        var squad = new SquadFormation();
        _game.Loop.Scene.Add(new SceneObject("Landing", squad)).Transform.Position = place;
        squad.SetMaxCountIndicators(4);
        for (int i = 0; i < 4; i++)
            _game.Get<SquadsController>().SpawnCharacterInSquadFormation("SoldierSpear", squad.GetFreeIndicator()!.Transform.Position,
                spendResources: false, squad);
        return squad;
    }

    private OcBuildingTarget AddBuilding(SceneObject building, Vector3 place)
    {
        building.Transform.Position = place;
        return _game.Loop.Scene.Add(building).Require<OcBuildingTarget>();
    }

    /// <summary>Begins the battle and waits until the squad is ready to march.</summary>
    private void Attack(SquadFormation squad)
    {
        var squads = _game.Get<SquadsController>();
        squads.ActivatePlayersBattleNonSquadFormation();
        squads.ActivatePlayersBattleInSquadFormation(squad);
        _game.Wait(9);
        Assert.NotNull(_game.Get<ArmyMarch>().Destination);
    }

    private static void CheckInPlace(CharacterView soldier) => Assert.InRange(DistanceToPlace(soldier), 0, .5f);

    private static float DistanceToPlace(CharacterView soldier)
        => CharactersHelper.FlatDistance(soldier.Transform.Position, soldier.Blackboard.SquadTarget.Present!.Transform.Position);

    /// <summary>Makes each soldier cost a coin. The shipped ones are free.</summary>
    private void SetPrices()
    {
        foreach (string kind in (string[])["SoldierSpear", "SoldierSword"])
            _game.Get<GameConfig>().GetCharacterDataById(kind)!.Price = _game.MakeAmount(GameConfig.REGULAR_COINS, 1);
    }

    private void RaiseBarracks(int level)
    {
        while (Barracks.Level < level)
        {
            _game.Fire(new SignalStartBuildingUpgrade(Barracks.Entity));
            _game.Step(15);
        }
    }
}

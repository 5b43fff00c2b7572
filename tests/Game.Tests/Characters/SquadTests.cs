/*
 * Follows the player's soldiers from the barracks to the battlefield. One group of tests raises
 * the building, by signal, by `SetLevel` or through its window, and checks the men, their price
 * and what the buttons spend. The other sails to an island with `Land`, sets up formations with
 * `AddSquad` and starts the fight with `Attack`. `Barracks`, `Soldiers` and `Coins` are read
 * afresh at each use, so a value needed for a comparison has to be kept before the step that
 * changes it.
 */
using System.Numerics;
using Keepshore.Content.Buildings;
using Keepshore.Engine;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hints;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Services.Analytics;
using Keepshore.Playtest.Players;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

/// <summary>The barracks of the spearmen is built, and its first squad stands beside it.</summary>
public sealed class SquadTests : IDisposable
{
    private readonly GameFixture _game = new(stage: PreparedGame.FirstIsland);

    public SquadTests() => _game.Arrive();

    private BuildingView Barracks => _game.Building("BuildingSquad1");
    /// <summary>
    /// Builds a new list at each use and leaves out the hero, who is among the players too. A kept
    /// list would not show men who join or die later.
    /// </summary>
    private List<CharacterView> Soldiers => [.. _game.Get<ICharactersController>().Players.Where(static fighter => !fighter.IsMainPlayer)];
    private long Coins => _game.GetAmount(GameConfig.REGULAR_COINS);

    [Fact]
    public void ASquadAtHomeIsRestoredAndGrowsWithItsBuilding()
    {
        Assert.Equal(["SoldierSpear", "SoldierSpear", "SoldierSpear"], Soldiers.Select(static soldier => soldier.CharacterDataId));
        Assert.Equal(100, Coins);
        _game.Wait(5);
        Assert.All(Soldiers, static soldier => Assert.False(soldier.Agent!.IsEnabled));

        // Kept to show that a higher level of the same kind adds a man and leaves the others in
        // place, instead of making the squad anew.
        var first = Soldiers[0];
        RaiseBarracks(2);
        // The new soldier comes with the level, so only its price is taken.
        Assert.Equal((4, 100), (Soldiers.Count, Coins));
        Assert.Contains(first, Soldiers);
        Assert.Equal("Men 4\u00A0▶\u00A05", ((CanvasBuild)Barracks.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!.CanvasTriggerZone!).Gain.Text);
        _game.Wait(8);
        Assert.All(Soldiers, CheckInPlace);
    }

    [Fact]
    public void ABetterKindReplacesTheSquadWithoutASecondPayment()
    {
        // Has to come before the levels, as the men are free otherwise. The squad grows from 3 to
        // 6 by level 4, so three new men bring 100 coins down to 97.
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
            // Read again after `SetLevel`, since both the number of men and their kind may change
            // with the level. Three spearmen of strength 21 make 63 and four make 84. A better
            // kind may come in smaller numbers, but the product still has to grow.
            var squad = building.Entity.ProductionAdvancedCharacter.Data;
            float next = squad.GetMaxUnits * _game.Get<GameConfig>().GetCharacterDataById(squad.Character!)!.SquadPower;
            Assert.True(next > power, $"Level {level} has a power of {next} after {power}");
            power = next;
        }
    }

    [Fact]
    public void TheBarracksWindowSellsTheNextLevelAndGivesCoinsForTickets()
    {
        // The text shows the power of the whole squad now and at the next level: 3 men of 21 give
        // 63, and 4 give 84. The spaces around the arrow are non-breaking, so the expected text
        // needs them too.
        var (window, zone) = (_game.Get<UiBarracksUpgradeView>(), Barracks.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!);
        _game.WalkTo(zone.Transform.Position);
        _game.Wait(1);
        // A spearman has a strength of 21.
        Assert.Equal(("63\u00A0▶\u00A084", 1, false), (window.textSquadPower.Text, window.stars.Count(static star => star.IsActive), window.nextKind.IsActive));
        _game.Press(window.buttonUpgrade);
        _game.Wait(2.1f);
        // The note about the new level stands below the window.
        var note = _game.Get<UiHintsView>().hintUpgradeBuildingView;
        Assert.True(note.IsShow());
        Assert.False(_game.Loop.Canvases.AreaOf(note.Body).Overlaps(_game.Loop.Canvases.AreaOf(window.Body)));
        // The castle allows no higher level yet.
        Assert.Equal((2, "84\u00A0▶\u00A0105", true), (Barracks.Level, window.textSquadPower.Text, window.maxLevelObject.IsActive));
        // The money is there now, so only the castle's limit can keep the level at 2.
        _game.Give(GameConfig.REGULAR_COINS, 1000);
        window.buttonUpgrade.Click();
        Assert.Equal(2, Barracks.Level);
        // Taken after the gift of 1000, so the range below measures only what the tickets bring.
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
        // Six presses, each followed by a pause of 0.7 seconds, so later ones come when the window
        // has long been open.
        for (int i = 0; i < 6; i++)
        {
            _game.Press(Key.Enter);
            _game.Wait(.7f);
        }
        // Without tickets and coins at the start, nothing could be spent and the comparison below
        // would prove nothing.
        Assert.True(tickets > 0 && coins > 0);
        Assert.Equal((1, tickets, coins), (Barracks.Level, _game.GetAmount("Tickets"), _game.GetAmount(GameConfig.REGULAR_COINS)));
    }

    /// <summary>The player came for the upgrade, and only closes the window. The offer beside it has to be chosen.</summary>
    [Fact]
    public void EnterTakesNoTicketWhileTheUpgradeIsLocked()
    {
        // Level 2 is as high as the castle allows here, which locks the upgrade and leaves the
        // tickets as the only offer.
        Barracks.SetLevel(2);
        long tickets = _game.GetAmount("Tickets");
        var (window, zone) = (_game.Get<UiBarracksUpgradeView>(), Barracks.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!);
        _game.WalkTo(zone.Transform.Position);
        _game.StepUntil(window.IsShow, "the window");
        // The offer has to be there to be taken, or the unchanged tickets would say nothing about
        // Enter.
        Assert.True(window.buttonTickets.Object.IsActive);
        for (int i = 0; i < 2; i++)
        {
            _game.Wait(1.5f);
            _game.Press(Key.Enter);
        }
        _game.Wait(1);
        Assert.Equal((tickets, false), (_game.GetAmount("Tickets"), window.IsShow()));
    }

    /// <summary>Somebody who looks may buy several levels in a row.</summary>
    [Theory]
    [InlineData(.1f, 2)]
    [InlineData(.25f, 4)]
    public void ADoubleClickInTheBarracksWindowBuysOneLevel(float interval, int level)
    {
        // A higher castle and plenty of coins keep both limits out of the way, so only the time
        // between the presses decides how many levels are bought.
        _game.Building("Castle").SetLevel(3);
        _game.Give(GameConfig.REGULAR_COINS, 10000);
        var (window, zone) = (_game.Get<UiBarracksUpgradeView>(), Barracks.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!);
        _game.WalkTo(zone.Transform.Position);
        _game.Wait(1);
        for (int i = 0; i < 3; i++)
        {
            // The press may take game time itself. Only the rest of the interval is waited for, so
            // that the presses start `interval` seconds apart.
            double start = _game.Loop.Clock.Realtime;
            _game.Press(window.buttonUpgrade);
            _game.Wait(interval - (float)(_game.Loop.Clock.Realtime - start));
        }
        // Starting from level 1, three presses 0.1 seconds apart buy one level and end at 2, while
        // presses 0.25 seconds apart all count and end at 4. After a second's rest, a further
        // press has to work in both cases.
        Assert.Equal(level, Barracks.Level);
        _game.Wait(1);
        _game.Press(window.buttonUpgrade);
        Assert.Equal(level + 1, Barracks.Level);
    }

    /// <summary>The publisher hears of each opening once. Where better soldiers come next, the player counts as looking at them, not at the gift.</summary>
    [Fact]
    public void TheBarracksWindowOffersAGiftForAnAdvertUpToAConfiguredLevel()
    {
        _game.Building("Castle").SetLevel(3);
        _game.Set(("Tickets", 0), (GameConfig.REGULAR_COINS, 10000));
        RaiseBarracks(3);
        // The limit includes the level itself. The barracks starts at 3, so the first purchase
        // leads to 4 and the gift is still offered; the second leads to 5 and it is gone.
        _game.Get<GameConfig>().GetAdConfigData().UnitUpgradeRwLevelMax = 4;
        // Recording starts before the hero walks there, because opening the window already sends
        // the signals.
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
        // Still the three signals of the opening: two purchases in the open window add none.
        Assert.Equal((5, 3), (Barracks.Level, Offers().Count()));

        // Filters the recorded signals again at each call, so the later count includes what was
        // sent in between. A signal without an `action_type` is listed under its own name.
        IEnumerable<object> Offers() => sent.Where(static signal => signal.EventName is "rewarded_offer" or "custom_ctr")
            .Select(static signal => signal.EventData!.GetValueOrDefault("action_type", signal.EventName));
    }

    [Fact]
    public void AMissingSoldierIsTrainedOnceThePlayerCanPay()
    {
        SetPrices();
        // Empties the purse, so the soldier who comes with level 2 can't be paid for and the squad
        // stays at 3. A single coin then buys him and is used up.
        _game.Get<ICurrencyController>().SpendCurrency(new CurrencyAmount(_game.Get<GameConfig>().GetCurrencyData(GameConfig.REGULAR_COINS), Coins));
        RaiseBarracks(2);
        Assert.Equal(3, Soldiers.Count);
        _game.Give(GameConfig.REGULAR_COINS, 1);
        _game.Step(2);
        Assert.Equal((4, 0), (Soldiers.Count, Coins));
    }

    [Fact]
    public void ASquadMarchesInFormationFightsClosesItsRanksAndReturns()
    {
        var (formation, raider) = Land();
        _game.Wait(2);
        Assert.All(Soldiers, CheckInPlace);

        Attack(formation);
        // The squad starts around -26 on the Z axis and the raider stands at -4, so beyond -20 the
        // men are marching but not there yet.
        _game.StepUntil(() => Soldiers.TrueForAll(static soldier => soldier.Transform.Position.Z > -20), "the squad on its way");
        // On the march a man may trail his place by up to 3 metres; standing still, `CheckInPlace`
        // allows only half a metre.
        Assert.All(Soldiers, static soldier => Assert.InRange(DistanceToPlace(soldier), 0, 3));
        _game.StepUntil(() => Soldiers.TrueForAll(static soldier => soldier.Blackboard.Target.Present is not null), "everybody in the fight");
        // Leaves a gap in the ranks. After the return, the three others have to stand in the
        // places the formation then gives them.
        Soldiers[0].DeathSelf();
        _game.StepUntil(() => raider.IsGone, "the raider's end");
        _game.Wait(15);
        Assert.Equal(3, Soldiers.Count);
        Assert.All(Soldiers, CheckInPlace);
        Assert.All(Soldiers, soldier => Assert.InRange(Vector3.Distance(soldier.Transform.Position, formation.Transform.Position), 0, 4));
    }

    [Fact]
    public void TheHerosMenMayFightOnceHeHasLeftTheirZone()
    {
        Land();
        var zone = new TriggerZone { stopToActivate = false };
        var place = new SceneObject("Zone", new TriggerVolume(Shape.Box(new Vector3(3))), zone, new AutoStartBattleTriggerZone(zone));
        // Placed around the hero, so he starts inside the zone. Walking 4 metres sideways takes
        // him out of the box of 3 and releases the men.
        place.Transform.Position = _game.Hero;
        _game.Loop.Scene.Add(place);
        _game.Wait(1);
        Assert.DoesNotContain(Soldiers, static soldier => soldier.CanBattle);
        _game.WalkTo(_game.Hero.X + 4, _game.Hero.Z);
        Assert.All(Soldiers, static soldier => Assert.True(soldier.CanBattle));
    }

    /// <summary>The hero stays at the landing. The second squad stands nearer to the raider, but goes for the crates with the first one.</summary>
    [Fact]
    public void AllSquadsAttackWhatIsNearestToTheLanding()
    {
        var (first, raider) = Land();
        // Moves the raider away from the camp where `Land` put him. Seen from the first squad, the
        // crates are now about 17 metres away and the raider 38.
        raider.Transform.Position = new Vector3(0, 0, 12);
        var second = AddSquad(new Vector3(8, 0, -22));
        var crates = AddBuilding(EnemyBuildings.CrateGoods("crates", health: 200), new Vector3(-9, 0, -12));
        Attack(first, second);
        _game.StepUntil(() => Soldiers.TrueForAll(soldier => soldier.Blackboard.TargetBuilding.Present == crates), "everybody at the crates");
        // Full health shows that nobody has hit the raider by the time all the men have chosen the
        // crates.
        Assert.Equal(raider.MaxHealth, raider.Blackboard.CurrentHealth.Value);
        _game.StepUntil(() => crates.IsGone && raider.IsGone, "the end of the crates and the raider");
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Puts a squad on the first island, and a single raider into its first camp.</summary>
    private (SquadFormation Squad, CharacterView Raider) Land()
    {
        _game.Sail();
        var cast = new Cast(_game);
        // Clears the island first, so the two enemies added below are the only ones and a test
        // knows whom its squads meet.
        cast.RemoveEnemies();
        // An enemy that can't be attacked keeps the battle going.
        var last = cast.AddEnemy(0, 30);
        last.SetCanBeAttacked(false);
        // Sorted along Z, so the first camp is the one nearest to the squad at -26, and the last
        // one holds the enemy who can't be attacked, far from the fight.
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
        // The places have to exist before the loop asks for a free one. Four places for four men
        // mean that `GetFreeIndicator` finds one each time, as a man who is spawned takes his.
        // Nothing is paid, so the coins stay as they were.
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

    /// <summary>Begins the battle.</summary>
    private void Attack(params IReadOnlyList<SquadFormation> squads)
    {
        // The men outside any formation are called up once, then each given squad. A squad that
        // isn't passed gets no order from here.
        _game.Get<SquadsController>().ActivatePlayersBattleNonSquadFormation();
        foreach (var squad in squads)
            _game.Get<SquadsController>().ActivatePlayersBattleInSquadFormation(squad);
    }

    private static void CheckInPlace(CharacterView soldier) => Assert.InRange(DistanceToPlace(soldier), 0, .5f);

    /// <summary>
    /// Ignores height, so a slope doesn't count as being out of place. The soldier must belong to a
    /// formation, since his place is taken from his squad target.
    /// </summary>
    private static float DistanceToPlace(CharacterView soldier)
        => soldier.Transform.Position.FlatDistanceTo(soldier.Blackboard.SquadTarget.Present!.Transform.Position);

    /// <summary>Makes each soldier cost a coin. The shipped ones are free.</summary>
    private void SetPrices()
    {
        // Changes the configuration of the running game, so it affects only men who are trained
        // afterwards.
        foreach (string kind in (string[])["SoldierSpear", "SoldierSword"])
            _game.Get<GameConfig>().GetCharacterDataById(kind)!.Price = _game.MakeAmount(GameConfig.REGULAR_COINS, 1);
    }

    private void RaiseBarracks(int level)
    {
        // Goes up level by level, so the squad passes through each one as in play, and does
        // nothing if the level is already reached. The signal isn't held back by the castle's
        // limit, which stops the window at level 2.
        while (Barracks.Level < level)
        {
            _game.Fire(new SignalStartBuildingUpgrade(Barracks.Entity));
            _game.Step(15);
        }
    }
}

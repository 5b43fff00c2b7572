/*
 * Plays army buildings in a running game: the raiders' hut, the forge, the tavern with its
 * recruits and the militia yard. Island tests go through Land, which loads a test island with the
 * given objects and transferred army and then sets the cast. LandWithForge, LandWithTavern and
 * LoseArmy build on it. Most home tests start with OrderMilitia, which creates a game without a
 * cast. The tests then let time pass and compare fighters, purse, windows and battle outcome, so
 * the lengths of the waits matter.
 */
using System.Numerics;
using Keepshore.Content.Buildings;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hints;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Construction;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Shell.Settings;
using Keepshore.Playtest.Players;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

/// <summary>Buildings that serve either army on an island, and the militia yard at home.</summary>
public sealed class ArmyBuildingTests : IDisposable
{
    /// <summary>
    /// Null until a test calls Land or OrderMilitia, or makes its own game. Dispose needs it, so
    /// each test has to create one.
    /// </summary>
    private GameFixture _game = null!;
    /// <summary>
    /// Set only by Land. Tests that stay at home must ask the game for the characters controller
    /// instead.
    /// </summary>
    private Cast _cast = null!;

    [Fact]
    public void FallenRaidersReturnOneByOneWhileTheirBuildingStands()
    {
        Land(assets =>
        {
            var camp = new SceneObject("Raiders", new Squad());
            for (int i = 0; i < 3; i++)
            {
                // The raiders stand two apart, at 0, 2 and 4 within their camp.
                var raider = assets.Require<Template<CharacterView>>($"{CharacterTemplates.Folder}/RaiderClub").Make().Object;
                camp.Add(raider).Transform.LocalPosition = new Vector3(i * 2, 0, 0);
            }
            return [camp, new SceneObject("Hut", new BuildingView { IsEnemy = true }, new OcSquadRepair { Squad = camp.Require<Squad>() })];
        });
        // The list is copied, so it keeps the same three raiders to count, whatever happens to the
        // squad. The island's own squads are gone, so the squad found is the camp.
        var (hut, raiders) = (_game.Loop.Scene.Find<OcSquadRepair>()!, _game.Loop.Scene.Find<Squad>()!.StartCharacters.ToList());
        // Another enemy keeps the battle going.
        _cast.AddEnemy(0, 30);
        foreach (var raider in raiders)
        {
            // As when a ballista is aimed at him. He must return without the highlight.
            raider.IsHighlight = true;
            raider.DeathSelf();
        }
        _game.StepUntil(() => Standing() == 0, "the end of all three");
        // One raider returns every two seconds, but the last missing one takes seven.
        _game.Wait(3.2f);
        // Counted from the fall of the last raider, the first returns after about 2 seconds and
        // the second after about 4. The checks at 3.2 and 5.2 lie between these moments.
        Assert.Equal(1, Standing());
        _game.Wait(2);
        Assert.Equal(2, Standing());
        Assert.DoesNotContain(raiders, static raider => raider is { Object.IsActive: true, IsHighlight: true });
        _game.Wait(4);
        Assert.Equal(2, Standing());
        // The third raider would be due about 11 seconds after the fall. The hut is destroyed at
        // 9.2, and the check at 14.2 shows that he no longer comes.
        hut.Entity.IsDestroyed = true;
        _game.Wait(5);
        Assert.Equal(2, Standing());

        // A raider must be both active and alive to count, so a fallen one is left out whether or
        // not his object is still shown.
        int Standing() => raiders.Count(static raider => raider.Object.IsActive && !raider.IsDeath);
    }

    [Fact]
    public void AFilledForgeStrengthensTheMilitia()
    {
        var forge = LandWithForge(militiaLevel: 5);
        var zone = forge.ResourceTriggerZone;
        _game.StepUntil(() => Militia().Count > 0, "the first soldier");
        // Read after the first soldier has come, so only the other five are part of the sum at the
        // end.
        long coins = Coins;
        _game.WalkTo(zone.Transform.Position);
        _game.StepUntil(() => _game.Get<UiHintsView>().hintSimpleNotificationView.textCaption.Text.StartsWith("Paid!", StringComparison.Ordinal),
            "the filling");
        _game.StepUntil(() => Militia().Count == 6, "the whole militia");
        _game.Step(2);
        // A soldier deals 10 damage without a weapon from the forge and 15 with one. Sorting makes
        // the result independent of who was served first.
        Assert.Equal([10, 15, 15, 15, 15, 15], Militia().Select(static soldier => soldier.DamageCharacters).Order());
        // The mark stays open for the last one.
        Assert.True(zone.Object.IsActive);
        // The hero leaves the mark and returns, so that the second filling comes from a new stop.
        _game.WalkTo(zone.Transform.Position + new Vector3(0, 0, -5));
        _game.WalkTo(zone.Transform.Position);
        _game.StepUntil(() => !zone.Object.IsActive, "the last weapon");
        Assert.Equal(Enumerable.Repeat(15f, 6), Militia().Select(static soldier => soldier.DamageCharacters));
        // The other five soldiers came without an order, for a coin each. The first filling was enough for five weapons, and the second one is kept for more.
        Assert.Equal(coins - 5 - 100 * 2, Coins);
        // The forge still works on its kept filling, but with six of six soldiers armed its mark
        // is closed.
        Assert.Equal((true, false), (forge.WorkIndicator.IsActive, zone.Object.IsActive));
    }

    /// <summary>A designer may make the filling cheaper than one weapon.</summary>
    [Fact]
    public void EvenACheapFillingIsEnoughForOneWeapon()
    {
        var forge = LandWithForge(militiaLevel: 5);
        // Lowered after the island has loaded but before the hero pays, so the new price has to be
        // read at the time of payment.
        _game.Get<GameConfig>().fieldForgePrice = 10;
        _game.StepUntil(() => Militia().Count == 6, "the whole militia");
        // The militia is complete by now, so its training can't change the purse while the payment
        // is awaited.
        long coins = Coins;
        _game.WalkTo(forge.ResourceTriggerZone.Transform.Position);
        _game.StepUntil(() => Coins == coins - 10, "the payment");
        Assert.Equal([10, 10, 10, 10, 10, 15], Militia().Select(static soldier => soldier.DamageCharacters).Order());
    }

    [Fact]
    public void TheForgeIsClosedWithoutAMilitiaYardAndInBattle()
    {
        Assert.False(LandWithForge(militiaLevel: 0).ResourceTriggerZone.Object.IsActive);
        // The next landing replaces the game, and the Dispose at the end of the test reaches only
        // the newest one. The first has to be closed here.
        _game.Dispose();
        var forge = LandWithForge(militiaLevel: 5);
        _game.Step(2);
        Assert.True(forge.ResourceTriggerZone.Object.IsActive);
        // The battle begins while the militia still stands there, so it alone must close the mark.
        _game.Get<SquadsController>().ActivatePlayersBattleNonSquadFormation();
        _game.Step(2);
        Assert.False(forge.ResourceTriggerZone.Object.IsActive);
    }

    /// <summary>Earlier versions paid back unused help. What their saves still owe arrives.</summary>
    [Fact]
    public void UnusedHelpIsNotPaidBackButAnOlderSaveIsSettled()
    {
        Land(static _ => [MakeForge(), MakeTavern()], new ArmyTransferVo { BuildingId = "BuildingMilitia", Level = 5 },
            new ArmyTransferVo { BuildingId = "BuildingTavern", Level = 4 });
        _cast.AddEnemy(0, 30);
        _game.Give(GameConfig.REGULAR_COINS, 10);
        // The hero and six soldiers.
        _game.StepUntil(() => _cast.Controller.Players.Count == 7, "the militia");
        // The purse is set after the militia has been paid. It now holds exactly one filling, so
        // any refund would show up as coins above zero.
        _game.Set((GameConfig.REGULAR_COINS, 100), ("Tickets", 5));
        // Hired directly, past the offer and its price, so the five tickets stay in the purse.
        _game.Loop.Scene.Find<OcHireRecruits>()!.Hire();
        _game.Player.StopIn(_game.Loop.Scene.Find<OcForgeZone>()!.ResourceTriggerZone);
        _game.StepUntil(() => Coins == 0, "the payment");
        _game.Get<ISceneController>().LoadGameLevel();
        _game.Arrive();
        // Neither the filling nor the hired recruits bring anything back after the journey home.
        Assert.Equal((0, 5), (Coins, _game.GetAmount("Tickets")));

        // Stands for the debt in an older save. It must be written by the save signal before the
        // restart, and it then turns 5 tickets into 6.
        _game.Save.CurrenciesAddTransaction["owed"] = new CurrencyTransaction("Tickets", 1, "owed", _game.Get<Clock>().UtcNow);
        _game.Fire(new SignalSaveGame());
        _game.Restart();
        _game.Arrive();
        Assert.Equal((0, 6), (Coins, _game.GetAmount("Tickets")));
    }

    [Fact]
    public void RecruitsWaitUntilTheyAreHiredAndThenJoinTheBattle()
    {
        LandWithTavern();
        var recruits = _game.Loop.Scene.FindAll<CharacterView>().Where(static character => character.CharacterDataId == "RecruitVeteran").ToList();
        Assert.Equal(4, recruits.Count);
        // The veterans are in the scene, but they don't count as players before the battle.
        Assert.Equal([_cast.Hero], _cast.Controller.Players);

        var (offer, zone) = (_game.Get<UiRecruitsReward>(), _game.Loop.Scene.Find<OcHireRecruits>()!.ActivateTriggerZone);
        var shore = _cast.Hero.Transform.Position;
        _game.WalkTo(zone.Transform.Position);
        _game.StepUntil(offer.IsShow, "the offer");
        // Putting the hero back on the shore takes him off the mark, which must close the offer.
        // Walking there again must open it anew.
        _cast.Hero.Transform.Position = shore;
        _game.StepUntil(() => !offer.IsShow(), "the offer's end");
        _game.WalkTo(zone.Transform.Position);
        _game.StepUntil(offer.IsShow, "the offer");
        _game.Wait(1);
        // Four veterans with a strength of 122 each.
        Assert.Equal("488", offer.textSquadPower.Text);
        _game.Press(offer.buttonTickets);
        _game.Wait(6);
        // Six seconds after hiring, the recruits have gathered within 3 of the muster point but
        // are still not among the players. Only the start of the battle adds them, which makes
        // five with the hero.
        Assert.Equal([_cast.Hero], _cast.Controller.Players);
        var muster = _game.Loop.Scene.Find<OcHireRecruits>()!.SquadFormationsBattleRoot.Transform.Position;
        Assert.All(recruits, recruit => Assert.InRange(Vector3.Distance(recruit.Transform.Position, muster), 0, 3));
        _game.Get<SquadsController>().ActivatePlayersBattleNonSquadFormation();
        Assert.Equal(5, _cast.Controller.Players.Count);
        Assert.All(recruits, static recruit => Assert.True(recruit.CanBattle));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void RecruitsAreOfferedAfterTheArmyHasFallen(bool isHired)
    {
        var offer = LoseArmy();
        _game.Wait(1);
        _game.Press(isHired ? offer.buttonTickets : offer.buttonClose);
        _game.Wait(3);
        // Hiring gives the hero four companions and keeps the battle open. Closing the offer
        // leaves him alone and loses it.
        Assert.Equal(isHired ? (5, BattleOutcome.Open) : (1, BattleOutcome.Lost), (_cast.Controller.Players.Count, _game.Get<IBattleController>().Outcome));

        // Nobody is left to hire once the recruits have fallen too.
        foreach (var recruit in _cast.Controller.Players.Where(static fighter => !fighter.IsMainPlayer).ToArray())
            recruit.DeathSelf();
        _game.StepUntil(() => _game.Get<IBattleController>().Outcome == BattleOutcome.Lost, "the defeat");
        // The signal is sent again after the defeat. It must not start another countdown.
        _game.Fire(new SignalPlayersSoldiersOver());
        _game.Wait(1);
        Assert.False(_game.Get<DefeatCountdown>().IsRunning);
    }

    /// <summary>The offer opens by itself, when the player may be about to open the menu.</summary>
    [Fact]
    public void EscapeDeclinesNoRecruitsThatThePlayerHasNotSeen()
    {
        var offer = LoseArmy();
        // Pressed as soon as the offer shows, Escape leaves it open. The same key a second later
        // closes it, and the battle is lost.
        _game.Press(Key.Escape);
        Assert.Equal((true, BattleOutcome.Open), (offer.IsOpen, _game.Get<IBattleController>().Outcome));
        _game.Wait(1);
        _game.Press(Key.Escape);
        Assert.Equal((false, BattleOutcome.Lost), (offer.IsOpen, _game.Get<IBattleController>().Outcome));
    }

    /// <summary>Each pull at the stick begins as a press beside the window, and the button of the ballista lay there.</summary>
    [Fact]
    public void WhoeverStillSteersOrShootsByMouseDeclinesNoRecruits()
    {
        var offer = LoseArmy();
        // The offer has been open a little while when the player steers, so a press beside it must
        // be ignored later than at its first appearance too.
        _game.Wait(.6f);
        _game.Player.MoveOnPlace();
        _game.Wait(1);
        _game.Player.Press(_game.Player.JoystickCenterPoint);
        Assert.Equal((true, BattleOutcome.Open), (offer.IsOpen, _game.Get<IBattleController>().Outcome));
        // The window's own button still declines at once.
        _game.Press(offer.buttonClose);
        Assert.Equal((false, BattleOutcome.Lost), (offer.IsOpen, _game.Get<IBattleController>().Outcome));
    }

    [Fact]
    public void WhoeverStillPressesTheKeyForTheNextBoltDeclinesNoRecruits()
    {
        var offer = LoseArmy();
        for (int i = 0; i < 4; i++)
        {
            // Four presses .2 seconds apart must not trigger any button of the offer. After a
            // pause of .5 seconds more, the same key chooses the button reached with the arrow,
            // and the recruits are hired.
            _game.Press(Key.Space);
            _game.Wait(.2f);
        }
        Assert.Equal((true, BattleOutcome.Open), (offer.IsOpen, _game.Get<IBattleController>().Outcome));
        // The recruits are still within reach of the arrow keys.
        _game.Wait(.5f);
        _game.Press(Key.Down);
        _game.Press(Key.Space);
        Assert.True(_game.Loop.Scene.Find<OcHireRecruits>()!.IsHire);
    }

    [Fact]
    public void RecruitsCanBeHiredAtTheLastMomentButNotAfterAVictory()
    {
        LandWithTavern();
        _cast.AddEnemy(0, 30);
        var (offer, zone) = (_game.Get<UiRecruitsReward>(), _game.Loop.Scene.Find<OcHireRecruits>()!.ActivateTriggerZone);
        _game.WalkTo(zone.Transform.Position);
        _game.StepUntil(offer.IsShow, "the offer");
        _game.Get<SquadsController>().ActivatePlayersBattleNonSquadFormation();
        // Announces the end of the army while the offer is already open. The countdown to defeat
        // runs beside it, and hiring during this time must stop it.
        _game.Fire(new SignalPlayersSoldiersOver());
        _game.Wait(3);
        Assert.True(_game.Get<UiLevelNumberView>().defeatTimerRoot.IsActive);
        _game.Press(offer.buttonTickets);
        _game.Wait(.5f);
        Assert.False(_game.Get<UiLevelNumberView>().defeatTimerRoot.IsActive);
        _game.Wait(5);
        Assert.Equal((5, BattleOutcome.Open), (_cast.Controller.Players.Count, _game.Get<IBattleController>().Outcome));

        // The same island is loaded again for the opposite case. Its objects are new, so the zone
        // is looked up again before the hero walks there.
        _game.Get<ISceneController>().LoadLevel("island_test");
        _game.Arrive("island_test");
        _cast.AddEnemy(0, 30);
        zone = _game.Loop.Scene.Find<OcHireRecruits>()!.ActivateTriggerZone;
        _game.WalkTo(zone.Transform.Position);
        offer = _game.Get<UiRecruitsReward>();
        _game.StepUntil(offer.IsShow, "the offer");
        // Enemies and their buildings both go, which wins the battle with the offer still open.
        // The offer and its mark must then close.
        _cast.Controller.KillAllEnemies();
        _game.Get<IBuildingsController>().DestroyAllEnemyBuildings();
        _game.Wait(3);
        Assert.Equal((BattleOutcome.Won, false, false), (_game.Get<IBattleController>().Outcome, offer.IsShow(), zone.Object.IsActive));
    }

    [Fact]
    public void NoMilitiaIsTrainedOnceTheBattleHasBegun()
    {
        Land(static _ => [], new ArmyTransferVo { BuildingId = "BuildingMilitia", Level = 1 });
        _cast.AddEnemy(0, 30);
        _game.Give(GameConfig.REGULAR_COINS, 100);
        // The hero and the two soldiers of a level 1 yard.
        _game.StepUntil(() => _cast.Controller.Players.Count == 3, "the militia");
        // Taken when the yard is full. Since soldiers cost coins, an unchanged purse after the
        // defeat shows that no replacement was trained for the fallen.
        long coins = Coins;
        _game.Get<BattleStart>().BattleActivateLogic();
        foreach (var soldier in _cast.Controller.Players.Where(static soldier => !soldier.IsMainPlayer).ToArray())
            soldier.DeathSelf();
        _game.StepUntil(() => _game.Get<IBattleController>().Outcome == BattleOutcome.Lost, "the defeat");
        Assert.Equal(coins, Coins);
    }

    /// <summary>Each yard fills its own share of the common formation, and replaces only its own soldiers.</summary>
    [Fact]
    public void TwoYardsFillOneFormation()
    {
        // Created outside the island's objects, because both yards and the assertions need the
        // same formation.
        var formation = new SquadFormation();
        Land(_ => [new SceneObject("Ground", formation).At(0, 0, -24), Yard(3, "SoldierGuard"), Yard(4, "Militia", "MilitiaVeteran")]);
        _cast.AddEnemy(0, 30);
        // Lower numbers stand in front.
        _game.Get<GameConfig>().GetCharacterDataById("SoldierGuard")!.FormationSortOrder = 1;
        _game.Give(GameConfig.REGULAR_COINS, 100);
        var yards = _game.Loop.Scene.FindAll<OcProductionCharacter>();
        // The yards have the same name, so they are told apart by their sizes, 3 and 4.
        var (guards, militia) = (yards.Single(static yard => yard.MaxUnits is [3]), yards.Single(static yard => yard.MaxUnits is [4]));
        guards.Building.SetLevel(1);
        // Raising a yard to level 1 adds its places to the formation at once: first 3, then 3 + 4
        // = 7.
        Assert.Equal(3, formation.CharactersIndicators.Count);
        militia.Building.SetLevel(1);
        Assert.Equal(7, formation.CharactersIndicators.Count);
        _game.Wait(15);
        // The militia comes first although the guards' yard was opened earlier, so the sort order
        // decides and not the order of building.
        Assert.Equal([.. Enumerable.Repeat("Militia", 4), .. Enumerable.Repeat("SoldierGuard", 3)], Squad());

        militia.UpgradeUnits();
        var training = _game.Get<IProductionCharacterExecuteSystem>();
        // Exchanges the yard's soldiers for the upgraded kind. The guards keep their places, and
        // the counts per yard stay 3 and 4.
        training.Replace(militia);
        _game.Wait(1);
        Assert.Equal([.. Enumerable.Repeat("MilitiaVeteran", 4), .. Enumerable.Repeat("SoldierGuard", 3)], Squad());
        Assert.Equal((3, 4), (training.CountOf(guards), training.CountOf(militia)));

        // An empty place gives null, so a missing soldier fails the comparison instead of being
        // skipped.
        IEnumerable<string?> Squad() => formation.CharactersIndicators.Select(static place => place.Character?.CharacterDataId);

        // The size also serves as the X position, which keeps the two yards apart.
        SceneObject Yard(int size, params string[] kinds) => new SceneObject("Yard", new BuildingView(), new OcProductionCharacter
        {
            Characters = kinds, MaxUnits = [size], SquadFormation = formation, productionInterval = 1,
        }).At(size, 0, -27);
    }

    [Fact]
    public void AtHomeTheMilitiaIsTrainedByOrder()
    {
        OrderMilitia();
        var (fighters, window) = (_game.Get<ICharactersController>().Players, _game.Get<UiSquadSelectView>());
        var item = Assert.Single(window.collectionCharacterSelectItems.GetItems());
        // Five clicks have ordered only three soldiers, as many as the yard has room for. The
        // slider disappears when no more can be ordered.
        Assert.Equal(("3/3", false), (item.textCount.Text, item.slider.Object.IsActive));
        // Each soldier takes three seconds.
        _game.Wait(4);
        // About 4.5 seconds after the first order, one soldier has joined the hero. After 11.5
        // seconds all three are there. The last check, at 17.5, would catch a fourth, who would
        // have come at 12.
        Assert.Equal(2, fighters.Count);
        _game.Wait(7);
        Assert.Equal(4, fighters.Count);
        _game.Wait(6);
        Assert.Equal(4, fighters.Count);

        _game.Press(Key.Escape);
        _game.Wait(.5f);
        // Escape must close the list and not open the settings as well.
        Assert.False(window.IsShow() || _game.Get<UiSettingsView>().IsShow());
    }

    [Fact]
    public void TheDrillImprovesTheWholeMilitia()
    {
        var yard = OrderMilitia();
        var fighters = _game.Get<ICharactersController>().Players;
        _game.StepUntil(() => fighters.Count == 4, "all soldiers", 15);
        var drill = _game.Get<UiUnitUpgradeView>();
        _game.Put(yard.Entity.UnitUpgrade.Data.ActivateTriggerZone.Transform.Position);
        _game.StepUntil(drill.IsShow, "the drill");
        var row = Assert.Single(drill.collectionUnitUpgrade.GetItems());
        // Each round buys one step for all three soldiers. The first turns them into veterans for
        // 2500 coins, the second into guards for 12,000.
        foreach (var (kind, price, step, health) in new[] { ("MilitiaVeteran", 2500, "1/2", "125"), ("MilitiaGuard", 12_000, "2/2", "180") })
        {
            // Checked before the coins arrive. In the second round this also shows that the first
            // purchase left too little for the next.
            Assert.False(row.buttonUpgrade.IsInteractable);
            _game.Give(GameConfig.REGULAR_COINS, price);
            Assert.EndsWith(step, row.textLevelNumber.Text);
            Assert.Equal(health, row.textStatNew.Text);
            long coins = Coins;
            row.buttonUpgrade.Click();
            _game.Wait(1);
            // The price is paid once for the whole militia, not per soldier.
            Assert.Equal((3, coins - price), (fighters.Count(soldier => soldier.CharacterDataId == kind), Coins));
        }
        Assert.Equal((true, false), (row.maxLevel.IsActive, row.buttonUpgrade.Object.IsActive));
    }

    [Fact]
    public void TheMilitiaReturnsAfterARestart()
    {
        var yard = OrderMilitia();
        _game.StepUntil(() => _game.Get<ICharactersController>().Players.Count == 4, "all soldiers", 15);
        // Only the soldiers that were paid for are restored, although the yard now has room for more.
        yard.LevelUp(4);
        _game.Restart();
        _game.Arrive();
        _game.Wait(1);
        // The hero and the three soldiers who were ordered at level 2.
        Assert.Equal(4, _game.Get<ICharactersController>().Players.Count);

        // At its highest level it trains without orders, and keeps these soldiers too.
        _game.Give(GameConfig.REGULAR_COINS, 100);
        _game.Building("BuildingMilitia").LevelUp(5);
        _game.StepUntil(() => _game.Get<ICharactersController>().Players.Count == 7, "a full yard");
        // Read with the yard full at six soldiers. The same amount after the restart means that
        // they came back without being paid again.
        long left = Coins;
        _game.Restart();
        _game.Arrive();
        _game.Wait(1);
        Assert.Equal((7, left), (_game.Get<ICharactersController>().Players.Count, Coins));
    }

    /// <summary>They are paid at home, so an empty purse leaves none of them behind.</summary>
    [Fact]
    public void TheMilitiaFromHomeSailsAlongForNothing()
    {
        OrderMilitia();
        _game.StepUntil(() => _game.Get<ICharactersController>().Players.Count == 4, "all soldiers", 15);
        // Emptied only after the three soldiers have been trained at home, so they would be
        // missing on the island if they had to be paid again there.
        _game.Set((GameConfig.REGULAR_COINS, 0));
        // Embarking has to come before sailing, because it hands over the army that travels along.
        _game.Get<ArmyTransfer>().Embark();
        _game.Sail();
        _game.Wait(3);
        Assert.Equal(4, _game.Get<ICharactersController>().Players.Count);
    }

    /// <summary>Such a save has a full yard, but not the number of its soldiers.</summary>
    [Fact]
    public void AnOldSaveKeepsItsMilitia()
    {
        _game = new GameFixture();
        _game.Arrive();
        _game.Building("BuildingMilitia").LevelUp(2);
        // Removes the number that such a save lacks. The game then has to take the soldiers from
        // the yard, whose level 2 has room for three.
        _game.Save.LevelVo.SoldiersOrdered = null;
        // The first pass restarts with the number missing. The second restarts with a yard raised
        // to level 3 and must still find three soldiers, so the new room is not filled for free.
        for (int start = 0; start < 2; start++)
        {
            _game.Restart();
            _game.Arrive();
            Assert.Equal(3, _game.Get<ICharactersController>().Players.Count(static fighter => fighter.CharacterDataId == "Militia"));
            // Room for another soldier, who has to be ordered.
            _game.Building("BuildingMilitia").LevelUp(3);
        }
    }

    private long Coins => _game.GetAmount(GameConfig.REGULAR_COINS);

    /// <summary>
    /// Makes a new list at each call, so a condition in StepUntil sees soldiers who have joined
    /// since. It needs the cast and works only after Land.
    /// </summary>
    private List<CharacterView> Militia() => [.. _cast.Controller.Players.Where(static soldier => soldier.CharacterDataId == "Militia")];

    /// <summary>
    /// Closes only the game held last. A test that starts another one must dispose of the earlier
    /// one itself.
    /// </summary>
    public void Dispose() => _game.Dispose();

    private void LandWithTavern() => Land(static _ => [MakeTavern()], new ArmyTransferVo { BuildingId = "BuildingTavern", Level = 4 });

    /// <summary>Lets the army fall in a battle with a tavern, and waits until the recruits are offered.</summary>
    private UiRecruitsReward LoseArmy()
    {
        // The tavern's recruits are not players yet, so the hero fights alone. The signal then
        // reports the army's end without any soldier having to fall, while the added enemy keeps
        // the battle from being won.
        LandWithTavern();
        _cast.AddEnemy(0, 30);
        _game.Get<SquadsController>().ActivatePlayersBattleNonSquadFormation();
        _game.Fire(new SignalPlayersSoldiersOver());
        var offer = _game.Get<UiRecruitsReward>();
        _game.StepUntil(offer.IsShow, "the offer");
        return offer;
    }

    private static SceneObject MakeForge() => FieldForge.Make("5d1f7a40-93c6-4be2-8f0a-6c2b7e9d2bff").At(6, 0, -26);

    private static SceneObject MakeTavern()
    {
        // Its id differs from the forge's, since one test places both on the same island.
        var tavern = new SceneObject("BuildingTavern", new BuildingView("BuildingTavern") { NedTransferLevel = true },
            new MapGuid("5d1f7a40-93c6-4be2-8f0a-6c2b7e9d2bfe"));
        foreach (var role in Barracks.Recruits(tavern, 0, 0, yaw: 0, muster: new(-7, 0)))
            tavern.Add(role);
        return tavern.At(7, 0, -26);
    }

    private OcForgeZone LandWithForge(int militiaLevel)
    {
        // Level 0 stands for a player without a militia yard. Level 5 brings six soldiers.
        Land(static _ => [MakeForge()], new ArmyTransferVo { BuildingId = "BuildingMilitia", Level = militiaLevel });
        // Given after landing, and enough for two fillings at 100 and the soldiers at a coin each.
        _game.Give(GameConfig.REGULAR_COINS, 300);
        return _game.Loop.Scene.Find<OcForgeZone>()!;
    }

    /// <summary>Loads the first island without its raiders, but with the given objects and army.</summary>
    private void Land(Func<AssetStore, SceneObject[]> things, params ArmyTransferVo[] transfer)
    {
        // The island is registered while the game is set up, so that LoadLevel can find it by name
        // later.
        _game = new GameFixture(assets => assets.Add($"{LevelSwitch.Folder}/island_test", new TestIsland(assets, things)));
        _game.Arrive();
        // The army must be in the save before the island is loaded, as it would be after a real
        // voyage.
        _game.Save.ArmyTransfer = [.. transfer];
        // The first island has raiders only for the second round, but all of the test's raiders stay.
        _game.Get<GameConfig>().GetIslandsTableData().TableData[0].ForceRemoveUnits = 0;
        _game.Get<ISceneController>().LoadLevel("island_test");
        _game.Arrive("island_test");
        // Made last, when the hero has arrived on the island.
        _cast = new Cast(_game);
    }

    /// <summary>
    /// Wraps the first island. The objects come from a function called within Make, so an island
    /// that is made again gets new ones instead of those of the island before.
    /// </summary>
    private sealed class TestIsland(AssetStore assets, Func<AssetStore, SceneObject[]> things) : ILevel
    {
        public SceneObject Make()
        {
            var island = assets.Require<ILevel>($"{LevelSwitch.Folder}/island_reedbank").Make();
            // Inactive squads are included, because raiders kept back for later would otherwise
            // join the test's own.
            foreach (var squad in island.FindAll<Squad>(alsoInactive: true))
                squad.Object.Destroy();
            foreach (var thing in things(assets))
                island.Add(thing);
            return island;
        }
    }

    /// <summary>Builds a yard with room for three soldiers at home, and orders more than that. The hero is one of the fighters.</summary>
    private BuildingView OrderMilitia()
    {
        _game = new GameFixture();
        _game.Arrive();
        var yard = _game.Building("BuildingMilitia");
        yard.LevelUp(2);
        _game.Give(GameConfig.REGULAR_COINS, 10);
        // Five seconds with money in the purse and room in the yard must bring nobody, because at
        // this level the militia waits for an order.
        _game.Wait(5);
        Assert.Single(_game.Get<ICharactersController>().Players);
        var (zone, window) = (yard.Entity.ProduceZone.Data, _game.Get<UiSquadSelectView>());
        // The list opens by itself once the hero is on the mark, and the camera of the yard takes
        // over.
        _game.Put(zone.TriggerZoneActivate.Transform.Position);
        _game.StepUntil(window.IsShow, "the list");
        Assert.True(zone.VirtualCamera.Object.IsActive);
        _game.Wait(.5f);
        var item = window.collectionCharacterSelectItems.GetItems()[0];
        Assert.True(item.slider.Object.IsActive);
        // Two clicks more than the yard has room for, so callers also rely on the surplus being
        // refused. The pauses add up to half a second of training time before this method returns.
        for (int i = 0; i < 5; i++)
        {
            item.buttonSelect.Click();
            _game.Wait(.1f);
        }
        return yard;
    }
}

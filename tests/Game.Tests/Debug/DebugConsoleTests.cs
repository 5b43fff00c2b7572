/*
 * Drives the debug console in a running game the way a tester would: it opens the console by key,
 * button or fingers, presses what its tabs offer and checks the effect on the game, the save or
 * the clock. The constructor starts a debug game and waits for the arrival; the properties look up
 * the console, its tabs and the purse again at each use, so they still fit after a restart. Tests
 * that need another kind of game close the shared one first. Several tests click a tab's buttons
 * directly while the console is closed, where the way to the button doesn't matter.
 */
using System.Numerics;
using System.Text;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Storage;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Data;
using Keepshore.Game.Debug;
using Keepshore.Game.Debug.Panels;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Shell.Settings;
using Keepshore.Game.Tests.Characters;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;
using Keepshore.Playtest.Players;
using Newtonsoft.Json.Linq;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Debug;

public sealed class DebugConsoleTests : IDisposable
{
    private readonly GameFixture _game = new(isDebug: true);

    public DebugConsoleTests() => _game.Arrive();

    private UiDebugConsoleView Console => _game.Get<UiDebugConsoleView>();
    /// <summary>
    /// The tabs are searched among inactive objects too, because they are inactive while the
    /// console is closed.
    /// </summary>
    private UiDebugResourcesView ResourcesTab => Console.Object.Find<UiDebugResourcesView>(alsoInactive: true)!;
    private UiDebugMissionView MissionsTab => Console.Object.Find<UiDebugMissionView>(alsoInactive: true)!;
    private ICurrencyController Purse => _game.Get<ICurrencyController>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void OnlyADebugRunHasTheConsole()
    {
        Assert.True(_game.Get<UiSettingsOpenView>().debugBtn.Object.IsActive);
        // The debug game is closed before the normal one starts; Dispose still runs on it after
        // the test.
        _game.Close();
        using var normal = new GameFixture();
        normal.Arrive();
        Assert.False(normal.Get<UiSettingsOpenView>().debugBtn.Object.IsActive);
        Assert.Null(normal.Services.Find<UiDebugConsoleView>());
    }

    /// <summary>
    /// Each number is the count of fingers that go down in one step. Exactly three in the same step
    /// open the console; two, four, or three spread over three steps don't.
    /// </summary>
    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 3)]
    [InlineData(false, 4)]
    [InlineData(false, 1, 1, 1)]
    public void ThreeFingersAtOnceOpenTheConsole(bool opens, params int[] newFingersInEachStep)
    {
        int finger = 0;
        foreach (int count in newFingersInEachStep)
        {
            // Fingers are never lifted, so with 1, 1, 1 three are down in the last step, yet just
            // one of them is new.
            for (int i = 0; i < count; i++, finger++)
                _game.Loop.Input.Frame.SetPointer(finger + 1, new Vector2(300 + finger * 100, 300), isDown: true);
            _game.Step();
        }
        Assert.Equal(opens, Console.root.IsActive);
    }

    [Fact]
    public void TheConsoleOpensAndClosesByKeyAndButton()
    {
        _game.Press(Key.Backquote);
        Assert.True(Console.root.IsActive && ResourcesTab.Object.IsActiveInScene);
        _game.Press(Key.Backquote);
        Assert.False(Console.root.IsActive);
        _game.Press(Key.Backquote);
        _game.Press(Key.Escape);
        // Escape must be used up by the console; otherwise the same press would also open the
        // settings.
        Assert.False(Console.root.IsActive || _game.Get<UiSettingsView>().IsShow());
        _game.Press(_game.Get<UiSettingsOpenView>().debugBtn);
        // The signal that hides the UI of the game must leave the console on screen.
        _game.Fire(new SignalHideAllUi());
        Assert.True(Console.root.IsActiveInScene);
        _game.Press(Console.buttonClose);
        Assert.False(Console.root.IsActive);
    }

    [Fact]
    public void TheConsoleIsHiddenWhileTheStoreIsOpen()
    {
        Open();
        _game.Press(Console.toggleGroup.FindAll<ToggleState>().Find(static tab => tab.View is UiDebugPurchaseView)!.Toggle);
        var panel = Console.Object.Find<UiDebugPurchaseView>()!;
        _game.Press(panel.buttonPurchase);
        // The console makes way for the store, and comes back by itself once the purchase has
        // ended.
        Assert.False(Console.root.IsActive);
        _game.Wait(.5f);
        // This Escape reaches the store and cancels the purchase, as the status text shows. The
        // next one closes the console.
        _game.Press(Key.Escape);
        _game.StepUntil(() => Console.root.IsActive, "the console");
        Assert.Equal("PurchaseFailure : UserCancelled", panel.textPurchaseStatus.Text);
        _game.Press(Key.Escape);
        Assert.False(Console.root.IsActive || _game.Get<UiSettingsView>().IsShow());
    }

    /// <summary>The offer isn't due yet, but the console opens it anyway.</summary>
    [Fact]
    public void AnOfferOpensAgainOnceItsPurchaseIsForgotten()
    {
        const string Captain = "offer_captain";
        // This test opens and closes the windows itself, so the fixture mustn't close them.
        _game.ClosesPages = false;
        var popup = _game.Get<UiOfferPopupContainerView>();
        var panel = Console.Object.Find<UiOffersDebugView>(alsoInactive: true)!;
        Request();
        // OfferView can be used here because Request returns only after the popup is shown.
        _game.Press(popup.OfferView!.buttonBuy);
        _game.Wait(.6f);
        _game.Press(_game.Get<UiTestStoreView>().buttonBuy);
        _game.StepUntil(() => !popup.IsShow(), "its end");
        _game.Wait(1);
        // The window with what he has bought.
        _game.Press(Key.Escape);
        Request();
        // The store sells it only once a day.
        Assert.False(popup.OfferView!.buttonBuy.IsInteractable);

        // Forgets the purchases, asks for the offer and waits until it is on screen. Purchases are
        // cleared first so that an offer bought before can open again.
        void Request()
        {
            // The key toggles the console, so pressing it while the console is open would close
            // it.
            if (!Console.root.IsActive)
                Open();
            Console.toggleGroup.FindAll<ToggleState>().Find(static tab => tab.View is UiOffersDebugView)!.Toggle.Click();
            _game.Press(panel.clearPurchased);
            _game.Press(Captain);
            _game.Press(Console.buttonClose);
            _game.StepUntil(popup.IsShow, "the offer");
            _game.Wait(.6f);
        }
    }

    /// <summary>A player who has none of the currency gets 100, since doubling would give him nothing.</summary>
    [Theory]
    [InlineData("0", 0, 100, 0)]
    [InlineData("", 7, 14, 3)]
    [InlineData("many", 1, 2, 0)]
    [InlineData("-5", 100, 200, 50)]
    [InlineData("50", 20, 70, 0)]
    public void TheButtonsAddAndTakeTheTypedAmountOrElseDoubleAndHalve(string typed, long has, long afterAdd, long afterSpend)
    {
        Open();
        _game.Press(ResourcesTab.currency.buttonChoose);
        _game.Press("Stone");
        // Text that isn't a positive number makes the buttons double and halve, with halves
        // rounded down: 7 becomes 14 or 3, and 1 becomes 2 or 0. With 50 typed and 20 owned,
        // adding gives 70 and spending stops at 0.
        ResourcesTab.inputField.Text = typed;

        _game.Set(("Stone", has));
        _game.Press(ResourcesTab.buttonAdd);
        Assert.Equal((afterAdd, $"{afterAdd}"), (_game.GetAmount("Stone"), ResourcesTab.currency.textAmount.Text));
        // The amount is set again so that spending starts from the same number as adding did.
        _game.Set(("Stone", has));
        _game.Press(ResourcesTab.buttonSpend);
        Assert.Equal(afterSpend, _game.GetAmount("Stone"));
    }

    [Fact]
    public void AddingToEachSkipsTicketsAndExperienceAndClearingKeepsExperience()
    {
        Open();
        // Without some experience, the last check couldn't tell whether clearing spares it.
        _game.Give("Experience", 5);
        // A copy is needed, because the purse changes with the next press.
        var before = Purse.Currencies.ToDictionary();
        _game.Press(ResourcesTab.buttonAdd500);
        // Besides tickets and experience, the experience of the ballista and silver are left out
        // as well.
        foreach (var (id, amount) in before)
            Assert.Equal(id is "Tickets" or "Experience" or "BallistaExperience" or "Silver" ? amount : amount + 500, _game.GetAmount(id));
        _game.Press(ResourcesTab.clearAllResourcesBtn);
        Assert.Equal(("Experience", 5),
            Assert.Single(Purse.Currencies.Where(static entry => entry.Value > 0).Select(static entry => (entry.Key, entry.Value))));
    }

    [Fact]
    public void BuildingEverythingClearsPartialPayments()
    {
        var house = _game.Building("BuildingHouse1");
        _game.Give("Wood", 15);
        _game.WalkTo(house.Entity.BuildTrigger.Data.BuildTriggerZone.Transform.Position);
        // Stops as soon as the save has an entry for the zone, while the price is paid in part.
        _game.StepUntil(() => _game.Save.LevelVo.BuildZoneAccumulated.ContainsKey(house.Guid), "a part of the price in the zone");
        // The hero still stands on the mark and now has wood to go on paying, so the console
        // builds the house in the middle of a payment.
        _game.Give("Wood", 500);
        Open();
        _game.Press(ResourcesTab.buttonBuildAllBuildings);
        CheckTown();
        // The second check shows that the save holds the finished town too, with no leftover
        // payments.
        _game.Restart();
        _game.Arrive();
        CheckTown();

        void CheckTown()
        {
            // Some buildings take ten seconds.
            _game.Wait(11);
            Assert.Empty(_game.Save.LevelVo.BuildZoneAccumulated);
            foreach (var entity in _game.Get<IBuildingsProvider>().GetBuildTriggerEntities())
            {
                var (building, trigger) = (entity.Building, entity.BuildTrigger.Data);
                // The id stands on both sides so that a failure names the building. A trigger
                // without a canvas for the required level counts as not showing one.
                Assert.Equal((building.BuildingData.Id, 1, false, false),
                    (building.BuildingData.Id, building.Level, trigger.BuildTriggerZone.Object.IsActiveInScene,
                        trigger.CanvasRequiredLevel?.Object.IsActive == true));
            }
        }
    }

    /// <summary>Otherwise a designer would see and pay the old price until the next journey.</summary>
    [Fact]
    public void APriceReadFromJsonAppliesAtTheMarkAtOnce()
    {
        var house = _game.Building("BuildingHouse1");
        var zone = house.Entity.BuildTrigger.Data.BuildTriggerZone;
        // Ten pieces of wood leave 5 to pay, so the price was 15 before the change.
        _game.Set(("Wood", 10));
        _game.WalkTo(zone.Transform.Position);
        // Reads the number from the canvas at the mark, so the test sees what the player sees.
        long Left() => ((CanvasBuild)zone.CanvasTriggerZone!).Prices[0].Amount;
        _game.StepUntil(() => Left() == 5, "a part of the price");
        // The mark of barracks opens a window, and shows the price as well.
        var barracks = _game.Building("BuildingSquad1");
        barracks.LevelUp(1);
        var panel = Console.Object.Find<UiDebugInfoView>(alsoInactive: true)!;
        // The export comes first because Change edits the files that it writes.
        panel.exportTablesBtn.Click();
        Change("BuildingsData", "BuildingHouse1", "PricesBuild", 12);
        Change("BuildingsUpgradeData", "BuildingSquad1UpgradeData", "ResourceLevels.1.UpgradePrices", 77);
        panel.importBuildingsBtn.Click();
        // The 10 pieces already paid still count: of the new price of 12, 2 are left.
        Assert.Equal(2, Left());
        Assert.Equal(77, ((CanvasBuild)barracks.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!.CanvasTriggerZone!).Prices[0].Amount);
        // The hero steps off the mark and returns with exactly the 2 pieces, which shows that the
        // new price is also the one that is charged.
        _game.WalkTo(zone.Transform.Position + new Vector3(6, 0, 0));
        _game.Set(("Wood", 2));
        _game.WalkTo(zone.Transform.Position);
        _game.StepUntil(() => house.Level == 1, "the house");

        // Sets the amount of the first price in the row with this id and replaces the exported
        // file. Single throws if the id is missing or occurs twice, so a renamed building can't
        // pass unnoticed.
        void Change(string table, string building, string prices, int amount)
        {
            var folder = _game.Get<IFileStore>().Folder(TableExport.JSON_FOLDER_NAME);
            var rows = JArray.Parse(Encoding.UTF8.GetString(folder.Read($"{table}.txt")));
            rows.Single(row => (string?)row["Id"] == building).SelectToken(prices)![0]!["Amount"] = amount;
            folder.Replace($"{table}.txt", Encoding.UTF8.GetBytes(rows.ToString()));
        }
    }

    [Fact]
    public void AnyMissionCanBeStartedAndItsEndIsPreparedIfPossible()
    {
        var (missions, panel) = (_game.Get<IMissionsController>(), _game.Get<UiMissionsView>());
        Assert.False(panel.completeMissionDebugBtn.Object.IsActive);
        // Input outside the range is clamped: negative numbers and text that isn't a number lead
        // to the first mission, and 1000 leads to the last.
        GoTo("-5", 0);
        GoTo("none", 0);
        GoTo("1000", missions.GetMaxMissionIndex());
        // Switches on the button at the mission panel, which the first check found hidden.
        _game.Press(MissionsTab.toggleMissionComplete);

        GoTo("1", 1);
        // GoTo leaves the console open, so this press closes it.
        _game.Press(Key.Backquote);
        _game.StepUntil(() => panel.completeMissionDebugBtn.IsAvailable && missions.CurrentMission!.MissionData.ParamX == "BuildingHouse1", "the panel");
        panel.completeMissionDebugBtn.Click();
        // The button is blocked right after the click, so a second click can't start the same work
        // again.
        Assert.False(panel.completeMissionDebugBtn.IsInteractable);
        _game.StepUntil(() => _game.Building("BuildingHouse1").Level == 1, "the house");

        // The hero stands on the mark already when he shall pay for the second of the two levels.
        _game.Building("BuildingTradeTent").LevelUp(1);
        _game.Building("Castle").LevelUp(2);
        GoTo("22", 22);
        _game.Press(Key.Backquote);
        // The house has level 1 from the earlier mission, so one click takes it to level 2 and
        // another to level 3.
        for (int level = 2; level <= 3; level++)
        {
            _game.StepUntil(() => panel.completeMissionDebugBtn.IsAvailable, "the panel");
            panel.completeMissionDebugBtn.Click();
            _game.StepUntil(() => _game.Building("BuildingHouse1").Level == level, $"level {level}");
        }

        // Indexes start at 0 but the notice counts from 1, so index 13 is reported as mission 14.
        // Neither goal can be prepared, and the notice must give the reason.
        foreach (var (index, failure) in ((int, string)[])
            [(13, "Mission 14 - WinBattle_X_Times complete failed.\nCannot find object 'BattleStartTriggerZoneTravel'"),
                (16, "Mission 17 - Complete_X_Orders complete failed.\nCannot complete automatic")])
        {
            GoTo($"{index}", index);
            _game.StepUntil(() => panel.completeMissionDebugBtn.IsAvailable, "the panel");
            panel.completeMissionDebugBtn.Click();
            Assert.Equal(failure, Assert.Single(_game.Notices));
            _game.Press(Key.Escape);
            // Waits until the notice is gone, since the next round expects to find exactly one.
            _game.StepUntil(() => !_game.Notices.Any(), "the end of the notice");
        }
        // The switch for the button must outlast a restart.
        _game.Restart();
        _game.Arrive();
        Assert.True(_game.Get<UiMissionsView>().completeMissionDebugBtn.Object.IsActive);

        // Types a mission number into the console and checks which mission the game has then. It
        // leaves the console open and relies on the missions tab being the second toggle.
        void GoTo(string typed, int index)
        {
            if (!Console.root.IsActive)
                Open();
            Console.toggleGroup.FindAll<ToggleState>()[1].Toggle.Click();
            MissionsTab.inputFieldIndex.Text = typed;
            _game.Press(MissionsTab.buttonSetIndex);
            Assert.Equal(index, missions.GetCurrentMissionIndex());
        }
    }

    /// <summary>Otherwise a tester would reach a goal at a stage at which no player can.</summary>
    [Fact]
    public void CoinsForAMissionRequireAStall()
    {
        var supplies = _game.Get<MissionSupplies>();
        CurrencyAmount[] price = [_game.MakeAmount("RegularCoins", 10)];
        Assert.Equal("Unavailable resource 'RegularCoins'", Assert.ThrowsAny<Exception>(() => supplies.Check(price)).Message);
        _game.Building("BuildingTradeTent").LevelUp(1);
        // There is nothing to assert: the check passes by not throwing once the stall has its
        // first level.
        supplies.Check(price);
    }

    [Fact]
    public void ThingsThatTheSaveCannotRememberAreListed()
    {
        List<string> listed = [];
        // The names are taken from the log: the part after " for " in entries that begin with "set
        // guid". An entry without that part would make the index fail.
        _game.Loop.Log.Entries.Where(static entry => entry.Text.StartsWith("set guid", StringComparison.Ordinal))
            .Subscribe(entry => listed.Add(entry.Text.Split(" for ")[1]));
        var check = Console.Object.Find<UiDebugLevelView>(alsoInactive: true)!.buttonPrepareGuid;
        // The first click proves that the level itself has nothing to list, so the later result
        // comes from the two added objects.
        check.Click();
        Assert.Empty(listed);
        // A tree grows back, so the save has nothing to remember.
        foreach (var (name, growsBack) in ((string, bool)[])[("Tree", true), ("Stump", false)])
            _game.Loop.Scene.Add(new SceneObject(name, new InteractiveObject("Wood", 2) { ShouldRepair = growsBack }));
        check.Click();
        Assert.Equal(["Stump"], listed);
    }

    [Fact]
    public void TheNearestBuildingOfTheRaidersBecomesARuin()
    {
        _game.Sail();
        // Makes a new list at each call, so the one taken before isn't changed when a building
        // disappears.
        List<BuildingView> Standing()
        {
            List<BuildingView> standing = [];
            foreach (var entity in _game.Get<IBuildingsProvider>().GetAllBuildings())
                standing.Add(entity.Building);
            return standing;
        }

        var before = Standing();
        // The expected building is worked out here on its own: the closest to the hero among enemy
        // buildings that can be a target, leaving out the one with HasCastleMainLevel.
        var nearest = before.FindAll(static building => building is { IsEnemy: true, Entity: { HasBuildingTarget: true, HasCastleMainLevel: false } })
            .MinBy(building => Vector3.Distance(building.Transform.Position, _game.Hero))!;
        // The position is kept before the click, to look for the ruin there afterwards.
        var place = nearest.Transform.Position;
        Console.Object.Find<UiDebugLevelView>(alsoInactive: true)!.buttonDestroyNearest.Click();
        _game.Wait(1);
        // Exactly one building may be missing, and it must be the nearest.
        Assert.Equal([nearest], before.Except(Standing()));
        Assert.Contains(_game.Loop.Scene.Roots, thing => thing.Transform.Position == place);
    }

    [Fact]
    public void ATownContinuesAfterItWasSwitchedOff()
    {
        _game.Close();
        using var game = new GameFixture(isDebug: true, stage: PreparedGame.SecondChapter);
        game.Arrive();
        var panel = game.Get<UiDebugConsoleView>().Object.Find<UiDebugSettingsView>(alsoInactive: true)!;
        var pile = game.Building("BuildingWoodcutter").Entity.BuildingCollectionZone.Data.Stock;
        long first = pile.Total;
        // The pile has to grow before the switches are used; otherwise a total that stands still
        // would prove nothing.
        game.StepUntil(() => pile.Total > first, "wood in the pile");
        // Remembers who stood idle beforehand, because switching everything on again must not wake
        // them.
        var idle = game.Loop.Scene.FindAll<CharacterView>().FindAll(IsIdle);
        Assert.NotEmpty(idle);
        var switches = (Toggle[])[panel.toggleAiEnable, panel.toggleAnimatorsEnable, panel.toggleStackResourcesEnable, panel.toggleWorldCanvases];
        foreach (var toggle in switches)
            toggle.Click();
        // The total is taken a second after switching off, so wood that arrives in that time
        // doesn't spoil the comparison over the next 20 seconds.
        game.Wait(1);
        long whileOff = pile.Total;
        game.Wait(20);
        Assert.Equal(whileOff, pile.Total);
        foreach (var toggle in switches)
            toggle.Click();
        game.StepUntil(() => pile.Total > whileOff, "more wood");
        Assert.All(idle, static soldier => Assert.True(IsIdle(soldier)));
        // Switching the piles on doesn't show that of the farm, which isn't built yet.
        Assert.False(game.Building("BuildingFarm").Entity.BuildingCollectionZone.Data.StockZone.Object.IsActive);

        // Idle means that both the behaviour graph is stopped and the animator is off.
        static bool IsIdle(CharacterView soldier) => soldier is { GraphOwner.State: GraphState.Stopped, Animator.IsEnabled: false };
    }

    [Fact]
    public void ABattleGoesOnBehindTheConsoleButNotBehindTheWindowBelowIt()
    {
        _game.Sail();
        var (clock, settings) = (_game.Loop.Clock, _game.Get<UiSettingsView>());
        _game.Get<UiSettingsViewPresenter>().Open();
        _game.Wait(1);
        // The settings window stops the clock in a battle.
        Assert.Equal(0, clock.Scale);
        // With the console on top, time runs although the settings are still open below it.
        _game.Press(Key.Backquote);
        _game.Wait(.1f);
        Assert.Equal(1, clock.Scale);
        // The chosen speed must outlast the pause: closing the console brings back 0 because of
        // the settings, and closing those gives 2 rather than 1.
        Console.Object.Find<UiDebugSettingsView>(alsoInactive: true)!.sliderTimeScale.Value = 2;
        _game.Press(Key.Backquote);
        _game.Wait(.1f);
        Assert.Equal(0, clock.Scale);
        _game.Press(settings.buttonClose);
        _game.StepUntil(() => clock.Scale > 0, "the battle", timeout: 1);
        Assert.Equal(2, clock.Scale);
    }

    /// <summary>The systems that close the window otherwise stand still as long as it is open.</summary>
    [Fact]
    public void AnOfferThatIsOpenedInABattleCanBeClosed()
    {
        _game.ClosesPages = false;
        _game.Sail();
        var popup = _game.Get<UiOfferPopupContainerView>();
        // Clicks the first offer in the list without opening the console, so the popup alone is
        // what stops the clock.
        Console.Object.Find<UiOffersDebugView>(alsoInactive: true)!.buttons.GetItems()[0].button.Click();
        _game.StepUntil(popup.IsShow, "the offer");
        _game.Wait(1);
        Assert.Equal(0, _game.Loop.Clock.Scale);
        _game.Press(Key.Escape);
        // Escape has to work while the clock stands at 0, and normal speed must return within the
        // timeout.
        _game.StepUntil(() => !popup.IsShow() && _game.Loop.Clock.Scale == 1, "the battle", timeout: 2);
    }

    [Fact]
    public void BattlesCanBeDecidedOnJourneysOnly()
    {
        Assert.False(ResourcesTab.buttonKillAllEnemies.Object.IsActive);
        _game.Sail();
        var cast = new Cast(_game);
        // The enemies of the level are removed so that the deaths counted below come from the
        // enemy added here and the hero.
        cast.RemoveEnemies();
        var (hero, enemy) = (cast.Hero, cast.AddEnemy(6, -23));
        var tower = new OcBuildingTarget();
        _game.Services.Copy(new Template<BuildingView>("Tower", () => new SceneObject("", tower).Add(new BuildingView("BuildingMilitia") { IsEnemy = true })));
        var hits = new List<DamageData>();
        // Hits and deaths are recorded from before the first press, so none is missed.
        tower.OnDamage.Subscribe(hits.Add);
        var deaths = _game.RecordSignals<SignalCharacterDeath>();

        _game.StepUntil(() => !_game.Get<UiLoadingClouds>().Object.IsActive, "a clear view");
        Open();
        // An amount of 40 is enough to pass level 1, so the reset has something to undo.
        _game.Give("BallistaExperience", 40);
        Assert.True(_game.Get<IBallistaService>().BallistaLevel > 1);
        _game.Press(ResourcesTab.buttonBallistaResetLevel);
        // The level is compared in the service and in the save, as the reset must reach both, and
        // the experience must be gone too.
        Assert.Equal((1, 1, 0), (_game.Get<IBallistaService>().BallistaLevel, _game.Save.BallistaLevel, _game.GetAmount("BallistaExperience")));
        _game.Press(ResourcesTab.buttonKillAllEnemies);
        _game.Press(ResourcesTab.buttonDestroyAllEnemyBuildings);
        // The enemy's death is awaited before the hero is killed, which fixes the order of the
        // list compared at the end.
        _game.StepUntil(() => deaths.Count == 1, "the enemy's end");
        // After both buttons the tower has been hit exactly once.
        Assert.Single(hits);
        _game.Press(ResourcesTab.buttonKillMainPlayer);
        _game.StepUntil(() => deaths.Count == 2, "the hero's end");
        Assert.Equal([enemy, hero], deaths.Select(static death => death.CharacterView));
    }

    /// <summary>
    /// The key toggles, so this opens the console only if it is closed.
    /// </summary>
    private void Open() => _game.Press(Key.Backquote);
}

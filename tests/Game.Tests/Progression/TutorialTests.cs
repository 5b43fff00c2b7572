/*
 * Drives the tutorial inside a running game, where the fixture advances time and the tests read
 * step flags, the hint text and the target arrows. Scripted steps enter in two ways. StartTutorial
 * swaps the controller of the level and lets it decide which steps begin, while StartStep
 * activates a single step outside a controller and stores its arrow in _arrow. CheckCompletion
 * builds on StartStep, so the arrow it inspects at the end is the one found there. StartAt
 * replaces the whole game, so views and buildings must be looked up after it.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Hints;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Goods.Exchange;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Progression.Tutorial;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Shell.Settings;
using Keepshore.Game.Ui;
using Keepshore.Playtest.Players;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Progression;

/// <summary>Tutorial steps follow each other, continue after a restart, and never block the player.</summary>
public sealed class TutorialTests : IDisposable
{
    /// <summary>
    /// Not readonly, because StartAt disposes it and puts a game for a prepared stage in its place.
    /// </summary>
    private GameFixture _game = new();
    /// <summary>
    /// Set by each StartStep, to null if the step brought no arrow, and read by CheckCompletion
    /// when the step should be complete.
    /// </summary>
    private TargetIndicatorView? _arrow;

    [Fact]
    public void TheFirstStepsTeachWalkingFellingAndServingOnce()
    {
        _game.Arrive();
        var (hints, keys) = (_game.Get<UiHintsView>(), _game.Get<UiJoystickTutorialView>());
        // Gives null while the hint is hidden, so one comparison covers both its visibility and
        // its text.
        string? Hint() => hints.IsShow() ? hints.hintSimpleNotificationView.textCaption.Text : null;
        _game.Wait(10);
        Assert.Equal((true, null), (keys.IsShow(), Hint()));
        _game.WalkTo(_game.Hero.X + 2, _game.Hero.Z);
        _game.Wait(10);
        Assert.Equal((false, "Stay beside a tree. The axe does the rest."), (keys.IsShow(), Hint()));
        // The wood is given directly, so the hint goes away because of the goods and not because a
        // tree was felled.
        _game.Give("Wood", 1);
        _game.Wait(1);
        Assert.Null(Hint());

        // The house and the tent bring a new level with a reward, and the wood for the tent brings the rest.
        _game.Give("Experience", 25);
        var level = _game.Get<UiLevelUpView>();
        _game.StepUntil(() => level.buttonContinue.IsAvailable, "the new level");
        level.buttonContinue.Click();
        _game.Wait(3);
        _game.Give("Experience", 15);
        _game.Wait(1.5f);
        const string Serve = "Bring goods and stay to serve your customers.";
        Assert.Equal(Serve, Hint());
        // The hint comes back after the map, but not after other windows.
        var (map, settings) = (_game.Get<UiBattleActivateMapViewPresenter>(), _game.Get<UiSettingsViewPresenter>());
        // Both windows hide the hint while they are shown. Settings come first and leave no hint
        // behind. The map comes second and brings the Serve text back, although no hint was
        // visible when it opened.
        foreach (var (window, after) in new (IUiPresenter, string?)[] { (settings, null), (map, Serve) })
        {
            window.Show();
            _game.Wait(1);
            Assert.Null(Hint());
            window.Hide();
            _game.Wait(1);
            Assert.Equal(after, Hint());
        }
        // Coins end the serving hint, even though no customer was served here.
        _game.Give("RegularCoins", 10);
        _game.Wait(1);
        Assert.Null(Hint());
        // What was learned isn't taught again: after the restart, neither the keys nor an active
        // step appear.
        _game.Restart();
        _game.Arrive();
        Assert.Equal((false, false), (keys.IsShow(), _game.Loop.Scene.Find<TutorialSceneController>()!.HasActiveStep()));
    }

    [Fact]
    public void StepsWaitForRequiredStepsAndContinueFromTheSave()
    {
        _game.Arrive();
        var (sent, a) = (_game.RecordSignals<SignalAnalyticsCustomSend>(), new WaitingStep { stepName = "a" });
        var b = new WaitingStep { stepName = "b", RequiredSteps = [a] };
        // c needs b as well as a, so completing a alone starts only b. Its third requirement is
        // never added to the tutorial or completed.
        var c = new WaitingStep { stepName = "c", RequiredSteps = [a, b, new WaitingStep()] };
        StartTutorial(a, b, c);
        // Completing a starts b at once, without a game step between, and the save then names b as
        // the active step.
        a.Complete();
        Assert.Equal((true, false, "b"), (b.IsActive, c.IsActive, _game.Save.LevelVo.TutorialStepActive));
        Assert.Equal("a b", Names());

        // Another level starts with the steps in the save.
        var (again, later) = (new WaitingStep { stepName = "b" }, new WaitingStep { stepName = "c" });
        // These are new objects that share just their names with the earlier ones. Step a isn't
        // begun again and b is, so the reported names grow from "a b" to "a b b".
        StartTutorial(new WaitingStep { stepName = "a" }, again, later);
        Assert.Equal((true, false, "a b b"), (again.IsActive, later.IsActive, Names()));
        // The signal carries c, the step after the running one. It completes b and leaves c
        // inactive, where completing b directly could have started c.
        _game.Fire(new SignalCompleteTutorialSteps(later));
        Assert.Equal((true, false), (again.IsComplete, later.IsActive));

        // On an island, the player has begun other steps.
        StartTutorial(new WaitingStep { stepName = "camp" });
        var done = new WaitingStep { stepName = "b" };
        var next = new WaitingStep { stepName = "c", RequiredSteps = [done] };
        var last = new WaitingStep { stepName = "d", RequiredSteps = [next] };
        // b was completed above, and "camp" in between doesn't undo that. So done stays inactive
        // but meets the requirement of next, which begins, while last still waits for next.
        StartTutorial(done, next, last);
        Assert.Equal((false, true, false), (done.IsActive, next.IsActive, last.IsActive));

        // Reads the recorded signals afresh at each call, so the result covers all tutorial_step
        // events since the recording began.
        string Names() => string.Join(" ",
            sent.Where(static signal => signal.EventName == "tutorial_step").Select(static signal => signal.EventData!["step_name"]));
    }

    [Fact]
    public void StepsAtHomeShowAnArrowAndComplete()
    {
        StartAt(PreparedGame.FirstIsland);
        var (tent, smith, clerk) = (_game.Building("BuildingTradeTent"), _game.Building("BuildingBlacksmithUnlock"), _game.Building("BuildingClerk"));
        // The smith already stands in this prepared game, so the step completes during its
        // activation and no arrow appears.
        Assert.True(StartStep(new TsBuildBuilding { buildingView = smith }, hasArrow: false).IsComplete);
        // The required level is one above the current one, so a single LevelUp is enough whatever
        // level the prepared game holds.
        CheckCompletion(new TsBuildLevel { buildingView = tent, requiredLevel = tent.Level + 1 }, () => tent.LevelUp());
        // The clerk is built through its trigger zone, so that place has to be active in the scene
        // first.
        _game.StepUntil(() => clerk.Entity.BuildTrigger.Data.BuildTriggerZone.Object.IsActiveInScene, "the place of the clerk");
        CheckCompletion(new TsBuildBuilding { buildingView = clerk }, () =>
        {
            // CheckCompletion adds just one game step after an act, so the time the building takes
            // has to pass inside the act.
            _game.Get<IBuildTriggerZoneAddedReactiveSystem>().Build(clerk.Entity);
            _game.Wait(4);
        });
        CheckCompletion(new TsUnitUpgrade { targetForIndicator = smith.Object },
            () => _game.Get<IUpgradeSequenceController>().UpgradeCharacter(Hero, EUpgradeSequenceType.Damage));
        // This depends on the upgrade made just before. With shouldCheckOnActivate, the step
        // counts an upgrade that is older than itself and completes at once.
        Assert.True(StartStep(new TsUnitUpgrade { targetForIndicator = smith.Object, shouldCheckOnActivate = true }, hasArrow: false).IsComplete);

        long stone = _game.Save.Currencies.GetValueOrDefault("Stone");
        // The amount is the stone already held plus 10. The first 5 leave the step 5 short, and
        // the second 5 complete it.
        CheckCompletion(new TsCheckCurrency { currency = "Stone", amount = (int)stone + 10, targetForIndicator = tent.Object },
            () => _game.Give("Stone", 5), () => _game.Give("Stone", 5));
        // With countOnPickup, counting begins at zero with the step. The stone held by now is at
        // least the 10 given above and would otherwise meet the amount at once. Here 9 isn't
        // enough, and 1 more is.
        CheckCompletion(new TsCheckCurrency { currency = "Stone", amount = 10, countOnPickup = true, targetForIndicator = tent.Object },
            () => _game.Give("Stone", 9), () => _game.Give("Stone", 1));
        // The test never gives this currency, yet the step completes at once instead of holding
        // the player up.
        Assert.True(StartStep(new TsCheckCurrency { currency = "Nothing", amount = 1 }, hasArrow: false).IsComplete);

        _game.Building("BuildingMarket").LevelUp(1);
        var market = _game.Get<UiItemSellViewPresenter>();
        market.Open(_game.Building("BuildingMarket").Entity);
        var row = market.View.collectionUiItemSellItems.GetItems()[0];
        // The sales are added up: 50 leaves 70 missing, and the second sale meets 120 exactly. The
        // currency is read from the same row that Sell clicks, so the step watches the goods being
        // sold.
        CheckCompletion(new TsCheckMarketSell { currency = row.sourceCurrency.CurrencyId, amount = 120, targetForIndicator = tent.Object },
            () => Sell(50), () => Sell(70));
        market.View.buttonClose.Click();
        _game.Wait(.4f);

        var tree = _game.Loop.Scene.FindAll<CollectedResource>().First(static thing => thing.CanCollect);
        CheckCompletion(new TsTakeCollectedResource { collectedResource = tree }, () => tree.ApplyDamage(tree.CurrentHealth, Hero, isBaseTarget: true));
        var zone = _game.Building("BuildingSquad1").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!;
        CheckCompletion(new TsTriggerZoneActivate { triggerZone = zone }, () =>
        {
            _game.WalkTo(zone.Transform.Position);
            _game.Wait(1);
        });

        // The game step before the click lets the row take in the new amount, and the wait lets
        // the exchange finish before the step is checked.
        void Sell(long amount)
        {
            _game.Give(row.sourceCurrency.CurrencyId, amount);
            _game.Step();
            row.buttonExchange.Click();
            _game.Wait(1);
        }
    }

    [Fact]
    public void StepsOfABattleShowAnArrowAndComplete()
    {
        StartAt(PreparedGame.FirstIsland);
        var characters = _game.Get<ICharactersController>();
        // The hero is one of the Players, so one is taken off to get the number of soldiers.
        int soldiers = characters.Players.Count - 1;
        Assert.True(StartStep(new TsSquadPlayerActivate { countTargetCharacters = soldiers, shouldCheckOnActivate = true }, hasArrow: false).IsComplete);
        // One soldier more than now is needed, and it has to be a SoldierSpear. Raising the
        // squad's building brings it, and the wait gives it time to join.
        CheckCompletion(new TsSquadPlayerActivate { countTargetCharacters = soldiers + 1, targetCharacter = "SoldierSpear" }, () =>
        {
            _game.Building("BuildingSquad1").LevelUp();
            _game.Wait(8);
        });
        var pier = _game.Loop.Scene.Find<StartBattleTriggerZone>()!;
        var sail = StartStep(new TsBattleActivate { targetIndicator = pier.TriggerZone.Object, isTravel = true });
        _game.WalkTo(pier.TriggerZone.Transform.Position);
        var (start, map) = (_game.Get<UiBattleActivateView>(), _game.Get<UiBattleActivateMapView>());
        _game.StepUntil(() => start.buttonBattleActivateTravel.IsAvailable, "the button");
        start.buttonBattleActivateTravel.Click();
        _game.StepUntil(() => map.buttonBattleActivateMap.IsAvailable, "the map");
        map.buttonBattleActivateMap.Click();
        // The step completes within the click itself, as no game step runs between the two. It is
        // checked before Arrive moves on to the island.
        Assert.True(sail.IsComplete);
        _game.Arrive("island_reedbank");
        // The arrow of the island's own tutorial appears first.
        _game.Wait(1);

        // The squad needs more than one enemy, so that the first strike leaves someone standing
        // and the step open.
        var squad = _game.Loop.Scene.FindAll<Squad>().First(squad => _game.Get<ICharactersController>().GetCharactersEnemyInSquad(squad).Count > 1);
        CheckCompletion(new TsAttackSquad { targetSquad = squad }, () => Strike(squad, 1), () => Strike(squad, int.MaxValue));
        var hut = _game.Loop.Scene.FindAll<BuildingView>().First(static building => building.IsEnemy && building.Entity.HasBuildingTarget);
        CheckCompletion(new TsDestroyBuilding { buildingViewDestroy = hut }, () => hut.Object.Destroy());
        // The test never completes other itself, so it shows what the end of a battle does to an
        // open step: a loss leaves it open, and a win completes it.
        var (last, other) = (new TsCompleteLevel { completeTriggerZone = _game.Loop.Scene.Find<CompleteLevelTriggerZone>()!.TriggerZone }, new WaitingStep());
        StartTutorial(other, last);
        _game.Fire(new SignalBattleComplete(IsWin: false));
        Assert.False(other.IsComplete);
        _game.Fire(new SignalBattleComplete(IsWin: true));
        Assert.True(other.IsComplete);
    }

    [Fact]
    public void AHelpPageClosesAtTheNextPress()
    {
        _game.Arrive();
        var help = new Template<UiView>("Help", static () => new SceneObject("Help", Rect.At(.5f, .5f, 100, 100), new Button()).Add(new UiView()));
        var step = StartStep(new TsShowUiHelp { view = help, hideOtherUi = true }, hasArrow: false);
        Assert.Equal((false, false), (step.IsComplete, _game.Get<IUiCanvasProvider>().Canvas.IsVisible));
        // The press lasts two game steps, and none runs after the release, so the page must have
        // closed during the press itself.
        _game.Loop.Input.Frame.SetPointer(0, new(30, 30), true);
        _game.Step(2);
        _game.Loop.Input.Frame.SetPointer(0, new(30, 30), false);
        Assert.Equal((true, true), (step.IsComplete, _game.Get<IUiCanvasProvider>().Canvas.IsVisible));
    }

    [Fact]
    public void OnlyHighlightsWithAnActiveKeyAreShown()
    {
        _game.Arrive();
        var service = _game.Get<IUiIndicatorService>();
        // Turns off the light only for keys active at this moment. A key activated later still
        // lights up, as the check of early.Glow shows.
        service.ShowActive(false);
        var (early, late, other) = (Glow(), Glow(), Glow());
        // One highlight is registered before its key becomes active and one after it. Both must
        // appear, so the order of the two calls doesn't matter.
        service.Register("Lesson", early);
        var active = service.Active("Lesson");
        service.Register("Lesson", late);
        service.Register("Other", other);
        Assert.Equal((true, true, false), (early.IsShow(), late.IsShow(), other.IsShow()));
        Assert.True(early.Glow.IsActive);
        service.ShowActive(false);
        // Only the light goes out. The hand stays, because IsHandAlwaysShow is set on these
        // highlights.
        Assert.Equal((false, true), (early.Glow.IsActive, early.HandRectTransform!.IsActive));
        // The lights are switched on again first, so that the hiding checked below can come only
        // from disposing the handle of the key.
        service.ShowActive(true);
        active.Dispose();
        Assert.False(early.IsShow() || late.IsShow());

        UiTutorialBacklightIndicatorView Glow()
        {
            var (light, hand) = (new SceneObject("Light"), new SceneObject("Hand"));
            // Begins inactive, so a highlight that is visible later must have been shown by the
            // service.
            var glow = new SceneObject("Glow") { IsActive = false };
            glow.Add(light);
            glow.Add(hand);
            _game.Loop.Scene.Add(glow);
            return glow.Add(new UiTutorialBacklightIndicatorView { Glow = light, HandRectTransform = hand, IsHandAlwaysShow = true });
        }
    }

    public void Dispose() => _game.Dispose();

    private CharacterView Hero => _game.Get<ICharactersController>().PlayerMain!;

    /// <summary>
    /// The old game is disposed here, because Dispose reaches only the one that _game holds at the
    /// end of the test.
    /// </summary>
    private void StartAt(PreparedGame stage)
    {
        _game.Dispose();
        _game = new GameFixture(stage: stage);
        _game.Arrive();
    }

    /// <summary>
    /// Defeats up to count enemies, so int.MaxValue means all that are left. ToArray takes a copy
    /// first, as the blows can change the squad while it is being read.
    /// </summary>
    private void Strike(Squad squad, int count)
    {
        foreach (var enemy in _game.Get<ICharactersController>().GetCharactersEnemyInSquad(squad).Take(count).ToArray())
            enemy.ApplyDamage(new DamageData(float.MaxValue, Hero), isBaseTarget: true);
        _game.Wait(1);
    }

    /// <summary>Replaces the tutorial of the level, and starts the steps as at the start of the level.</summary>
    private void StartTutorial(params TutorialStep[] steps)
    {
        _game.Loop.Scene.Find<TutorialSceneController>()?.Object.Destroy();
        var tutorial = new SceneObject("Tutorial", new TutorialSceneController());
        // Name and MapGuid both come from stepName, so a step of the same name in a later tutorial
        // gets the same identity.
        foreach (var step in steps)
            tutorial.Add(new SceneObject(step.stepName, new MapGuid(step.stepName), step));
        _game.Loop.Scene.Add(tutorial);
        // The controller needs its services before the signal below, which makes it begin the
        // steps.
        _game.Get<IServices>().Inject(tutorial.Require<TutorialSceneController>());
        _game.Fire(new SignalLevelPrepareComplete());
        _game.Step(2);
    }

    private T StartStep<T>(T step, bool hasArrow = true) where T : TutorialStep
    {
        // The story has arrows of its own.
        var others = _game.Loop.Scene.FindAll<TargetIndicatorView>();
        _game.Loop.Scene.Add(new SceneObject(typeof(T).Name, new MapGuid(typeof(T).Name), step));
        _game.Get<IServices>().Inject(step);
        step.Activate();
        _game.Step(2);
        // Gives null if the step added no arrow, and throws if it added more than one.
        _arrow = _game.Loop.Scene.FindAll<TargetIndicatorView>().Except(others).SingleOrDefault();
        Assert.Equal(hasArrow, _arrow is not null);
        return step;
    }

    /// <summary>Checks that the step is completed by the last action, and not before.</summary>
    private void CheckCompletion(TutorialStep step, params Action[] acts)
    {
        // The default hasArrow applies, so a step checked here must bring an arrow. The last line
        // relies on that when it reads _arrow.
        StartStep(step);
        foreach (var act in acts)
        {
            // Checked before each act, so with several acts all but the last must leave the step
            // open.
            Assert.False(step.IsComplete);
            act();
            _game.Step();
        }
        Assert.True(step.IsComplete && _arrow!.IsGone, step.Object.Name);
    }

    /// <summary>
    /// Does nothing by itself, so it stays active until a test or a signal completes it.
    /// </summary>
    private sealed class WaitingStep : TutorialStep
    {
        protected override void ActivateStep()
        {
        }

        protected override void CompleteStep()
        {
        }
    }
}

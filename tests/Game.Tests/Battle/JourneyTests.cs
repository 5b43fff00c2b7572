/*
 * Follows the hero from the pier at home over the map to an island, and from there onwards or
 * back. Tests open the map either as a player would, through PressSail(), or directly through its
 * presenter, and then use the mouse or keys. Most of them check by Arrive() that a journey has
 * really ended in the expected scene. Castles() gives the islands of the map in their order, so
 * that an index in a test is also the index of an island within its round. Other tests look at the
 * table of islands, the army in the save and the row of castles without making a journey.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Input;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Indicators;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Construction;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui.Localization;
using Keepshore.Playtest.Players;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Battle;

/// <summary>Sailing to an island across the map, and on to the next one or home.</summary>
public sealed class JourneyTests : IDisposable
{
    /// <summary>
    /// Scene of the island with index 0, where a new game sails first. Passing it to Arrive()
    /// proves that the journey did not end at home.
    /// </summary>
    private const string Island = "island_reedbank";

    /// <summary>
    /// Not created here because one test needs a game at another stage. A test has to call Begin()
    /// or assign it before anything else, as the properties and helpers of this class read it.
    /// </summary>
    private GameFixture _game = null!;

    private UiBattleActivateMapView Window => _game.Get<UiBattleActivateMapView>();
    private int Soldiers => _game.Get<ICharactersController>().Players.Count(static fighter => !fighter.IsMainPlayer);
    private GameConfig Config => _game.Get<GameConfig>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void SquadsSailWithTheHeroAndSurviveARestart()
    {
        _game = new GameFixture(stage: PreparedGame.FirstIsland);
        _game.Arrive();
        _game.WalkTo(0, -36);
        PressSail();
        Assert.Equal("Island 1", Window.textCaption.Text);
        // Closing the map and walking away shows that a journey can be declined, and that the
        // button comes back on the next visit.
        _game.Press(Window.buttonClose);
        _game.WalkTo(0, -30);
        // The button rests for a moment after each press.
        _game.Wait(1);
        // Walks down to the end of the pier.
        _game.Player.HoldKeys(2, Key.Down);
        PressSail();
        _game.Wait(.5f);

        // The island itself is a button too.
        _game.Press(Castles()[0].castleVisual.buttonSelect);
        _game.Arrive(Island);
        // Two rounds, because an army could survive one restart and be lost or doubled by the
        // next. Three soldiers are expected each time, both on the island and at home.
        for (int i = 0; i < 2; i++)
        {
            Assert.Equal(3, Soldiers);
            Assert.Equal(["SoldierSpear", "SoldierSpear", "SoldierSpear"], Assert.Single(_game.Save.ArmyTransfer).Characters!);
            _game.Restart();
            _game.Arrive();
            Assert.Equal((SceneNames.Home, 3), (_game.Scene, Soldiers));
            _game.Get<UiBattleActivateMapViewPresenter>().Open();
            _game.Wait(.3f);
            _game.Press(Window.buttonBattleActivateMap);
            _game.Arrive(Island);
        }
    }

    [Fact]
    public void TheMapCanBeUsedByKeys()
    {
        Begin();
        _game.Get<UiBattleActivateMapViewPresenter>().Open();
        _game.Wait(.6f);
        _game.Press(Key.Escape);
        // Leaving the map must also bring back the repair indicators.
        Assert.Equal((false, true), (Window.IsShow(), _game.Get<RepairIndicators>().AreShown));
        _game.Get<UiBattleActivateMapViewPresenter>().Open();
        _game.Wait(.6f);
        _game.Press(Key.Enter);
        // The journey has started and cannot be cancelled any more.
        _game.Press(Key.Escape);
        _game.Arrive(Island);
    }

    [Fact]
    public void SeveralPressesStartOneJourney()
    {
        Begin();
        int journeys = 0;
        // Subscribed before the map opens, so that no start of a journey is missed.
        _game.Get<IUiBattleActivateMapViewPresenter>().OnBattleActivateMap.Subscribe(_ => journeys++);
        _game.Get<UiBattleActivateMapViewPresenter>().Open();
        _game.Wait(.6f);
        // The button and the castle are two ways to start the same journey. The second press comes
        // while the first journey is under way and must not count.
        _game.Press(Window.buttonBattleActivateMap);
        // The clouds do not cover the map yet.
        _game.Press(Castles()[0].castleVisual.buttonSelect);
        _game.Arrive(Island);
        Assert.Equal(1, journeys);
    }

    [Fact]
    public void AJourneyToAMissingIslandReturnsToTheMap()
    {
        Begin();
        // Has to be set before the journey, because the failure to load the scene is what this
        // test is about.
        _game.ExpectsFaults = true;
        var islands = Config.GetIslandsTableData();
        islands.TableData[0].IslandScene = "island_of_nobody";
        // The changed row takes effect with this call, which therefore comes before the map is
        // opened.
        islands.ApplyData();
        _game.Get<UiBattleActivateMapViewPresenter>().Open();
        _game.Wait(.6f);
        // The badge above the island belongs to its button.
        _game.Player.Press(_game.Loop.Canvases.ToScreen(Castles()[0].uiMapAttackView.Object.Find<Image>()!.Rect));
        _game.StepUntil(() => _game.Notices.Any(), "the notice");
        _game.Wait(2);
        _game.Press("OK");
        _game.Wait(1);
        // The buttons were locked for the journey that failed. They must work again after the
        // notice, and Escape and the walk below show that the hero isn't stuck either.
        Assert.True(Window.buttonBattleActivateMap.IsAvailable && Castles()[0].castleVisual.buttonSelect.IsInteractable);
        _game.Press(Key.Escape);
        _game.WalkTo(0, -18);
    }

    [Fact]
    public void OnlyBuildingsThatServeOnIslandsTakeTheirLevelAlong()
    {
        Begin();
        _game.Building("BuildingMilitia").SetLevel(3);
        _game.Building("BuildingHouse1").SetLevel(2);
        // Writes the army into the save without a journey. Both buildings have a level, but a
        // single record may appear, and its characters are null because no squad goes along.
        _game.Get<ArmyTransfer>().Embark();
        var record = Assert.Single(_game.Save.ArmyTransfer);
        Assert.Equal(("BuildingMilitia", 3, null), (record.BuildingId, record.Level, record.Characters));
    }

    /// <param name="mission">Number of the present goal: 14, 28 and 38 ask for the first three victories, and 129 comes again and again.</param>
    [Theory]
    [InlineData(2, 15, "map_hard_train")]
    [InlineData(2, 28, "map_hard_ready")]
    [InlineData(3, 28, "map_hard_train")]
    [InlineData(2, 129, "map_hard_ready")]
    public void TheWarningOnTheMapFollowsTheGoals(int island, int mission, string words)
    {
        Begin();
        // The save counts goals from 0, the parameter from 1. At goal 28 the second island is the
        // one asked for, so the map says ready, while the third waits for goal 38 and still says
        // train.
        _game.Save.MissionIndex = mission - 1;
        _game.Get<ISceneController>().SetCurrentLevelIndex(island - 1);
        _game.Get<UiBattleActivateMapViewPresenter>().Open();
        _game.Wait(.3f);
        // Single() also checks that exactly one castle carries the warning.
        var text = Castles().Single(static castle => castle.uiMapAttackHardView.Object.IsActive).textHard.Text;
        Assert.Equal(_game.Get<ILocalizationProvider>().Get(words), text);
    }

    /// <param name="level">Index of the next island. Indices beyond the eight islands begin again with the first one.</param>
    /// <param name="current">Index of the castle that can be attacked.</param>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(5, 5)]
    [InlineData(8, 0)]
    [InlineData(17, 1)]
    public void TheMapShowsThePlayersProgress(int level, int current)
    {
        Begin();
        // Index of the first island in the present round: level 17 with castle 1 gives 16, so the
        // stars below belong to islands 16, 17, 18 and 21.
        int round = level - current;
        _game.Save.CompleteLevelStarsCount = new() { [round] = 3, [round + 1] = 0, [round + 2] = 2, [round + 5] = 3 };
        _game.Get<UiMap2DViewPresenter>().Open(level);
        var castles = Castles();
        Assert.Equal(8, castles.Count);
        Assert.True(_game.Save.HasShowMap);
        foreach (var (i, castle) in castles.Index())
        {
            var visual = castle.castleVisual;
            // A castle is in one of three states: those before the current one are done, the
            // current one can be chosen, and those after it are locked.
            Assert.Equal((i < current, i == current, i > current), (visual.rootDone.IsActive, visual.rootSelect.IsActive, visual.rootLocked.IsActive));
            // The table marks all islands of the first round but the first one as hard.
            Assert.Equal((i == current, i == current && (level is < 1 or > 7), i == current && level is >= 1 and <= 7),
                (visual.buttonSelect.IsInteractable, castle.uiMapAttackView.Object.IsActive, castle.uiMapAttackHardView.Object.IsActive));
            // Stars appear on castles that are done and have at least one. At level 5 these are 0
            // and 2: castle 1 has none, and castle 5 has three but is still to be attacked.
            Assert.Equal((i is 0 or 2) && i < current, castle.uiStarsView.Object.IsActive);
        }
    }

    /// <param name="hasNewLevel">Whether a new level of the player still has to be shown at home.</param>
    /// <param name="goesHome">Whether the player is brought home without being asked.</param>
    [Theory]
    [InlineData(0, true, false, false)]
    [InlineData(7, true, false, false)]
    [InlineData(0, true, true, true)]
    [InlineData(0, false, false, true)]
    public void OnlyAVictoryOpensTheNextIsland(int level, bool isWin, bool hasNewLevel, bool goesHome)
    {
        Begin();
        _game.Sail();
        _game.Save.LevelUpRaw = hasNewLevel ? [2] : [];
        _game.Save.CompleteLevelStarsCount[level] = 3;
        // On the map, the second round begins with the first castle.
        int next = (level + 1) % 8;
        // After a victory the controller already points to the next island when the map opens, as
        // it does here. After a defeat it stays.
        _game.Get<ISceneController>().SetCurrentLevelIndex(isWin ? level + 1 : level);
        bool isHome = false;
        _game.Get<IUiBattleActivateMapViewPresenter>().ShowMapExpandBorder(level, isWin, () => isHome = true);
        // A defeat calls back at once, within the call itself. After a victory the map must come
        // first, so nothing may have been called yet.
        Assert.Equal(!isWin, isHome);
        if (!isWin)
            return;
        var castles = Castles();
        // The castle is still locked at first, so that its opening can be seen. Castle 0 is the
        // exception, since it is never locked at the start of a round.
        Assert.True(castles[next].castleVisual.rootLocked.IsActive || next == 0);
        // Either ending stops the wait, and the next line decides whether it was the right one.
        // Otherwise a wrong ending would show up as a mere timeout.
        _game.StepUntil(() => isHome || Window.IsShow(), "the map or home");
        Assert.Equal((goesHome, !goesHome), (isHome, Window.IsShow()));
        Assert.False(castles[next].castleVisual.rootLocked.IsActive);
        // After the eighth island next is 0 and a new round begins, in which no castle is done
        // yet.
        Assert.Equal(next > 0, castles[level].castleVisual.rootDone.IsActive);
        if (goesHome)
            return;
        // The text counts from 1 and names the following island: level 0 leads to Island 2, and
        // level 7 to Island 9 although its castle is the first.
        Assert.Equal(($"Island {level + 2}", "Where to?"), (Window.textSailOn.Text, Window.textCaption.Text));
        _game.Wait(.6f);
        // The arrows go between the two buttons, and don't scroll the map behind them.
        foreach (var expected in (Widget[])[Window.homeBtn, Window.buttonSailOn])
        {
            _game.Press(Key.Down);
            Assert.Same(expected, _game.Loop.Canvases.Presses.Focus.Widget);
        }
        _game.Press(Key.Up);
        Assert.Same(Window.homeBtn, _game.Loop.Canvases.Presses.Focus.Widget);
        _game.Press(Window.homeBtn);
        _game.Arrive();
    }

    /// <param name="saved">Index of the next island in the save.</param>
    [Theory]
    [InlineData(3, 3)]
    [InlineData(15, 15)]
    [InlineData(40, 0)]
    [InlineData(-1, 0)]
    public void ASaveGoesOnWithItsIslandAndAfterTheLastOneWithTheFirst(int saved, int expected)
    {
        Begin();
        _game.Save.CompleteLevelStarsCount = new() { [7] = 3 };
        // An index inside the order of islands, such as 15, survives the restart. Those outside
        // it, 40 and -1, are replaced by 0.
        _game.Get<ISceneController>().SetCurrentLevelIndex(saved);
        _game.Restart();
        _game.Arrive();
        Assert.Equal(expected, _game.Get<ISceneController>().CurrentLevelIndex);
    }

    [Fact]
    public void EachRoundHasTheSameIslandsAndTheOrderBeginsAgain()
    {
        Begin();
        var scenes = _game.Get<ISceneController>();
        // A shorter chunk at the end would not equal the first eight, so this also requires whole
        // rounds.
        Assert.All(scenes.GetSceneOrder().Chunk(8), round => Assert.Equal(scenes.GetSceneOrder().Take(8), round));
        // Index 0 and index 8 are the same island in two rounds. The scene is equal, but the
        // second round sends 18 raiders instead of 8.
        Assert.Equal(8, CountRaiders(0));
        Assert.Equal(18, CountRaiders(8));
        // After the last row the first one follows.
        scenes = _game.Get<ISceneController>();
        // The game is still on the island of the last count. Its victory is made to count as that
        // of the last row, after which both the controller and the save must be back at 0.
        scenes.SetCurrentLevelIndex(scenes.GetSceneOrder().Count - 1);
        _game.Get<ICharactersController>().KillAllEnemies();
        _game.StepUntil(() => _game.Get<ICharactersController>().Enemies.Count == 0, "the end of the raiders");
        _game.Get<IBuildingsController>().DestroyAllEnemyBuildings();
        _game.StepUntil(() => _game.Get<IBattleController>().Outcome == BattleOutcome.Won, "the victory");
        Assert.Equal((0, 0), (scenes.CurrentLevelIndex, _game.Save.LastLevelIndex));

        // Loads the level and arrives before sailing, because the second call begins on the island
        // where the first one ended.
        int CountRaiders(int level)
        {
            _game.Get<ISceneController>().LoadGameLevel();
            _game.Arrive();
            _game.Get<ISceneController>().SetCurrentLevelIndex(level);
            _game.Sail(level);
            return _game.Get<ICharactersController>().Enemies.Count;
        }
    }

    [Fact]
    public void AnEmptyMapDoesNotStopThePlayer()
    {
        Begin();
        // Without rows there are no castles to draw or unlock, and the callback is null as well.
        // The window must still open with a button that leads home.
        Config.GetMapTableData().TableData = [];
        _game.Sail();
        _game.Get<IUiBattleActivateMapViewPresenter>().ShowMapExpandBorder(0, isWin: true, null);
        _game.Wait(.6f);
        _game.Press(Window.homeBtn);
        _game.Arrive();
    }

    [Fact]
    public void AJourneyStartsAtOnceIfTheMapIsDisabled()
    {
        Begin();
        Config.gameMapEnable = false;
        _game.Get<UiBattleActivateMapViewPresenter>().Open();
        Assert.False(Window.IsShow());
        _game.Arrive(Island);
        bool isHome = false;
        // With the map disabled there is nothing to show after a victory either, so the callback
        // comes within the call, as after a defeat.
        _game.Get<IUiBattleActivateMapViewPresenter>().ShowMapExpandBorder(0, isWin: true, () => isHome = true);
        Assert.True(isHome);
    }

    [Fact]
    public void TheBoatOfAnIslandLeadsHomeAndBackToTheBattle()
    {
        Begin();
        _game.Sail();
        var (boat, clock) = (_game.Loop.Scene.FindAll<StartBattleTriggerZone>().Find(static zone => zone.IsZoneTravel)!, _game.Loop.Clock);
        // Neither Enter nor Escape gives up a battle.
        foreach (var key in (Key[])[Key.Enter, Key.Escape])
        {
            _game.WalkTo(boat.TriggerZone.Transform.Position);
            PressSail();
            Assert.Equal("Sail home", _game.Get<UiBattleActivateView>().textTravel.Text);
            _game.Wait(.6f);
            // The battle stands still while the map is open, and going home is the one choice it
            // offers.
            Assert.Equal((0, true, false, false),
                (clock.Scale, Window.homeBtn.IsAvailable, Window.buttonBattleActivateMap.IsAvailable, Window.buttonSailOn.IsAvailable));
            _game.Press(key);
            // The key closes the map and time runs on, which shows that the battle continues.
            _game.StepUntil(() => clock.Scale == 1, "the battle", timeout: 1);
            // The button still rests when he comes back. It appears later.
            _game.WalkTo(1, -41);
        }
        _game.WalkTo(boat.TriggerZone.Transform.Position);
        PressSail();
        _game.Wait(.6f);
        _game.Press(Window.homeBtn);
        _game.Arrive();
        // Sailing home without a victory leaves the next island as it was.
        Assert.Equal(0, _game.Save.LastLevelIndex);
    }

    [Fact]
    public void ABattleCanRequireAButtonToStart()
    {
        Begin();
        // Set before sailing, so that crossing the line brings up a button instead of starting the
        // battle.
        Config.combatStartByTriggerZone = false;
        _game.Sail();
        var (presenter, view) = (_game.Get<UiBattleActivateViewPresenter>(), _game.Get<UiBattleActivateView>());
        _game.WalkTo(0, -24);
        _game.StepUntil(view.IsShow, "the button");
        Assert.Equal((true, false), (view.buttonBattleActivateBattle.Object.IsActive, view.buttonBattleActivateTravel.Object.IsActive));
        _game.WalkTo(0, -29);
        _game.StepUntil(() => !view.IsShow(), "the button to disappear");
        // A button that has disappeared must not keep the focus, or Enter could still press it.
        Assert.Null(_game.Loop.Canvases.Presses.Focus.Main);
        Assert.False(_game.Get<SquadsController>().HasBattleBegun);
        _game.WalkTo(0, -24);
        _game.StepUntil(view.IsShow, "the button");
        _game.Wait(.5f);
        // The panel of the ballista pushes the button aside while the hero stands in the zone.
        // After the panel is hidden, he leaves and enters again to get it back.
        _game.Get<UiBallistaViewPresenter>().ShowPanel(bulletCount: 2);
        Assert.True(view.IsClosing);
        _game.Get<UiBallistaViewPresenter>().HidePanel();
        _game.WalkTo(0, -29);
        _game.WalkTo(0, -24);
        // A view that is closing is still active, so both conditions are needed to recognise a
        // button that can be pressed.
        _game.StepUntil(() => view is { Object.IsActive: true, IsClosing: false }, "the button");
        _game.Press(Key.Enter);
        Assert.True(presenter.HasActivate);
        Assert.True(_game.Get<SquadsController>().HasBattleBegun);
        // The start of a battle counts as recent for 3 seconds.
        _game.Wait(3.2f);
        Assert.False(presenter.HasActivate);
        Assert.True(_game.Loop.Control.IsFree(Controls.Movement));
    }

    [Fact]
    public void TheRowOfCastlesRepeats()
    {
        Begin();
        // The row is built by hand with five castles, so the test doesn't depend on the table of
        // islands or on a scene.
        var row = new SceneObject("Castles");
        var castles = Enumerable.Range(0, 5)
            .Select(_ => new CastleMapView { playerView = new SceneObject("Player"), enemyView = new SceneObject("Enemy") }).ToList();
        castles.ForEach(castle => row.Add(new SceneObject("Castle", castle)));
        var map = new MapTravelView { cameraMap = new VirtualCamera(), castlesRoot = row };
        // The camera gets its transform from the object that holds it, and SetCameraPosition()
        // moves it below.
        _ = new SceneObject("Camera", map.cameraMap);
        _game.Services.Inject(_game.Loop.Scene.Add(new SceneObject("Map", map)));
        // The first castle of the row is the player's own.
        foreach (var (index, target) in (ReadOnlySpan<(int, int)>)[(0, 1), (3, 4), (4, 1), (8, 1)])
        {
            // The own castle is skipped and the other four repeat, so the target is index % 4 + 1:
            // index 3 gives castle 4, and 4 and 8 both give castle 1.
            Assert.Equal(castles[target], map.ActivateCastle(index, showIndicator: true));
            // The castles before the target belong to the player. For target 4 these are castles 0
            // to 3, so their number equals its index.
            Assert.Equal(target, castles.Count(static castle => castle is { playerView.IsActive: true, enemyView.IsActive: false }));
        }
        // The camera shows six castles at a time.
        foreach (var (index, cameraZ) in (ReadOnlySpan<(int, int)>)[(5, 0), (6, 300), (11, 300), (12, 600)])
        {
            map.SetCameraPosition(index);
            // The camera moves on by 300 for every six castles: index / 6 * 300 in whole numbers
            // gives 300 for 6 to 11 and 600 for 12.
            Assert.Equal(cameraZ, map.cameraMap.Transform.Position.Z);
        }
    }

    private void Begin()
    {
        _game = new GameFixture();
        _game.Arrive();
    }

    /// <summary>
    /// Sorted from the lower end of the map upwards, which is the order of the islands. The scene
    /// is searched anew at each call, so a list taken before a change of scene should not be used
    /// after it.
    /// </summary>
    private List<UiMapCastleView> Castles() => _game.Loop.Scene.FindAll<UiMapCastleView>().OrderBy(static castle => castle.Transform.Position.Y).ToList();

    /// <summary>Opens the map with the button at the end of the pier.</summary>
    private void PressSail()
    {
        // The hero must already stand at a boat, because this waits for the button but does not
        // walk to it. The half second lets the button become ready for the press.
        var start = _game.Get<UiBattleActivateView>();
        _game.StepUntil(start.IsShow, "the button");
        _game.Wait(.5f);
        _game.Press(start.buttonBattleActivateTravel);
        _game.StepUntil(Window.IsShow, "the map");
    }
}

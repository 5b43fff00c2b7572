/*
 * Plays the game in simulated time and checks what guides the player: short hints, the pointing
 * hand, windows that open by themselves, the help with the keys, and arrows. The constructor
 * brings a new game to its arrival before each test, and Dispose ends it. Callbacks passed to the
 * presenters append a name to one shared list, so its content shows which of them ran, how often
 * and in what order. Between an action and its assertion the tests let frames or seconds pass,
 * because much of the shown state changes only in a later frame.
 */
using System.Numerics;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Entities.Commands;
using Keepshore.Engine.Input;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hints;
using Keepshore.Game.Construction.Castle;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Progression.Tutorial;
using Keepshore.Game.Services;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Shell.Settings;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;
using Xunit;

namespace Keepshore.Game.Tests.Progression;

public sealed class HintTests : IDisposable
{
    private readonly GameFixture _game = new();
    /// <summary>
    /// Filled only by callbacks, in the order in which they run. An empty list at the end of a test
    /// therefore proves that none ran.
    /// </summary>
    private readonly List<string> _calls = [];

    public HintTests() => _game.Arrive();

    private UiHintsViewPresenter Hints => _game.Get<UiHintsViewPresenter>();

    [Fact]
    public void AHintDisappearsAfterItsDurationAndANewOneReplacesIt()
    {
        Hints.ShowSimpleHint("first", 0, () => _calls.Add("first"));
        _game.Wait(1.5f);
        // The second hint comes while the first is still on show. The joined "first, second" below
        // proves that the callback of a replaced hint still runs, and before that of its
        // successor.
        Hints.ShowSimpleHint("second", 0, () => _calls.Add("second"));
        _game.Wait(3.9f);
        Assert.True(Hints.HasActive());
        // The second hint has its own full duration: it is there after 3.9 s and gone after 4.3 s,
        // which is 5.8 s after the first one appeared.
        _game.Wait(.4f);
        Assert.Equal((false, "second"), (Hints.HasActive(), string.Join(", ", _calls)));

        // Without the further arguments a hint has no end of its own. Ten seconds are more than
        // twice the duration above, so only HideSimpleHint can explain that it goes.
        Hints.ShowSimpleHint("until hidden");
        _game.Wait(10);
        Assert.True(Hints.HasActive());
        Hints.HideSimpleHint();
        _game.Wait(.3f);
        Assert.False(Hints.HasActive());
    }

    [Fact]
    public void AWindowClearsHintsWithoutTheirCallbacks()
    {
        Hints.ShowSimpleHint("hint", 0, () => _calls.Add("hint"));
        _game.Wait(1);
        _game.Get<UiSettingsViewPresenter>().Open();
        _game.Step(2);
        Assert.False(Hints.HasActive());
        // Gives a callback that was only delayed, not dropped, the time to show up in the list.
        _game.Wait(3);
        Assert.Empty(_calls);
    }

    [Fact]
    public void TheHandStaysUntilItIsPressedOrItsTargetIsHidden()
    {
        var (hand, view) = (_game.Get<IUiAccentHandViewPresenter>(), _game.Get<UiAccentHandView>());
        var button = _game.Get<UiSettingsOpenView>().buttonSettings;
        hand.Open(button.Rect, () => _calls.Add("pressed"));
        _game.Press(view.buttonClose);
        Assert.Equal((1, false), (_calls.Count, view.IsShow()));

        // This callback must not run. The count is still 1 at the end, from the press above,
        // because the hand closes with its target and not by a press.
        hand.Open(button.Rect, () => _calls.Add("gone"));
        button.Click();
        _game.Wait(1);
        // A window covers the button.
        Assert.False(view.buttonClose.IsLive);
        _game.Press(Key.Escape);
        // The hand has no time limit: covered by the window or not, it is still there after 20 s
        // and can be pressed again.
        _game.Wait(20);
        Assert.True(view.buttonClose.IsLive);
        button.Object.IsActive = false;
        _game.Step(2);
        Assert.Equal((1, false), (_calls.Count, view.IsShow()));
    }

    [Fact]
    public void NewFeaturesComeOneAfterTheOtherAndFlyToTheirButtons()
    {
        // The test closes the pages itself and looks at them in between, so the game fixture has
        // to leave them open.
        _game.ClosesPages = false;
        var (window, button) = (_game.Get<UiNewFeatureViewPresenter>(), _game.Get<UiSettingsOpenView>().buttonSettings.Rect);
        var item = window.View.itemNewFeatureRectTransform;
        window.Open(button, null, "feature_shop", showFlyAnimation: true, () => _calls.Add("shop"));
        // Requested while the first window is still ahead, so it has to wait in line instead of
        // replacing that one.
        window.Open(button, null, "feature_equipment", showFlyAnimation: false, () => _calls.Add("gear"));
        _game.StepUntil(window.View.IsShow, "the first");
        Assert.Equal(("Shop", "Chests with gear, gems and more."), (window.View.caption.Text, window.View.description.Text));
        _game.Wait(.6f);
        window.View.buttonClose.Click();
        // A double click must neither run the callback twice nor use up the second window. The
        // wait below needs exactly one call together with an open window.
        window.View.buttonClose.Click();
        _game.Wait(.9f);
        Assert.Empty(_calls);
        // The icon has nearly reached the button, yet the list is still empty: the callback
        // belongs to the end of the flight, not to the click.
        Assert.InRange(Vector3.Distance(item.Transform.Position, button.Centre), 0, 40);
        _game.StepUntil(() => _calls.Count == 1 && window.View.IsShow(), "the second");
        // Both windows share this one item, so a scale that the flight changed has to be back at 1
        // for the next feature.
        Assert.Equal(("Gear", 1), (window.View.caption.Text, item.Transform.LocalScale.X));
        window.View.buttonClose.Click();
        _game.StepUntil(() => _calls.Count == 2, "its end");
        Assert.False(window.View.IsShow());
    }

    /// <summary>A player who is busy for long has several windows ahead of him. They come one after the other, and none is lost.</summary>
    [Theory]
    [InlineData("walk")]
    [InlineData("shop")]
    [InlineData("camera")]
    public void WindowsThatOpenByThemselvesWaitForAFreeMoment(string business)
    {
        _game.ClosesPages = false;
        var news = _game.Get<UiNewFeatureViewPresenter>();
        UiView[] windows = [_game.Get<UiLevelUpView>(), news.View, _game.Get<UiOfferPopupContainerView>()];
        // Each kind of business is set up by its own condition. The key is held down only for
        // "walk"; the other two cases pass false here.
        _game.Loop.Input.Frame.SetKey(Key.D, business == "walk");
        // Taking the camera counts as business until the returned object is disposed. In the other
        // cases it is null, hence the conditional call below.
        var flight = business == "camera" ? _game.Get<Control>().Take(Controls.Camera) : null;
        if (business == "shop")
            _game.Get<UiShopViewPresenter>().Open();
        // From here on three windows are requested in three different ways: directly, by a command
        // and by a signal. All of them are pending while the player is busy.
        news.Open(_game.Get<UiSettingsOpenView>().buttonSettings.Rect, null, "feature_shop", showFlyAnimation: true, null);
        _game.Get<ICommandBuffer>().Add(new CreateOfferCmd("offer_captain", 0, IsNew: true));
        _game.Save.LevelUpRaw.Add(2);
        _game.Fire(new SignalUpgradeCastleLevelUpRaw(_game.Save.LevelUpRaw));
        _game.Wait(5);
        Assert.DoesNotContain(windows, static window => window.IsShow());

        _game.Loop.Input.Frame.SetKey(Key.D, false);
        flight?.Dispose();
        if (business == "shop")
            _game.Press(Key.Escape);
        // The order of the windows is left open. Assert.Single demands that just one is open at a
        // time, and Add returns false if one comes a second time, so the loop ends only after
        // three different windows.
        var seen = new HashSet<UiView>();
        while (seen.Count < windows.Length)
        {
            _game.StepUntil(() => windows.Any(static window => window.IsShow()), "the next window");
            _game.Wait(1);
            Assert.True(seen.Add(Assert.Single(windows, static window => window.IsShow())));
            _game.Press(Key.Escape);
            _game.StepUntil(() => !windows.Any(static window => window.IsShow()), "its end");
        }
    }

    [Fact]
    public void TheKeysAreShownOnceUntilTheHeroWalks()
    {
        var help = _game.Get<UiJoystickTutorialView>();
        Assert.True(help.IsShow());
        // The language changes while the help is open, so its text has to follow without being
        // opened again.
        _game.Get<ILocalizationProvider>().ChangeLanguage("German");
        Assert.StartsWith("Lauf mit diesen Tasten", help.text.Text);
        _game.WalkTo(_game.Hero.X + 2, _game.Hero.Z);
        _game.Wait(.5f);
        Assert.False(help.IsShow());

        _game.Restart();
        _game.Arrive();
        // The view is fetched again because `help` was taken before the restart.
        Assert.False(_game.Get<UiJoystickTutorialView>().IsShow());
        // Other levels can show them at each start.
        _game.Get<UiJoystickTutorialViewPresenter>().SetSceneData(new SceneLoadedDto { LevelSceneConfig = new LevelSceneConfig { IsTutorialScene = true } });
        // The scene data has to be set before this signal, which is what makes the help appear,
        // although the hero has already walked in this save.
        _game.Fire(new SignalLevelPrepareComplete());
        Assert.True(_game.Get<UiJoystickTutorialView>().IsShow());
    }

    [Fact]
    public void AnArrowStandsAtTheEdgeWhileItsTargetIsOutOfSight()
    {
        // The arrow of the current mission would otherwise be counted among the arrows at the
        // edge.
        _game.Get<IMissionsController>().ShowMissionIndicator(false);
        var arrows = _game.Get<ITargetIndicatorsController>();
        var target = new SceneObject("Target");
        _game.Loop.Scene.Add(target);
        // Beside the hero, where it doesn't cover him.
        target.Transform.Position = _game.Hero + new Vector3(5, 0, 0);
        var arrow = arrows.CreateIndicatorByArrowType(MissionArrowType.Tutorial, target, 1);
        // The last argument is a height: 1 and 0 give positions 1 apart. This line also creates a
        // second indicator for the same target, which is why two arrows are expected at the edge
        // below.
        Assert.Equal(1, arrow.Transform.Position.Y - arrows.CreateIndicator(target, 0).Transform.Position.Y, 3);
        int CountEdgeArrows() => _game.Loop.Scene.FindAll<EdgeArrow>().Count;
        _game.Step();
        Assert.Equal((true, 0), (arrow.Marker.IsActive, CountEdgeArrows()));

        target.Transform.Position += new Vector3(200, 0, 0);
        _game.Step();
        Assert.Equal((false, 2), (arrow.Marker.IsActive, CountEdgeArrows()));
        var place = _game.Loop.Scene.Find<EdgeArrow>()!.Transform.Position;
        // The target lies far to the right, so the arrow belongs in the rightmost 15 % of the
        // screen: on a width of 1000, between 850 and 1000.
        Assert.InRange(place.X, _game.Loop.Screen.Size.X * .85f, _game.Loop.Screen.Size.X);

        // Hiding an indicator removes its arrow at once, without a step. The other one goes in the
        // step after its target is destroyed.
        arrow.Show(false);
        Assert.Equal(1, CountEdgeArrows());
        target.Destroy();
        _game.Step();
        Assert.Equal(0, CountEdgeArrows());
    }

    [Fact]
    public void WithoutMissionsAnArrowLeadsFromBuildingToBuilding()
    {
        // The setting has to be changed before the arrival, and the constructor has already let
        // the shared game arrive. So this test closes that one and uses its own.
        _game.Close();
        using var game = new GameFixture();
        game.Get<GameConfig>().missionsEnable = false;
        game.Arrive();
        // There is no such arrow during the tutorial. Afterwards, it appears when the level starts or a building changes.
        foreach (var step in game.Loop.Scene.FindAll<TutorialStep>())
            step.Complete();
        // The steps were completed after the level had started, so the level has to start again to
        // be seen without a tutorial.
        game.Get<ISceneController>().Restart();
        game.Arrive();
        // Walks up from the arrow to the building that holds it. The result is null without an
        // arrow or outside a building, and then StepUntil just goes on.
        string? Shown() => game.Loop.Scene.Find<TargetIndicatorUnlockView>()?.Object.FindAbove<BuildingView>()?.BuildingData.Id;
        game.StepUntil(() => Shown() == "BuildingHouse1", "an arrow to the first house");
        game.Get<IBuildTriggerZoneAddedReactiveSystem>().Build(game.Building("BuildingHouse1").Entity);
        game.StepUntil(() => Shown() == "BuildingTradeTent", "an arrow to the tent");
        // The tent hasn't been built here. The gained levels alone move the arrow on to the
        // castle.
        game.Building("CharacterLevel").LevelUp(4);
        game.StepUntil(() => Shown() == "Castle", "an arrow to the castle");
    }

    public void Dispose() => _game.Dispose();
}

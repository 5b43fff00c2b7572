/*
 * Runs a game in a GameFixture and checks how windows open, close, take input, hide together and
 * follow the language. xUnit creates the class anew for each test, so the game and the event list
 * start fresh. The constructor subscribes to signals and to the settings window's own events,
 * which all write to one list, so their order across sources can be compared. The tests then call
 * views and presenters directly or send pointer input, and advance time themselves with Wait, Step
 * or StepUntil.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Timing;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Monetization.Rewarded;
using Keepshore.Game.Services;
using Keepshore.Game.Shell.Settings;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Ui.Widgets;
using Keepshore.Playtest.Players;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Ui;

/// <summary>What all windows have in common, mostly tested with the settings window.</summary>
public sealed class WindowTests : IDisposable
{
    private readonly GameFixture _game = new();
    /// <summary>
    /// Shared by all subscriptions and by the callbacks of the tests. A test that checks a later
    /// phase clears it first.
    /// </summary>
    private readonly List<string> _events = [];

    public WindowTests()
    {
        // The game arrives before anything is subscribed. The first test compares the whole list,
        // so an event recorded ahead of its own ShowAnimation would fail it.
        _game.Arrive();
        var signals = _game.Get<SignalBus>();
        signals.GetStream<SignalWindowOpen>().Subscribe(_ => _events.Add("open"));
        signals.GetStream<SignalShowView>().Subscribe(_ => _events.Add("shown"));
        signals.GetStream<SignalHideView>().Subscribe(_ => _events.Add("hidden"));
        View.OnShow.Subscribe(_ => _events.Add("view shows"));
        View.OnHide.Subscribe(_ => _events.Add("view hides"));
        Presenter.OnShow.Subscribe(_ => _events.Add("presenter shows"));
        Presenter.OnHide.Subscribe(_ => _events.Add("presenter hides"));
    }

    private UiSettingsView View => _game.Get<UiSettingsView>();
    private UiSettingsViewPresenter Presenter => _game.Get<UiSettingsViewPresenter>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AWindowFiresItsEventsInOrderAndFadesWhileTheGameIsPaused()
    {
        // With the clock's scale at 0 the fade has to run on time that ignores the pause, or the
        // alpha would still be 0 after the wait.
        _game.Get<Clock>().Scale = 0;
        View.ShowAnimation(Presenter, () => _events.Add("there"));
        // No step has run yet, so these four events come from within the call itself. The callback
        // "there" is missing because it waits for the end of the fade.
        Assert.Equal(["open", "view shows", "presenter shows", "shown"], _events);
        Assert.Equal(0, View.CanvasGroup.Alpha);
        _game.Wait(.6f);
        Assert.Equal((1, "there"), (View.CanvasGroup.Alpha, _events[^1]));

        _events.Clear();
        // The callback records whether the view is still shown when it runs. "still seen" at the
        // head of the list proves that it comes before the view hides.
        View.HideAnimation(Presenter, () => _events.Add(View.IsShow() ? "still seen" : "gone"));
        _game.Wait(.3f);
        Assert.Equal(["still seen", "view hides", "presenter hides", "hidden"], _events);
        // The alpha is back at 1 although the window is hidden, so the fade leaves nothing behind
        // on the canvas group.
        Assert.Equal(1, View.CanvasGroup.Alpha);
    }

    [Fact]
    public void AWindowThatIsOpenedWhileItClosesStaysOpen()
    {
        Presenter.Open();
        _game.Wait(.6f);
        View.HideAnimation(Presenter);
        // The window is still visible here, but a press during closing must not reach its button.
        _game.Player.Press(_game.Loop.Canvases.ToScreen(View.buttonSelectLanguage.Rect));
        Assert.False(View.uiLangSelectView.IsShow());
        _events.Clear();
        View.ShowAnimation(Presenter);
        _game.Wait(1);

        // The window never got as far as hiding, so neither the hide events nor a second round of
        // show events may appear, even after a full second.
        Assert.Equal(["open"], _events);
        Assert.Equal((true, 1), (View.IsShow(), View.CanvasGroup.Alpha));
        // The same press that was ignored during closing works now, so input was given back.
        _game.Press(View.buttonSelectLanguage);
        Assert.True(View.uiLangSelectView.IsShow());
    }

    [Fact]
    public void AButtonScalesUnderThePointerAndFiresItsSignal()
    {
        var button = _game.Get<UiSettingsOpenView>().buttonSettings;
        var clicks = _game.RecordSignals<SignalButtonClick>();
        // The scale is applied to the button's first child, while the button's own rect serves for
        // the hit position and the signal.
        var face = button.Object.Children[0].Transform;
        var middle = _game.Loop.Canvases.ToScreen(button.Rect);

        _game.Loop.Input.Frame.SetPointer(0, middle, true);
        _game.Wait(.2f);
        Assert.InRange(face.LocalScale.X, .8f, .95f);
        Assert.Empty(clicks);
        // Released over the button, the pointer still hovers there, so the face grows beyond its
        // normal size. Only moving the pointer away brings it back to exactly 1.
        _game.Loop.Input.Frame.SetPointer(0, middle, false);
        _game.Wait(.5f);
        Assert.True(face.LocalScale.X > 1);
        _game.Loop.Input.Frame.SetPointer(0, default, false);
        _game.Wait(.5f);
        Assert.Equal(1, face.LocalScale.X);

        Assert.Same(button.Rect, Assert.Single(clicks).ClickRect);
        // Buttons that were hidden when their view was created fire the signal too.
        var hidden = _game.Get<UiSettingsOpenView>().debugBtn;
        hidden.Click();
        Assert.Same(hidden.Rect, clicks[^1].ClickRect);
    }

    [Fact]
    public void AllWindowsCanBeHiddenAndRestored()
    {
        var presenters = _game.Get<IReadOnlyList<IUiPresenter>>();
        // ToList takes a snapshot. Without it the query would run again after the hiding and
        // compare the new state with itself.
        var shown = presenters.Where(presenter => presenter.IsShow()).ToList();
        Assert.True(shown.Count >= 3);

        // The presenter passed with the signal is the one that stays visible.
        _game.Fire(new SignalHideAllUi(shown[0]));
        Assert.Equal([shown[0]], presenters.Where(presenter => presenter.IsShow()));
        _game.Fire(new SignalRestoreHiddenUi());
        Assert.Equal(shown, presenters.Where(presenter => presenter.IsShow()));

        // A closing window is not restored, and it works when it is opened again.
        Presenter.Open();
        _game.Wait(.6f);
        View.HideAnimation(Presenter, () => _events.Add("gone"));
        // The window is in the middle of its fade. Hiding everything ends that at once, so the
        // callback has run without any wait.
        _game.Fire(new SignalHideAllUi());
        Assert.Contains("gone", _events);
        _game.Fire(new SignalRestoreHiddenUi());
        Assert.Equal(shown, presenters.Where(presenter => presenter.IsShow()));
        Presenter.Show();
        _game.Wait(.6f);
        // Checks that the interrupted fade left the window neither transparent nor blocked.
        Assert.Equal((1, true), (View.CanvasGroup.Alpha, View.CanvasGroup.IsInteractable));
    }

    [Fact]
    public void AllTextsFollowTheLanguageAndFitInEveryWindow()
    {
        _game.ClosesPages = false;
        var localization = _game.Get<ILocalizationProvider>();
        // Overflow is only looked for in active labels, so every presenter is shown first.
        foreach (var presenter in _game.Get<IReadOnlyList<IUiPresenter>>())
            presenter.Show();
        Presenter.Open();
        View.buttonSelectLanguage.Click();
        // Faults are collected instead of asserted one by one, so a single run lists those of all
        // languages.
        var faults = new List<string>();
        foreach (string language in localization.GetAvailableLanguages)
        {
            localization.ChangeLanguage(language);
            // The text of an open support page doesn't follow the language, so the page is opened in each language.
            _game.Get<SupportPage>().Open();
            _game.Step();
            foreach (var label in _game.Loop.Scene.FindAll<Label>().Where(label => label.Overflows))
                faults.Add($"{language}: {label.Text}");
            // Inactive labels are included here, because they must also carry the right text.
            // Labels with an empty key have no translation to compare with.
            foreach (var label in _game.Loop.Scene.FindAll<Label>(alsoInactive: true)
                .Where(label => label.Key.Length > 0 && label.Text != localization.Get(label.Key)))
                faults.Add($"{language}: {label.Text} is not {label.Key}");
        }

        Assert.Empty(faults);
    }

    /// <summary>These stay open beside the hero while the player is in the settings.</summary>
    [Fact]
    public void PanelsBesideTheHeroFollowTheLanguage()
    {
        using var game = new GameFixture(stage: PreparedGame.LateGame);
        game.Arrive();
        var (journey, offer, squads) = (game.Get<UiBattleActivateView>(), game.Get<UiOfferResourcesButtonView>(), game.Get<UiSquadSelectView>());
        game.Put(game.Building("BuildingPier").Object.Require<StartBattleTriggerZone>().TriggerZone.Transform.Position);
        game.StepUntil(() => journey.IsShow() && offer.root.IsActive, "the journey and the offer");
        // The amount is read before the switch and expected with a decimal comma afterwards: "1.5"
        // would become "1,5".
        string gain = offer.text.Text;
        game.Get<ILocalizationProvider>().ChangeLanguage("German");
        Assert.Equal(("Segel setzen", gain.Replace('.', ',')), (journey.textTravel.Text, offer.text.Text));
        game.Put(game.Building("BuildingMilitia").Entity.ProduceZone.Data.TriggerZoneActivate.Transform.Position);
        game.StepUntil(squads.IsShow, "the militia");
        // The list item was filled while the game was in German, so its caption has to change in
        // place.
        game.Get<ILocalizationProvider>().ChangeLanguage("English");
        Assert.Equal("Militia", squads.collectionCharacterSelectItems.GetItems()[0].textCaption.Text);
    }
}

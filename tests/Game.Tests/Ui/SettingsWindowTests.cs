/*
 * Drives the settings window through real presses and direct clicks, and checks both what it shows
 * and what the game keeps. The constructor brings each test into a new game with the window
 * already open. Tests of things that must last restart the game within the same fixture and look
 * again. The waits between steps leave time for fades and for answers that come later.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Sounds;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Platform;
using Keepshore.Game.Services;
using Keepshore.Game.Shell.Settings;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Ui;

public sealed class SettingsWindowTests : IDisposable
{
    private readonly GameFixture _game = new();

    public SettingsWindowTests()
    {
        _game.Arrive();
        _game.Press(_game.Get<UiSettingsOpenView>().buttonSettings);
        _game.Wait(1);
    }

    /// <summary>
    /// Looked up at each use, so that after a restart no test holds on to the view from before it.
    /// </summary>
    private UiSettingsView View => _game.Get<UiSettingsView>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheSoundSwitchMutesEverythingAndTheMusicSwitchUnmutesIt()
    {
        var settings = _game.Get<IGameSettingsProvider>();
        Assert.True(View.IsShow());
        UiSettingsItemView[] switches = [View.soundSettingItem, View.musicSettingItem, View.hapticSettingItem];
        Assert.Equal(["Sound", "Music", "Screen shake"], switches.Select(static item => item.Object.Find<Label>()!.Text));

        _game.Press(View.soundSettingItem.button);
        _game.Wait(.5f);
        Assert.False(settings.SoundOn);
        Assert.True(settings.MusicOn);
        Assert.True(_game.Get<SoundSystem>().IsPaused);
        // The music slider goes to 0 although MusicOn is still true: it shows what can be heard,
        // not the stored choice. The screen shake stays at 1.
        Assert.Equal((0, 0, 1), (View.soundSettingItem.slider.Value, View.musicSettingItem.slider.Value, View.hapticSettingItem.slider.Value));

        // Music is still chosen but silent, so this press turns the sound on again instead of
        // turning the music off.
        _game.Press(View.musicSettingItem.button);
        _game.Wait(.5f);
        Assert.True(settings is { SoundOn: true, MusicOn: true });
        Assert.False(_game.Get<SoundSystem>().IsPaused);
        Assert.Equal((1, 1), (View.soundSettingItem.slider.Value, View.musicSettingItem.slider.Value));
    }

    [Fact]
    public void RestoredPurchasesAreConfirmedByATickAndAFailureByANotice()
    {
        var button = View.buttonRestorePurchases;
        _game.Press(button);
        // The button is locked while the request runs, and it must come back after success and
        // after failure.
        Assert.False(button.IsInteractable);
        _game.Wait(.7f);
        Assert.Equal((true, true), (button.IsInteractable, View.restoredRoot.IsActive));
        // The tick is there after .7 seconds and has to be gone 2.1 seconds later.
        _game.Wait(2.1f);
        Assert.False(View.restoredRoot.IsActive);

        // In a debug build the request leads to the test store, whose fail button lets the test
        // choose the outcome.
        _game.Get<GameConfig>().BuildType = EBuildType.Debug;
        _game.Press(button);
        _game.Wait(1.2f);
        _game.Press(_game.Get<UiTestStoreView>().buttonFail);
        Assert.Equal((true, 1, false), (button.IsInteractable, _game.Notices.Count(), View.restoredRoot.IsActive));
    }

    [Fact]
    public void AConsentThatWasWithdrawnStaysWithdrawn()
    {
        Assert.False(View.buttonWithdrawConsent.Object.IsActive);
        _game.Experiment = new Experiment { Settings = [("isGdprApplicable", "yes")] };
        // The first round finds the button and withdraws the consent. The second starts the game
        // again under the same settings, and the button must stay hidden because the withdrawal
        // was kept.
        foreach (bool isFirst in (bool[])[true, false])
        {
            _game.Restart();
            _game.Arrive();
            Assert.Equal(isFirst, View.buttonWithdrawConsent.Object.IsActive);
            View.buttonWithdrawConsent.Click();
            Assert.False(View.buttonWithdrawConsent.Object.IsActive);
        }
    }

    [Fact]
    public void ANewLanguageAppliesToAllOpenWindowsAndIsSaved()
    {
        // This notice is open before the language changes, so its button shows whether windows
        // that are already open are translated, too.
        _game.Get<IModalWindowController>().UiNotificationOk("");
        _game.Step();
        var modal = _game.Loop.Scene.Find<UiNotificationOk>()!;
        var rows = View.uiLangSelectView.collectionUiSettingsItemLang;

        View.buttonSelectLanguage.Click();
        var config = _game.Get<GameConfig>();
        Assert.Equal(config.GetAvailableLanguages().Select(config.GetLanguageTitle), rows.GetItems().Select(row => row.textLang.Text));
        // Choosing a row only marks it. The language stays English until the OK button is pressed.
        rows.GetItems()[3].buttonSelect.Click();
        Assert.Equal([false, false, false, true, false], rows.GetItems().Select(row => row.rootSelected.IsActive));
        Assert.Equal("English", View.textCurrentLanguage.Text);
        View.uiLangSelectView.buttonOk.Click();

        Assert.False(View.uiLangSelectView.IsShow());
        Assert.Equal("Español", View.textCurrentLanguage.Text);
        Assert.StartsWith("Versión: ", View.textVersion.Text);
        Assert.Equal("Vale", modal.buttonOk.Object.Find<Label>()!.Text);
        _game.Restart();
        _game.Arrive();
        Assert.Equal("Spanish", _game.Get<ILocalizationProvider>().GetCurrentLanguage());
    }

    [Fact]
    public void TheGameClosesOnlyAfterAQuestion()
    {
        int closed = 0;
        // Closing is only a request here, so the test can count the requests while the game runs
        // on.
        using var subscription = _game.Get<WindowState>().CloseRequested.Subscribe(_ => closed++);
        _game.Press(View.buttonQuit);
        _game.Wait(.6f);
        var question = _game.Get<UiLeaveView>();
        Assert.Equal((true, 0), (question.IsShow(), closed));
        _game.Press(question.buttonQuit);
        Assert.Equal(1, closed);
    }

    [Fact]
    public void EscapeClosesOneWindowAtATimeAndThenOpensTheSettings()
    {
        View.buttonSelectLanguage.Click();
        // Three windows now lie on top of each other: the settings, the list of languages and the
        // notice. The presses of Escape take them away from the top down, and the fourth finds
        // none and opens the settings.
        _game.Get<IModalWindowController>().UiNotificationOk("first");
        Escape();
        Assert.Equal((true, 0), (View.uiLangSelectView.IsShow(), _game.Notices.Count()));
        Escape();
        Assert.Equal((true, false), (View.IsShow(), View.uiLangSelectView.IsShow()));
        Escape();
        Assert.False(View.IsShow());
        Escape();
        Assert.True(View.IsShow());

        void Escape()
        {
            _game.Press(Key.Escape);
            _game.Wait(.3f);
        }
    }

    /// <summary>The second press comes while the first window still fades, or just after.</summary>
    [Theory]
    [InlineData(4)]
    [InlineData(12)]
    public void TwoQuickPressesOfEscapeCloseTwoWindowsAndNeverOpenTheSettings(int stepsBetweenPresses)
    {
        var question = _game.Get<UiLeaveViewPresenter>();
        // The settings are still open from the constructor, so the two presses here have two
        // windows to close.
        question.Open();
        EscapeTwice();
        Assert.Equal((false, false), (question.IsShow(), View.IsShow()));
        // Now the question is the only window. The first press closes it, and the second, coming
        // so soon after, must not count as a wish to open the settings.
        question.Open();
        EscapeTwice();
        Assert.Equal((false, false), (question.IsShow(), View.IsShow()));

        void EscapeTwice()
        {
            // The question has to be fully open first, so that only the time between the two
            // presses matters.
            _game.Wait(1);
            _game.Press(Key.Escape);
            _game.Step(stepsBetweenPresses);
            _game.Press(Key.Escape);
            _game.Wait(.5f);
        }
    }
}

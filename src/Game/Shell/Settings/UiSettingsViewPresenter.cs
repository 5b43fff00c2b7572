/*
 * Connects the settings window with the stored settings, the sound system and the helpers behind
 * its other buttons. Initialize wires the controls and shows the stored state. Each toggle writes
 * to IGameSettingsProvider first and then calls ApplySettings, which draws all three switches anew
 * from there, so the settings and not the widgets hold the truth. UiSettingsItemView draws one
 * such switch.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Solids;
using Keepshore.Engine.Sounds;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Services.Sounds;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Shell.Settings;

/// <summary>The window with the settings. From there the player can also restore purchases, ask for support and leave the game.</summary>
public sealed class UiSettingsViewPresenter(
    IGameSettingsProvider settings, ISoundController soundController, SoundSystem sounds, LanguageChoice languages, PurchaseRestoring restoring,
    SupportPage supportPage, IPelorin pelorin, PlatformFacts facts, UiLeaveViewPresenter leave) : UiPresenter<UiSettingsView>
{
    /// <summary>
    /// With MusicOn true and SoundOn false this is false: the music switch shows "off", though the
    /// stored wish for music remains.
    /// </summary>
    private bool IsMusicAudible => settings is { MusicOn: true, SoundOn: true };

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        // Back differs from closing: it first leaves the list of languages if that is open.
        View.Back = GoBack;
        On(View.buttonSupport.Clicked, supportPage.Open);
        On(View.buttonQuit.Clicked, leave.Open);
        On(View.hapticSettingItem.button.Clicked, ToggleHaptic);
        On(View.musicSettingItem.button.Clicked, ToggleMusic);
        On(View.soundSettingItem.button.Clicked, ToggleSound);
        On(View.buttonSelectLanguage.Clicked, languages.Open);
        On(View.buttonWithdrawConsent.Clicked, WithdrawConsent);
        // Must happen before the first Open, which calls languages.Close and so needs the view
        // that is stored here.
        languages.Initialize(View.uiLangSelectView);
        restoring.Initialize(View.buttonRestorePurchases, View.restoredRoot);
        (View.sliderMusic.Value, View.sliderSound.Value) = (settings.MusicVolume, settings.SoundVolume);
        View.sliderMusic.Changed.Subscribe(soundController.SetMusicVolume).TiedTo(Disposables);
        View.sliderSound.Changed.Subscribe(volume => settings.SoundVolume = volume).TiedTo(Disposables);
        // Applies the stored sound setting from the start, not only once the player opens the
        // window.
        ApplySettings();
        // The language can change while the window is open, and Open alone would leave the old
        // texts standing until the next time.
        Localization.OnChangeLanguage.Subscribe(_ => RefreshTexts()).TiedTo(Disposables);
        CheckConsent();
    }

    public void Open()
    {
        View.OpenInFront(this);
        // The window begins without the list of languages, even if that was open before.
        languages.Close();
        RefreshTexts();
    }

    private void On(Observable<Unit> clicked, Action action) => clicked.Subscribe(_ => action()).TiedTo(Disposables);

    private void Close() => View.HideAnimation(this);

    /// <summary>
    /// One step at a time: with the list open, the first call closes the list and the second closes
    /// the window.
    /// </summary>
    private void GoBack()
    {
        if (languages.IsOpen)
            languages.Close();
        else
            Close();
    }

    private void ToggleHaptic()
    {
        settings.HapticOn = !settings.HapticOn;
        ApplySettings();
    }

    /// <summary>
    /// Leaves MusicOn untouched, so the music switch shows its earlier state again when sound comes
    /// back. ApplySettings redraws that switch too, since it depends on both values.
    /// </summary>
    private void ToggleSound()
    {
        settings.SoundOn = !settings.SoundOn;
        ApplySettings();
    }

    private void ToggleMusic()
    {
        // While all sound is off, the switch for music shows "off" too, so a press turns on both.
        settings.MusicOn = !IsMusicAudible;
        // From MusicOn true and SoundOn false, both end up true. From both true, only MusicOn
        // becomes false and the effects stay on.
        if (settings.MusicOn)
            settings.SoundOn = true;
        // Goes before the call that starts the track, so that the pause on the sound system is
        // already lifted by then.
        ApplySettings();
        soundController.PlayMusicTrack(settings.MusicOn);
    }

    /// <summary>
    /// Brings the sound system and the switches in line with the settings. It changes no setting,
    /// so it can be called again at any time after the view exists.
    /// </summary>
    private void ApplySettings()
    {
        sounds.IsPaused = !settings.SoundOn;
        Show(View.hapticSettingItem, settings.HapticOn);
        Show(View.soundSettingItem, settings.SoundOn);
        Show(View.musicSettingItem, IsMusicAudible);

        void Show(UiSettingsItemView item, bool isOn) => item.SetState(isOn, isOn ? View.colorOn : View.colorOff);
    }

    private void RefreshTexts()
    {
        View.textCurrentLanguage.Text = languages.CurrentTitle;
        // TrimEnd drops the space that is left over when Build is empty.
        View.textVersion.Text = $"{Translate("ui_settings_build")}: {$"{facts.ApplicationVersion} {facts.Build}".TrimEnd()}";
        View.textConfigVersion.Text = $"{Translate("ui_settings_config")}: {pelorin.BuildVersion}";
    }

    private void WithdrawConsent()
    {
        pelorin.RevokeGdprConsent();
        // Asks again after the withdrawal, so the button goes if the answer has changed.
        CheckConsent();
    }

    /// <summary>
    /// IsGdprApplicable can be null; the button is then hidden, just as for false.
    /// </summary>
    private void CheckConsent() => View.buttonWithdrawConsent.Object.IsActive = pelorin.IsGdprApplicable == true;
}

/// <summary>The view of the settings.</summary>
public sealed class UiSettingsView : UiWindowView
{
    public required Button buttonSupport { get; init; }
    public required Button buttonQuit { get; init; }
    public required UiSettingsItemView hapticSettingItem { get; init; }
    public required UiSettingsItemView musicSettingItem { get; init; }
    public required UiSettingsItemView soundSettingItem { get; init; }
    public required Slider sliderMusic { get; init; }
    public required Slider sliderSound { get; init; }
    public required Label textVersion { get; init; }

    /// <summary>The version of the publisher's library.</summary>
    public required Label textConfigVersion { get; init; }

    /// <summary>
    /// ApplySettings tints a switch with this colour when its setting is on, and with the next one
    /// when it is off.
    /// </summary>
    public required Colour colorOn { get; init; }
    public required Colour colorOff { get; init; }
    public required Button buttonRestorePurchases { get; init; }

    /// <summary>Shown for a moment after purchases were restored.</summary>
    public required SceneObject restoredRoot { get; init; }

    public required Button buttonWithdrawConsent { get; init; }
    public required Button buttonSelectLanguage { get; init; }
    public required Label textCurrentLanguage { get; init; }
    /// <summary>
    /// Handed to LanguageChoice, which fills it and handles its buttons.
    /// </summary>
    public required UiLangSelectView uiLangSelectView { get; init; }
}

/// <summary>A switch that shows its state by its colour and its knob.</summary>
public sealed class UiSettingsItemView : UiView
{
    /// <summary>
    /// Null until Construct has run; until then SetState moves the knob without a tween.
    /// </summary>
    private TweenSystem? _tweens;
    private Tween _tween;

    public required Button button { get; init; }
    public required Image image { get; init; }
    public required Slider slider { get; init; }

    public void Construct(TweenSystem tweens) => _tweens = tweens;

    /// <summary>
    /// Tints the image at once and slides the knob to its end: with Min 0 and Max 1, turning on
    /// leads from the present value to 1 in .15 seconds.
    /// </summary>
    public void SetState(bool isOn, Colour colour)
    {
        image.Tint = colour;
        // Stops a slide still under way; after two quick presses, two tweens would otherwise write
        // the same slider value.
        _tween.Kill();
        float to = isOn ? slider.Max : slider.Min;
        // The slide starts from where the knob is now, so a reversed one does not jump, and it
        // runs in real time, apart from game time. Without a live view or tweens the end value is
        // set directly.
        if (IsLive && _tweens is not null)
            _tween = _tweens.Value(slider.Value, to, .15f, value => slider.Value = value).InRealTime().TiedTo(this);
        else
            slider.Value = to;
    }
}

/*
 * Lets a tester request both kinds of advert and logs how each request ends. Construct must run
 * first, because it stores the advert controller and log that the handlers use and attaches those
 * handlers to the controls. Whether a rewarded advert is ready is queried when the panel is shown
 * and again at each attempt to play one. The switch for the indication view is kept in the
 * preferences.
 */
using System.Globalization;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Storage;
using Keepshore.Game.Characters.Cameras;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Remote;

namespace Keepshore.Game.Debug.Panels;

/// <summary>Plays adverts, switches <see cref="UiDebugAdIndicationView"/> on and off, and changes the camera.</summary>
public sealed class UiDebugAdView(IDebugSheet sheet) : UiDebugPanel
{
    /// <summary>
    /// The readiness query and the request to play must name the same placement, so both use this
    /// constant.
    /// </summary>
    private const string Rewarded = "ad_rewarded_debug_test";

    /// <summary>
    /// Field initializers run from top to bottom, so moving a field changes the order in which the
    /// controls are added to the sheet.
    /// </summary>
    public readonly Button buttonShowInterstitial = sheet.Button("Advert between two things");
    public readonly Button buttonShowRewarded = sheet.Line().Button("Advert that pays");
    public readonly Toggle toggleIsRewardedAvailable = sheet.Toggle("Is ready");
    public readonly Toggle adsIndicatorToggle = sheet.Line().Toggle("Show each request over the game");
    public readonly Field inputFieldCameraPreset = sheet.Line().Field("Number of a camera");
    public readonly Button buttonApplyCameraPreset = sheet.Button("Look through it");

    private IAdController _adverts = null!;
    private Log _log = null!;

    public void Construct(IAdController adverts, ITargetCameraController cameras, UiDebugAdIndicationView indication, Preferences preferences, Log log)
    {
        (_adverts, _log) = (adverts, log);
        // This toggle only displays the result of CheckRewarded, so the tester can't switch it.
        toggleIsRewardedAvailable.IsInteractable = false;
        inputFieldCameraPreset.Text = "1";
        OnShow.Subscribe(_ => CheckRewarded()).TiedTo(this);
        On(buttonShowInterstitial, ShowInterstitial);
        On(buttonShowRewarded, ShowRewarded);
        On(buttonApplyCameraPreset, () => ApplyCameraPreset(cameras));

        var isIndicated = new BoolPrefs(preferences, "Debug.Ads.Indicator", defaultValue: false);
        // The saved value is applied to the toggle and the view before the handler below is
        // attached, so restoring it doesn't write it back.
        adsIndicatorToggle.IsOn = indication.Object.IsActive = isIndicated.Value;
        On(adsIndicatorToggle, isOn => isIndicated.Value = indication.Object.IsActive = isOn);
    }

    private void ShowInterstitial()
    {
        WriteLog("ShowInterstitial");
        _adverts.ShowInterstitial(AdvertCards.TestPlace, () => WriteLog("ShowInterstitial complete"));
    }

    private void ShowRewarded()
    {
        // Asks again at the press, since readiness may have changed after the panel was shown.
        bool isReady = CheckRewarded();
        WriteLog($"ShowRewarded isRewardedAvailable = {isReady}");
        if (isReady)
            _adverts.ShowRewarded(Rewarded, isEarned => WriteLog($"ShowRewarded complete success = {isEarned}"));
    }

    /// <summary>
    /// The assignment is also the result, so the toggle and the caller get the same answer.
    /// </summary>
    private bool CheckRewarded() => toggleIsRewardedAvailable.IsOn = _adverts.IsRewardedAvailable(Rewarded);

    /// <summary>
    /// Text that isn't a whole number is logged and leaves the camera alone. The range of the
    /// number isn't checked here.
    /// </summary>
    private void ApplyCameraPreset(ITargetCameraController cameras)
    {
        if (int.TryParse(inputFieldCameraPreset.Text, CultureInfo.InvariantCulture, out int preset))
            cameras.SetCameraPreset(preset);
        else
            _log.Error($"[{nameof(UiDebugAdView)}] ApplyCameraPreset error parse {inputFieldCameraPreset.Text} to int value");
    }

    private void WriteLog(string text) => _log.Info($"[{nameof(UiDebugAdView)}] {text}");
}

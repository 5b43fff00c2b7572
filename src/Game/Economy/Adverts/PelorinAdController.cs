/*
 * Shows interstitial and rewarded adverts through IPelorin and decides when an interstitial may
 * appear. Initialize has to run first: it subscribes to the interstitial signal and starts two
 * delays, one that asks for an interstitial by itself and one that raises a flag. Finished adverts
 * and some refused requests lead back to RestartEventDelays, so both delays count from the latest
 * of these events. Delays and signal subscription are tied to the lifetime, and advert callbacks
 * that arrive after its end are dropped.
 */
using Keepshore.Engine.Storage;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Services.Remote;

namespace Keepshore.Game.Economy.Adverts;

/// <inheritdoc cref="IAdController"/>
public sealed class PelorinAdController(
    IPelorin pelorin, GameConfig gameConfig, IGameDataController data, IBattleController battle, Preferences preferences, SignalBus signals,
    TweenSystem tweens, Lifetime lifetime, Log log) : IAdController, IInitializable
{
    private const string EventDelay = "ad_interstitial_event_delay", EventInactivity = "ad_interstitial_event_inactivity";

    private readonly Subject<string> _onShowInterstitial = new();
    private readonly Subject<string> _onShowReward = new();
    private Tween _eventDelay, _eventDelayCollect, _interstitialLock;
    private bool _isBlocked, _hasActiveReward;

    public Observable<string> OnShowInterstitial => _onShowInterstitial;
    public Observable<string> OnShowReward => _onShowReward;
    /// <summary>
    /// Turns true when AdEventCollectDelayTime has passed without a restart of the delays. Reading
    /// it doesn't reset it.
    /// </summary>
    public bool HasEventDelayCollectAvailable { get; private set; }
    private AdConfig AdConfig => gameConfig.GetAdConfigData();

    public void Initialize()
    {
        // Block, lock and battle are checked when the delay ends, not when the signal arrives, so
        // a battle that starts in between still stops the advert.
        signals.GetStream<SignalShowInterstitial>().Subscribe(signal => After(AdConfig.ADDelayInterstitialShow, () => ShowInterstitial(signal.Place)))
            .TiedTo(lifetime);
        RestartEventDelays();
    }

    /// <summary>
    /// Also returns true when a block, the lock or a battle prevents the advert; the callback has
    /// then already run. Otherwise the result comes from IPelorin.
    /// </summary>
    public bool ShowInterstitial(string place, Action? onCloseCallback = null)
    {
        if (_isBlocked && place is not (EventInactivity or EventDelay))
        {
            log.Info($"<color=orange>BlockShowInterstitial state for place = {place}</color>");
            onCloseCallback?.Invoke();
            return true;
        }
        // None disturbs a battle.
        if (_interstitialLock.IsRunning || battle.IsInBattle && place != AdvertCards.TestPlace)
        {
            log.Info($"<color=orange>LockShowInterstitial state for place = {place}</color>");
            // Without this restart, an event delay that ends during a battle would not be followed
            // by another attempt. Now it tries again after a full AdEventDelayTime.
            RestartEventDelays();
            onCloseCallback?.Invoke();
            return true;
        }
        Send("ad_interstitial_shown", place);
        _onShowInterstitial.OnNext(place);
        log.Info($"ShowInterstitial place = <color=orange>{place}</color>");
        return pelorin.ShowInterstitial(place, () =>
        {
            if (lifetime.IsOver)
                return;
            RestartEventDelays();
            onCloseCallback?.Invoke();
        });
    }

    public bool IsRewardedAvailable(string place) => pelorin.IsRewardedAvailable(place);

    public void ShowRewarded(string place, Action<bool> onCloseCallback)
    {
        if (_hasActiveReward)
        {
            RestartEventDelays();
            onCloseCallback(false);
            return;
        }
        // Set before the delay, so that a second request is refused with false while the first is
        // still waiting or showing.
        _hasActiveReward = true;
        After(AdConfig.ADDelayRewardShow, () =>
        {
            _onShowReward.OnNext(place);
            log.Info($"ShowRewarded place = <color=orange>{place}</color>");
            Send("ad_rewarded_shown", place);
            pelorin.ShowRewarded(place, isEarned =>
            {
                if (!lifetime.IsOver)
                    EndRewarded(place, isEarned, onCloseCallback);
            });
        });
    }

    public void IncrementAdShowCount(string adPlacement)
    {
        // The place itself is the key in the preferences.
        preferences.Set(adPlacement, GetAdShowCount(adPlacement) + 1);
        preferences.Save();
        Send("ad_rewarded_start", adPlacement);
    }

    public int GetAdShowCount(string adPlacement) => preferences.GetInt(adPlacement);

    public void LockShowInterstitialAndAutoUnLock()
    {
        // A length of 0 or less starts no lock and leaves a running one as it is.
        if (AdConfig.FeatureUnlockAdDelay <= 0)
            return;
        log.Info("<color=orange>LockShowInterstitial</color>");
        _interstitialLock.Kill();
        // The running tween is the lock; its callback only logs. A repeated call starts the full
        // time again.
        _interstitialLock = After(AdConfig.FeatureUnlockAdDelay, () => log.Info("<color=orange>UnlockShowInterstitial</color>"));
    }

    public void BlockShowInterstitial(bool value)
    {
        log.Info($"<color=orange>BlockShowInterstitial {value}</color>");
        _isBlocked = value;
    }

    /// <summary>Completes an advert. A cancelled one also counts as watched.</summary>
    private void EndRewarded(string place, bool isEarned, Action<bool> onCloseCallback)
    {
        RestartEventDelays();
        // Cleared before the callback, which may therefore request the next rewarded advert.
        _hasActiveReward = false;
        data.CurrentGameData.RwCommonAccumulatedViews++;
        signals.Fire(new SignalSaveGame());
        onCloseCallback(isEarned);
    }

    private void RestartEventDelays()
    {
        _eventDelay.Kill();
        _eventDelay = After(AdConfig.AdEventDelayTime, () => ShowInterstitial(EventDelay));
        HasEventDelayCollectAvailable = false;
        _eventDelayCollect.Kill();
        _eventDelayCollect = After(AdConfig.AdEventCollectDelayTime, () => HasEventDelayCollectAvailable = true);
    }

    private Tween After(float seconds, Action callback) => tweens.RealDelay(seconds, callback).TiedTo(lifetime);

    private void Send(string name, string place) => signals.SendAnalytics(name, ("placement", place));
}

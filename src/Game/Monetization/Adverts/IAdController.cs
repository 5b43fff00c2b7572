using R3;

namespace Keepshore.Game.Monetization.Adverts;

/// <summary>The one way to adverts. Each request names its place.</summary>
public interface IAdController
{
    /// <summary>Tells the place of each interstitial that is shown.</summary>
    Observable<string> OnShowInterstitial { get; }

    /// <summary>Tells the place of each rewarded advert that is shown.</summary>
    Observable<string> OnShowReward { get; }

    /// <summary>Tells the place of each rewarded advert that has ended, earned or not.</summary>
    Observable<string> OnShowRewardCompleteSuccess { get; }

    /// <summary>It is so long since the last advert that collecting may ask for one.</summary>
    bool HasEventDelayCollectAvailable { get; }

    AdConfig AdConfig { get; }

    /// <param name="onCloseCallback">Called in any case, at once if nothing is shown.</param>
    bool ShowInterstitial(string place, Action? onCloseCallback = null);

    bool IsRewardedAvailable(string place);

    /// <param name="onCloseCallback">Called once; true when the reward is earned.</param>
    void ShowRewarded(string place, Action<bool> onCloseCallback, bool skipDelay = false);

    bool CanActivateReward(string place);

    /// <summary>The place was offered to the player once more.</summary>
    void IncrementAdShowCount(string adPlacement);

    int GetAdShowCount(string adPlacement);

    /// <summary>No interstitial for a while, since the player is shown something new.</summary>
    void LockShowInterstitialAndAutoUnLock();

    /// <summary>Only those that come by time pass.</summary>
    void BlockShowInterstitial(bool value);
}

/// <summary>Asks for an advert between two things.</summary>
public readonly record struct SignalShowInterstitial(string Place);

namespace Keepshore.Game.Platform;

/// <summary>
/// Shows adverts. Each request names its place: the id of the offer or event in the game that leads to the advert, for the publisher
/// and the analytics.
/// </summary>
public interface IAdController
{
    /// <summary>Emits the place of each interstitial when it is requested from the publisher.</summary>
    Observable<string> OnShowInterstitial { get; }

    /// <summary>Emits the place of each rewarded advert when it starts.</summary>
    Observable<string> OnShowReward { get; }

    /// <summary>Whether an emptied pile requests a second interstitial, because enough time has passed since the last advert.</summary>
    bool HasEventDelayCollectAvailable { get; }

    /// <param name="onCloseCallback">Called when the game can go on, which is at once if nothing is shown.</param>
    /// <returns>False when no advert could be shown; true even while interstitials are suppressed.</returns>
    bool ShowInterstitial(string place, Action? onCloseCallback = null);

    bool IsRewardedAvailable(string place);

    /// <param name="onCloseCallback">Called once, with true when the reward was earned; never if the level ends before.</param>
    void ShowRewarded(string place, Action<bool> onCloseCallback);

    /// <summary>Counts that the place was offered to the player.</summary>
    void IncrementAdShowCount(string adPlacement);

    int GetAdShowCount(string adPlacement);

    /// <summary>Suppresses interstitials for a while, because the player is shown something new.</summary>
    void LockShowInterstitialAndAutoUnLock();

    /// <summary>Sets whether interstitials are suppressed. Those that appear after a time without adverts or without input are still shown.</summary>
    void BlockShowInterstitial(bool value);
}

/// <summary>Requests an interstitial: an advert between two activities, without a reward.</summary>
public readonly record struct SignalShowInterstitial(string Place);

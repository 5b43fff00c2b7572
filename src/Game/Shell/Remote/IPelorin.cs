namespace Keepshore.Game.Shell.Remote;

/// <summary>What the publisher does for the game: it counts what happens, speaks the player's language and may tune the game from afar.</summary>
public interface IPelorin
{
    /// <summary>Comes true a moment after the start; what is tracked before is lost.</summary>
    bool IsInitialized { get; }

    /// <summary>The publisher has a configuration for this game.</summary>
    bool HasGameConfig { get; }

    /// <summary>With the usual values where the publisher says nothing.</summary>
    PelorinGameConfig GameConfig { get; }

    /// <summary>The English name of the player's language, kept between runs.</summary>
    string Language { get; set; }

    /// <summary>The player has paid for a game without adverts; kept between runs.</summary>
    bool IsPremium { get; set; }

    /// <summary>The version of the publisher's own part.</summary>
    string BuildVersion { get; }

    /// <summary>Whether the player may take back his consent to adverts; none as long as nobody knows.</summary>
    bool? IsGdprApplicable { get; }

    void RevokeGdprConsent();

    /// <summary>An advert with a reward can be shown at this place now.</summary>
    bool IsRewardedAvailable(string place);

    /// <summary>Seconds until an advert with a reward can be shown again.</summary>
    int SecondsToRewarded { get; }

    /// <param name="close">Called once, with whether the reward is earned.</param>
    void ShowRewarded(string place, Action<bool> close);

    /// <summary>False when nothing could be shown.</summary>
    /// <param name="close">Called once.</param>
    bool ShowInterstitial(string place, Action close);

    bool HasLocalizedMessage(string key);

    /// <summary>The text in the player's language, in English if it has none there, or else the key.</summary>
    string GetLocalizedString(string key);

    void Track(PelorinCall call);
}

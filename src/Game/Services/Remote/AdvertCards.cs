using System.Globalization;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Storage;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Services.Remote;

/// <summary>
/// Short cards that stand in for adverts. Watching one costs nothing, so the player has to wait between two rewarded cards.
/// Otherwise he could get unlimited coins.
/// </summary>
public sealed class AdvertCards(ProjectObjects objects, IPelorin pelorin, Preferences preferences, TweenSystem tweens, Clock clock)
{
    /// <summary>Place of the card that testers request. It always appears.</summary>
    public const string TestPlace = "ad_interstitial_debug_test";

    private const string LastRewarded = "Adverts.LastRewarded";
    private const int CardSeconds = 2, CornerSeconds = 4, SecondsBetweenCorners = 900;

    private static readonly TimeSpan RewardedWait = TimeSpan.FromMinutes(4);

    /// <summary>Time of the last rewarded card. It is stored, so that a restart doesn't shorten the wait.</summary>
    private DateTime _lastRewarded = DateTime.TryParse(preferences.GetString(LastRewarded), CultureInfo.InvariantCulture,
        DateTimeStyles.RoundtripKind, out var last) ? last : default;

    /// <summary>Time of the last card in the corner. Starts with the launch of the game, so that none appears at once.</summary>
    private double _lastCorner = clock.Realtime;

    /// <summary>Time until the next rewarded card, in seconds. It never exceeds the usual wait, even if the player has set his clock back.</summary>
    public int SecondsToRewarded
    {
        get
        {
            var passed = clock.UtcNow - _lastRewarded;
            return passed >= TimeSpan.Zero && passed < RewardedWait ? (int)Math.Ceiling((RewardedWait - passed).TotalSeconds) : 0;
        }
    }

    /// <param name="close">Called once, with true, when the card was shown to its end.</param>
    public void ShowRewarded(Action<bool> close)
    {
        var card = objects.uiAdvertCard;
        card.ShowAnimation(null);
        tweens.Value(0, 1, CardSeconds, share => card.progress?.Value = share).Ease(Eases.Linear).InRealTime().TiedTo(card).Then(() =>
        {
            card.HideAnimation(null);
            // The wait starts with the reward, so a player who quits before that can get it at once next time.
            _lastRewarded = clock.UtcNow;
            preferences.Set(LastRewarded, _lastRewarded.ToString("O", CultureInfo.InvariantCulture));
            close(true);
        });
    }

    /// <summary>
    /// Shows a small card in the corner, which the player can ignore. Does nothing if the last one was shown recently, or if he has bought the removal of
    /// adverts.
    /// </summary>
    public void ShowInterstitial(string place)
    {
        if (place != TestPlace && (pelorin.IsPremium || clock.Realtime - _lastCorner < SecondsBetweenCorners))
            return;
        _lastCorner = clock.Realtime;
        var card = objects.uiAdvertCorner;
        card.ShowAnimation(null);
        tweens.RealDelay(CornerSeconds, () => card.HideAnimation(null)).TiedTo(card);
    }
}

/// <summary>A card that appears briefly in place of an advert. The rewarded one covers the game, the other one only a corner.</summary>
public sealed class UiAdvertCard : UiViewCanvasGroup
{
    /// <summary>Shows how much of the card's time has passed. Only the rewarded card has it.</summary>
    public Slider? progress { get; init; }
}

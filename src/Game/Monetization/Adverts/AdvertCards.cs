using System.Globalization;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Storage;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Shell.Composition;
using Keepshore.Game.Shell.Remote;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Monetization.Adverts;

/// <summary>
/// Friendly cards in place of adverts. They cost nothing, so their waits hold the game's balance: without them they would print coins.
/// </summary>
public sealed class AdvertCards(ProjectObjects objects, Interruptions interruptions, IPelorin pelorin, Preferences preferences, TweenSystem tweens, Clock clock)
{
    private const string LastRewarded = "Adverts.LastRewarded";
    private const int CardSeconds = 2, CornerSeconds = 4, CornerWait = 600;

    private static readonly TimeSpan RewardedWait = TimeSpan.FromMinutes(4);

    /// <summary>Also from an earlier run: nobody comes to the next one sooner by a restart.</summary>
    private DateTime _lastRewarded = DateTime.TryParse(preferences.GetString(LastRewarded), CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var last) ? last : default;

    /// <summary>Nobody is greeted with an advert.</summary>
    private double _lastCorner = clock.Realtime;

    /// <summary>Seconds until the next one may pay. Who has set his clock back does not wait longer for it.</summary>
    public int SecondsToRewarded
    {
        get
        {
            var passed = clock.UtcNow - _lastRewarded;
            return passed >= TimeSpan.Zero && passed < RewardedWait ? (int)Math.Ceiling((RewardedWait - passed).TotalSeconds) : 0;
        }
    }

    /// <param name="close">Called once, when the card has been seen to its end.</param>
    public void ShowRewarded(Action<bool> close)
    {
        var card = objects.uiAdvertCard;
        card.ShowAnimation(null);
        tweens.Value(0, 1, CardSeconds, share => card.progress?.Value = share).Ease(Eases.Linear).InRealTime().TiedTo(card).Then(() =>
        {
            card.HideAnimation(null);
            // The wait begins with the reward: whoever quits before it has lost neither.
            _lastRewarded = clock.UtcNow;
            preferences.Set(LastRewarded, _lastRewarded.ToString("O", CultureInfo.InvariantCulture));
            close(true);
        });
    }

    /// <summary>Never holds up the game: at most a small card in the corner now and then, and none for those who paid for peace.</summary>
    public void ShowInterstitial()
    {
        if (pelorin.IsPremium || clock.Realtime - _lastCorner < CornerWait || !interruptions.TryBegin())
            return;
        _lastCorner = clock.Realtime;
        var card = objects.uiAdvertCorner;
        card.ShowAnimation(null);
        tweens.RealDelay(CornerSeconds, () => card.HideAnimation(null)).TiedTo(card);
    }
}

/// <summary>Lies over the game for a moment and says that it stands for an advert.</summary>
public sealed class UiAdvertCard : UiViewCanvasGroup
{
    /// <summary>How much of it has been seen.</summary>
    public Slider? progress { get; init; }
}

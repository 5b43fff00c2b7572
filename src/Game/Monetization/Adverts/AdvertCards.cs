using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Shell.Composition;
using Keepshore.Game.Shell.Remote;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Monetization.Adverts;

/// <summary>
/// Friendly cards in place of adverts. They cost nothing, so their waits hold the game's balance: without them they would print coins.
/// </summary>
public sealed class AdvertCards(ProjectObjects objects, ISceneController scenes, IPelorin pelorin, TweenSystem tweens, Clock clock)
{
    private const int CardSeconds = 2, CornerSeconds = 4;

    private static readonly TimeSpan RewardedWait = TimeSpan.FromMinutes(4), CornerWait = TimeSpan.FromMinutes(10);

    private DateTime? _lastRewarded;

    /// <summary>Nobody is greeted with an advert.</summary>
    private DateTime _lastCorner = clock.UtcNow;

    /// <summary>Seconds until the next one may pay.</summary>
    public int SecondsToRewarded => _lastRewarded is { } last ? Left(last, RewardedWait) : 0;

    /// <param name="close">Called once, when the card has been seen to its end.</param>
    public void ShowRewarded(Action<bool> close)
    {
        _lastRewarded = clock.UtcNow;
        var card = objects.uiAdvertCard;
        card.ShowAnimation(null);
        tweens.Value(0, 1, CardSeconds, share => card.progress?.Value = share).Ease(Eases.Linear).InRealTime().TiedTo(card).Then(() =>
        {
            card.HideAnimation(null);
            close(true);
        });
    }

    /// <summary>Never holds up the game: at most a small card in the corner, and none in a fight or for those who paid for peace.</summary>
    public void ShowInterstitial()
    {
        if (pelorin.IsPremium || scenes.IsTravelLevel || Left(_lastCorner, CornerWait) > 0)
            return;
        _lastCorner = clock.UtcNow;
        var card = objects.uiAdvertCorner;
        card.ShowAnimation(null);
        tweens.RealDelay(CornerSeconds, () => card.HideAnimation(null)).TiedTo(card);
    }

    /// <summary>Who has set his clock back does not wait longer for it.</summary>
    private int Left(DateTime last, TimeSpan wait)
    {
        var passed = clock.UtcNow - last;
        return passed < TimeSpan.Zero || passed >= wait ? 0 : (int)Math.Ceiling((wait - passed).TotalSeconds);
    }
}

/// <summary>Lies over the game for a moment and says that it stands for an advert.</summary>
public sealed class UiAdvertCard : UiViewCanvasGroup
{
    /// <summary>How much of it has been seen.</summary>
    public Slider? progress { get; init; }
}

using Keepshore.Engine.Composition;
using Keepshore.Engine.Timing;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;
using R3;

namespace Keepshore.Playtest.Records;

/// <summary>Records when adverts and offers open by themselves, and finds those that disturb the player.</summary>
public sealed class Intrusions
{
    /// <summary>Playing time without interruptions at the start, and minimum time between two of them, in seconds.</summary>
    private const int QuietStart = 600, MinPause = 120;

    private readonly List<Intrusion> _seen = [];

    /// <param name="played">Time that the player has already played, in seconds.</param>
    public Intrusions(IServices services, Clock clock, double played = 0)
    {
        var scenes = services.Get<ISceneController>();
        services.Get<SignalBus>().GetStream<SignalWindowOpen>().Subscribe(opened =>
        {
            string? what = opened.UiViewCanvasGroup switch
            {
                UiOfferPopupContainerView { OfferView.Offer: { IsNew: true, Guid.Value: var id } } => id,
                // The large card has a bar. It is for rewarded adverts, which the player has requested.
                UiAdvertCard { progress: null } => "advert",
                _ => null,
            };
            if (what is not null)
                _seen.Add(new Intrusion(what, played + clock.Realtime, scenes.IsTravelLevel));
        });
    }

    public IReadOnlyList<Intrusion> Seen => _seen;

    /// <summary>Returns the interruptions on a journey or within two minutes of the previous one, and the first one if it comes in the first ten minutes.</summary>
    public IEnumerable<string> FindFaults()
    {
        // An imaginary interruption, after which the minimum time ends together with the quiet start.
        double last = QuietStart - MinPause;
        foreach (var intrusion in _seen)
        {
            if (intrusion.IsOnJourney || intrusion.Second - last < MinPause)
                yield return $"{intrusion}";
            last = intrusion.Second;
        }
    }
}

/// <param name="Second">Time that the player had played, in seconds.</param>
public sealed record Intrusion(string What, double Second, bool IsOnJourney);

using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;
using R3;

namespace Keepshore.Game.Debug.Scripts;

/// <summary>Writes down when an advert or an offer opens by itself, and finds those that came at a bad time.</summary>
public sealed class Intrusions
{
    private const int First = 600, Pause = 120;

    private readonly List<Intrusion> _seen = [];

    /// <param name="played">Seconds that the player has played before.</param>
    public Intrusions(IServices services, Clock clock, double played = 0)
    {
        var scenes = services.Get<ISceneController>();
        services.Get<SignalBus>().GetStream<SignalWindowOpen>().Subscribe(opened =>
        {
            string? what = opened.UiViewCanvasGroup switch
            {
                UiOfferPopupContainerView { offer.Offer: { IsNew: true, Guid.Value: var id } } => id,
                // The large card has a bar, and the player has asked for it.
                UiAdvertCard { progress: null } => "card",
                _ => null,
            };
            if (what is not null)
                _seen.Add(new Intrusion(what, played + clock.Realtime, scenes.IsTravelLevel));
        });
    }

    public IReadOnlyList<Intrusion> Seen => _seen;

    /// <summary>None may come in the first ten minutes, in a fight, or within two minutes of another one.</summary>
    public IEnumerable<string> FindFaults()
    {
        double last = First - Pause;
        foreach (var intrusion in _seen)
        {
            if (intrusion.IsAbroad || intrusion.Second - last < Pause)
                yield return $"{intrusion}";
            last = intrusion.Second;
        }
    }
}

/// <param name="IsAbroad">Where there is a fight.</param>
public sealed record Intrusion(string What, double Second, bool IsAbroad);

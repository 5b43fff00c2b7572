using Keepshore.Engine.Composition;
using Keepshore.Engine.Timing;
using Keepshore.Game.Buildings.Presentations;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Ui;
using R3;

namespace Keepshore.Playtest.Records;

/// <summary>Records which windows open by themselves.</summary>
public sealed class Intrusions
{
    /// <summary>Time within which a window counts as coming soon after another one, in seconds.</summary>
    private const int ShortPause = 120;

    private const string NewLevel = "new level";

    private readonly List<Intrusion> _all = [];

    /// <param name="played">Time that the player has already played, in seconds.</param>
    public Intrusions(IServices services, Clock clock, double played = 0)
    {
        services.Get<SignalBus>().GetStream<SignalWindowOpen>().Subscribe(opened =>
        {
            var (what, wantsSomething) = opened.UiViewCanvasGroup switch
            {
                UiOfferPopupContainerView { OfferView.Offer: { IsNew: true, Guid.Value: var id } } => (id, true),
                // The large card has a bar. It is for rewarded adverts, which the player has requested.
                UiAdvertCard { progress: null } => ("advert", true),
                UiLevelUpView => (NewLevel, false),
                UiBuildingAccentView => ("page of a building", false),
                UiNewFeatureView => ("new feature", false),
                _ => ("", false),
            };
            if (what.Length > 0)
                _all.Add(new Intrusion(what, played + clock.Realtime, wantsSomething));
        });
    }

    /// <summary>The adverts and offers.</summary>
    public IReadOnlyList<Intrusion> Seen => [.. _all.Where(static intrusion => intrusion.WantsSomething)];

    /// <summary>
    /// Returns how many windows of each kind have opened until a time, and those that came soon after another one. New levels don't count, since their
    /// rewards never wait.
    /// </summary>
    /// <param name="end">In seconds of playing time.</param>
    public string Count(double end)
    {
        Intrusion[] all = [.. _all.Where(intrusion => intrusion.Second < end)];
        var kinds = all.CountBy(static intrusion => intrusion.What).Select(static kind => $"{kind.Value} × {kind.Key}");
        string[] close =
        [
            .. all.Zip(all.Skip(1)).Where(static pair => pair.Second.Second - pair.First.Second < ShortPause
                && (pair.First.What, pair.Second.What) is not (NewLevel, NewLevel))
                .Select(static pair => $"{pair.First.What}, then {pair.Second.What} after {pair.Second.Second - pair.First.Second:0} s"),
        ];
        string pairs = string.Concat(close.Select(static pair => $"\n  {pair}"));
        return $"{all.Length}: {string.Join(", ", kinds)}; within two minutes of each other: {close.Length}{pairs}";
    }
}

/// <param name="Second">Time that the player had played, in seconds.</param>
/// <param name="WantsSomething">Whether it is an advert or an offer.</param>
public sealed record Intrusion(string What, double Second, bool WantsSomething);

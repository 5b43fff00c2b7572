using Keepshore.Engine.Composition;
using Keepshore.Engine.Timing;
using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Ui;
using R3;

namespace Keepshore.Bench;

/// <summary>Records which windows open by themselves, and how soon one follows another.</summary>
internal sealed class Intrusions
{
    /// <summary>Time within which a window counts as coming soon after another one, in seconds.</summary>
    public const int ShortPause = 15;

    private readonly List<(string What, double Second)> _all = [];

    /// <param name="played">Time that the player has already played, in seconds.</param>
    public Intrusions(IServices services, Clock clock, double played = 0)
    {
        services.Get<SignalBus>().GetStream<SignalWindowOpen>().Subscribe(opened =>
        {
            string what = opened.UiViewCanvasGroup switch
            {
                UiOfferPopupContainerView { OfferView.Offer: { IsNew: true, Guid.Value: var id } } => id,
                // The large card has a bar. It is for rewarded adverts, which the player has requested.
                UiAdvertCard { progress: null } => "advert",
                UiLevelUpView => "new level",
                UiBuildingAccentView => "page of a building",
                UiNewFeatureView => "new feature",
                _ => "",
            };
            if (what.Length > 0)
                _all.Add((what, played + clock.Realtime));
        });
    }

    /// <summary>Returns how many windows of each kind have opened until a time, and those that came soon after another one.</summary>
    /// <param name="end">In seconds of playing time.</param>
    public string Count(double end)
    {
        var all = _all.FindAll(window => window.Second < end);
        var kinds = all.CountBy(static window => window.What).Select(static kind => $"{kind.Value} × {kind.Key}");
        string[] close =
        [
            .. all.Zip(all.Skip(1)).Where(static pair => pair.Second.Second - pair.First.Second < ShortPause)
                .Select(static pair => $"{pair.First.What}, then {pair.Second.What} after {pair.Second.Second - pair.First.Second:0} s, at minute "
                    + $"{pair.Second.Second / 60:0}"),
        ];
        string pairs = string.Concat(close.Select(static pair => $"\n  {pair}"));
        return $"{all.Count}: {string.Join(", ", kinds)}; within {ShortPause} seconds of each other: {close.Length}{pairs}";
    }
}

using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Shell.Utilities;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>Stands over something that has a gift: what it is and what it costs, or how long it takes until the next.</summary>
public sealed class UiRewardedResourcesView : UiView
{
    public required Image icon { get; init; }

    public required Label text { get; init; }

    public required UiPaymentView payment { get; init; }

    /// <summary>Lies over all of it, where a press is enough to take the gift.</summary>
    public required Button button { get; init; }

    public void Offer(string words, Claims claims, string place)
    {
        text.Text = words;
        payment.Object.IsActive = true;
        payment.Show(claims, place);
    }

    public void Count(long seconds)
    {
        text.Text = TimeUtils.ToHmsString(seconds);
        payment.Object.IsActive = false;
    }
}

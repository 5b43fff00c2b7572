using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>A sign at a building with a reward. It shows a hero who is near the reward and its price, or how long a hired carrier still works.</summary>
public sealed class UiRewardedResourcesView : UiView
{
    public required Image icon { get; init; }
    public required Label text { get; init; }
    public required UiPaymentView payment { get; init; }

    /// <summary>As large as the sign. It is hidden unless the reward is taken with a press.</summary>
    public required Button button { get; init; }

    /// <summary>How much of the hired time has passed; null at posts that hire nobody.</summary>
    public Slider? iconProgressBarTimer { get; init; }

    public void ShowOffer(string caption, Claims claims, string place)
    {
        text.Text = caption;
        button.IsInteractable = payment.Object.IsActive = true;
        payment.Show(claims, place);
        iconProgressBarTimer?.Object.IsActive = false;
    }

    /// <param name="passed">Part of the time that has passed.</param>
    public void ShowTimeLeft(long seconds, float passed)
    {
        text.Text = TimeUtils.ToHmsString(seconds);
        button.IsInteractable = payment.Object.IsActive = false;
        iconProgressBarTimer?.Object.IsActive = true;
        iconProgressBarTimer?.Value = passed;
    }
}

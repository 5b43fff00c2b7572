using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Economy.Adverts;

/// <summary>A larger reward than the plain one, with a button for a ticket and one for an advert in the same place.</summary>
public sealed class UiLargerRewardView : UiView
{
    public required ButtonRewardSmart buttonReward { get; init; }
    public required Button buttonTickets { get; init; }

    /// <summary>Captions of both buttons.</summary>
    public required IReadOnlyList<Label> captions { get; init; }

    public required UiCurrencyViewBase currencyView { get; init; }

    public void Draw(Picture? picture, long amount, string caption)
    {
        currencyView.Draw(picture, amount);
        foreach (var label in captions)
            label.Text = caption;
    }

    protected override void OnCreated()
    {
        foreach (var button in (Button[])[buttonReward.Button, buttonTickets])
        {
            var star = button.Object.Require<UiHelper>();
            button.Clicked.Subscribe(_ =>
            {
                star.DeactivateAndActivate();
                star.PlayFeedback();
            }).TiedTo(this);
        }
    }
}

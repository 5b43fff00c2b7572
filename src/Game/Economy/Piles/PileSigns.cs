using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Economy.Piles;

/// <summary>Shows on the ground how much lies on a pile.</summary>
public sealed class CanvasCollect(UiCurrencyView view) : CanvasTriggerZone
{
    public void Draw(long units, long most)
    {
        // A better building holds more.
        SetProgress(most > 0 ? (float)units / most : 0);
        if (view.Amount == units && units > 0)
            return;
        view.SetAmount(units);
        view.Redraw(units);
        view.textAmount.Object.IsActive = units > 0;
    }
}

/// <summary>Says over a pile that no more fits.</summary>
public sealed class UiBuildingFullWarningView : UiView;

using Keepshore.Engine.Canvases;

namespace Keepshore.Game.Ui.Widgets;

/// <summary>The sign of a currency and a short number.</summary>
public class UiCurrencyViewBase : UiView
{
    public required Label textAmount;
    public required Image icon;
}

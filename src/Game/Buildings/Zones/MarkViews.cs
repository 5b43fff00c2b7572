using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>The sign over a construction site: the remaining time, a button to shorten it, and a button to claim the result.</summary>
public sealed class UiTimerBuildingView : UiTimerView
{
    public required Button buttonSpeedup { get; init; }
    public required Button buttonClaim { get; init; }
}

/// <summary>Help over a zone, shown while the hero is near.</summary>
public sealed class ZoneHelp : UiView
{
    public required UiCanvasResourcesMarketInfoItem marketInfo { get; init; }
    public required UiCanvasResourcesButtonRwItem resourcesButton { get; init; }
}

/// <summary>Offers some of a missing currency.</summary>
public sealed class UiCanvasResourcesButtonRwItem : UiView
{
    public required Button button { get; init; }
    public required UiCurrencyView uiCurrencyView { get; init; }

    /// <summary>Shows what the player gives for the currency.</summary>
    public required UiPaymentView payment { get; init; }
}

/// <summary>Shows a good that the player can get only at the market. A press moves the camera there.</summary>
public sealed class UiCanvasResourcesMarketInfoItem : UiView
{
    public required Button button { get; init; }
    public required Image icon { get; init; }
}

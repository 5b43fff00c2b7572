using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>Shows what is left to pay.</summary>
public sealed class CanvasBuild(UiCollection<UiCurrencyView> collectionCurrencyView) : CanvasTriggerZone
{
    public UiCollection<UiCurrencyView> CollectionCurrencyView => collectionCurrencyView;

    /// <summary>The prices by the ids of their currencies.</summary>
    public Dictionary<string, UiCurrencyView> Currencies { get; } = [];
}

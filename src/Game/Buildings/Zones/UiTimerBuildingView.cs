using Keepshore.Engine.Canvases.Widgets;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>Stands over a building site: how long it takes, a way to shorten it, and the button that ends it.</summary>
public sealed class UiTimerBuildingView : UiTimerView
{
    public required Button buttonSpeedup { get; init; }

    public required Button buttonClaim { get; init; }
}

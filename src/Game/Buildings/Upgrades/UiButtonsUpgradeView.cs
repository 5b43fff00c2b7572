using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Buildings.Upgrades;

/// <summary>What a next level costs, what it changes, and the button that buys it.</summary>
public sealed class UiButtonsUpgradeView : UiViewCanvasGroup
{
    public required Button buttonUpgrade { get; init; }

    public required UiCurrencyViewBase currencyView { get; init; }

    public required Label statCaption { get; init; }

    public required Label statCurrent { get; init; }

    public required Label statNext { get; init; }

    /// <summary>Covers the button while the building must wait.</summary>
    public required SceneObject maxLevelObject { get; init; }

    /// <summary>The level that another building has to reach.</summary>
    public required Label textLevelNumber { get; init; }
}

using Keepshore.Engine.Canvases;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Progression;

/// <summary>One thing that a level opens.</summary>
public sealed class UiLevelUpUnlockedGenericUpgradeItem : UiView
{
    public required Image icon { get; init; }

    public required Label textCaption { get; init; }
}

using Keepshore.Engine.Canvases;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Visuals.Flying;

/// <summary>One icon on its way over the screen, with or without a number.</summary>
public sealed class UiFxItemView : UiView
{
    public required Group Body { get; init; }

    public required Image ImageIcon { get; init; }

    public required Label TextAmount { get; init; }
}

using Keepshore.Engine.Canvases.Widgets;

namespace Keepshore.Game.Ui.Handlers;

/// <summary>A view that a press beside it hides.</summary>
public interface IClosableBackgroundView
{
    Button? CloseBackgroundBtn { get; }
}

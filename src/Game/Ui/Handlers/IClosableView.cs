using Keepshore.Engine.Canvases.Widgets;

namespace Keepshore.Game.Ui.Handlers;

/// <summary>A view that its close button hides.</summary>
public interface IClosableView
{
    Button? CloseBtn { get; }
}

using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>Covers the screen from the start of the program until the first level stands.</summary>
public sealed class UiLoadingView : UiView
{
    public required Button buttonSupport;
}

using Keepshore.Engine.Canvases;

namespace Keepshore.Game.Ui;

/// <summary>A bubble that floats over a bot or a building.</summary>
public class UiViewCanvasParent : UiView
{
    /// <summary>The canvas under which it was put.</summary>
    public Canvas? Canvas { get; set; }
}

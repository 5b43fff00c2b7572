namespace Keepshore.Engine.Canvases.Widgets;

/// <summary>A widget that is only clicked.</summary>
public sealed class Button : Widget
{
    public Button() => GreysOut = true;
}

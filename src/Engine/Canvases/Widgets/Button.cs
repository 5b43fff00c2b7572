namespace Keepshore.Engine.Canvases.Widgets;

/// <summary>Something to click.</summary>
public sealed class Button : Widget
{
    public Button() => GreysOut = true;
}

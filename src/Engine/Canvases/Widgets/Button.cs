namespace Keepshore.Engine.Canvases.Widgets;

/// <summary>A widget without a value of its own.</summary>
public sealed class Button : Widget
{
    public Button() => GreysOut = true;
}

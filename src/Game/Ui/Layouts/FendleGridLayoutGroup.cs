using Keepshore.Engine.Canvases.Layouts;

namespace Keepshore.Game.Ui.Layouts;

/// <summary>A grid whose incomplete last line is aligned by itself.</summary>
public class FendleGridLayoutGroup : Grid
{
    public FendleGridLayoutGroup() => AlignsLastLine = true;
}

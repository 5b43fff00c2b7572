using Keepshore.Engine.Canvases;

namespace Keepshore.Game.Ui.Canvases;

/// <summary>Hands out one canvas of the level.</summary>
public interface ICanvasProvider
{
    string Name { get; }

    Canvas Canvas { get; }
}

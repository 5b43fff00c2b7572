using System.Numerics;

namespace Keepshore.Engine.Canvases.Presses;

/// <summary>Something that follows the pointer: a list, a slider.</summary>
internal interface IDragged
{
    /// <summary>Whether a press that begins to move this way is meant for it.</summary>
    bool Follows(Vector2 way);

    void BeginDrag(Press press);

    void Drag(Press press);

    void EndDrag(Press press);
}

using System.Numerics;

namespace Keepshore.Engine.Input;

/// <summary>A finger, or the mouse, which counts as one.</summary>
/// <param name="Id"><see cref="Mouse"/>, or a finger's, which it keeps while it touches.</param>
/// <param name="Position">In pixels from the lower left corner of the window, y up.</param>
/// <param name="WentDown">It was pressed since the last step, even if it is up again by now.</param>
public readonly record struct PointerState(int Id, Vector2 Position, bool IsDown, bool WentDown = false)
{
    /// <summary>The mouse's id.</summary>
    public const int Mouse = 0;
}

using System.Numerics;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Canvases.Presses;

/// <summary>A finger or the mouse button, from the moment it goes down until it is lifted.</summary>
public sealed class Press
{
    private readonly CanvasSystem _canvases;

    internal Press(CanvasSystem canvases, int pointer, Vector2 start)
    {
        _canvases = canvases;
        Pointer = pointer;
        Start = Position = start;
        Target = canvases.Hit(start);
        Widget = Target?.FindAbove<Widget>();
    }

    public int Pointer { get; }

    /// <summary>In pixels on the screen.</summary>
    public Vector2 Start { get; }

    public Vector2 Position { get; internal set; }

    /// <summary>Seconds since it went down.</summary>
    public float Seconds { get; internal set; }

    /// <summary>The object on which it began. Null if it hit no canvas, or began on one in the world and now steers the hero.</summary>
    public SceneObject? Target { get; private set; }

    /// <summary>The widget to which the target belongs.</summary>
    public Widget? Widget { get; private set; }

    /// <summary>Whether it drags something, such as a list. It is no longer a click then.</summary>
    public bool IsDrag => Dragged is not null;

    internal IDragged? Dragged { get; set; }

    /// <summary>Whether the widget was told of the press and still has to be told of the release.</summary>
    internal bool IsReported { get; set; }

    /// <summary>Releases the widget and continues as a press that hit no canvas.</summary>
    internal void Detach()
    {
        if (IsReported && Widget is { IsGone: false })
            Widget.Release(this);
        Target = null;
        Widget = null;
        IsReported = false;
    }

    /// <summary>Returns the position of the pointer in the space of a rect, whose origin is its pivot.</summary>
    public Vector2 PositionIn(Rect rect) => _canvases.ToLocal(rect, Position);

    /// <summary>Returns where the press began, in the same space.</summary>
    public Vector2 StartIn(Rect rect) => _canvases.ToLocal(rect, Start);
}

/// <summary>Something that can be dragged: a list, a slider.</summary>
internal interface IDragged
{
    /// <summary>Whether a drag in this direction is meant for it.</summary>
    bool Follows(Vector2 direction);

    void BeginDrag(Press press);

    void Drag(Press press);

    void EndDrag(Press press);
}

/// <summary>A widget that receives all keys while it is selected.</summary>
internal interface ITyped
{
    /// <summary>Called in each step. Returns false when the player has finished typing.</summary>
    bool Type(InputFrame frame);
}

using System.Numerics;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Input;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Canvases.Presses;

/// <summary>A finger or the mouse from the moment it goes down until it is lifted.</summary>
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

    /// <summary>On the screen, in pixels.</summary>
    public Vector2 Start { get; }

    public Vector2 Position { get; internal set; }

    /// <summary>How long it has been down.</summary>
    public float Seconds { get; internal set; }

    /// <summary>What it went down on; none when it hit no canvas, or has moved on from a sign in the world.</summary>
    public SceneObject? Target { get; private set; }

    /// <summary>The widget that the target belongs to.</summary>
    public Widget? Widget { get; private set; }

    /// <summary>Moves a list or the like; it will be no click any more.</summary>
    public bool IsDrag => Dragged is not null;

    internal IDragged? Dragged { get; set; }

    /// <summary>The widget has heard of it and waits for the release.</summary>
    internal bool IsTold { get; set; }

    /// <summary>It is as if nothing had been there.</summary>
    internal void MoveOn()
    {
        if (IsTold && Widget is { IsGone: false })
            Widget.Release(this);
        (Target, Widget, IsTold) = (null, null, false);
    }

    /// <summary>The pointer's place in a rect, round its pivot.</summary>
    public Vector2 In(Rect rect) => _canvases.ToLocal(rect, Position);
}

/// <summary>Something that follows the pointer: a list, a slider.</summary>
internal interface IDragged
{
    /// <summary>Whether a press that begins to move this way is meant for it.</summary>
    bool Follows(Vector2 way);

    void BeginDrag(Press press);

    void Drag(Press press);

    void EndDrag(Press press);
}

/// <summary>A widget that gets the keyboard for itself while it is selected.</summary>
internal interface ITyped
{
    /// <summary>Called in each step; false once it is done with typing.</summary>
    bool Type(InputFrame frame);
}

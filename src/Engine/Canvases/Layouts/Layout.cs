using System.Numerics;
using System.Runtime.InteropServices;

namespace Keepshore.Engine.Canvases.Layouts;

/// <summary>Arranges the children of its object.</summary>
public abstract class Layout : Element, ISized
{
    private readonly List<Rect> _items = [];

    /// <summary>Empty space along the edges.</summary>
    public Edges Padding { get; set => Relayout(ref field, value); }

    /// <summary>Position of the block of children inside the padding: (0, 0) is the lower left corner, (1, 1) the upper right one.</summary>
    public Vector2 Align { get; set => Relayout(ref field, value); } = new(.5f);

    /// <summary>The live children that take part, in order.</summary>
    protected ReadOnlySpan<Rect> Items => CollectionsMarshal.AsSpan(_items);

    /// <summary>The size inside the padding.</summary>
    protected Vector2 Room => Vector2.Max(Rect.LaidOutSize - new Vector2(Padding.Width, Padding.Height), Vector2.Zero);

    float ISized.Preferred(Axis axis)
    {
        Collect();
        OnLayout(axis);
        return Preferred(axis);
    }

    internal void ArrangeItems(Axis axis)
    {
        Collect();
        OnLayout(axis);
        Arrange(axis);
    }

    /// <summary>Called before the children are measured or placed: the last moment to set sizes that depend on their number.</summary>
    protected virtual void OnLayout(Axis axis)
    {
    }

    /// <summary>Returns the size that fits the children, padding included.</summary>
    protected abstract float Preferred(Axis axis);

    /// <summary>Calls <see cref="Put"/> for every item.</summary>
    protected abstract void Arrange(Axis axis);

    /// <param name="start">Distance from the left edge, or from the upper one.</param>
    protected static void Put(Rect item, Axis axis, float start, float size) => item.Put(axis, start, size);

    protected float PaddingOf(Axis axis) => axis == Axis.X ? Padding.Width : Padding.Height;

    /// <summary>Returns the distance of a block from the left or upper edge, according to <see cref="Align"/>.</summary>
    protected float StartOf(float block, Axis axis)
        => axis == Axis.X
            ? Padding.Left + (Room.X - block) * Align.X
            : Padding.Top + (Room.Y - block) * (1 - Align.Y);

    private void Collect()
    {
        _items.Clear();
        var children = Object.Children;
        for (int i = 0; i < children.Count; i++)
        {
            if (children[i].Rect is { IsLive: true, IgnoresLayout: false } rect)
                _items.Add(rect);
        }
    }
}

/// <summary>A component that knows its preferred size.</summary>
public interface ISized
{
    float Preferred(Axis axis);
}

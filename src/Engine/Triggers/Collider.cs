using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Triggers;

/// <summary>A shape that follows its object.</summary>
public abstract class Collider(Shape shape) : Component
{
    private const int Unknown = -1;

    private PlacedShape _placed;
    private int _version = Unknown;

    public Shape Shape
    {
        get;
        set
        {
            field = value;
            MarkMoved();
        }
    } = shape;

    public string Tag => Object.Tag;

    /// <summary>The shape at its current place in the world.</summary>
    public ref readonly PlacedShape Placed
    {
        get
        {
            Refresh();
            return ref _placed;
        }
    }

    /// <summary>The grid cells in which the shape is registered.</summary>
    internal CellRange Cells { get; set; } = CellRange.None;

    /// <summary>Whether it has moved since the triggers last compared it with others.</summary>
    internal bool HasMoved { get; set; }

    /// <summary>Number of the last search that found it.</summary>
    internal int LastSearch { get; set; }

    /// <summary>Updates the placed shape from the object's transform.</summary>
    internal void Refresh()
    {
        var transform = Transform;
        if (transform.Version == _version)
            return;
        _placed = Shape.At(transform);
        _version = transform.Version;
        HasMoved = true;
    }

    /// <summary>Makes the next refresh count as a move. Called when it gets another shape, and when it is switched on, since its moves weren't
    /// followed while it was off.</summary>
    internal void MarkMoved() => _version = Unknown;
}

using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Triggers;

/// <summary>A shape that moves, turns and grows with its object.</summary>
public abstract class Collider(Shape shape) : Component
{
    private const int Unknown = -1;

    private PlacedShape _placed;
    private int _version = Unknown;

    public Shape Shape => shape;

    public string Tag => Object.Tag;

    /// <summary>Where the shape stands at this moment.</summary>
    public ref readonly PlacedShape Placed
    {
        get
        {
            Refresh();
            return ref _placed;
        }
    }

    /// <summary>The cells in which the shape is filed.</summary>
    internal CellRange Cells { get; set; } = CellRange.None;

    /// <summary>Moved since the last step of the triggers.</summary>
    internal bool HasMoved { get; set; }

    /// <summary>The last search that met this one.</summary>
    internal int SeenBy { get; set; }

    /// <summary>Brings the placed shape in line with its object.</summary>
    internal void Refresh()
    {
        var place = Transform;
        if (place.Version == _version)
            return;
        _placed = shape.At(place);
        _version = place.Version;
        HasMoved = true;
    }

    /// <summary>Counts as moved again, since it was away.</summary>
    internal void Return() => _version = Unknown;
}

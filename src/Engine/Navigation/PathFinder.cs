using System.Numerics;

namespace Keepshore.Engine.Navigation;

/// <summary>Finds ways over the ground of some areas, and keeps a distance field for each end that is asked for often.</summary>
internal sealed class PathFinder(uint areas)
{
    private const int MostFields = 48;

    private readonly Dictionary<int, DistanceField> _fields = [];
    private readonly Stack<DistanceField> _spare = new();
    private long _uses;

    public uint Areas => areas;

    public GroundMap Map { get; } = new();

    /// <summary>Grows by one for each grid point that a search had to visit.</summary>
    public long Work { get; private set; }

    /// <summary>After the ground has changed.</summary>
    public void Forget()
    {
        foreach (var field in _fields.Values)
            _spare.Push(field);
        _fields.Clear();
    }

    /// <summary>Fills in the corners of the shortest way, both ends included.</summary>
    public bool Find(Vector2 from, Vector2 to, List<Vector2> corners)
    {
        corners.Clear();
        if (Map.RoomAt(from) < 0 || Map.RoomAt(to) < 0)
            return false;
        corners.Add(from);
        if (!Map.Sees(from, to))
        {
            int start = Map.PointNear(from);
            int end = Map.PointNear(to);
            if (start < 0 || end < 0 || Map.RegionOf(start) != Map.RegionOf(end))
            {
                corners.Clear();
                return false;
            }
            var field = FieldTo(end);
            int before = field.Settled;
            for (int point = start; point != end; point = field.Next(point))
                Append(Map.PlaceOf(point), corners);
            Work += field.Settled - before;
        }
        Append(to, corners);
        return true;
    }

    /// <summary>Adds a corner and drops those before it that have become needless.</summary>
    private void Append(Vector2 corner, List<Vector2> corners)
    {
        while (corners.Count > 1 && Map.Sees(corners[^2], corner))
            corners.RemoveAt(corners.Count - 1);
        corners.Add(corner);
    }

    private DistanceField FieldTo(int end)
    {
        if (!_fields.TryGetValue(end, out var field))
        {
            if (_fields.Count == MostFields)
                DropOldest();
            if (!_spare.TryPop(out field))
                field = new DistanceField();
            field.Begin(Map, end);
            _fields.Add(end, field);
        }
        field.LastUse = ++_uses;
        return field;
    }

    private void DropOldest()
    {
        int oldest = -1;
        long lastUse = long.MaxValue;
        foreach (var (end, field) in _fields)
        {
            if (field.LastUse >= lastUse)
                continue;
            lastUse = field.LastUse;
            oldest = end;
        }
        _fields.Remove(oldest, out var dropped);
        _spare.Push(dropped!);
    }
}

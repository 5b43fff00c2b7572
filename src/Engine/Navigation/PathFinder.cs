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

    /// <summary>The length of the shortest way between two places on the ground.</summary>
    public float? Length(Vector2 from, Vector2 to)
    {
        if (Map.Sees(from, to))
            return Vector2.Distance(from, to);
        if (!AreJoined(from, to, out int start, out int end))
            return null;
        return Measure(FieldTo(to, end), start) + Vector2.Distance(from, Map.PlaceOf(start));
    }

    /// <summary>Fills in the corners of the shortest way between two places on the ground, both included.</summary>
    public bool Find(Vector2 from, Vector2 to, List<Vector2> corners)
    {
        corners.Clear();
        if (Map.Sees(from, to))
        {
            corners.Add(from);
            corners.Add(to);
            return true;
        }
        if (!AreJoined(from, to, out int point, out int end))
            return false;
        var field = FieldTo(to, end);
        Measure(field, point);
        corners.Add(from);
        for (int last = -1; point != last; point = field.Next(point))
        {
            last = point;
            Append(Map.PlaceOf(point), corners);
        }
        Append(to, corners);
        return true;
    }

    private bool AreJoined(Vector2 from, Vector2 to, out int start, out int end)
    {
        start = Map.PointNear(from);
        end = Map.PointNear(to);
        return start >= 0 && end >= 0 && Map.RegionOf(start) == Map.RegionOf(end);
    }

    private float Measure(DistanceField field, int point)
    {
        int before = field.Settled;
        float length = field.From(point);
        Work += field.Settled - before;
        return length;
    }

    /// <summary>Adds a corner and drops those before it that have become needless.</summary>
    private void Append(Vector2 corner, List<Vector2> corners)
    {
        while (corners.Count > 1 && Map.Sees(corners[^2], corner))
            corners.RemoveAt(corners.Count - 1);
        corners.Add(corner);
    }

    private DistanceField FieldTo(Vector2 place, int end)
    {
        if (!_fields.TryGetValue(end, out var field))
        {
            if (_fields.Count == MostFields)
                DropOldest();
            if (!_spare.TryPop(out field))
                field = new DistanceField();
            field.Begin(Map, place, end);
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

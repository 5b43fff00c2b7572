using System.Numerics;
using Keepshore.Engine.Triggers;

namespace Keepshore.Engine.Navigation;

/// <summary>Finds paths over the ground of some areas, and keeps their distance fields for later paths to the same ends.</summary>
internal sealed class PathFinder(uint areas)
{
    private const int MaxFields = 64;

    /// <summary>Maximum number of grid points that length queries may visit in one step.</summary>
    private const int MaxLengthWork = 12000;

    private readonly Stack<DistanceField> _spare = new();
    private Dictionary<int, DistanceField> _fields = [];
    private Dictionary<int, DistanceField> _fieldsBefore = [];
    private long _lengthWorkLeft = MaxLengthWork;

    /// <summary>Worth of the field that was dropped last. A field that is used gets its own cost on top of this, so that unused ones fall behind.</summary>
    private long _droppedWorth;

    public uint Areas => areas;
    public GroundMap Map { get; } = new();

    /// <summary>Number of grid points that searches have visited so far.</summary>
    public long Work { get; private set; }

    /// <summary>Takes over changed ground. If only obstacles have changed, the old lengths are used until new ones are measured.</summary>
    public void Rebuild(Ground? ground, List<PlacedShape> obstacles)
    {
        Clear(_fieldsBefore);
        (_fields, _fieldsBefore) = (_fieldsBefore, _fields);
        if (ground is null || !Map.Rebuild(ground, areas, obstacles))
            Clear(_fieldsBefore);
    }

    public void BeginStep() => _lengthWorkLeft = MaxLengthWork;

    public bool HasPath(Vector2 from, Vector2 to) => Map.Sees(from, to) || AreJoined(from, to, out _, out _);

    /// <summary>
    /// Returns the length of the shortest path between two places on the ground, or null if there is none. Once the queries of a step have
    /// visited too many grid points, a path that is not measured yet gets its length before the last change of the ground, or the straight
    /// distance. A query in a later step continues the measurement.
    /// </summary>
    public float? Length(Vector2 from, Vector2 to)
    {
        float straight = Vector2.Distance(from, to);
        if (Map.Sees(from, to))
            return straight;
        if (!AreJoined(from, to, out int start, out int end))
            return null;
        long before = Work;
        var length = Measure(start, to, end, _lengthWorkLeft) ?? _fieldsBefore.GetValueOrDefault(end)?.From(start, maxVisits: 0);
        _lengthWorkLeft -= Work - before;
        return length + Vector2.Distance(from, Map.PlaceOf(start)) ?? straight;
    }

    /// <summary>Measures the ground for a path between two places. Returns false if that needs more visits than allowed; the next call continues.</summary>
    public bool Prepare(Vector2 from, Vector2 to, long maxVisits)
        => Map.Sees(from, to) || !AreJoined(from, to, out int start, out int end) || Measure(start, to, end, maxVisits) is not null;

    /// <summary>Writes the corners of the shortest path between two places on the ground, both included. Returns false if there is none.</summary>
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
        Measure(point, to, end);
        var field = _fields[end];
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

    private float? Measure(int start, Vector2 to, int end, long maxVisits = long.MaxValue)
    {
        if (maxVisits <= 0 && !_fields.ContainsKey(end))
            return null;
        var field = FieldTo(to, end);
        int before = field.Settled;
        var length = field.From(start, maxVisits);
        Work += field.Settled - before;
        field.Worth = _droppedWorth + field.Settled;
        return length;
    }

    /// <summary>Adds a corner and removes those before it that are no longer needed.</summary>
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
            if (_fields.Count == MaxFields)
                DropLeastWorthy();
            if (!_spare.TryPop(out field))
                field = new DistanceField();
            field.Begin(Map, place, end);
            _fields.Add(end, field);
        }
        return field;
    }

    private void Clear(Dictionary<int, DistanceField> fields)
    {
        foreach (var field in fields.Values)
            _spare.Push(field);
        fields.Clear();
    }

    /// <summary>Drops a field that was cheap to measure or unused for long. That keeps the fields of fixed places rather than those of walkers.</summary>
    private void DropLeastWorthy()
    {
        int end = -1;
        _droppedWorth = long.MaxValue;
        foreach (var (key, field) in _fields)
        {
            if (field.Worth < _droppedWorth)
                (end, _droppedWorth) = (key, field.Worth);
        }
        _fields.Remove(end, out var dropped);
        _spare.Push(dropped!);
    }
}

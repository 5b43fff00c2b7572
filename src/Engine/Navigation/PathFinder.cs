using System.Numerics;
using Keepshore.Engine.Triggers;

namespace Keepshore.Engine.Navigation;

/// <summary>Finds ways over the ground of some areas, and keeps a distance field for each end that is asked for often.</summary>
internal sealed class PathFinder(uint areas)
{
    private const int MostFields = 64;

    /// <summary>Grid points that lengths may visit in one step.</summary>
    private const int MostLengthWork = 12000;

    private readonly Stack<DistanceField> _spare = new();
    private Dictionary<int, DistanceField> _fields = [];
    private Dictionary<int, DistanceField> _fieldsBefore = [];
    private long _lengthWorkLeft = MostLengthWork;
    private long _leastWorth;

    public uint Areas => areas;

    public GroundMap Map { get; } = new();

    /// <summary>Grows by one for each grid point that a search had to visit.</summary>
    public long Work { get; private set; }

    /// <summary>After the ground has changed. Until new lengths are measured, those from before serve.</summary>
    public void Rebuild(Ground? ground, List<PlacedShape> obstacles)
    {
        Clear(_fieldsBefore);
        (_fields, _fieldsBefore) = (_fieldsBefore, _fields);
        if (ground is null || !Map.Rebuild(ground, areas, obstacles))
            Clear(_fieldsBefore);
    }

    public void BeginStep() => _lengthWorkLeft = MostLengthWork;

    public bool HasWay(Vector2 from, Vector2 to) => Map.Sees(from, to) || AreJoined(from, to, out _, out _);

    /// <summary>
    /// The length of the shortest way between two places on the ground. When much is asked in one step, the rest is measured in the next
    /// ones; till then the length on the ground before its last change is told, or the straight one.
    /// </summary>
    public float? Length(Vector2 from, Vector2 to)
    {
        float straight = Vector2.Distance(from, to);
        if (Map.Sees(from, to))
            return straight;
        if (!AreJoined(from, to, out int start, out int end))
            return null;
        long before = Work;
        var length = Measure(start, to, end, _lengthWorkLeft) ?? _fieldsBefore.GetValueOrDefault(end)?.From(start, most: 0);
        _lengthWorkLeft -= Work - before;
        return length + Vector2.Distance(from, Map.PlaceOf(start)) ?? straight;
    }

    /// <summary>Measures the ground for a way between two places; false if more grid points than allowed would have to be visited. Then it goes on next time.</summary>
    public bool Prepare(Vector2 from, Vector2 to, long most)
        => Map.Sees(from, to) || !AreJoined(from, to, out int start, out int end) || Measure(start, to, end, most) is not null;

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

    private float? Measure(int point, Vector2 to, int end, long most = long.MaxValue)
    {
        if (most <= 0 && !_fields.ContainsKey(end))
            return null;
        var field = FieldTo(to, end);
        int before = field.Settled;
        var length = field.From(point, most);
        Work += field.Settled - before;
        field.Worth = _leastWorth + field.Settled;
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
                DropLeast();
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

    /// <summary>Gives up what was cheap and what was not used for long: ways to a walker, rather than those to a fixed place.</summary>
    private void DropLeast()
    {
        int least = -1;
        _leastWorth = long.MaxValue;
        foreach (var (end, field) in _fields)
        {
            if (field.Worth < _leastWorth)
                (least, _leastWorth) = (end, field.Worth);
        }
        _fields.Remove(least, out var dropped);
        _spare.Push(dropped!);
    }
}

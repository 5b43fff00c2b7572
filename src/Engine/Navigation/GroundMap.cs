using System.Numerics;
using System.Runtime.InteropServices;
using Keepshore.Engine.Triggers;

namespace Keepshore.Engine.Navigation;

/// <summary>
/// The ground of some areas as a grid of points, each with the distance to the nearest edge. It is interpolated between the
/// points, so edges are smooth and exact, and a line of sight needs only a few samples.
/// </summary>
internal sealed class GroundMap
{
    public const float CellSize = .5f;

    /// <summary>Minimum distance between a walker's centre and every edge, in metres.</summary>
    public const float Margin = .4f;

    /// <summary>Maximum distance that is measured, in metres.</summary>
    private const float MaxRoom = 2.5f;

    /// <summary>Distance by which a line of sight may cross an edge, in metres.</summary>
    private const float SightTolerance = .03f;

    private readonly Stack<int> _toMark = new();
    private readonly List<float> _crossings = [];
    private Vector2 _origin;
    private Ground? _ground;

    /// <summary>Distance from each point to the nearest edge of the lands, without obstacles; negative outside.</summary>
    private float[] _landRoom = [];

    /// <summary>How far a walker could go from each point before it meets an edge or an obstacle; negative where it cannot stand.</summary>
    private float[] _room = [];

    /// <summary>Distance from each point to the outline that is being measured; negative outside it.</summary>
    private float[] _edge = [];

    private int[] _region = [];
    private int _rows;

    /// <summary>Number of grid points in a row.</summary>
    public int Width { get; private set; }

    /// <summary>Number of grid points.</summary>
    public int Count => Width * _rows;

    /// <returns>Whether the lands are still the same, and with them the grid points.</returns>
    public bool Rebuild(Ground ground, uint areas, List<PlacedShape> obstacles)
    {
        bool isSame = ground == _ground;
        if (!isSame)
            MeasureLands(ground, areas);
        _ground = ground;
        _landRoom.AsSpan(0, Count).CopyTo(_room);
        foreach (ref readonly var obstacle in CollectionsMarshal.AsSpan(obstacles))
            Cut(obstacle);
        for (int i = 0; i < Count; i++)
            _room[i] -= Margin;
        MarkRegions();
        return isSame;
    }

    public Vector2 PlaceOf(int point) => _origin + new Vector2(point % Width, point / Width) * CellSize;

    public bool IsFree(int point) => _room[point] >= 0;

    /// <summary>Returns the region of a point. Agents can walk between all points of one region; 0 is a point where none can stand.</summary>
    public int RegionOf(int point) => _region[point];

    /// <summary>Returns how far a walker could go from here before it meets an edge, in metres; negative where it cannot stand.</summary>
    public float RoomAt(Vector2 place)
    {
        var at = (place - _origin) / CellSize;
        int x = (int)at.X;
        int y = (int)at.Y;
        if (at.X < 0 || at.Y < 0 || x >= Width - 1 || y >= _rows - 1)
            return -MaxRoom;
        float right = at.X - x;
        float up = at.Y - y;
        int point = y * Width + x;
        float low = _room[point] + (_room[point + 1] - _room[point]) * right;
        float high = _room[point + Width] + (_room[point + Width + 1] - _room[point + Width]) * right;
        return low + (high - low) * up;
    }

    /// <summary>Returns the direction away from the nearest edge, of length one, or zero far from all edges.</summary>
    public Vector2 Inwards(Vector2 place)
    {
        const float Step = CellSize / 4;
        var direction = new Vector2(
            RoomAt(place + new Vector2(Step, 0)) - RoomAt(place - new Vector2(Step, 0)),
            RoomAt(place + new Vector2(0, Step)) - RoomAt(place - new Vector2(0, Step)));
        return direction.LengthSquared() < 1e-8f ? Vector2.Zero : Vector2.Normalize(direction);
    }

    /// <summary>Whether a straight line between two places stays on the ground.</summary>
    public bool Sees(Vector2 from, Vector2 to)
    {
        float length = Vector2.Distance(from, to);
        if (length < 1e-4f)
            return true;
        var direction = (to - from) / length;
        for (float distance = 0; distance < length;)
        {
            float room = RoomAt(from + direction * distance);
            if (room < -SightTolerance)
                return false;
            distance += Math.Max(room, CellSize / 3);
        }
        return true;
    }

    /// <summary>Returns the nearest free grid point among the four round a place, or -1 if none is free.</summary>
    public int PointNear(Vector2 place)
    {
        var at = (place - _origin) / CellSize;
        int best = -1;
        float nearest = float.MaxValue;
        for (int y = Math.Max(0, (int)at.Y); y <= Math.Min(_rows - 1, (int)at.Y + 1); y++)
        {
            for (int x = Math.Max(0, (int)at.X); x <= Math.Min(Width - 1, (int)at.X + 1); x++)
            {
                float distance = Vector2.DistanceSquared(at, new Vector2(x, y));
                if (distance >= nearest || !IsFree(y * Width + x))
                    continue;
                nearest = distance;
                best = y * Width + x;
            }
        }
        return best;
    }

    /// <summary>Returns the nearest place on the ground, which is the place itself if it lies there, or null if there is none within the distance.</summary>
    public Vector2? Nearest(Vector2 place, float within)
    {
        if (RoomAt(place) >= 0)
            return place;
        int point = NearestPoint(place, within + CellSize);
        if (point < 0)
            return null;
        var found = Slide(place, CrossEdge(place, PlaceOf(point)));
        return Vector2.Distance(place, found) <= within ? found : null;
    }

    /// <summary>
    /// Returns the detour for a walker that goes straight against an edge that ends nearby: the direction along the edge, of
    /// length one, or null. A detour never leads back against the heading, since the walker would then slide into the same corner
    /// again and tremble there.
    /// </summary>
    public Vector2? FindDetour(Vector2 place, Vector2 heading)
    {
        const float MaxLength = 1.3f, Step = .2f, FreeLengthAhead = .5f, Tolerance = .02f;
        var ahead = Vector2.Normalize(heading);
        var inwards = Inwards(place);
        var along = new Vector2(inwards.Y, -inwards.X);
        for (float length = Step; length < MaxLength; length += Step)
        {
            if (IsOpen(along, length))
                return along;
            if (IsOpen(-along, length))
                return -along;
        }
        return null;

        bool IsOpen(Vector2 side, float length)
        {
            var end = place + side * length;
            return Vector2.Dot(side, ahead) >= -Tolerance && RoomAt(end + ahead * FreeLengthAhead) >= 0 && Sees(place, end);
        }
    }

    private void MeasureLands(Ground ground, uint areas)
    {
        var lands = ground.Lands;
        FitGrid(lands);
        Array.Fill(_landRoom, -MaxRoom, 0, Count);
        for (int i = 0; i < lands.Count; i++)
        {
            if ((lands[i].Areas & areas) != 0)
                Add(lands[i].Outline.Points);
        }
        for (int i = 0; i < ground.Holes.Count; i++)
            Cut(ground.Holes[i].Points);
    }

    private void FitGrid(IReadOnlyList<Land> lands)
    {
        var min = new Vector2(float.MaxValue);
        var max = new Vector2(float.MinValue);
        for (int i = 0; i < lands.Count; i++)
        {
            var outline = lands[i].Outline.Points;
            for (int j = 0; j < outline.Count; j++)
            {
                min = Vector2.Min(min, outline[j]);
                max = Vector2.Max(max, outline[j]);
            }
        }
        _origin = min - new Vector2(CellSize);
        Width = (int)MathF.Ceiling((max.X - _origin.X) / CellSize) + 2;
        _rows = (int)MathF.Ceiling((max.Y - _origin.Y) / CellSize) + 2;
        if (_room.Length >= Count)
            return;
        _landRoom = new float[Count];
        _room = new float[Count];
        _edge = new float[Count];
        _region = new int[Count];
    }

    private void Add(IReadOnlyList<Vector2> outline)
    {
        MeasureInside(outline);
        for (int i = 0; i < Count; i++)
            _landRoom[i] = Math.Max(_landRoom[i], _edge[i]);
    }

    private void Cut(IReadOnlyList<Vector2> outline)
    {
        MeasureInside(outline);
        for (int i = 0; i < Count; i++)
            _landRoom[i] = Math.Min(_landRoom[i], -_edge[i]);
    }

    /// <summary>Measures for each point how far inside an outline it lies; negative outside.</summary>
    private void MeasureInside(IReadOnlyList<Vector2> outline)
    {
        Array.Fill(_edge, MaxRoom, 0, Count);
        for (int i = 0; i < outline.Count; i++)
            MeasureEdge(outline[i], outline[(i + 1) % outline.Count]);
        for (int y = 0; y < _rows; y++)
        {
            FindCrossings(outline, _origin.Y + y * CellSize);
            int passed = 0;
            for (int x = 0; x < Width; x++)
            {
                while (passed < _crossings.Count && _crossings[passed] <= _origin.X + x * CellSize)
                    passed++;
                if (passed % 2 == 0)
                    _edge[y * Width + x] *= -1;
            }
        }
    }

    private void MeasureEdge(Vector2 from, Vector2 to)
    {
        var offset = to - from;
        float lengthSquared = Math.Max(offset.LengthSquared(), 1e-9f);
        var (left, near, right, far) = PointsOver(Vector2.Min(from, to), Vector2.Max(from, to));
        for (int y = near; y <= far; y++)
        {
            for (int x = left; x <= right; x++)
            {
                int point = y * Width + x;
                var place = PlaceOf(x, y) - from;
                float along = Math.Clamp(Vector2.Dot(place, offset) / lengthSquared, 0, 1);
                _edge[point] = Math.Min(_edge[point], Vector2.Distance(place, offset * along));
            }
        }
    }

    private void FindCrossings(IReadOnlyList<Vector2> outline, float y)
    {
        _crossings.Clear();
        for (int i = 0; i < outline.Count; i++)
        {
            var a = outline[i];
            var b = outline[(i + 1) % outline.Count];
            if (a.Y > y != b.Y > y)
                _crossings.Add(a.X + (b.X - a.X) * (y - a.Y) / (b.Y - a.Y));
        }
        _crossings.Sort();
    }

    private void Cut(in PlacedShape obstacle)
    {
        var (min, max) = (obstacle.Bounds.Min, obstacle.Bounds.Max);
        var (left, near, right, far) = PointsOver(new Vector2(min.X, min.Z), new Vector2(max.X, max.Z));
        for (int y = near; y <= far; y++)
        {
            for (int x = left; x <= right; x++)
            {
                int point = y * Width + x;
                if (_room[point] > -MaxRoom)
                    _room[point] = Math.Min(_room[point], Obstacle.Distance(obstacle, PlaceOf(x, y)));
            }
        }
    }

    /// <summary>Returns the grid points that are near enough to a rectangle to be measured from it.</summary>
    private (int Left, int Near, int Right, int Far) PointsOver(Vector2 min, Vector2 max)
    {
        var from = (min - _origin - new Vector2(MaxRoom)) / CellSize;
        var to = (max - _origin + new Vector2(MaxRoom)) / CellSize;
        return (Math.Max(0, (int)from.X), Math.Max(0, (int)from.Y), Math.Min(Width - 1, (int)to.X), Math.Min(_rows - 1, (int)to.Y));
    }

    private Vector2 PlaceOf(int x, int y) => new(_origin.X + x * CellSize, _origin.Y + y * CellSize);

    private void MarkRegions()
    {
        Array.Clear(_region, 0, Count);
        int region = 0;
        for (int start = 0; start < Count; start++)
        {
            if (_region[start] != 0 || !IsFree(start))
                continue;
            region++;
            Mark(start, region);
            while (_toMark.TryPop(out int point))
            {
                // The outermost points are never land, so all four neighbours exist.
                Mark(point - 1, region);
                Mark(point + 1, region);
                Mark(point - Width, region);
                Mark(point + Width, region);
            }
        }
    }

    private void Mark(int point, int region)
    {
        if (_region[point] != 0 || !IsFree(point))
            return;
        _region[point] = region;
        _toMark.Push(point);
    }

    private int NearestPoint(Vector2 place, float within)
    {
        var at = (place - _origin) / CellSize;
        int best = -1;
        float nearest = within / CellSize * (within / CellSize);
        int middleX = (int)MathF.Round(at.X);
        int middleY = (int)MathF.Round(at.Y);
        for (int ring = 0; (ring - 1) * (ring - 1) <= nearest; ring++)
        {
            for (int y = middleY - ring; y <= middleY + ring; y++)
            {
                int step = Math.Abs(y - middleY) == ring ? 1 : Math.Max(1, 2 * ring);
                for (int x = middleX - ring; x <= middleX + ring; x += step)
                {
                    if (x < 0 || y < 0 || x >= Width || y >= _rows || !IsFree(y * Width + x))
                        continue;
                    float distance = Vector2.DistanceSquared(at, new Vector2(x, y));
                    if (distance > nearest)
                        continue;
                    nearest = distance;
                    best = y * Width + x;
                }
            }
        }
        return best;
    }

    /// <summary>Returns the place at which the line from outside to inside reaches the ground.</summary>
    private Vector2 CrossEdge(Vector2 outside, Vector2 inside)
    {
        for (int i = 0; i < 12; i++)
        {
            var middle = (outside + inside) / 2;
            if (RoomAt(middle) >= 0)
                inside = middle;
            else
                outside = middle;
        }
        return inside;
    }

    /// <summary>Follows the edge from a place on it, until that leads no nearer to the given place.</summary>
    private Vector2 Slide(Vector2 place, Vector2 onEdge)
    {
        float part = 1;
        for (int i = 0; i < 16 && part > .05f; i++)
        {
            var inwards = Inwards(onEdge);
            var along = new Vector2(inwards.Y, -inwards.X);
            float step = Vector2.Dot(place - onEdge, along) * part;
            if (MathF.Abs(step) < 1e-3f)
                break;
            var next = onEdge + along * step;
            for (int round = 0; round < 4 && MathF.Abs(RoomAt(next)) > 1e-4f; round++)
                next -= Inwards(next) * RoomAt(next);
            if (RoomAt(next) < 0)
                next += Inwards(next) * (1e-4f - RoomAt(next));
            if (RoomAt(next) >= 0 && Vector2.DistanceSquared(place, next) < Vector2.DistanceSquared(place, onEdge))
                onEdge = next;
            else
                part /= 2;
        }
        return onEdge;
    }
}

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

    /// <summary>Distance by which a line of sight may cross an edge, in metres.</summary>
    private const float SightTolerance = .03f;

    private readonly Stack<int> _toMark = new();
    private readonly EdgeWalk _edge;
    private List<PlacedShape> _obstacles = [];
    private Ground? _ground;
    private LandGrid _lands = LandGrid.Empty;

    /// <summary>How far a walker could go from each point before it meets an edge or an obstacle; negative where it cannot stand.</summary>
    private float[] _room = [];

    private int[] _region = [];

    public GroundMap() => _edge = new EdgeWalk(this);

    /// <summary>Number of grid points in a row.</summary>
    public int Width => _lands.Width;

    /// <summary>Number of grid points.</summary>
    public int Count => _lands.Count;

    /// <returns>Whether the lands are still the same, and with them the grid points.</returns>
    public bool Rebuild(Ground ground, uint areas, List<PlacedShape> obstacles)
    {
        _obstacles = obstacles;
        bool isSame = ground == _ground;
        if (!isSame)
        {
            _ground = ground;
            _lands = ground.Territory.Measure(areas);
            if (_room.Length < Count)
            {
                _room = new float[Count];
                _region = new int[Count];
            }
        }
        _lands.Room.CopyTo(_room);
        foreach (ref readonly var obstacle in CollectionsMarshal.AsSpan(obstacles))
            Cut(obstacle);
        for (int i = 0; i < Count; i++)
            _room[i] -= Margin;
        MarkRegions();
        return isSame;
    }

    public Vector2 PlaceOf(int point) => _lands.Origin + new Vector2(point % Width, point / Width) * CellSize;

    public bool IsFree(int point) => _room[point] >= 0;

    /// <summary>Returns the region of a point. Agents can walk between all points of one region; 0 is a point where none can stand.</summary>
    public int RegionOf(int point) => _region[point];

    /// <summary>Returns how far a walker could go from here before it meets an edge, in metres; negative where it cannot stand.</summary>
    public float RoomAt(Vector2 place)
    {
        var at = (place - _lands.Origin) / CellSize;
        int x = (int)at.X;
        int y = (int)at.Y;
        if (at.X < 0 || at.Y < 0 || x >= Width - 1 || y >= _lands.Rows - 1)
            return -LandGrid.MaxRoom;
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
        var at = (place - _lands.Origin) / CellSize;
        int best = -1;
        float nearest = float.MaxValue;
        for (int y = Math.Max(0, (int)at.Y); y <= Math.Min(_lands.Rows - 1, (int)at.Y + 1); y++)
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
        _edge.Leave();
        var found = _edge.Slide(place, _edge.CrossEdge(place, PlaceOf(point)));
        return Vector2.Distance(place, found) <= within ? found : null;
    }

    /// <summary>
    /// Returns where a walker gets that heads for a near place and slides along the edge, or null if it is off the ground and too far from it.
    /// </summary>
    /// <param name="within">Maximum distance from that place to the ground for a walker that is off the ground, in metres.</param>
    public Vector2? Advance(Vector2 from, Vector2 to, float within)
    {
        _edge.Approach(from, _obstacles);
        return _edge.RoomAt(to) >= 0 ? to : _edge.RoomAt(from) >= 0 ? _edge.Pass(from, to) : Nearest(to, within);
    }

    private void Cut(in PlacedShape obstacle)
    {
        var (sides, min, max) = (new ObstacleSides(obstacle), obstacle.Bounds.Min, obstacle.Bounds.Max);
        var (left, near, right, far) = _lands.PointsOver(min.Flat, max.Flat);
        for (int y = near; y <= far; y++)
        {
            for (int x = left; x <= right; x++)
            {
                int point = y * Width + x;
                if (_room[point] > -LandGrid.MaxRoom)
                    _room[point] = Math.Min(_room[point], sides.Distance(_lands.PlaceOf(x, y)));
            }
        }
    }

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
        var at = (place - _lands.Origin) / CellSize;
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
                    if (x < 0 || y < 0 || x >= Width || y >= _lands.Rows || !IsFree(y * Width + x))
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
}

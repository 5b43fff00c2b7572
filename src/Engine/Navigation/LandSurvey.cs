using System.Numerics;

namespace Keepshore.Engine.Navigation;

/// <summary>Measures how far each point of a grid is from the edges of lands and holes.</summary>
internal sealed class LandSurvey(LandGrid grid)
{
    private readonly List<float> _crossings = [];

    /// <summary>Distance from each point to the outline that is being measured; negative outside it.</summary>
    private readonly float[] _edge = new float[grid.Count];

    /// <summary>Adds the land inside an outline.</summary>
    public void Add(IReadOnlyList<Vector2> outline)
    {
        MeasureInside(outline);
        for (int i = 0; i < grid.Count; i++)
            grid.Room[i] = Math.Max(grid.Room[i], _edge[i]);
    }

    /// <summary>Moves the edges of all lands that were added out to another line close to them.</summary>
    /// <param name="toEdge">Returns the distance from a place to that line, negative inside it.</param>
    public void Widen(Func<Vector2, float> toEdge)
    {
        for (int i = 0; i < grid.Count; i++)
        {
            if (MathF.Abs(grid.Room[i]) < LandGrid.MaxRoom)
                grid.Room[i] = Math.Clamp(-toEdge(grid.PlaceOf(i % grid.Width, i / grid.Width)), grid.Room[i], LandGrid.MaxRoom);
        }
    }

    /// <summary>Removes what lies inside an outline.</summary>
    public void Cut(IReadOnlyList<Vector2> outline)
    {
        MeasureInside(outline);
        for (int i = 0; i < grid.Count; i++)
            grid.Room[i] = Math.Min(grid.Room[i], -_edge[i]);
    }

    /// <summary>Measures for each point how far inside an outline it lies; negative outside.</summary>
    private void MeasureInside(IReadOnlyList<Vector2> outline)
    {
        Array.Fill(_edge, LandGrid.MaxRoom);
        for (int i = 0; i < outline.Count; i++)
            MeasureEdge(outline[i], outline[(i + 1) % outline.Count]);
        for (int y = 0; y < grid.Rows; y++)
        {
            FindCrossings(outline, grid.Origin.Y + y * GroundMap.CellSize);
            int passed = 0;
            for (int x = 0; x < grid.Width; x++)
            {
                while (passed < _crossings.Count && _crossings[passed] <= grid.Origin.X + x * GroundMap.CellSize)
                    passed++;
                if (passed % 2 == 0)
                    _edge[y * grid.Width + x] *= -1;
            }
        }
    }

    private void MeasureEdge(Vector2 from, Vector2 to)
    {
        var offset = to - from;
        float lengthSquared = Math.Max(offset.LengthSquared(), 1e-9f);
        var (left, near, right, far) = grid.PointsOver(Vector2.Min(from, to), Vector2.Max(from, to));
        for (int y = near; y <= far; y++)
        {
            for (int x = left; x <= right; x++)
            {
                int point = y * grid.Width + x;
                var place = grid.PlaceOf(x, y) - from;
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
}

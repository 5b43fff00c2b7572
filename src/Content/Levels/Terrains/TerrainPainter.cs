using System.Numerics;
using Keepshore.Engine.Solids;

namespace Keepshore.Content.Levels.Terrains;

/// <summary>
/// Makes a terrain's solids: a coarse grid, cut exactly along every line where the colour or the slope changes.
/// </summary>
public sealed class TerrainPainter
{
    private const float Cell = 2;

    /// <summary>A cell that is not flat or that a line crosses is laid out finer, so that edges bend softly.</summary>
    private const int FineParts = 2;

    /// <summary>Cells on a side of one solid, so that the camera draws only what is near.</summary>
    private const int CellsInPiece = 14;

    /// <summary>So far out the sea hides the ground.</summary>
    private const float Depth = 3.2f;

    private const float WetBeach = .7f;

    /// <summary>Where the colour or the slope changes, in metres from the water.</summary>
    private static readonly float[] Shores = [-Terrain.Beach - .3f, -Terrain.Beach + .3f, -WetBeach, 0, Depth];

    private readonly Terrain _terrain;
    private readonly Line[] _lines;
    private readonly Dictionary<Vector2, float> _shores = [];
    private readonly List<Vector2> _inside = [];
    private readonly List<Vector2> _outside = [];

    public TerrainPainter(Terrain terrain)
    {
        _terrain = terrain;
        var lines = new List<Line>();
        foreach (float shore in Shores)
            lines.Add(new Line(ToShore, shore));
        foreach (var hill in terrain.Hills)
        {
            lines.Add(new Line(hill.Top.ToEdge, 0));
            lines.Add(new Line(hill.Top.ToEdge, hill.Slope));
        }
        if (terrain.Trails.Length > 0)
            lines.Add(new Line(terrain.ToTrail, 0) { Reach = Cell / 2 });
        lines.Add(new Line(ToPatch, 0) { Reach = .4f });
        foreach (var land in terrain.Lands.Skip(1))
            lines.Add(new Line(place => terrain.Lands[0].Shape.ToEdge(place) - land.Shape.ToEdge(place), 0));
        _lines = [.. lines];
    }

    public IReadOnlyList<Solid> Paint(string name)
    {
        var (min, max) = _terrain.Reach;
        min -= new Vector2(Depth + Cell);
        int width = (int)((max.X + Depth - min.X) / Cell) + 2, height = (int)((max.Y + Depth - min.Y) / Cell) + 2;
        var measured = _lines.Select(line => line.Field).Distinct().ToDictionary(field => field, field => Measure(field, min, width, height));
        float[][] values = [.. _lines.Select(line => measured[line.Field])];

        var solids = new List<Solid>();
        for (int top = 0; top < height - 1; top += CellsInPiece)
        {
            for (int left = 0; left < width - 1; left += CellsInPiece)
            {
                var builder = new SolidBuilder();
                for (int y = top; y < Math.Min(top + CellsInPiece, height - 1); y++)
                {
                    for (int x = left; x < Math.Min(left + CellsInPiece, width - 1); x++)
                        AddCell(builder, values, min, width, x, y);
                }
                var solid = builder.Build($"{name}{solids.Count}");
                if (!solid.Vertices.IsEmpty)
                    solids.Add(solid);
            }
        }
        return solids;
    }

    private static float[] Measure(Func<Vector2, float> field, Vector2 min, int width, int height)
    {
        float[] values = new float[width * height];
        for (int i = 0; i < values.Length; i++)
            values[i] = field(min + new Vector2(i % width, i / width) * Cell);
        return values;
    }

    /// <summary>Below zero on the darker patches of a meadow, which bend so little that none has a corner.</summary>
    private static float ToPatch(Vector2 place)
        => 1.25f - MathF.Sin(place.X * .5f + 1.1f * MathF.Sin(place.Y * .27f)) - MathF.Sin(place.Y * .56f + 1.1f * MathF.Sin(place.X * .31f + 1));

    private void AddCell(SolidBuilder builder, float[][] values, Vector2 min, int width, int x, int y)
    {
        int corner = y * width + x;
        ReadOnlySpan<int> corners = [corner, corner + 1, corner + width + 1, corner + width];
        float nearest = float.MaxValue;
        foreach (int point in corners)
            nearest = MathF.Min(nearest, values[0][point]);
        if (nearest > Depth)
            return;
        // On slopes neighbours must be cut alike, or the water would shine through between them.
        bool isSlope = false;
        foreach (int point in corners)
            isSlope |= values[0][point] > Shores[0] - Cell;
        bool isHill = false;
        for (int i = 0; i < _terrain.Hills.Length && !isHill; i++)
            isHill = IsOnSlope(_terrain.Hills[i], values[Shores.Length + 2 * i], corners);
        var cut = new List<Line>();
        for (int i = 0; i < _lines.Length; i++)
        {
            int below = 0;
            bool isBetween = false;
            foreach (int point in corners)
            {
                below += values[i][point] < _lines[i].At ? 1 : 0;
                isBetween |= MathF.Abs(values[i][point] - _lines[i].At) < _lines[i].Reach;
            }
            if (below is > 0 and < 4 || isBetween || isHill || isSlope && i < Shores.Length)
                cut.Add(_lines[i]);
        }
        int parts = cut.Count > 0 ? FineParts : 1;
        float size = Cell / parts;
        for (int i = 0; i < parts * parts; i++)
            AddSquare(builder, min + new Vector2(x, y) * Cell + new Vector2(i % parts, i / parts) * size, size, (x + y + i) % 2 == 0, cut);
    }

    private static bool IsOnSlope(Hill hill, float[] toEdge, ReadOnlySpan<int> corners)
    {
        var (least, most) = (float.MaxValue, float.MinValue);
        foreach (int point in corners)
            (least, most) = (MathF.Min(least, toEdge[point]), MathF.Max(most, toEdge[point]));
        return least < hill.Slope + Cell && most > -Cell;
    }

    private void AddSquare(SolidBuilder builder, Vector2 a, float size, bool isEven, List<Line> cut)
    {
        Vector2 b = a + new Vector2(size, 0), c = a + new Vector2(size), d = a + new Vector2(0, size);
        // The diagonals alternate, so that slopes show no grain.
        if (isEven)
        {
            Add(builder, [a, b, c], cut, 0);
            Add(builder, [a, c, d], cut, 0);
        }
        else
        {
            Add(builder, [a, b, d], cut, 0);
            Add(builder, [b, c, d], cut, 0);
        }
    }

    private void Add(SolidBuilder builder, Vector2[] shape, List<Line> lines, int next)
    {
        for (; next < lines.Count; next++)
        {
            if (!Split(shape, lines[next]))
                continue;
            Vector2[] inside = [.. _inside], outside = [.. _outside];
            Add(builder, inside, lines, next + 1);
            Add(builder, outside, lines, next + 1);
            return;
        }
        var middle = Vector2.Zero;
        foreach (var corner in shape)
            middle += corner / shape.Length;
        float shore = ToShore(middle);
        if (shore > Depth)
            return;
        var colour = ColourAt(middle, shore);
        Vector3 first = Lift(shape[0]), before = Lift(shape[1]);
        for (int i = 2; i < shape.Length; i++)
        {
            var corner = Lift(shape[i]);
            builder.Triangle(first, corner, before, colour);
            before = corner;
        }
    }

    /// <summary>Cuts a shape in two where a line crosses it.</summary>
    private bool Split(Vector2[] shape, Line line)
    {
        _inside.Clear();
        _outside.Clear();
        var from = shape[^1];
        float before = line.Field(from) - line.At;
        foreach (var corner in shape)
        {
            float here = line.Field(corner) - line.At;
            if (before < 0 != here < 0)
            {
                // The same edge is cut at the same point from both of its sides.
                var cut = before < here ? Vector2.Lerp(from, corner, before / (before - here)) : Vector2.Lerp(corner, from, here / (here - before));
                _inside.Add(cut);
                _outside.Add(cut);
            }
            (here < 0 ? _inside : _outside).Add(corner);
            (from, before) = (corner, here);
        }
        return _inside.Count > 2 && _outside.Count > 2;
    }

    private Vector3 Lift(Vector2 place) => new(place.X, _terrain.HeightAt(place, ToShore(place)), place.Y);

    /// <summary>Neighbours ask for the same corners.</summary>
    private float ToShore(Vector2 place)
    {
        if (!_shores.TryGetValue(place, out float distance))
            _shores.Add(place, distance = _terrain.ToShore(place));
        return distance;
    }

    private Colour ColourAt(Vector2 place, float shore)
    {
        if (shore > -WetBeach)
            return _terrain.WetSand;
        if (shore > -Terrain.Beach + .3f)
            return _terrain.Sand;
        var land = _terrain.Lands.MinBy(land => land.Shape.ToEdge(place))!;
        if (shore > -Terrain.Beach - .3f)
            return land.Patch;
        if (_terrain.ToTrail(place) < 0)
            return _terrain.Path;
        foreach (var hill in _terrain.Hills)
        {
            if (hill.IsSlopeAt(place) && !Array.Exists(_terrain.Hills, other => other.Height >= hill.Height && other.Top.ToEdge(place) <= 0))
                return hill.Side;
        }
        if (Array.Find(_terrain.Hills, hill => hill.Cap is not null && hill.Top.ToEdge(place) <= 0) is { Cap: { } cap })
            return ToPatch(place) < 0 ? Colour.Mix(cap, Colour.Black, .06f) : cap;
        return ToPatch(place) < 0 ? land.Patch : land.Grass;
    }

    /// <summary>All places where a field has one value.</summary>
    private readonly record struct Line(Func<Vector2, float> Field, float At)
    {
        /// <summary>It may turn back between the corners of a cell whose values are so near to it.</summary>
        public float Reach { get; init; }
    }
}

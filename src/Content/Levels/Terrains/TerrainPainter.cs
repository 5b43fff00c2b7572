namespace Keepshore.Content.Levels.Terrains;

/// <summary>
/// Makes a terrain's solids: a grid of squares, cut along every line where the material or the slope changes. Grass has a colour at each corner, so its
/// shades flow into each other. Slopes have a normal at each corner, so they look round.
/// </summary>
public sealed class TerrainPainter
{
    /// <summary>Distance between neighbouring spots of the grid, in metres.</summary>
    private const float Spacing = 1;

    /// <summary>Squares on each side of one solid. The ground is divided so that the camera draws only the parts in view.</summary>
    private const int SquaresInSolid = 28;

    /// <summary>Distance from the shore beyond which the sea hides the ground, in metres.</summary>
    private const float VisibleSeabed = 3.2f;

    private const float WetBeach = .7f;

    /// <summary>Distance over which the dark edge of a path fades into the grass, in metres.</summary>
    private const float TrailEdge = .55f;

    /// <summary>A triangle is divided where the edge of a path is further than this from a straight cut, in metres.</summary>
    private const float MaxTrailBend = .03f;

    /// <summary>
    /// Indices in a spot's fields: the distances to the shore, to the paths and to the top of the first hill. Those to the other tops follow, then the
    /// difference in height of each pair of hills that meet.
    /// </summary>
    private const int Shore = 0, Trail = 1, Tops = 2;

    /// <summary>Share of black that a shade of 1 adds to a hill's own colour.</summary>
    private const float HillShade = .05f;

    private readonly Terrain _terrain;
    private readonly (int One, int Other)[] _valleys;
    private readonly Line[] _lines;
    private readonly SoftSlopes _slopes = new();
    private readonly Vector2 _origin;
    private readonly int _width;
    private readonly int _height;
    private readonly Spot?[] _spots;

    public TerrainPainter(Terrain terrain)
    {
        _terrain = terrain;
        var hills = terrain.Hills;
        _valleys = [.. from i in Enumerable.Range(0, hills.Length) from j in Enumerable.Range(0, i) where hills[i].Meets(hills[j]) select (i, j)];
        _lines =
        [
            new(Shore, -Terrain.Beach - Terrain.HalfBank), new(Shore, -Terrain.Beach + Terrain.HalfBank), new(Shore, -WetBeach), new(Shore, 0),
            new(Shore, VisibleSeabed),
            .. hills.Select(static (_, i) => new Line(Tops + i, 0)), .. hills.Select(static (hill, i) => new Line(Tops + i, hill.SlopeWidth)),
            // These lines come after the tops and feet of the hills, because heights change smoothly only between those.
            .. _valleys.Select((_, i) => new Line(Tops + hills.Length + i, 0)),
            new(Trail, 0), new(Trail, TrailEdge),
        ];
        var (min, max) = terrain.Reach;
        _origin = min - new Vector2(VisibleSeabed + 2 * Spacing);
        var size = (max - _origin + new Vector2(VisibleSeabed)) / Spacing;
        // Makes the number of squares even in each direction.
        (_width, _height) = ((int)size.X / 2 * 2 + 3, (int)size.Y / 2 * 2 + 3);
        _spots = new Spot?[_width * _height];
    }

    public IReadOnlyList<Solid> Paint()
    {
        var solids = new List<List<SolidVertex>>();
        for (int startY = 0; startY < _height - 1; startY += SquaresInSolid)
        {
            for (int startX = 0; startX < _width - 1; startX += SquaresInSolid)
            {
                var vertices = new List<SolidVertex>();
                for (int y = startY; y < Math.Min(startY + SquaresInSolid, _height - 1); y += 2)
                {
                    for (int x = startX; x < Math.Min(startX + SquaresInSolid, _width - 1); x += 2)
                        AddCell(vertices, x, y);
                }
                if (vertices.Count > 0)
                    solids.Add(vertices);
            }
        }
        _slopes.Apply();
        return [.. solids.Select((vertices, i) => new Solid($"Ground{i}", [.. vertices]))];
    }

    /// <summary>Adds a cell of two by two squares, which become one unless the cell <see cref="IsFine"/>.</summary>
    private void AddCell(List<SolidVertex> vertices, int x, int y)
    {
        if (IsHiddenBySea(x, y))
            return;
        if (IsFine(x, y))
        {
            for (int i = 0; i < 4; i++)
            {
                int left = x + i % 2, low = y + i / 2;
                AddSquare(vertices, [SpotAt(left, low), SpotAt(left + 1, low), SpotAt(left + 1, low + 1), SpotAt(left, low + 1)], (left + low) % 2 == 0);
            }
            return;
        }
        var outline = OutlineOf(x, y);
        if (outline.Count == 4)
        {
            AddSquare(vertices, [.. outline], (x + y) / 2 % 2 == 0);
            return;
        }
        AddFan(vertices, SpotAt(x + 1, y + 1), outline);
    }

    private void AddSquare(List<SolidVertex> vertices, ReadOnlySpan<Spot> corners, bool isEven)
    {
        // Alternates the diagonals, so that slopes show no pattern.
        var (a, b, c, d) = isEven ? (corners[0], corners[1], corners[2], corners[3]) : (corners[1], corners[2], corners[3], corners[0]);
        AddTriangle(vertices, a, b, c);
        AddTriangle(vertices, a, c, d);
    }

    /// <summary>Adds a triangle, divided where the edge of a path bends in it.</summary>
    /// <param name="divisions">Maximum number of times that its sides are halved.</param>
    private void AddTriangle(List<SolidVertex> vertices, Spot a, Spot b, Spot c, int divisions = 2)
    {
        var (ab, bc, ca) = divisions > 0 ? (Halve(a, b), Halve(b, c), Halve(c, a)) : default;
        if (ab is null && bc is null && ca is null)
            Add(vertices, [a, b, c], 0);
        else
            AddFan(vertices, Measure((a.Place + b.Place + c.Place) / 3), [.. new[] { a, ab, b, bc, c, ca }.OfType<Spot>()], divisions - 1);
    }

    /// <summary>Adds a triangle between the middle of a shape and each side of its outline.</summary>
    private void AddFan(List<SolidVertex> vertices, Spot middle, List<Spot> outline, int divisions = 2)
    {
        for (int i = 0; i < outline.Count; i++)
            AddTriangle(vertices, middle, outline[i], outline[(i + 1) % outline.Count], divisions);
    }

    /// <summary>
    /// Returns the middle between two corners if the edge of a path bends there, otherwise null. Nothing else counts, so that neighbouring triangles are
    /// divided at the same spots.
    /// </summary>
    private Spot? Halve(Spot a, Spot b)
    {
        float one = a.Fields[Trail], other = b.Fields[Trail];
        if (MathF.Min(MathF.Abs(one), MathF.Abs(other)) > Vector2.Distance(a.Place, b.Place) / 2)
            return null;
        // Most edges are straight, so the rest of the spot is measured only where one bends.
        var middle = (a.Place + b.Place) / 2;
        return MathF.Abs(DistanceTo(middle, new Line(Trail, 0)) - (one + other) / 2) > MaxTrailBend ? Measure(middle) : null;
    }

    private bool IsHiddenBySea(int x, int y)
    {
        foreach (var corner in (ReadOnlySpan<Spot>)[SpotAt(x, y), SpotAt(x + 2, y), SpotAt(x + 2, y + 2), SpotAt(x, y + 2)])
        {
            if (corner.Fields[Shore] < VisibleSeabed)
                return false;
        }
        return true;
    }

    /// <summary>Returns whether a cell keeps its four squares: at the edges of grass and paths, on slopes, and where the grass is worn.</summary>
    private bool IsFine(int x, int y)
    {
        if (x < 0 || y < 0 || x + 2 >= _width || y + 2 >= _height)
            return false;
        foreach (var corner in (ReadOnlySpan<Spot>)[SpotAt(x, y), SpotAt(x + 2, y), SpotAt(x + 2, y + 2), SpotAt(x, y + 2)])
        {
            // A line that crosses a cell passes one of its corners at this distance or less.
            const float Near = Spacing * 1.42f;
            if (MathF.Abs(corner.Fields[Shore] + Terrain.Beach) < Near || MathF.Abs(corner.Fields[Trail]) < Near && corner.Fields[Shore] < 0)
                return true;
            for (int i = 0; i < _terrain.Hills.Length; i++)
            {
                if (corner.Fields[Tops + i] > -Near && corner.Fields[Tops + i] < _terrain.Hills[i].SlopeWidth + Near)
                    return true;
            }
        }
        var middle = SpotAt(x, y).Place + new Vector2(Spacing);
        return Array.Exists(_terrain.Worn, worn => Vector2.DistanceSquared(worn, middle) < Grass.WornReach * Grass.WornReach);
    }

    /// <summary>
    /// Returns the corners of a cell, and the spots between them that finer neighbours use. Without these there would be gaps through which the sea
    /// shines.
    /// </summary>
    private List<Spot> OutlineOf(int x, int y)
    {
        var outline = new List<Spot>(8);
        foreach (var (corner, middle, neighbour) in (ReadOnlySpan<((int X, int Y), (int X, int Y), (int X, int Y))>)
            [((0, 0), (1, 0), (0, -2)), ((2, 0), (2, 1), (2, 0)), ((2, 2), (1, 2), (0, 2)), ((0, 2), (0, 1), (-2, 0))])
        {
            outline.Add(SpotAt(x + corner.X, y + corner.Y));
            if (IsFine(x + neighbour.X, y + neighbour.Y))
                outline.Add(SpotAt(x + middle.X, y + middle.Y));
        }
        return outline;
    }

    /// <summary>Adds a shape, cut along all lines from the given index on.</summary>
    private void Add(List<SolidVertex> vertices, ReadOnlySpan<Spot> shape, int next)
    {
        for (; next < _lines.Length; next++)
        {
            var line = _lines[next];
            int below = 0;
            foreach (var corner in shape)
                below += corner.Fields[line.Field] < line.At ? 1 : 0;
            if (below == 0 || below == shape.Length)
                continue;
            var (inside, outside) = Split(shape, line);
            Add(vertices, inside, next + 1);
            Add(vertices, outside, next + 1);
            return;
        }
        AddFaces(vertices, shape);
    }

    /// <summary>Cuts a shape in two where a line crosses it.</summary>
    private (Spot[] Inside, Spot[] Outside) Split(ReadOnlySpan<Spot> shape, Line line)
    {
        var (inside, outside) = (new List<Spot>(shape.Length + 1), new List<Spot>(shape.Length + 1));
        Spot from = shape[^1], exit = from, entry = from;
        foreach (var to in shape)
        {
            bool wasInside = from.Fields[line.Field] < line.At, isInside = to.Fields[line.Field] < line.At;
            if (wasInside != isInside)
            {
                // Cuts an edge in the same direction from both sides, so that neighbouring shapes get the same spot.
                var cut = wasInside ? exit = Cut(from, to, line) : entry = Cut(to, from, line);
                inside.Add(cut);
                outside.Add(cut);
            }
            (isInside ? inside : outside).Add(to);
            from = to;
        }
        if (!line.IsCurved || Bend(exit, entry, line) is not { } bend || !Contains(shape, bend.Place))
            return ([.. inside], [.. outside]);
        return (Begin(bend, inside, entry), Begin(bend, outside, exit));

        // One of the two shapes is concave. Triangles that start at the bend fill it correctly.
        static Spot[] Begin(Spot first, List<Spot> shape, Spot second)
        {
            int next = shape.IndexOf(second);
            return [first, .. shape[next..], .. shape[..next]];
        }
    }

    /// <summary>Returns the middle of a cut, moved to the real line; null where the line is nearly straight.</summary>
    private Spot? Bend(Spot exit, Spot entry, Line line)
    {
        const float Straight = .02f;
        // Maximum distance by which the middle is moved, divided by the square of the cut's length. It allows for curves with a radius of 0.83 m or more.
        const float MaxBend = .15f;
        var middle = Mix(exit, entry, .5f);
        // The inside of the line lies to the left of the direction from exit to entry.
        var along = entry.Place - exit.Place;
        float length = along.Length(), max = MaxBend * length * length, off = Math.Clamp(DistanceTo(middle.Place, line), -max, max);
        return MathF.Abs(off) < Straight ? null : middle with { Place = middle.Place + new Vector2(-along.Y, along.X) * (off / length) };
    }

    /// <summary>
    /// Returns whether a place lies in a convex shape. Outside of it, a bend would cover a part of the neighbouring shape, and both colours would
    /// flicker.
    /// </summary>
    private static bool Contains(ReadOnlySpan<Spot> shape, Vector2 place)
    {
        float side = 0;
        var from = shape[^1].Place;
        foreach (var corner in shape)
        {
            var (along, to) = (corner.Place - from, place - from);
            float turn = along.X * to.Y - along.Y * to.X;
            if (turn * side < 0)
                return false;
            side += turn;
            from = corner.Place;
        }
        return true;
    }

    /// <summary>Returns the spot where a line crosses the edge between two spots.</summary>
    private Spot Cut(Spot inside, Spot outside, Line line)
    {
        float below = inside.Fields[line.Field] - line.At, above = outside.Fields[line.Field] - line.At, share = below / (below - above);
        if (line.IsCurved || line.Field == Trail)
        {
            // Interpolation alone would give the line corners.
            float off = DistanceTo(Vector2.Lerp(inside.Place, outside.Place, share), line);
            share = off < 0 ? float.Lerp(share, 1, off / (off - above)) : share * (below / (below - off));
        }
        var cut = Mix(inside, outside, share);
        cut.Fields[line.Field] = line.At;
        return cut;
    }

    /// <summary>Measures the distance to a line of the shore or the paths, negative inside it.</summary>
    private float DistanceTo(Vector2 place, Line line)
    {
        float toShore = _terrain.ToShore(place);
        return (line.Field == Trail ? _terrain.ToVisibleTrail(place, toShore) : toShore) - line.At;
    }

    private Spot Mix(Spot a, Spot b, float share)
    {
        float[] fields = new float[a.Fields.Length];
        for (int i = 0; i < fields.Length; i++)
            fields[i] = float.Lerp(a.Fields[i], b.Fields[i], share);
        CompareHills(fields);
        return new Spot(Vector2.Lerp(a.Place, b.Place, share), fields, float.Lerp(a.Shade, b.Shade, share), Colour.Mix(a.Grass, b.Grass, share));
    }

    private void AddFaces(List<SolidVertex> vertices, ReadOnlySpan<Spot> shape)
    {
        const float MinArea = 1e-4f;
        // No line crosses the shape, so its middle shows on which side of each line it lies.
        Span<float> middle = stackalloc float[shape[0].Fields.Length];
        foreach (var corner in shape)
        {
            for (int i = 0; i < corner.Fields.Length; i++)
                middle[i] += corner.Fields[i] / shape.Length;
        }
        if (middle[Shore] > VisibleSeabed)
            return;
        int slope = 0;
        foreach (var line in _lines)
            slope = slope << 1 | (line.Field != Trail && middle[line.Field] < line.At ? 1 : 0);
        int hill = HighestHill(middle);
        Spot first = shape[0], before = shape[1];
        foreach (var corner in shape[2..])
        {
            Vector3 a = Lift(first), b = Lift(corner), c = Lift(before), normal = Vector3.Cross(b - a, c - a);
            // A cut through a corner leaves triangles without an area, which have no normal.
            if (normal.Y > MinArea)
            {
                var up = Vector3.Normalize(normal);
                foreach (var (spot, place) in (ReadOnlySpan<(Spot, Vector3)>)[(first, a), (corner, b), (before, c)])
                {
                    vertices.Add(new SolidVertex(place, up, ColourOf(spot, middle, hill)));
                    if (up.Y < 1)
                        _slopes.Add(vertices, slope, hill < 0 ? normal : Rounded(normal, _terrain.Hills[hill], spot.Fields[Tops + hill]));
                }
            }
            before = corner;
        }
    }

    /// <summary>
    /// Returns a normal that turns upright towards the top and the foot of a wide slope, so that light shows no edge there. On a slope that people walk up,
    /// all normals are more upright. Otherwise the sun would draw a bright band across the path.
    /// </summary>
    private static Vector3 Rounded(Vector3 normal, Hill hill, float toTop)
    {
        float tilt = hill.SlopeWidth > 2 * Hill.RoundedEdge ? Math.Clamp(MathF.Min(toTop, hill.SlopeWidth - toTop) / Hill.RoundedEdge, 0, 1) : 1;
        if (hill.Height < hill.SlopeWidth)
            tilt *= .5f;
        return normal * new Vector3(tilt, 1, tilt);
    }

    private Vector3 Lift(Spot spot) => new(spot.Place.X, _terrain.HeightAt(spot.Fields[Shore], spot.Fields.AsSpan(Tops, _terrain.Hills.Length)), spot.Place.Y);

    /// <param name="middle">The fields in the middle of the shape.</param>
    /// <param name="hill">See <see cref="HighestHill"/>.</param>
    private Colour ColourOf(Spot spot, ReadOnlySpan<float> middle, int hill)
    {
        if (middle[Shore] > -WetBeach)
            return _terrain.WetSand;
        if (middle[Shore] > -Terrain.Beach + Terrain.HalfBank)
            return _terrain.Sand;
        if (middle[Shore] > -Terrain.Beach - Terrain.HalfBank)
            return Colour.Mix(spot.Grass, Colour.Black, .08f);
        if (middle[Trail] < 0)
            return _terrain.Path;
        var grass = hill < 0 ? spot.Grass : ColourOf(spot, _terrain.Hills[hill], middle[Tops + hill]);
        return middle[Trail] < TrailEdge ? Colour.Mix(grass, Colour.Mix(_terrain.Path, Colour.Black, .45f), .5f * (1 - spot.Fields[Trail] / TrailEdge)) : grass;
    }

    private static Colour ColourOf(Spot spot, Hill hill, float toTop)
        => (toTop > 0 ? hill.Side : hill.Cap) is { } colour ? Colour.Mix(colour, Colour.Black, HillShade * spot.Shade) : spot.Grass;

    /// <summary>Returns the index of the hill whose slope or top a shape shows; -1 on level ground.</summary>
    private int HighestHill(ReadOnlySpan<float> middle)
    {
        var (highest, height) = (-1, 0f);
        for (int i = 0; i < _terrain.Hills.Length; i++)
        {
            if (_terrain.Hills[i].HeightAt(middle[Tops + i]) is var other && other > height)
                (highest, height) = (i, other);
        }
        return highest;
    }

    private Spot SpotAt(int x, int y) => _spots[y * _width + x] ??= Measure(_origin + new Vector2(x, y) * Spacing);

    private Spot Measure(Vector2 place)
    {
        float[] fields = new float[Tops + _terrain.Hills.Length + _valleys.Length];
        fields[Shore] = _terrain.ToShore(place);
        fields[Trail] = _terrain.ToVisibleTrail(place, fields[Shore]);
        for (int i = 0; i < _terrain.Hills.Length; i++)
            fields[Tops + i] = _terrain.Hills[i].Top.ToEdge(place);
        CompareHills(fields);
        float shade = Grass.ShadeAt(place);
        return new Spot(place, fields, shade, fields[Shore] < 0 ? Grass.ColourAt(_terrain, place, shade) : Colour.Black);
    }

    private void CompareHills(Span<float> fields)
    {
        var hills = _terrain.Hills;
        for (int i = 0; i < _valleys.Length; i++)
        {
            var (one, other) = _valleys[i];
            fields[Tops + hills.Length + i] = hills[one].HeightAt(fields[Tops + one]) - hills[other].HeightAt(fields[Tops + other]);
        }
    }

    /// <summary>A spot of the ground.</summary>
    /// <param name="Fields">See <see cref="Shore"/>.</param>
    private sealed record Spot(Vector2 Place, float[] Fields, float Shade, Colour Grass);

    /// <summary>All places where a field has one value, such as a distance from the shore.</summary>
    private readonly record struct Line(int Field, float At)
    {
        /// <summary>
        /// Whether cuts follow the curve of the line. They do where a straight cut would show: at the edges of the water, the wet sand and the paths.
        /// </summary>
        public bool IsCurved => Field == Trail && At == 0 || Field == Shore && At is 0 or -WetBeach;
    }
}

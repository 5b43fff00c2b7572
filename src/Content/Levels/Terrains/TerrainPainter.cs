using System.Numerics;
using Keepshore.Engine.Solids;

namespace Keepshore.Content.Levels.Terrains;

/// <summary>Makes a terrain's solids: a grid of squares, cut along every line where the material or the slope changes. Grass has a colour at each corner, so its shades flow
/// into each other. Slopes have a normal at each corner, so they look round.</summary>
public sealed class TerrainPainter
{
    /// <summary>Distance between two spots of the grid, in metres. Away from all lines, four squares become one.</summary>
    private const float Step = 1;

    /// <summary>Steps on each side of one solid. The ground is divided so that the camera draws only the near parts.</summary>
    private const int StepsInPiece = 28;

    /// <summary>Distance from the shore at which the sea hides the ground, in metres.</summary>
    private const float VisibleSeabed = 3.2f;

    private const float WetBeach = .7f;

    /// <summary>Distance over which the dark edge of a path fades into the grass, in metres.</summary>
    private const float TrailEdge = .55f;

    /// <summary>Maximum distance between the edge of a path and a straight line through a triangle, in metres.</summary>
    private const float MaxTrailBend = .03f;

    /// <summary>Indices of a spot's levels: the distances to the shore, the paths and the tops of all hills. For each pair of hills that meet, the difference of their heights follows.</summary>
    private const int Shore = 0, Track = 1, Tops = 2;

    /// <summary>Share by which the colour of a hill's top is darkened at most.</summary>
    private const float CapShade = .05f;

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
            new(Shore, -Terrain.Beach - .3f), new(Shore, -Terrain.Beach + .3f), new(Shore, -WetBeach), new(Shore, 0), new(Shore, VisibleSeabed),
            .. hills.Select(static (_, i) => new Line(Tops + i, 0)), .. hills.Select(static (hill, i) => new Line(Tops + i, hill.SlopeWidth)),
            // Comes after the tops and feet of the hills: between these, heights are even.
            .. _valleys.Select((_, i) => new Line(Tops + hills.Length + i, 0)),
            new(Track, 0), new(Track, TrailEdge),
        ];
        var (min, max) = terrain.Reach;
        _origin = min - new Vector2(VisibleSeabed + 2 * Step);
        var size = (max - _origin + new Vector2(VisibleSeabed)) / Step;
        // Makes the number of squares even in each direction.
        (_width, _height) = ((int)size.X / 2 * 2 + 3, (int)size.Y / 2 * 2 + 3);
        _spots = new Spot?[_width * _height];
    }

    public IReadOnlyList<Solid> Paint(string name)
    {
        var pieces = new List<List<SolidVertex>>();
        for (int top = 0; top < _height - 1; top += StepsInPiece)
        {
            for (int left = 0; left < _width - 1; left += StepsInPiece)
            {
                var piece = new List<SolidVertex>();
                for (int y = top; y < Math.Min(top + StepsInPiece, _height - 1); y += 2)
                {
                    for (int x = left; x < Math.Min(left + StepsInPiece, _width - 1); x += 2)
                        AddCell(piece, x, y);
                }
                if (piece.Count > 0)
                    pieces.Add(piece);
            }
        }
        _slopes.Apply();
        return [.. pieces.Select((piece, i) => new Solid($"{name}{i}", [.. piece]))];
    }

    /// <summary>Adds two by two steps: four squares near a sharp edge, otherwise one.</summary>
    private void AddCell(List<SolidVertex> piece, int x, int y)
    {
        if (IsUnderSea(x, y))
            return;
        if (IsFine(x, y))
        {
            for (int i = 0; i < 4; i++)
            {
                int left = x + i % 2, low = y + i / 2;
                AddSquare(piece, [SpotAt(left, low), SpotAt(left + 1, low), SpotAt(left + 1, low + 1), SpotAt(left, low + 1)], (left + low) % 2 == 0);
            }
            return;
        }
        var outline = OutlineOf(x, y);
        if (outline.Count == 4)
        {
            AddSquare(piece, [.. outline], (x + y) / 2 % 2 == 0);
            return;
        }
        AddFan(piece, SpotAt(x + 1, y + 1), outline);
    }

    private void AddSquare(List<SolidVertex> piece, ReadOnlySpan<Spot> corners, bool isEven)
    {
        // Alternates the diagonals, so that slopes show no pattern.
        var (a, b, c, d) = isEven ? (corners[0], corners[1], corners[2], corners[3]) : (corners[1], corners[2], corners[3], corners[0]);
        AddTriangle(piece, a, b, c);
        AddTriangle(piece, a, c, d);
    }

    /// <summary>Adds a triangle, divided where the edge of a path bends in it.</summary>
    /// <param name="divisions">Maximum number of times that its sides are halved.</param>
    private void AddTriangle(List<SolidVertex> piece, Spot a, Spot b, Spot c, int divisions = 2)
    {
        var (ab, bc, ca) = divisions > 0 ? (Halve(a, b), Halve(b, c), Halve(c, a)) : default;
        if (ab is null && bc is null && ca is null)
            Add(piece, [a, b, c], 0);
        else
            AddFan(piece, Measure((a.Place + b.Place + c.Place) / 3), [.. new[] { a, ab, b, bc, c, ca }.OfType<Spot>()], divisions - 1);
    }

    /// <summary>Adds a triangle between the middle of a shape and each side of its outline.</summary>
    private void AddFan(List<SolidVertex> piece, Spot middle, List<Spot> outline, int divisions = 2)
    {
        for (int i = 0; i < outline.Count; i++)
            AddTriangle(piece, middle, outline[i], outline[(i + 1) % outline.Count], divisions);
    }

    /// <summary>Returns the middle between two corners if the edge of a path bends there, otherwise null. Nothing else counts, so that neighbouring triangles are divided at the same spots.</summary>
    private Spot? Halve(Spot a, Spot b)
    {
        float one = a.Levels[Track], other = b.Levels[Track];
        if (MathF.Min(MathF.Abs(one), MathF.Abs(other)) > Vector2.Distance(a.Place, b.Place) / 2)
            return null;
        // Most edges are straight, so the rest of the spot is measured only where one bends.
        var middle = (a.Place + b.Place) / 2;
        return MathF.Abs(Measure(middle, new Line(Track, 0)) - (one + other) / 2) > MaxTrailBend ? Measure(middle) : null;
    }

    private bool IsUnderSea(int x, int y)
    {
        foreach (var corner in (ReadOnlySpan<Spot>)[SpotAt(x, y), SpotAt(x + 2, y), SpotAt(x + 2, y + 2), SpotAt(x, y + 2)])
        {
            if (corner.Levels[Shore] < VisibleSeabed)
                return false;
        }
        return true;
    }

    private bool IsFine(int x, int y)
    {
        if (x < 0 || y < 0 || x + 2 >= _width || y + 2 >= _height)
            return false;
        foreach (var corner in (ReadOnlySpan<Spot>)[SpotAt(x, y), SpotAt(x + 2, y), SpotAt(x + 2, y + 2), SpotAt(x, y + 2)])
        {
            // A line that crosses a cell passes one of its corners at this distance or less.
            const float Near = Step * 1.42f;
            if (MathF.Abs(corner.Levels[Shore] + Terrain.Beach) < Near || MathF.Abs(corner.Levels[Track]) < Near && corner.Levels[Shore] < 0)
                return true;
            for (int i = 0; i < _terrain.Hills.Length; i++)
            {
                if (corner.Levels[Tops + i] > -Near && corner.Levels[Tops + i] < _terrain.Hills[i].SlopeWidth + Near)
                    return true;
            }
        }
        var middle = SpotAt(x, y).Place + new Vector2(Step);
        return Array.Exists(_terrain.Worn, stop => Vector2.DistanceSquared(stop, middle) < Lawn.WornReach * Lawn.WornReach);
    }

    /// <summary>Returns the corners of a cell, and the spots between them that finer neighbours use. Without these there would be gaps through which the sea shines.</summary>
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
    private void Add(List<SolidVertex> piece, ReadOnlySpan<Spot> shape, int next)
    {
        for (; next < _lines.Length; next++)
        {
            var line = _lines[next];
            int below = 0;
            foreach (var corner in shape)
                below += corner.Levels[line.Field] < line.At ? 1 : 0;
            if (below == 0 || below == shape.Length)
                continue;
            var (inside, outside) = Split(shape, line);
            Add(piece, inside, next + 1);
            Add(piece, outside, next + 1);
            return;
        }
        AddPiece(piece, shape);
    }

    /// <summary>Cuts a shape in two where a line crosses it.</summary>
    private (Spot[] Inside, Spot[] Outside) Split(ReadOnlySpan<Spot> shape, Line line)
    {
        var (inside, outside) = (new List<Spot>(shape.Length + 1), new List<Spot>(shape.Length + 1));
        Spot from = shape[^1], exit = from, entry = from;
        foreach (var to in shape)
        {
            bool wasInside = from.Levels[line.Field] < line.At, isInside = to.Levels[line.Field] < line.At;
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
        // Maximum distance by which the middle is moved, divided by the square of the cut's length. The sharpest bend of any line needs this much.
        const float MaxBend = .15f;
        var middle = Mix(exit, entry, .5f);
        // What lies inside the line is on the left of the way from its exit to its entry.
        var along = entry.Place - exit.Place;
        float length = along.Length(), most = MaxBend * length * length, off = Math.Clamp(Measure(middle.Place, line), -most, most);
        return MathF.Abs(off) < Straight ? null : middle with { Place = middle.Place + new Vector2(-along.Y, along.X) * (off / length) };
    }

    /// <summary>Returns whether a place lies in a convex shape. Outside of it, a bend would cover a part of the neighbouring shape, and both colours would flicker.</summary>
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

    /// <summary>Returns the spot where a line crosses the edge between two others.</summary>
    private Spot Cut(Spot inside, Spot outside, Line line)
    {
        float below = inside.Levels[line.Field] - line.At, above = outside.Levels[line.Field] - line.At, share = below / (below - above);
        if (line.IsCurved || line.Field == Track)
        {
            // Linear interpolation would leave corners.
            float off = Measure(Vector2.Lerp(inside.Place, outside.Place, share), line);
            share = off < 0 ? float.Lerp(share, 1, off / (off - above)) : share * (below / (below - off));
        }
        var cut = Mix(inside, outside, share);
        cut.Levels[line.Field] = line.At;
        return cut;
    }

    /// <summary>Returns the exact distance to a line on the shore or at a path, negative inside.</summary>
    private float Measure(Vector2 place, Line line)
    {
        float toShore = _terrain.ToShore(place);
        return (line.Field == Track ? _terrain.ToVisibleTrail(place, toShore) : toShore) - line.At;
    }

    private Spot Mix(Spot a, Spot b, float share)
    {
        float[] levels = new float[a.Levels.Length];
        for (int i = 0; i < levels.Length; i++)
            levels[i] = float.Lerp(a.Levels[i], b.Levels[i], share);
        CompareHills(levels);
        return new Spot(Vector2.Lerp(a.Place, b.Place, share), levels, float.Lerp(a.Shade, b.Shade, share), Colour.Mix(a.Grass, b.Grass, share));
    }

    private void AddPiece(List<SolidVertex> piece, ReadOnlySpan<Spot> shape)
    {
        const float MinArea = 1e-4f;
        // No line crosses the piece, so its middle shows on which side of each line it lies.
        Span<float> middle = stackalloc float[shape[0].Levels.Length];
        foreach (var corner in shape)
        {
            for (int i = 0; i < corner.Levels.Length; i++)
                middle[i] += corner.Levels[i] / shape.Length;
        }
        if (middle[Shore] > VisibleSeabed)
            return;
        int slope = 0;
        foreach (var line in _lines)
            slope = slope << 1 | (line.Field != Track && middle[line.Field] < line.At ? 1 : 0);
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
                    piece.Add(new SolidVertex(place, up, ColourOf(spot, middle, hill)));
                    if (up.Y < 1)
                        _slopes.Add(piece, slope, hill < 0 ? normal : Rounded(normal, _terrain.Hills[hill], spot.Levels[Tops + hill]));
                }
            }
            before = corner;
        }
    }

    /// <summary>Returns a normal that turns upright towards the top and the foot of a wide slope, so that light shows no edge there.</summary>
    private static Vector3 Rounded(Vector3 normal, Hill hill, float toTop)
    {
        float tilt = hill.SlopeWidth > 2 * Hill.RoundedEdge ? Math.Clamp(MathF.Min(toTop, hill.SlopeWidth - toTop) / Hill.RoundedEdge, 0, 1) : 1;
        return normal * new Vector3(tilt, 1, tilt);
    }

    private Vector3 Lift(Spot spot) => new(spot.Place.X, _terrain.HeightAt(spot.Levels[Shore], spot.Levels.AsSpan(Tops, _terrain.Hills.Length)), spot.Place.Y);

    /// <summary>Returns the colour of a corner, for a piece with the given middle.</summary>
    /// <param name="hill">See <see cref="HighestHill"/>.</param>
    private Colour ColourOf(Spot spot, ReadOnlySpan<float> middle, int hill)
    {
        if (middle[Shore] > -WetBeach)
            return _terrain.WetSand;
        if (middle[Shore] > -Terrain.Beach + .3f)
            return _terrain.Sand;
        if (middle[Shore] > -Terrain.Beach - .3f)
            return Colour.Mix(spot.Grass, Colour.Black, .08f);
        if (middle[Track] < 0)
            return _terrain.Path;
        var grass = hill < 0 ? spot.Grass : ColourOf(spot, _terrain.Hills[hill], middle[Tops + hill]);
        return middle[Track] < TrailEdge ? Colour.Mix(grass, Colour.Mix(_terrain.Path, Colour.Black, .45f), .5f * (1 - spot.Levels[Track] / TrailEdge)) : grass;
    }

    private static Colour ColourOf(Spot spot, Hill hill, float toTop)
        => (toTop > 0 ? hill.Side : hill.Cap) is { } colour ? Colour.Mix(colour, Colour.Black, CapShade * spot.Shade) : spot.Grass;

    /// <summary>Returns the index of the hill whose slope or top a piece shows; -1 on level ground.</summary>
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

    private Spot SpotAt(int x, int y) => _spots[y * _width + x] ??= Measure(_origin + new Vector2(x, y) * Step);

    private Spot Measure(Vector2 place)
    {
        float[] levels = new float[Tops + _terrain.Hills.Length + _valleys.Length];
        levels[Shore] = _terrain.ToShore(place);
        levels[Track] = _terrain.ToVisibleTrail(place, levels[Shore]);
        for (int i = 0; i < _terrain.Hills.Length; i++)
            levels[Tops + i] = _terrain.Hills[i].Top.ToEdge(place);
        CompareHills(levels);
        float shade = Lawn.ShadeAt(place);
        return new Spot(place, levels, shade, levels[Shore] < 0 ? Lawn.ColourAt(_terrain, place, shade) : Colour.Black);
    }

    private void CompareHills(Span<float> levels)
    {
        var hills = _terrain.Hills;
        for (int i = 0; i < _valleys.Length; i++)
        {
            var (one, other) = _valleys[i];
            levels[Tops + hills.Length + i] = hills[one].HeightAt(levels[Tops + one]) - hills[other].HeightAt(levels[Tops + other]);
        }
    }

    /// <summary>A spot of the ground.</summary>
    /// <param name="Levels">See <see cref="Shore"/>.</param>
    private sealed record Spot(Vector2 Place, float[] Levels, float Shade, Colour Grass);

    /// <summary>All places at one level, such as a distance from the shore.</summary>
    private readonly record struct Line(int Field, float At)
    {
        /// <summary>Whether cuts follow the curve of the line. They do where a straight cut would show: between two colours in large squares, and at the edge of a narrow path.</summary>
        public bool IsCurved => Field == Track && At == 0 || Field == Shore && At is 0 or -WetBeach;
    }
}

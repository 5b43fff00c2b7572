using System.Numerics;
using System.Runtime.InteropServices;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Solids;

/// <summary>Merges simple shapes into one solid. By convention its front faces −z, towards the viewer; people, weapons and boats face +z.</summary>
public sealed class SolidBuilder
{
    /// <summary>The list of this thread's last finished builder, for the next one. To grow a new list each time would take longer than to fill it.</summary>
    [ThreadStatic]
    private static List<SolidVertex>? _spare;

    private readonly List<SolidVertex> _vertices;
    private readonly List<Vector3> _outlets = [];
    private Matrix4x4 _place = Matrix4x4.Identity;

    public SolidBuilder() => (_vertices, _spare) = (_spare ?? [], null);

    /// <summary>Left and right, for parts that exist on both sides.</summary>
    public static ReadOnlySpan<int> Sides => [-1, 1];

    /// <summary>Sets the position, rotation and scale of the next shapes. The angles are in degrees; pitch and roll apply before yaw.</summary>
    public SolidBuilder At(float x, float y, float z, float yaw = 0, float scale = 1, float pitch = 0, float roll = 0)
    {
        _place = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(Transform.RotationOf(new Vector3(pitch, yaw, roll)))
            * Matrix4x4.CreateTranslation(x, y, z);
        return this;
    }

    /// <summary>Adds a triangle. Seen from outside, its corners run clockwise.</summary>
    public SolidBuilder Triangle(Vector3 a, Vector3 b, Vector3 c, Colour colour) => Triangle(a, b, c, colour, colour, colour);

    /// <summary>Adds a triangle whose corners have colours of their own, which blend into each other.</summary>
    /// <inheritdoc cref="Triangle(Vector3, Vector3, Vector3, Colour)"/>
    public SolidBuilder Triangle(Vector3 a, Vector3 b, Vector3 c, Colour colourA, Colour colourB, Colour colourC)
    {
        a = Vector3.Transform(a, _place);
        b = Vector3.Transform(b, _place);
        c = Vector3.Transform(c, _place);
        var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        _vertices.Add(new SolidVertex(a, normal, colourA));
        _vertices.Add(new SolidVertex(b, normal, colourB));
        _vertices.Add(new SolidVertex(c, normal, colourC));
        return this;
    }

    public SolidBuilder Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Colour colour)
        => Triangle(a, b, c, colour).Triangle(a, c, d, colour);

    /// <summary>Adds a box that stands on the current position. Its top may be narrower than its base and have its own colour.</summary>
    /// <param name="top">Size of the top as a share of the base.</param>
    public SolidBuilder Box(float width, float height, float depth, Colour colour, float top = 1, Colour? cap = null)
    {
        float x = width / 2, z = depth / 2, tx = x * top, tz = z * top;
        Vector3 a = new(-x, 0, z), b = new(x, 0, z), c = new(x, 0, -z), d = new(-x, 0, -z);
        Vector3 ta = new(-tx, height, tz), tb = new(tx, height, tz), tc = new(tx, height, -tz), td = new(-tx, height, -tz);
        return Quad(a, b, tb, ta, colour).Quad(b, c, tc, tb, colour).Quad(c, d, td, tc, colour).Quad(d, a, ta, td, colour)
            .Quad(ta, tb, tc, td, cap ?? colour).Quad(d, c, b, a, colour);
    }

    /// <summary>Adds a cone, a truncated cone or a round pillar.</summary>
    /// <param name="foot">Radius at the foot.</param>
    /// <param name="top">Radius at the top; 0 for a point.</param>
    public SolidBuilder Cone(float foot, float top, float height, int sides, Colour colour, Colour? cap = null)
    {
        for (int i = 0; i < sides; i++)
        {
            float t = i * MathF.Tau / sides, u = (i + 1) * MathF.Tau / sides;
            Vector3 a = new(MathF.Cos(t) * foot, 0, MathF.Sin(t) * foot), b = new(MathF.Cos(u) * foot, 0, MathF.Sin(u) * foot);
            Vector3 ta = new(MathF.Cos(t) * top, height, MathF.Sin(t) * top), tb = new(MathF.Cos(u) * top, height, MathF.Sin(u) * top);
            Triangle(a, ta, b, colour);
            if (top > 0)
                Triangle(b, ta, tb, colour).Triangle(new Vector3(0, height, 0), tb, ta, cap ?? colour);
        }
        return this;
    }

    /// <summary>Adds a box with bevelled upper edges, which makes large blocks look softer.</summary>
    public SolidBuilder Block(float width, float height, float depth, float bevel, Colour colour, Colour? cap = null)
    {
        float x = width / 2, z = depth / 2, low = height - bevel, tx = x - bevel, tz = z - bevel;
        ReadOnlySpan<Vector3> foot = [new(-x, 0, z), new(x, 0, z), new(x, 0, -z), new(-x, 0, -z)];
        ReadOnlySpan<Vector3> edge = [new(-x, low, z), new(x, low, z), new(x, low, -z), new(-x, low, -z)];
        ReadOnlySpan<Vector3> top = [new(-tx, height, tz), new(tx, height, tz), new(tx, height, -tz), new(-tx, height, -tz)];
        for (int i = 0; i < 4; i++)
        {
            int next = (i + 1) % 4;
            Quad(foot[i], foot[next], edge[next], edge[i], colour).Quad(edge[i], edge[next], top[next], top[i], cap ?? colour);
        }
        return Quad(top[0], top[1], top[2], top[3], cap ?? colour).Quad(foot[3], foot[2], foot[1], foot[0], colour);
    }

    /// <summary>Adds a bar between two points: poles, planks, ropes, rafters.</summary>
    public SolidBuilder Beam(Vector3 from, Vector3 to, float width, float height, Colour colour)
    {
        var offset = to - from;
        float flat = MathF.Sqrt(offset.X * offset.X + offset.Z * offset.Z);
        var before = _place;
        var turn = Transform.RotationOf(new Vector3(-float.RadiansToDegrees(MathF.Atan2(offset.Y, flat)),
            float.RadiansToDegrees(MathF.Atan2(offset.X, offset.Z)), 0));
        _place = Matrix4x4.CreateTranslation(0, -height / 2, offset.Length() / 2) * Matrix4x4.CreateFromQuaternion(turn)
            * Matrix4x4.CreateTranslation(from) * before;
        Box(width, height, offset.Length(), colour);
        _place = before;
        return this;
    }

    /// <summary>Adds a flat upright shape, whose depth is centred on the current position. Seen from the front, its corners run counterclockwise.</summary>
    public SolidBuilder Board(ReadOnlySpan<Vector2> outline, float depth, Colour colour, Colour? edge = null)
    {
        float z = depth / 2;
        for (int i = 0; i < outline.Length; i++)
        {
            Vector2 a = outline[i], b = outline[(i + 1) % outline.Length];
            Quad(new Vector3(b, -z), new Vector3(b, z), new Vector3(a, z), new Vector3(a, -z), edge ?? colour);
            if (i == 0 || i == outline.Length - 1)
                continue;
            Triangle(new Vector3(outline[0], z), new Vector3(a, z), new Vector3(b, z), colour)
                .Triangle(new Vector3(outline[0], -z), new Vector3(b, -z), new Vector3(a, -z), colour);
        }
        return this;
    }

    /// <summary>Adds a board with a round top, for doors, windows and gravestones.</summary>
    public SolidBuilder Arch(float width, float height, float depth, Colour colour)
    {
        const int Steps = 6;
        float radius = width / 2;
        Span<Vector2> outline = stackalloc Vector2[Steps + 3];
        (outline[0], outline[1]) = (new Vector2(-radius, 0), new Vector2(radius, 0));
        for (int i = 0; i <= Steps; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / Steps);
            outline[i + 2] = new Vector2(cos * radius, height - radius + sin * radius);
        }
        return Board(outline, depth, colour);
    }

    /// <summary>Adds a gable roof with thick eaves. Its ridge runs along x, and it projects beyond the gables.</summary>
    public SolidBuilder Roof(float width, float height, float depth, Colour colour, Colour gable, float thick = .16f, float overhang = .2f)
    {
        float x = width / 2, z = depth / 2, inner = x - overhang;
        foreach (int side in Sides)
        {
            Vector3 eave = new(side * x, 0, side * z), far = new(-side * x, 0, side * z);
            Vector3 ridge = new(side * x, height, 0), ridgeFar = new(-side * x, height, 0), up = new(0, thick, 0);
            Quad(far + up, eave + up, ridge + up, ridgeFar + up, colour)
                .Quad(ridgeFar, ridge, eave, far, colour)
                .Quad(far, eave, eave + up, far + up, colour)
                .Quad(eave, ridge, ridge + up, eave + up, colour)
                .Quad(far + up, ridgeFar + up, ridgeFar, far, colour)
                .Triangle(new Vector3(side * inner, 0, side * z), new Vector3(side * inner, 0, -side * z), new Vector3(side * inner, height, 0), gable);
            AddTiles(far + up, eave + up, ridge + up, ridgeFar + up, colour);
        }
        return Beam(new Vector3(-x - .03f, height + thick, 0), new Vector3(x + .03f, height + thick, 0), .16f, .1f, Colour.Mix(colour, Colour.Black, .12f));
    }

    /// <summary>Adds a few single tiles, so that a large roof doesn't look empty.</summary>
    private void AddTiles(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Colour colour)
    {
        const float Size = .42f;
        int rows = (int)(Vector3.Distance(a, d) / Size), columns = (int)(Vector3.Distance(a, b) / Size);
        var lift = Vector3.Normalize(Vector3.Cross(b - a, d - a)) * .025f;
        for (int i = 0; i < rows * columns; i++)
        {
            int row = i / columns, column = i % columns;
            // About one tile in seven is added, without a visible pattern.
            if ((i * 37 + row * 11) % 13 > 1)
                continue;
            var tint = Colour.Mix(colour, i % 2 == 0 ? Colour.Black : Colour.White, .1f);
            Quad(PointAt(column, row), PointAt(column + .9f, row), PointAt(column + .9f, row + .6f), PointAt(column, row + .6f), tint);
        }

        Vector3 PointAt(float column, float row)
        {
            float across = column / columns, up = (row + .2f) / rows;
            return Vector3.Lerp(Vector3.Lerp(a, b, across), Vector3.Lerp(d, c, across), up) + lift;
        }
    }

    /// <summary>Adds an irregular ball that lies on the current position; each seed gives it another shape.</summary>
    /// <param name="squash">Height of the ball as a share of its width.</param>
    public SolidBuilder Ball(float radius, float squash, int seed, Colour colour)
    {
        const int Columns = 7, Rings = 4;
        var random = new Random(seed);
        var points = new Vector3[Rings + 1, Columns];
        for (int i = 0; i <= Rings; i++)
        {
            for (int j = 0; j < Columns; j++)
            {
                float v = i * MathF.PI / Rings, u = (j + (i & 1) * .5f) * MathF.Tau / Columns;
                float r = radius * (i is 0 or Rings ? 1 : .88f + random.NextSingle() * .24f);
                points[i, j] = new Vector3(MathF.Sin(v) * MathF.Cos(u) * r, (1 - MathF.Cos(v)) * radius * squash, MathF.Sin(v) * MathF.Sin(u) * r);
            }
        }
        for (int i = 0; i < Rings; i++)
        {
            for (int j = 0; j < Columns; j++)
            {
                int next = (j + 1) % Columns;
                if (i > 0)
                    Triangle(points[i, j], points[i + 1, j], points[i, next], colour);
                if (i < Rings - 1)
                    Triangle(points[i, next], points[i + 1, j], points[i + 1, next], colour);
            }
        }
        return this;
    }

    /// <summary>Adds a finished solid with its outlets at the current position.</summary>
    public SolidBuilder Add(Solid solid)
    {
        foreach (ref readonly var vertex in solid.Vertices)
        {
            var normal = Vector3.Normalize(Vector3.TransformNormal(vertex.Normal, _place));
            _vertices.Add(new SolidVertex(Vector3.Transform(vertex.Position, _place), normal, vertex.Colour));
        }
        foreach (var outlet in solid.Outlets)
            _outlets.Add(Vector3.Transform(outlet, _place));
        return this;
    }

    /// <summary>Adds the current position to the solid's outlets.</summary>
    public SolidBuilder Outlet()
    {
        _outlets.Add(_place.Translation);
        return this;
    }

    /// <summary>Darkens all shapes added so far towards the ground, so that the solid seems to stand on it.</summary>
    /// <param name="height">Height from which on the colours stay as they are, in metres.</param>
    /// <param name="darkest">Share of the light that is left at the ground.</param>
    public SolidBuilder Shaded(float height, float darkest = .78f)
    {
        foreach (ref var vertex in CollectionsMarshal.AsSpan(_vertices))
        {
            float share = Math.Clamp(vertex.Position.Y / height, 0, 1);
            vertex = vertex with { Colour = Colour.Mix(Colour.Black, vertex.Colour, darkest + (1 - darkest) * share) };
        }
        return this;
    }

    /// <summary>Returns the solid. The builder must not be used afterwards.</summary>
    public Solid Build(string name)
    {
        var solid = new Solid(name, [.. _vertices]) { Outlets = [.. _outlets] };
        _vertices.Clear();
        _spare = _vertices;
        return solid;
    }
}

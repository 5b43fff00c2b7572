using System.Numerics;

namespace Keepshore.Engine.Solids;

/// <summary>Merges simple shapes into one solid. Fronts look towards −z, at the viewer.</summary>
public sealed class SolidBuilder
{
    private readonly List<SolidVertex> _vertices = [];
    private Matrix4x4 _place = Matrix4x4.Identity;

    /// <summary>Where the next shapes stand, with a turn in degrees.</summary>
    public SolidBuilder At(float x, float y, float z, float yaw = 0, float scale = 1)
    {
        _place = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateRotationY(float.DegreesToRadians(yaw)) * Matrix4x4.CreateTranslation(x, y, z);
        return this;
    }

    /// <summary>Seen from outside the corners run clockwise on the screen.</summary>
    public SolidBuilder Triangle(Vector3 a, Vector3 b, Vector3 c, Colour colour)
    {
        a = Vector3.Transform(a, _place);
        b = Vector3.Transform(b, _place);
        c = Vector3.Transform(c, _place);
        var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        _vertices.Add(new SolidVertex(a, normal, colour));
        _vertices.Add(new SolidVertex(b, normal, colour));
        _vertices.Add(new SolidVertex(c, normal, colour));
        return this;
    }

    public SolidBuilder Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Colour colour)
        => Triangle(a, b, c, colour).Triangle(a, c, d, colour);

    /// <summary>A box that stands on its place; its top may be narrower than its foot and have a colour of its own.</summary>
    public SolidBuilder Box(float width, float height, float depth, Colour colour, float top = 1, Colour? cap = null)
    {
        float x = width / 2, z = depth / 2, tx = x * top, tz = z * top;
        Vector3 a = new(-x, 0, z), b = new(x, 0, z), c = new(x, 0, -z), d = new(-x, 0, -z);
        Vector3 ta = new(-tx, height, tz), tb = new(tx, height, tz), tc = new(tx, height, -tz), td = new(-tx, height, -tz);
        return Quad(a, b, tb, ta, colour).Quad(b, c, tc, tb, colour).Quad(c, d, td, tc, colour).Quad(d, a, ta, td, colour)
            .Quad(ta, tb, tc, td, cap ?? colour).Quad(d, c, b, a, colour);
    }

    /// <summary>A cone, a stump or a round pillar.</summary>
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

    /// <summary>A saddle roof whose ridge runs along x.</summary>
    public SolidBuilder Roof(float width, float height, float depth, Colour colour, Colour gable)
    {
        float x = width / 2, z = depth / 2;
        Vector3 left = new(-x, height, 0), right = new(x, height, 0);
        return Quad(new Vector3(-x, 0, z), new Vector3(x, 0, z), right, left, colour)
            .Quad(new Vector3(x, 0, -z), new Vector3(-x, 0, -z), left, right, colour)
            .Triangle(new Vector3(x, 0, z), new Vector3(x, 0, -z), right, gable)
            .Triangle(new Vector3(-x, 0, -z), new Vector3(-x, 0, z), left, gable);
    }

    /// <summary>A knobbly ball; the seed gives each its own shape.</summary>
    public SolidBuilder Ball(float radius, float squash, int seed, Colour colour)
    {
        const int Sides = 7, Rings = 4;
        var random = new Random(seed);
        var points = new Vector3[Rings + 1, Sides];
        for (int i = 0; i <= Rings; i++)
        {
            for (int j = 0; j < Sides; j++)
            {
                float v = i * MathF.PI / Rings, u = (j + (i & 1) * .5f) * MathF.Tau / Sides;
                float r = radius * (i is 0 or Rings ? 1 : .88f + random.NextSingle() * .24f);
                points[i, j] = new Vector3(MathF.Sin(v) * MathF.Cos(u) * r, (1 - MathF.Cos(v)) * radius * squash, MathF.Sin(v) * MathF.Sin(u) * r);
            }
        }
        for (int i = 0; i < Rings; i++)
        {
            for (int j = 0; j < Sides; j++)
            {
                int next = (j + 1) % Sides;
                if (i > 0)
                    Triangle(points[i, j], points[i + 1, j], points[i, next], colour);
                if (i < Rings - 1)
                    Triangle(points[i, next], points[i + 1, j], points[i + 1, next], colour);
            }
        }
        return this;
    }

    public Solid Build(string name) => new(name, [.. _vertices]);
}

using System.Numerics;

namespace Keepshore.Engine.Navigation;

/// <summary>The edge of a piece of ground or of a hole in it: a closed line through points (x, z).</summary>
public sealed class Outline(params IReadOnlyList<Vector2> points)
{
    private const int EllipsePoints = 96;

    public IReadOnlyList<Vector2> Points => points;

    /// <param name="waves">Maximum distance by which the edge swings in and out, as a fraction of the half axes.</param>
    /// <param name="phase">In radians; another phase gives the edge another shape.</param>
    public static Outline Ellipse(Vector2 centre, Vector2 halfAxes, float waves = 0, float phase = 0)
    {
        var points = new Vector2[EllipsePoints];
        for (int i = 0; i < EllipsePoints; i++)
        {
            float angle = i * MathF.Tau / EllipsePoints;
            points[i] = centre + halfAxes * new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Swing(angle, waves, phase);
        }
        return new Outline(points);
    }

    /// <summary>Returns how far the edge of a wavy ellipse is from the centre at an angle, as a fraction of the half axes.</summary>
    public static float Swing(float angle, float waves, float phase)
        => 1 + waves * (MathF.Sin(3 * angle + phase) + .6f * MathF.Sin(5 * angle + 2 * phase) + .4f * MathF.Sin(9 * angle + 3 * phase)) / 2;

    public static Outline Box(Vector2 centre, Vector2 size)
    {
        var (right, away) = (new Vector2(size.X / 2, 0), new Vector2(0, size.Y / 2));
        return new Outline(centre - right - away, centre + right - away, centre + right + away, centre - right + away);
    }
}

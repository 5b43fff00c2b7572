using System.Numerics;

namespace Keepshore.Engine.Navigation;

/// <summary>A closed line on the ground, with x to the right and y forward. The same outline is drawn and walked on.</summary>
public sealed class Outline(params IReadOnlyList<Vector2> points)
{
    private const int PointsRound = 96;

    public IReadOnlyList<Vector2> Points => points;

    /// <param name="waves">How far the shore swings in and out, as a fraction of the half axes.</param>
    /// <param name="kind">Phase of the swing, which gives each shore its own shape.</param>
    public static Outline Ellipse(Vector2 centre, Vector2 halfAxes, float waves = 0, float kind = 0)
    {
        var points = new Vector2[PointsRound];
        for (int i = 0; i < PointsRound; i++)
        {
            float angle = i * MathF.Tau / PointsRound;
            points[i] = centre + halfAxes * new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Swing(angle, waves, kind);
        }
        return new Outline(points);
    }

    /// <summary>Returns the distance of an ellipse's shore at an angle, as a fraction of the half axes.</summary>
    public static float Swing(float angle, float waves, float kind)
        => 1 + waves * (MathF.Sin(3 * angle + kind) + .6f * MathF.Sin(5 * angle + 2 * kind) + .4f * MathF.Sin(9 * angle + 3 * kind)) / 2;

    /// <param name="turn">Clockwise, in degrees.</param>
    public static Outline Box(Vector2 centre, Vector2 size, float turn = 0)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn));
        var right = new Vector2(cos, -sin) * size.X / 2;
        var away = new Vector2(sin, cos) * size.Y / 2;
        return new Outline(centre - right - away, centre + right - away, centre + right + away, centre - right + away);
    }
}

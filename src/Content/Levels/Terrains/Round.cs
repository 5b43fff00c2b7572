using Keepshore.Engine.Navigation;

namespace Keepshore.Content.Levels.Terrains;

/// <summary>A round area of the map (x, z), whose edge can be wavy.</summary>
/// <param name="Waves">Height of the waves, as a part of the half axes.</param>
/// <param name="Kind">Shape of the waves. Areas of different kinds have their waves at different places.</param>
/// <param name="IsRectangle">Whether the area is a rectangle with round corners.</param>
public sealed record Round(Vector2 Centre, Vector2 HalfAxes, float Waves = 0, float Kind = 0, bool IsRectangle = false)
{
    /// <summary>Returns the distance to the edge in metres, negative inside.</summary>
    public float ToEdge(Vector2 place)
    {
        var offset = place - Centre;
        var share = offset / HalfAxes;
        float reach = IsRectangle ? MathF.Sqrt(MathF.Sqrt(share.X * share.X * share.X * share.X + share.Y * share.Y * share.Y * share.Y)) : share.Length();
        if (reach < 1e-3f)
            return -MathF.Min(HalfAxes.X, HalfAxes.Y);
        // Far from the edge, nothing needs the exact distance.
        float edge = Waves > 0 && reach is > .6f and < 1.6f ? Outline.Swing(MathF.Atan2(share.Y, share.X), Waves, Kind) : 1;
        return offset.Length() * (1 - edge / reach);
    }

    /// <summary>Returns the edge, moved inwards by a number of metres.</summary>
    public Outline Inner(float inset)
    {
        if (!IsRectangle)
            return Outline.Ellipse(Centre, HalfAxes - new Vector2(inset), Waves, Kind);
        const int Points = 48;
        return new Outline([.. Enumerable.Range(0, Points).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Points);
            return Centre + (HalfAxes - new Vector2(inset)) * new Vector2(cos, sin) / MathF.Sqrt(MathF.Sqrt(cos * cos * cos * cos + sin * sin * sin * sin));
        })]);
    }
}

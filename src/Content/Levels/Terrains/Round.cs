using System.Numerics;
using Keepshore.Engine.Navigation;

namespace Keepshore.Content.Levels.Terrains;

/// <summary>A round piece of the map (x, z) whose edge may swing in and out.</summary>
/// <param name="Waves">How far the edge swings, as a part of the half axes.</param>
/// <param name="Kind">Edges of different kinds swing at different places.</param>
/// <param name="IsSquare">Nearly a rectangle, with round corners.</param>
public sealed record Round(Vector2 Centre, Vector2 HalfAxes, float Waves = 0, float Kind = 0, bool IsSquare = false)
{
    /// <summary>Metres to the edge, below zero inside.</summary>
    public float ToEdge(Vector2 place)
    {
        var way = place - Centre;
        var share = way / HalfAxes;
        float reach = IsSquare ? MathF.Sqrt(MathF.Sqrt(share.X * share.X * share.X * share.X + share.Y * share.Y * share.Y * share.Y)) : share.Length();
        if (reach < 1e-3f)
            return -MathF.Min(HalfAxes.X, HalfAxes.Y);
        // Far from the edge its waves make no difference.
        float edge = Waves > 0 && reach is > .6f and < 1.6f ? Outline.Swing(MathF.Atan2(share.Y, share.X), Waves, Kind) : 1;
        return way.Length() * (1 - edge / reach);
    }

    /// <summary>The edge, drawn in by some metres, as ground to walk on.</summary>
    public Outline Inner(float inset)
    {
        if (!IsSquare)
            return Outline.Ellipse(Centre, HalfAxes - new Vector2(inset), Waves, Kind);
        const int Points = 48;
        return new Outline([.. Enumerable.Range(0, Points).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Points);
            return Centre + (HalfAxes - new Vector2(inset)) * new Vector2(cos, sin) / MathF.Sqrt(MathF.Sqrt(cos * cos * cos * cos + sin * sin * sin * sin));
        })]);
    }
}

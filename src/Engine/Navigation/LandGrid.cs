using System.Numerics;

namespace Keepshore.Engine.Navigation;

/// <summary>A grid over some lands, with the distance from each point to their nearest edge. Obstacles aren't part of it.</summary>
internal sealed class LandGrid
{
    /// <summary>Maximum distance that is measured, in metres.</summary>
    public const float MaxRoom = 2.5f;

    public static readonly LandGrid Empty = new(default, default);

    /// <summary>
    /// Covers a rectangle, and a little more on all sides, so that the outermost points are never land. Things stand mostly at whole and half metres. Halfway
    /// between two points, their corners would be the bluntest, so the points are shifted by a quarter cell.
    /// </summary>
    public LandGrid(Vector2 min, Vector2 max)
    {
        Origin = new Vector2(MathF.Floor(min.X / GroundMap.CellSize) - .75f, MathF.Floor(min.Y / GroundMap.CellSize) - .75f) * GroundMap.CellSize;
        Width = (int)MathF.Ceiling((max.X - Origin.X) / GroundMap.CellSize) + 2;
        Rows = (int)MathF.Ceiling((max.Y - Origin.Y) / GroundMap.CellSize) + 2;
        Room = new float[Count];
        Array.Fill(Room, -MaxRoom);
    }

    /// <summary>Place of the first point.</summary>
    public Vector2 Origin { get; }

    /// <summary>Number of points in a row.</summary>
    public int Width { get; }

    public int Rows { get; }
    public int Count => Width * Rows;

    /// <summary>Distance from each point to the nearest edge, in metres; negative outside the lands.</summary>
    public float[] Room { get; }

    public Vector2 PlaceOf(int x, int y) => new(Origin.X + x * GroundMap.CellSize, Origin.Y + y * GroundMap.CellSize);

    /// <summary>Returns the grid points that are near enough to a rectangle to be measured from it.</summary>
    public (int Left, int Near, int Right, int Far) PointsOver(Vector2 min, Vector2 max)
    {
        var from = (min - Origin - new Vector2(MaxRoom)) / GroundMap.CellSize;
        var to = (max - Origin + new Vector2(MaxRoom)) / GroundMap.CellSize;
        return (Math.Max(0, (int)from.X), Math.Max(0, (int)from.Y), Math.Min(Width - 1, (int)to.X), Math.Min(Rows - 1, (int)to.Y));
    }
}

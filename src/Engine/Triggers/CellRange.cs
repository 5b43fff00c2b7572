using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Triggers;

/// <summary>The cells of the ground, both ends included, over which something stands.</summary>
internal readonly record struct CellRange(int Left, int Near, int Right, int Far)
{
    private const float CellSize = 8;

    /// <summary>No cell at all.</summary>
    public static readonly CellRange None = new(0, 0, -1, -1);

    public static CellRange Over(in Bounds bounds) => new(
        (int)MathF.Floor(bounds.Min.X / CellSize), (int)MathF.Floor(bounds.Min.Z / CellSize),
        (int)MathF.Floor(bounds.Max.X / CellSize), (int)MathF.Floor(bounds.Max.Z / CellSize));
}

/*
 * Takes the count of cells along AspectAxis from the square root of the item count, then divides
 * the room left by the gaps among the cells. Each layout call, for either axis, writes the result
 * into the grid's Limit, LimitCount and CellSize.
 */
using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Layouts;

namespace Keepshore.Game.Ui.Layouts;

/// <summary>A nearly square grid whose cells fill its rect.</summary>
public sealed class ContentFitterGridGroup : FendleGridLayoutGroup
{
    public ERoundType RoundType { get; init; }

    /// <summary>The axis along which the rounded count of cells lies.</summary>
    public Axis AspectAxis { get; init; }

    /// <summary>Cells take all the room; else they are square.</summary>
    public bool Expand { get; init; } = true;

    public float MaxWidth { get; init; } = float.PositiveInfinity;

    public float MaxHeight { get; init; } = float.PositiveInfinity;

    public int MinColumn { get; init; }

    protected override void OnLayout(Axis axis)
    {
        // Without items the other count would be 0, and the division by cells would give no finite
        // size.
        if (Items.IsEmpty)
            return;
        // For 7 items the root is about 2.65: Default and Ceil give 3, Floor gives 2. MinColumn
        // can only raise this, and it limits rows when AspectAxis is not X.
        int count = Math.Max(Round(MathF.Sqrt(Items.Length)), Math.Max(MinColumn, 1));
        // Rounds up so that an incomplete line gets its room: 7 items at 3 per line take 3 lines.
        int other = (Items.Length + count - 1) / count;
        (Limit, LimitCount) = (AspectAxis == Axis.X ? GridLimit.Columns : GridLimit.Rows, count);
        var cells = AspectAxis == Axis.X ? new Vector2(count, other) : new Vector2(other, count);
        // Negative gaps count as zero here, so they do not enlarge the cells.
        var size = (Room - Vector2.Max(Spacing * (cells - Vector2.One), Vector2.Zero)) / cells;
        if (!Expand)
            size = new Vector2(MathF.Min(size.X, size.Y));
        CellSize = Vector2.Min(size, new Vector2(MaxWidth, MaxHeight));
    }

    private int Round(float count) => RoundType switch
    {
        ERoundType.Default => (int)MathF.Round(count),
        ERoundType.Floor => (int)MathF.Floor(count),
        ERoundType.Ceil => (int)MathF.Ceiling(count),
        _ => throw new InvalidOperationException($"{RoundType} is no way to round"),
    };
}

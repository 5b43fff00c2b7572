using Keepshore.Engine.Canvases.Layouts;

namespace Keepshore.Game.Ui.Layouts;

/// <summary>A grid with about as many columns as rows, whose cells fill its rect.</summary>
public sealed class ContentFitterGridGroup : FendleGridLayoutGroup
{
    public ERoundType RoundType { get; init; }

    /// <summary>The axis along which the number of cells is rounded.</summary>
    public Axis AspectAxis { get; init; }

    /// <summary>Whether the cells fill the whole rect; otherwise they are square.</summary>
    public bool Expand { get; init; } = true;

    /// <summary>Maximum width of a cell.</summary>
    public float MaxWidth { get; init; } = float.PositiveInfinity;

    /// <summary>Maximum height of a cell.</summary>
    public float MaxHeight { get; init; } = float.PositiveInfinity;

    /// <summary>Minimum number of cells along <see cref="AspectAxis"/>.</summary>
    public int MinColumn { get; init; }

    protected override void OnLayout(Axis axis)
    {
        if (Items.IsEmpty)
            return;
        int count = Math.Max(Round(MathF.Sqrt(Items.Length)), Math.Max(MinColumn, 1));
        int other = (Items.Length + count - 1) / count;
        (Limit, LimitCount) = (AspectAxis == Axis.X ? GridLimit.Columns : GridLimit.Rows, count);
        var cells = AspectAxis == Axis.X ? new Vector2(count, other) : new Vector2(other, count);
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
        _ => throw new InvalidOperationException($"Unknown way to round: {RoundType}"),
    };
}

/// <summary>How the number of cells is rounded to a whole one.</summary>
public enum ERoundType
{
    Default,
    Floor,
    Ceil,
}

/// <summary>Stretches the cells of the grid on its object until they fill it along one axis.</summary>
/// <param name="cellRatio">The length of the other side, relative to the stretched one; if left out, that side keeps its length.</param>
public sealed class AdjustGridLayoutCellSize(Axis expand, float? cellRatio = null) : Component
{
    public void UpdateCellSize()
    {
        if (Object.Get<Grid>() is not { } grid)
            return;
        int along = (int)expand;
        float padding = expand == Axis.X ? grid.Padding.Width : grid.Padding.Height;
        float gaps = grid.Spacing[along] * (grid.LimitCount - 1);
        var cell = grid.CellSize;
        cell[along] = (Object.Require<Rect>().Size[along] - padding - gaps) / grid.LimitCount;
        if (cellRatio is { } ratio)
            cell[1 - along] = cell[along] * ratio;
        grid.CellSize = cell;
    }

    protected override void OnCreated() => Object.Require<Rect>().Resized += UpdateCellSize;

    protected override void OnStarted() => UpdateCellSize();

    protected override void OnDestroyed() => Object.Require<Rect>().Resized -= UpdateCellSize;
}

/// <summary>A grid that aligns an incomplete last row separately. The first word of its name has no meaning here.</summary>
public class FendleGridLayoutGroup : Grid
{
    public FendleGridLayoutGroup() => AlignsLastRow = true;
}

using System.Numerics;

namespace Keepshore.Engine.Canvases.Layouts;

/// <summary>Arranges the children in cells of one size, row by row. Subclasses can adjust the cells in <see cref="Layout.OnLayout"/>.</summary>
public class Grid : Layout
{
    public Vector2 CellSize { get; set => Relayout(ref field, value); } = new(100);
    public Vector2 Spacing { get; set => Relayout(ref field, value); }
    public GridLimit Limit { get; set => Relayout(ref field, value); }

    /// <summary>Number of columns or rows, if <see cref="Limit"/> is set to one of them.</summary>
    public int LimitCount { get; set => Relayout(ref field, Math.Max(value, 1)); } = 1;

    /// <summary>Whether an incomplete last row is aligned by itself instead of continuing below the first cells.</summary>
    public bool AlignsLastRow { get; set => Relayout(ref field, value); }

    /// <summary>Returns the length that a number of cells takes.</summary>
    protected float Block(int cells, Axis axis)
        => cells * (CellSize[(int)axis] + Spacing[(int)axis]) - Spacing[(int)axis];

    protected override float Preferred(Axis axis)
    {
        // Until its width is known, a grid without a limit aims for a square.
        int columns = Limit == GridLimit.Room && axis == Axis.X ? (int)MathF.Ceiling(MathF.Sqrt(Items.Length)) : Columns;
        return PaddingOf(axis) + MathF.Max(Block(axis == Axis.X ? columns : LinesOf(columns), axis), 0);
    }

    protected override void Arrange(Axis axis)
    {
        if (Items.IsEmpty)
            return;
        bool isHorizontal = axis == Axis.X;
        int columns = Columns;
        int rows = LinesOf(columns);
        int cells = isHorizontal ? Math.Min(columns, Items.Length) : rows;
        int cellsInLastRow = Items.Length - (rows - 1) * columns;
        for (int i = 0; i < Items.Length; i++)
        {
            int cellsTogether = isHorizontal && AlignsLastRow && i / columns == rows - 1 ? cellsInLastRow : cells;
            int cell = isHorizontal ? i % columns : i / columns;
            Put(Items[i], axis, StartOf(Block(cellsTogether, axis), axis) + Block(cell, axis) + Spacing[(int)axis], CellSize[(int)axis]);
        }
    }

    private int Columns => Limit switch
    {
        GridLimit.Columns => LimitCount,
        GridLimit.Rows => Math.Max(LinesOf(LimitCount), 1),
        _ => Math.Max((int)((Room.X + Spacing.X + .01f) / MathF.Max(CellSize.X + Spacing.X, .01f)), 1),
    };

    /// <summary>Returns how many rows, or columns, the children fill if each has this many cells.</summary>
    private int LinesOf(int cells) => (Items.Length + cells - 1) / cells;
}

/// <summary>What determines the number of cells side by side.</summary>
public enum GridLimit
{
    /// <summary>As many as fit into the rect.</summary>
    Room,
    Columns,
    Rows,
}

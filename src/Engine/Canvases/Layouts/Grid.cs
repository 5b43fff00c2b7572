using System.Numerics;

namespace Keepshore.Engine.Canvases.Layouts;

/// <summary>Puts the children in cells of one size, row by row. Others may derive from it and choose the cells anew in <see cref="Layout.OnLayout"/>.</summary>
public class Grid : Layout
{
    public Vector2 CellSize { get; set => Relayout(ref field, value); } = new(100);

    public Vector2 Spacing { get; set => Relayout(ref field, value); }

    public GridLimit Limit { get; set => Relayout(ref field, value); }

    /// <summary>How many columns or rows there are, if the limit asks for them.</summary>
    public int LimitCount { get; set => Relayout(ref field, Math.Max(value, 1)); } = 1;

    /// <summary>An incomplete last line is aligned by itself, in place of going on below the first cells.</summary>
    public bool AlignsLastLine { get; set => Relayout(ref field, value); }

    /// <summary>The room that a number of cells takes.</summary>
    protected float Block(int cells, Axis axis)
        => cells * (CellSize[(int)axis] + Spacing[(int)axis]) - Spacing[(int)axis];

    protected override float Preferred(Axis axis)
    {
        // A grid without a limit would like to be square, until its width is known.
        int columns = Limit == GridLimit.Room && axis == Axis.X ? (int)MathF.Ceiling(MathF.Sqrt(Items.Length)) : Columns;
        return Padded(axis) + MathF.Max(Block(axis == Axis.X ? columns : LinesOf(columns), axis), 0);
    }

    protected override void Arrange(Axis axis)
    {
        if (Items.IsEmpty)
            return;
        bool isAlong = axis == Axis.X;
        int perLine = Columns;
        int lines = LinesOf(perLine);
        int cells = isAlong ? Math.Min(perLine, Items.Length) : lines;
        int inLastLine = Items.Length - (lines - 1) * perLine;
        for (int i = 0; i < Items.Length; i++)
        {
            int inLine = isAlong && AlignsLastLine && i / perLine == lines - 1 ? inLastLine : cells;
            int cell = isAlong ? i % perLine : i / perLine;
            Put(Items[i], axis, StartOf(Block(inLine, axis), axis) + Block(cell, axis) + Spacing[(int)axis], CellSize[(int)axis]);
        }
    }

    private int Columns => Limit switch
    {
        GridLimit.Columns => LimitCount,
        GridLimit.Rows => Math.Max(LinesOf(LimitCount), 1),
        _ => Math.Max((int)((Room.X + Spacing.X + .01f) / MathF.Max(CellSize.X + Spacing.X, .01f)), 1),
    };

    private int LinesOf(int perLine) => (Items.Length + perLine - 1) / perLine;
}

/// <summary>What decides how many cells lie side by side.</summary>
public enum GridLimit
{
    /// <summary>As many as fit into the rect.</summary>
    Room,
    Columns,
    Rows,
}

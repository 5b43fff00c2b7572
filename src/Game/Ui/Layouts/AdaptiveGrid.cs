using Keepshore.Engine.Canvases.Layouts;

namespace Keepshore.Game.Ui.Layouts;

/// <summary>Arranges icons: up to three in one row, more in a grid that is as square as possible.</summary>
public sealed class AdaptiveGrid(Grid gridLayout) : Component
{
    private const float NarrowPart = 1 / 1.5f;

    /// <summary>Whether its own rect becomes narrower when there are only one or two columns.</summary>
    public bool ScaleWidth { get; init; } = true;

    /// <summary>Whether all icons stay in one row. The width is fixed then.</summary>
    public bool SquaredOrder { get; init; }

    /// <summary>Width of its rect with three or more columns.</summary>
    public float InitialWidth { get; init; }

    protected override void OnEnabled()
    {
        var gridRect = gridLayout.Object.Require<Rect>();
        var size = gridRect.Size;
        int count = gridLayout.Object.Children.Count;
        var (columns, rows) = CellsFor(count);
        if (ScaleWidth && !SquaredOrder)
            Object.Require<Rect>().SizeDelta = new Vector2(InitialWidth * (count is 3 or >= 5 ? 1 : NarrowPart), size.Y);
        var cells = new Vector2(columns, rows);
        gridLayout.CellSize = (size - gridLayout.Spacing * (cells - Vector2.One) - new Vector2(gridLayout.Padding.Width, gridLayout.Padding.Height)) / cells;
        gridLayout.Limit = GridLimit.Columns;
        gridLayout.LimitCount = columns;
    }

    private (int Columns, int Rows) CellsFor(int count)
    {
        if (SquaredOrder || count <= 3)
            return (Math.Max(count, 1), 1);
        int columns = (int)MathF.Ceiling(MathF.Sqrt(count));
        return (columns, (count + columns - 1) / columns);
    }
}

/// <summary>Scales the icon and the text of a cell with the cell.</summary>
public sealed class AdaptiveGridElement(Rect imageRectTransform, Rect textRectTransform) : Component
{
    protected override void OnCreated() => Object.Require<Rect>().Resized += Fit;

    protected override void OnEnabled() => Fit();

    protected override void OnDestroyed() => Object.Require<Rect>().Resized -= Fit;

    private void Fit()
    {
        var size = Object.Require<Rect>().Size;
        imageRectTransform.SizeDelta = new Vector2(size.X / 1.2f, size.Y / 1.6f);
        imageRectTransform.AnchoredPosition = new Vector2(0, -size.Y / 1.6f * .125f);
        textRectTransform.SizeDelta = new Vector2(size.X / 1.2f, size.Y / 3);
        textRectTransform.AnchoredPosition = Vector2.Zero;
    }
}

using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Ui.Layouts;

/// <summary>Stretches the cells of the grid on its object until they fill it along one axis.</summary>
/// <param name="cellRatio">The other side as a part of the stretched one; without it that side stays.</param>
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

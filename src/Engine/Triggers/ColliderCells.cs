/*
 * Keeps a list of colliders for each cell, with a collider in every cell that its bounds touch.
 * Put must follow each move, since Find reads only these lists. Find compares cells, not shapes,
 * so callers get candidates that may not overlap.
 */
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Triggers;

/// <summary>Sorts colliders into grid cells of the ground, so that a search looks only at near ones.</summary>
internal sealed class ColliderCells<T> where T : Collider
{
    private readonly Dictionary<(int X, int Z), List<T>> _cells = [];
    private int _search;

    public void Put(T item)
    {
        var cells = CellRange.Over(item.Placed.Bounds);
        if (cells == item.Cells)
            return;
        // This must come before the new range is stored, because Remove finds the old lists
        // through it.
        Remove(item);
        item.Cells = cells;
        for (int x = cells.Left; x <= cells.Right; x++)
        {
            for (int z = cells.Near; z <= cells.Far; z++)
                _cells.GetOrAdd((x, z), static _ => []).Add(item);
        }
    }

    public void Remove(T item)
    {
        var cells = item.Cells;
        item.Cells = CellRange.None;
        // For an item in no cell, the range None ends before it starts, so nothing is looked up.
        for (int x = cells.Left; x <= cells.Right; x++)
        {
            for (int z = cells.Near; z <= cells.Far; z++)
                _cells[(x, z)].Remove(item);
        }
    }

    /// <summary>Adds all colliders in the cells that these bounds touch, each once.</summary>
    public void Find(in Bounds bounds, List<T> into)
    {
        _search++;
        var cells = CellRange.Over(bounds);
        for (int x = cells.Left; x <= cells.Right; x++)
        {
            for (int z = cells.Near; z <= cells.Far; z++)
            {
                if (!_cells.TryGetValue((x, z), out var cell))
                    continue;
                foreach (var item in cell)
                {
                    // A collider over several cells turns up in each; the search number marks it
                    // as already added.
                    if (item.LastSearch == _search)
                        continue;
                    item.LastSearch = _search;
                    into.Add(item);
                }
            }
        }
    }
}

/// <summary>A range of grid cells, both ends included.</summary>
internal readonly record struct CellRange(int Left, int Near, int Right, int Far)
{
    private const float CellSize = 8;

    public static readonly CellRange None = new(0, 0, -1, -1);

    /// <summary>
    /// Floor keeps cells equally wide below zero: X from -3 to 9 gives cells -1 to 1, while a plain
    /// cast would turn -3 / 8 into 0.
    /// </summary>
    public static CellRange Over(in Bounds bounds) => new(
        (int)MathF.Floor(bounds.Min.X / CellSize), (int)MathF.Floor(bounds.Min.Z / CellSize),
        (int)MathF.Floor(bounds.Max.X / CellSize), (int)MathF.Floor(bounds.Max.Z / CellSize));
}

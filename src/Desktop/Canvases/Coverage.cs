using System.Numerics;
using System.Runtime.InteropServices;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Pictures;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>
/// The parts of the screen that a painting covers, as a few rectangles that never overlap. Without a graphics card, most of the
/// time to draw a HUD would be spent on its empty middle.
/// </summary>
internal sealed class Coverage(Fonts fonts)
{
    /// <summary>Side of a tile, in pixels.</summary>
    private const int Tile = 16;

    /// <summary>Margin for the round edges of symbols and letters, which extend slightly beyond their areas, in units of the canvas.</summary>
    private const float Margin = 8;

    private readonly List<SKRectI> _areas = [];
    private bool[] _tiles = [];
    private int _columns;
    private int _rows;

    public ReadOnlySpan<SKRectI> Areas => CollectionsMarshal.AsSpan(_areas);

    /// <summary>The smallest rectangle around all areas.</summary>
    public SKRectI Bounds { get; private set; }

    public void Find(Painting painting, int width, int height)
    {
        (_columns, _rows) = ((width + Tile - 1) / Tile, (height + Tile - 1) / Tile);
        if (_tiles.Length < _columns * _rows)
            _tiles = new bool[_columns * _rows];
        Array.Clear(_tiles);
        foreach (var item in painting.Items)
        {
            if (item.Source is Graphic graphic)
                Mark(item.Place * painting.Place, item.Size, graphic);
        }
        Join();
    }

    private void Mark(in Matrix3x2 place, Vector2 size, Graphic graphic)
    {
        var (from, to) = (Vector2.Zero, size);
        float margin = Margin;
        if (graphic is Image { Picture: RoundedBox box })
            margin += box.RimWidth + box.Foot;
        if (graphic is Label label)
        {
            foreach (var run in label.Runs)
            {
                from = Vector2.Min(from, run.At - new Vector2(0, run.Size));
                to = Vector2.Max(to, run.At + new Vector2(fonts.Width(label.Font, run.Size, run.Text), run.Size / 2));
            }
            margin += label.Size * label.OutlineWidth;
        }
        (from, to) = (from - new Vector2(margin), to + new Vector2(margin));
        Vector2 a = Vector2.Transform(from, place), b = Vector2.Transform(to, place);
        Vector2 c = Vector2.Transform(new Vector2(from.X, to.Y), place), d = Vector2.Transform(new Vector2(to.X, from.Y), place);
        var min = Vector2.Clamp(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)) / Tile, Vector2.Zero, new Vector2(_columns, _rows));
        var max = Vector2.Clamp(Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)) / Tile, Vector2.Zero, new Vector2(_columns, _rows));
        for (int row = (int)min.Y; row < MathF.Ceiling(max.Y); row++)
            _tiles.AsSpan(row * _columns + (int)min.X, (int)MathF.Ceiling(max.X) - (int)min.X).Fill(true);
    }

    /// <summary>Joins adjacent tiles of a row into strips, and equal strips of adjacent rows into rectangles.</summary>
    private void Join()
    {
        _areas.Clear();
        Bounds = default;
        for (int row = 0; row < _rows; row++)
        {
            for (int start = 0; start < _columns; start++)
            {
                if (!_tiles[row * _columns + start])
                    continue;
                int end = start;
                while (end < _columns && _tiles[row * _columns + end])
                    end++;
                Add(new SKRectI(start * Tile, row * Tile, end * Tile, (row + 1) * Tile));
                start = end;
            }
        }
    }

    private void Add(SKRectI strip)
    {
        Bounds = _areas.Count == 0 ? strip : SKRectI.Union(Bounds, strip);
        for (int i = _areas.Count - 1; i >= 0; i--)
        {
            var above = _areas[i];
            if (above.Left != strip.Left || above.Right != strip.Right || above.Bottom != strip.Top)
                continue;
            above.Bottom = strip.Bottom;
            _areas[i] = above;
            return;
        }
        _areas.Add(strip);
    }
}

/*
 * Draws the parts of a symbol in order, with one paint that they share, and keeps the parsed paths
 * until disposal.
 */
using Keepshore.Engine.Canvases.Pictures;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>Draws symbols. Each path is parsed only once.</summary>
internal sealed class SymbolPainter : IDisposable
{
    /// <summary>
    /// Compares keys by reference, so an equal but separate SymbolPath is parsed again.
    /// </summary>
    private readonly Dictionary<SymbolPath, SKPath> _paths = new(ReferenceEqualityComparer.Instance);
    private readonly SKPaint _paint = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };

    public void Draw(SKCanvas canvas, Symbol symbol, Tone tone)
    {
        foreach (var part in symbol.Paths)
        {
            if (!_paths.TryGetValue(part, out var path))
                _paths.Add(part, path = SKPath.ParseSvgPathData(part.Data) ?? throw new FormatException($"The symbol {symbol.Name} has an invalid path"));
            // A width of 0 makes a filled shape, and 2 a line. Style, width and colour are set for
            // each part, because the paint still holds those of the previous one.
            _paint.Style = part.LineWidth > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill;
            _paint.StrokeWidth = part.LineWidth;
            _paint.Color = tone.Of(part.Colour);
            canvas.DrawPath(path, _paint);
        }
    }

    public void Dispose()
    {
        foreach (var path in _paths.Values)
            path.Dispose();
        _paint.Dispose();
    }
}

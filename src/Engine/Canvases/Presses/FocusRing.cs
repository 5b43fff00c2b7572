using System.Numerics;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Canvases.Presses;

/// <summary>The ring round the focused widget.</summary>
internal sealed class FocusRing(CanvasSystem canvases)
{
    /// <summary>Distance of the ring from the widget, in canvas units.</summary>
    private const float Gap = 18;

    private const float Width = 7, Rounding = 46;

    /// <summary>Width of the dark edges on both sides of the ring.</summary>
    private const float EdgeWidth = 3;

    private readonly Painting _painting = new();

    /// <summary>Lies behind the ring, which would be hard to see round an orange button.</summary>
    private readonly Image _edges = MakeLine(0x4A2308, Width + 2 * EdgeWidth, Rounding + EdgeWidth);

    /// <summary>It has to stand out from paper, grass and buttons of any colour.</summary>
    public Image Look { get; } = MakeLine(0xFF6A13, Width, Rounding);

    public void Paint(Widget widget, List<Painting> paintings, in Matrix3x2 toWindow)
    {
        float scale = canvases.Screen.Scale;
        var (min, max) = canvases.AreaOf(widget.Rect);
        var area = new Area(min / scale, max / scale).Expanded(Gap);
        if (_painting.List is not [_, var item] || item.Size != area.Size)
        {
            _painting.List.Clear();
            _painting.List.Add(new PaintItem(
                _edges, Matrix3x2.CreateTranslation(-EdgeWidth, -EdgeWidth), area.Size + new Vector2(2 * EdgeWidth), 1, false));
            _painting.List.Add(new PaintItem(Look, Matrix3x2.Identity, area.Size, 1, false));
            _painting.Version++;
        }
        _painting.Place = Flat.FromUpperLeft(area) * Matrix3x2.CreateScale(scale) * toWindow;
        paintings.Add(_painting);
    }

    private static Image MakeLine(Colour colour, float width, float rounding)
        => new(new RoundedBox { Top = Colour.Clear, Bottom = Colour.Clear, Shine = 0, Line = colour, LineWidth = width, Rounding = rounding });
}

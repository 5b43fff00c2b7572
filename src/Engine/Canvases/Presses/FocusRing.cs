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

    private readonly Painting _painting = new();

    /// <summary>It has to stand out from paper, grass and buttons of any colour.</summary>
    public Image Look { get; } = new(new RoundedBox { Top = Colour.Clear, Bottom = Colour.Clear, Shine = 0, Line = 0xFF6A13, LineWidth = 7, Rounding = 46 });

    public void Paint(Widget widget, List<Painting> paintings, in Matrix3x2 toWindow)
    {
        float scale = canvases.Screen.Scale;
        var (min, max) = canvases.AreaOf(widget.Rect);
        var area = new Area(min / scale, max / scale).Expanded(Gap);
        if (_painting.List is not [var item] || item.Size != area.Size)
        {
            _painting.List.Clear();
            _painting.List.Add(new PaintItem(Look, Matrix3x2.Identity, area.Size, 1, false));
            _painting.Version++;
        }
        _painting.Place = Flat.FromUpperLeft(area) * Matrix3x2.CreateScale(scale) * toWindow;
        paintings.Add(_painting);
    }
}

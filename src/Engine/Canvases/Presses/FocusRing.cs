using System.Numerics;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Canvases.Presses;

/// <summary>The ring round the focused widget. While the widget isn't ready yet, the ring is pale and closes in on it.</summary>
internal sealed class FocusRing(CanvasSystem canvases)
{
    /// <summary>Distance of the ring from the widget, in canvas units: when it is ready, and what is added at most before.</summary>
    private const float Gap = 18, WaitingGap = 30;

    private const float WaitingAlpha = .45f;

    private readonly Painting _painting = new();

    /// <summary>It has to stand out from paper, grass and buttons of any colour.</summary>
    public Image Look { get; } = new(new RoundedBox { Top = Colour.Clear, Bottom = Colour.Clear, Shine = 0, Line = 0xFF6A13, LineWidth = 7, Rounding = 46 });

    /// <param name="wait">Part of the time until the widget is ready that is left, from 1 to 0.</param>
    public void Paint(Widget widget, float wait, List<Painting> paintings, in Matrix3x2 toWindow)
    {
        float scale = canvases.Screen.Scale;
        var (min, max) = canvases.AreaOf(widget.Rect);
        var area = new Area(min / scale, max / scale).Expanded(Gap + WaitingGap * wait);
        if (_painting.List is not [var item] || item.Size != area.Size)
        {
            _painting.List.Clear();
            _painting.List.Add(new PaintItem(Look, Matrix3x2.Identity, area.Size, 1, false));
            _painting.Version++;
        }
        _painting.Alpha = wait > 0 ? WaitingAlpha : 1;
        _painting.Place = Flat.FromUpperLeft(area) * Matrix3x2.CreateScale(scale) * toWindow;
        paintings.Add(_painting);
    }
}

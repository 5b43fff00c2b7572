using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Solids;
using Keepshore.Game.Economy.Flying;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Characters.Indicators;

/// <summary>
/// The layer for numbers and short texts that rise from objects in the world. Each starts beside the others if it would cover them or the number of a
/// health bar.
/// </summary>
public sealed class ItemIndicatorsView(Template<UiFxItemView> indicator) : UiView
{
    /// <summary>Distance that an indicator rises, in canvas units.</summary>
    private const float RiseHeight = 90;

    /// <summary>Seconds in which it grows at the start, and fades at the end.</summary>
    private const float GrowTime = .22f, FadeTime = .275f;

    /// <summary>Distance between two places that are tried for an indicator, in canvas units, and their number in each direction.</summary>
    private const int PlaceDistance = 12, Places = 25;

    /// <summary>Gap between two texts, in canvas units. Without it, "-36-36" would read as one number.</summary>
    private const float Gap = 16;

    private static readonly Vector2[] Directions = [new(0, 1), new(1, 0), new(-1, 0), new(1, 1), new(-1, 1)];

    private readonly List<Area> _taken = [];
    private TweenSystem _tweens = null!;
    private CameraSystem _cameras = null!;
    private HealthBars _bars = null!;

    public TemplatePool<UiFxItemView> Indicators { get; private set; } = null!;

    public void Construct(TweenSystem tweens, CameraSystem cameras, HealthBars bars) => (_tweens, _cameras, _bars) = (tweens, cameras, bars);

    /// <param name="icon">Null for a text without an icon.</param>
    /// <param name="at">Returns the screen position from which the number rises, for a share of its time from 0 to 1.</param>
    /// <param name="seconds">Time in which it rises and fades.</param>
    public void Rise(string text, Picture? icon, Colour colour, Func<float, Vector2> at, float seconds)
    {
        FindTaken();
        var item = Indicators.GetFirstAvailable();
        item.ImageIcon.Picture = icon;
        item.ImageIcon.IsEnabled = icon is not null;
        item.TextAmount.Text = text;
        item.TextAmount.Tint = colour;
        var shape = Measure(item);
        var aside = FindRoom(shape.MovedBy(at(0)));
        Move(0);
        _tweens.Value(0, 1, seconds, Move).InRealTime().Then(() => Indicators.Release(item)).TiedTo(item);

        void Move(float share)
        {
            var start = at(share) + aside;
            var point = start + new Vector2(0, Eases.OutQuad(share) * RiseHeight * Transform.Scale.X);
            item.Way = shape.MovedBy(start).With(shape.MovedBy(point));
            item.Transform.Position = new Vector3(point, 0);
            item.Transform.LocalScale = new Vector3(Eases.OutBack(Math.Min(1, share * seconds / GrowTime)));
            item.Body.Alpha = Math.Min(1, (1 - share) * seconds / FadeTime);
        }
    }

    protected override void OnCreated() => Indicators = new TemplatePool<UiFxItemView>(indicator, Object, capacity: 5);

    /// <summary>Lists where no indicator may start: it would catch up with an earlier one, or rise through a health bar with a number.</summary>
    private void FindTaken()
    {
        _taken.Clear();
        foreach (var item in Indicators.GetActiveTemplates())
        {
            if (item.Body.Alpha == 1)
                _taken.Add(item.Way);
        }
        foreach (var bar in _bars.Numbered)
        {
            // The number is in the bar or over it.
            var reach = new Vector3(bar.Gauge.Width / 2, 0, 0);
            var left = _cameras.View.ToScreen(bar.Transform.Position - reach).Place;
            var right = _cameras.View.ToScreen(bar.TextHealth!.Transform.Position + reach).Place;
            var area = new Area(left, right).Expanded((right.X - left.X) * .1f);
            _taken.Add(area with { Min = area.Min - new Vector2(0, RiseHeight * Transform.Scale.X) });
        }
    }

    /// <summary>Returns what an indicator covers, relative to its place, in pixels.</summary>
    private Area Measure(UiFxItemView item)
    {
        var (text, scale) = (item.TextAmount, Transform.Scale.X);
        var half = new Vector2(((ISized)text).Preferred(Axis.X) + Gap, text.Size + Gap) / 2;
        var area = new Area(text.Rect.AnchoredPosition - half, text.Rect.AnchoredPosition + half);
        if (item.ImageIcon.IsEnabled)
            area = area.With(item.ImageIcon.Rect.Local);
        return new Area(area.Min * scale, area.Max * scale);
    }

    /// <summary>Returns the offset to the nearest free place above or beside its own.</summary>
    private Vector2 FindRoom(Area area)
    {
        for (int i = 0; i < Places; i++)
        {
            foreach (var direction in Directions)
            {
                var offset = direction * i * PlaceDistance * Transform.Scale.X;
                if (!area.MovedBy(offset).OverlapsAny(_taken))
                    return offset;
            }
        }
        return Vector2.Zero;
    }
}

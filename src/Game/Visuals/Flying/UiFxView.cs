using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Flights;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Visuals.Flying;

/// <summary>Lets amounts fly over the screen. It only shows them: whoever asks has booked them already or does so when they land.</summary>
public sealed class UiFxView(Template<UiFxItemView> fxItemView) : UiView
{
    private const int PoolCount = 10, MostIcons = 10;

    /// <summary>How far the icons of a burst lie apart, and spent amounts drift, in units of the canvas.</summary>
    private const float Spread = 90;

    private static readonly Colour Gained = Colour.White, Spent = 0xFF6B5A;

    private TemplatePool<UiFxItemView> _poolFxItem = null!;
    private FlightSystem _flights = null!;
    private Random _random = null!;

    public void Construct(FlightSystem flights, Random random) => (_flights, _random) = (flights, random);

    /// <summary>One icon with its number, from a point of the screen.</summary>
    public Flight CollectSimpleAnimation(long amount, Picture? icon, Vector3 from, Rect target, Action? complete = null)
    {
        return Launch(1, 1.3f, target, complete, null, _ => new FlyingIcon(Take(icon, $"+{amount}", Gained), from, () => target.Centre, _poolFxItem.Release));
    }

    /// <summary>Up to ten icons that burst out of one rect and fly into another, one after another.</summary>
    /// <param name="complete">Called when the last one is there, or when the target is gone.</param>
    /// <param name="flyComplete">Called for each icon.</param>
    public Flight CollectAdvanceAnimation(long rewardCount, Picture? icon, Rect source, Rect target, Action? complete = null, Action? flyComplete = null)
    {
        var middle = source.Centre;
        return Launch(Math.Min(rewardCount, MostIcons), .7f, target, complete, flyComplete,
            piece => new FlyingIcon(Take(icon, "", Gained), middle + Aside(piece.Index, Spread * MathF.Sqrt((piece.Index + .5f) / MostIcons)), () => target.Centre, _poolFxItem.Release));
    }

    /// <summary>A red number that drifts away from a point of the screen.</summary>
    public Flight SpendingAnimation(long amount, Picture? icon, Vector3 from, Action? complete = null)
    {
        var end = from + Aside(_random.Next(MostIcons), Spread);
        return Launch(1, 1, null, complete, null, _ => new FlyingIcon(Take(icon, $"-{amount}", Spent), from, () => end, _poolFxItem.Release) { EndScale = .5f, EndAlpha = 0 });
    }

    protected override void OnCreated() => _poolFxItem = new TemplatePool<UiFxItemView>(fxItemView, Object, PoolCount);

    private Flight Launch(long count, float seconds, Rect? target, Action? complete, Action? flyComplete, Func<FlightPiece, IFlyingPiece> show) => _flights.Launch(new FlightPlan
    {
        Amount = count,
        UnitsPerPiece = 1,
        Gap = .04f,
        AirSeconds = seconds,
        IsOwed = true,
        Target = target,
        Owner = Object.Lifetime,
        Landed = _ => flyComplete?.Invoke(),
        Ended = _ => complete?.Invoke(),
        Show = show,
    });

    private UiFxItemView Take(Picture? icon, string text, Colour colour)
    {
        var item = _poolFxItem.GetFirstAvailable();
        item.ImageIcon.Picture = icon;
        (item.TextAmount.Text, item.TextAmount.Tint) = (text, colour);
        return item;
    }

    /// <summary>The golden angle never sends two neighbours the same way.</summary>
    private Vector3 Aside(int index, float far)
    {
        var (sin, cos) = MathF.SinCos(index * 2.4f);
        return new Vector3(cos, sin, 0) * (far * Transform.Scale.X);
    }
}

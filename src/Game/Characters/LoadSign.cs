using System.Globalization;
using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Game.Characters;

/// <summary>A sign over the hero's load. It shows how much he carries, as piles and machines count it, and for a moment that he can carry no more.</summary>
/// <param name="good">Picture of the good before the number. Without it, the number reads as a part of other numbers near him.</param>
/// <param name="count">Shows the units in all pieces. It has no plus sign, which would read as a gain.</param>
/// <param name="full">Shown when there is no more room.</param>
public sealed class LoadSign(Image good, Label count, Group full) : Component
{
    private const float FullTime = 2, FadeTime = .3f;

    private TweenSystem _tweens = null!;
    private bool _isFull;
    private Tween _fade;

    /// <summary>Whether the message that he can carry no more is visible.</summary>
    public bool SaysFull => full.Alpha > 0;

    public void Construct(TweenSystem tweens) => _tweens = tweens;

    /// <param name="units">0 if he carries nothing, or only as many units as pieces can be seen.</param>
    internal void Show(CurrencyData? carried, long units, bool isFull)
    {
        good.Picture = carried?.icon;
        // An image without a picture is a white square.
        good.Object.IsActive = units > 0 && carried is not null;
        count.Text = units > 0 ? units.ToString(CultureInfo.InvariantCulture) : "";
        if (_isFull == isFull)
            return;
        _isFull = isFull;
        _fade.Kill();
        full.Alpha = isFull ? 1 : 0;
        if (isFull)
            _fade = _tweens.RealDelay(FullTime, () => _fade = _tweens.Fade(full, 0, FadeTime).TiedTo(this)).TiedTo(this);
    }
}

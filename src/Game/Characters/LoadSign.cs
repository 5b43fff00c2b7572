using System.Globalization;

namespace Keepshore.Game.Characters;

/// <summary>A sign over the hero's load. It counts the pieces if some of them aren't drawn, and shows for a moment that he can carry no more.</summary>
/// <param name="count">Shows the number of pieces. It has no plus sign, which would read as a gain.</param>
/// <param name="full">Shown when there is no more room.</param>
public sealed class LoadSign(Label count, Group full) : Component
{
    private const float FullTime = 2, FadeTime = .3f;

    private TweenSystem _tweens = null!;
    private bool _isFull;
    private Tween _fade;

    /// <summary>Whether the message that he can carry no more is visible.</summary>
    public bool SaysFull => full.Alpha > 0;

    public void Construct(TweenSystem tweens) => _tweens = tweens;

    /// <param name="pieces">Number of pieces; 0 if all of them are drawn.</param>
    internal void Show(int pieces, bool isFull)
    {
        count.Text = pieces > 0 ? pieces.ToString(CultureInfo.InvariantCulture) : "";
        if (_isFull == isFull)
            return;
        _isFull = isFull;
        _fade.Kill();
        full.Alpha = isFull ? 1 : 0;
        if (isFull)
            _fade = _tweens.RealDelay(FullTime, () => _fade = _tweens.Fade(full, 0, FadeTime).TiedTo(this)).TiedTo(this);
    }
}

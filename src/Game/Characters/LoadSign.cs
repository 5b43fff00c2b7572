using Keepshore.Engine.Canvases;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;

namespace Keepshore.Game.Characters;

/// <summary>A sign over the hero's load. It counts the pieces that aren't drawn, and shows for a moment that the back is full.</summary>
/// <param name="rest">Shows the number of pieces that aren't drawn.</param>
/// <param name="full">Shown when there is no more room.</param>
public sealed class LoadSign(Label rest, Group full) : Component
{
    private const float SecondsFull = 2, FadeTime = .3f;

    private TweenSystem _tweens = null!;
    private bool _isFull;
    private Tween _fade;

    /// <summary>Whether the message that the back is full is visible.</summary>
    public bool SaysFull => full.Alpha > 0;

    public void Construct(TweenSystem tweens) => _tweens = tweens;

    internal void Show(int hidden, bool isFull)
    {
        rest.Text = hidden > 0 ? $"+{hidden}" : "";
        if (_isFull == isFull)
            return;
        _isFull = isFull;
        _fade.Kill();
        full.Alpha = isFull ? 1 : 0;
        if (isFull)
            _fade = _tweens.RealDelay(SecondsFull, () => _fade = _tweens.Fade(full, 0, FadeTime).TiedTo(this)).TiedTo(this);
    }
}

using Keepshore.Engine.Canvases;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;

namespace Keepshore.Game.Characters;

/// <summary>Stands over what the hero carries. It counts the pieces that are not drawn, and says for a moment that there is no room for more.</summary>
/// <param name="rest">The number of pieces that are not drawn.</param>
/// <param name="full">Seen when there is no more room.</param>
public sealed class LoadSign(Label rest, Group full) : Component
{
    private const float SecondsFull = 2, FadeTime = .3f;

    private TweenSystem _tweens = null!;
    private bool _isFull;
    private Tween _fade;

    /// <summary>The player reads that there is no room for more.</summary>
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

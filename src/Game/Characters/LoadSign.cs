namespace Keepshore.Game.Characters;

/// <summary>A sign over the hero that says for a moment that he can carry no more.</summary>
/// <param name="full">Shown when there is no more room.</param>
public sealed class LoadSign(Group full) : Component
{
    private const float FullTime = 2, FadeTime = .3f;

    private TweenSystem _tweens = null!;
    private bool _isFull;
    private Tween _fade;

    public void Construct(TweenSystem tweens) => _tweens = tweens;

    internal void Show(bool isFull)
    {
        if (_isFull == isFull)
            return;
        _isFull = isFull;
        _fade.Kill();
        full.Alpha = isFull ? 1 : 0;
        if (isFull)
            _fade = _tweens.RealDelay(FullTime, () => _fade = _tweens.Fade(full, 0, FadeTime).TiedTo(this)).TiedTo(this);
    }
}

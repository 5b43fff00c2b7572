/*
 * Runs one tween at a time, held in _tween: a fade-in that hands over to a looped pulse, or a
 * fade-out. Show and Hide kill the running one first. The fade-in needs both the tween system and
 * a live component, so Construct and OnEnabled each try to start it, and the later one succeeds.
 */
using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Tweens;

namespace Keepshore.Game.Ui.Layouts;

/// <summary>Fades in, breathes while it is seen, and fades out.</summary>
/// <param name="scaleCurve">The size over one breath.</param>
public sealed class DoFadeInFadeOutTween(Group canvasGroup, Rect animatedTransform, Ease scaleCurve) : ADoShowHideTween
{
    private TweenSystem? _tweens;
    private Tween _tween;

    public float FadeInDuration { get; init; } = .2f;

    public float FadeOutDuration { get; init; } = .2f;

    public float Duration { get; init; } = 1;

    public void Construct(TweenSystem tweens)
    {
        _tweens = tweens;
        if (IsLive)
            Show();
    }

    public override void Show()
    {
        if (_tweens is null)
            return;
        _tween.Kill();
        canvasGroup.Alpha = 0;
        // Breathe overwrites _tween when the fade ends, so a later Kill reaches the pulse.
        _tween = _tweens.Fade(canvasGroup, 1, FadeInDuration).TiedTo(this).Then(Breathe);
    }

    public override void Hide()
    {
        _tween.Kill();
        // A killed pulse stops at any scale, so the scale is reset; the fade-out then starts from
        // full opacity, even after a half-finished fade-in.
        animatedTransform.Transform.LocalScale = Vector3.One;
        canvasGroup.Alpha = 1;
        _tween = _tweens?.Fade(canvasGroup, 0, FadeOutDuration).TiedTo(this) ?? default;
    }

    protected override void OnEnabled() => Show();

    protected override void OnDisabled() => _tween.Kill();

    private void Breathe() => _tween = _tweens!.Breathe(animatedTransform, scaleCurve, Duration).Loop().TiedTo(this);
}

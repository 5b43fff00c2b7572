/*
 * Scales a rect by a curve through a looped tween, which starts on enabling, or in Construct if
 * the component is already live. Disabling kills the tween and resets the scale to one; Restart
 * does both in turn, so the pulse begins anew.
 */
using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;

namespace Keepshore.Game.Ui.Layouts;

/// <summary>Lets something breathe as long as it is seen.</summary>
/// <param name="scaleCurve">The size over one breath.</param>
public sealed class DoScaleCurveXYTween(Rect animatedTransform, Ease scaleCurve, float duration = 1, int loops = -1) : Component
{
    private TweenSystem? _tweens;
    private Tween _tween;

    public void Construct(TweenSystem tweens)
    {
        _tweens = tweens;
        if (IsLive)
            OnEnabled();
    }

    public void Restart()
    {
        if (!IsLive)
            return;
        OnDisabled();
        OnEnabled();
    }

    /// <summary>
    /// Before Construct there is no tween system, and the field just gets a default tween.
    /// </summary>
    protected override void OnEnabled() => _tween = _tweens?.Breathe(animatedTransform, scaleCurve, duration).Loop(loops).TiedTo(this) ?? default;

    protected override void OnDisabled()
    {
        _tween.Kill();
        animatedTransform.Transform.LocalScale = Vector3.One;
    }
}

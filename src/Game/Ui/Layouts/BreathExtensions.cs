using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Tweens;

namespace Keepshore.Game.Ui.Layouts;

/// <summary>Lets things swell and shrink once.</summary>
internal static class BreathExtensions
{
    /// <summary>Sizes a thing by a curve, once through.</summary>
    public static Tween Breathe(this TweenSystem tweens, Rect thing, Ease scaleCurve, float seconds)
        => tweens.Value(0, 1, seconds, share => thing.Transform.LocalScale = new Vector3(new Vector2(scaleCurve(share)), 1)).Ease(Eases.Linear);
}

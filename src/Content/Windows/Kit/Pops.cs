using Keepshore.Engine.Tweens;
using Keepshore.Game.Ui.Layouts;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Animations for things that pop up or pulse.</summary>
public static class Pops
{
    /// <summary>Lets a thing pop up whenever it is switched on.</summary>
    public static DoScaleCurveXYTween OnShow(Rect thing) => new(thing, static share => .2f + .8f * Eases.OutBack(share), duration: .35f, loops: 1);

    /// <summary>Attracts attention: the thing grows and shrinks by a part of its size.</summary>
    public static DoScaleCurveXYTween Breath(Rect thing, float by, float seconds = 1) => new(thing, share => 1 + by * MathF.Sin(share * MathF.Tau), seconds);
}

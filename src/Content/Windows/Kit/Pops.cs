using Keepshore.Engine.Canvases;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Ui.Layouts;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Lets things move by themselves while they are seen.</summary>
public static class Pops
{
    /// <summary>Jumps out as soon as it is switched on.</summary>
    public static DoScaleCurveXYTween On(Rect thing) => new(thing, static share => .2f + .8f * Eases.OutBack(share), duration: .35f, loops: 1);

    /// <summary>Asks to be looked at: it grows and shrinks by a part of its size.</summary>
    public static DoScaleCurveXYTween Breath(Rect thing, float by, float seconds = 1) => new(thing, share => 1 + by * MathF.Sin(share * MathF.Tau), seconds);
}

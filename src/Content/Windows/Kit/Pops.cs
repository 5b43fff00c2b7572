using Keepshore.Engine.Canvases;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Ui.Layouts;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Lets things jump out as soon as they are switched on.</summary>
public static class Pops
{
    public static DoScaleCurveXYTween On(Rect thing) => new(thing, static share => .2f + .8f * Eases.OutBack(share), duration: .35f, loops: 1);
}

/*
 * Makes the arrow templates of both sides through one method, which differ only in name and
 * feather colour. Each template builds its solids for its first arrow and reuses them for the
 * rest.
 */
using Keepshore.Content.Models;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Game.Battle.Attacks;

namespace Keepshore.Content.Effects;

/// <summary>Arrows, larger than life, so that the eye can follow them. Their feathers tell whose they are.</summary>
public static class Shots
{
    public static readonly Template<BulletFly> Arrow = Make("Arrow", Palette.Blue);

    public static readonly Template<BulletFly> RaiderArrow = Make("RaiderArrow", Palette.Red);

    private static Template<BulletFly> Make(string name, Colour feathers)
    {
        // Kept by the lambda between calls, so a later arrow needs only new models and objects,
        // not new solids.
        Solid? shaft = null, streak = null;
        return new Template<BulletFly>(name, () =>
        {
            // Shaft and tip together reach from -.45 to .66 along Z, the direction of flight.
            var look = new Model(shaft ??= new SolidBuilder().At(0, 0, -.45f, pitch: 90).Cone(.045f, .04f, .85f, 5, Palette.WoodLight)
                .At(0, 0, .4f, pitch: 90).Cone(.1f, 0, .26f, 4, Palette.Steel).At(0, 0, -.4f).Box(.2f, .03f, .26f, feathers).At(0, -.1f, -.4f).Box(.03f, .2f, .26f, feathers).Build(name));
            // Tapers backwards from -.5 to -1.8.
            var trail = new SceneObject("Trail", new Model(streak ??= new SolidBuilder().At(0, 0, -.5f, pitch: -90).Cone(.05f, 0, 1.3f, 4, Palette.Cream).Build(name + "Trail")));
            var arrow = new SceneObject("", look);
            arrow.Add(trail);
            return arrow.Add(new BulletArrow { Shaft = look, Trail = trail });
        });
    }
}

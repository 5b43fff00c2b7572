/*
 * Makes templates for two arrows and two ballista bolts, each of which hands out its BulletFly
 * component rather than the scene object. Arrows are built from simple shapes and carry a solid
 * streak as their trail, while bolts take a ready solid and leave particles. The static fields
 * depend on their order: Flames copies Wake, and the bolts read both, so the particle kinds must
 * stay above them.
 */
using Keepshore.Content.Models;
using Keepshore.Content.Models.Props;
using Keepshore.Engine.Particles;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Characters.Attacks;

namespace Keepshore.Content.Effects;

/// <summary>Arrows and bolts, larger than real ones so that the eye can follow them. The feathers of an arrow show which side shot it.</summary>
public static class Projectiles
{
    /// <summary>
    /// Hardly any speed and no gravity, so the puffs stay about where the bolt left them and draw
    /// its path.
    /// </summary>
    private static readonly ParticleKind Wake = new()
    {
        Life = .6f, Speed = .3f, Spread = 80, Gravity = 0, Radius = .08f, StartSize = .22f, EndSize = .05f, StartTint = Palette.Cream.WithAlpha(.6f),
        EndTint = Palette.Cream.WithAlpha(0),
    };

    /// <summary>
    /// Takes everything but size and tints from Wake, so a change to Wake's life or speed changes
    /// the flames too.
    /// </summary>
    private static readonly ParticleKind Flames = Wake with
    {
        StartSize = .4f, StartTint = Palette.Ember.WithAlpha(.85f), EndTint = Palette.Red.WithAlpha(0),
    };

    public static readonly Template<BulletFly> Arrow = Make("Arrow", Palette.Blue);

    public static readonly Template<BulletFly> RaiderArrow = Make("RaiderArrow", Palette.Red);

    /// <summary>The bolt of a ballista, with a trail of dust.</summary>
    public static readonly Template<BulletFly> Bolt = MakeBolt("Bolt", Arms.Bolt, Wake);

    /// <summary>A burning bolt, with a trail of flames.</summary>
    public static readonly Template<BulletFly> FireBolt = MakeBolt("FireBolt", Arms.FireBolt, Flames);

    private static Template<BulletFly> MakeBolt(string name, Solid solid, ParticleKind trail) => new(name, () =>
    {
        // The emitter sits on the root, so the rotation and scale of the model below don't touch
        // it.
        var bolt = new SceneObject("", new ParticleEmitter(trail, 40) { Trail = 1.6f });
        // A child of its own, so that it can be turned by 90 degrees and enlarged by half without
        // turning the bolt that flies.
        var look = bolt.Add(new SceneObject("Look", new Model(solid)));
        (look.Transform.LocalAngles, look.Transform.LocalScale) = (new Vector3(90, 0, 0), new Vector3(1.5f));
        return bolt.Add(new BulletBallista());
    });

    private static Template<BulletFly> Make(string name, Colour feathers)
    {
        // Captured by the lambda below, so each template builds its two solids once, for its first
        // arrow, and all its later arrows share them. They can't be shared between templates,
        // since the feathers' colour is part of the solid.
        Solid? shaft = null, streak = null;
        return new Template<BulletFly>(name, () =>
        {
            // The arrow points along +Z: the shaft runs from -.45 to .4, where the steel tip goes
            // on to .66. Two crossed plates at the back are the feathers.
            var look = new Model(shaft ??= new SolidBuilder().At(0, 0, -.45f, pitch: 90).Cone(.045f, .04f, .85f, 5, Palette.WoodLight)
                .At(0, 0, .4f, pitch: 90).Cone(.1f, 0, .26f, 4, Palette.Steel).At(0, 0, -.4f).Box(.2f, .03f, .26f, feathers)
                .At(0, -.1f, -.4f).Box(.03f, .2f, .26f, feathers).Build(name));
            // Starts .5 behind the origin and is .5 shorter than TrailLength, so that its thin end
            // lies exactly TrailLength behind the arrow's origin.
            var trail = new SceneObject("Trail",
                new Model(streak ??= new SolidBuilder().At(0, 0, -.5f, pitch: -90).Cone(.05f, 0, BulletArrow.TrailLength - .5f, 4, Palette.Cream)
                .Build(name + "Trail")));
            var arrow = new SceneObject("", look);
            arrow.Add(trail);
            return arrow.Add(new BulletArrow { Shaft = look, Trail = trail });
        });
    }
}

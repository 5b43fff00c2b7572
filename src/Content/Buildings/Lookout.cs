using Keepshore.Content.Effects;
using Keepshore.Content.Models.Buildings;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Triggers;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Cameras;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Visuals.Clips;

namespace Keepshore.Content.Buildings;

/// <summary>The tower that the player's men raise on the ruins of a raiders' tower. It shoots at raiders, who don't attack it.</summary>
public static class Lookout
{
    private static readonly RangeAttackSettings Shot = new(new(Projectiles.Arrow)
    {
        Speed = 14, AlwaysHit = true, VfxHit = Strikes.Puff, VfxHitDestroyDelay = .5f,
    });

    /// <summary>Rises out of the dust once the old tower has fallen.</summary>
    private static readonly OvroAnimationClip Rise = new(.5f, static look => share => look.Transform.LocalScale = new Vector3(1, share, 1))
    {
        Delay = .9f, Ease = Eases.OutBack,
    };

    /// <param name="size">Size of the walls on the ground, in metres.</param>
    /// <param name="damage">Damage of an arrow.</param>
    public static Template<SceneObject> On(Template<SceneObject> ruin, Vector2 size, float damage) => new("Lookout on " + ruin.Name, () =>
    {
        var lookout = new SceneObject("", new Obstacle(Shape.Box(new Vector3(size.X, 4, size.Y))),
            new OcBuildingAttack(Shot) { Damage = damage });
        lookout.Add(ruin.Make());
        lookout.Add(new SceneObject("Look", new Model(Army.Lookout) { CastsShadow = true }, new FadingWalls(),
            new OvroAnimator(new KeyedClip("rise", Rise)) { PlayOnEnable = "rise" }));
        var loophole = lookout.Add(new SceneObject("Loophole").At(0, 3.2f, 0));
        lookout.Add(new BuildingView { BulletSpawnPoint = loophole.Transform });
        return lookout;
    });
}

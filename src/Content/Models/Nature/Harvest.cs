/*
 * Builds the scene objects that give resources when worked on: trees, a boulder, grain, fish and
 * the stump on a plot. A Template holds a name and a factory, and the factory does the work:
 * MakeLook makes an animated root with its model, then an InteractiveObject with amount, repair
 * time, weapon and effects is added. MakeThing does this for the land templates and hands the
 * hidden remains to the resource. FishShoal and Stump call MakeLook themselves, because they add
 * other components.
 */
using Keepshore.Content.Clips;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Animation;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Harvest;

namespace Keepshore.Content.Models.Nature;

/// <summary>Trees, rocks, grain and shoals to gather from, ready to be placed. A table gives their health.</summary>
public static class Harvest
{
    /// <summary>
    /// The whole solid is read when this field is set, but the lambdas run inside the factory, so a
    /// pine gets resource objects of its own while the solids in Trees are shared. Pine is the one
    /// thing here with a rare resource beside the usual one.
    /// </summary>
    public static readonly Template<SceneObject> Pine = MakeThing("Pine", Trees.Pine, ThingMotions.Tree, Trees.Felled,
        static remains => Wood(4, 14, remains, Trees.WornPine),
        static () => new(Trees.GoldenPine, "RegularCoins", 10) { Chance = 5, RequiredBuilding = "BuildingTradeTent", Worn = Trees.WornGoldenPine });

    public static readonly Template<SceneObject> Oak = MakeThing("Oak", Trees.Oak, ThingMotions.Tree, Trees.Felled,
        static remains => Wood(26, 40, remains, Trees.WornOak));

    public static readonly Template<SceneObject> Boulder = MakeThing("Boulder", Rocks.Boulder, ThingMotions.Rock, Rocks.Pebbles,
        static remains => new("Stone", 4)
    {
        RepairTime = 25,
        Clearance = 1.3f,
        WeaponId = "Pickaxe",
        SoundDamage = "stone-hit",
        VfxCollect = "StoneChips",
        Remains = remains,
        Worn = Rocks.WornBoulder,
    });

    /// <summary>
    /// There is no solid for remains, so the factory passes null and the lambda ignores it.
    /// </summary>
    public static readonly Template<SceneObject> GrainPatch = MakeThing("GrainPatch", Plants.GrainPatch, ThingMotions.Small, null, static _ => new("Grain", 4)
    {
        RepairTime = 12,
        DropOnTheGround = true,
        LootSpawnOffset = new(0, .5f, 0),
        WeaponId = "Scissors",
        SoundDamage = "cut",
        VfxCollect = "Leaves",
    });

    /// <summary>Each catch takes until the ring over the shoal is full.</summary>
    public static readonly Template<SceneObject> FishShoal = new("FishShoal", static () =>
    {
        var shoal = MakeLook("FishShoal", SeaAnimals.FishShoal, ThingMotions.Small);
        shoal.Add(new InteractiveObject("Fish", 6)
        {
            LootSpawnOffset = new(0, .3f, 0),
            RepairTime = 15,
            WeaponId = "FishingRod",
            SoundDamage = "splash",
            VfxCollect = "Splash",
        });
        // Trigger and clip of the cast come from the same motion and so stay matched. "fishIdle"
        // and "fishEnd" are plain strings that nothing here checks.
        shoal.Add(new InteractiveObjectExtendProcess
        {
            UiInteractView = Rings.AddOver(shoal, height: 2.2f),
            ProcessDuration = .8f,
            StartCharacterTrigger = PeopleMotions.Cast.Trigger,
            StartCharacterAnimationClip = PeopleMotions.Cast.Clip.Name,
            IdleCharacterTrigger = "fishIdle",
            EndCharacterTrigger = "fishEnd",
            EndCharacterAnimationClip = PeopleClips.PullRod.Name,
        });
        return shoal;
    });

    /// <summary>Makes an old stump on a building plot. It doesn't grow back.</summary>
    public static SceneObject Stump(string guid)
    {
        var stump = MakeLook("Stump", Trees.Stump, ThingMotions.Small);
        stump.Add(new MapGuid(guid));
        stump.Add(new InteractiveObject("Wood", 2) { ShouldRepair = false, Clearance = .8f, WeaponId = "Axe", SoundDamage = "chop", VfxCollect = "WoodChips" });
        return stump;
    }

    /// <summary>
    /// Holds what pine and oak have in common. Only amount, time and solids differ: 4 wood and 14
    /// for a pine, 26 and 40 for an oak.
    /// </summary>
    private static InteractiveObject Wood(int amount, float repairTime, SceneObject? remains, Solid[] worn) => new("Wood", amount)
    {
        RepairTime = repairTime,
        Clearance = 1.05f,
        FallLength = 3.4f,
        LootSpawnOffset = new(0, 1.3f, 0),
        WeaponId = "Axe",
        SoundDamage = "chop",
        VfxCollect = "WoodChips",
        VfxCollectComplete = "Leaves",
        Remains = remains,
        Worn = worn,
    };

    private static Template<SceneObject> MakeThing(
        string name, Solid solid, MotionSet motions, Solid? remainsSolid, Func<SceneObject?, InteractiveObject> resource,
        Func<InteractiveObjectVariable>? rare = null) => new(name, () =>
    {
        var thing = MakeLook(name, solid, motions);
        // Starts inactive, so the whole look is seen first. Add returns the child, which the
        // resource needs as its Remains.
        var remains = remainsSolid is null ? null : thing.Add(new SceneObject("Remains", new Model(remainsSolid) { CastsShadow = true }) { IsActive = false });
        thing.Add(resource(remains));
        if (rare is not null)
            thing.Add(rare());
        return thing;
    });

    /// <summary>
    /// The model sits on a child named by ThingClips.Look, not on the root, so remains can stand
    /// beside it under the same root.
    /// </summary>
    private static SceneObject MakeLook(string name, Solid solid, MotionSet motions)
    {
        var thing = new SceneObject(name, new Animator(motions), new AnimationHelper());
        thing.Add(new SceneObject(ThingClips.Look, new Model(solid) { CastsShadow = true }));
        return thing;
    }
}

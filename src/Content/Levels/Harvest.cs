using Keepshore.Content.Clips;
using Keepshore.Content.Effects;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.Nature;
using Keepshore.Content.Sounds;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Animation;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Ui.Layouts;

namespace Keepshore.Content.Levels;

/// <summary>Trees, rocks, grain and shoals to gather from, ready to be placed. A table gives their health.</summary>
public static class Harvest
{
    public const string StumpName = "Stump";

    /// <summary>Speed at which the fish of a shoal swim round its middle, in degrees per second.</summary>
    private const float SwimSpeed = 25;

    public static readonly Template<SceneObject> Pine = MakeThing("Pine", Trees.Pine, ThingMotions.Tree, Trees.Felled,
        static remains => Wood(4, 14, remains, Trees.WornPine),
        static () => new(Trees.GoldenPine, "RegularCoins", 10) { Chance = 5, RequiredBuilding = TradeBuildings.Tent.Id, Worn = Trees.WornGoldenPine });

    public static readonly Template<SceneObject> Oak = MakeThing("Oak", Trees.Oak, ThingMotions.Tree, Trees.Felled,
        static remains => Wood(26, 40, remains, Trees.WornOak));

    /// <summary>A landmark that only an experienced hero may fell.</summary>
    public static readonly Template<SceneObject> GiantOak = MakeGiant("GiantOak", Trees.Oak, ThingMotions.Tree, Trees.Felled, 1.7f,
        static (remains, size) => Wood(200, 120, remains, Enlarge(Trees.WornOak, size), size), static _ => new() { PlayerLevel = 15 });

    /// <summary>A landmark that yields only to a hero who has learned to use his pickaxe.</summary>
    public static readonly Template<SceneObject> GiantBoulder = MakeGiant("GiantBoulder", Rocks.Boulder, ThingMotions.Rock, Rocks.Pebbles, 2.1f,
        static (remains, size) => Stone(150, 120, remains, Enlarge(Rocks.WornBoulder, size), size),
        static seal => new() { Upgrade = (EUpgradeSequenceType.ObjectsDamageItemTypePickaxe, 3), Seal = seal }, Rocks.Straps);

    public static readonly Template<SceneObject> Boulder = MakeThing("Boulder", Rocks.Boulder, ThingMotions.Rock, Rocks.Pebbles,
        static remains => Stone(4, 25, remains, Rocks.WornBoulder));

    public static readonly Template<SceneObject> GrainPatch = MakeThing("GrainPatch", Plants.GrainPatch, ThingMotions.Small, null, static _ => new("Grain", 4)
    {
        RepairTime = 12,
        // Up to six rings would stand round the hero at once.
        ShouldShowRepairIndicator = false,
        DropOnTheGround = true,
        LootSpawnOffset = new(0, .5f, 0),
        WeaponId = "Scissors",
        SoundDamage = WorkSounds.Cuts,
        VfxCollect = Strikes.Leaves,
    });

    /// <summary>Each catch takes until the ring over the shoal is full.</summary>
    public static readonly Template<SceneObject> FishShoal = new("FishShoal", static () =>
    {
        var shoal = MakeLook("FishShoal", SeaAnimals.FishShoal, ThingMotions.Small, castsShadow: false);
        shoal.FindNamed(ThingClips.Look)!.Add(new Rotate(SwimSpeed));
        shoal.Add(new InteractiveObject("Fish", 6)
        {
            LootSpawnOffset = new(0, .3f, 0),
            RepairTime = 15,
            WeaponId = "FishingRod",
            SoundDamage = WorkSounds.Splashes,
            VfxCollect = Strikes.Splash,
        });
        shoal.Add(new InteractiveObjectExtendProcess
        {
            UiInteractView = Rings.AddOver(shoal, height: 2.2f),
            ProcessDuration = .8f,
            StartCharacterTrigger = PeopleMotions.Cast.Trigger,
            StartCharacterAnimationClip = PeopleMotions.Cast.Clip.Name,
            IdleCharacterTrigger = PeopleMotions.Wait.Trigger,
            EndCharacterTrigger = PeopleMotions.Pull.Trigger,
            EndCharacterAnimationClip = PeopleMotions.Pull.Clip.Name,
        });
        return shoal;
    });

    /// <summary>Makes an old stump on a building plot. It doesn't grow back. Coins lie under its roots.</summary>
    public static SceneObject Stump(string guid)
    {
        var stump = MakeLook(StumpName, Trees.Stump, ThingMotions.Small);
        stump.Add(new MapGuid(guid));
        stump.Add(new InteractiveObject("Wood", 2)
        {
            ShouldRepair = false,
            DestroyCurrency = ("RegularCoins", 2),
            Clearance = .8f,
            WeaponId = "Axe",
            SoundDamage = WorkSounds.Chops,
            VfxCollect = Strikes.WoodChips,
            VfxDestroy = Strikes.StoneChips,
        });
        return stump;
    }

    /// <param name="size">As a multiple of the usual one.</param>
    private static InteractiveObject Wood(int amount, float repairTime, SceneObject? remains, Solid[] worn, float size = 1) => new("Wood", amount)
    {
        RepairTime = repairTime,
        Clearance = 1.05f * size,
        FallLength = 3.4f * size,
        LootSpawnOffset = new(0, 1.3f, 0),
        WeaponId = "Axe",
        SoundDamage = WorkSounds.Chops,
        VfxCollect = Strikes.WoodChips,
        VfxCollectComplete = Strikes.Leaves,
        Remains = remains,
        Worn = worn,
    };

    /// <inheritdoc cref="Wood"/>
    private static InteractiveObject Stone(int amount, float repairTime, SceneObject? remains, Solid[] worn, float size = 1) => new("Stone", amount)
    {
        RepairTime = repairTime,
        Clearance = 1.3f * size,
        WeaponId = "Pickaxe",
        SoundDamage = WorkSounds.StoneHits,
        VfxCollect = Strikes.StoneChips,
        Remains = remains,
        Worn = worn,
    };

    /// <summary>Makes a single large tree or rock that not every hero may work on.</summary>
    /// <param name="size">As a multiple of the usual one.</param>
    /// <param name="seal">What he sees on it from afar until he may work on it.</param>
    private static Template<SceneObject> MakeGiant(
        string name, Solid solid, MotionSet motions, Solid remainsSolid, float size, Func<SceneObject, float, InteractiveObject> resource,
        Func<SceneObject?, InteractiveObjectRequirement> requirement, Solid? seal = null) => new(name, () =>
    {
        var thing = MakeLook(name, Enlarge(solid, size), motions);
        var remains = thing.Add(new SceneObject("Remains", new Model(Enlarge(remainsSolid, size)) { CastsShadow = true }) { IsActive = false });
        thing.Add(resource(remains, size));
        // It moves with the look.
        thing.Add(requirement(seal is null ? null
            : thing.FindNamed(ThingClips.Look)!.Add(new SceneObject("Seal", new Model(Enlarge(seal, size)) { CastsShadow = true }))));
        return thing;
    });

    private static Solid[] Enlarge(Solid[] solids, float size) => [.. solids.Select(solid => Enlarge(solid, size))];

    private static Solid Enlarge(Solid solid, float size) => new SolidBuilder().At(0, 0, 0, 0, size).Add(solid).Build($"Giant{solid.Name}");

    private static Template<SceneObject> MakeThing(
        string name, Solid solid, MotionSet motions, Solid? remainsSolid, Func<SceneObject?, InteractiveObject> resource,
        Func<InteractiveObjectVariable>? rare = null) => new(name, () =>
    {
        var thing = MakeLook(name, solid, motions);
        var remains = remainsSolid is null ? null : thing.Add(new SceneObject("Remains", new Model(remainsSolid) { CastsShadow = true }) { IsActive = false });
        thing.Add(resource(remains));
        if (rare is not null)
            thing.Add(rare());
        return thing;
    });

    /// <param name="castsShadow">False for what always moves, since its shadow would have to be drawn again and again.</param>
    private static SceneObject MakeLook(string name, Solid solid, MotionSet motions, bool castsShadow = true)
    {
        var thing = new SceneObject(name, new Animator(motions), new AnimationHelper());
        thing.Add(new SceneObject(ThingClips.Look, new Model(solid) { CastsShadow = castsShadow }));
        return thing;
    }
}

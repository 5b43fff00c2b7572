using Keepshore.Content.Clips;
using Keepshore.Content.Effects;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.Props;
using Keepshore.Engine.Animation;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Cameras;
using Keepshore.Game.Characters.Indicators;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Data;
using Keepshore.Game.Inventory.Finds;
using Keepshore.Game.Platform;
using Keepshore.Game.Visuals;

namespace Keepshore.Content.Buildings;

/// <summary>Enemy buildings, crates and chests on islands.</summary>
public static class EnemyBuildings
{
    /// <summary>Height at which a guard stands on a tower, in metres.</summary>
    public const float GuardHeight = 3.05f;

    private static readonly Vector2 TowerSize = new(2, 2);

    private static readonly RangeAttackSettings Shot = new(new(Projectiles.RaiderArrow)
    {
        Speed = 14, AlwaysHit = true, VfxHit = Strikes.Puff, VfxHitDestroyDelay = .5f,
    });

    /// <summary>Makes a building that can be destroyed.</summary>
    /// <param name="guid">By this key the battle recognises a fallen building.</param>
    /// <param name="size">Size of the walls on the ground, in metres.</param>
    public static SceneObject Make(string name, string guid, Solid look, Vector2 size, float health, params ReadOnlySpan<Component> roles)
        => Make(name, guid, look, size, WallsOf(size), health, roles);

    /// <summary>Makes the keep, whose fall wins the battle. Attackers strike it from the gatehouse in front of it, where the player sees them.</summary>
    /// <param name="gate">Distance from the keep's middle to the gatehouse, in metres.</param>
    /// <param name="gatehouse">Falls with the keep.</param>
    /// <param name="fall">Sound of its fall.</param>
    public static SceneObject Keep(string guid, Solid look, float gate, float health, Component loot, SceneObject gatehouse, SoundFxData? fall)
    {
        const float OverTheGate = 4.6f;
        var keep = Make("EnemyKeep", guid, look, new(6.4f, 4.6f), gate, health, new OcCastleMainLevel { SoundVictory = fall }, loot);
        keep.Add(new SceneObject(HealthBars.AnchorName).At(0, OverTheGate, -gate));
        keep.Require<OcBuildingTarget>().BuildingsDestroyed = [gatehouse.Require<OcBuildingTarget>()];
        return keep;
    }

    /// <summary>Makes the gatehouse before a keep. It trembles and falls with the keep, and nobody attacks it otherwise.</summary>
    public static SceneObject Gatehouse(string guid, CourtLook look)
    {
        var size = new Vector2(9.6f, 1.6f);
        var gatehouse = Make("Gatehouse", guid, look.Gatehouse, size, new OcBuildingTarget
        {
            IsNonDestructable = true, DestroyedPrefab = Collapses.Of(look.Gatehouse, size), NonDestroyedPrefab = Collapses.Ruin(look.BareGatehouse, size),
        });
        // Keeps people out of the gap between gatehouse and keep, where the camera wouldn't see them. It reaches from the front of the one to the back of the
        // other, so that the hero isn't caught in a corner between them.
        gatehouse.Add(new SceneObject("Ward", new Obstacle(Shape.Box(new Vector3(size.X, 4, 8.5f)))).At(0, 0, 3.45f));
        return gatehouse;
    }

    /// <summary>Makes a tower that shoots at the hero and his soldiers.</summary>
    /// <param name="guard">The guard on the tower, who falls with it.</param>
    /// <param name="raised">Buildings that gain a level when the tower falls.</param>
    /// <param name="leavesLookout">Whether the player's men raise a lookout on its ruins.</param>
    /// <param name="reward">Experience for its fall.</param>
    public static SceneObject Tower(
        string guid, Solid look, float health, float damage, CharacterView? guard = null, IReadOnlyList<BuildingView>? raised = null,
        bool leavesLookout = false, params IReadOnlyList<CurrencyAmount> reward)
    {
        var tower = Make("EnemyTower", guid, look, TowerSize, health, new OcBuildingAttack(Shot) { AttackDistance = 9, AttackSpeed = 2, Damage = damage });
        var target = tower.Require<OcBuildingTarget>();
        (target.LevelUpBuildings, target.AddCurrencyOnDestroy) = (raised ?? [], reward);
        if (leavesLookout)
            target.NonDestroyedPrefab = Lookout.On(target.NonDestroyedPrefab!, TowerSize, damage);
        tower.Require<BuildingView>().BulletSpawnPoint = tower.Add(new SceneObject("Bow").At(0, GuardHeight + 1, 0)).Transform;
        if (guard is not null)
            tower.Add(guard.Object.At(0, GuardHeight, 0));
        return tower;
    }

    /// <summary>Makes barracks that bring the fallen raiders of a camp back, one after the other.</summary>
    public static SceneObject Barracks(string guid, Solid look, Squad squad, float health)
    {
        var door = new SceneObject("Door").At(0, 0, -2.6f);
        var barracks = Make("EnemyBarracks", guid, look, new(4.8f, 3.2f), health,
            new OcSquadRepair { Squad = squad, productionInterval = 10, SpawnPoint = door, VfxSpawnCharacter = Strikes.Dust });
        barracks.Add(door);
        return barracks;
    }

    /// <summary>Makes crates that drop their goods when they break.</summary>
    public static SceneObject CrateGoods(string guid, float health, params CurrencyAmount[] goods)
        => Make("CrateGoods", guid, RaiderHomes.Crates, new(1.8f, 1.2f), health, Loot(goods));

    /// <summary>Makes the role of a building that drops loot when it falls.</summary>
    public static Component Loot(params CurrencyAmount[] goods)
    {
        var loot = new OcDropCurrencyOnDestroy();
        loot.component.Values = new DropItemOnDestroyValues { currencies = goods, maxInDrop = 6 };
        return loot;
    }

    /// <summary>Makes a chest with an item of gear.</summary>
    /// <param name="isFirst">Whether the hero holds up what he finds before its page opens, so that the player sees what changes.</param>
    public static SceneObject CrateGear(string guid, string item, bool isFirst = false)
    {
        var crate = HiddenChests.Make("CrateGear", guid, Chests.Gear, Chests.GearOpen, reach: 4);
        var gift = crate.Require<CollectableObject>().giveItemOnDestroy.values;
        gift.items = [new() { name = item, autoEquip = true, playEquipAnimation = isFirst }];
        gift.showWindowDelay = isFirst ? 1.5f : 0;
        return crate;
    }

    /// <summary>Returns the distance from the centre at which attackers' reach begins. It must be large enough for a sword to hit from a corner.</summary>
    private static float WallsOf(Vector2 size) => MathF.Max(MathF.Min(size.X, size.Y) / 2, size.Length() / 2 - 1.4f);

    private static SceneObject Make(string name, string guid, Solid look, Vector2 size, float toWalls, float health, params ReadOnlySpan<Component> roles)
        => Make(name, guid, look, size, new OcBuildingTarget
        {
            MaxHealth = health,
            AttackDistanceOffset = toWalls,
            // Barracks would bring raiders back without end.
            IsHighPriorityTarget = roles is [OcSquadRepair, ..],
            DestroyedPrefab = Collapses.Of(look, size),
            NonDestroyedPrefab = Collapses.Ruin(look, size),
        }, roles);

    private static SceneObject Make(string name, string guid, Solid look, Vector2 size, OcBuildingTarget target, params ReadOnlySpan<Component> roles)
    {
        var building = new SceneObject(name, new MapGuid(guid), new Animator(ThingMotions.EnemyBuilding),
            new Obstacle(Shape.Box(new Vector3(size.X, 4, size.Y))), target);
        building.Add(new SceneObject(ThingClips.Look, new Model(look) { CastsShadow = true }, new FadingWalls()));
        foreach (var role in roles)
            building.Add(role);
        building.Add(new BuildingView { IsEnemy = true, FeedbackDestroy = new Feedback { Shake = .03f * size.Length() } });
        return building;
    }
}

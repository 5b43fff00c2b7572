using Keepshore.Content.Clips;
using Keepshore.Content.Effects;
using Keepshore.Content.Models.Props;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Animation;
using Keepshore.Game.Data;
using Keepshore.Game.Inventory.Finds;

namespace Keepshore.Content.Buildings;

/// <summary>Chests that open when the hero stays near them for a moment. They can be opened only once. An old one lies behind each gate at home.</summary>
public static class HiddenChests
{
    /// <summary>Positions on the home island, by the names under which goals and texts know the chests.</summary>
    public static readonly IReadOnlyDictionary<string, Vector2> Positions = new Dictionary<string, Vector2>
    {
        ["ChestMiner"] = new(60, -6), ["ChestAngler"] = new(-20, 53), ["ChestWanderer"] = new(-60, 8),
    };

    /// <summary>Seconds in which the player sees a chest open before a window shows what was in it.</summary>
    private const float WindowDelay = 1;

    /// <param name="onGround">Returns the point on the ground for an x and a z.</param>
    public static SceneObject MakeOld(Func<float, float, Vector3> onGround)
    {
        var chests = new SceneObject("HiddenChests");
        Add("ChestMiner", "0b0e6f0c-6f0e-4a53-9a52-3a2f5c1d1c03", yaw: 24, new FindContents { Gives = [("ChestKey", 1)] });
        Add("ChestAngler", "0b0e6f0c-6f0e-4a53-9a52-3a2f5c1d1c04", yaw: -18, new FindContents
        {
            Gives = [("Gem", 5), ("Tickets", 2)], Drops = [("RegularCoins", 400)],
        }).notificationType = ENotificationType.Indicator;
        Add("ChestWanderer", "0b0e6f0c-6f0e-4a53-9a52-3a2f5c1d1c05", yaw: -30, new FindContents()).skins = [new() { name = "SkinWanderer" }];
        return chests;

        GiveItemOnDestroyValues Add(string name, string guid, float yaw, FindContents contents)
        {
            var chest = Make(name, guid, Chests.Old, Chests.OldOpen, reach: 3.4f);
            chest.Add(contents);
            chest.Require<CollectableObject>().dropCurrencyOnDestroy.enabled = contents.Drops.Count > 0;
            var place = onGround(Positions[name].X, Positions[name].Y);
            chests.Add(chest.At(place.X, place.Y, place.Z, yaw));
            var gifts = chest.Require<CollectableObject>().giveItemOnDestroy.values;
            gifts.showWindowDelay = WindowDelay;
            return gifts;
        }
    }

    /// <param name="look">The chest before it is opened.</param>
    /// <param name="reach">Distance within which the hero opens the chest, in metres.</param>
    public static SceneObject Make(string name, string guid, Solid look, Solid openLook, float reach)
    {
        var (key, find) = (new MapGuid(guid), new CollectableObject { dropItemType = EDropItemType.Give, autoDestroy = false });
        var chest = new SceneObject(name, key, find);
        var full = chest.Add(new SceneObject(ThingClips.Look, new Model(look) { CastsShadow = true }));
        var open = chest.Add(new SceneObject("Open", new Model(openLook) { CastsShadow = true }) { IsActive = false });
        chest.Add(new ChestLid(full, open, Celebrations.Claim));
        find.saveDestroyedMapGuid.enabled = find.destroyWhenPlayerStayTime.enabled = find.giveItemOnDestroy.enabled = true;
        find.saveDestroyedMapGuid.values.mapGuid = key;
        find.destroyWhenPlayerStayTime.values.triggerRadius = reach;
        find.destroyWhenPlayerStayTime.values.timeoutS = 1.2f;
        var motion = chest.Add(new Animator(ThingMotions.Chest));
        find.destroyWhenPlayerStayTime.values.view = new DestroyWhenPlayerStayTimeCv
        {
            progressView = Rings.AddOver(full, height: 1.7f), onPlayerNearby = () => motion.SetTrigger(ThingMotions.Notice),
        };
        return chest;
    }
}

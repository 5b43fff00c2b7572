using Keepshore.Content.Models.Nature;
using Keepshore.Content.Models.Props;
using Keepshore.Content.Windows.Kit;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Monetization.Rewarded;
using Keepshore.Game.Ui.Layouts;

namespace Keepshore.Content.Buildings;

/// <summary>A chest with coins, and an axe for a quick harvest. Both appear on the home island for a while. They cost a ticket or an advert.</summary>
public static class GiftChests
{
    /// <summary>A large blue axe, which turns above a stump, so that it catches the eye from afar. A chest would promise treasure.</summary>
    private static readonly Solid QuickAxe = new SolidBuilder().At(.25f, -.55f, 0, scale: 1.5f, roll: 25).Add(Tools.Axes[1]).Build("QuickAxe");

    /// <summary>Positions at which the chests can appear.</summary>
    public static readonly IReadOnlyList<Vector2> Positions = [new(3.2f, -19.4f), new(11, 7.7f), new(-9, 10), new(20, -2)];

    /// <param name="onGround">Returns the point on the ground for an x and a z.</param>
    public static SceneObject Make(Func<float, float, Vector3> onGround)
    {
        Vector3[] places = [.. Positions.Select(position => onGround(position.X, position.Y))];
        var chests = new SceneObject("GiftChests");
        chests.Add(MakeChest("ChestCoins", "0b0e6f0c-6f0e-4a53-9a52-3a2f5c1d1c01", EFeatureUnlockType.RwChest, Chests.Plain, places,
            timerHeight: 2.2f).At(places[0]));
        // The remaining time is above the axe.
        var boost = MakeChest("ChestBoost", "0b0e6f0c-6f0e-4a53-9a52-3a2f5c1d1c02", EFeatureUnlockType.RwChestHarvestBoost, Trees.Stump, places,
            timerHeight: 3.7f).At(places[1]);
        boost.FindNamed("Chest")!.Add(new SceneObject("Axe", new Model(QuickAxe), new Rotate(40)).At(0, 2, 0));
        chests.Add(boost);
        return chests;
    }

    /// <summary>Makes a chest that stands beside its zone: the hero doesn't stop on top of it, and it hides nothing of the mark.</summary>
    private static SceneObject MakeChest(string name, string guid, EFeatureUnlockType kind, Solid look, IReadOnlyList<Vector3> places, float timerHeight)
    {
        var chest = new SceneObject(name, new MapGuid(guid)) { IsActive = false };
        var mark = Spots.Add(chest, "Ground", default, Icons.Ticket);
        var body = chest.Add(new SceneObject("Chest", new Model(look)).At(-1.9f, 0, 0));
        chest.Add(new OcRwChest(kind, places) { ActivateTriggerZone = mark, Stay = Rings.AddTimer(body, timerHeight, reach: 9) });
        chest.Add(new ObjectComponentInjector());
        return chest;
    }
}

using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.Goods;
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Monetization.Rewarded;

namespace Keepshore.Content.Buildings;

/// <summary>Buildings that give something for a ticket or an advert: a load of goods, a carrier's work or a better weapon.</summary>
public static class GiftPosts
{
    /// <summary>Distance within which the signs are visible, in metres.</summary>
    private const float SignRange = 7;

    public static Component[] Cart(SceneObject cart)
    {
        string[] goods = ["Wood", "Planks", "RegularCoins", "Iron"];
        var load = new Stock();
        StockFormation[] piles = [.. goods.Select(good => new StockFormation { Stock = load, Shows = id => id == good })];
        foreach (var (pile, good) in piles.Zip(goods))
            cart.Add(Pile.LayOut(pile, Pieces.Of(good), new Vector2(3, .8f), places: 12).At(.1f, 0, -1.15f));
        return
        [
            new OcRwCard(goods)
            {
                ActivateTriggerZone = AddMark(cart, new Vector2(-5.6f, -1.8f)),
                ActivateUiTriggerZone = Spots.AddNear(cart, "Near gift", new Vector2(2 * SignRange)), StockFormation = piles[0],
                Sign = MakeSign(cart, 1.9f, x: -.7f),
            },
        ];
    }

    /// <summary>Makes the roles of the post whose carrier brings wood to the sawmill while he is hired.</summary>
    public static Component[] HirePost(SceneObject post)
    {
        var bench = post.Add(new SceneObject("Bench").At(2.6f, 0, -1.6f, yaw: 180));
        return
        [
            new OcProductionTransporterBot(new CharacterSpawnData("Carrier", bench))
            {
                CollectionZones = [Works.Woodcutter.Id], Intakes = [Works.Sawmill.Id],
            },
            new OcRwBotHiring
            {
                ActivateTriggerZone = AddMark(post, new Vector2(0, -(Works.HirePost.Depth + Spots.Size) / 2 - .4f)),
                Sign = MakeSign(post, 3.4f, new ModelPicture(static () => Pieces.Log), becomes: new ModelPicture(static () => Pieces.Planks)),
            },
        ];
    }

    /// <summary>Makes the role of the weapon rack on islands, where it lends a weapon.</summary>
    public static Component[] Rack(SceneObject rack)
        => [new OcRwWeapon("SwordLegendary") { ActivateTriggerZone = Spots.Add(rack, "Blades", new Vector2(0, -3), SymbolBook.Blade) }];

    private static TriggerZone AddMark(SceneObject building, Vector2 at) => Spots.AddClaim(building, "Gift", at, Icons.Ticket);

    /// <param name="x">Distance from the middle of the building towards its mark, since a narrow screen shows only what is near the hero.</param>
    /// <param name="good">Null if the load of the building determines the picture.</param>
    /// <param name="becomes">What the good becomes at its destination.</param>
    private static UiRewardedResourcesView MakeSign(SceneObject building, float height, Picture? good = null, Picture? becomes = null, float x = 0)
    {
        const float Size = 96, ArrowWidth = 40, Gap = 12, BarHeight = 24;
        var sign = building.Add(WorldSigns.AtBuilding("Gift sign", becomes is null ? 450 : 450 + Size + ArrowWidth + 2 * Gap, Size + 24, height, SignRange));
        sign.Transform.LocalScale *= .75f;
        sign.Transform.LocalPosition += new Vector3(x, 0, 0);
        var icon = Icons.Of(good);
        var text = Texts.Light(60);
        text.Outline = Looks.Gold.Outline;
        var payment = GiftButtons.Payment(Size);
        var (press, _) = Buttons.Make("Press", Rect.Filling(), Looks.Gold.Face, isCostly: true);
        press.Object.IsActive = false;
        sign.Add(new SceneObject("Ground", Rect.Filling(), new Image(Looks.Tip)));
        sign.Add(press.Object);
        var plate = sign.Add(new SceneObject("Plate", Rect.Filling(), new Row { Spacing = Gap }));
        plate.Add(new SceneObject("Icon", Rect.Sized(Size, Size), icon));
        if (becomes is not null)
        {
            plate.Add(new SceneObject("Arrow", Rect.Sized(ArrowWidth, Size), Texts.Light(60, "›")));
            plate.Add(new SceneObject("Becomes", Rect.Sized(Size, Size), Icons.Of(becomes)));
        }
        var words = plate.Add(new SceneObject("Words", Rect.Sized(190, Size)));
        // Only the sign of the hire post shows a time that passes.
        var bar = becomes is null ? null : Bars.Make("Passed", Rect.At(.5f, 0, 190, BarHeight), Looks.DarkTrack, Looks.GreenFill);
        words.Add(new SceneObject("Text", Rect.Filling(0, 0, 0, bar is null ? 0 : BarHeight), text));
        if (bar is not null)
            words.Add(bar.Object);
        plate.Add(payment.Object);
        return sign.Add(new UiRewardedResourcesView { icon = icon, text = text, payment = payment, button = press, iconProgressBarTimer = bar });
    }
}

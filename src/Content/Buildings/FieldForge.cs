/*
 * Assembles the forge as one tree of objects: a solid body with its model, smoke, a paid zone in
 * front and a sign that hangs on the zone, so its place is relative to the zone. Make only builds
 * and connects these parts. OcForgeZone comes last because it takes the zone, the smoke and the
 * sign's texts made before it.
 */
using Keepshore.Content.Effects;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Content.Buildings;

/// <summary>The forge at an island's landing. For a payment it gives the militia stronger weapons.</summary>
public static class FieldForge
{
    /// <summary>
    /// Side of the zone in metres. The mark's picture, the zone and its distance from the wall all
    /// use it, so they stay in step.
    /// </summary>
    private const float ZoneSize = 2.6f;

    public static SceneObject Make(string guid)
    {
        var look = Works.Blacksmith;
        var forge = new SceneObject("FieldForge", new BuildingView { ActivateOnStart = true }, new MapGuid(guid),
            new Obstacle(Shape.Box(new Vector3(look.Width, 4, look.Depth))));
        forge.Add(new SceneObject("Look", new Model(look[1]) { CastsShadow = true }));
        var smoke = forge.Add(Smoke.Template.Make().At(0, 2.6f, .6f));
        // Half the depth plus half the zone puts the zone's back edge at the front wall: with a
        // depth of 3, its middle is at z = -2.8 and its edge at -1.5.
        var zone = Spots.AddPaid(forge, "Pay", new Vector2(0, -(look.Depth + ZoneSize) / 2), GroundMarks.Take(SymbolBook.Hammer, ZoneSize), ZoneSize,
            Delays.Forge);
        var (price, owned, filling) = (new PriceTag(Icons.Coin, size: 64), new PriceTag(SymbolBook.Bag, size: 38), new PriceTag(SymbolBook.Hammer, size: 38));
        // The sign is narrow and high enough to stay clear of the squads beside the forge.
        var sign = zone.Object.Add(WorldSigns.AtBuilding("Amount", 400, 250, 2.4f));
        sign.Add(new SceneObject("Price", Rect.At(.5f, 0, 330, 90, new(0, 50)))).Add(price.Object);
        // Both tags fit the row: 180 + 20 + 140 = 340 of 400.
        var stock = sign.Add(new SceneObject("Stock", Rect.At(.5f, 0, 400, 54), new Row { Spacing = 20 }));
        stock.Add(new SceneObject("Owned", Rect.Sized(180, 54))).Add(owned.Object);
        var rest = stock.Add(new SceneObject("Filling", Rect.Sized(140, 54)));
        rest.Add(filling.Object);
        var offer = Texts.Light(44).Says("field_forge_offer");
        offer.Wraps = true;
        sign.Add(new SceneObject("Offer", Rect.At(.5f, 1, 400, 110), offer, new LocalizationHelper()));
        forge.Add(new OcForgeZone(GameConfig.REGULAR_COINS)
        {
            ResourceTriggerZone = zone, WorkIndicator = smoke, TextAmount = filling.Amount, AmountRoot = rest, TextPrice = price.Amount,
            TextOwned = owned.Amount,
        });
        return forge;
    }
}

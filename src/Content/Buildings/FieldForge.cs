using Keepshore.Content.Effects;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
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
    private const float ZoneSize = 2.6f;

    public static SceneObject Make(string guid)
    {
        var look = Works.Blacksmith;
        var forge = new SceneObject("FieldForge", new BuildingView { ActivateOnStart = true }, new MapGuid(guid),
            new Obstacle(Shape.Box(new Vector3(look.Width, 4, look.Depth))));
        forge.Add(new SceneObject("Look", new Model(look[1]) { CastsShadow = true }));
        var smoke = forge.Add(Smoke.Template.Make().At(0, 2.6f, .6f));
        var zone = Spots.AddPaid(forge, "Pay", new Vector2(0, -(look.Depth + ZoneSize) / 2), GroundMarks.Take(SymbolBook.Hammer, ZoneSize), ZoneSize,
            Delays.Forge);
        var amount = new PriceTag(Icons.Coin, size: 64);
        // The sign is narrow and high enough to stay clear of the squads beside the forge.
        var sign = zone.Object.Add(WorldSigns.AtBuilding("Amount", 400, 200, 2.2f));
        sign.Add(new SceneObject("Filling", Rect.At(.5f, 0, 330, 90))).Add(amount.Object);
        var offer = Texts.Light(44).Says("field_forge_offer");
        offer.Wraps = true;
        sign.Add(new SceneObject("Offer", Rect.At(.5f, 1, 400, 110), offer, new LocalizationHelper()));
        forge.Add(new OcForgeZone(GameConfig.REGULAR_COINS) { ResourceTriggerZone = zone, WorkIndicator = smoke, TextAmount = amount.Amount });
        return forge;
    }
}

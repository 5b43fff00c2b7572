using Keepshore.Content.Models.Goods;
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Goods.Trade;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Visuals.Clips;

namespace Keepshore.Content.Buildings;

/// <summary>The signs over stalls and customers.</summary>
public static class MarketSigns
{
    private const string Body = "Body";

    /// <summary>
    /// Makes the sign over a customer: what he wants or has to pay, and the progress of the service. A red badge says that the good is missing.
    /// </summary>
    /// <param name="parent">The customer, or the first place of a queue.</param>
    public static UiMarketTradeView Customer(SceneObject parent, float height)
    {
        // Distance by which the badge overhangs the corner, in units of the canvas. Further in, it would hide a digit.
        const float Overhang = 20;
        var sign = parent.Add(WorldSigns.AtBuilding("Order", 236 + Overhang, 150 + Overhang, height));
        sign.IsActive = false;
        var (icon, amount) = (Icons.Of(null), Texts.Dark(64));
        var fill = new Image(Looks.GreenFill) { Fill = Fill.FromLeft };
        var plate = sign.Add(new SceneObject("Plate", Rect.Filling(4, 4 + Overhang, 4 + Overhang, 4), new Image(Looks.Card)));
        plate.Add(new SceneObject("Good", Rect.At(.06f, .62f, 96, 96), icon));
        plate.Add(new SceneObject("Amount", Rect.At(.92f, .62f, 112, 80), amount));
        plate.Add(new SceneObject("Track", Rect.At(.5f, 0, 170, 26, new(0, 14)), new Image(Looks.LightTrack)))
            .Add(new SceneObject("Fill", Rect.Filling(4, 4, 4, 4), fill));
        var missing = sign.Add(new SceneObject("Missing", Rect.At(1, 1, 56, 56), new Image(Looks.RedBadge)));
        missing.Add(new SceneObject("Mark", Rect.Filling(4, 2, 4, 2), Texts.Light(text: "!")));
        return sign.Add(new UiMarketTradeView
        {
            currencyView = sign.Add(new UiCurrencyView { icon = icon, textAmount = amount }), imageProgress = fill, isErrorRoot = missing,
        });
    }

    /// <summary>Makes the sign with the stock of a stall, and above it the goods that the player could sell from the next level on.</summary>
    public static UiBuildingMarketCapacityView Stock(SceneObject building)
    {
        const float RowHeight = 150;
        var sign = building.Add(WorldSigns.AtBuilding("Stock", 640, 2 * RowHeight, lift: 3.4f));
        sign.Transform.LocalScale *= .7f;
        sign.IsActive = false;
        var here = AddRow("Here", 0);
        var later = AddRow("Later", 1);
        later.Add(new SceneObject("Rise", Rect.Sized(70, 70), Icons.Of(SymbolBook.Rise)));
        return sign.Add(new UiBuildingMarketCapacityView
        {
            collectionCurrencyView = sign.Add(new UiCollection<UiCurrencyView>(here, ZoneSigns.Price)),
            collectionNeedUpgradeCurrencyView = sign.Add(new UiCollection<UiCurrencyView>(later, ZoneSigns.Price)),
        });

        SceneObject AddRow(string name, float y)
            => sign.Add(new SceneObject(name, Rect.At(.5f, y, null, RowHeight - 6), new Image(Looks.Tip),
                new Row { Padding = new Edges(14, 0), Spacing = 14 }));
    }

    /// <summary>Makes the sign over an empty stall that asks for a good.</summary>
    public static UiView Wanted(SceneObject building, string good, Vector3 place)
    {
        var sign = building.Add(WorldSigns.AtBuilding("Wanted", 140, 140, place.Y).At(place));
        sign.IsActive = false;
        var body = sign.Add(new SceneObject(Body, Rect.Filling()));
        body.Add(new SceneObject("Plate", Rect.Filling(14, 14, 14, 14), new Image(Looks.Card)));
        body.Add(new SceneObject("Good", Rect.Filling(22, 22, 22, 22), Icons.Of(new ModelPicture(() => Pieces.Of(good)))));
        body.Add(new SceneObject("Missing", Rect.At(1, 1, 50, 50), new Image(Looks.RedBadge)))
            .Add(new SceneObject("Mark", Rect.Filling(4, 2, 4, 2), Texts.Light(Texts.Small, "!")));
        sign.Add(new OvroAnimator(
            new KeyedClip("show", new OvroAnimationClip(.35f, OvroNodes.Swell(Body, static share => .2f + .8f * Eases.OutBack(share)))),
            new KeyedClip("hide", new OvroAnimationClip(.2f, OvroNodes.Swell(Body, static share => 1 - .8f * Eases.InQuad(share))))));
        return sign.Add(new UiView());
    }
}

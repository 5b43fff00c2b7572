using System.Numerics;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Economy.Purse;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Content.Buildings;

/// <summary>What is written on the ground and over the roofs of a building site.</summary>
public static class ZoneSigns
{
    /// <summary>The side of a zone in metres.</summary>
    public const float Zone = 3;

    /// <summary>Whoever stands so near to its edge stands on it.</summary>
    public const float Edge = .5f;

    /// <summary>Signs on the ground are seen from so low that they are painted higher than wide.</summary>
    public const float Stretch = 1.4f;

    private const float PriceSize = 74;

    /// <summary>Metres from which the player reads what a closed way waits for.</summary>
    private const float NearEnough = 9;

    private static readonly Panel NewEdge = EdgeOn(new Colour(0x1E, 0x33, 0x12, 0x4E)), NextEdge = EdgeOn(new Colour(0x12, 0x3A, 0x78, 0x6E)), UseEdge = EdgeOn(new Colour(0x7A, 0x43, 0x0A, 0x5A));

    private static readonly Panel Filling = new() { Top = new Colour(0xFF, 0xC9, 0x3C, 0xC0), Bottom = new Colour(0xFF, 0xC9, 0x3C, 0xC0), Rounding = 30, Shine = 0 };

    /// <summary>A good and its number below it.</summary>
    public static readonly Template<UiCurrencyView> Price = new("Price", static () =>
    {
        var (icon, amount) = (Icons.Of(null), Texts.Light("", PriceSize));
        var price = new SceneObject("Price", new Rect { SizeDelta = new(PriceSize * 1.8f, PriceSize * 1.7f) });
        price.Add(new SceneObject("Icon", Rect.At(.5f, 1, PriceSize * 1.2f, PriceSize * 1.2f), icon));
        price.Add(new SceneObject("Amount", Rect.At(.5f, 0, PriceSize * 1.8f, PriceSize), amount));
        return price.Add(new UiCurrencyView { icon = icon, textAmount = amount });
    });

    /// <summary>Where a new building is paid for.</summary>
    public static CanvasBuild New() => OnGround(NewEdge, Signs.SignBook.Hammer);

    /// <summary>Where the next level of a building is paid for.</summary>
    public static CanvasBuild Next() => OnGround(NextEdge, Signs.SignBook.Rise);

    /// <summary>Where a building is used: it opens a window, or takes goods.</summary>
    public static CanvasTriggerZone Use(Picture sign, float size) => Mark(UseEdge, sign, size);

    /// <summary>Where a window tells what the next level costs.</summary>
    public static CanvasTriggerZone Ask() => Mark(NextEdge, Signs.SignBook.Rise, Zone);

    /// <summary>Where something begins as soon as its ground is full.</summary>
    public static CanvasTriggerZone Stay(Picture sign, float size)
    {
        var ground = WorldSigns.OnGround(size);
        var progress = AddFilling(ground);
        MarkOut(ground, UseEdge, sign);
        return ground.Add(new CanvasTriggerZone { imageProgress = progress });
    }

    /// <summary>Stands over a site and counts.</summary>
    public static UiTimerBuildingView Timer()
    {
        var sign = WorldSigns.AtBuilding("Timer", 320, 200, height: 3.4f);
        sign.IsActive = false;
        var time = Texts.Light("", 44);
        var fill = new Image(Looks.GreenFill) { Fill = Fill.FromLeft };
        var bar = sign.Add(new SceneObject("Bar", Rect.At(.5f, 1, 300, 62, new(0, -6)), new Image(Looks.DarkTrack)));
        bar.Add(new SceneObject("Fill", Rect.Filling(6, 6, 6, 6), fill));
        bar.Add(new SceneObject("Time", Rect.Filling(), time));
        var speedUp = Buttons.Round("SpeedUp", Rect.At(.5f, 0, 104, 104, new(0, 12)), Looks.Gold, Signs.SignBook.Clock);
        var claim = Buttons.Round("Claim", Rect.At(.5f, 0, 104, 104, new(0, 12)), Looks.Green, Signs.SignBook.Tick);
        sign.Add(speedUp.Object);
        sign.Add(claim.Object);
        return sign.Add(new UiTimerBuildingView { textTimer = time, imageSliderProgress = fill, buttonSpeedup = speedUp, buttonClaim = claim });
    }

    /// <summary>Says what a closed way waits for.</summary>
    public static CanvasRequiredLevel Required()
    {
        var sign = WorldSigns.AtBuilding("Required", 500, 380, height: 3.5f, NearEnough);
        // Small enough to leave the hero beside it in sight.
        sign.Transform.LocalScale *= .55f;
        sign.Add(new SceneObject("Plate", Rect.Filling(8, 60, 8, 12), new Image(Looks.Tip)));
        sign.Add(new SceneObject("Lock", Rect.At(.5f, 1, 120, 120), Icons.Of(Signs.SignBook.Lock)));
        var (caption, level) = (Texts.Light("", 66), Texts.Light("", 66));
        var star = sign.Add(new SceneObject("Level", Rect.At(1, 0, 130, 130), Icons.Of(Signs.SignBook.Star)));
        star.Add(new SceneObject("Number", Rect.Filling(10, 14, 10, 10), level));
        sign.Add(new SceneObject("Caption", Rect.Filling(20, 112, 20, 20), caption));
        return sign.Add(new CanvasRequiredLevel { textCaption = caption, textLevel = level, iconLevelStar = star });
    }

    /// <summary>A dashed edge and a filling that rises with what is paid. The prices stand before it, where nobody covers them who pays.</summary>
    private static CanvasBuild OnGround(Panel edge, Picture sign)
    {
        var ground = WorldSigns.OnGround(Zone);
        var progress = AddFilling(ground);
        MarkOut(ground, edge, sign);

        var board = WorldSigns.AtBuilding("Board", PriceSize * 6.5f, PriceSize * 2, .85f);
        board.Transform.LocalPosition -= new Vector3(0, 0, Zone / 2 + 1.5f);
        var prices = board.Add(new SceneObject("Prices", new Rect { FitsWidth = true, SizeDelta = new(0, PriceSize * 2) }, new Image(Looks.Tip), new Row { Padding = new Edges(14, 0), Spacing = 14 }));

        var both = new SceneObject("Price");
        both.Add(ground);
        both.Add(board);
        var help = MakeHelp();
        both.Add(help.Object);
        return both.Add(new CanvasBuild(both.Add(new UiCollection<UiCurrencyView>(prices, Price))) { imageProgress = progress, Help = help });
    }

    /// <summary>Over the heads of those who stand in the zone.</summary>
    private static ZoneHelp MakeHelp()
    {
        const float Size = 150;
        var sign = WorldSigns.AtBuilding("Help", Size * 3.2f, Size, 3.2f);
        sign.IsActive = false;
        var row = sign.Add(new SceneObject("Both", Rect.Filling(), new Row { Spacing = 20 }));

        var sold = Icons.Of(null);
        var market = Buttons.Round("Market", new Rect { SizeDelta = new(Size, Size) }, Looks.Blue, Signs.SignBook.Shop, 20);
        market.Object.Add(new SceneObject("Sold", Rect.At(1, 1, 92, 92, new(22, 20)), sold));

        var (price, caption) = (new PriceTag(null, "", 56), Texts.Light());
        var gift = Buttons.Price("Gift", new Rect { SizeDelta = new(Size * 1.7f, Size) }, Looks.Gold, caption, price);
        gift.Object.Add(new LocalizationHelper([new LocalizationItem(caption, "general_collect")]));
        row.Add(market.Object);
        row.Add(gift.Object);
        return sign.Add(new ZoneHelp
        {
            marketInfo = market.Object.Add(new UiCanvasResourcesMarketInfoItem { button = market, icon = sold }),
            resourcesButton = gift.Object.Add(new UiCanvasResourcesButtonRwItem { button = gift, uiCurrencyView = price.Object.Add(new UiCurrencyView { icon = price.Icon, textAmount = price.Amount }) }),
        });
    }

    private static CanvasTriggerZone Mark(Panel edge, Picture sign, float size)
    {
        var ground = WorldSigns.OnGround(size);
        MarkOut(ground, edge, sign);
        return ground.Add(new CanvasTriggerZone());
    }

    private static Image AddFilling(SceneObject ground)
    {
        var progress = new Image(Filling) { Fill = Fill.FromBottom, FillAmount = 0 };
        ground.Add(new SceneObject("Filling", Rect.Filling(8, 8, 8, 8), progress));
        return progress;
    }

    private static void MarkOut(SceneObject ground, Panel edge, Picture sign)
    {
        ground.Add(new SceneObject("Edge", Rect.Filling(4, 4, 4, 4), new Image(edge)));
        var mark = ground.Add(new SceneObject("Sign", Rect.At(.5f, .5f, 130, 130)));
        mark.Transform.LocalScale = new Vector3(1, Stretch, 1);
        mark.Add(new SceneObject("Icon", Rect.Filling(), Icons.Of(sign)));
    }

    /// <summary>Places where the hero only stands are round.</summary>
    internal static Panel RoundEdgeOn(Colour ground) => new()
    {
        Top = ground, Bottom = ground, Rounding = 99, Shine = 0, Line = Colour.White, LineWidth = 7, Dash = 26, DashGap = 16,
    };

    private static Panel EdgeOn(Colour ground) => new()
    {
        Top = ground, Bottom = ground, Rounding = 38, Shine = 0, Line = Colour.White, LineWidth = 8, Dash = 34, DashGap = 18,
    };
}

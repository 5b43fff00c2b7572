using System.Numerics;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Content.Buildings;

/// <summary>What is written on the ground and over the roofs of a building site.</summary>
public static class ZoneSigns
{
    /// <summary>The side of a zone in metres.</summary>
    public const float Zone = 3;

    /// <summary>Units of a canvas in a metre.</summary>
    private const float Units = 100;

    private static readonly Panel Edge = new()
    {
        Top = new Colour(0x1E, 0x33, 0x12, 0x4E), Bottom = new Colour(0x1E, 0x33, 0x12, 0x4E), Rounding = 38, Shine = 0, Line = Colour.White, LineWidth = 8, Dash = 34, DashGap = 18,
    };

    private static readonly Panel Filling = new() { Top = new Colour(0xFF, 0xC9, 0x3C, 0x9A), Bottom = new Colour(0xFF, 0xC9, 0x3C, 0x9A), Rounding = 30, Shine = 0 };

    private static readonly Template<UiCurrencyView> Price = new("Price", static () =>
    {
        var tag = new PriceTag(null, "", 74);
        var price = new SceneObject("Price", new Rect { SizeDelta = new(Zone * Units - 40, 82) });
        price.Add(tag.Object);
        return price.Add(new UiCurrencyView { icon = tag.Icon, textAmount = tag.Amount });
    });

    /// <summary>Lies on the ground: a dashed edge, the prices, and a filling that rises with what is paid.</summary>
    public static CanvasBuild OnGround()
    {
        var ground = OfSize("Ground", Zone * Units, Zone * Units, new Canvas { IsInWorld = true, Sharpness = 1.6f });
        ground.Transform.LocalAngles = new Vector3(90, 0, 0);
        ground.Transform.LocalPosition = new Vector3(0, .06f, 0);
        var progress = new Image(Filling) { Fill = Fill.FromBottom, FillAmount = 0 };
        ground.Add(new SceneObject("Filling", Rect.Filling(8, 8, 8, 8), progress));
        ground.Add(new SceneObject("Edge", Rect.Filling(4, 4, 4, 4), new Image(Edge)));
        // Who stands in the middle leaves the near half in sight.
        var prices = ground.Add(new SceneObject("Prices", Rect.Filling(16, 16, 16, 22), new Column { Align = new(.5f, 0) }));
        return ground.Add(new CanvasBuild(ground.Add(new UiCollection<UiCurrencyView>(prices, Price))) { imageProgress = progress });
    }

    /// <summary>Stands over a site and counts.</summary>
    public static UiTimerBuildingView Timer(float height)
    {
        var sign = Upright("Timer", 320, 200, height);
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
    public static CanvasRequiredLevel Required(float height)
    {
        var sign = Upright("Required", 340, 230, height);
        sign.Add(new SceneObject("Plate", Rect.Filling(8, 46, 8, 12), new Image(Looks.Tip)));
        sign.Add(new SceneObject("Lock", Rect.At(.5f, 1, 88, 88), Icons.Of(Signs.SignBook.Lock)));
        var (caption, level) = (Texts.Light("", 38), Texts.Light("", 46));
        var star = sign.Add(new SceneObject("Level", Rect.At(1, 0, 84, 84), Icons.Of(Signs.SignBook.Star)));
        star.Add(new SceneObject("Number", Rect.Filling(10, 14, 10, 10), level));
        sign.Add(new SceneObject("Caption", Rect.Filling(20, 90, 20, 20), caption));
        return sign.Add(new CanvasRequiredLevel { textCaption = caption, textLevel = level, iconLevelStar = star });
    }

    private static SceneObject Upright(string name, float width, float high, float height)
    {
        var sign = OfSize(name, width, high, new Canvas { IsInWorld = true, FacesViewer = true, Sharpness = 1.2f });
        sign.Transform.LocalPosition = new Vector3(0, height, 0);
        return sign;
    }

    private static SceneObject OfSize(string name, float width, float height, Canvas canvas)
    {
        var sign = new SceneObject(name, new Rect { SizeDelta = new(width, height) }, canvas);
        sign.Transform.LocalScale = new Vector3(1 / Units);
        return sign;
    }
}

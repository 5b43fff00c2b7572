/*
 * Builds one page with samples of the kit: buttons, bars, item slots, a window with tabs and a
 * list, and adaptive grids. Make creates the canvas and its ground, then adds five blocks, each
 * from a method that returns a finished object without a parent. The small helpers at the end set
 * a sample state on a widget and hand back its object, so that it can be added in the same
 * expression. Captions, amounts and states are fixed samples, and no actions are attached to the
 * buttons here.
 */
using Keepshore.Content.Models.Goods;
using Keepshore.Content.Symbols;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ui.Layouts;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Shows the most common parts of windows side by side.</summary>
public static class KitPage
{
    private static readonly ModelPicture Gem = new(static () => Pieces.Gem), Log = new(static () => Pieces.Log);

    public static SceneObject Make()
    {
        var page = new SceneObject("KitPage", Rect.Filling(), new Canvas { Order = 500 });
        page.Add(new SceneObject("Ground", Rect.Filling(), new Image(new RoundedBox { Top = 0x9DD866, Bottom = 0x7DBD4F, Rounding = 0, Shine = 0 })));
        page.Add(MakeButtons());
        page.Add(MakeBars());
        page.Add(MakeSlots());
        page.Add(MakeWindow());
        page.Add(MakeGrids());
        return page;
    }

    /// <summary>
    /// Stands in the upper left corner. The seven items take 768 and the six gaps of 30 take 180,
    /// so 948 of the height of 1000 is used; another wide button would no longer fit.
    /// </summary>
    private static SceneObject MakeButtons()
    {
        var column = Area(0, 1, 460, 1000, new(40, -40), 30);
        column.Add(Buttons.Wide("Green", Rect.Sized(380, 104), Looks.Green, Texts.Light(Texts.Big, "Upgrade")).Object);
        column.Add(Buttons.Wide("Blue", Rect.Sized(380, 104), Looks.Blue, Texts.Light(Texts.Big, "Settings"), SymbolBook.Gear).Object);
        column.Add(Buttons.Wide("Gold", Rect.Sized(380, 104), Looks.Gold, Texts.Light(Texts.Big, "Free"), SymbolBook.Postcard).Object);
        column.Add(Buttons.Wide("Red", Rect.Sized(380, 104), Looks.Red, Texts.Light(Texts.Big, "Discard")).Object);
        var locked = Buttons.Wide("Locked", Rect.Sized(380, 104), Looks.Green, Texts.Light(Texts.Big, "Locked"), SymbolBook.Lock);
        locked.IsInteractable = false;
        column.Add(locked.Object);
        column.Add(Buttons.Price("Price", Rect.Sized(380, 138), Looks.Green, Texts.Light(text: "Build"), new PriceTag(Icons.Coin, "1.2K")).Object);
        // Three buttons of 96 and two gaps of 34 make 356, within the width of 380.
        var row = column.Add(new SceneObject("Round", Rect.Sized(380, 110), new Row { Spacing = 34 }));
        // Add returns the object it was given, so the badge becomes a child of the button and not
        // a fourth item of the row.
        row.Add(Buttons.Round("Gear", Rect.Sized(96, 96), Looks.Blue, SymbolBook.Gear).Object).Add(Badge(EAttentionState.Simple));
        row.Add(Buttons.Round("Shop", Rect.Sized(96, 96), Looks.Gold, SymbolBook.Shop).Object).Add(Badge(EAttentionState.UpgradeGreen));
        row.Add(Buttons.Round("Plus", Rect.Sized(96, 96), Looks.Green, SymbolBook.Plus).Object).Add(Badges.WithText("3"));
        return column;
    }

    /// <summary>
    /// Mirrors the buttons in the upper right corner. Its seven items and the gaps of 32 need 630
    /// of the height of 700.
    /// </summary>
    private static SceneObject MakeBars()
    {
        var column = Area(1, 1, 420, 700, new(-40, -40), 32);
        column.Add(IconPlate.Make(Rect.Sized(250, 64), Icons.Coin, "12.4K"));
        column.Add(IconPlate.Make(Rect.Sized(250, 64), Gem, "360"));
        column.Add(IconPlate.Make(Rect.Sized(250, 64), Icons.Ticket, "48"));
        column.Add(Filled(Bars.Make("Green", Rect.Sized(400, 46), Looks.DarkTrack, Looks.GreenFill, Texts.Light(Texts.Small, "Level 7")), .6f));
        // The fill is set by hand to match the text, as 120 / 340 is about .35. Change both
        // together.
        column.Add(Filled(Bars.Make("Blue", Rect.Sized(400, 46), Looks.DarkTrack, Looks.BlueFill, Texts.Light(Texts.Small, "120 / 340")), .35f));
        column.Add(Filled(Bars.WithKnob("Volume", Rect.Sized(400, 34)), .7f));
        column.Add(new SceneObject("Tip", Rect.Sized(400, 120), new Image(Looks.Tip)))
            .Add(new SceneObject("Text", Rect.Filling(26, 14, 26, 14), Texts.Pale(Texts.Small, "Two logs more and the house stands.")));
        return column;
    }

    private static SceneObject MakeSlots()
    {
        // Two columns of 140 with a gap of 30 make 310 of the width of 420, and four items give
        // two rows, 310 of the height of 330.
        var grid = new SceneObject("Slots", Rect.At(1, 0, 420, 330, new(-40, 40)),
            new Grid { CellSize = new(140, 140), Spacing = new(30, 30), Limit = GridLimit.Columns, LimitCount = 2 });
        foreach (var (rarity, picture) in ((int, Picture)[])[(0, Log), (1, Gem), (2, new ModelPicture(static () => Pieces.Key)),
            (3, new ModelPicture(static () => Pieces.Loaf))])
            grid.Add(Slot(Rect.Sized(140, 140), rarity, picture, "×12"));
        return grid;
    }

    private static SceneObject MakeWindow()
    {
        var frame = new WindowFrame(820, 700, Texts.Title("Trade tent"));
        // Moves the window up, away from the grids at the lower edge of the page.
        frame.Body.AnchoredPosition = new(0, 110);
        frame.Background.Object.IsActive = false;
        var group = new ToggleGroup();
        foreach (var (place, caption) in ((string[])["Goods", "Orders", ""]).Index())
        {
            // Each tab starts 236 after the one before, which leaves a gap of 16: at 20, 256 and
            // 492.
            var tab = Tabs.Make(Rect.At(0, 1, 220, 84, new(20 + place * 236, 0)), group, () => Texts.Light(text: caption));
            tab.Toggle.IsOn = place == 0;
            // An empty caption marks the locked tab, here the third. The text for the locked state
            // is set on all three.
            tab.SetLockedState(caption.Length == 0);
            tab.TextLocked!.Text = "Blacksmith Lv 2";
            frame.Content.Add(tab.Object);
        }
        // Lists.Make has to come before the loop, because it puts this layout on the object that
        // then serves as parent of the rows.
        var rows = Lists.Rows();
        frame.Content.Add(Lists.Make(Rect.Filling(0, 78, 0, 0), rows).Object);
        // Eight rows of 128, seven gaps of 14 and the padding of 36 make 1158, more than the
        // window's height of 700, so there is something to scroll.
        for (int i = 0; i < 8; i++)
            rows.Object.Add(MakeRow(i));
        return frame.Root;
    }

    /// <summary>Makes three grids that adapt to the number of their icons.</summary>
    private static SceneObject MakeGrids()
    {
        var row = new SceneObject("Grids", Rect.At(.5f, 0, 840, 230, new(0, 24)), new Row { Spacing = 24 });
        foreach (int count in (int[])[2, 4, 7])
        {
            var grid = new Grid { Spacing = new(8) };
            var plate = row.Add(new SceneObject("Grid", Rect.Sized(260, 220), new Image(Looks.Hollow), grid));
            for (int i = 0; i < count; i++)
            {
                // The same two rects go to the grid element and to the icon and text below. They
                // start with no size, so separate rects for the objects would cut them off from
                // what the element does with these.
                var (icon, text) = (Rect.At(.5f, 1, 0, 0), Rect.At(.5f, 0, 0, 0));
                var cell = plate.Add(new SceneObject("Cell", new Rect(), new Image(Looks.Card), new AdaptiveGridElement(icon, text)));
                cell.Add(new SceneObject("Icon", icon, Icons.Of(i % 2 == 0 ? Log : Gem)));
                cell.Add(new SceneObject("Text", text, Texts.Dark(28, $"{i + 1}")));
            }
            plate.Add(new AdaptiveGrid(grid) { ScaleWidth = false });
        }
        return row;
    }

    /// <summary>
    /// Even rows end with a button and return early, odd ones get a switch. The row's width is 0
    /// because the column stretches its items.
    /// </summary>
    private static SceneObject MakeRow(int i)
    {
        var row = new SceneObject("Row", Rect.Sized(0, 128), new Image(i == 1 ? Looks.ChosenCard : Looks.Card));
        row.Add(Slot(Rect.At(0, .5f, 92, 92, new(20, 2)), i % 4, Icons.Coin, ""));
        row.Add(new SceneObject("Name", Rect.Filling(136, 12, 260, 60), Texts.Dark(text: "Sawmill").ToTheLeft()));
        row.Add(new SceneObject("Text", Rect.Filling(136, 62, 260, 14), Texts.Soft(text: "Bring wood, take planks").ToTheLeft()));
        if (i % 2 == 0)
        {
            row.Add(Buttons.Wide("Go", Rect.At(1, .5f, 210, 80, new(-24, 2)), Looks.Green, Texts.Light(text: "Go")).Object);
            return row;
        }
        // Only odd rows come here: 1 and 5 are on, 3 and 7 are off. The tint of the track and the
        // value of the slider are set as a pair, so that both show the same state.
        var (button, track, slider) = Switches.Make(Rect.At(1, .5f, 150, 70, new(-40, 2)));
        (track.Tint, slider.Value) = i % 4 == 1 ? (Looks.SwitchOn, 1) : (Looks.SwitchOff, 0);
        row.Add(button.Object);
        return row;
    }

    /// <summary>
    /// The rarity is an index into Looks.Rarities and must be from 0 to 3; any other number throws.
    /// MakeRow keeps to this with i % 4.
    /// </summary>
    private static SceneObject Slot(Rect rect, int rarity, Picture picture, string amount)
    {
        var slot = Slots.MakeItem(rect);
        slot.rarityRoot.Picture = Looks.Rarities[rarity];
        slot.icon.Picture = picture;
        slot.amount.Text = amount;
        return slot.Object;
    }

    private static SceneObject Filled(Slider bar, float value)
    {
        bar.Value = value;
        return bar.Object;
    }

    private static SceneObject Badge(EAttentionState state)
    {
        var badge = Badges.Make();
        badge.SetState(state);
        return badge.Object;
    }

    /// <summary>
    /// The point x, y is a share of the parent, from the lower left corner. A positive offset goes
    /// right and up, so a block at the upper right needs (-40, -40) to move inwards.
    /// </summary>
    private static SceneObject Area(float x, float y, float width, float height, Vector2 offset, float spacing)
        => new("Area", Rect.At(x, y, width, height, offset), new Column { Spacing = spacing, Align = new(.5f, 1) });
}

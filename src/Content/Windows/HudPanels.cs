/*
 * Lays out the panels as templates, each of which pairs a tree of scene objects with the view that
 * works on it. A factory makes the icons, labels and bars, places them in the tree and hands the
 * same instances to the view. The panels along the top share constants for the edge, the settings
 * button and the purse, so a change of one width also moves its neighbours. The two lower right
 * buttons come from CornerButton, and AddEntrance gives them and the shop their rays.
 */
using Keepshore.Content.Models.Props;
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Services;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Content.Windows;

/// <summary>
/// The panels along the edges of the screen. Each has its own canvas, so that a change repaints only one of them. The upper left corner below the level
/// is reserved for the goal.
/// </summary>
public static class HudPanels
{
    private const float Edge = 36, ButtonSize = 88;

    /// <summary>Width of each of the three counters that are always visible.</summary>
    private const float ImportantWidth = 200;

    /// <summary>
    /// The purse is 3 * 200 + 2 * 46 = 692 wide. MakePurse doesn't read this sum, only the counter
    /// width and the gap. A fourth counter in the upper row would need a new factor here to keep
    /// the shop clear of it.
    /// </summary>
    private const float ImportantGap = 46, PurseWidth = 3 * ImportantWidth + 2 * ImportantGap;

    /// <summary>Distance from the right edge of the screen to the purse, which lies beside the settings.</summary>
    private const float ToPurse = Edge + ButtonSize + 28;

    private static readonly Vector2 CounterSize = new(178, 50);

    public static readonly Template<UiCastleProgressView> LevelPanel = new(nameof(UiCastleProgressView), MakeLevel);

    public static readonly Template<UiSettingsOpenView> ButtonPanel = new(nameof(UiSettingsOpenView), MakeButtons);

    /// <summary>
    /// ImportantCounter and Counter are initialised after this field, as static fields follow their
    /// order in the text. MakePurse must therefore not run during that initialisation, or it would
    /// pass on null templates.
    /// </summary>
    public static readonly Template<UiPlayerResourcesView> PursePanel = new(nameof(UiPlayerResourcesView), MakePurse);

    public static readonly Template<UiBuffIconView> BuffPanel = new(nameof(UiBuffIconView), MakeBuff);

    public static readonly Template<UiInventoryButtonView> InventoryPanel = new(nameof(UiInventoryButtonView), static () =>
    {
        var (button, place, badge) = CornerButton("Inventory", TabStops.Backpack, 0, Looks.Blue, SymbolBook.Bag);
        var backlight = Hints.Glow();
        // Adding puts the glow last, behind the face at index 0 and the badge at 1 in the list. It
        // then takes over index 1, which moves the badge on to 2.
        button.Object.Add(backlight.Object);
        // The badge stays in front of the ring.
        backlight.Object.SiblingIndex = badge.Object.SiblingIndex;
        return place.Object.Add(new UiInventoryButtonView { button = button, place = place, attentionState = badge, backlight = backlight });
    });

    public static readonly Template<UiDailyRewardsButtonView> DailyPanel = new(nameof(UiDailyRewardsButtonView), static () =>
    {
        var (button, place, badge) = CornerButton("Daily", TabStops.Gifts, 1, Looks.Gold, new ModelPicture(static () => Chests.Present));
        return place.Object.Add(new UiDailyRewardsButtonView { button = button, place = place, attentionState = badge });
    });

    /// <summary>
    /// Both counter templates have the same name and view and differ only in the size of the plate,
    /// from which MakeCounter derives the size of the letters.
    /// </summary>
    private static readonly Template<UiResourceItemView> ImportantCounter = new(nameof(UiResourceItemView), static () => MakeCounter(new(ImportantWidth, 58)));

    private static readonly Template<UiResourceItemView> Counter = new(nameof(UiResourceItemView), static () => MakeCounter(CounterSize));

    /// <summary>Makes a button in the lower right corner, within reach of a thumb.</summary>
    /// <param name="row">Row of the button, counted from 0 at the bottom.</param>
    private static (Button Button, Rect Place, AttentionState Badge) CornerButton(string name, TabStops order, int row, ButtonLook look, Picture symbol)
    {
        const float Size = 108;
        // Row 0 lies 36 above the bottom edge, and row 1 at 36 + 108 + 26 = 170.
        var (place, badge, button) = (Rect.At(1, 0, Size, Size, new(-Edge, Edge + row * (Size + 26))), Badges.Make(),
            Buttons.Round(name, Rect.Filling(), look, symbol, 14));
        button.Object.Add(badge.Object);
        // The rays go in before the button, so that they are drawn behind it. This line also gives
        // the place its scene object, which the next line needs.
        AddEntrance(new SceneObject(name, place, new Canvas { TabOrder = (int)order }));
        place.Object.Add(button.Object);
        return (button, place, badge);
    }

    /// <summary>Adds the rays that shine for a moment behind the button of a new feature, where neither a hand nor a badge covers them.</summary>
    private static void AddEntrance(SceneObject place)
    {
        // Negative margins let the rays reach 58 beyond each side of the place: 108 + 2 * 58 = 224
        // for a corner button.
        var rect = Rect.Filling(-58, -58, -58, -58);
        var rays = place.Add(new SceneObject("Entrance", rect, Icons.Of(SymbolBook.Rays), Pops.OnShow(rect)) { IsActive = false });
        // The helper sits on the place and not on the rays, because the rays start inactive.
        place.Add(new UiHelper(rays) { LifeTime = 1.5f });
    }

    private static UiCastleProgressView MakeLevel()
    {
        const float Disc = 96;
        var panel = new SceneObject("Level", Rect.At(0, 1, 440, Disc, new(Edge, -Edge + 8)), new Canvas());
        var (progress, level, max) = (Texts.Light(Texts.Small), Texts.Light(54, Looks.Blue.Outline), Texts.Light(54, Looks.Gold.Outline));
        var slider = Bars.Make("Bar", Rect.At(1, .5f, 380, 46), Looks.DarkTrack, Looks.GreenFill, progress);
        var icon = Icons.Of(Icons.Star);
        // This one rectangle belongs to the body and is also the view's punch target, so a punch
        // scales the level and the maximum together.
        var punched = Rect.Filling();
        var body = panel.Add(new SceneObject("Body", punched));
        var levelRoot = body.Add(new SceneObject("Next", Rect.Filling()));
        levelRoot.Add(slider.Object);
        levelRoot.Add(new SceneObject("Icon", Rect.At(1, .5f, 62, 62, new(20, 2)), icon));
        // The bar is 380 wide in a panel of 440, so it starts at 60, while the disc reaches to 96.
        // The disc is added after the bar and covers its left end. Its rectangle doubles as the
        // collect point.
        var collect = Rect.At(0, .5f, Disc, Disc);
        levelRoot.Add(new SceneObject("Disc", collect, new Image(Looks.LevelDisc))).Add(new SceneObject("Number", Rect.Filling(8, 8, 8, 8), level));
        // Starts hidden, as the alternative to levelRoot. The view gets both roots, to switch
        // between them.
        var maxRoot = body.Add(new SceneObject("Last", Rect.Filling()) { IsActive = false });
        maxRoot.Add(new SceneObject("Disc", Rect.At(0, .5f, Disc, Disc), new Image(Looks.Gold.Face)))
            .Add(new SceneObject("Number", Rect.Filling(8, 8, 8, 8), max));
        return panel.Add(new UiCastleProgressView
        {
            levelRoot = levelRoot,
            slider = slider,
            textProgress = progress,
            textLevel = level,
            icon = icon,
            CollectPoint = collect,
            punchScaleTransform = punched,
            punchScaleUiHelper = Sparkles.Add(body, Rect.At(0, 1, 54, 54, new(58, 10)), .6f),
            maxLevelRoot = maxRoot,
            textMaxLevel = max,
        });
    }

    private static UiSettingsOpenView MakeButtons()
    {
        // The settings are in the corner, and the shop to the left of the purse.
        const float ToShop = ButtonSize + 28 + PurseWidth + 56;
        // ToShop is 88 + 28 + 692 + 56 = 864, so the panel is 952 wide. Settings takes its right
        // end and the shop its left end, with the purse between them.
        var panel = new SceneObject("Buttons", Rect.At(1, 1, ToShop + ButtonSize, ButtonSize, new(-Edge, -Edge + 6)),
            new Canvas { TabOrder = (int)TabStops.Shop });
        var settings = Round("Settings", Rect.At(1, 1, ButtonSize, ButtonSize), Looks.Blue, SymbolBook.Gear);
        // A canvas of its own gives the settings a different tab stop from the shop, whose stop is
        // on the panel's canvas.
        settings.Object.Add(new Canvas { TabOrder = (int)TabStops.Settings });
        var shop = Round("Shop", Rect.Filling(), Looks.Gold, SymbolBook.Shop);
        // Lies outside the panel, 88 + 26 = 114 to the left of its left edge, and so beside the
        // shop.
        var debug = Round("Debug", Rect.At(0, 1, ButtonSize, ButtonSize, new(-ButtonSize - 26, 0)), Looks.Red, SymbolBook.Bug);
        var place = Rect.At(0, 1, ButtonSize, ButtonSize);
        var badge = Badges.Make();
        // A badge is hidden until it has a state. The view below gets only the badge's object, not
        // its AttentionState, so the state is set here.
        badge.SetState(EAttentionState.Simple);
        shop.Object.Add(badge.Object);
        panel.Add(settings.Object);
        AddEntrance(panel.Add(new SceneObject("ShopPlace", place)));
        place.Object.Add(shop.Object);
        panel.Add(debug.Object);
        return panel.Add(new UiSettingsOpenView
        {
            buttonSettings = settings, buttonShop = shop, placeShop = place, debugBtn = debug, attentionRootButtonShop = badge.Object,
        });

        static Button Round(string name, Rect rect, ButtonLook look, Symbol symbol) => Buttons.Round(name, rect, look, symbol, 10);
    }

    /// <summary>Makes the icon of a buff, beside the level.</summary>
    private static UiBuffIconView MakeBuff()
    {
        // The level panel ends at 36 + 440 = 476 and its star sticks out by 20, so the buff starts
        // at 36 + 480 = 516.
        var panel = new SceneObject("Buff", Rect.At(0, 1, 216, 90, new(Edge + 480, -Edge + 6)), new Canvas());
        var (icon, time) = (Icons.Of(null), Texts.Light(34));
        var plate = panel.Add(IconPlate.Make(Rect.At(.5f, .5f, 176, 62), icon, time));
        return panel.Add(new UiBuffIconView { iconView = plate.Add(new UiBuffIconItemView { icon = icon, timerText = time }) });
    }

    private static UiPlayerResourcesView MakePurse()
    {
        var panel = new SceneObject("Purse", Rect.Filling(), new Canvas { TabOrder = (int)TabStops.Purse });
        var important = panel.Add(new SceneObject("Important", Rect.At(1, 1, null, 62, new(-ToPurse, -Edge - 8)),
            new Row { Spacing = ImportantGap, Align = new(1, .5f) }));
        // Three columns take 3 * 178 + 2 * 40 = 614 of the width of 1000, and two rows take 2 * 50
        // + 18 = 118 of the height of 130.
        var regular = panel.Add(new SceneObject("Goods", Rect.At(1, 1, 1000, 130, new(-ToPurse, -Edge - 96)),
            new Grid { CellSize = CounterSize, Spacing = new(40, 18), Limit = GridLimit.Columns, LimitCount = 3, Align = Vector2.One, AlignsLastRow = true }));
        // A fixed point 36 + 88 + 440 = 564 from the right edge, level with the top of the
        // important row. It doesn't follow the counters.
        var collect = Rect.At(1, 1, 62, 62, new(-Edge - ButtonSize - 440, -Edge - 8));
        panel.Add(new SceneObject("CollectPoint", collect));
        return panel.Add(new UiPlayerResourcesView
        {
            CollectPoint = collect,
            collectionImportantResourceItems = panel.Add(new CollectionResourceItem(important, ImportantCounter)),
            collectionResourceItems = panel.Add(new CollectionResourceItem(regular, Counter)),
        });
    }

    private static UiResourceItemView MakeCounter(Vector2 size)
    {
        // The letters scale with the plate: a height of 50 gives 29. The icon starts without a
        // picture, and the view holds it to set one.
        var (icon, amount) = (Icons.Of(null), Texts.Light(size.Y * .58f));
        var plate = IconPlate.Make(new Rect { SizeDelta = size }, icon, amount);
        return plate.Add(new UiResourceItemView { imageIcon = icon, textAmount = amount, Source = Buttons.Source(plate) });
    }
}

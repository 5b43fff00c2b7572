/*
 * Builds the page with the hero's skins: a grid of cells above, and a description with the buttons
 * for the chosen skin below. Make places the buttons on one spot, and MakeCell likewise stacks the
 * marks for a skin's possible states at the foot of the cell. Which of them is visible is left to
 * UiTabSkinsView and UiSkinCellView, which get a reference to each. The cells come from the Cell
 * template through a UiCollection.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Buildings;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Layouts;

namespace Keepshore.Content.Windows.Character;

/// <summary>The look of the tab with the hero's skins and the buttons to get them.</summary>
internal static class ClothesTab
{
    private const float CellWidth = 182, CellHeight = 236, ButtonWidth = 340, ButtonHeight = 124;

    private static readonly Template<UiSkinCellView> Cell = new(nameof(UiSkinCellView), MakeCell);

    public static UiTabSkinsView Make()
    {
        var page = CharacterWindow.Page("Clothes");
        // Five columns of 182 with four gaps of 14 take 966 units.
        var grid = new Grid { CellSize = new(CellWidth, CellHeight), Spacing = new(14, 18), Limit = GridLimit.Columns, LimitCount = 5 };
        page.Add(Lists.Make(Rect.Filling(0, 0, 0, ButtonHeight + 20), grid).Object);
        // Needs the object that Lists.Make has just given the grid, as does the collection further
        // down.
        grid.Object.Add(new AdjustGridLayoutCellSize(Axis.X));
        var words = Texts.Dark();
        page.Add(new SceneObject("Description", Rect.At(0, 0, 600, ButtonHeight, new(20, 0)), words.ToTheLeft()));

        var wear = Buttons.Wide("Wear", Place(), Looks.Green, Texts.Light(Texts.Big).Says("skin_wear"));
        wear.IsMain = true;
        var price = new PriceTag();
        var buy = Buttons.Price("Buy", Place(), Looks.Green, Texts.Light().Says("skin_buy"), price);
        var (advert, ticket) = GiftButtons.Add(page, Place, static () => Texts.Light().Says(GiftButtons.Take));
        // A plain picture without a button, although it goes to buttonLocked, so it can't be
        // pressed.
        var locked = new SceneObject("Locked", Rect.At(1, 0, 104, 104, new(-20, 6)), Icons.Of(SymbolBook.Lock));
        foreach (var part in (SceneObject[])[wear.Object, buy.Object, locked])
            page.Add(part);
        return page.Add(new UiTabSkinsView
        {
            FeatureUnlockType = EFeatureUnlockType.Customization, descriptionText = words, buttonUseSkin = wear, buttonUnlockSoft = buy,
            buttonUnlockSoftUiCurrencyViewBase = price.AddView(),
            buttonUnlockRewarded = advert, buttonUnlockTicket = ticket, buttonLocked = locked,
            collectionSkinsCell = grid.Object.Add(new UiCollection<UiSkinCellView>(grid.Object, Cell)),
        });

        // Wear, buy, advert and ticket share this place, so the view has to show one at a time. It
        // is a function because each button needs a Rect of its own.
        static Rect Place() => Rect.At(1, 0, ButtonWidth, ButtonHeight);
    }

    private static UiSkinCellView MakeCell()
    {
        // The rectangle is left empty because the grid sets the size of its cells.
        var (press, face) = Buttons.Make("Skin", new Rect(), Looks.Card, greysOut: false);
        var icon = Icons.Of(null);
        var caption = Texts.Dark(Texts.Small);
        var badge = Badges.Make();
        var price = new PriceTag(size: 34);
        var watched = Texts.Light(28);
        caption.Wraps = false;
        // Added before the icon and the texts so that it lies behind them. It starts hidden,
        // whereas the state marks below are not switched off here and depend on the view.
        var selected = face.Add(new SceneObject("Selected", Rect.Filling(), new Image(Looks.ChosenCard)) { IsActive = false });
        face.Add(new SceneObject("Icon", Rect.At(.5f, 1, 124, 124, new(0, -14)), icon));
        // The heights fit without a gap to spare: the states take 12 to 56 from the bottom, the
        // caption 58 to 98, and the icon 98 to 222 of the cell's 236. A taller caption would run
        // into the icon, which is also why it doesn't wrap.
        face.Add(new SceneObject("Caption", Rect.At(.5f, 0, CellWidth - 14, 40, new(0, 58)), caption));
        var bar = Bars.Make("Adverts", Rect.At(.5f, 0, CellWidth - 34, 38, new(0, 16)), Looks.LightTrack, Looks.GreenFill, watched);
        bar.Object.Add(new SceneObject("Postcard", Rect.At(0, .5f, 48, 48, new(-10, 2)), Icons.Of(SymbolBook.Postcard)));
        var (owned, priced) = (AddState("Owned"), AddState("Price"));
        priced.Add(new SceneObject("Plate", Rect.Filling(14, 4, 14, 3), new Image(Looks.Pill) { StopsPresses = false })).Add(price.Object);
        var (worn, closed, single) = (AddSymbol("Worn", SymbolBook.Tick), AddSymbol("Closed", SymbolBook.Lock), AddSymbol("Advert", SymbolBook.Postcard));
        var unknown = face.Add(new SceneObject("Unknown", Rect.Filling(10, 20, 10, 24), Texts.Soft(120, "?")));
        // The bar isn't made by AddState but lies in the same strip, at 16 to 54, so it too has to
        // be hidden while another state is shown.
        face.Add(bar.Object);
        press.Object.Add(badge.Object);
        return press.Object.Add(new UiSkinCellView
        {
            buttonSelect = press, icon = icon, caption = caption, selectedRoot = selected, attentionState = badge, stateOwnedRoot = owned,
            stateUsedRoot = worn, stateLockedRoot = closed,
            stateAvailableRoot = priced, uiCurrencyViewAvailable = price.AddView(), stateAvailableRWBarRoot = bar.Object,
            sliderRwCount = bar, textRwAccumulated = watched, stateAvailableRWSingleRoot = single, stateMysticRoot = unknown,
        });

        SceneObject AddState(string name) => face.Add(new SceneObject(name, Rect.At(.5f, 0, CellWidth - 10, 44, new(0, 12))));

        SceneObject AddSymbol(string name, Symbol symbol)
        {
            var state = AddState(name);
            state.Add(new SceneObject("Symbol", Rect.At(.5f, .5f, 52, 52), Icons.Of(symbol)));
            return state;
        }
    }
}

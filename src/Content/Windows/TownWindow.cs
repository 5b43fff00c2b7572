/*
 * Builds the window with the town's buildings above and the upgrade of the castle below. Make sets
 * up a scrolling grid, which its collection fills with cards from MakeItem, and a foot with the
 * upgrade button, its gain and a panel for when no upgrade can be bought. Button and panel overlap
 * at the bottom, and several parts of a card do so too; the view receives them separately and has
 * to show the ones that fit the state.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Construction.Castle;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Content.Windows;

/// <summary>The look of the window that lists the town's buildings and sells the castle's next level.</summary>
public static class TownWindow
{
    private const int Columns = 3;

    /// <summary>
    /// The size of the window follows from these: 3 * (478 + 4) + 130 = 1576 wide and 622 + 142 +
    /// 136 = 900 high. Changing a cell or the number of columns therefore resizes the window.
    /// </summary>
    private const float CellWidth = 478, CellHeight = 144, Gap = 4, ListHeight = 622, ButtonHeight = 142, PictureSize = 116,
        UpgradeWidth = 480, GainWidth = 440;

    public static readonly Template<UiTownHallUpgradeView> Template = new(nameof(UiTownHallUpgradeView), Make);

    /// <summary>Background of a building. All of them together look like one sheet with thin lines, since none is a button.</summary>
    private static readonly RoundedBox Plain = new() { Top = 0xF6E7C4, Bottom = 0xF6E7C4, Rounding = 0, Shine = 0 };

    private static readonly Template<UiTownHallUpgradeItem> Item = new(nameof(UiTownHallUpgradeItem), MakeItem);

    private static UiTownHallUpgradeView Make()
    {
        var frame = new WindowFrame(Columns * (CellWidth + Gap) + 130, ListHeight + ButtonHeight + 136, Texts.Title().Says("town_title"));
        var buildings = new Grid { CellSize = new(CellWidth, CellHeight), Spacing = new(Gap), Limit = GridLimit.Columns, LimitCount = Columns };
        // Four rows with their gaps take 588 of the 622, not counting any padding of the list. The
        // start of a fifth row shows that there is more to scroll to.
        frame.Content.Add(Lists.Make(Rect.Band(1, ListHeight), buildings).Object);
        var (level, needed) = (Texts.Light(), Texts.Light());
        // Starts empty. The button displays this row, and collectionPrices below fills it with the
        // price of the next level.
        var prices = new SceneObject("Prices", Rect.Filling(), new Row { Spacing = 12 });
        var upgrade = Buttons.Price("Upgrade", Rect.At(.5f, 0, UpgradeWidth, ButtonHeight), Looks.Green, level, prices);
        upgrade.IsMain = true;
        var gain = Texts.Dark(Texts.Small).ToTheRight();
        // Half of both widths is 460, and 30 more make the gap, so the centre lies 490 left of the
        // button's centre. The text is aligned to the right and thus ends next to the button.
        frame.Content.Add(new SceneObject("Gain", Rect.At(.5f, 0, GainWidth, ButtonHeight, new(-(UpgradeWidth + GainWidth) / 2 - 30, 0)), gain));
        // Lies in the same place as the upgrade button and is added before it, so the button would
        // cover it if both were active.
        var wait = frame.Content.Add(new SceneObject("Wait", Rect.At(.5f, 0, 700, 116, new(0, 10)), new Image(Looks.Tip)));
        // The view gets the padlock apart from the panel, so the panel can also appear without it.
        var padlock = wait.Add(new SceneObject("Lock", Rect.At(0, .5f, 84, 84, new(24, 0)), Icons.Of(SymbolBook.Lock)));
        // Equal insets on both sides keep the text centred although the padlock is only on the
        // left.
        wait.Add(new SceneObject("Needed", Rect.Filling(106, 10, 106, 10), needed));
        frame.Content.Add(upgrade.Object);
        return frame.Root.Add(new UiTownHallUpgradeView
        {
            Body = frame.Body, buttonClose = frame.Close, buttonCloseBack = frame.Background, buttonUpgrade = upgrade, textNextLevel = level, textGain = gain,
            maxLevelObject = wait, textNeeded = needed, locked = padlock,
            collectionPrices = prices.Add(new UiCollection<UiCurrencyView>(prices, PriceTag.Item)),
            collectionItems = buildings.Object.Add(new UiCollection<UiTownHallUpgradeItem>(buildings.Object, Item)),
        });
    }

    private static UiTownHallUpgradeItem MakeItem()
    {
        var (icon, caption, level, need) = (Icons.Of(null), Texts.Dark(32), Texts.Light(Texts.Small), Texts.Soft(26));
        var card = new SceneObject("Building", Rect.Sized(CellWidth, CellHeight), new Image(Plain));
        card.Add(new SceneObject("Icon", Rect.At(0, .5f, PictureSize, PictureSize, new(8, 0)), icon));
        // Added after the icon, so the number appears on the lower edge of the picture.
        card.Add(new SceneObject("Level", Rect.At(0, 0, PictureSize, 44, new(8, 4)), level.ToTheRight()));
        var hammer = Icons.Of(SymbolBook.Hammer);
        hammer.Tint = Looks.Growing;
        // Shares the upper right corner with the padlock below, so the two marks are meant to take
        // turns.
        var ready = card.Add(new SceneObject("Ready", Rect.At(1, 1, 50, 50, new(-10, -10)), hammer));
        var locked = card.Add(new SceneObject("Locked", Rect.At(1, 1, 50, 50, new(-10, -10)), Icons.Of(SymbolBook.Lock)));
        // Takes the upper half of the card. The right inset of 64 clears the marks, which reach 10
        // + 50 = 60 in from the edge.
        card.Add(new SceneObject("Caption", Rect.Filling(PictureSize + 20, 10, 64, CellHeight / 2 + 6), caption.ToTheLeft()));
        card.Add(new SceneObject("Need", Rect.Filling(PictureSize + 20, CellHeight / 2 - 8, 12, 12), need.ToTheLeft()));
        // Covers much the same lower half as the text in Need: the prices start 72 from the top,
        // that text 64. A card is meant to show one or the other.
        var prices = card.Add(new SceneObject("Prices", Rect.Filling(PictureSize + 14, CellHeight / 2, 8, 16), new Row { Spacing = 4, Align = new(0, .5f) }));
        return card.Add(new UiTownHallUpgradeItem
        {
            icon = icon, caption = caption, level = level, need = need, ready = ready, locked = locked,
            collectionPrices = prices.Add(new UiCollection<UiCurrencyView>(prices, PriceTag.SmallItem)),
        });
    }
}

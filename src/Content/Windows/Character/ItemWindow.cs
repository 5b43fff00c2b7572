/*
 * Builds the window about a single item and attaches its view to the root of the frame. Make works
 * from top to bottom: picture and texts, the list of bonuses, the band for upgrades, and the row
 * of buttons at the bottom. Several parts share one spot, such as the two equip buttons or the
 * upgrade band and the plate for the highest level. They are all built once and handed to the
 * view, which has to show the right ones. Bonus is the template for the lines that the bonus
 * collection shows.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Content.Windows.Character;

/// <summary>The look of the window about one item. The hero and his numbers stay visible.</summary>
public static class ItemWindow
{
    /// <summary>
    /// ContentHeight is 716 and TextLeft 270. Many insets in Make are worked out from
    /// ContentHeight, because a part fixed to both edges gets its height from what its insets leave
    /// over.
    /// </summary>
    private const float Width = 1030, Height = 796, ContentHeight = Height - 80, PictureSize = 240, LineWidth = 470, LineHeight = 54, ButtonHeight = 108,
        UpgradeWidth = 296, ButtonWidth = 440, TextLeft = PictureSize + 30;

    /// <summary>
    /// Make reads LightPlate and Bonus, whose initialisers come later in the text and so run after
    /// this one. Passing the method instead of calling it here lets it run once both are set.
    /// </summary>
    public static readonly Template<UiCharacterItemInfoView> Template = new(nameof(UiCharacterItemInfoView), Make);

    /// <summary>
    /// One instance serves the rarity plate and the frames of the bonus lines, so a change here
    /// alters both.
    /// </summary>
    private static readonly RoundedBox LightPlate = new() { Top = 0xFFFFFF, Bottom = 0xE8E8E8, Rim = Looks.Outline, RimWidth = 4, Rounding = 99, Shine = .2f };

    private static readonly Template<UiSpecialBonusItemView> Bonus = new(nameof(UiSpecialBonusItemView), static () =>
    {
        var (caption, frame) = (Texts.Dark(34), new Image(LightPlate));
        var line = new SceneObject("Bonus", Rect.Sized(0, LineHeight));
        line.Add(new SceneObject("Frame", Rect.At(0, .5f, 46, 46, new(8, 0)), frame));
        // Both symbols take the same place inside the frame, 42 wide from x 10 in a frame of 46
        // from x 8. The view gets each as its own root, to show one of them.
        var (has, lacks) = (AddSymbol("Has", SymbolBook.Tick), AddSymbol("Lacks", SymbolBook.Lock));
        line.Add(new SceneObject("Caption", Rect.Filling(72, 2, 10, 4), caption.ToTheLeft()));
        return line.Add(new UiSpecialBonusItemView
        {
            caption = caption, colorDefault = Looks.Ink, colorNotAvailable = Looks.SoftInk, statusUnlockedRoot = has, statusLockedRoot = lacks,
            imageStatusFrame = frame,
        });

        // Adds to the line captured from the enclosing lambda, so it can only be called once that
        // line has been made.
        SceneObject AddSymbol(string name, Symbol symbol) => line.Add(new SceneObject(name, Rect.At(0, .5f, 42, 42, new(10, 0)), Icons.Of(symbol)));
    });

    private static UiCharacterItemInfoView Make()
    {
        var title = Texts.Dark(54);
        var frame = new WindowFrame(Width, Height, close: Buttons.Back());
        // Covers the tabs of the hero's window. Its close button covers the one there, so that only one can be seen.
        frame.Body.AnchoredPosition = new Vector2(227, CharacterWindow.Middle - 18);
        frame.Close.Rect.AnchoredPosition = new Vector2(58, 95);
        // Made invisible so that the hero behind stays in sight. The background itself remains, as
        // it is still handed over as buttonCloseBack.
        frame.Background.Object.Require<Image>().Tint = Colour.Clear;

        var item = Slots.MakeItem(Rect.At(0, 1, PictureSize, PictureSize));
        frame.Content.Add(item.Object);
        var (rarity, level, description) = (Texts.Light(), Texts.Dark(Texts.Big), Texts.Soft(32));
        var rarityPlate = new Image(LightPlate);
        // The bottom inset of 716 - 62 leaves a height of 62. The plates follow from 68 to 118 and
        // the description from 122 to 172.
        frame.Content.Add(new SceneObject("Name", Rect.Filling(TextLeft, 0, 0, ContentHeight - 62), title.ToTheLeft()));
        frame.Content.Add(new SceneObject("Rarity", Rect.At(0, 1, 270, 50, new(TextLeft, -68)), rarityPlate))
            .Add(new SceneObject("Words", Rect.Filling(16, 2, 16, 4), rarity));
        frame.Content.Add(new SceneObject("Level", Rect.At(0, 1, 340, 50, new(PictureSize + 326, -68)), level.ToTheLeft()));
        frame.Content.Add(new SceneObject("Description", Rect.Filling(TextLeft, 122, 0, ContentHeight - 172), description.ToTheLeft()));
        var stat = Texts.Light(Texts.Small);
        // Runs from 178 to 240 below the top, so its lower edge meets that of the picture.
        var number = CharacterWindow.Number(Rect.At(0, 1, 540, 62, new(TextLeft, -PictureSize + 62)), EUpgradeSequenceType.Damage,
            SymbolBook.Strength, stat, share: .5f);
        // Relies on CharacterWindow.Number naming its icon "Symbol". If that name changes, the
        // lookup finds nothing and building the window fails here.
        var symbol = number.Object.FindNamed("Symbol")!.Require<Image>();
        frame.Content.Add(number.Object);

        // Insets of 256 above and 256 below leave 204. Three lines with their gaps need 54 * 3 + 4
        // * 2 = 170; a fourth would need 228 and no longer fit.
        var bonuses = frame.Content.Add(new SceneObject("Bonuses", Rect.Filling(0, PictureSize + 16, 0, ButtonHeight * 2 + 40),
            new Grid { CellSize = new(LineWidth, LineHeight), Spacing = new(10, 4), Limit = GridLimit.Columns, LimitCount = 2, Align = new(0, .5f) }));
        // The insets 470 and 138 leave 108, one button height. The band stays 30 above the bottom
        // row and ends 10 below the bonuses.
        var upgrade = frame.Content.Add(new SceneObject("Upgrade", Rect.Filling(0, ContentHeight - ButtonHeight * 2 - 30, 0, ButtonHeight + 30),
            new Image(Looks.Hollow)));
        // The right inset of 624 keeps the prices clear of the two buttons, which take 296 * 2 +
        // 18 = 610 and stand 4 from the edge. That leaves a gap of 10.
        var prices = upgrade.Add(new SceneObject("Prices", Rect.Filling(6, 10, 2 * UpgradeWidth + 32, 10), new Column()));
        var buttons = upgrade.Add(new SceneObject("Buttons", Rect.At(1, .5f, 2 * UpgradeWidth + 18, ButtonHeight - 8, new(-4, 0)),
            new Row { Spacing = 18, Align = new(1, .5f) }));
        var next = Buttons.Wide("Next", Rect.Sized(UpgradeWidth, ButtonHeight - 8), Looks.Green, Texts.Light(Texts.Big).Says("general_upgrade"));
        var (reached, sum) = (Texts.Light(), new SceneObject("Prices", Rect.Filling(), new Row { Spacing = 6 }));
        var all = Buttons.Price("All", Rect.Sized(UpgradeWidth, ButtonHeight - 8), Looks.Blue, reached, sum);
        next.IsCostly = true;
        buttons.Add(next.Object);
        buttons.Add(all.Object);
        // Stands from 142 to 218 above the bottom, within the band for upgrades, so the two are
        // meant to take turns.
        var best = frame.Content.Add(new SceneObject("Best", Rect.At(.5f, 0, 300, 76, new(0, ButtonHeight + 34)), new Image(Looks.Pill)));
        best.Add(new SceneObject("Words", Rect.Filling(20, 4, 20, 6), Texts.Light(Texts.Big).Says("general_max")));

        // Has the same rect as the button for taking off, so the view must not show both at once.
        var wear = Buttons.Wide("Wear", Rect.At(1, 0, ButtonWidth, ButtonHeight), Looks.Blue, Texts.Light(Texts.Big).Says("gear_use"));
        var takeOff = Buttons.Wide("TakeOff", Rect.At(1, 0, ButtonWidth, ButtonHeight), Looks.Blue, Texts.Light(Texts.Big).Says("gear_take_off"));
        var disassemble = Buttons.Wide("Apart", Rect.At(0, 0, ButtonWidth, ButtonHeight), Looks.Red, Texts.Light(Texts.Big).Says("gear_apart"));
        // The focus never begins at these two: one press too many, and the hero would go into battle without his sword.
        takeOff.IsCostly = disassemble.IsCostly = true;
        foreach (var button in (SceneObject[])[wear.Object, takeOff.Object, disassemble.Object])
            frame.Content.Add(button);
        return frame.Root.Add(new UiCharacterItemInfoView
        {
            Body = frame.Body, buttonClose = frame.Close, buttonCloseBack = frame.Background, caption = title,
            uiInventoryCellSlot = item, textLevelCaption = level, textRarity = rarity, imageRarity = rarityPlate, textDescription = description,
            textValue = number, iconStat = symbol, textStat = stat,
            fxUpgrade = Sparkles.Add(item.Object, Rect.At(1, 1, 120, 120, new(30, 30)), 1.2f),
            buttonEquip = wear, buttonUnEquip = takeOff, buttonUpgrade = next,
            buttonUpgradeMaxLvl = all, textUpgradeMaxLvl = reached, buttonDisassemble = disassemble,
            collectionSpecialBonusItem = bonuses.Add(new UiCollection<UiSpecialBonusItemView>(bonuses, Bonus)),
            collectionPriceMaxLvl = sum.Add(new UiCollection<UiCurrencyView>(sum, PriceTag.SmallItem)),
            collectionCurrencyViewUpgrade = prices.Add(new UiCollection<UiCurrencyView>(prices, PriceTag.Line)), upgradeRoot = upgrade, maxLevelRoot = best,
            colorEnough = Colour.White, colorNotEnough = Looks.MissingOnDark, colorHeld = Looks.HeldOnDark,
        });
    }
}

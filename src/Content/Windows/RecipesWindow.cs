/*
 * Builds a window with a sheet of paper at the bottom of the screen and a row of recipe tabs above
 * its edge. On the paper, the inputs lead by an arrow to the product, with a slider for the number
 * of runs and the button to craft below. Make assembles it without a WindowFrame, MakeTab adds
 * each tab to the sheet, and MakeInput is the template from which the collection makes input
 * cards. The view on the root receives the parts.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Goods.Production;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Effects;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Content.Windows;

/// <summary>The look of the window in which the player starts recipes. It is low, so that the building stays visible.</summary>
public static class RecipesWindow
{
    private const int SlotCount = 4;
    private const float CardSize = 176, Gap = 16, TabWidth = 170, TabHeight = 124;

    public static readonly Template<UiCurrencyRecipesView> Template = new(nameof(UiCurrencyRecipesView), Make);

    private static readonly Template<UiCurrencyRecipesItem> Input = new(nameof(UiCurrencyRecipesItem), MakeInput);

    private static UiCurrencyRecipesView Make()
    {
        var body = Rect.At(.5f, 0, 880, 440, new(0, 50));
        var root = new SceneObject("Window", Rect.Filling(), new Group(), new Canvas { HoldsFocus = true });
        var (background, close) = (Buttons.Background(), Buttons.Cross());
        // The background is see-through but still there, so the building shows and a press beside
        // the sheet can close the window.
        background.Object.Require<Image>().Tint = Colour.Clear;
        root.Add(background.Object);
        var sheet = root.Add(new SceneObject("Body", body));
        var tabs = new ToggleGroup();
        // The tabs start at 44, 230, 416 and 602, and the last ends at 772 of 880. ToList matters:
        // Select alone would make the tabs only when the list is read, after the paper, and again
        // at each reading.
        var slots = Enumerable.Range(0, SlotCount).Select(i => MakeTab(sheet, tabs, 44 + i * (TabWidth + Gap))).ToList();
        var paper = sheet.Add(new SceneObject("Paper", Rect.Filling(), new Image(Looks.Paper)));

        // Has room for two cards, 2 * 176 + 16 = 368, and so ends at 412, before the arrow at 452.
        // A third input would run into the arrow.
        var inputs = paper.Add(new SceneObject("Inputs", Rect.At(0, 1, CardSize * 2 + Gap, CardSize, new(44, -38)), new Row { Spacing = Gap }));
        paper.Add(new SceneObject("Arrow", Rect.At(0, 1, 84, 84, new(452, -84)), Icons.Of(SymbolBook.Becomes)));
        var product = paper.Add(new SceneObject("Product", Rect.At(1, 1, 270, CardSize, new(-44, -38)), new Image(Looks.ChosenCard)));
        var (icon, amount) = (Icons.Of(null), Texts.Dark(64));
        product.Add(new SceneObject("Icon", Rect.At(0, .5f, 124, 124, new(16, 0)), icon));
        product.Add(new SceneObject("Amount", Rect.At(1, .5f, 116, 100, new(-12, 0)), amount));

        // The button lies below the slider, where an arrow finds it.
        var craft = Buttons.Wide("Craft", Rect.At(.5f, 0, 340, 100, new(0, 32)), Looks.Green, Texts.Light(Texts.Big).Says("ui_recipes_make"));
        // The button reaches from 32 to 132 above the lower edge, so the slider at 152 stays 20
        // clear of it.
        var runs = Bars.WithKnob("Runs", Rect.Band(0, 52, 50, 50, 152));
        craft.IsCostly = craft.IsMain = true;
        paper.Add(runs.Object);
        paper.Add(craft.Object);
        paper.Add(close.Object);
        return root.Add(new UiCurrencyRecipesView
        {
            Body = body,
            buttonClose = close,
            buttonCloseBack = background,
            buttonCraft = craft,
            slider = runs,
            slots = slots,
            uiCurrencyResourceOut = product.Add(new UiCurrencyViewBase { icon = icon, textAmount = amount }),
            collectionUiCurrencyRecipesItem = inputs.Add(new UiCollection<UiCurrencyRecipesItem>(inputs, Input)),
        });
    }

    /// <summary>Makes a tab that shows above the upper edge of the paper.</summary>
    private static UiRecipeSlot MakeTab(SceneObject sheet, ToggleGroup group, float x)
    {
        // The tab rises 100 above the paper's edge and its lower 24 overlap the paper. The closed
        // and locked looks start 12 lower, so the open tab stands out.
        var (toggle, face) = (new Toggle { Group = group }, new SceneObject("Face", Rect.Filling()));
        var on = face.Add(new SceneObject("On", Rect.Filling(), new Image(Looks.OpenTab)));
        var off = face.Add(new SceneObject("Off", Rect.Filling(0, 12), new Image(Looks.ClosedTab)));
        var locked = face.Add(new SceneObject("Locked", Rect.Filling(0, 12), new Image(Looks.ClosedTab)));
        // Each look has its own product, because the looks replace one another as a whole. The one
        // for the open tab comes first and is larger; the locked look has none and shows what is
        // needed.
        UiCurrencyViewBase[] products = [MakeProduct(on, 88), MakeProduct(off, 76)];
        var needed = Texts.Light(Texts.Small);
        locked.Add(new SceneObject("Lock", Rect.At(0, 1, 60, 60, new(12, -12)), Icons.Of(SymbolBook.Lock)));
        locked.Add(new SceneObject("Needed", Rect.At(1, 1, TabWidth - 84, 60, new(-10, -12)), needed));
        var badge = Badges.Make();
        var state = new ToggleState(toggle) { StateOn = on, StateOff = off, StateLocked = locked, TextLocked = needed };
        var tab = sheet.Add(new SceneObject("Slot", Rect.At(0, 1, TabWidth, TabHeight, new(x, TabHeight - 24)), toggle, state, new PressEffect(face)));
        tab.Add(face);
        // Hangs on the tab and not on the face, so it belongs to none of the three looks and is
        // outside what PressEffect is given.
        tab.Add(badge.Object);
        return new UiRecipeSlot(state, badge, products);
    }

    /// <summary>
    /// Puts the icon on the product's own object and the amount in a child that sticks out 22 to
    /// the right, then returns a view over both.
    /// </summary>
    private static UiCurrencyViewBase MakeProduct(SceneObject look, float size)
    {
        var (icon, amount) = (Icons.Of(null), Texts.Light());
        var product = look.Add(new SceneObject("Product", Rect.At(.5f, 1, size, size, new(0, -5)), icon));
        product.Add(new SceneObject("Amount", Rect.At(1, 0, 60, 44, new(22, -4)), amount));
        return product.Add(new UiCurrencyViewBase { icon = icon, textAmount = amount });
    }

    private static UiCurrencyRecipesItem MakeInput()
    {
        var (icon, text) = (Icons.Of(null), Texts.Dark());
        var card = new SceneObject("Input", Rect.Sized(CardSize, CardSize), new Image(Looks.Card));
        // Starts hidden, and the view gets it as lack. It fills the card behind the icon and text,
        // which are added after it.
        var lack = card.Add(new SceneObject("Lack", Rect.Filling(8, 8, 8, 12), new Image(Looks.Lack)) { IsActive = false });
        card.Add(new SceneObject("Icon", Rect.At(.5f, 1, 104, 104, new(0, -12)), icon));
        card.Add(new SceneObject("Text", Rect.At(.5f, 0, CardSize - 16, 52, new(0, 10)), text));
        return card.Add(new UiCurrencyRecipesItem { icon = icon, text = text, heldColour = Looks.SoftInk, lack = lack });
    }
}

/*
 * Builds a small dialog that shows one product with three answers: cancel, fail and buy. Make
 * takes the picture of the product from OfferWindows and hands the buttons to UiTestStoreView,
 * which decides what an answer does.
 */
using Keepshore.Content.Windows.Kit;
using Keepshore.Game.Monetization.Shop;

namespace Keepshore.Content.Windows;

/// <summary>The look of the dialog in which testers answer for the store.</summary>
public static class StoreWindow
{
    public static readonly Template<UiTestStoreView> Template = new(nameof(UiTestStoreView), Make);

    private static UiTestStoreView Make()
    {
        const float ButtonWidth = 290;
        var frame = WindowFrame.Small(1020, 580);
        frame.Content.Add(new SceneObject("Text", Rect.At(.5f, 1, 900, 80), Texts.Dark(Texts.Big).Says("shop_gift")));
        var product = OfferWindows.MakeProduct(new(330, 250), Looks.ChosenCard);
        // MakeProduct takes a size but no position, so the product is moved up by 33 afterwards,
        // clear of the buttons.
        product.Object.Require<Rect>().AnchoredPosition = new(0, 33);
        frame.Content.Add(product.Object);
        var cancel = Buttons.Wide("Cancel", Place(0), Looks.Blue, Texts.Light().Says("general_cancel"));
        var fail = Buttons.Wide("Fail", Place(.5f), Looks.Red, Texts.Light().Says("shop_fail"));
        var buy = Buttons.Wide("Buy", Place(1), Looks.Green, Texts.Light().Says(GiftButtons.Take));
        buy.IsMain = true;
        // The cast gives the list a type, which foreach can't infer by itself.
        foreach (var button in (SceneObject[])[cancel.Object, fail.Object, buy.Object])
            frame.Content.Add(button);
        return frame.Root.Add(new UiTestStoreView
        {
            Body = frame.Body, product = product, buttonBuy = buy, buttonFail = fail, buttonCancel = cancel, buttonCloseBack = frame.Background,
        });

        // The value of x picks the side: 0 is the left edge, .5 the middle and 1 the right edge.
        // Three buttons take 870 of the 1020.
        static Rect Place(float x) => Rect.At(x, 0, ButtonWidth, 108);
    }
}

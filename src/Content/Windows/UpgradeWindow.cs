/*
 * Builds the object tree of the upgrade window once per call of Make, which Template receives as
 * its factory. Make first creates the parts that are needed twice, such as texts, icons and the
 * price row: each goes into the tree and is then handed to UiButtonsUpgradeView, the component on
 * the root. The view thus reaches its parts through fields, not by searching for object names.
 * Nothing here fills in prices or levels.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Layouts;

namespace Keepshore.Content.Windows;

/// <summary>The look of the small window that sells a building's next level. It is low, so that the building stays visible.</summary>
public static class UpgradeWindow
{
    public static readonly Template<UiButtonsUpgradeView> Template = new(nameof(UiButtonsUpgradeView), Make);

    private static UiButtonsUpgradeView Make()
    {
        var body = Rect.At(.5f, 0, 850, 386, new(0, 60));
        var root = new SceneObject("Window", Rect.Filling(), new Group(), new Canvas { InvitesFocus = true });
        var paper = root.Add(new SceneObject("Body", body, new Image(Looks.Paper), new Footnote(body)));
        var (title, caption, current, next) = (Texts.Dark(), Texts.Soft(Texts.Normal), Texts.Dark(64), Texts.Dark(64));
        paper.Add(new SceneObject("Title", Rect.At(.5f, 1, 770, 60, new(0, -26)), title));
        paper.Add(new SceneObject("Stat", Rect.At(0, 1, 272, 100, new(44, -90)), caption.ToTheLeft()));
        // The row shares 440 units: Now takes 250 and the spacing 10, so Next, with the only
        // Share, gets the remaining 180.
        var values = paper.Add(new SceneObject("Values", Rect.At(1, 1, 440, 100, new(-44, -90)), new Row { Spacing = 10 }));
        var now = values.Add(new SceneObject("Now", Rect.Sized(250, 100)));
        now.Add(new SceneObject("Current", Rect.At(0, .5f, 176, 100), current));
        now.Add(new SceneObject("Arrow", Rect.At(1, .5f, 60, 60), Icons.Of(SymbolBook.Becomes)));
        var later = values.Add(new SceneObject("Next", new Rect { SizeDelta = new(0, 100), Share = 1 }, next));
        // These icons lie over the same places as the two numbers. Both kinds are always created,
        // and the view gets references to both.
        var (goodNow, goodLater) = (Icons.Of(null), Icons.Of(null));
        now.Add(new SceneObject("Good", Rect.At(0, .5f, 176, 90), goodNow));
        later.Add(new SceneObject("Good", Rect.At(.5f, .5f, 90, 90), goodLater));
        // Made before the button because it is used twice: as the button's content and as the
        // parent of the price collection below.
        var prices = new SceneObject("Prices", Rect.Filling(), new Row { Spacing = 12 });
        var upgrade = Buttons.Price("Upgrade", Rect.At(0, 0, 410, 142, new(24, 34)), Looks.Green, Texts.Light().Says("general_upgrade"), prices);
        upgrade.IsMain = true;
        paper.Add(upgrade.Object);
        var advert = GiftButtons.ForAdvert(Rect.At(1, 0, 350, 142, new(-24, 34)), Texts.Light().Says("general_upgrade"));
        paper.Add(advert.Object);
        // Spans 18 to 440 across and 28 to 184 up, so it covers the upgrade button (24 to 434, 34
        // to 176) but ends before the advert button, which starts at 850 - 24 - 350 = 476.
        var (wait, needed) = Buttons.Locked(Rect.At(0, 0, 422, 156, new(18, 28)));
        paper.Add(wait);
        return root.Add(new UiButtonsUpgradeView
        {
            Body = body,
            textTitle = title,
            buttonUpgrade = upgrade,
            buttonUpgradeFree = advert,
            collectionPrices = prices.Add(new UiCollection<UiCurrencyView>(prices, PriceTag.Item)),
            colorEnough = Colour.White,
            colorNotEnough = Looks.MissingOnDark,
            statCaption = caption,
            statCurrent = current,
            statNext = next,
            goodCurrent = goodNow,
            goodNext = goodLater,
            maxLevelObject = wait,
            textLevelNumber = needed,
        });
    }
}

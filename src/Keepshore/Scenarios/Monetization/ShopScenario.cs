/*
 * Checks the shop by writing down what the purse tells of spending and gains and comparing that
 * text with the expected one. Take handles cards that show their content at once, Buy those that
 * go through the test store, where the script chooses the answer; both open a card through Press.
 * The order of the steps matters, because the lists keep the order of the events.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Debug;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Settings;
using R3;

namespace Keepshore.Scenarios.Monetization;

/// <summary>Takes each thing from the shop's shelves once, and looks whether that cost and gave what the tables say. One purchase is cancelled and one fails before.</summary>
internal sealed class ShopScenario(Options options) : Scenario(options, PreparedGame.SecondChapter)
{
    /// <summary>
    /// Amounts as text, in the order in which the purse reported them.
    /// </summary>
    private readonly List<string> _spent = [], _gained = [];

    private UiShopView Window => Services.Get<UiShopView>();

    private UiTestStoreView Counter => Services.Get<UiTestStoreView>();

    public override void Play()
    {
        Arrive(SceneNames.Home);
        Player.Wait(2);
        var purse = Services.Get<ICurrencyController>();
        // Sets the purse before the subscriptions below, so that this money isn't taken for a
        // gain.
        foreach (var (id, amount) in ((string, int)[])[("Gem", 200), ("ChestKey", 1)])
            purse.SetCurrency(new CurrencyAmount(purse.GetCurrencyDataById(id), amount));
        purse.OnCurrencySpend.Subscribe(amount => _spent.Add($"{amount}"));
        purse.OnCurrencyAdd.Subscribe(amount => _gained.Add($"{amount}"));
        Player.Press(Services.Get<UiSettingsOpenView>().buttonShop.Object);
        Player.WaitUntil(Window.IsShow, "the shop");
        Player.Wait(.5f);
        Shot("shop");
        // Card 1 of the chests is taken twice, but the purse begins with a single key.
        foreach (var (section, card) in (ReadOnlySpan<(UiCollection<UiShopItemsView>, int)>)
            [(Window.collectionShopChest, 0), (Window.collectionShopGifts, 0), (Window.collectionShopChest, 1), (Window.collectionShopChest, 1), (Window.collectionShopChest, 2),
            (Window.collectionShopCoins, 0), (Window.collectionShopCoins, 1), (Window.collectionShopCoins, 2)])
            Take(section, card);
        // Eight cards were taken and six payments are expected, so two must be free. The gems add
        // up to 185 of the 200 set above.
        Compare("ChestKey : 1, Gem : 20, Gem : 80, Gem : 5, Gem : 20, Gem : 60", _spent);
        Shot("taken");
        // Forgets what the cards gave, so that the next comparison sees only the store's
        // purchases.
        _gained.Clear();
        foreach (var answer in (Button[])[Counter.buttonCancel, Counter.buttonFail])
        {
            Buy(Window.collectionShopItemGems, 0, answer);
            // Both refusals bring up a notice, which must be closed before the next purchase.
            Player.Press(() => Player.Loop.Scene.Find<UiNotificationOk>()?.buttonOk.Object, "the notice");
            Player.Wait(.5f);
        }
        // A cancelled or failed purchase must give nothing, so the list has to be still empty.
        Compare("", _gained);
        foreach (var section in (UiCollection<UiShopItemsView>[])[Window.collectionShopItemGems, Window.collectionShopItemTickets])
        {
            Buy(section, 0, Counter.buttonBuy);
            Buy(section, 1, Counter.buttonBuy);
        }
        Shot("sold");
        // Two purchases from each section, gems first; the refused ones before must have left no
        // trace here.
        Compare("Gem : 10, Gem : 25, Tickets : 3, Tickets : 6", _gained);
        Buy(Window.collectionShopNoAds, 0, Counter.buttonBuy);
        // This purchase is checked by what the window shows, not by a gain in the purse.
        Check(Window.rootPurchasedNoAds.IsActive, "There are still adverts");
        Shot("no-adverts");
    }

    /// <summary>
    /// Compares order, currency and amount at once; a missing or additional event fails as well.
    /// </summary>
    private static void Compare(string expected, List<string> told) => Check(string.Join(", ", told) == expected, $"{string.Join(", ", told)} in the place of {expected}");

    private void Take(UiCollection<UiShopItemsView> section, int card)
    {
        var received = Services.Get<UiCharItemReceivedInfoView>();
        Press(section, card);
        Player.WaitUntil(received.IsShow, "what was in it");
        Player.Wait(1);
        Player.Press(received.buttonClose.Object);
        // Waits for the window to close, so that the next call doesn't mistake it for its own.
        Player.WaitUntil(() => !received.IsShow(), "that to close");
    }

    private void Buy(UiCollection<UiShopItemsView> section, int card, Button answer)
    {
        Press(section, card);
        Player.WaitUntil(Counter.IsShow, "the store");
        Player.Wait(.5f);
        Player.Press(answer.Object);
        Player.WaitUntil(() => !Counter.IsShow(), "the store to close");
        Player.Wait(.5f);
    }

    private void Press(UiCollection<UiShopItemsView> section, int card)
    {
        var item = section.GetItems()[card].Object;
        // The card may lie outside the visible part of the list, so it's scrolled into view before
        // the press.
        Window.scrollRect.Reveal(item.Require<Rect>());
        Player.Wait(.1f);
        Player.Press(item);
    }
}

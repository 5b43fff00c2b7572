/*
 * Runs one long visit to the shop: chests, coins, refused and successful purchases, then the
 * offers that are enabled. Play drives it and keeps a ledger, _expected, beside the game's purse.
 * A method that buys goes through the windows like a player and books the result in the ledger, so
 * that ComparePurse can demand equality for each currency. Random loot can't be predicted, so
 * BookLoot checks its limits and then takes over the real amounts. A change that isn't booked
 * surfaces at the next check.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Entities.Commands;
using Keepshore.Engine.Timing;
using Keepshore.Game.Characters.Indicators;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Services;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Playtest.Players;

namespace Keepshore.Playtest.Scenarios.Monetization;

/// <summary>
/// Buys everything in the shop, opens chests in each possible way, and buys every offer. Checks that the purse holds what the tables promise, even after
/// a restart.
/// </summary>
internal sealed class ShopScenario() : BuilderScenario(PreparedGame.SecondChapter)
{
    /// <summary>
    /// Units that the purse should hold, by currency id. Play fills it from the purse before the
    /// first purchase, because the later += and -= read an entry first and throw if it is missing.
    /// </summary>
    private readonly Dictionary<string, long> _expected = [];

    private UiShopView Window => Services.Get<UiShopView>();
    private UiTestStoreView Store => Services.Get<UiTestStoreView>();
    private GameConfig Tables => Services.Get<GameConfig>();
    private ConfigIAP ShopData => Tables.GetConfigIAPData();

    protected override void Play()
    {
        Arrive(SceneNames.Home);
        Player.Wait(2);
        foreach (var (id, units) in Purse.Currencies)
            _expected[id] = units;
        Set("Gem", 300);
        Set("ChestKey", 1);
        OpenShop("shop");
        OpenChests();
        BuyCoins();
        // Only testers can let a purchase fail.
        Tables.BuildType = EBuildType.Debug;
        BuyInVain(Store.buttonCancel);
        BuyInVain(Store.buttonFail);
        Tables.BuildType = EBuildType.Release;
        ComparePurse();
        BuyPacks();
        Close(Window);
        foreach (var offer in Services.Get<IOffersDatabase>().Offers.Where(static offer => offer.Enabled))
            BuyOffer(offer);
        ComparePurse();
        // The ledger belongs to the script and not to the game, so it outlasts the restart and
        // shows whether the purse was saved in full.
        Restart();
        Arrive(SceneNames.Home);
        ComparePurse();
    }

    /// <summary>Opens chests for free, with a key, with gems, with a ticket and with an advert.</summary>
    private void OpenChests()
    {
        // The positions in the section are fixed here: 0 is the free chest, 1 the gear chest and 2
        // the royal one. The gear chest is opened three times, at first for one unit of its
        // KeyType.
        var (chests, gear) = (Window.collectionShopChest, ShopData.GetChestsData()["chest_gear"]);
        OpenChest(chests, 0, "chest_free");
        OpenChest(Window.collectionShopGifts, 0, "chest_gift");
        OpenChest(chests, 1, gear.ChestItemId, gear.KeyType, 1);
        OpenChest(chests, 2, "chest_royal", "Gem", ShopData.GetChestsData()["chest_royal"].ChestItemPriceAmount);
        Shot("taken");
        // With one ticket the price is 1, and the ledger falls from 1 to 0. With none the price is
        // 0, so OpenChest books no payment.
        foreach (int tickets in (int[])[1, 0])
        {
            Set("Tickets", tickets);
            Press(Window.buttonClose);
            OpenShop($"tickets-{tickets}");
            OpenChest(chests, 1, gear.ChestItemId, "Tickets", tickets);
            // It can be opened once a day.
            Player.Loop.Clock.SkipDate(TimeSpan.FromDays(1));
        }
    }

    private void BuyCoins()
    {
        // Index() comes after Where, so i counts only rows that sell coins and matches the
        // position in the section. If the first two rows have no GoldItemId, the third one gets i
        // = 0.
        foreach (var (i, row) in ShopData.ConfigIAPTableData.Where(static row => row.GoldItemId.Length > 0).Index())
        {
            Take(Window.collectionShopCoins, i);
            _expected[row.GoldItemPriceCurrency] -= row.GoldItemPriceAmount;
            _expected[row.GoldItemCurrency] += GetMultiple(row.GoldItemCurrency, row.GoldItemBaseValue);
        }
    }

    /// <summary>
    /// Starts to buy the first gem pack and ends the purchase in the store with the given button.
    /// Nothing is booked, so ComparePurse fails if the refused purchase still changed a currency.
    /// </summary>
    private void BuyInVain(Button answer)
    {
        Choose(Window.collectionShopItemGems, 0);
        Player.WaitUntil(Store.IsShow, "the store");
        Player.Wait(.5f);
        Close(Store, answer);
        Player.Wait(.5f);
        ComparePurse();
        Shot("refused");
        Player.Press(() => Player.Loop.Scene.Find<UiNotificationOk>()?.buttonOk.Object, "the notice");
        Player.Wait(.5f);
    }

    private void BuyPacks()
    {
        foreach (var row in ShopData.ConfigIAPTableData.Where(static row => row.ShopItemCurrency.Length > 0))
        {
            var section = row.ShopItemCurrency == "Gem" ? Window.collectionShopItemGems : Window.collectionShopItemTickets;
            // Takes the first item that can still be pressed, whichever row it belongs to. This
            // counts on a sold pack no longer being interactable. The order doesn't matter, as the
            // purse is only looked at after the loop.
            Choose(section, section.GetItems().Index().First(static entry => entry.Item.button.IsInteractable).Index);
            Player.Wait(.5f);
            _expected[row.ShopItemCurrency] += row.ShopItemAmount;
        }
        Shot("sold");
    }

    /// <summary>Buys an offer in its popup, which its button at the edge of the screen opens, or in the shop if it has no button.</summary>
    private void BuyOffer(OfferVo offer)
    {
        var publisher = Services.Get<IPelorin>();
        // Comes before the offer is created, and also resets IsPremium, so that the check at the
        // end sees the effect of this offer alone.
        Forget(publisher);
        Services.Get<ICommandBuffer>().Add(new CreateOfferCmd(offer.Id, Player.Loop.Clock.GetUtcNowSeconds(), IsNew: false));
        bool hasButton = offer.Info.ShowElements != EOfferShowElements.Shop;
        if (hasButton)
            BuyInPopup(offer);
        else
            BuyInShop(offer.Id);
        SeeContents(offer.Id);
        if (!hasButton)
            Close(Window);
        // Fixed amounts are booked before the chests, because BookLoot counts each difference
        // between purse and ledger as loot. An unbooked 500 coins would look like a draw of 500
        // and could exceed the table's limit.
        foreach (var category in offer.Categories)
        {
            foreach (var product in category.Products)
            {
                if (category.Type == EItemCategoryType.Currency)
                    _expected[product.Content] += GetMultiple(product.Content, product.Value);
            }
        }
        foreach (var chest in offer.Categories.Where(static category => category.Type == EItemCategoryType.LootCollection)
            .SelectMany(static category => category.Products))
            BookLoot(ShopData.GetChestsData()[chest.Content].ChestLootCollection);
        // Compares both ways: a product that removes adverts must set IsPremium, and another one
        // must leave it false.
        Check(publisher.IsPremium == IapNoAdsController.IsNoAds(offer.ProductId), $"{offer.Id} has the wrong effect on adverts");
    }

    private void BuyInPopup(OfferVo offer)
    {
        var (popup, buttons) = (Services.Get<UiOfferPopupContainerView>(), Services.Get<UiOfferIconsView>().collection);
        var icon = Tables.GetIcon(offer.Info.ButtonIcon);
        Player.Press(() => buttons.GetItems().FirstOrDefault(button => button.icon.Picture == icon)?.button.Object, offer.Id);
        Player.WaitUntil(popup.IsShow, $"the popup of {offer.Id}");
        Player.Wait(1);
        Shot(offer.Id);
        Player.Press(popup.OfferView!.buttonBuy.Object);
    }

    private void BuyInShop(string id)
    {
        Player.Wait(.1f);
        OpenShop(id);
        Player.Press(Window.offerShopIconCollection.GetItems().First(card => card.Offer?.Guid.Value == id).buttonBuy.Object);
    }

    /// <summary>Forgets earlier purchases, which could exclude the next offer.</summary>
    private void Forget(IPelorin publisher)
    {
        var state = Services.Get<IOffersState>();
        foreach (var bought in state.PurchasedOffers.ToArray())
            state.RemovePurchase(bought.Id!);
        Services.Get<IGameDataController>().CurrentGameData.PurchasesProductId.RemoveAll(IapNoAdsController.IsNoAds);
        publisher.IsPremium = false;
    }

    private void OpenChest(UiCollection<UiShopItemsView> section, int index, string id, string currency = "", int price = 0)
    {
        Take(section, index);
        // The price leaves the ledger before the loot is booked. Otherwise a chest for 100 gems
        // would seem to have drawn -100 and fail the check.
        if (price > 0)
            _expected[currency] -= price;
        var chest = ShopData.GetChestsData()[id];
        // A gift chest isn't random: its ChestLootCollection holds a currency id, and the amount
        // follows from the multiplier for free coins.
        if (chest.IsGift)
            _expected[chest.ChestLootCollection] += GetMultiple(chest.ChestLootCollection, ShopData.ShopCoinsFreeMultiplier);
        else
            BookLoot(chest.ChestLootCollection);
    }

    /// <summary>Checks that the loot of a chest, which is random, is within the limits of the table, and adds it to the expected purse.</summary>
    private void BookLoot(string collection)
    {
        var loot = Tables.GetLootCollectionsTableData();
        foreach (var (id, units) in Purse.Currencies)
        {
            long drawn = units - _expected[id];
            // Adds up the most that the draws can give of this currency: a draw with LCMax 2 and
            // one matching entry with LIMax 50 adds 100. A currency that the collection lacks gets
            // 0, so it must not have changed at all.
            int max = loot.GetDraws(collection)!.Sum(draw => draw.LCMax * loot.GetList(draw.LCItems)!.Where(entry => entry.LootItemID == id)
                .Sum(static entry => entry.LIMax));
            Check(drawn >= 0 && drawn <= max, $"{drawn} {id} from {collection}, which has at most {max}");
            _expected[id] = units;
        }
    }

    private int GetMultiple(string currency, float count) => Services.Get<IRewardProvider>().GetMultiple(currency, count);

    private void ComparePurse()
    {
        foreach (var (id, units) in Purse.Currencies)
            Check(units == _expected[id], $"{units} {id} instead of {_expected[id]}");
    }

    private void Set(string id, long units)
    {
        SetPurse(id, units);
        _expected[id] = units;
    }

    private void OpenShop(string shot)
    {
        // A window that is still closing would satisfy the wait after the press at once, and the
        // script would go on in the old window.
        Player.WaitUntil(() => !Window.IsShow(), "the shop to close");
        Press(Services.Get<UiSettingsOpenView>().buttonShop);
        Player.WaitUntil(Window.IsShow, "the shop");
        Player.Wait(.5f);
        Shot(shot);
    }

    private void Take(UiCollection<UiShopItemsView> section, int index)
    {
        Choose(section, index);
        SeeContents($"item {index}");
    }

    /// <summary>Waits for the window with the received items, and closes it.</summary>
    private void SeeContents(string what)
    {
        var received = Services.Get<UiCharItemReceivedInfoView>();
        Player.WaitUntil(received.IsShow, $"the contents of {what}");
        Player.Wait(1);
        Close(received);
    }

    /// <summary>Scrolls to an item and presses it.</summary>
    private void Choose(UiCollection<UiShopItemsView> section, int index)
    {
        var item = section.GetItems()[index].Object;
        Window.scrollRect.Reveal(item.Require<Rect>());
        Player.Wait(.1f);
        Player.Press(item);
    }

    private void Press(Button button) => Player.Press(button.Object);
}

/*
 * Fills the shop's shelves with cards for chests, gifts, coins and store packs, and starts a sale
 * when a card is pressed. Fill forgets the old updates and lets the subclass clear its shelves and
 * add cards; each card registers an action that redraws its price or waiting time, and Update runs
 * these actions. Update therefore has an effect only after Fill. Chests and coins are paid for
 * through ShopDeals and Claims, while packs go through the purchase controller, which answers with
 * success or failure.
 */
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Localization;
using static Keepshore.Game.Services.Analytics.AnalyticEvents;
using static Keepshore.Game.Services.Analytics.AnalyticEvents.Iap;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>A section of the shop's window: fills its shelves with cards, and sells what they show.</summary>
public interface IShopSection
{
    /// <summary>Replaces its cards.</summary>
    void Fill(UiShopView shop);

    /// <summary>Updates prices and remaining times.</summary>
    void Update();
}

/// <inheritdoc cref="IShopSection"/>
public abstract class ShopSection(GameConfig config) : IShopSection
{
    private readonly List<Action> _updates = [];

    protected ConfigIAP Goods => config.GetConfigIAPData();

    public void Fill(UiShopView shop)
    {
        // Without this, the actions of earlier openings would pile up and go on updating cards
        // that were already removed from the shelves.
        _updates.Clear();
        AddCards(shop);
    }

    public void Update()
    {
        foreach (var update in _updates)
            update();
    }

    protected abstract void AddCards(UiShopView shop);

    /// <param name="update">Called now and then, and after each sale.</param>
    protected void KeepUpToDate(Action update) => _updates.Add(update);

    /// <param name="update">Shows the current price or the remaining time.</param>
    protected UiShopItemsView AddCard(UiCollection<UiShopItemsView> shelf, string icon, string caption, Action<UiShopItemsView> update)
    {
        var card = shelf.AddItem();
        card.icon.Picture = config.GetIcon(icon);
        card.textCaption.Text = caption;
        KeepUpToDate(() => update(card));
        return card;
    }
}

/// <summary>The chests and the gifts.</summary>
public sealed class ChestSection(GameConfig config, IShopChestController chests, ShopDeals deals, Claims claims, ILocalizationProvider words)
    : ShopSection(config)
{
    protected override void AddCards(UiShopView shop)
    {
        shop.collectionShopChest.Clear();
        shop.collectionShopGifts.Clear();
        foreach (var chest in Goods.GetChestsData().Values)
            Add(chest, chest.IsGift ? shop.collectionShopGifts : shop.collectionShopChest);
    }

    private void Add(ConfigIAPScheme chest, UiCollection<UiShopItemsView> shelf)
    {
        string id = chest.ChestItemId;
        // Calculated in advance, so that the gift contains exactly what its card shows.
        var gift = chest.IsGift ? chests.GetRewards(id) : null;
        // Only a gift with exactly one currency shows its amount, such as 500 with the currency's
        // name. A gift with two currencies or none, like a normal chest, shows the title from its
        // row.
        string caption = gift?.Currencies is [{ Currency: { } currency } goods]
            ? $"{goods.Amount.ToFormatNumber()} {words.GetInside(currency.GetCaptionForLocalize)}" : words.Get(chest.ChestItemTitle);
        // Declared before the card because the card's update uses it, but assigned after, since it
        // needs the card's buttons. It stays null for a chest without an advert placement.
        RewardedOffer? offer = null;
        var card = AddCard(shelf, chest.ChestItemIcon, caption, card =>
        {
            offer?.ChooseButton();
            deals.ShowTerms(card, chests.GetTerms(id));
        });
        // Each pair of actions remembers its own reward between giving and showing. Keys need a
        // separate pair because Claim is told whether a key was the payment.
        var ((give, show), (giveForKey, showForKey)) = (Prepare(isForKey: false), Prepare(isForKey: true));
        if (chest.RwPlacement.Length > 0)
        {
            // After the last key, a second press would otherwise take a ticket too.
            offer = new RewardedOffer(claims, card.buttonReward, card.buttonTickets, () => card.IsBuying ? null : give, show);
            offer.Prepare(chest.RwPlacement);
            // Reported here once per Fill, and only if the chest is available for an advert or
            // ticket at that moment, not when it becomes so while the window is open.
            if (chests.GetTerms(id).Payment == EShopPayment.Reward)
                claims.ReportSeen(chest.RwPlacement);
        }
        card.button.Clicked.Subscribe(_ =>
        {
            // The terms are read again at the press, since they may have changed after the last
            // update. The key must be tested before the general price, which would match it too
            // and claim the chest as if no key was used. If only a waiting time is left, no branch
            // applies and the press does nothing.
            var terms = chests.GetTerms(id);
            if (terms.Payment == EShopPayment.Free)
                card.PlayAnimationPurchase(() => claims.ForFree(give, show));
            else if (terms.Payment == EShopPayment.Reward)
                ClickReward();
            else if (terms.Price is { Currency.isKey: true } key)
                deals.Pay(card, key, giveForKey, showForKey);
            else if (terms.Price is { } price)
                deals.Pay(card, price, give, show);
        }).TiedTo(card);

        // Passes a press on the whole card to the ticket button if that is available, otherwise to
        // the advert button. The click is reported beforehand, and only if the advert button is
        // visible and can be activated.
        void ClickReward()
        {
            if (card.buttonReward.Object.IsActive && card.buttonReward.CanActivate())
                claims.Report(chest.RwPlacement, EUiOfferAction.click);
            (card.buttonTickets.IsAvailable ? card.buttonTickets : card.buttonReward.Button).Click();
        }

        (Action Give, Action Show) Prepare(bool isForKey) => deals.Prepare(() =>
        {
            chests.Claim(id, isForKey);
            // The contents of a normal chest are fetched only now, after the claim. A gift gives
            // the rewards calculated at the last Fill.
            return gift ?? chests.GetRewards(id);
        });
    }
}

/// <summary>The coins that are sold for gems or a ticket.</summary>
public sealed class CoinSection(GameConfig config, ICurrencyController purse, IRewardProvider amounts, ShopDeals deals) : ShopSection(config)
{
    protected override void AddCards(UiShopView shop)
    {
        shop.collectionShopCoins.Clear();
        foreach (var row in Goods.ConfigIAPTableData)
        {
            // Chests, coins and packs share the rows of one table, so a row without a coin item is
            // normal and is skipped.
            if (row.GoldItemId.Length > 0)
                Add(row, shop.collectionShopCoins);
        }
    }

    private void Add(ConfigIAPScheme row, UiCollection<UiShopItemsView> shelf)
    {
        // If the purse doesn't know one of the two currencies, the row gets no card.
        if (purse.GetCurrencyDataById(row.GoldItemPriceCurrency) is not { } priceCurrency
            || purse.GetCurrencyDataById(row.GoldItemCurrency) is not { } currency)
            return;
        var price = new CurrencyAmount(priceCurrency, row.GoldItemPriceAmount);
        // Calculated once per Fill and used for both the caption and the goods, so the player
        // receives the amount that the card shows.
        var coins = new CurrencyAmount(currency, amounts.GetMultiple(currency.Id, row.GoldItemBaseValue));
        // The price is fixed, but whether the player can afford it isn't. With 60 gems and a price
        // of 50, one purchase leaves 10, and the next update shows the price in the colour for too
        // little.
        var card = AddCard(shelf, row.GoldItemIcon, coins.Amount.ToFormatNumber(), card => deals.ShowTerms(card, new ShopTerms(EShopPayment.Price, price)));
        var (give, show) = deals.Prepare(() => new RewardsListItem { Currencies = [coins] });
        card.button.Clicked.Subscribe(_ => deals.Pay(card, price, give, show)).TiedTo(card);
    }
}

/// <summary>The packs of the store, with gems and tickets, and the sign for adverts that were removed.</summary>
public sealed class PackSection(
    GameConfig config, IPurchaseController purchases, IPelorin pelorin, IModalWindowController modals, ILocalizationProvider words) : ShopSection(config)
{
    protected override void AddCards(UiShopView shop)
    {
        shop.collectionShopItemGems.Clear();
        shop.collectionShopItemTickets.Clear();
        // One of the offers removes the adverts.
        KeepUpToDate(() => shop.rootPurchasedNoAds.IsActive = pelorin.IsPremium);
        // Rows sold in gems go to the shelf of gems; those with any other currency go to the shelf
        // of tickets.
        foreach (var row in Goods.ConfigIAPTableData)
        {
            // Only offers sell the removal of adverts. Its row, which has no currency, is for those who bought it here in an earlier version.
            if (row.ShopItemProductId.Length > 0 && row.ShopItemCurrency.Length > 0)
                Add(row, row.ShopItemCurrency == ShopDeals.Gem ? shop.collectionShopItemGems : shop.collectionShopItemTickets);
        }
    }

    private void Add(ConfigIAPScheme row, UiCollection<UiShopItemsView> shelf)
    {
        string id = row.ShopItemProductId;
        var card = AddCard(shelf, row.ShopItemIcon, row.ShopItemAmount.ToFormatNumber(), card =>
        {
            // Without a product there is nothing to buy at present, so the card shows the time
            // until the next sale and can't be pressed.
            if (purchases.GetProductById(id) is not null)
                card.ShowPrice(null, words.Get(StoreProduct.Price));
            else
                card.ShowTimer(words.GetWait(purchases.TimeToNextSale));
        });
        card.button.Clicked.Subscribe(_ => card.PlayAnimationPurchase(() => Buy(id))).TiedTo(card);
    }

    private void Buy(string productId)
    {
        // Reported before the purchase starts, so that the attempt precedes its result even if the
        // answer comes at once.
        Iap.Attempt(productId, EOpenType.Self, EPurchaseSource.shop);
        purchases.Purchase(productId, _ => Iap.Result(productId, EOpenType.Self, EPurchaseSource.shop, EPurchaseResult.Success), failure =>
        {
            // A duplicate transaction ends silently, with neither a result in the analytics nor a
            // message.
            if (failure.PurchaseFailureReason == EPurchaseFailure.DuplicateTransaction)
                return;
            // Only cancelling is told apart; other reasons are reported as unknown. The message
            // below appears in both cases.
            Iap.Result(productId, EOpenType.Self, EPurchaseSource.shop,
                failure.PurchaseFailureReason == EPurchaseFailure.UserCancelled ? EPurchaseResult.UserCanceled : EPurchaseResult.Unknown);
            modals.UiNotificationOk(words.Get("ui_message_purchase_failed"));
        });
    }
}

using Keepshore.Game.Data;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>Sells products for currency, shows the player what he received, and shows prices on cards.</summary>
public sealed class ShopDeals(
    Claims claims, ICurrencyController purse, IRewardController rewards, IUiCharItemReceivedInfoViewPresenter receivedWindow, ILocalizationProvider words)
{
    internal const string Gem = "Gem";

    private readonly Subject<Unit> _onSale = new();
    private readonly Subject<Unit> _onGemsMissing = new();

    /// <summary>Emits after the player has received a product, when prices and waiting times may have changed.</summary>
    public Observable<Unit> OnSale => _onSale;

    /// <summary>Emits when the player lacks the gems for a product.</summary>
    public Observable<Unit> OnGemsMissing => _onGemsMissing;

    /// <summary>Returns the two actions of a claim: the first gets and books the goods, the second shows them.</summary>
    /// <param name="getGoods">Returns the goods. Called once for each payment.</param>
    public (Action Give, Action Show) Prepare(Func<RewardsListItem> getGoods)
    {
        var reward = new RewardsListItem();
        return (() => rewards.ApplyRewards(reward = getGoods()), () =>
        {
            _onSale.OnNext(Unit.Default);
            receivedWindow.OpenRewardsListItem(reward, null);
        });
    }

    /// <summary>Sells the product of a card, or leads the player to the gems that he lacks.</summary>
    public void Pay(UiShopItemsView card, CurrencyAmount price, Action give, Action show)
    {
        if (purse.HasCurrency(price))
            card.PlayAnimationPurchase(() => claims.ForPrice(price, give, show));
        else if (price.Id == Gem)
            _onGemsMissing.OnNext(Unit.Default);
    }

    /// <summary>Shows on a card what the player has to do for its product.</summary>
    public void ShowTerms(UiShopItemsView card, ShopTerms terms)
    {
        // A card that costs gems can always be pressed, since the press leads to the gems if the player lacks them.
        if (terms.Price is { Currency: { } currency } price)
        {
            bool isEnough = purse.HasCurrency(price);
            card.ShowPrice(currency.icon, price.Amount.ToFormatNumber(), canPress: price.Id == Gem || isEnough, isEnough: isEnough);
            // No counter shows how many keys the player has.
            if (currency.isKey)
                card.textPrice.WritePrice(price.Amount, purse.GetAmount(price.Id), card.colorHeld);
        }
        else if (terms.Payment == EShopPayment.Free)
        {
            card.ShowPrice(null, words.Get(StoreProduct.Price), isFree: true);
        }
        else if (terms.Payment == EShopPayment.Reward)
        {
            card.ShowReward();
        }
        else
        {
            card.ShowTimer(words.GetWait(terms.Left));
        }
    }
}

using Keepshore.Game.Characters.Hints;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Monetization.Offers;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>Gives the packs of the shop, with gems and tickets, and the removal of adverts that earlier versions sold there.</summary>
public sealed class PackGoods(GameConfig config, ICurrencyController purse, UiHintsViewPresenter hints, Log log) : IProductGoods
{
    public bool Give(string productId)
    {
        if (config.GetConfigIAPData().GetShopItemByProductId(productId) is not { } pack)
            return false;
        // The record of the purchase is enough to remove the adverts.
        if (pack.ShopItemCurrency.Length == 0)
            return true;
        if (purse.GetCurrencyDataById(pack.ShopItemCurrency) is not { } currency)
        {
            log.Error($"[{nameof(PurchaseController)}] ApplyReward error : not found currency {pack.ShopItemCurrency}; for product id = {productId}");
            return false;
        }
        var reward = new CurrencyAmount(currency, pack.ShopItemAmount);
        log.Info($"[{nameof(PurchaseController)}] ApplyReward for ProductId = {productId}; reward = {reward}");
        purse.AddCurrency(reward);
        hints.ShowPurchaseShopItem(reward.Amount, config.GetIcon(pack.ShopItemIcon), currency.icon);
        return true;
    }

    public OfferProductLook? GetLook(string productId)
        => config.GetConfigIAPData().GetShopItemByProductId(productId) is { ShopItemCurrency.Length: > 0 } pack
            ? new(config.GetIcon(pack.ShopItemIcon), pack.ShopItemAmount, $"currency_caption_{pack.ShopItemCurrency}") : null;
}

using Keepshore.Game.Data.Config;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Progression.Rewards;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>
/// Limits the money that the shop gives for nothing: in its packs, its gifts of the day and the special offers. All that a player can take on one day is
/// worth at most <see cref="WorthData.PackMinutes"/>. If the tables promise more, the game reduces all of it by the same factor.
/// </summary>
public static class FreePacks
{
    /// <summary>Returns the part of a promised amount that the player gets.</summary>
    /// <param name="count">Number of base amounts. That of gems and tickets is a whole number.</param>
    public static float ReduceFree(this GameConfig config, string currencyId, float count)
    {
        float reduced = count * MathF.Min(1, config.GetWorthData().PackMinutes / config.GetPromisedMinutes());
        return config.GetCurrenciesData().GrowsWithPlayer(currencyId) ? reduced : MathF.Floor(reduced);
    }

    /// <summary>Returns the number of gems or tickets in a pack.</summary>
    public static int GetPackAmount(this GameConfig config, ConfigIAPScheme pack) => (int)config.ReduceFree(pack.ShopItemCurrency, pack.ShopItemAmount);

    /// <summary>Returns the value of everything that the tables promise for one day, in minutes of work.</summary>
    public static float GetPromisedMinutes(this GameConfig config)
    {
        var (shop, worth) = (config.GetConfigIAPData(), config.GetWorthData());
        var packs = shop.ConfigIAPTableData.Where(static row => row.ShopItemCurrency.Length > 0);
        var gifts = shop.GetChestsData().Values.Where(static chest => chest.IsGift);
        return packs.Sum(pack => pack.ShopItemAmount * worth.GetMinutes(pack.ShopItemCurrency))
            + gifts.Sum(gift => gift.ChestDailyLimit * shop.ShopCoinsFreeMultiplier * worth.GetMinutes(gift.ChestLootCollection))
            + config.GetOfferedMoney().Sum(product => product.Value * worth.GetMinutes(product.Content));
    }

    /// <summary>Returns the money in all special offers.</summary>
    public static IEnumerable<OfferProductVo> GetOfferedMoney(this GameConfig config)
        => config.GetConfigOffersData().Offers.SelectMany(static offer => offer.Categories)
            .Where(static category => category.Type == EItemCategoryType.Currency).SelectMany(static category => category.Products);
}

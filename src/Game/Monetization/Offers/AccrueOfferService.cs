/*
 * Turns the product categories of an offer into goods for the player, or into rows that describe
 * them. AccrueOfferService pairs each category with the strategies registered for its type, and
 * hands them its products one by one. During a purchase the strategies share one RewardsListItem:
 * each gives its goods at once and adds to the list what can be shown. Only after the last product
 * does the service open the window, and only if that list has something in it.
 */
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Solids;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Characters.Indicators;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Services.Remote;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>Gives and lists the contents of offers.</summary>
public interface IAccrueOfferService
{
    /// <summary>Gives all contents, and shows the player what he has received.</summary>
    void Accrue(IReadOnlyList<OfferProductCategoryVo> categories);

    /// <summary>
    /// Returns the contents that can be listed, in the amounts that the player would get now. Others are represented only by the
    /// picture of the offer.
    /// </summary>
    IEnumerable<OfferProductLook> GetLooks(IReadOnlyList<OfferProductCategoryVo> categories);
}

/// <summary>Appearance of a product in the list of an offer.</summary>
/// <param name="Tint">Colour of the name; the default one when null.</param>
public readonly record struct OfferProductLook(Picture? Icon, int Amount, string CaptionKey, Colour? Tint = null);

/// <summary>Gives products of one kind, and adds them to the list of rewards if they can be shown there.</summary>
public interface IOfferProductAccrueStrategy
{
    /// <summary>
    /// Compared with the type of a category to choose the strategy. Two strategies with the same
    /// value would both give the products, and a category that no strategy matches is passed over
    /// without a log entry.
    /// </summary>
    EItemCategoryType CategoryType { get; }

    void Accrue(OfferProductVo product, RewardsListItem rewards);

    /// <summary>Returns null for a product that can't be listed.</summary>
    OfferProductLook? GetLook(OfferProductVo product) => null;
}

/// <inheritdoc cref="IAccrueOfferService"/>
public sealed class AccrueOfferService(
    IReadOnlyList<IOfferProductAccrueStrategy> strategies, Lazy<IUiCharItemReceivedInfoViewPresenter> window, Log log) : IAccrueOfferService
{
    public void Accrue(IReadOnlyList<OfferProductCategoryVo> categories)
    {
        var rewards = new RewardsListItem();
        foreach (var (strategy, product) in Products(categories))
            strategy.Accrue(product, rewards);
        // Logs True when there is nothing to list, as for an offer that only removes adverts, even
        // though it was given.
        log.Info($"[{nameof(AccrueOfferService)}] Reward {rewards.IsEmpty}");
        if (!rewards.IsEmpty)
            window.Value.OpenRewardsListItem(rewards, null);
    }

    /// <summary>
    /// Evaluated lazily, so amounts are worked out anew at each enumeration. OfType drops the null
    /// looks and unwraps the others.
    /// </summary>
    public IEnumerable<OfferProductLook> GetLooks(IReadOnlyList<OfferProductCategoryVo> categories)
        => Products(categories).Select(static line => line.Strategy.GetLook(line.Product)).OfType<OfferProductLook>();

    /// <summary>
    /// Keeps the order of the categories, and of the products within each, for both giving and
    /// listing. A currency category with two products followed by a skin category with one yields
    /// three pairs, given one matching strategy each.
    /// </summary>
    private IEnumerable<(IOfferProductAccrueStrategy Strategy, OfferProductVo Product)> Products(IReadOnlyList<OfferProductCategoryVo> categories)
        => from category in categories
            from strategy in strategies
            where strategy.CategoryType == category.Type
            from product in category.Products
            select (strategy, product);
}

/// <summary>Removes the adverts that open by themselves.</summary>
public sealed class CustomProductAccrueStrategy(IPelorin publisher, Log log) : IOfferProductAccrueStrategy
{
    private const string NoAds = "noads";

    public EItemCategoryType CategoryType => EItemCategoryType.Custom;

    /// <summary>
    /// Adds nothing to the rewards, and the inherited GetLook returns null, so this product appears
    /// neither in the window nor among the looks. Value is ignored.
    /// </summary>
    public void Accrue(OfferProductVo product, RewardsListItem rewards)
    {
        if (product.Content != NoAds)
            log.Error($"[{nameof(CustomProductAccrueStrategy)}] Cannot accrue custom product: {product.Content}");
        else if (!publisher.IsPremium)
            publisher.IsPremium = true;
    }
}

/// <summary>Gives a currency, in an amount that grows with the player.</summary>
public sealed class CurrencyProductAccrueStrategy(ICurrencyController purse, IRewardProvider amounts, Log log) : IOfferProductAccrueStrategy
{
    public EItemCategoryType CategoryType => EItemCategoryType.Currency;

    public void Accrue(OfferProductVo product, RewardsListItem rewards)
    {
        if (!purse.CurrencyData.TryGetValue(product.Content, out var currency))
        {
            // An unknown currency is logged and skipped; the remaining products of the offer are
            // still given.
            log.Error($"[{nameof(CurrencyProductAccrueStrategy)}] Cannot parse currency: {product.Content}");
            return;
        }
        var amount = new CurrencyAmount(currency, GetAmount(product));
        rewards.Currencies.Add(amount);
        purse.AddCurrency(amount, playSound: false);
    }

    public OfferProductLook? GetLook(OfferProductVo product)
        => purse.CurrencyData.TryGetValue(product.Content, out var currency)
            ? new(currency.icon, GetAmount(product), $"currency_caption_{product.Content}") : null;

    /// <summary>
    /// Value is a multiplier here, not the final amount. Giving and listing both use this method,
    /// so they agree unless the provider's result changes in between.
    /// </summary>
    private int GetAmount(OfferProductVo product) => amounts.GetMultiple(product.Content, product.Value);
}

/// <summary>
/// Gives Value pieces of the item whose id is Content.
/// </summary>
public sealed class ItemProductAccrueStrategy(IInventoryItemsProvider inventory, GameConfig config) : IOfferProductAccrueStrategy
{
    public EItemCategoryType CategoryType => EItemCategoryType.Item;

    public void Accrue(OfferProductVo product, RewardsListItem rewards)
    {
        inventory.AddItem(product.Content, product.Value);
        rewards.Items.Add(new(product.Content, product.Value));
    }

    public OfferProductLook? GetLook(OfferProductVo product)
    {
        var row = inventory.GetItemData(product.Content);
        // An item without data is still listed, under its id. Without rarity data the tint is
        // null, which means the default colour.
        return new(inventory.GetIconByItemId(product.Content), product.Value, row?.Name ?? product.Content, config.GetRarityData(row?.Rarity ?? "")?.Color);
    }
}

/// <summary>
/// Gives the skin whose id is Content. A skin counts once, so Value is ignored and the amount shown
/// is 1.
/// </summary>
public sealed class SkinProductAccrueStrategy(ISkinsController skins) : IOfferProductAccrueStrategy
{
    public EItemCategoryType CategoryType => EItemCategoryType.Skin;

    public void Accrue(OfferProductVo product, RewardsListItem rewards)
    {
        rewards.Skins.Add(new(product.Content, 1));
        skins.AddSkin(product.Content);
    }

    public OfferProductLook? GetLook(OfferProductVo product)
        => new(skins.GetSkinIcon(product.Content), 1, skins.GetSkinData(product.Content)?.Name ?? product.Content);
}

/// <summary>Gives the contents of a chest from the shop.</summary>
public sealed class LootCollectionProductAccrueStrategy(GameConfig config, ILootCollectionsProvider loot, IInventoryItemsProvider inventory, Log log)
    : IOfferProductAccrueStrategy
{
    public EItemCategoryType CategoryType => EItemCategoryType.LootCollection;

    /// <summary>
    /// Content is the key of a chest, which in turn names the loot collection. If either lookup
    /// fails, nothing is given. Value is ignored: one product is one chest.
    /// </summary>
    public void Accrue(OfferProductVo product, RewardsListItem rewards)
    {
        if (!config.GetConfigIAPData().GetChestsData().TryGetValue(product.Content, out var chest)
            || !loot.GetRewardsFromLootCollection(chest.ChestLootCollection, out var items, out var currencies))
        {
            log.Error($"[{nameof(LootCollectionProductAccrueStrategy)}] Cannot get rewards for loot collection: {product.Content}");
            return;
        }
        // The window and the inventory receive the results of the same call, so the player sees
        // what was given. A second call for either could return something different if the loot is
        // random.
        rewards.Items.AddRange(items);
        rewards.Currencies.AddRange(currencies);
        inventory.ApplyRewards(items, currencies);
    }
}

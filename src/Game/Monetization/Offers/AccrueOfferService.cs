using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Solids;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Progression.Rewards;
using Keepshore.Game.Shell.Remote;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>Knows what is in offers.</summary>
public interface IAccrueOfferService
{
    /// <summary>Gives all of it and shows the player what he got.</summary>
    void Accrue(IReadOnlyList<OfferProductCategoryVo> categories);

    /// <summary>What can be listed, in the amounts that the player would get now. The picture of the offer stands for the rest.</summary>
    IEnumerable<OfferProductLook> GetLooks(IReadOnlyList<OfferProductCategoryVo> categories);
}

/// <summary>How a thing of an offer is listed.</summary>
/// <param name="Tint">Of its name; the usual one if left out.</param>
public readonly record struct OfferProductLook(Picture? Icon, int Amount, string CaptionKey, Colour? Tint = null);

/// <summary>Gives the things of one kind. What is given is written into the rewards.</summary>
public interface IOfferProductAccrueStrategy
{
    EItemCategoryType CategoryType { get; }

    void Accrue(OfferProductVo product, RewardsListItem rewards);

    /// <summary>None for what cannot be listed.</summary>
    OfferProductLook? GetLook(OfferProductVo product) => null;
}

/// <inheritdoc cref="IAccrueOfferService"/>
public sealed class AccrueOfferService(IReadOnlyList<IOfferProductAccrueStrategy> kinds, Lazy<IUiCharItemReceivedInfoViewPresenter> window, Log log) : IAccrueOfferService
{
    public void Accrue(IReadOnlyList<OfferProductCategoryVo> categories)
    {
        var rewards = new RewardsListItem();
        foreach (var (kind, product) in Products(categories))
            kind.Accrue(product, rewards);
        log.Info($"[{nameof(AccrueOfferService)}] Reward {rewards.IsEmpty}");
        if (!rewards.IsEmpty)
            window.Value.OpenRewardsListItem(rewards, null);
    }

    public IEnumerable<OfferProductLook> GetLooks(IReadOnlyList<OfferProductCategoryVo> categories)
        => Products(categories).Select(static line => line.Kind.GetLook(line.Product)).OfType<OfferProductLook>();

    private IEnumerable<(IOfferProductAccrueStrategy Kind, OfferProductVo Product)> Products(IReadOnlyList<OfferProductCategoryVo> categories)
        => from category in categories from kind in kinds where kind.CategoryType == category.Type from product in category.Products select (kind, product);
}

/// <summary>An island without adverts.</summary>
public sealed class CustomProductAccrueStrategy(IPelorin publisher, Log log) : IOfferProductAccrueStrategy
{
    private const string NoAds = "noads";

    public EItemCategoryType CategoryType => EItemCategoryType.Custom;

    public void Accrue(OfferProductVo product, RewardsListItem rewards)
    {
        if (product.Content != NoAds)
            log.Error($"[{nameof(CustomProductAccrueStrategy)}] Cannot accrue custom product: {product.Content}");
        else if (!publisher.IsPremium)
            publisher.IsPremium = true;
    }
}

/// <summary>An amount that grows with the player.</summary>
public sealed class CurrencyProductAccrueStrategy(GameConfig config, ICurrencyController purse, IRewardProvider amounts, Log log) : IOfferProductAccrueStrategy
{
    public EItemCategoryType CategoryType => EItemCategoryType.Currency;

    public void Accrue(OfferProductVo product, RewardsListItem rewards)
    {
        if (!purse.CurrencyData.TryGetValue(product.Content, out var currency))
        {
            log.Error($"[{nameof(CurrencyProductAccrueStrategy)}] Cannot parse currency: {product.Content}");
            return;
        }
        var amount = new CurrencyAmount(currency, GetAmount(product));
        rewards.Currencies.Add(amount);
        purse.AddCurrency(amount, playSound: false);
    }

    public OfferProductLook? GetLook(OfferProductVo product)
        => purse.CurrencyData.TryGetValue(product.Content, out var currency) ? new(currency.icon, GetAmount(product), $"currency_caption_{product.Content}") : null;

    private int GetAmount(OfferProductVo product) => amounts.GetMeasures(config, product.Content, product.Value);
}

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
        return new(inventory.GetIconByItemId(product.Content), product.Value, row?.Name ?? product.Content, config.GetRarityData(row?.Rarity ?? "")?.Color);
    }
}

public sealed class SkinProductAccrueStrategy(ISkinsController skins) : IOfferProductAccrueStrategy
{
    public EItemCategoryType CategoryType => EItemCategoryType.Skin;

    public void Accrue(OfferProductVo product, RewardsListItem rewards)
    {
        rewards.Skins.Add(new(product.Content, 1));
        skins.AddSkin(product.Content);
    }

    public OfferProductLook? GetLook(OfferProductVo product) => new(skins.GetSkinIcon(product.Content), 1, product.Content);
}

/// <summary>What one of the shop's chests holds.</summary>
public sealed class LootCollectionProductAccrueStrategy(GameConfig config, ILootCollectionsProvider loot, IInventoryItemsProvider inventory, Log log) : IOfferProductAccrueStrategy
{
    public EItemCategoryType CategoryType => EItemCategoryType.LootCollection;

    public void Accrue(OfferProductVo product, RewardsListItem rewards)
    {
        if (!config.GetConfigIAPData().GetChestsData().TryGetValue(product.Content, out var chest)
            || !loot.GetRewardsFromLootCollection(chest.ChestLootCollection, out var items, out var currencies))
        {
            log.Error($"[{nameof(LootCollectionProductAccrueStrategy)}] Cannot get rewards for loot collection: {product.Content}");
            return;
        }
        rewards.Items.AddRange(items);
        rewards.Currencies.AddRange(currencies);
        inventory.ApplyRewards(items, currencies);
    }
}

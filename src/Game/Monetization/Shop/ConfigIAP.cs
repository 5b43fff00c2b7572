using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>Products and settings of the shop.</summary>
public sealed class ConfigIAP(GameConfig config) : DataContainerBase
{
    private Dictionary<string, ConfigIAPScheme> _chests = [];

    [PageName("IapData"), RemoteKey("iap_data")]
    public List<ConfigIAPScheme> ConfigIAPTableData = [];

    [SettingKey("noads_enabled")] public bool NoAdsEnabled;
    [SettingKey("shop_enabled")] public bool ShopEnabled;

    /// <summary>Amount in a gift, as a multiple of the currency's base amount.</summary>
    [SettingKey("shop_coins_free_multiplier")] public float ShopCoinsFreeMultiplier;

    public override void ApplyData()
    {
        config.ConfigSchemeApplyData(this, config.GetConfigScheme(ConfigIAPTableData, static row => row.Key, static row => row.Value));
        _chests = config.Index(ConfigIAPTableData.TakeWhile(static row => row.ChestItemId.Length > 0), static row => row.ChestItemId,
            nameof(ConfigIAPScheme.ChestItemId));
    }

    public ConfigIAPScheme? GetShopItemByProductId(string productId) => ConfigIAPTableData.Find(row => row.ShopItemProductId == productId);

    public IReadOnlyDictionary<string, ConfigIAPScheme> GetChestsData() => _chests;
}

/// <summary>Finds the table.</summary>
public static class ConfigIAPExtensions
{
    public static ConfigIAP GetConfigIAPData(this GameConfig config) => config.Table<ConfigIAP>();
}

/// <summary>A row of the table, with a setting, a product for money, a chest and coins for gems side by side.</summary>
public sealed class ConfigIAPScheme
{
    public string Key = "", Value = "";

    public string ShopItemIcon = "";
    public string ShopItemCurrency = "";
    public int ShopItemAmount;
    public string ShopItemProductId = "";

    public string ChestItemId = "";

    /// <summary>Either "chest" or "gift".</summary>
    public string ChestItemType = "";
    public bool IsGift => ChestItemType == "gift";

    public string ChestItemTitle = "";
    public string ChestItemIcon = "";

    /// <summary>The loot collection to draw from; for a gift, the id of its currency.</summary>
    public string ChestLootCollection = "";

    /// <summary>Whether it can be opened free of charge while it isn't waiting.</summary>
    public bool IsFree;
    public string ChestItemPriceCurrency = "";
    public int ChestItemPriceAmount;

    /// <summary>Currency that opens the chest like a key, if any.</summary>
    public string KeyType = "";

    /// <summary>Waiting time, which applies only without a daily limit.</summary>
    public int ChestCooldownSeconds;

    /// <summary>Number of times that it can be opened before it waits until midnight; 0 for no limit.</summary>
    public int ChestDailyLimit;

    /// <summary>Place of the advert that opens it, if any.</summary>
    public string RwPlacement = "";

    public string GoldItemId = "";
    public string GoldItemIcon = "";

    /// <summary>Value of the coins, in minutes of work.</summary>
    public float GoldItemBaseValue;
    public string GoldItemPriceCurrency = "";
    public int GoldItemPriceAmount;
    public string GoldItemCurrency = "";
}

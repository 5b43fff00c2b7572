using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>The shop's goods and settings.</summary>
public sealed class ConfigIAP(GameConfig config) : DataContainerBase
{
    private Dictionary<string, ConfigIAPScheme> _chests = [];

    [PageName("IapData"), RemoteKey("iap_data")]
    public List<ConfigIAPScheme> ConfigIAPTableData = [];

    [SettingKey("noads_enabled")] public bool NoAdsEnabled;
    [SettingKey("shop_enabled")] public bool ShopEnabled;

    /// <summary>Minutes of work that a gift brings.</summary>
    [SettingKey("shop_coins_free_multiplier")] public float ShopCoinsFreeMultiplier;

    public override void ApplyData()
    {
        config.ConfigSchemeApplyData(this, GameConfig.GetConfigScheme(ConfigIAPTableData, static row => row.Key, static row => row.Value));
        _chests = ConfigIAPTableData.TakeWhile(static row => row.ChestItemId.Length > 0).ToDictionary(static row => row.ChestItemId);
    }

    public ConfigIAPScheme? GetShopItemByProductId(string productId) => ConfigIAPTableData.Find(row => row.ShopItemProductId == productId);

    public IReadOnlyDictionary<string, ConfigIAPScheme> GetChestsData() => _chests;
}

/// <summary>A row of the shop: a setting, a pack of currency, a chest and coins for gems stand side by side.</summary>
public sealed class ConfigIAPScheme
{
    public string Key = "", Value = "";

    public string ShopItemIcon = "";
    public string ShopItemCurrency = "";
    public int ShopItemAmount;
    public string ShopItemProductId = "";

    public string ChestItemId = "";

    /// <summary>Chest or gift.</summary>
    public string ChestItemType = "";
    public bool IsGift => ChestItemType == "gift";

    public string ChestItemTitle = "";
    public string ChestItemIcon = "";

    /// <summary>What is drawn; of a gift, the currency it gives.</summary>
    public string ChestLootCollection = "";

    /// <summary>Free whenever no time runs.</summary>
    public bool IsFree;
    public string ChestItemPriceCurrency = "";
    public int ChestItemPriceAmount;

    /// <summary>The key that opens it, if any.</summary>
    public string KeyType = "";

    /// <summary>Counts where there is no daily limit.</summary>
    public int ChestCooldownSeconds;
    public int ChestDailyLimit;

    /// <summary>The advert that opens it, if any.</summary>
    public string RwPlacement = "";

    public string GoldItemId = "";
    public string GoldItemIcon = "";

    /// <summary>Minutes of work that the pack brings.</summary>
    public float GoldItemBaseValue;
    public string GoldItemPriceCurrency = "";
    public int GoldItemPriceAmount;
    public string GoldItemCurrency = "";
}

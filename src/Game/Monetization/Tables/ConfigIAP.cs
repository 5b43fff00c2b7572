/*
 * Keeps one table whose rows serve both as goods and as keys with values, from which the marked
 * settings are filled.
 */
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Monetization.Tables;

/// <summary>The shop's goods and settings.</summary>
public sealed class ConfigIAP(GameConfig config) : DataContainerBase
{
    private Dictionary<string, ConfigIAPScheme> _chests = [];

    [PageName("IapData")]
    public List<ConfigIAPScheme> ConfigIAPTableData = [];

    [SettingKey("noads_enabled")] public bool NoAdsEnabled;
    [SettingKey("shop_enabled")] public bool ShopEnabled;

    /// <summary>Measures of coins in a gift.</summary>
    [SettingKey("shop_coins_free_multiplier")] public float ShopCoinsFreeMultiplier;

    public override void ApplyData()
    {
        config.ConfigSchemeApplyData(this, GameConfig.GetConfigScheme(ConfigIAPTableData, static row => row.Key, static row => row.Value));
        // Reading stops at the first row without a chest, so chests must stand together at the
        // top: with ids A, B, none, C, only A and B are kept. A repeated id among them throws an
        // exception.
        _chests = ConfigIAPTableData.TakeWhile(static row => row.ChestItemId.Length > 0).ToDictionary(static row => row.ChestItemId);
    }

    public ConfigIAPScheme? GetShopItemByProductId(string productId) => ConfigIAPTableData.Find(row => row.ShopItemProductId == productId);

    public IReadOnlyDictionary<string, ConfigIAPScheme> GetChestsData() => _chests;
}

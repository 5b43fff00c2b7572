/*
 * Copies the publisher's settings into the shared GameConfig, and from there into the quality
 * settings and the log level. ApplyConfig leads the whole run: it decides whether remote settings
 * count, feeds each listed table to its method on GameConfig, then lays the publisher's switches
 * on top. Quality and log level are read back from GameConfig last, so they follow whatever the
 * tables have changed. The mark that this has been done lies in the scene controller, not here.
 */
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Shell.Logging;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Shell.Remote;

/// <summary>Lets the publisher's tables take the place of the shipped ones, once in a run, before the first level begins.</summary>
public sealed class RemoteTables(IPelorin pelorin, GameConfig config, ISceneController scenes, IRemoteLogger logger, Quality quality, Log log)
{
    /// <summary>
    /// A configured maximum below this is ignored, and the frame rate stays as it was.
    /// </summary>
    private const int LeastFrameRate = 30;

    /// <summary>Later ones may refer to earlier ones.</summary>
    private static readonly (string Key, Action<GameConfig, string> Apply)[] Tables =
    [
        ("buildings_full_data", static (config, json) => config.ApplyBuildingsFullData(json)),
        ("buildings_data", static (config, json) => config.ApplyBuildingsData(json)),
        ("buildings_upgrade_data", static (config, json) => config.ApplyBuildingsUpgradeData(json)),
        ("missions_data", static (config, json) => config.ApplyMissionsData(json)),
        ("markets_data", static (config, json) => config.ApplyMarketsData(json)),
        ("rw_chest_data", static (config, json) => config.ApplyRwChestData(json)),
        ("ads_data", static (config, json) => config.ApplyAdConfigData(json)),
        ("iap_data", static (config, json) => config.ApplyConfigIAPData(json)),
        ("game_data", static (config, json) => config.ApplyGameConfigData(json)),
        ("rw_ui_offer_data", static (config, json) => config.ApplyUiOfferData(json)),
        ("ballista_data", static (config, json) => config.ApplyBallistaData(json)),
        ("levels_data", static (config, json) => config.ApplyLevelsConfig(json)),
        ("islands_data", static (config, json) => config.ApplyIslandsData(json)),
        ("map_data", static (config, json) => config.ApplyMapData(json)),
        ("characters_data", static (config, json) => config.ApplyCharactersData(json)),
        ("keeps_data", static (config, json) => config.ApplyKeepsData(json)),
        ("houses_data", static (config, json) => config.ApplyHousesData(json)),
        ("converters_data", static (config, json) => config.ApplyConvertersData(json)),
        ("items_data", static (config, json) => config.ApplyItemsData(json)),
        ("items_upgrade_data", static (config, json) => config.ApplyItemsUpgradeData(json)),
        ("loot_collections_data", static (config, json) => config.ApplyLootCollectionsData(json)),
        ("skins_data", static (config, json) => config.ApplySkinsData(json)),
        ("upgradesequence_data", static (config, json) => config.ApplyUpgradeSequenceData(json)),
        ("offers_data", static (config, json) => config.ApplyOffersData(json)),
        ("daily_rewards_data", static (config, json) => config.ApplyDailyRewardsData(json)),
        ("buffs_data", static (config, json) => config.ApplyBuffsData(json)),
        ("interactive_objects_data", static (config, json) => config.ApplyInteractiveObjectsData(json)),
        ("recipes_data", static (config, json) => config.ApplyRecipesData(json)),
        ("market_orders_data", static (config, json) => config.ApplyMarketOrdersData(json)),
        ("currencies_data", static (config, json) => config.ApplyCurrenciesData(json)),
    ];

    /// <summary>
    /// Returns without touching quality or log level when remote settings are off or were already
    /// taken over.
    /// </summary>
    public void ApplyConfig()
    {
        // Can only turn the setting on: a true that is already in the config stays true even if
        // the publisher has nothing.
        config.useRemoteConfig |= pelorin.HasGameConfig;
        log.Info($"[{nameof(RemoteTables)}] UseRemoteConfig = {config.useRemoteConfig}");
        if (!config.useRemoteConfig || scenes.IsApplyRemoteData)
            return;
        // Set before the work starts, so a table that fails is not tried again by a later call.
        scenes.IsApplyRemoteData = true;
        if (pelorin.HasGameConfig)
        {
            foreach (var (key, apply) in Tables)
                Apply(key, apply);
            // Comes after the tables, so that none of them can overwrite these values.
            ApplySwitches(pelorin.GameConfig);
        }
        else
        {
            // Reached when the config itself asks for remote settings but the publisher has none.
            // The steps below still run, with the config's present values.
            log.Error($"[{nameof(RemoteTables)}] The publisher has no tables; the shipped ones stay");
        }
        SetQualityLevel();
        SetRemoteConfigLogLevel();
    }

    /// <summary>
    /// A failure stays within its own table: it is logged and the loop goes on. What the table had
    /// changed before it failed is not undone here.
    /// </summary>
    private void Apply(string key, Action<GameConfig, string> apply)
    {
        try
        {
            // A key that is missing or holds no text arrives as an empty string, so the method is
            // called for it all the same.
            apply(config, pelorin.GameConfig.GetTable(key));
        }
        catch (Exception e)
        {
            // What comes from outside must not keep the level from starting.
            log.Error($"[{nameof(RemoteTables)}] {key} makes no sense: {e.Message}");
        }
    }

    /// <summary>What the publisher alone decides, whatever the tables say.</summary>
    private void ApplySwitches(PelorinGameConfig publisher)
    {
        config.defaultCameraPreset = publisher.camera_preset;
        // Only 1 means on; 0 or 2 means off. A switch the publisher leaves out keeps the 1 it has
        // in PelorinGameConfig and so counts as on.
        config.gameMapEnable = publisher.gameMapEnable == 1;
        config.uiHintArrowEnable = publisher.ui_hint_arrow_enable == 1;
        config.ballistaPromoButtonEnable = publisher.ballista_promo_button_enable == 1;
    }

    private void SetQualityLevel()
    {
        quality.HasShadows = config.qualityShadowsEnabledAndroid;
        quality.HasBlobShadows = config.qualityFakeShadowsEnabledAndroid;
        quality.HasOutlines = config.outlineFeatureEnabled;
        // With 20 nothing changes; with 30 or more the value is taken, but never above the clock's
        // steps per second.
        if (config.qualityFPSMaxAndroid >= LeastFrameRate)
            quality.FrameRate = Math.Min(config.qualityFPSMaxAndroid, Clock.StepsPerSecond);
    }

    /// <summary>
    /// Adds or removes the error bit alone; the other levels in the logger's present mask stay as
    /// they are.
    /// </summary>
    private void SetRemoteConfigLogLevel()
        => logger.OverrideLogLevelMask(config.logSendErrors ? logger.LogLevelMask | ELogLevel.Error : logger.LogLevelMask & ~ELogLevel.Error);
}

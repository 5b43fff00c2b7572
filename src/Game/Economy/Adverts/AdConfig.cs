using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Economy.Adverts;

/// <summary>
/// Settings of adverts, and of everything that is paid with an advert or a ticket. Times are in seconds. Unless a comment says
/// otherwise, a multiplier is the value of an offer, in minutes of work: one is worth a base amount in <see cref="Economy.Currencies.CurrenciesData"/>.
/// </summary>
public sealed class AdConfig(GameConfig config) : DataContainerBase
{
    [PageName("AdsData"), RemoteKey("ads_data")]
    public List<ConfigScheme> AdConfigTableData = [];

    /// <summary>Time without adverts until the next interstitial is due.</summary>
    [SettingKey("ad_event_delay_time"), Min(1)] public float AdEventDelayTime = 120;

    /// <summary>Time without input until an interstitial is due.</summary>
    [SettingKey("ad_event_inactivity_time"), Min(1)] public float AdEventInactivityTime = 90;

    [SettingKey("ad_delay_interstitial_show")] public float ADDelayInterstitialShow = 1;
    [SettingKey("ad_delay_reward_show")] public float ADDelayRewardShow = 1;

    /// <summary>Time without adverts after which an emptied pile requests a second interstitial.</summary>
    [SettingKey("ad_event_collect_delay_time")] public float AdEventCollectDelayTime = 60;

    /// <summary>Time without interstitials after a feature was unlocked; none when 0.</summary>
    [SettingKey("feature_unlock_ad_delay")] public float FeatureUnlockAdDelay;

    [SettingKey("rw_chest_enabled")] public bool RwChestEnabled;
    [SettingKey("rw_chest_cooldown_time")] public int RwChestCooldownTime;
    [SettingKey("rw_chest_disappear_time")] public int RwChestDisappearTime;

    /// <summary>Value of the reward in the chest, in minutes of work.</summary>
    [SettingKey("rw_chest_multiplier")] public float RwChestMultiplier;

    [SettingKey("rw_chest_harvest_boost_enabled")] public bool RwChestHarvestBoostEnabled;
    [SettingKey("rw_chest_harvest_boost_cooldown_time")] public int RWChestHarvestBoostCooldownTime;
    [SettingKey("rw_chest_harvest_boost_disappear_time")] public int RWChestHarvestBoostDisappearTime;

    [SettingKey("rw_ui_offer_enabled")] public bool RwUiOfferEnabled;
    [SettingKey("rw_ui_offer_cooldown_time")] public int RwUiOfferCooldownTime;
    [SettingKey("rw_ui_offer_disappear_time")] public int RwUiOfferDisappearTime;
    [SettingKey("rw_ui_offer_required_building")] public string RwUiOfferRequiredBuilding = "";

    /// <summary>Default currency of offers. Customers of the cashier also pay in it, and tickets and adverts are exchanged for it.</summary>
    [SettingKey("rw_ui_offer_smart_mode_default_currency")] public string RwUiOfferSmartModeDefaultCurrency = "";

    /// <summary>Value of the goods that the button on the screen offers, in minutes of work.</summary>
    [SettingKey("rw_ui_offer_multiplier")] public float RwUiOfferMultiplier;

    [SettingKey("rw_ui_offer_force_on_mission")] public bool RwUiOfferForceOnMission;
    [SettingKey("rw_ui_offer_mission_delay")] public float RwUiOfferMissionDelay;
    [SettingKey("rw_ui_offer_cooldown_time_mission")] public float RwUiOfferCooldownTimeMission;
    [SettingKey("rw_ui_harvest_boost_enabled")] public bool RwUiHarvestBoostEnabled;

    [SettingKey("rw_cart_cooldown")] public int RwCartCooldown;

    /// <summary>Value of the cart's load, in minutes of work.</summary>
    [SettingKey("rw_cart_reward_multiplier")] public float RwCartRewardMultiplier;

    /// <summary>The name of an ERwUiType, the way in which the card appears.</summary>
    [SettingKey("rw_cart_ui")] public string RwCartUi = "";

    /// <summary>Time that the hero has to stand in a zone to claim what it offers.</summary>
    [SettingKey("rw_trigger_activate_time")] public float RwTriggerActivateTime;

    [SettingKey("rw_transporters_enabled")] public bool RwTransportersEnabled;
    [SettingKey("rw_transporters_duration"), Min(1)] public float RwTransportersDuration = 180;
    [SettingKey("rw_warehouse_button_enabled")] public bool RwWarehouseButtonEnabled;

    /// <summary>Factor by which an advert or a ticket increases the reward of an island.</summary>
    [SettingKey("rw_rewardscreen_multiplier")] public float RwRewardScreenMultiplier;

    /// <summary>Factor by which an advert or a ticket increases the reward of a player level.</summary>
    [SettingKey("rw_levelupscreen_multiplier")] public float RwLevelUpScreenMultiplier;

    /// <summary>Value of what an advert or a ticket gives in the window of a building, in minutes of work.</summary>
    [SettingKey("rw_building_coins_multiplier")] public float RwBuildingCoinsMultiplier;

    /// <summary>Value of the coins for an advert or a ticket in the window of lessons, in minutes of work.</summary>
    [SettingKey("rw_getcoins_multiplier")] public float RwGetCoinsMultiplier;

    /// <summary>Factor for the currencies in the calendar and in the chests of the daily goals.</summary>
    [SettingKey("rw_dailyRewards_reward_multiplier")] public float RwDailyRewardsRewardMultiplier;

    /// <summary>Highest level of a squad's building at which its window offers a gift for an advert or a ticket.</summary>
    [SettingKey("unitupgrade_rw_level_max")] public int UnitUpgradeRwLevelMax;

    /// <summary>Whether the window of a building offers a currency instead of a free level.</summary>
    [SettingKey("rw_unitupgrade_show_currency")] public bool RwUnitUpgradeShowCurrency;

    /// <summary>Whether a missing part of a building's price is offered for an advert, a ticket or gems.</summary>
    [SettingKey("rw_context_get_offer_enabled")] public bool RwContextGetOfferEnabled;

    /// <summary>Price in gems of the amount that one advert or ticket gives.</summary>
    [SettingKey("rw_context_get_offer_gem_ratio"), Min(1)] public int RwContextGetOfferGemRatio = 3;

    /// <summary>Value of what an advert or a ticket gives of a missing currency, in minutes of work.</summary>
    [SettingKey("rw_context_get_offer_multiplier")] public float RwContextGetOfferMultiplier;

    /// <summary>Currency that is offered only when nothing else is missing.</summary>
    [SettingKey("rw_context_get_offer_currency_skip")] public string RwContextGetOfferCurrencySkip = "";

    /// <summary>Seconds skipped for one advert or ticket.</summary>
    [SettingKey("skip_time_to_rw_ratio"), Min(1)] public int SkipTimeToRwRatio = 120;

    /// <summary>Seconds skipped for one unit of the currency.</summary>
    [SettingKey("skip_time_to_currency_ratio"), Min(1)] public int SkipTimeToCurrencyRatio = 60;

    [SettingKey("skip_time_currency")] public string SkipTimeCurrency = "";
    [SettingKey("skip_upgrade_sequence_enabled")] public bool SkipUpgradeSequenceEnabled;
    [SettingKey("skip_recipes_enabled")] public bool SkipRecipesEnabled;

    public override void ApplyData() => config.ConfigSchemeApplyData(this, AdConfigTableData);
}

/// <summary>Finds the table.</summary>
public static class AdConfigExtensions
{
    public static AdConfig GetAdConfigData(this GameConfig config) => config.Table<AdConfig>();
}

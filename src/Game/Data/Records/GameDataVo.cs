using System.Globalization;
using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>
/// The player's whole progress: one document for the run, changed in place by the features and written key by key in this order.
/// A file without a required key is not a save.
/// </summary>
public sealed class GameDataVo : IToJson
{
    public string? ApplicationVersion;
    [JsonRequired] public DateTime UtcTime;
    /// <summary>Starts at 1 and grows with each new building, upgrade and journey. Analytics use it as the player's level.</summary>
    public int LevelPlayerVirtual;
    public int LaunchCount;
    /// <summary>Index of the island to capture next, in the order of travel.</summary>
    public int LastLevelIndex;
    /// <summary>Part of the save format only; the game never reads it.</summary>
    public int LastTownHallLevel;
    /// <summary>Last levels of the market and of the building where the hero learns, which get them back if they are unlocked without one.</summary>
    public int LastMarketLevel, LastCharacterUpgradeLevel;
    [JsonRequired] public int PlayerLevel;
    public int BallistaLevel;

    /// <summary>The index of the current mission; never negative, even in an edited save.</summary>
    public int MissionIndex { get; set => field = Math.Max(0, value); }

    public bool HasMissionActiveReward;
    public MissionProgressDto? MissionProgress = new("", 0);
    /// <summary>Victories on islands that no mission has used yet.</summary>
    public int MissionBattleWinCount;
    public MissionAnalyticsDto? MissionAnalyticsData;
    public int UiOfferActivateCount;
    /// <summary>New levels of the player whose rewards he has not taken yet.</summary>
    public List<int> LevelUpRaw = [];
    /// <summary>Stars of the latest battle on each island, by the island's index in the order of travel.</summary>
    public Dictionary<int, int> CompleteLevelStarsCount = [];
    public DateTime CreateAccountDateTime;
    public List<UpgradeSequenceDto>? MainPlayerUpgrades;
    /// <summary>Upgrade levels of soldiers, by the guid of their militia yard.</summary>
    public Dictionary<string, int> UnitsUpgrades = [];
    [JsonRequired] public LevelVo LevelVo = new();
    public List<ArmyTransferVo> ArmyTransfer = [];
    public Dictionary<string, long> Currencies = [];
    public Dictionary<string, CurrencyTransaction> CurrenciesAddTransaction = [];
    public List<string> PurchaseTransactionsId = [];
    public List<string> PurchasesProductId = [];
    public Dictionary<string, long> LastRewardCurrenciesInBattleForMissions = [];
    public Dictionary<string, InventoryItemDto> InventoryItems = [];
    /// <summary>Part of the save format only; the game doesn't use it.</summary>
    public NoAdsOfferVo NoAdsOffer = new();
    public bool HasShowMap;
    public Dictionary<string, ShopChestVo> ShopChest = [];
    public string? PlayerMainSkinName;
    public List<SkinDataVo> Skins = [];
    /// <summary>Number of adverts and tickets spent on each skin, by the id of the skin.</summary>
    public Dictionary<string, int> RwAccumulatedViews = [];
    /// <summary>Number of all adverts that the player opened for a reward.</summary>
    public int RwCommonAccumulatedViews;
    public List<OfferStateVo> Offers = [];
    public List<PurchasedOfferStateVo> PurchasedOffers = [];
    public DailyRewardDto DailyReward = new();
    public DailyMissionsDto DailyMissions = new();
    public bool DailyMissionsActive;
    public List<BuffState> BuffStates = [];
    public MarketOrdersStateVo MarketOrders = new();

    /// <summary>The pieces on the hero's back, from bottom to top.</summary>
    public List<CurrencyAmount> MainPlayerStack = [];

    public string ToJson()
    {
        using var text = new StringWriter(CultureInfo.InvariantCulture);
        using var writer = new JsonTextWriter(text);
        writer.WriteStartObject();
        ApplicationVersion.ToJson(nameof(ApplicationVersion), writer);
        UtcTime.ToJson(nameof(UtcTime), writer);
        LevelPlayerVirtual.ToJson(nameof(LevelPlayerVirtual), writer);
        LaunchCount.ToJson(nameof(LaunchCount), writer);
        LastLevelIndex.ToJson(nameof(LastLevelIndex), writer);
        LastTownHallLevel.ToJson(nameof(LastTownHallLevel), writer);
        LastMarketLevel.ToJson(nameof(LastMarketLevel), writer);
        LastCharacterUpgradeLevel.ToJson(nameof(LastCharacterUpgradeLevel), writer);
        PlayerLevel.ToJson(nameof(PlayerLevel), writer);
        BallistaLevel.ToJson(nameof(BallistaLevel), writer);
        MissionIndex.ToJson(nameof(MissionIndex), writer);
        HasMissionActiveReward.ToJson(nameof(HasMissionActiveReward), writer);
        MissionProgress?.ToJsonObject(nameof(MissionProgress), writer);
        MissionBattleWinCount.ToJson(nameof(MissionBattleWinCount), writer);
        MissionAnalyticsData?.ToJsonObject(nameof(MissionAnalyticsData), writer);
        UiOfferActivateCount.ToJson(nameof(UiOfferActivateCount), writer);
        LevelUpRaw.ToJson(nameof(LevelUpRaw), writer);
        CompleteLevelStarsCount.ToJson(nameof(CompleteLevelStarsCount), writer);
        CreateAccountDateTime.ToJson(nameof(CreateAccountDateTime), writer);
        MainPlayerUpgrades.ToJsonAsList(nameof(MainPlayerUpgrades), writer);
        UnitsUpgrades.ToJsonStringKey(nameof(UnitsUpgrades), writer);
        LevelVo.ToJsonObject(nameof(LevelVo), writer);
        ArmyTransfer.ToJsonAsList(nameof(ArmyTransfer), writer);
        Currencies.ToJsonStringKey(nameof(Currencies), writer);
        CurrenciesAddTransaction.ToJsonStringKeyClass(nameof(CurrenciesAddTransaction), writer);
        PurchaseTransactionsId.ToJson(nameof(PurchaseTransactionsId), writer);
        PurchasesProductId.ToJson(nameof(PurchasesProductId), writer);
        LastRewardCurrenciesInBattleForMissions.ToJsonStringKey(nameof(LastRewardCurrenciesInBattleForMissions), writer);
        InventoryItems.ToJsonStringKeyClass(nameof(InventoryItems), writer);
        NoAdsOffer.ToJsonObject(nameof(NoAdsOffer), writer);
        HasShowMap.ToJson(nameof(HasShowMap), writer);
        ShopChest.ToJsonStringKeyClass(nameof(ShopChest), writer);
        PlayerMainSkinName.ToJson(nameof(PlayerMainSkinName), writer);
        Skins.ToJsonAsList(nameof(Skins), writer);
        RwAccumulatedViews.ToJsonStringKey(nameof(RwAccumulatedViews), writer);
        RwCommonAccumulatedViews.ToJson(nameof(RwCommonAccumulatedViews), writer);
        Offers.ToJsonAsList(nameof(Offers), writer);
        PurchasedOffers.ToJsonAsList(nameof(PurchasedOffers), writer);
        DailyReward.ToJsonObject(nameof(DailyReward), writer);
        DailyMissions.ToJsonObject(nameof(DailyMissions), writer);
        DailyMissionsActive.ToJson(nameof(DailyMissionsActive), writer);
        BuffStates.ToJsonAsList(nameof(BuffStates), writer);
        MarketOrders.ToJsonObject(nameof(MarketOrders), writer);
        MainPlayerStack.ToJsonAsList(nameof(MainPlayerStack), writer);
        writer.WriteEndObject();
        return text.ToString();
    }

    public override string ToString()
        => $"UtcTime: {UtcTime}, LevelPlayerVirtual: {LevelPlayerVirtual}, PlayerLevel: {PlayerLevel}, MissionIndex: {MissionIndex}";
}

using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>The saved state of the levels. The outer keys are the guids of the objects placed there.</summary>
public sealed class LevelVo : IToJsonObject
{
    /// <summary>Part of the save format only; the game doesn't use it.</summary>
    public string? Id;
    public Dictionary<string, BuildingVo> BuildingVo = [];
    /// <summary>Buildings that are paid for, but not built yet.</summary>
    public List<string> BuildingBuildPrepare = [];
    public List<string> CollectedResourceDestroyed = [];
    /// <summary>Other things in the world that are gone for good, such as finds.</summary>
    public List<string> DestroyedWoGuids = [];
    public Dictionary<string, RwChestVo> RwChests = [];
    public Dictionary<string, RwCartVo> RwCarts = [];
    public Dictionary<string, RwBotHiringVo> RwBotHiring = [];
    public RwUiOfferVo RwUiOffer = new();
    public Dictionary<string, Dictionary<string, long>> BuildZoneAccumulated = [];
    public Dictionary<string, Dictionary<string, long>> UpgradeZoneAccumulated = [];
    /// <summary>Part of the save format only; the game doesn't use it.</summary>
    public Dictionary<string, Dictionary<string, long>> TradeTentCollectedZoneAccumulated = [];
    public Dictionary<string, Dictionary<string, long>> CurrencyGroupCollectedZoneAccumulated = [];
    public Dictionary<string, Dictionary<string, long>> ProductionCurrencyResourceConverterZoneAccumulated = [];
    public Dictionary<string, RecipeDataVo> ProductionCurrencyResourceRecipesProgress = [];
    /// <summary>Ids of all recipes that were ever started. The others are marked as new.</summary>
    public List<string> RecipeIdHasStart = [];
    public string? TutorialStepActive;
    public List<string> TutorialStepsCompleted = [];
    /// <summary>Whether the player has received the starting resources.</summary>
    public bool CheckStartCurrencies;
    public Dictionary<string, DateTime> BallistasLastUsedTime = [];
    public Dictionary<string, List<CurrencyAmount>> CollectionStockZone = [];
    public Dictionary<string, DateTime> BuildingsBuildProcessStart = [];
    public Dictionary<string, DateTime> BuildingsUpgradeProcessStart = [];

    /// <summary>
    /// Number of soldiers that the player has paid for at home, by the guid of the militia yard. Null in a save from before they were counted.
    /// </summary>
    public Dictionary<string, int>? SoldiersOrdered;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        Id.ToJson(nameof(Id), writer);
        BuildingVo.ToJsonStringKeyClass(nameof(BuildingVo), writer);
        BuildingBuildPrepare.ToJson(nameof(BuildingBuildPrepare), writer);
        CollectedResourceDestroyed.ToJson(nameof(CollectedResourceDestroyed), writer);
        DestroyedWoGuids.ToJson(nameof(DestroyedWoGuids), writer);
        RwChests.ToJsonStringKeyClass(nameof(RwChests), writer);
        RwCarts.ToJsonStringKeyClass(nameof(RwCarts), writer);
        RwBotHiring.ToJsonStringKeyClass(nameof(RwBotHiring), writer);
        RwUiOffer.ToJsonObject(nameof(RwUiOffer), writer);
        BuildZoneAccumulated.ToJsonStringKeyDictionaryStringKey(nameof(BuildZoneAccumulated), writer);
        UpgradeZoneAccumulated.ToJsonStringKeyDictionaryStringKey(nameof(UpgradeZoneAccumulated), writer);
        TradeTentCollectedZoneAccumulated.ToJsonStringKeyDictionaryStringKey(nameof(TradeTentCollectedZoneAccumulated), writer);
        CurrencyGroupCollectedZoneAccumulated.ToJsonStringKeyDictionaryStringKey(nameof(CurrencyGroupCollectedZoneAccumulated), writer);
        ProductionCurrencyResourceConverterZoneAccumulated.ToJsonStringKeyDictionaryStringKey(
            nameof(ProductionCurrencyResourceConverterZoneAccumulated), writer);
        ProductionCurrencyResourceRecipesProgress.ToJsonStringKeyClass(nameof(ProductionCurrencyResourceRecipesProgress), writer);
        RecipeIdHasStart.ToJson(nameof(RecipeIdHasStart), writer);
        TutorialStepActive.ToJson(nameof(TutorialStepActive), writer);
        TutorialStepsCompleted.ToJson(nameof(TutorialStepsCompleted), writer);
        CheckStartCurrencies.ToJson(nameof(CheckStartCurrencies), writer);
        BallistasLastUsedTime.ToJsonStringKey(nameof(BallistasLastUsedTime), writer);
        CollectionStockZone.ToJsonStringKeyDictionaryStringKeyList(nameof(CollectionStockZone), writer);
        BuildingsBuildProcessStart.ToJsonStringKey(nameof(BuildingsBuildProcessStart), writer);
        BuildingsUpgradeProcessStart.ToJsonStringKey(nameof(BuildingsUpgradeProcessStart), writer);
        SoldiersOrdered.ToJsonStringKey(nameof(SoldiersOrdered), writer);
    }
}

using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Buildings;

/// <summary>Features that are unlocked step by step. The table GameData refers to them by name.</summary>
public enum EFeatureUnlockType
{
    Tools = 0,
    Customization = 1,
    CharUpgrades = 2,
    Equipment = 3,
    Shop = 4,
    DailyReward = 5,
    DailyMissions = 6,
    CharacterUpgradeGetCoins = 7,
    RwChest = 8,
    RwChestHarvestBoost = 9,

    /// <summary>The bag: the tab with the player's goods. His gear is in the tabs <see cref="Equipment"/> and <see cref="Tools"/>.</summary>
    Inventory = 10,
    RwContextGetOffer = 11,
}

/// <summary>Tells which features are switched on in the tables, and which of them the player has unlocked.</summary>
public interface IFeatureUnlockController
{
    /// <summary>Whether the feature is switched on in the tables. Throws for <see cref="EFeatureUnlockType.CharacterUpgradeGetCoins"/>.</summary>
    bool IsFeatureEnable(EFeatureUnlockType featureUnlockType);

    /// <summary>
    /// Whether the player can use the feature. Always false for <see cref="EFeatureUnlockType.RwChestHarvestBoost"/>, for which
    /// <see cref="ConditionSubscribe"/> is used instead.
    /// </summary>
    bool IsFeatureActive(EFeatureUnlockType featureUnlockType);

    /// <summary>Whether the feature is still locked, because its building is missing or lacks the required level.</summary>
    bool ConditionSubscribe(EFeatureUnlockType featureUnlockType);

    FeatureUnlockData? GetFeatureUnlock(EFeatureUnlockType featureUnlockType);

    /// <summary>Emits when the building reaches the required level. Never emits for a feature that is switched off or already unlocked.</summary>
    Observable<FeatureUnlockData> OnUnlock(EFeatureUnlockType featureUnlockType);

    /// <summary>Returns the localization key of the feature's name.</summary>
    string GetFeatureLocalizeKey(EFeatureUnlockType featureUnlockType);
}

/// <inheritdoc cref="IFeatureUnlockController"/>
public sealed class FeatureUnlockController(
    GameConfig gameConfig, IBuildingsProvider buildings, ISceneController scenes, IGameDataController data, SignalBus signals, Log log)
    : IFeatureUnlockController
{
    public bool IsFeatureEnable(EFeatureUnlockType featureUnlockType) => featureUnlockType switch
    {
        EFeatureUnlockType.Tools or EFeatureUnlockType.Customization or EFeatureUnlockType.CharUpgrades or EFeatureUnlockType.Equipment
            or EFeatureUnlockType.Shop or EFeatureUnlockType.Inventory => true,
        EFeatureUnlockType.DailyReward => gameConfig.dailyRewardEnable,
        EFeatureUnlockType.DailyMissions => gameConfig.dailyMissionsEnable,
        EFeatureUnlockType.RwChest => gameConfig.GetAdConfigData().RwChestEnabled,
        EFeatureUnlockType.RwChestHarvestBoost => gameConfig.GetAdConfigData().RwChestHarvestBoostEnabled,
        EFeatureUnlockType.RwContextGetOffer => gameConfig.GetAdConfigData().RwContextGetOfferEnabled,
        _ => throw new ArgumentOutOfRangeException(nameof(featureUnlockType)),
    };

    public bool IsFeatureActive(EFeatureUnlockType featureUnlockType) => featureUnlockType switch
    {
        EFeatureUnlockType.Tools or EFeatureUnlockType.Customization or EFeatureUnlockType.CharUpgrades or EFeatureUnlockType.Equipment
            or EFeatureUnlockType.Shop or EFeatureUnlockType.CharacterUpgradeGetCoins or EFeatureUnlockType.RwChest => !ConditionSubscribe(featureUnlockType),
        // The buildings at home don't exist on a journey, so the saved state is used.
        EFeatureUnlockType.DailyMissions when scenes.IsTravelLevel => IsFeatureEnable(featureUnlockType) && data.CurrentGameData.DailyMissionsActive,
        EFeatureUnlockType.DailyReward or EFeatureUnlockType.Inventory or EFeatureUnlockType.RwContextGetOffer or EFeatureUnlockType.DailyMissions
            => IsFeatureEnable(featureUnlockType) && !ConditionSubscribe(featureUnlockType),
        _ => false,
    };

    public bool ConditionSubscribe(EFeatureUnlockType featureUnlockType)
        => GetFeatureUnlock(featureUnlockType) is not { } unlock || !(buildings.GetBuildingViewById(unlock.ReqBuilding)?.Level >= unlock.ReqBuildingLv);

    public FeatureUnlockData? GetFeatureUnlock(EFeatureUnlockType featureUnlockType)
    {
        var unlock = gameConfig.FeatureUnlockData.GetValueOrDefault($"{featureUnlockType}");
        if (unlock is null)
            log.Error($"[GameConfig] GetFeatureUnlock error : nor found data for EFeatureUnlockType = {featureUnlockType}");
        return unlock;
    }

    public Observable<FeatureUnlockData> OnUnlock(EFeatureUnlockType featureUnlockType)
        => IsFeatureEnable(featureUnlockType) && ConditionSubscribe(featureUnlockType) && GetFeatureUnlock(featureUnlockType) is { } unlock
            ? signals.GetStream<SignalBuildingLevelUp>()
            .Where(signal => signal.Building.BuildingData.Id == unlock.ReqBuilding && signal.Building.Level == unlock.ReqBuildingLv).Select(_ => unlock)
            : Observable.Empty<FeatureUnlockData>();

    public string GetFeatureLocalizeKey(EFeatureUnlockType featureUnlockType) => $"feature_{featureUnlockType}".ToLowerInvariant();
}

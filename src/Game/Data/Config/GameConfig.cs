using Keepshore.Engine.Assets;
using Keepshore.Engine.Logging;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Data.Config;

/// <summary>
/// The settings of the whole game, and the way to all tables and definitions.
/// A row whose key is the name of a field here sets that field.
/// </summary>
public sealed partial class GameConfig : DataContainerBase, IDisposable
{
    public const string REGULAR_COINS = "RegularCoins";

    private readonly AssetStore _assets;
    private readonly Log _log;

    [PageName("GameData"), RemoteKey("game_data")]
    public List<GameConfigScheme> ConfigTableData = [];

    /// <summary>What opens each feature.</summary>
    public Dictionary<string, FeatureUnlockData> FeatureUnlockData = [];

    public EStoreType storeType;
    public bool useRemoteConfig;
    public bool usePelorin = true;
    public bool logSendErrors;
    public bool bbDetectionEnabled;

    /// <summary>In how many of a hundred starts the program watches whether it still answers.</summary>
    public int bbDetectionActionRate;

    public bool missionsEnable;
    public bool missionsShowResRequired;
    public bool dailyMissionsEnable;
    public bool dailyRewardEnable;
    public int dailyRewardMaxChestsCount;
    public bool tutorialEnable;
    public bool uiHintArrowEnable = true;
    public bool showMissingResourceHint;

    /// <summary>Seconds until the window of a new feature opens.</summary>
    public float delayShowNewFeature = 2;

    public int playerMaxLevel;

    /// <summary>Seconds from a lost battle to the hero's return.</summary>
    public float respawnMainPlayerDelay = 1;
    public float invulnerabilityDamageTime = 2;
    [Least(1)] public int playerStackMaxHeight = 10;
    public float stackElementWidth = .5f;

    public bool showBuildingsInfo;

    /// <summary>The building after which the player is asked to rate the game; nobody asks when it is empty.</summary>
    public string buildingBuildIdRateUs = "";

    /// <summary>A building whose time is up needs no visit to stand.</summary>
    public bool buildTimeAutocomplete;

    public int defaultCameraPreset = 2;
    [Least(1)] public float speedMoveToUnlock = 25;
    public float delayBeforeMoveToUnlock = 1;
    public float delayMoveToUnlock = 1;
    public float delayMoveToBuild = 2;
    public float cameraIncrementFov = 50;
    public float cameraOutDuration = 1;
    public float cameraInDuration = 1;

    public bool gameMapEnable = true;
    public bool mapAutoClose;
    public bool combatStartByTriggerZone;

    /// <summary>Seconds in which a last blow can still turn a lost battle.</summary>
    public float defeatTravelDelayTime = 5;
    public bool showDamageNumbers = true;
    public EShowHealthBars showHealthBars = EShowHealthBars.HealthNotFull;
    public float healthBarSliderLazyChangeDuration = .5f;
    public float hideHealthBarTime = 2;
    public bool showOnlyIsMainPlayer;
    public float healsBarCharacterOffsetY = .5f;
    public float healsBarBuildingOffsetY = .5f;

    public int ballistaMaxLevel;
    public int ballistaCooldown;
    public float ballistaAfterAttackDuration = 1.5f;

    /// <summary>Tables from outside may name these, but nothing follows them.</summary>
    public float speedMoveToRespawn = 20, ballistaPromoButtonDelay = 10, ballistaPromoButtonDuration = 5;

    /// <inheritdoc cref="speedMoveToRespawn"/>
    public bool ballistaPromoButtonEnable = true;

    /// <summary>Seconds that a button for an advert counts down before it can be pressed.</summary>
    public int buttonSmartShowSeconds = 5;

    /// <summary>Signs of gathered goods start at the hero instead of at the thing.</summary>
    public bool usePlayerMainForIndicatorCollectResources;
    public float followFactorIndicatorPlayerMain = .5f;
    public float resourceIndicatorTimeSpawnLimit = .3f;

    /// <summary>Seconds over which pieces that fall together are spread.</summary>
    public float maxDropDuration = 1;
    public float spawnMultipleLootDelay = .15f;
    public float vfxDefaultLifeTime = 3;

    public bool outlineFeatureEnabled = true;
    public bool qualityShadowsEnabledAndroid = true;
    public bool qualityFakeShadowsEnabledAndroid = true;

    /// <summary>Frames a second; counts from 30 on.</summary>
    public int qualityFPSMaxAndroid;

    public EBuildType BuildType { get; set; }

    public override void ApplyData()
    {
        ConfigSchemeApplyData(this, GetConfigScheme(ConfigTableData, static row => row.Key, static row => row.Value));
        FeatureUnlockData = ConfigTableData.Where(static row => row.FeatureUnlock.Length > 0)
            .DistinctBy(static row => row.FeatureUnlock)
            .ToDictionary(static row => row.FeatureUnlock, static row => new FeatureUnlockData(row.ReqBuilding, row.ReqBuildingLv, row.ShowTutorialUI, row.UnlockIcon));
    }

    public IReadOnlyList<string> GetAvailableLanguages()
        => [.. ConfigTableData.Where(static row => row.Languages.Length > 0).Select(static row => row.Languages)];

    public string GetLanguageTitle(string language) => ConfigTableData.Find(row => row.Languages == language)?.LanguageTitleLoc ?? "";

    public void Dispose() => GameConfigHelper.Set(null);
}

/// <summary>A row of the main settings. It may fill any of three groups of columns.</summary>
public sealed class GameConfigScheme
{
    public string Key = "", Value = "";

    public string Languages = "", LanguageTitleLoc = "";

    public string FeatureUnlock = "", ReqBuilding = "";
    public int ReqBuildingLv;
    public bool ShowTutorialUI;
    public string UnlockIcon = "";
}

/// <summary>The building that opens a feature, and how the player is told.</summary>
public sealed record FeatureUnlockData(string ReqBuilding, int ReqBuildingLv, bool ShowTutorialUI, string UnlockIcon);

public enum EBuildType
{
    Debug = 0,
    Release = 1,
}

public enum EShowHealthBars
{
    Always = 0,
    Never = 1,
    HealthNotFull = 2,
}

public enum EStoreType
{
    AppleAppStore = 0,
    GooglePlay = 1,
    Amazon = 2,
}

/// <summary>Times of the windows.</summary>
public sealed class UiSettings
{
    /// <summary>Seconds that a simple hint stays.</summary>
    public float HintDurationShowSeconds = 2;
}

/// <summary>The settings for those who are made without services. The composition sets them, and they go with it.</summary>
public static class GameConfigHelper
{
    private static GameConfig? _gameConfig;

    public static GameConfig GameConfig => _gameConfig ?? throw new InvalidOperationException("No game is composed");

    public static void Set(GameConfig? gameConfig) => _gameConfig = gameConfig;
}

using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Data.Config;

/// <summary>
/// The settings of the whole game, with access to all tables and definitions, which each feature adds as extensions.
/// A row whose key is the name of a field here sets that field.
/// </summary>
public sealed partial class GameConfig : DataContainerBase
{
    public const string REGULAR_COINS = "RegularCoins";

    private List<GameConfigScheme> _languages = [], _fonts = [];

    [PageName("GameData"), RemoteKey("game_data")]
    public List<GameConfigScheme> ConfigTableData = [];

    /// <summary>The unlock condition of each feature.</summary>
    public Dictionary<string, FeatureUnlockData> FeatureUnlockData = [];

    public EStoreType storeType;

    /// <summary>Whether the publisher's configuration replaces tables and settings. Only a designer who tries one out switches this on.</summary>
    public bool useRemoteConfig;

    /// <summary>Whether events are sent to the publisher's analytics. His adverts and remote settings work either way.</summary>
    public bool usePelorin;

    /// <summary>Whether the player can take back a consent to adverts. They need none, so it only shows testers the buttons and texts for it.</summary>
    public bool isGdprApplicable;
    public bool logSendErrors;

    /// <summary>Ids of the buildings, divided by spaces, whose levels are reported when a goal is reached.</summary>
    public string analyticsBuildingsForLevelComplete = "";

    /// <summary>
    /// An https address that gets the messages of the log. These contain facts about the player's computer, so set it only for players who have agreed.
    /// If it is empty, they stay in a file of the player's folder.
    /// </summary>
    public string logHost = "";

    /// <summary>Name by which the host distinguishes this game from others.</summary>
    public string logSource = "keepshore";

    /// <summary>Kinds of messages that are sent or written, separated by commas.</summary>
    public ELogLevel logLevels = ELogLevel.Exception | ELogLevel.Error;

    /// <summary>Address of the database in which testers share copies of saves. If it is empty, the copies are in a folder.</summary>
    public string debugSaveStoreUrl = "";

    /// <summary>Whether some starts are chosen at random to be watched for freezes.</summary>
    public bool bbDetectionEnabled;

    /// <summary>Percentage of starts that are chosen.</summary>
    public int bbDetectionActionRate;

    public bool missionsEnable;
    public bool missionsShowResRequired;
    public bool dailyMissionsEnable;
    public bool dailyRewardEnable;
    public int dailyRewardMaxChestsCount;
    public bool tutorialEnable;

    /// <summary>Whether an arrow shows what to build next in a game without missions.</summary>
    public bool uiHintArrowEnable = true;
    public bool showMissingResourceHint;

    /// <summary>Time for which a short hint stays, in seconds, unless its sender sets another one.</summary>
    public float hintDurationShowSeconds = 2;

    /// <summary>Minimum delay before the window of a new feature opens, in seconds.</summary>
    public float delayShowNewFeature = 2;

    [Min(1)] public int playerMaxLevel = 25;

    /// <summary>Time from the end of the hero's death animation until the camera flies to the place where he returns, in seconds.</summary>
    public float respawnMainPlayerDelay = 1;

    /// <summary>Time for which the hero is invulnerable when he returns after his death, in seconds.</summary>
    public float invulnerabilityDamageTime = 2;

    /// <summary>Number of pieces in a column on a character's back.</summary>
    [Min(1)] public int playerStackMaxHeight = 10;

    /// <summary>Distance between two columns of pieces on a character's back, in metres.</summary>
    public float stackElementWidth = .5f;

    public bool showBuildingsInfo;

    /// <summary>The building after which the player is asked to rate the game. If it is empty, he is never asked.</summary>
    public string buildingBuildIdRateUs = "";

    /// <summary>Whether a building is completed when its time is up. Otherwise the player has to claim it.</summary>
    public bool buildTimeAutocomplete;

    public int defaultCameraPreset = 2;

    /// <summary>Speed of camera flights, in metres per second.</summary>
    [Min(1)] public float speedMoveToUnlock = 25;

    /// <summary>
    /// Speed of the camera from the castle to the hero when a level opens, and to the place where a fallen hero returns, in metres per second.
    /// </summary>
    [Min(1)] public float speedMoveToRespawn = 20;
    public float delayBeforeMoveToUnlock = 1;

    /// <summary>Time for which the camera stays at its target, in seconds.</summary>
    public float delayMoveToUnlock = 1;

    /// <summary>Time for which the camera stays at a building that grows, in seconds.</summary>
    public float delayMoveToBuild = 2;

    /// <summary>
    /// Angle that is added to the field of view while the camera shows a building that grows, and at first after a return to the home island, in degrees.
    /// </summary>
    public float cameraIncrementFov = 50;
    public float cameraOutDuration = 1;
    public float cameraInDuration = 1;

    public bool gameMapEnable = true;
    public bool mapAutoClose;
    public bool combatStartByTriggerZone;

    /// <summary>Time for which a hero without soldiers can fight on, in seconds.</summary>
    public float defeatTravelDelayTime = 5;
    public bool showDamageNumbers = true;
    public EShowHealthBars showHealthBars;
    public float healthBarSliderLazyChangeDuration = .5f;
    public float hideHealthBarTime = 2;
    /// <summary>Whether the hero is the only one on his side with a health bar. With <see cref="EShowHealthBars.Always"/>, enemies have none either.</summary>
    public bool showOnlyIsMainPlayer;
    public float healsBarCharacterOffsetY = .5f;
    public float healsBarBuildingOffsetY = .5f;

    public int ballistaMaxLevel;
    public int ballistaCooldown;
    /// <summary>Price of a whole filling of the forge at an island's landing, in coins. Each soldier's weapon uses up a part of it.</summary>
    public int fieldForgePrice;
    public float ballistaAfterAttackDuration = 1.5f;

    /// <summary>External settings may change these, but they have no effect.</summary>
    public float ballistaPromoButtonDelay = 10, ballistaPromoButtonDuration = 5;

    /// <inheritdoc cref="ballistaPromoButtonDelay"/>
    public bool ballistaPromoButtonEnable = true;

    /// <summary>Countdown on a button that was pressed before its advert was available, in seconds. The advert may come later.</summary>
    public int buttonSmartShowSeconds = 5;

    /// <summary>Whether the indicators of gained and missing things rise from the hero instead of from their own place.</summary>
    public bool usePlayerMainForIndicatorCollectResources;
    /// <summary>How closely an indicator that rises from the hero follows him, from 0 to 1.</summary>
    public float followFactorIndicatorPlayerMain = .5f;
    /// <summary>Pause after the indicator of a gain until the next one appears, in seconds.</summary>
    public float resourceIndicatorTimeSpawnLimit = .3f;

    /// <summary>Maximum time from the first to the last piece that a character loads or unloads in one go, in seconds.</summary>
    public float maxDropDuration = 1;

    /// <summary>Delay between the sales of two kinds of goods in the market, in seconds.</summary>
    public float spawnMultipleLootDelay = .15f;
    public float vfxDefaultLifeTime = 3;

    public bool outlineFeatureEnabled = true;

    /// <summary>Whether people have soft round shadows. This and the other settings for Android apply on every operating system.</summary>
    public bool qualityFakeShadowsEnabledAndroid;

    /// <summary>Whether the sun casts shadows. Applies only if <see cref="useRemoteConfig"/> is set.</summary>
    public bool qualityShadowsEnabledAndroid;

    /// <summary>Maximum number of frames per second. Values below 30 are ignored. Applies only if <see cref="useRemoteConfig"/> is set.</summary>
    public int qualityFPSMaxAndroid;

    public EBuildType BuildType { get; set; }

    /// <summary>Applies the rows. External ones may change a single setting, so each group of columns that they leave empty keeps its former rows.</summary>
    public override void ApplyData()
    {
        ConfigSchemeApplyData(this, GetConfigScheme(ConfigTableData, static row => row.Key, static row => row.Value));
        if (RowsWith(static row => row.FeatureUnlock) is { Count: > 0 } features)
        {
            FeatureUnlockData = features.DistinctBy(static row => row.FeatureUnlock).ToDictionary(static row => row.FeatureUnlock,
                static row => new FeatureUnlockData(row.ReqBuilding, row.ReqBuildingLv, row.ShowTutorialUI, row.UnlockIcon));
        }
        if (RowsWith(static row => row.Languages) is { Count: > 0 } languages)
            _languages = languages;
        if (RowsWith(static row => row.FontOverrideID) is { Count: > 0 } fonts)
            _fonts = fonts;
    }

    public IReadOnlyList<string> GetAvailableLanguages() => [.. _languages.Select(static row => row.Languages)];

    /// <summary>Returns the language's own name for itself, or its English one if that is missing.</summary>
    public string GetLanguageTitle(string language)
        => _languages.Find(row => row.Languages == language) is not { } row ? "" : row.LanguageTitleLoc.Length > 0 ? row.LanguageTitleLoc : language;

    public bool HasOverrideFontAsset(string language, out string fontAssetName)
    {
        var row = _fonts.Find(row => row.FontOverrideID == language);
        fontAssetName = row?.FontOverrideFont ?? "";
        return row is not null;
    }

    private List<GameConfigScheme> RowsWith(Func<GameConfigScheme, string> cell) => ConfigTableData.FindAll(row => cell(row).Length > 0);
}

/// <summary>A row of the main settings. It may fill any of four groups of columns.</summary>
[Columns(Needed = [nameof(Key), nameof(Value)])]
public sealed class GameConfigScheme
{
    public string Key = "", Value = "";

    public string Languages = "", LanguageTitleLoc = "";

    /// <summary>A language, and the font from which it takes the letters that the game's own font lacks.</summary>
    public string FontOverrideID = "", FontOverrideFont = "";

    public string FeatureUnlock = "", ReqBuilding = "";
    public int ReqBuildingLv;
    public bool ShowTutorialUI;
    public string UnlockIcon = "";
}

/// <summary>The building that unlocks a feature, and how the player is informed.</summary>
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

/// <summary>Kinds of messages.</summary>
[Flags]
public enum ELogLevel
{
    None = 0,
    Exception = 1,
    Error = 2,
    Assert = 4,
    Faults = Exception | Error | Assert,
    Warning = 8,
    Log = 16,
    Everything = Faults | Warning | Log,
}

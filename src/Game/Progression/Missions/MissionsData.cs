using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Game.Progression.Missions;

/// <summary>The missions of the story in order, and the captions of their kinds.</summary>
public sealed class MissionsData : DataContainerBase
{
    [PageName("MissionsData"), RemoteKey("missions_data")]
    public List<MissionData> MissionsDatas = [];

    [PageName("MissionTypes")]
    public List<MissionTypeInfo> MissionTypeInfos = [];

    public override void ImportDataComplete() => MissionTypeInfos.RemoveAll(static info => info.AllowedMissionTypes.Length == 0);
}

/// <summary>Finds the table.</summary>
public static class MissionsDataExtensions
{
    public static MissionsData GetMissionsData(this GameConfig config) => config.Table<MissionsData>();

    /// <summary>Returns the language key for the caption of a kind of mission.</summary>
    public static string GetMissionCaptionTemplate(this GameConfig config, string missionType)
    {
        if (config.GetMissionsData().MissionTypeInfos.Find(info => info.AllowedMissionTypes == missionType) is { } info)
            return info.CaptionTemplate;
        config.Log.Error($"GetMissionCaptionTemplate error not found for missionType = {missionType}");
        return "";
    }
}

/// <summary>What a mission requires and gives: its kind, up to three parameters and its reward.</summary>
[Columns(Needed = [nameof(Number), nameof(MissionType), nameof(ParamX)])]
public class MissionData
{
    /// <summary>Unique number in the table, also used in saves.</summary>
    public int Number;
    public string MissionType = "";
    public string ParamX = "", ParamY = "", ParamZ = "";
    public string RewardCurrency = "";
    public int RewardValue;
    public string IconID = "";
    public string ArrowType = "";

    /// <summary>Whether the reward is taken without a press of the button.</summary>
    public bool AutoCollectReward;

    public string GetAnalyticsParams() => $"{Number}_{MissionType}_{ParamX}_{ParamY}_{ParamZ}";

    /// <summary>Returns null when there is no reward.</summary>
    public CurrencyAmount? GetReward(ICurrencyController purse)
        => RewardValue > 0 && purse.GetCurrencyDataById(RewardCurrency) is { } currency ? new CurrencyAmount(currency, RewardValue) : null;

    public override string ToString() => $"Number: {Number}, MissionType: {MissionType}, ParamX: {ParamX}, ParamY: {ParamY}, ParamZ: {ParamZ}";
}

/// <summary>A kind of mission, with the localization key of its caption.</summary>
[Columns(Needed = [nameof(AllowedMissionTypes)])]
public sealed class MissionTypeInfo
{
    public string AllowedMissionTypes = "";
    public string CaptionTemplate = "";
}

/// <summary>The kind of arrow that leads to the target of a mission.</summary>
public enum MissionArrowType
{
    /// <summary>A large arrow.</summary>
    Tutorial = 0,

    /// <summary>A small arrow.</summary>
    Common = 1,

    None = 2,

    /// <summary>The mission creates an arrow of its own.</summary>
    Custom = 3,
}

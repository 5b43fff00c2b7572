using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Game.Progression.Missions;

/// <summary>The story's missions in order, and the kinds there are.</summary>
public sealed class MissionsData : DataContainerBase
{
    [PageName("MissionsData"), RemoteKey("missions_data")]
    public List<MissionData> MissionsDatas = [];

    [PageName("MissionTypes")]
    public List<MissionTypeInfo> MissionTypeInfos = [];

    public override void ImportDataComplete() => MissionTypeInfos.RemoveAll(static info => info.AllowedMissionTypes.Length == 0);
}

/// <summary>One goal for the player: its kind, up to three parameters and what it pays.</summary>
public class MissionData
{
    /// <summary>Tells missions apart, also in saves.</summary>
    public int Number;
    public string MissionType = "";
    public string ParamX = "", ParamY = "", ParamZ = "";
    public string RewardCurrency = "";
    public int RewardValue;
    public string IconID = "";
    public string ArrowType = "";

    /// <summary>Paid without a press of the button.</summary>
    public bool AutoCollectReward;

    public string GetAnalyticsParams() => $"{Number}_{MissionType}_{ParamX}_{ParamY}_{ParamZ}";

    public string GetParam(int index) => index switch
    {
        0 => ParamX,
        1 => ParamY,
        2 => ParamZ,
        _ => "",
    };

    /// <summary>None when it pays nothing.</summary>
    public CurrencyAmount? GetReward(ICurrencyController purse)
        => RewardValue > 0 && purse.GetCurrencyDataById(RewardCurrency) is { } currency ? new CurrencyAmount(currency, RewardValue) : null;

    public override string ToString() => $"Number: {Number}, MissionType: {MissionType}, ParamX: {ParamX}, ParamY: {ParamY}, ParamZ: {ParamZ}";
}

/// <summary>The words' key for the caption of one kind of mission.</summary>
public sealed class MissionTypeInfo
{
    public string AllowedMissionTypes = "";
    public string CaptionTemplate = "";
}

/// <summary>The arrow that leads to a mission's goal.</summary>
public enum MissionArrowType
{
    Tutorial = 0,
    Common = 1,
    None = 2,
    Custom = 3,
}

namespace Keepshore.Game.Progression;

/// <summary>One goal for the player: its kind, up to three parameters and what it pays.</summary>
public sealed class MissionData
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

    public override string ToString() => $"Number: {Number}, MissionType: {MissionType}, ParamX: {ParamX}, ParamY: {ParamY}, ParamZ: {ParamZ}";
}

namespace Keepshore.Game.Progression.Tables;

/// <summary>A row of the daily missions: a mission, a chest of the sequence and contents of a chest stand side by side.</summary>
public sealed class DailyMissionsScheme
{
    public int Number;
    public string MissionType = "";
    public string ParamX = "", ParamY = "", ParamZ = "";
    public string RewardCurrency = "";

    /// <summary>The mission's points.</summary>
    public int RewardValue;
    public string IconID = "";
    public string ArrowType = "";

    public string ChestSequence = "";
    public int Points;

    public string IdChest = "";
    public string Type = "";
    public string Content = "";
    public int Value;
}

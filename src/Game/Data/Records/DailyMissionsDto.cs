using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>The daily goals in the save.</summary>
public sealed class DailyMissionsDto : IToJsonObject
{
    /// <summary>End of the day to which the goals belong.</summary>
    public DateTime ResetTime;

    public int AccumulatedPoints;

    /// <summary>Progress of the goals, by the number of the mission.</summary>
    public Dictionary<int, DailyMissionProgressDto> MissionsStates = [];

    /// <summary>Ids of the opened chests, by their index in the sequence.</summary>
    public Dictionary<int, string> ChestApplyIndex = [];

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        ResetTime.ToJson(nameof(ResetTime), writer);
        AccumulatedPoints.ToJson(nameof(AccumulatedPoints), writer);
        MissionsStates.ToJsonIntKeyClass(nameof(MissionsStates), writer);
        ChestApplyIndex.ToJsonIntKeyString(nameof(ChestApplyIndex), writer);
    }
}

/// <summary>Progress of a daily goal, and whether its points were claimed.</summary>
public sealed class DailyMissionProgressDto : IToJsonWithOutObject
{
    public float Progress;
    public bool IsClaim;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        Progress.ToJson(nameof(Progress), writer);
        IsClaim.ToJson(nameof(IsClaim), writer);
    }

    public override string ToString() => $"Progress: {Progress}, IsClaim: {IsClaim}";
}

using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>Progress of the current mission in the save.</summary>
public sealed class MissionProgressDto : IToJsonObject
{
    public string? MissionType;
    public float Progress;

    public MissionProgressDto(string? missionType, float progress) => (MissionType, Progress) = (missionType, progress);

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        MissionType.ToJson(nameof(MissionType), writer);
        Progress.ToJson(nameof(Progress), writer);
    }
}

/// <summary>Events during the current mission, for analytics.</summary>
public sealed class MissionAnalyticsDto : IToJsonObject
{
    public int MissionDataNumber;

    /// <summary>Number of lost battles.</summary>
    public int DeathCount;

    /// <summary>Number of times that the hero died.</summary>
    public int HeroDeathCount;

    /// <summary>Number of won battles.</summary>
    public int CastleCount;

    public List<string> BuildingsBuilds = [];
    public List<string> BuildingsUpgrade = [];

    public MissionAnalyticsDto(int missionDataNumber) => MissionDataNumber = missionDataNumber;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        MissionDataNumber.ToJson(nameof(MissionDataNumber), writer);
        DeathCount.ToJson(nameof(DeathCount), writer);
        HeroDeathCount.ToJson(nameof(HeroDeathCount), writer);
        CastleCount.ToJson(nameof(CastleCount), writer);
        BuildingsBuilds.ToJson(nameof(BuildingsBuilds), writer);
        BuildingsUpgrade.ToJson(nameof(BuildingsUpgrade), writer);
    }
}

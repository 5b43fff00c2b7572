using Newtonsoft.Json;

namespace Keepshore.Game.Buildings;

/// <summary>A building that must have reached a level.</summary>
public sealed class RequiredBuildingData(string buildingId, int level)
{
    public string BuildingId => buildingId;

    public int Level => level;

    /// <summary>None when no building has that id.</summary>
    [JsonIgnore]
    public BuildingData? Building { get; init; }

    public override string ToString() => $"BuildingId: {BuildingId}, Level: {Level}";
}

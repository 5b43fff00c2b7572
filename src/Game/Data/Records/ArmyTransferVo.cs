using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>What the player took along on a journey: a squad, or the level of a building that stands on islands too.</summary>
public sealed class ArmyTransferVo : IToJsonWithOutObject
{
    public string? BuildingId;
    public List<string>? Characters;

    /// <summary>Part of the save format only; the game never reads it.</summary>
    public int SquadIndex;

    /// <summary>Level of the building; 0 for a squad.</summary>
    public int Level { get; set => field = BuildingVo.Limit(value); }

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        BuildingId.ToJson(nameof(BuildingId), writer);
        Characters.ToJson(nameof(Characters), writer);
        SquadIndex.ToJson(nameof(SquadIndex), writer);
        Level.ToJson(nameof(Level), writer);
    }

    public override string ToString() => $"BuildingId: {BuildingId}, Characters: {Characters?.Count}, SquadIndex: {SquadIndex}";
}

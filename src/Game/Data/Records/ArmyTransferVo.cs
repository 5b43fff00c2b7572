using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>A squad that the player took to a travel level.</summary>
public sealed class ArmyTransferVo : IToJsonWithOutObject
{
    public string? BuildingId;
    public List<string>? Characters;
    public int SquadIndex;

    /// <summary>Level of the barracks.</summary>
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

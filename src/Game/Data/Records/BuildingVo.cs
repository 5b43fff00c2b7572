using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>A building's level, and whether it carries over to a travel level.</summary>
public sealed class BuildingVo : IToJsonWithOutObject
{
    /// <summary>Never below 0, whatever an edited save says: with less the level could not be built.</summary>
    public int Level { get; set => field = Math.Max(0, value); }

    public bool ShouldTransfer;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        Level.ToJson(nameof(Level), writer);
        ShouldTransfer.ToJson(nameof(ShouldTransfer), writer);
    }

    public override string ToString() => $"Level: {Level}";
}

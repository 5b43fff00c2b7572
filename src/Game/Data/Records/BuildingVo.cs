using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>A building's level, and whether it carries over to a travel level.</summary>
public sealed class BuildingVo : IToJsonWithOutObject
{
    public int Level;
    public bool ShouldTransfer;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        Level.ToJson(nameof(Level), writer);
        ShouldTransfer.ToJson(nameof(ShouldTransfer), writer);
    }

    public override string ToString() => $"Level: {Level}";
}

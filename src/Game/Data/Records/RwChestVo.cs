using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>A rewarded chest; its time is in seconds of the home island's play clock.</summary>
public sealed class RwChestVo : IToJsonWithOutObject
{
    public bool IsActive;
    public long LastUsedTime;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        IsActive.ToJson(nameof(IsActive), writer);
        LastUsedTime.ToJson(nameof(LastUsedTime), writer);
    }

    public override string ToString() => $"IsActive: {IsActive}, LastUsedTime: {LastUsedTime}";
}

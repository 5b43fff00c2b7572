using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>A rewarded cart; its time is in seconds of the home island's play clock.</summary>
public sealed class RwCartVo : IToJsonWithOutObject
{
    public long LastUsedTime;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        LastUsedTime.ToJson(nameof(LastUsedTime), writer);
    }
}

using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>A rewarded hiring post; its time is in seconds of the home island's play clock.</summary>
public sealed class RwBotHiringVo : IToJsonWithOutObject
{
    public long LastUsedTime;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        LastUsedTime.ToJson(nameof(LastUsedTime), writer);
    }
}

using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>The rewarded resources button; its time is in seconds of the home island's play clock.</summary>
public sealed class RwUiOfferVo : IToJsonObject
{
    public bool IsActive;
    public long LastUsedTime;

    public void ToJsonObject(string name, JsonWriter writer)
    {
        writer.WritePropertyName(name);
        writer.WriteStartObject();
        IsActive.ToJson(nameof(IsActive), writer);
        LastUsedTime.ToJson(nameof(LastUsedTime), writer);
        writer.WriteEndObject();
    }

    public override string ToString() => $"IsActive: {IsActive}, LastUsedTime: {LastUsedTime}";
}

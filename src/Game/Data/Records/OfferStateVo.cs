using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>An offer on show and when it began, in whole seconds since the start of year 1.</summary>
public sealed class OfferStateVo : IToJsonWithOutObject
{
    [JsonProperty("id")]
    public string? Id;

    [JsonProperty("st")]
    public long StartTimeS;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        Id.ToJson("id", writer);
        StartTimeS.ToJson("st", writer);
    }
}

using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>A bought offer and when, in whole seconds since the start of year 1.</summary>
public sealed class PurchasedOfferStateVo : IToJsonWithOutObject
{
    public string? Id;
    public long PurchaseTimeS;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        Id.ToJson(nameof(Id), writer);
        PurchaseTimeS.ToJson(nameof(PurchaseTimeS), writer);
    }
}

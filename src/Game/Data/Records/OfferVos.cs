using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>An active offer and its start, in whole seconds since the start of year 1. Without a time limit, the start is 0.</summary>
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

/// <summary>A bought offer and the time of purchase, in whole seconds since the start of year 1.</summary>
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

/// <summary>The discount on the offer that removes adverts. The save keeps it, but the game doesn't use it.</summary>
public sealed class NoAdsOfferVo : IToJsonObject
{
    public bool IsActiveDiscount;
    public long LastUsedTime;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        IsActiveDiscount.ToJson(nameof(IsActiveDiscount), writer);
        LastUsedTime.ToJson(nameof(LastUsedTime), writer);
    }

    public override string ToString() => $"IsActiveDiscount: {IsActiveDiscount}, LastUsedTime: {LastUsedTime}";
}

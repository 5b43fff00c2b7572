/*
 * Keeps a discount flag and a time, and writes them as one named JSON object.
 */
using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>The discount on the offer that ends adverts.</summary>
public sealed class NoAdsOfferVo : IToJsonObject
{
    public bool IsActiveDiscount;
    public long LastUsedTime;

    /// <summary>
    /// Writes the key and both braces itself, so the caller must only have the enclosing object
    /// open.
    /// </summary>
    public void ToJsonObject(string name, JsonWriter writer)
    {
        writer.WritePropertyName(name);
        writer.WriteStartObject();
        IsActiveDiscount.ToJson(nameof(IsActiveDiscount), writer);
        LastUsedTime.ToJson(nameof(LastUsedTime), writer);
        writer.WriteEndObject();
    }

    public override string ToString() => $"IsActiveDiscount: {IsActiveDiscount}, LastUsedTime: {LastUsedTime}";
}

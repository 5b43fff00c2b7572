using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>A chest in the shop: when it was opened last, and how often today.</summary>
public sealed class ShopChestVo : IToJsonWithOutObject
{
    public DateTime LastUsedDateTime;
    public int Count;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        LastUsedDateTime.ToJson(nameof(LastUsedDateTime), writer);
        Count.ToJson(nameof(Count), writer);
    }

    public override string ToString() => $"LastUsedDateTime: {LastUsedDateTime}, Count: {Count}";
}

using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>A hiring post that is paid by an advert. The time is in seconds of the home island's play clock.</summary>
public sealed class RwBotHiringVo : IToJsonWithOutObject
{
    public long LastUsedTime;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        LastUsedTime.ToJson(nameof(LastUsedTime), writer);
    }
}

/// <summary>A cart that is paid by an advert. The time is in seconds of the home island's play clock.</summary>
public sealed class RwCartVo : IToJsonWithOutObject
{
    public long LastUsedTime;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        LastUsedTime.ToJson(nameof(LastUsedTime), writer);
    }
}

/// <summary>A chest that is paid by an advert. The time is when it last appeared or disappeared, in seconds of the home island's play clock.</summary>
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

/// <summary>The button for resources that are paid by an advert. The time is when it last appeared or disappeared, in seconds of the home island's play clock.</summary>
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

/// <summary>A chest in the shop: when it was last opened, and how often that day.</summary>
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

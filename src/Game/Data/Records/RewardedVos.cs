using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>A post where carriers are hired. The time is when they were last hired, in seconds of the home island's play clock.</summary>
public sealed class RwBotHiringVo : IToJsonWithOutObject
{
    public long LastUsedTime;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        LastUsedTime.ToJson(nameof(LastUsedTime), writer);
    }
}

/// <summary>A cart with goods. The time is when they were last taken, in seconds of the home island's play clock.</summary>
public sealed class RwCartVo : IToJsonWithOutObject
{
    public long LastUsedTime;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        LastUsedTime.ToJson(nameof(LastUsedTime), writer);
    }
}

/// <summary>A chest that comes and goes. Its stay or pause counts from <see cref="LastUsedTime"/>, in seconds of the home island's play clock.</summary>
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

/// <summary>
/// The button that offers resources, and comes and goes. Its stay or pause counts from <see cref="LastUsedTime"/>, in seconds of the home island's play
/// clock.
/// </summary>
public sealed class RwUiOfferVo : IToJsonObject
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

/// <summary>A chest in the shop: the start of its waiting time, and the number of openings that count towards its daily limit.</summary>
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

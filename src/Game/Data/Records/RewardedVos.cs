using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>When something was last used, in seconds of the home island's play clock.</summary>
public abstract class LastUseVo : IToJsonWithOutObject
{
    public long LastUsedTime;

    public virtual void ToJsonWithOutObject(JsonWriter writer) => LastUsedTime.ToJson(nameof(LastUsedTime), writer);
}

/// <summary>A post where carriers are hired.</summary>
public sealed class RwBotHiringVo : LastUseVo;

/// <summary>A cart with goods.</summary>
public sealed class RwCartVo : LastUseVo;

/// <summary>Something that comes and goes. Its stay or pause counts from <see cref="LastUseVo.LastUsedTime"/>.</summary>
public abstract class VisitVo : LastUseVo
{
    public bool IsActive;

    public override void ToJsonWithOutObject(JsonWriter writer)
    {
        IsActive.ToJson(nameof(IsActive), writer);
        base.ToJsonWithOutObject(writer);
    }

    public override string ToString() => $"IsActive: {IsActive}, LastUsedTime: {LastUsedTime}";
}

/// <summary>A chest.</summary>
public sealed class RwChestVo : VisitVo;

/// <summary>The button that offers resources.</summary>
public sealed class RwUiOfferVo : VisitVo, IToJsonObject;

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

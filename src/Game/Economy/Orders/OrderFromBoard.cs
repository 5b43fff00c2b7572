using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Economy.Orders;

/// <summary>A market order: what the player hands over and what he is paid. Orders are the same when their ids are.</summary>
public sealed class OrderFromBoard : IEquatable<OrderFromBoard>, IToJsonWithOutObject
{
    public int Id;
    public bool IsManual;
    public bool IsClaim;
    public bool IsSkipped;
    public DateTime ClaimDateTime;
    public OrderCurrencyVo[]? Requires;
    public OrderCurrencyVo[]? Rewards;

    /// <summary>How the order was drawn, for the debug console; not saved.</summary>
    [JsonIgnore]
    public string? OrderGroupType;

    public bool Equals(OrderFromBoard? other) => other?.Id == Id;

    public override bool Equals(object? other) => Equals(other as OrderFromBoard);

    public override int GetHashCode() => Id;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        Id.ToJson(nameof(Id), writer);
        IsManual.ToJson(nameof(IsManual), writer);
        IsClaim.ToJson(nameof(IsClaim), writer);
        IsSkipped.ToJson(nameof(IsSkipped), writer);
        ClaimDateTime.ToJson(nameof(ClaimDateTime), writer);
        Requires.ToJsonAsArray(nameof(Requires), writer);
        Rewards.ToJsonAsArray(nameof(Rewards), writer);
    }
}

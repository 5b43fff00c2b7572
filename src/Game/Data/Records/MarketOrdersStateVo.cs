using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>The order board in the save.</summary>
public sealed class MarketOrdersStateVo : IToJsonObject
{
    public int orderChainIndex;
    public int generationOrderId;
    public int freeDailyOrderRemoves;
    public long todayUtc;
    public List<OrderFromBoard> orders = [];

    /// <summary>Indexes of the reward tiers that are still to be drawn.</summary>
    public List<int> rewardIndexes = [];

    public bool hasFirstInitOrder;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        orderChainIndex.ToJson(nameof(orderChainIndex), writer);
        generationOrderId.ToJson(nameof(generationOrderId), writer);
        freeDailyOrderRemoves.ToJson(nameof(freeDailyOrderRemoves), writer);
        todayUtc.ToJson(nameof(todayUtc), writer);
        orders.ToJsonAsList(nameof(orders), writer);
        rewardIndexes.ToJson(nameof(rewardIndexes), writer);
        hasFirstInitOrder.ToJson(nameof(hasFirstInitOrder), writer);
    }
}

/// <summary>A market order: the goods to hand over and the pay. Orders with the same id are equal.</summary>
public sealed class OrderFromBoard : IEquatable<OrderFromBoard>, IToJsonWithOutObject
{
    public int Id;

    /// <summary>Whether the order is predefined, not drawn. The player can't skip it.</summary>
    public bool IsManual;

    /// <summary>Whether it was filled or skipped.</summary>
    public bool IsClaim;
    public bool IsSkipped;
    public DateTime ClaimDateTime;
    public OrderCurrencyVo[] Requires = [];
    public OrderCurrencyVo[] Rewards = [];

    /// <summary>The group and size that were drawn for the order, for testers. It isn't saved.</summary>
    [JsonIgnore]
    public string? OrderGroupType;

    public bool Equals(OrderFromBoard? other) => other?.Id == Id;

    public override bool Equals(object? other) => Equals(other as OrderFromBoard);

    public override int GetHashCode() => Id;

    /// <summary>Returns all lines of the order, for testers.</summary>
    public override string ToString()
    {
        return $"Id = {Id}; {OrderGroupType}\nrequires:\n{Write(Requires)}rewards:\n{Write(Rewards)}";

        static string Write(OrderCurrencyVo[]? lines) => string.Concat((lines ?? []).Select(static line => $"{line}\n"));
    }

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

/// <summary>One line of a market order. The texts say how its amount was drawn.</summary>
public sealed class OrderCurrencyVo : IToJsonWithOutObject
{
    public string? Id;
    public int Amount;
    public string? OrderSize;
    public string? MonetaryMult;
    public string? XPMult;

    /// <summary>Returns the amount and how it was drawn, for testers.</summary>
    public override string ToString()
    {
        return $"{Id} : {Amount}; {End(OrderSize)}{End(MonetaryMult)}{XPMult}";

        static string End(string? text) => string.IsNullOrEmpty(text) ? "" : $"{text};";
    }

    public bool IsEmpty => string.IsNullOrEmpty(Id) || Amount <= 0;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        Id.ToJson(nameof(Id), writer);
        Amount.ToJson(nameof(Amount), writer);
        OrderSize.ToJson(nameof(OrderSize), writer);
        MonetaryMult.ToJson(nameof(MonetaryMult), writer);
        XPMult.ToJson(nameof(XPMult), writer);
    }
}

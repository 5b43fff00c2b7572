using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Economy.Orders;

/// <summary>One line of a market order. The texts tell how its amount was drawn.</summary>
public sealed class OrderCurrencyVo : IToJsonWithOutObject
{
    public string? Id;
    public int Amount;
    public string? OrderSize;
    public string? MonetaryMult;
    public string? XPMult;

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

/*
 * Carries the order board's progress in plain fields and writes them by hand as one named JSON
 * object, so a new field reaches that object only when ToJsonObject gets a line for it.
 */
using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Economy.Orders;

/// <summary>The order board as the save keeps it.</summary>
public sealed class MarketOrdersStateVo : IToJsonObject
{
    public int orderChainIndex;
    public int generationOrderId;
    public int freeDailyOrderRemoves;
    public long todayUtc;
    /// <summary>
    /// Starts empty, but the type also admits null, so check before use.
    /// </summary>
    public List<OrderFromBoard>? orders = [];
    public List<int>? rewardIndexes = [];
    public bool hasFirstInitOrder;

    public void ToJsonObject(string name, JsonWriter writer)
    {
        // The name must come before the object it labels, so the writer has to stand inside an
        // open object already.
        writer.WritePropertyName(name);
        writer.WriteStartObject();
        // Keys come from the field names: renaming a field also renames its key, and JSON written
        // earlier no longer matches.
        orderChainIndex.ToJson(nameof(orderChainIndex), writer);
        generationOrderId.ToJson(nameof(generationOrderId), writer);
        freeDailyOrderRemoves.ToJson(nameof(freeDailyOrderRemoves), writer);
        todayUtc.ToJson(nameof(todayUtc), writer);
        orders.ToJsonAsList(nameof(orders), writer);
        rewardIndexes.ToJson(nameof(rewardIndexes), writer);
        hasFirstInitOrder.ToJson(nameof(hasFirstInitOrder), writer);
        writer.WriteEndObject();
    }
}

using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>A recipe in progress, in the save.</summary>
public sealed class RecipeDataVo : IToJsonWithOutObject
{
    public int Slot;

    /// <summary>Units of the product that were ordered, not runs.</summary>
    public long ProduceCount;

    /// <summary>Units produced so far.</summary>
    public long CurrentProduceCount;

    /// <summary>Seconds of the current run that have passed. The player may have paid for skipping them.</summary>
    public float AccumulatedTime;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        Slot.ToJson(nameof(Slot), writer);
        ProduceCount.ToJson(nameof(ProduceCount), writer);
        CurrentProduceCount.ToJson(nameof(CurrentProduceCount), writer);
        AccumulatedTime.ToJson(nameof(AccumulatedTime), writer);
    }
}

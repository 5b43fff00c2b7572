/*
 * Holds the progress of a recipe in a slot and writes its fields without opening or closing a JSON
 * object.
 */
using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Economy;

/// <summary>A recipe at work in a building.</summary>
public sealed class RecipeDataVo : IToJsonWithOutObject
{
    public int Slot;
    public long ProduceCount;
    public long CurrentProduceCount;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        // The keys follow the field names, so renaming a field changes the JSON.
        Slot.ToJson(nameof(Slot), writer);
        ProduceCount.ToJson(nameof(ProduceCount), writer);
        CurrentProduceCount.ToJson(nameof(CurrentProduceCount), writer);
    }
}

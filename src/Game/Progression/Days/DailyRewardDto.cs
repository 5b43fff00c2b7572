using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Progression.Days;

/// <summary>The calendar of daily rewards in the save. A time in the year 1 means never.</summary>
public sealed class DailyRewardDto : IToJsonObject
{
    public int CurrentDay;
    public int ChestApplyRewardDay;
    public int ChestApplyIndex;
    public DateTime LastUsedDateTime;

    public void ToJsonObject(string name, JsonWriter writer)
    {
        writer.WritePropertyName(name);
        writer.WriteStartObject();
        CurrentDay.ToJson(nameof(CurrentDay), writer);
        ChestApplyRewardDay.ToJson(nameof(ChestApplyRewardDay), writer);
        ChestApplyIndex.ToJson(nameof(ChestApplyIndex), writer);
        LastUsedDateTime.ToJson(nameof(LastUsedDateTime), writer);
        writer.WriteEndObject();
    }
}

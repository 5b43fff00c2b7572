using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>The calendar of daily rewards in the save. A time in the year 1 means never.</summary>
public sealed class DailyRewardDto : IToJsonObject
{
    /// <summary>Day of the last gift that was taken.</summary>
    public int CurrentDay;

    /// <summary>Day of the last chest that was opened.</summary>
    public int ChestApplyRewardDay;

    /// <summary>Index of that chest in the sequence.</summary>
    public int ChestApplyIndex;

    /// <summary>Time at which the last gift was taken.</summary>
    public DateTime LastUsedDateTime;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        CurrentDay.ToJson(nameof(CurrentDay), writer);
        ChestApplyRewardDay.ToJson(nameof(ChestApplyRewardDay), writer);
        ChestApplyIndex.ToJson(nameof(ChestApplyIndex), writer);
        LastUsedDateTime.ToJson(nameof(LastUsedDateTime), writer);
    }
}

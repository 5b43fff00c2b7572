/*
 * Holds the level and the timer of one track in public fields and writes each as a JSON property
 * named after its field, so renaming a field also renames its key.
 */
using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Inventory;

/// <summary>The hero's level on one upgrade track.</summary>
public sealed class UpgradeSequenceDto : IToJsonWithOutObject
{
    public EUpgradeSequenceType Type;
    public int Level;
    public DateTime TimerStartDate;
    public bool TimerActive;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        Type.ToJson(nameof(Type), writer);
        Level.ToJson(nameof(Level), writer);
        TimerStartDate.ToJson(nameof(TimerStartDate), writer);
        TimerActive.ToJson(nameof(TimerActive), writer);
    }
}

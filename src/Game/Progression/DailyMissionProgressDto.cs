using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Progression;

/// <summary>One daily mission: how far it is and whether its points were claimed.</summary>
public sealed class DailyMissionProgressDto : IToJsonWithOutObject
{
    public float Progress;
    public bool IsClaim;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        Progress.ToJson(nameof(Progress), writer);
        IsClaim.ToJson(nameof(IsClaim), writer);
    }

    public override string ToString() => $"Progress: {Progress}, IsClaim: {IsClaim}";
}

/*
 * Carries a mission's kind with its progress and writes both as one JSON object under the name
 * that the caller gives.
 */
using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Progression;

/// <summary>How far the current mission has come.</summary>
public sealed class MissionProgressDto : IToJsonObject
{
    public string? MissionType;
    public float Progress;

    public MissionProgressDto(string? missionType, float progress) => (MissionType, Progress) = (missionType, progress);

    public void ToJsonObject(string name, JsonWriter writer)
    {
        writer.WritePropertyName(name);
        writer.WriteStartObject();
        // The field names are passed on as JSON names, so renaming a field changes what is
        // written.
        MissionType.ToJson(nameof(MissionType), writer);
        Progress.ToJson(nameof(Progress), writer);
        writer.WriteEndObject();
    }
}

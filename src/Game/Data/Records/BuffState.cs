using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>A buff as stored in the save. A buff without a duration has not started yet.</summary>
public struct BuffState : IToJsonWithOutObject
{
    public EBuffType Type;
    public float? Duration;

    public readonly void ToJsonWithOutObject(JsonWriter writer)
    {
        Type.ToJson(nameof(Type), writer);
        Duration.ToJson(nameof(Duration), writer);
    }
}

public enum EBuffType : ushort
{
    None = 0,
    IncreaseObjectDamage = 1,
}

using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Battle.Buffs;

/// <summary>A buff at work and the seconds it has left; without a duration it lasts.</summary>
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

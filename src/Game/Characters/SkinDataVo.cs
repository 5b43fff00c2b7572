using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Characters;

/// <summary>An owned skin; the flag tells that the player has seen it. Its key is spelled as in all saves.</summary>
public sealed class SkinDataVo : IToJsonWithOutObject
{
    public string? Id;
    public bool HasAplly;

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        Id.ToJson(nameof(Id), writer);
        HasAplly.ToJson(nameof(HasAplly), writer);
    }
}

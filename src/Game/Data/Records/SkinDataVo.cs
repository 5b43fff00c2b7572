using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data.Records;

/// <summary>An owned skin, and whether the player has seen it. The misspelt key is the one in existing saves.</summary>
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

using Newtonsoft.Json;

namespace Keepshore.Game.Data.Json;

/// <summary>Writes only its members, into an object that the caller opened and will close.</summary>
public interface IToJsonWithOutObject
{
    void ToJsonWithOutObject(JsonWriter writer);
}

using Newtonsoft.Json;

namespace Keepshore.Game.Data.Json;

/// <summary>Writes a key and one whole object under it.</summary>
public interface IToJsonObject
{
    void ToJsonObject(string name, JsonWriter writer);
}

namespace Keepshore.Game.Data.Json;

/// <summary>Writes its whole text itself.</summary>
public interface IToJson
{
    string ToJson();
}

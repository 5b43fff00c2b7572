namespace Keepshore.Game.Data;

/// <summary>The identity of an object. That of a placed object must never change, since the save stores the state of the object under it.</summary>
public sealed class MapGuid(string guid) : Component
{
    public string Guid => guid;
}

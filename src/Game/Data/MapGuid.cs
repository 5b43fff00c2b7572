using Keepshore.Engine.Objects;

namespace Keepshore.Game.Data;

/// <summary>The key under which the save stores the state of a placed object. It must never change.</summary>
public sealed class MapGuid(string guid) : Component
{
    public string Guid => guid;
}

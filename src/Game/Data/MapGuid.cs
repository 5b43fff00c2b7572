using Keepshore.Engine.Objects;

namespace Keepshore.Game.Data;

/// <summary>The identity of an object. The save stores the state of placed objects under theirs, so those must never change.</summary>
public sealed class MapGuid(string guid) : Component
{
    public string Guid => guid;
}

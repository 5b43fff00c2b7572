using Keepshore.Engine.Objects;

namespace Keepshore.Game.Data;

/// <summary>The name under which the save remembers a placed thing. It is written once and never changed.</summary>
public sealed class MapGuid(string guid) : Component
{
    public string Guid => guid;
}

using Keepshore.Game.Data;

namespace Keepshore.Game.Ecs.World;

/// <summary>Under which name the save remembers that the object is gone.</summary>
public sealed class SaveDestroyedMapGuidValues
{
    public MapGuid mapGuid = null!;
}

using Keepshore.Engine.Objects;

namespace Keepshore.Game.Shell.Pools;

/// <summary>Copies of a template that each level keeps ready.</summary>
public sealed record PoolItem(ITemplate PoolItemSceneObject, int Count)
{
    /// <summary>Where the assets keep them.</summary>
    public const string Folder = "Game/PoolItems";
}

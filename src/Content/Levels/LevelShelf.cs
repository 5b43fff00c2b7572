using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;

namespace Keepshore.Content.Levels;

/// <summary>Puts every level into the store under the name of its class.</summary>
public static class LevelShelf
{
    public static void AddTo(AssetStore assets)
    {
        foreach (var level in (ReadOnlySpan<ILevel>)[new HomeIsland()])
            assets.Add($"{Engine.Composition.Levels.Folder}/{level.GetType().Name}", level);
    }
}

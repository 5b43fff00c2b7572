using Keepshore.Content.Levels.Islands;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Content.Levels;

/// <summary>Puts every level into the store under the name by which rules and tables know it.</summary>
public static class LevelShelf
{
    private static (string Name, ILevel Level)[] All(AssetStore assets) =>
    [
        (SceneNames.Loading, new LoadingScene()),
        (SceneNames.Start, new StartScene()),
        (SceneNames.Home, new HomeIsland()),
        .. IslandPlans.All.Select(plan => (plan.Scene, (ILevel)new Island(plan, assets))),
    ];

    public static void AddTo(AssetStore assets)
    {
        // The largest ground takes long to make, and nothing else is needed for it.
        Task.Run(static () => HomeTerrain.Solids);
        foreach (var (name, level) in All(assets))
            assets.Add($"{Engine.Composition.Levels.Folder}/{name}", level);
    }
}

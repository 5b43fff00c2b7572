using Keepshore.Content.Levels.Islands;
using Keepshore.Content.Windows;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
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

/// <summary>The first picture, before anything else is known.</summary>
internal sealed class LoadingScene : ILevel
{
    public SceneObject Make()
    {
        var scene = new SceneObject("Loading", new EventSystemKeeper());
        scene.Add(new SceneObject("Canvas", new Canvas(), Rect.Filling())).Add(LoadingScreens.MakePicture());
        return scene;
    }
}

/// <summary>Empty: its services load the save and lead home.</summary>
internal sealed class StartScene : ILevel
{
    public SceneObject Make() => new("Start");
}

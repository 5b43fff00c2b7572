using Keepshore.Content.Levels.Islands;
using Keepshore.Content.Windows;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Loop;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Content.Levels;

/// <summary>Adds the levels of the game to the asset store, under the names that the game and its tables use.</summary>
public static class LevelAssets
{
    private static (string Name, ILevel Level)[] All(AssetStore assets) =>
    [
        (SceneNames.Loading, new FirstScene()),
        (SceneNames.Start, new StartScene()),
        (SceneNames.Home, new PreparedLevel(new HomeIsland())),
        .. IslandPlans.All.Select(plan => (plan.Scene, (ILevel)new Island(plan, assets))),
    ];

    /// <summary>The names of the levels that can be opened directly.</summary>
    public static IEnumerable<string> Names => [SceneNames.Home, SceneNames.UiDevelop, .. IslandPlans.All.Select(static plan => plan.Scene)];

    public static void AddTo(AssetStore assets)
    {
        foreach (var (name, level) in All(assets))
            assets.Add($"{LevelSwitch.Folder}/{name}", level);
    }
}

/// <summary>The first level. It shows a picture and opens the start scene.</summary>
internal sealed class FirstScene : ILevel
{
    public SceneObject Make()
    {
        // Despite its name, the component opens the start scene.
        var scene = new SceneObject("Loading", new EventSystemKeeper());
        scene.Add(new SceneObject("Canvas", new Canvas(), Rect.Filling())).Add(LoadingViews.MakePicture());
        return scene;
    }
}

/// <summary>An empty scene. Its services load the save and open the home level.</summary>
internal sealed class StartScene : ILevel
{
    public SceneObject Make() => new("Start");
}

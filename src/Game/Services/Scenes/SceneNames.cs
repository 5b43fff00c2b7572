using Keepshore.Game.Platform;

namespace Keepshore.Game.Services.Scenes;

/// <summary>Names of the scenes that the code refers to, and what a name tells about its scene.</summary>
public static class SceneNames
{
    /// <summary>The first scene, which only opens the next one.</summary>
    public const string Loading = "loading";

    /// <summary>The scene that loads the save.</summary>
    public const string Start = PrefsKeys.GameLogicScenePrefix;

    public const string Home = PrefsKeys.MainLevelScene;

    /// <summary>The scene that shows windows without a game.</summary>
    public const string UiDevelop = "ui_develop";

    /// <summary>Returns the last part of a path, without its extension.</summary>
    public static string NameOf(string path)
    {
        string name = path[(path.LastIndexOf('/') + 1)..];
        int end = name.IndexOf('.');
        return end < 0 ? name : name[..end];
    }

    public static bool IsHome(string name) => name.Contains(Home, StringComparison.OrdinalIgnoreCase);

    public static bool IsTravel(string name) => name.Contains(PrefsKeys.IslandLogicScenePrefix, StringComparison.OrdinalIgnoreCase);

    /// <summary>Returns whether the game is played in a scene, at home or on an island.</summary>
    public static bool IsPlayed(string name) => name is not (Loading or Start or UiDevelop or "");
}

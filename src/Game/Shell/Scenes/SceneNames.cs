using Keepshore.Game.Data;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>The scenes that rules know by name.</summary>
public static class SceneNames
{
    /// <summary>The first one; it only leads on.</summary>
    public const string Loading = "loading";

    /// <summary>Loads the save.</summary>
    public const string Start = PrefsKeys.GameLogicScenePrefix;

    public const string Home = PrefsKeys.MainLevelScene;

    /// <summary>Shows windows without a game.</summary>
    public const string UiDevelop = "ui_develop";

    /// <summary>The last part of a path, without its ending.</summary>
    public static string NameOf(string path)
    {
        string name = path[(path.LastIndexOf('/') + 1)..];
        int end = name.IndexOf('.');
        return end < 0 ? name : name[..end];
    }

    public static bool IsHome(string name) => name.Contains(Home, StringComparison.OrdinalIgnoreCase);

    public static bool IsTravel(string name) => name.Contains(PrefsKeys.IslandLogicScenePrefix, StringComparison.OrdinalIgnoreCase);

    /// <summary>The game is played there, whatever the level is.</summary>
    public static bool IsPlayed(string name) => name is not (Loading or Start or UiDevelop or "");
}

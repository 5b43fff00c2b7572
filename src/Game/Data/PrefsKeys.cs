namespace Keepshore.Game.Data;

/// <summary>Keys of stored settings and names of scenes that several services share.</summary>
public static class PrefsKeys
{
    public const string GameLogicScenePrefix = "game";
    public const string IslandLogicScenePrefix = "island";
    public const string MainLevelScene = "game_level_expand";
    public const string HapticOn = "HapticOn";
    public const string MusicOn = "MusicOn";
    public const string SoundOn = "SoundOn";
    public const string MusicVolume = "MusicVolume";
    public const string SoundVolume = "SoundVolume";
}

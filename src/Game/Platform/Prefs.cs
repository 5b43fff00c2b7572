using Keepshore.Engine.Storage;

namespace Keepshore.Game.Platform;

/// <summary>A stored setting with a default value. It is read once and written at every change.</summary>
public abstract class PersistenceVariable<T>(Preferences preferences, string key, T defaultValue)
{
    private T? _value;
    private bool _isRead;

    public T Value
    {
        get
        {
            if (!_isRead)
                (_isRead, _value) = (true, Get(preferences, key, defaultValue));
            return _value!;
        }
        set
        {
            (_isRead, _value) = (true, value);
            Set(preferences, key, value);
            preferences.BeginSave();
        }
    }

    protected abstract T Get(Preferences from, string key, T fallback);

    protected abstract void Set(Preferences to, string key, T value);
}

/// <summary>A stored switch. Any stored number other than 1 means off.</summary>
public sealed class BoolPrefs(Preferences preferences, string key, bool defaultValue) : PersistenceVariable<bool>(preferences, key, defaultValue)
{
    protected override bool Get(Preferences from, string key, bool fallback) => from.GetInt(key, fallback ? 1 : 0) == 1;

    protected override void Set(Preferences to, string key, bool value) => to.Set(key, value ? 1 : 0);
}

/// <summary>A stored integer.</summary>
public sealed class IntPrefs(Preferences preferences, string key, int defaultValue) : PersistenceVariable<int>(preferences, key, defaultValue)
{
    protected override int Get(Preferences from, string key, int fallback) => from.GetInt(key, fallback);

    protected override void Set(Preferences to, string key, int value) => to.Set(key, value);
}

/// <summary>A stored floating-point number.</summary>
public sealed class FloatPrefs(Preferences preferences, string key, float defaultValue) : PersistenceVariable<float>(preferences, key, defaultValue)
{
    protected override float Get(Preferences from, string key, float fallback) => from.GetFloat(key, fallback);

    protected override void Set(Preferences to, string key, float value) => to.Set(key, value);
}

/// <summary>A stored string.</summary>
public sealed class StringPrefs(Preferences preferences, string key, string defaultValue) : PersistenceVariable<string>(preferences, key, defaultValue)
{
    protected override string Get(Preferences from, string key, string fallback) => from.GetString(key, fallback);

    protected override void Set(Preferences to, string key, string value) => to.Set(key, value);
}

/// <summary>Keys of stored settings, and names of scenes, for which other code uses <c>SceneNames</c>.</summary>
public static class PrefsKeys
{
    /// <summary>The whole name of the scene that loads the save, not only a prefix.</summary>
    public const string GameLogicScenePrefix = "game";

    /// <summary>What the names of all islands' scenes contain.</summary>
    public const string IslandLogicScenePrefix = "island";

    /// <summary>The name of the scene at home.</summary>
    public const string MainLevelScene = "game_level_expand";

    public const string HapticOn = "HapticOn";
    public const string MusicOn = "MusicOn";
    public const string SoundOn = "SoundOn";
    public const string MusicVolume = "MusicVolume";
    public const string SoundVolume = "SoundVolume";
}

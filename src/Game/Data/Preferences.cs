/*
 * Keeps single settings in memory and passes their changes on to the stored preferences.
 * PersistenceVariable holds the value and decides when to read; its subclasses convert between the
 * value's type and the stored one, and begin a save after each write. An instance reads its key
 * just once, so it doesn't notice when the key is later changed by other means.
 */
using Keepshore.Engine.Storage;

namespace Keepshore.Game.Data;

/// <summary>One stored setting with a default: read once, written through at every change.</summary>
public abstract class PersistenceVariable<T>(string key, T defaultValue)
{
    private T? _value;
    /// <summary>
    /// Needs a flag of its own, because false, 0 or null in _value can't be told from a value not
    /// read yet.
    /// </summary>
    private bool _isRead;

    public T Value
    {
        get
        {
            if (!_isRead)
            {
                _isRead = true;
                _value = Get(key, defaultValue);
            }
            return _value!;
        }
        set
        {
            // Counts as read from here on, so that a set before the first get isn't replaced by
            // the stored value.
            _isRead = true;
            _value = value;
            Set(key, value);
        }
    }

    protected abstract T Get(string key, T missing);

    protected abstract void Set(string key, T value);
}

/// <summary>A stored switch; only a stored 1 is on.</summary>
public sealed class BoolPrefs(Preferences preferences, string key, bool defaultValue) : PersistenceVariable<bool>(key, defaultValue)
{
    /// <summary>
    /// The default takes the same route as a stored number: true becomes 1 and compares equal,
    /// while a stored 2 reads as off.
    /// </summary>
    protected override bool Get(string key, bool missing) => preferences.GetInt(key, missing ? 1 : 0) == 1;

    protected override void Set(string key, bool value)
    {
        preferences.Set(key, value ? 1 : 0);
        preferences.BeginSave();
    }
}

/// <summary>A stored whole number.</summary>
public sealed class IntPrefs(Preferences preferences, string key, int defaultValue) : PersistenceVariable<int>(key, defaultValue)
{
    protected override int Get(string key, int missing) => preferences.GetInt(key, missing);

    protected override void Set(string key, int value)
    {
        preferences.Set(key, value);
        preferences.BeginSave();
    }
}

/// <summary>A stored text.</summary>
public sealed class StringPrefs(Preferences preferences, string key, string defaultValue) : PersistenceVariable<string>(key, defaultValue)
{
    protected override string Get(string key, string missing) => preferences.GetString(key, missing);

    protected override void Set(string key, string value)
    {
        preferences.Set(key, value);
        preferences.BeginSave();
    }
}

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

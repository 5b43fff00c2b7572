/*
 * Ties one text setting to its key in the preferences, which return the given default if the key
 * is missing.
 */
using Keepshore.Engine.Storage;

namespace Keepshore.Game.Data;

/// <summary>A stored text.</summary>
public sealed class StringPrefs(Preferences preferences, string key, string defaultValue) : PersistenceVariable<string>(key, defaultValue)
{
    protected override string Get(string key, string missing) => preferences.GetString(key, missing);

    protected override void Set(string key, string value)
    {
        preferences.Set(key, value);
        // Saved with each change, without waiting for the next game save.
        preferences.Save();
    }
}

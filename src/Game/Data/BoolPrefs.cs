/*
 * Keeps a bool as the integer 1 or 0 in the preferences, and saves them at each write.
 */
using Keepshore.Engine.Storage;

namespace Keepshore.Game.Data;

/// <summary>A stored switch; only a stored 1 is on.</summary>
public sealed class BoolPrefs(Preferences preferences, string key, bool defaultValue) : PersistenceVariable<bool>(key, defaultValue)
{
    /// <summary>
    /// The default becomes 1 or 0 too, so both compare alike.
    /// </summary>
    protected override bool Get(string key, bool missing) => preferences.GetInt(key, missing ? 1 : 0) == 1;

    protected override void Set(string key, bool value)
    {
        preferences.Set(key, value ? 1 : 0);
        preferences.Save();
    }
}

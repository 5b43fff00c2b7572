/*
 * Backs an integer variable with the preferences under one key, and has them saved right after a
 * value is set.
 */
using Keepshore.Engine.Storage;

namespace Keepshore.Game.Data;

/// <summary>A stored whole number.</summary>
public sealed class IntPrefs(Preferences preferences, string key, int defaultValue) : PersistenceVariable<int>(key, defaultValue)
{
    protected override int Get(string key, int missing) => preferences.GetInt(key, missing);

    protected override void Set(string key, int value)
    {
        preferences.Set(key, value);
        preferences.Save();
    }
}

/*
 * Reads and writes the player's settings directly in Preferences, without a copy in memory, so a
 * getter returns what was last set. Switches are stored as the integers 1 and 0, volumes as
 * floats. The volumes are reachable only through the class, not through the interface.
 */
using Keepshore.Engine.Storage;
using Keepshore.Game.Data;

namespace Keepshore.Game.Shell;

/// <summary>The player's switches.</summary>
public interface IGameSettingsProvider
{
    bool HapticOn { get; set; }

    bool MusicOn { get; set; }

    bool SoundOn { get; set; }
}

/// <summary>Keeps the player's switches and volumes on this device. All are on until he says otherwise.</summary>
public sealed class GameSettingsProvider(Preferences preferences) : IGameSettingsProvider
{
    public bool HapticOn
    {
        get => IsOn(PrefsKeys.HapticOn);
        set => Switch(PrefsKeys.HapticOn, value);
    }

    public bool MusicOn
    {
        get => IsOn(PrefsKeys.MusicOn);
        set => Switch(PrefsKeys.MusicOn, value);
    }

    public bool SoundOn
    {
        get => IsOn(PrefsKeys.SoundOn);
        set => Switch(PrefsKeys.SoundOn, value);
    }

    public float MusicVolume
    {
        get => preferences.GetFloat(PrefsKeys.MusicVolume, 1);
        set => SetVolume(PrefsKeys.MusicVolume, value);
    }

    public float SoundVolume
    {
        get => preferences.GetFloat(PrefsKeys.SoundVolume, 1);
        set => SetVolume(PrefsKeys.SoundVolume, value);
    }

    /// <summary>
    /// A key that was never written reads as 1 and so counts as on; a stored 0 is off.
    /// </summary>
    private bool IsOn(string key) => preferences.GetInt(key, 1) == 1;

    private void Switch(string key, bool on)
    {
        preferences.Set(key, on ? 1 : 0);
        preferences.BeginSave();
    }

    /// <summary>
    /// Stores the volume as given and begins a save on each call, even if the value hasn't changed.
    /// </summary>
    private void SetVolume(string key, float volume)
    {
        preferences.Set(key, volume);
        preferences.BeginSave();
    }
}

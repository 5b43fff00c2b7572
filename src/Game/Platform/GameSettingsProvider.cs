using Keepshore.Engine.Storage;

namespace Keepshore.Game.Platform;

/// <summary>The player's switches and volumes.</summary>
public interface IGameSettingsProvider
{
    /// <summary>Whether the camera may shake.</summary>
    bool HapticOn { get; set; }

    bool MusicOn { get; set; }

    bool SoundOn { get; set; }

    /// <summary>Volume of the music, from 0 to 1.</summary>
    float MusicVolume { get; set; }

    /// <summary>Volume of all effects, from 0 to 1.</summary>
    float SoundVolume { get; set; }
}

/// <summary>Keeps the player's switches and volumes on this device. By default, everything is on and at full volume.</summary>
public sealed class GameSettingsProvider(Preferences preferences) : IGameSettingsProvider
{
    private readonly BoolPrefs _haptic = new(preferences, PrefsKeys.HapticOn, true), _music = new(preferences, PrefsKeys.MusicOn, true),
        _sound = new(preferences, PrefsKeys.SoundOn, true);
    private readonly FloatPrefs _musicVolume = new(preferences, PrefsKeys.MusicVolume, 1), _soundVolume = new(preferences, PrefsKeys.SoundVolume, 1);

    public bool HapticOn { get => _haptic.Value; set => _haptic.Value = value; }
    public bool MusicOn { get => _music.Value; set => _music.Value = value; }
    public bool SoundOn { get => _sound.Value; set => _sound.Value = value; }
    public float MusicVolume { get => _musicVolume.Value; set => _musicVolume.Value = value; }
    public float SoundVolume { get => _soundVolume.Value; set => _soundVolume.Value = value; }
}

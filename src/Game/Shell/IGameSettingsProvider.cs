/*
 * Lets other code read and change three switches, without the volumes.
 */
namespace Keepshore.Game.Shell;

/// <summary>The player's switches.</summary>
public interface IGameSettingsProvider
{
    bool HapticOn { get; set; }

    bool MusicOn { get; set; }

    bool SoundOn { get; set; }
}

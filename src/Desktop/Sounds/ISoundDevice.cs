using Keepshore.Engine.Sounds;

namespace Keepshore.Desktop.Sounds;

/// <summary>Plays clips for the <see cref="Speakers"/>.</summary>
public interface ISoundDevice
{
    /// <summary>Whether there is a device. Without one, nothing may be played: most audio calls would crash.</summary>
    bool IsReady { get; }

    /// <summary>Looks again for a device. Call it only while there is none.</summary>
    void Open();

    /// <summary>Starts a clip. A loop may start before its end is composed.</summary>
    IVoice Play(SoundClip clip, bool isLooping, float volume);
}

/// <summary>A clip that the device plays. Once an effect is over, the device may use its voice for another source.</summary>
public interface IVoice
{
    float Volume { set; }
    bool IsPaused { set; }

    void Stop();

    /// <summary>Passes the next samples of a loop to the device. Call it in each frame.</summary>
    void Feed()
    {
    }
}

using Raylib_cs;

namespace Keepshore.Desktop.Sounds;

/// <summary>The system's sound device, if there is one.</summary>
public sealed class SoundDevice : IDisposable
{
    /// <summary>Low enough that several loud effects and the music together don't clip.</summary>
    public const float MasterVolume = .8f;

    public SoundDevice()
    {
        Raylib.InitAudioDevice();
        IsReady = Raylib.IsAudioDeviceReady();
        if (!IsReady)
            return;
        Raylib.SetMasterVolume(MasterVolume);
        Raylib.SetAudioStreamBufferSizeDefault(LoopStream.Portion);
    }

    /// <summary>Whether there is a device. Without one, most audio calls would crash.</summary>
    public bool IsReady { get; }

    public void Dispose()
    {
        if (IsReady)
            Raylib.CloseAudioDevice();
    }
}

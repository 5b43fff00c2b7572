using Keepshore.Engine;
using Keepshore.Engine.Sounds;
using Raylib_cs;

namespace Keepshore.Desktop.Sounds;

/// <summary>The system's sound device, if there is one.</summary>
public sealed class SoundDevice : ISoundDevice, IDisposable
{
    /// <summary>Low enough that several loud effects and the music together don't clip.</summary>
    public const float MasterVolume = .8f;

    private readonly Dictionary<SoundClip, ClipVoices> _effects = new(ReferenceEqualityComparer.Instance);

    public SoundDevice()
    {
        Raylib.InitAudioDevice();
        IsReady = Raylib.IsAudioDeviceReady();
        if (!IsReady)
            return;
        Raylib.SetMasterVolume(MasterVolume);
        Raylib.SetAudioStreamBufferSizeDefault(LoopStream.Portion);
    }

    public bool IsReady { get; }

    public IVoice Play(SoundClip clip, bool isLooping, float volume)
    {
        return isLooping ? new LoopStream(clip, volume) : _effects.GetOrAdd(clip, static clip => new ClipVoices(clip)).Play(volume);
    }

    public void Dispose()
    {
        if (!IsReady)
            return;
        foreach (var voices in _effects.Values)
            voices.Dispose();
        Raylib.CloseAudioDevice();
    }
}

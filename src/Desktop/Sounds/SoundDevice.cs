using System.Diagnostics;
using Keepshore.Engine;
using Keepshore.Engine.Sounds;
using Raylib_cs;

namespace Keepshore.Desktop.Sounds;

/// <summary>The system's sound device, if there is one.</summary>
public sealed class SoundDevice : ISoundDevice, IDisposable
{
    /// <summary>Low enough that several loud effects and the music together don't clip.</summary>
    public const float MasterVolume = .8f;

    /// <summary>
    /// Time for the device to close. It takes far less, but the audio library would wait for ever for a sound server that has ended, or for a device that
    /// sleeps, and the window would neither close nor let the game start again.
    /// </summary>
    private static readonly TimeSpan CloseTimeout = TimeSpan.FromSeconds(1);

    /// <summary>
    /// Maximum time for a search that finds nothing. A sound server that hangs takes a minute, and the game stands still meanwhile, so it isn't asked again.
    /// </summary>
    private static readonly TimeSpan MaxSearch = TimeSpan.FromSeconds(5);

    private readonly Dictionary<SoundClip, ClipVoices> _effects = new(ReferenceEqualityComparer.Instance);
    private bool _hangs;

    public SoundDevice() => Open();

    public bool IsReady { get; private set; }

    public void Open()
    {
        if (_hangs)
            return;
        long start = Stopwatch.GetTimestamp();
        Raylib.InitAudioDevice();
        IsReady = Raylib.IsAudioDeviceReady();
        _hangs = !IsReady && Stopwatch.GetElapsedTime(start) > MaxSearch;
        if (!IsReady)
            return;
        Raylib.SetMasterVolume(MasterVolume);
        Raylib.SetAudioStreamBufferSizeDefault(LoopStream.Portion);
    }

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
        // Other systems have no sound server, and Windows wants the thread that has opened a device to close it.
        if (OperatingSystem.IsLinux())
            Close(Raylib.CloseAudioDevice);
        else
            Raylib.CloseAudioDevice();
    }

    /// <summary>Closes the device, or leaves it to the system if that takes too long.</summary>
    internal static void Close(Action close)
    {
        // Has a thread of its own, because the few threads of the pool may still compute sounds.
        Task.Factory.StartNew(close, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default).Wait(CloseTimeout);
    }
}

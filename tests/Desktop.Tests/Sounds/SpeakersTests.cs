/*
 * Tests which sounds Speakers sends to a device, with a fake one that records voices. Sources play
 * in the scene of a real GameLoop, and Heard takes one step, lets Speakers prepare and lists what
 * sounds at that moment. The constructor starts looping music, so "song .5" is heard until a test
 * stops or silences it. Tests steer the rest through _focus, the pause and the state of the
 * device.
 */
using Keepshore.Desktop.Sounds;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Sounds;
using R3;
using Xunit;

namespace Keepshore.Desktop.Tests.Sounds;

public sealed class SpeakersTests : IDisposable
{
    private static readonly SoundClip Song = Made("song"), Ring = Made("ring");

    private readonly GameLoop _loop = new(seed: 1);
    private readonly Subject<bool> _focus = new();
    private readonly FakeDevice _device = new();
    private readonly Speakers _speakers;
    private readonly SoundSource _music = new() { Clip = Song, IsLooping = true, Volume = .5f };

    public SpeakersTests()
    {
        _speakers = new Speakers(_device, _loop.Sounds, _loop.Scene, _focus);
        _loop.Scene.Add(new SceneObject("music", _music));
        _music.Play();
    }

    public void Dispose()
    {
        _speakers.Dispose();
        _focus.Dispose();
    }

    [Fact]
    public void MusicIsHeardUntilItIsStopped()
    {
        Assert.Equal("song .5", Heard());
        _music.Volume = .2f;
        Assert.Equal("song .2", Heard());
        _music.Stop();
        Assert.Equal("", Heard());
        // The volume set before the stop still holds, so .2 is heard again.
        _music.Play();
        Assert.Equal("song .2", Heard());
        // Destroying the object has to silence the source without a call to Stop.
        _music.Object.Destroy();
        Assert.Equal("", Heard());
    }

    [Fact]
    public void NothingIsHeardDuringAPauseOrWithoutTheFocus()
    {
        Assert.Equal("song .5", Heard());
        _focus.OnNext(false);
        Assert.Equal("", Heard());
        _focus.OnNext(true);
        Assert.Equal("song .5", Heard());
        _loop.Sounds.IsPaused = true;
        Assert.Equal("", Heard());
        _loop.Sounds.IsPaused = false;
        Assert.Equal("song .5", Heard());
    }

    [Fact]
    public void ADeviceThatIsConnectedLaterIsFoundWhenThePlayerComesBack()
    {
        var effect = new SoundSource { Clip = Ring };
        _loop.Scene.Add(new SceneObject("effect", effect));
        _device.IsReady = false;
        effect.Play();
        // Each Heard moves the loop on, so the effect runs to its end though no device plays it.
        // It must not be made up for later.
        while (effect.IsPlaying)
            Assert.Equal("", Heard());
        _focus.OnNext(false);
        _device.IsConnected = true;
        // Connecting is not enough: the device is opened again only when the focus returns.
        Assert.Equal("", Heard());
        _focus.OnNext(true);
        Assert.Equal("song .5", Heard());
        effect.Play();
        Assert.Equal("song .5 ring 1", Heard());
    }

    [Fact]
    public void ASourceDoesNotStopTheEffectOfAnotherThatUsesItsVoice()
    {
        _music.Stop();
        var sources = new[] { new SoundSource { Clip = Ring }, new SoundSource { Clip = Ring } };
        foreach (var source in sources)
        {
            _loop.Scene.Add(new SceneObject("effect", source));
            source.Play();
            Assert.Equal("ring 1", Heard());
            // Ends the voice, so the second source is given the one that the first has used.
            _device.EndEffects();
        }
        sources[1].Play();
        Assert.Equal("ring 1", Heard());
        // The first source once had this voice, but it now plays for the second, so this stop must
        // not reach it.
        sources[0].Stop();
        Assert.Equal("ring 1", Heard());
    }

    private static SoundClip Made(string name)
    {
        var clip = new SoundClip(name, .5f, .2f, static _ => { });
        // The value is dropped; the read only sees to it that the samples were asked for before a
        // test plays the clip.
        _ = clip.Samples;
        return clip;
    }

    private string Heard()
    {
        _loop.Step();
        _speakers.Prepare();
        // Voices come in the order in which they were made, so the song stands before the ring.
        // The format leaves out a leading zero: .5 gives ".5" and 1 gives "1".
        return string.Join(' ', _device.Voices.Where(static voice => voice is { IsPlaying: true, IsPaused: false })
            .Select(static voice => FormattableString.Invariant($"{voice.Name} {voice.Volume:#.#}")));
    }

    /// <summary>Remembers what would be heard. Like the real device, it gives an effect the voice of one that is over.</summary>
    private sealed class FakeDevice : ISoundDevice
    {
        public bool IsReady { get; set; } = true;
        public bool IsConnected { get; set; }
        public List<FakeVoice> Voices { get; } = [];

        /// <summary>
        /// Succeeds only if a test has connected the device before.
        /// </summary>
        public void Open() => IsReady = IsConnected;

        public IVoice Play(SoundClip clip, bool isLooping, float volume)
        {
            // A looping sound gets a new voice each time; an effect takes over a finished voice of
            // the same clip if there is one.
            var voice = isLooping ? null : Voices.Find(voice => voice.Name == clip.Name && !voice.IsPlaying);
            if (voice is null)
                Voices.Add(voice = new FakeVoice(clip.Name));
            (voice.IsPlaying, voice.Volume) = (true, volume);
            return voice;
        }

        /// <summary>
        /// Ends looping voices too, so the test that calls it stops the music first.
        /// </summary>
        public void EndEffects() => Voices.ForEach(static voice => voice.IsPlaying = false);
    }

    private sealed class FakeVoice(string name) : IVoice
    {
        public string Name => name;
        public bool IsPlaying { get; set; }
        public bool IsPaused { get; set; }
        public float Volume { get; set; }

        /// <summary>
        /// The voice stays in the device's list, where a later effect can find it.
        /// </summary>
        public void Stop() => IsPlaying = false;
    }
}

/*
 * Plays clips through a sound system that is stepped by hand, without a game loop, and examines
 * the samples that clips compose. The tests of playing share one clip of half a second, which is
 * 30 steps. Its sources count as equal because they all refer to that clip.
 */
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Sounds;
using Xunit;

namespace Keepshore.Engine.Tests.Sounds;

public sealed class SoundTests
{
    private static readonly Instrument Chime = new(new Voice { Decay = .5f });

    private readonly Scene _scene = new(new Log());
    private readonly SoundSystem _sounds;
    private readonly SoundClip _clip = new("clip", .5f, .2f, sound => sound.Note(Chime, 440));

    /// <summary>
    /// A field initializer cannot use another field of the instance, so the system is made here,
    /// once the scene exists.
    /// </summary>
    public SoundTests() => _sounds = new SoundSystem(_scene);

    [Fact]
    public void PausesDoNotCountTowardsTheLengthOfAClip()
    {
        var source = AddSource();
        source.Play();
        Step(29);
        Assert.True(source.IsPlaying);
        _sounds.IsPaused = true;
        Step(60);
        Assert.True(source.IsPlaying);
        _sounds.IsPaused = false;
        // With the 29 steps before the pause these make 31, just beyond the clip. It ended by
        // itself, so it does not count as stopped.
        Step(2);
        Assert.False(source.IsPlaying);
        Assert.False(source.WasStopped);
    }

    [Fact]
    public void ALoopPlaysUntilItsObjectIsDisabled()
    {
        var source = AddSource();
        source.IsLooping = true;
        source.Play();
        Step(200);
        Assert.True(source.IsPlaying);
        source.Object.IsActive = false;
        // No step lies between, so the source has to stop at the very moment its object is
        // disabled.
        Assert.False(source.IsPlaying);
        Assert.True(source.WasStopped);
    }

    [Fact]
    public void OnlyFourEqualClipsAreAudibleAtOnce()
    {
        var sources = Enumerable.Range(0, 6).Select(_ => AddSource()).ToList();
        foreach (var source in sources)
            source.Play();
        Step(1);
        Assert.All(sources, source => Assert.True(source.IsPlaying));
        // The four that were played first are heard. The other two are muted but go on playing, so
        // they end in time with the rest.
        Assert.Equal([false, false, false, false, true, true], sources.Select(source => source.IsMuted));
        // After 40 steps all six have ended, and the last source finds a free place.
        Step(40);
        sources[5].Play();
        Step(1);
        Assert.False(sources[5].IsMuted);
    }

    [Fact]
    public void SoundsHaveTheGivenLoudnessAndNeverClip()
    {
        var quiet = new SoundClip("quiet", .5f, .1f, sound => sound.Note(Chime, 440, volume: .01f));
        var loud = new SoundClip("loud", .5f, .9f, sound => sound.Note(Chime, 440, volume: 50).Note(Chime, 443, volume: 50));
        // The notes differ in volume by a factor of 5000, yet the peaks follow the loudness of the
        // clip. The loud one stays below 32767, the largest value of a sample.
        Assert.InRange(quiet.Samples.Max(), 3000, 6000);
        Assert.InRange(loud.Samples.Max(), 25000, 32000);
        // Half a second in two channels.
        Assert.Equal(SoundClip.Rate, quiet.Samples.Length);
    }

    [Fact]
    public void ASeamlessSoundContinuesItsLastNoteAtItsStart()
    {
        // The note begins .1 seconds before the end and decays for longer, so its rest has to
        // sound at the start.
        var clip = new SoundClip("loop", .5f, .2f, sound => sound.Note(Chime, 440, at: .4f), isSeamless: true);
        Assert.True(clip.Samples.AsSpan(0, 4000).ToArray().Max() > 1000);
        // The two channels alternate, so the last sample of the first channel is the second from
        // the end.
        Assert.InRange(clip.Samples[0] - clip.Samples[^2], -1000, 1000);
    }

    [Fact]
    public void ALongPieceCanPlayWhileItsEndIsComposed()
    {
        SoundClip? clip = null;
        int ready = 0;
        // The action uses the variable that receives the clip, so it may only run after the
        // constructor has returned.
        clip = new SoundClip("long", 2, .2f, sound =>
        {
            sound.Note(Chime, 440).FinishUntil(1, roomShare: .3f);
            ready = clip!.ReadySamples.Length;
            Assert.True(clip.ReadySamples.ToArray().Max() > 1000);
            sound.Note(Chime, 440, at: 1).FinishUntil(2, roomShare: .3f);
        });
        Assert.Equal(0, clip.ReadySamples.Length);
        short[] samples = clip.Samples;
        // One second in two channels was ready before the second note was composed.
        Assert.Equal(SoundClip.Rate * 2, ready);
        Assert.True(samples.AsSpan(ready).ToArray().Max() > 1000);
    }

    [Theory]
    [InlineData("A4", 440)]
    [InlineData("C4", 261.63)]
    [InlineData("Bb2", 116.54)]
    [InlineData("F#5", 739.99)]
    public void NotesHaveTheirPitch(string note, float frequency) => Assert.Equal(frequency, Pitch.Of(note), .02f);

    private SoundSource AddSource()
    {
        var source = new SoundSource { Clip = _clip };
        var owner = new SceneObject("source");
        owner.Add(source);
        _scene.Add(owner);
        return source;
    }

    private void Step(int steps)
    {
        for (int i = 0; i < steps; i++)
            _sounds.Step();
    }
}

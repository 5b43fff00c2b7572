/*
 * Checks the loudness and the ends of sound effects, and the length and the seam of the music.
 */
using Keepshore.Content.Sounds;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Sounds;
using Keepshore.Game.Shell.Sounds;
using Xunit;

namespace Keepshore.Game.Tests.Content;

public sealed class SoundTests
{
    private readonly AssetStore _assets = new();

    /// <summary>
    /// xUnit makes a new instance for each test, so no test sees another's store.
    /// </summary>
    public SoundTests() => SoundShelf.AddTo(_assets);

    [Fact]
    public void EveryEffectCanBeHeardAndEndsSoftly()
    {
        var effects = _assets.LoadAll<SoundFxData>(SoundFxData.Folder);
        Assert.NotEmpty(effects);
        foreach (var clip in effects.SelectMany(effect => effect.additionalClips.Prepend(effect.clip!)))
        {
            // As an int, even the lowest sample of a narrower type has an absolute value.
            int loudest = clip.Samples.Max(sample => Math.Abs((int)sample));
            Assert.True(loudest is > 2500 and < 31000, $"{clip.Name} is as loud as {loudest}");
            Assert.True(Math.Abs((int)clip.Samples[^1]) < 100, $"{clip.Name} ends with a click");
        }
    }

    [Fact]
    public void MusicGoesRoundForHalfAMinuteAndMore()
    {
        foreach (var clip in (SoundClip[])[Music.Island, Music.Battle])
        {
            Assert.True(clip.Length >= 30);
            // A step of 600 between end and start still passes; 601 fails.
            Assert.InRange(Math.Abs(clip.Samples[0] - clip.Samples[^2]), 0, 600);
        }
    }
}

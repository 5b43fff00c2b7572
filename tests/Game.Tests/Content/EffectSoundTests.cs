/*
 * Measures the samples of the game's sounds, so that no effect is too quiet, too loud or cut off
 * with a click, and the music loops smoothly. The constructor puts the sounds into an asset store,
 * from which two of the tests load them. The level-up sound is the yardstick for loudness.
 */
using Keepshore.Content.Sounds;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Sounds;
using Keepshore.Game.Platform;
using Xunit;

namespace Keepshore.Game.Tests.Content;

public sealed class EffectSoundTests
{
    private readonly AssetStore _assets = new();

    public EffectSoundTests() => SoundAssets.AddTo(_assets);

    [Fact]
    public void EveryEffectCanBeHeardAndEndsSoftly()
    {
        var effects = _assets.LoadAll<SoundFxData>(SoundFxData.Folder);
        Assert.NotEmpty(effects);
        foreach (var clip in effects.SelectMany(effect => effect.additionalClips.Prepend(effect.clip!)))
        {
            // The conversion to int comes before Math.Abs, which would throw for -32768, as its
            // positive counterpart doesn't fit in 16 bits.
            int loudest = clip.Samples.Max(sample => Math.Abs((int)sample));
            Assert.True(loudest is > 2500 and < 31000, $"{clip.Name} has a peak of {loudest}");
            Assert.True(Math.Abs((int)clip.Samples[^1]) < 100, $"{clip.Name} ends with a click");
        }
    }

    [Fact]
    public void NoEffectIsLouderThanALevelUpOrLostOnSmallSpeakers()
    {
        const double MaxLossInDecibels = 4;
        double levelUp = Loudness.Of(Loudness.ToFloats(WindowSounds.LevelUp.clip!.Samples));
        foreach (var clip in _assets.LoadAll<SoundClip>(SoundAssets.ClipFolder))
        {
            float[] samples = Loudness.ToFloats(clip.Samples);
            // The level-up may be among these clips itself, so equal loudness is allowed.
            Assert.True(Loudness.Of(samples) <= levelUp, $"{clip.Name} is louder than a level-up");
            Assert.True(Loudness.LostOnSmallSpeakers(samples) < MaxLossInDecibels, $"{clip.Name} is lost on small speakers");
        }
    }

    [Fact]
    public void AStreamOfCoinsIsQuieterThanALevelUp()
    {
        const int CoinsPerSecond = 15;
        const double MinDifferenceInDecibels = 3;
        // Two seconds in two channels.
        float[] stream = new float[SoundClip.Rate * 2 * 2];
        SoundClip[] coins = [WorkSounds.Coins.clip!, .. WorkSounds.Coins.additionalClips];
        for (int i = 0; i < 20; i++)
        {
            var coin = coins[i % coins.Length];
            // The division comes before the multiplication by 2, so each coin starts at an even
            // index and its left channel stays on the left. The last coin, with i = 19, starts
            // after about 1.27 seconds, and what would sound beyond the two seconds is cut off.
            for (int at = SoundClip.Rate / CoinsPerSecond * 2 * i, k = 0; at < stream.Length && k < coin.Samples.Length; at++, k++)
                stream[at] += coin.Samples[k] / 32768f;
        }
        // The overlapping coins are measured together, since a sum can be much louder than a
        // single coin.
        Assert.True(Loudness.Of(stream) < Loudness.Of(Loudness.ToFloats(WindowSounds.LevelUp.clip!.Samples)) - MinDifferenceInDecibels);
    }

    [Fact]
    public void MusicLoopsWithoutAClick()
    {
        // In a loop the last sample is followed by the first, so a large step between the two
        // would be heard as a click.
        foreach (var clip in (SoundClip[])[Music.Home, Music.Battle])
        {
            // The first and the last sample of the left channel.
            Assert.InRange(Math.Abs(clip.Samples[0] - clip.Samples[^2]), 0, 600);
        }
    }
}

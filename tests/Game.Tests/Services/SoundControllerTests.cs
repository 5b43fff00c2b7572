/*
 * Plays sounds in a complete game and checks which clips run, how loud they are and when a request
 * is ignored. Effects are requested by signals, as from the game, while music is started through
 * ISoundController. Results are read from the sources in the scene, where Heard joins the names of
 * the clips that are still playing. Tests that arrive in a level first stop the sources, so that
 * its own sounds don't mix with theirs.
 */
using System.Numerics;
using Keepshore.Engine.Sounds;
using Keepshore.Game.Platform;
using Keepshore.Game.Services;
using Keepshore.Game.Services.Sounds;
using Keepshore.Game.Ui.Widgets;
using Xunit;

namespace Keepshore.Game.Tests.Services;

public sealed class SoundControllerTests : IDisposable
{
    /// <summary>Long enough that no clip ends during a test, in seconds.</summary>
    private const float ClipLength = 30;

    private readonly GameFixture _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ClipsPlayInTurnAndBeginAgainAfterAReset()
    {
        // Three clips played five times give 1 2 3 1 2, and after the reset the next one is 1
        // again. The volume is a percentage, so 40 becomes .4.
        var effect = new SoundFxData("coins") { clip = Clip("1"), additionalClips = [Clip("2"), Clip("3")], volume = 40 };
        for (int i = 0; i < 5; i++)
            Play(effect);
        _game.Fire(new SignalPlaySoundFxResetSteps(effect));
        Play(effect);
        Assert.Equal("1 2 3 1 2 1", Heard());
        Assert.All(Playing(), source => Assert.Equal(.4f, source.Volume, 1e-6));
    }

    [Fact]
    public void AnEffectWithAPauseWaitsForGameTime()
    {
        _game.Arrive();
        Sources().ForEach(static source => source.Stop());
        var effect = new SoundFxData("hit") { clip = Clip("hit"), delayPlayDouble = .5f };
        Play(effect);
        Play(effect);
        Assert.Equal("hit", Heard());

        // With the clock stopped, a second of waiting doesn't count towards the pause of .5. Once
        // the clock runs again, half a second is enough. The first clip is still playing then, so
        // two are heard.
        _game.Loop.Clock.Scale = 0;
        _game.Wait(1);
        Play(effect);
        Assert.Equal("hit", Heard());

        _game.Loop.Clock.Scale = 1;
        _game.Wait(.5f);
        Play(effect);
        Assert.Equal("hit hit", Heard());
    }

    [Fact]
    public void SoundsFadeWithTheDistanceToWhatTheCameraShows()
    {
        _game.Arrive();
        Sources().ForEach(static source => source.Stop());
        var view = _game.Loop.Cameras.View;
        var centre = view.ToGround(view.Size / 2)!.Value;
        // Distances are measured from the ground in the middle of the view. At 5 the sound has its
        // full volume, at 16 about half, and at 30 it isn't played at all.
        foreach (float distance in (ReadOnlySpan<float>)[5, 16, 30])
            _game.Fire(new SignalPlaySoundFx(new SoundFxData("axe") { clip = Clip($"{distance}") }, centre + new Vector3(distance, 0, 0)));
        Assert.Equal("5 16", Heard());
        Assert.Equal([1, .5f], Playing().Select(static source => source.Volume), static (a, b) => MathF.Abs(a - b) < .01f);
    }

    [Fact]
    public void SoundsCanBeStoppedWhileSoundIsOff()
    {
        var winch = new SoundFxData("winch") { clip = Clip("winch 1"), additionalClips = [Clip("winch 2")] };
        Play(winch);
        Play(winch);
        // One signal stops one clip. Two are playing, and the first ends while "winch 2" goes on.
        _game.Fire(new SignalStopSoundFx(winch));
        Assert.Equal("winch 2", Heard());

        Settings.SoundOn = false;
        // Stopping must still work with the sound switched off, or "winch 2" would go on. The Play
        // that follows is silent and doesn't use up a clip, so the next audible one is "winch 1".
        _game.Fire(new SignalStopSoundFx(winch));
        Play(winch);
        Assert.Equal("", Heard());

        Settings.SoundOn = true;
        Play(winch);
        Assert.Equal("winch 1", Heard());
    }

    [Fact]
    public void MoreSourcesAreMadeOnlyWhenAllAreBusy()
    {
        int before = Sources().Count;
        // The loop runs once more than there are sources. The first 15 sounds take the existing
        // ones and the 16th needs a new one.
        for (int i = 0; i <= before; i++)
            Play(new SoundFxData("long") { clip = Clip($"{i}") });
        Assert.Equal((15, 16), (before, Sources().Count));
        Assert.Equal(16, Playing().Count());
    }

    [Fact]
    public void ButtonsPlayTheirSoundAndMusicObeysItsSwitch()
    {
        _game.Fire(default(SignalButtonClick));
        Assert.Equal("button-click", Heard());

        var sounds = _game.Get<ISoundController>();
        var music = _game.Get<ProjectObjects>().musicAudioSource;
        music.Stop();
        Settings.MusicOn = false;
        // While music is off, the track is remembered but not started. PlayMusicTrack(true) names
        // no track and yet plays "theme", at 50 percent.
        sounds.PlayMusicTrack(new MusicTrackData("theme", Clip("theme"), Volume: 50));
        Assert.False(music.IsPlaying);
        sounds.PlayMusicTrack(true);
        Assert.Equal((true, "theme", .5f), (music.IsPlaying, music.Clip!.Name, music.Volume));
        sounds.SetMusicVolume(.5f);
        // The track's own volume is multiplied by the player's: .5 * .5 is .25. The setting stores
        // the player's part alone, which then gives 1 * .5 for the next track.
        Assert.Equal((.25f, .5f), (music.Volume, Settings.MusicVolume));
        // The player's volume also applies to the next track.
        sounds.PlayMusicTrack(new MusicTrackData("battle", Clip("battle"), Volume: 100));
        Assert.Equal(.5f, music.Volume);
    }

    private IGameSettingsProvider Settings => _game.Get<IGameSettingsProvider>();

    private static SoundClip Clip(string name) => new(name, ClipLength, 1, _ => { });

    private void Play(SoundFxData effect) => _game.Fire(new SignalPlaySoundFx(effect));

    /// <summary>
    /// The name tells the sources for effects from others, such as the one for music.
    /// </summary>
    private List<SoundSource> Sources() => [.. _game.Loop.Scene.FindAll<SoundSource>().Where(source => source.Object.Name == "SoundFx")];

    private IEnumerable<SoundSource> Playing() => Sources().Where(source => source.IsPlaying);

    /// <summary>
    /// Names come in the order of the sources in the scene, not by the time they started. The two
    /// agree in these tests because free sources are taken in that order.
    /// </summary>
    private string Heard() => string.Join(' ', Playing().Select(source => source.Clip!.Name));
}

using Keepshore.Engine.Storage;
using Keepshore.Engine.Timing;
using Keepshore.Game.Platform;
using Keepshore.Game.Shell;
using Keepshore.Game.Shell.Scenes;
using Xunit;

namespace Keepshore.Game.Tests.Shell;

public sealed class StoredSettingsTests
{
    [Fact]
    public void SwitchesAreOnByDefaultAndKeepTheirState()
    {
        using var game = new GameFixture();
        var settings = game.Get<GameSettingsProvider>();
        Assert.True(settings is { HapticOn: true, MusicOn: true, SoundOn: true, MusicVolume: 1, SoundVolume: 1 });
        settings.MusicOn = false;
        settings.SoundVolume = .25f;
        // Only a stored 1 means on.
        game.Get<Preferences>().Set(PrefsKeys.HapticOn, 2);

        game.Restart();
        settings = game.Get<GameSettingsProvider>();
        Assert.True(settings is { HapticOn: false, MusicOn: false, SoundOn: true, SoundVolume: .25f });
    }

    [Fact]
    public void ThePlayClockRunsAtHomeWithFocus()
    {
        using var game = new GameFixture();
        game.Arrive();
        game.Wait(5.1f);
        Assert.Equal(5, Passed());
        game.Application.SetFocus(false);
        game.Wait(3);
        game.Application.SetFocus(true);
        Assert.Equal(5, Passed());

        game.Get<ISceneController>().LoadTravelLevel(0);
        game.Arrive("island_reedbank");
        long before = Passed();
        game.Wait(3);
        Assert.Equal(before, Passed());
        game.Get<Preferences>().Save();
        game.Restart();
        game.Arrive();
        Assert.Equal(before, Passed());

        long Passed() => game.Get<ITimerMainLevelController>().TimePassedSeconds;
    }

    [Theory]
    [InlineData(12, 30, 690)]
    [InlineData(23, 59, 1)]
    [InlineData(0, 0, 1440)]
    public void TheDayEndsAtMidnight(int hour, int minute, int minutesLeft)
        => Assert.Equal(minutesLeft, TimeProviderExtensions.GetResetTimeMinute(new DateTime(2026, 3, 1, hour, minute, 59, DateTimeKind.Utc)));
}

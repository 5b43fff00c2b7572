/*
 * Checks that switches, volumes and play time outlast a restart. Each test makes its own fixture
 * and changes values through the game's services. After Restart the services are fetched again, so
 * the checks read what the new game has loaded.
 */
using Keepshore.Engine.Storage;
using Keepshore.Game.Platform;
using Keepshore.Game.Services;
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
    public void PlayTimeIsCountedOnlyAtHomeAndWithFocus()
    {
        using var game = new GameFixture();
        game.Arrive();
        long start = Passed();
        game.Wait(5);
        Assert.Equal(start + 5, Passed());
        game.Application.SetFocus(false);
        game.Wait(3);
        game.Application.SetFocus(true);
        // The count equals the earlier one, so the three seconds without focus were left out.
        Assert.Equal(start + 5, Passed());

        game.Sail();
        long before = Passed();
        game.Wait(3);
        Assert.Equal(before, Passed());
        // Puts the preferences on the disk before the restart reads them.
        game.Get<Preferences>().Save();
        game.Restart();
        game.Arrive();
        // Time at home counts again after the arrival, hence the margin of 2 seconds. A lost count
        // would start again below before.
        Assert.InRange(Passed(), before, before + 2);

        long Passed() => game.Get<ITimerMainLevelController>().TimePassedSeconds;
    }
}

/*
 * Covers windows that the game opens on its own, while the player is busy with something else. One
 * test holds a walking key and presses others as a window appears, and checks that nothing reaches
 * its button. The other causes three windows at once behind the settings, and checks that they
 * wait and then come singly.
 */
using Keepshore.Engine.Devices;
using Keepshore.Game.Buildings.Presentations;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Shell.Settings;
using Keepshore.Game.Ui;
using Xunit;

namespace Keepshore.Game.Tests.Ui;

/// <summary>Windows that open by themselves.</summary>
public sealed class UnaskedWindowTests : IDisposable
{
    /// <summary>Experience to the second level, and the coins for it.</summary>
    private const int ToSecond = 25, Reward = 30;

    /// <summary>
    /// The tests have to meet these windows themselves, so the fixture is told not to close pages.
    /// </summary>
    private readonly GameFixture _game = new() { ClosesPages = false };

    public UnaskedWindowTests() => _game.Arrive();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void PressesThatWereMeantForTheHeroReachNoButton()
    {
        var (window, coins) = (_game.Get<UiLevelUpView>(), _game.GetAmount("RegularCoins"));
        _game.Give("Experience", ToSecond);
        // The key goes down before the window appears and stays down, as with a player who is
        // walking at that moment.
        _game.Loop.Input.Frame.SetKey(Key.Down, true);
        _game.StepUntil(window.IsShow, "the new level");
        var start = _game.Hero;
        // Enter, Escape and a press right on the button all come within the first moments of the
        // window, and none may close it.
        for (int i = 0; i < 2; i++)
        {
            _game.Wait(.2f);
            _game.Press(Key.Enter);
            _game.Press(Key.Escape);
            _game.Player.Press(_game.Loop.Canvases.ToScreen(window.buttonContinue.Rect));
        }
        // Walking on neither moves the hero nor closes the window.
        _game.Wait(2);
        Assert.Equal((true, start), (window.IsOpen, _game.Hero));
        // Once the walking key is released, a single Enter has to work.
        _game.Loop.Input.Frame.SetKey(Key.Down, false);
        _game.Press(Key.Enter);
        _game.StepUntil(() => !window.IsShow(), "the end of the window", timeout: 2);
        _game.Wait(4);
        // The exact sum also shows that the early presses didn't bring the reward a second time.
        Assert.Equal(coins + Reward, _game.GetAmount("RegularCoins"));
    }

    [Fact]
    public void NoWindowOpensOverAnotherOne()
    {
        UiViewCanvasGroup[] windows = [_game.Get<UiLevelUpView>(), _game.Get<UiNewFeatureView>(), _game.Get<UiBuildingAccentView>()];
        var settings = _game.Get<UiSettingsView>();
        _game.Get<UiSettingsViewPresenter>().Open();
        // This and the next two lines each give one of the three windows a reason to open while
        // the settings are in the way.
        _game.Give("Experience", ToSecond);
        _game.Building("BuildingBlacksmithUnlock").LevelUp(1);
        _game.Building("BuildingHouse1").Entity.BuildingInfo.Data.ShowInfo(null);
        _game.Wait(10);
        Assert.True(settings.IsOpen);
        Assert.DoesNotContain(windows, static window => window.IsShow());
        _game.Press(Key.Escape);
        var seen = new HashSet<UiViewCanvasGroup>();
        while (seen.Count < windows.Length)
        {
            _game.StepUntil(() => windows.Any(static window => window.IsOpen), "another window");
            _game.Wait(1);
            // Single fails if two windows are open together, and Add returns false if one comes
            // back. The order in which they come is left free.
            Assert.True(seen.Add(Assert.Single(windows, static window => window.IsOpen)));
            _game.Press(Key.Escape);
        }
    }
}

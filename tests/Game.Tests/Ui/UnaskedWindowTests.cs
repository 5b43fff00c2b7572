using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Devices;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Shell.Settings;
using Keepshore.Game.Ui;
using Keepshore.Playtest.Harness;
using Xunit;

namespace Keepshore.Game.Tests.Ui;

/// <summary>A window that opens by itself, here that of a new level, doesn't get in the way of a player who is doing something else.</summary>
public sealed class UnaskedWindowTests : IDisposable
{
    /// <summary>Experience to the second level, and the coins for it.</summary>
    private const int ToSecond = 25, Reward = 30;

    private readonly GameFixture _game = new();

    public UnaskedWindowTests()
    {
        _game.Arrive();
        _game.Give("Experience", ToSecond);
    }

    private UiLevelUpView Window => _game.Get<UiLevelUpView>();

    /// <summary>The window offers him a choice, so it stays until he walks on again. Then he still gets what it contains.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AHeroWalksOnWithoutAStop(bool usesKeys)
    {
        const float Seconds = 2;
        var (coins, speed) = (_game.GetAmount("RegularCoins"), MeasureSpeed());
        Open();
        var start = _game.Hero;
        if (usesKeys)
            _game.Player.HoldKeys(Seconds, Key.Down);
        else
            _game.Player.MoveEvent(EMoveDirection.Back, Seconds);
        Assert.True(Window.IsShow());
        Assert.InRange(Vector3.Distance(_game.Hero, start), speed * Seconds * .85f, speed * Seconds * 1.1f);
        Assert.InRange(Vector3.Distance(_game.Get<CameraDirector>().Focus.Transform.Position, _game.Hero), 0, 1);
        _game.Wait(.1f);
        _game.Player.HoldKeys(.5f, Key.Up);
        Assert.False(Window.IsShow());
        _game.Wait(4);
        Assert.Equal(coins + Reward, _game.GetAmount("RegularCoins"));

        float MeasureSpeed()
        {
            var before = _game.Hero;
            _game.Player.HoldKeys(1, Key.Up);
            return Vector3.Distance(_game.Hero, before);
        }
    }

    [Fact]
    public void APressThatWasMeantForSomethingElseReachesIt()
    {
        var button = _game.Get<UiSettingsOpenView>().buttonSettings;
        var place = _game.Loop.Canvases.ToScreen(button.Rect);
        Open();
        _game.Player.Press(place);
        _game.Wait(.1f);
        Assert.Equal((true, true), (_game.Get<UiSettingsView>().IsShow(), Window.IsShow()));

        // The keys then belong to the window that he has opened, not to the one behind it.
        var start = _game.Hero;
        _game.Player.HoldKeys(2, Key.Down);
        Assert.Equal((true, true, start), (_game.Get<UiSettingsView>().IsShow(), Window.IsShow(), _game.Hero));
    }

    [Theory]
    [InlineData(.8f)]
    [InlineData(2)]
    public void ATapOnAnArrowKeyChoosesAButtonAndAWalkClosesTheWindow(float seconds)
    {
        Open();
        _game.Wait(seconds);
        var start = _game.Hero;
        _game.Player.HoldKeys(.1f, Key.Right);
        _game.Player.HoldKeys(.1f, Key.Right);
        _game.Wait(.5f);
        Assert.Equal((true, true, start), (Window.IsShow(), _game.Loop.Canvases.Presses.Focus.Widget is not null, _game.Hero));
        _game.Player.HoldKeys(1, Key.Down);
        Assert.False(Window.IsShow());
        Assert.NotEqual(start, _game.Hero);
    }

    /// <summary>
    /// Otherwise the arrow keys would move the focus and the hero at the same time in all later windows. The time of the window still counts for the next
    /// one.
    /// </summary>
    [Fact]
    public void ALevelThatEndsWithTheWindowOpenLeavesLaterWindowsTheirKeys()
    {
        Open();
        _game.Get<ISceneController>().Restart();
        _game.Arrive();
        Assert.InRange(_game.Get<UnaskedWindows>().SecondsSinceLast, 0, 60);
        _game.Get<UiSettingsViewPresenter>().Open();
        _game.Wait(1);
        var start = _game.Hero;
        _game.Player.HoldKeys(1, Key.Down);
        Assert.Equal((true, start), (_game.Get<UiSettingsView>().IsShow(), _game.Hero));
    }

    public void Dispose() => _game.Dispose();

    private void Open() => _game.StepUntil(Window.IsShow, "the new level");
}

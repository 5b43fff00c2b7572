using Keepshore.Engine.Devices;
using Keepshore.Playtest.Players;
using Xunit;

namespace Keepshore.Game.Tests.Ui;

public sealed class WindowKeysTests
{
    [Fact]
    public void Probe()
    {
        using var game = new GameFixture(stage: PreparedGame.LateGame);
        game.Arrive();
        game.Wait(2);
        game.Set(("RegularCoins", 500_000), ("Gem", 500), ("ChestKey", 3), ("Tickets", 9), ("Iron", 500));
        var lines = new List<string>();
        foreach (var (name, open) in OpenWindows.Of(game))
        {
            game.Press(Key.W);
            game.Wait(1);
            open();
            game.Wait(.7f);
            var focus = game.Loop.Canvases.Presses.Focus;
            lines.Add($"{name}: {focus.Widget?.Object.Parent?.Name}/{focus.Widget?.Object.Name}; window {game.Loop.Canvases.FocusHolder?.Object.Name}");
            game.Loop.Canvases.Paint();
            for (int i = 0; i < 8 && game.Loop.Canvases.FocusHolder is not null; i++)
            {
                game.Press(Key.Escape);
                game.Wait(.7f);
            }
        }
        Assert.Fail(string.Join("\n", lines));
    }
}

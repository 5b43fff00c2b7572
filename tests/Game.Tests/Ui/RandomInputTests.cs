using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Input;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;
using Xunit;

namespace Keepshore.Game.Tests.Ui;

/// <summary>Random input: presses on buttons and toggles, Escape, and walks to marks. Nothing may break, and the player can leave every window.</summary>
public sealed class RandomInputTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void TheHeroCanStillWalkAfterRandomInput(int seed)
    {
        using var game = new GameFixture(stage: seed % 2 == 0 ? PreparedGame.SecondChapter : PreparedGame.LateGame) { ClosesPages = false };
        game.Arrive();
        var random = new Random(seed);
        for (int i = 0; i < 200; i++)
        {
            int action = random.Next(10);
            if (action == 0)
                game.Press(Key.Escape);
            else if (action > 3)
                PressSomething(game, random);
            else if (game.Loop.Canvases.FocusHolder is null)
                WalkSomewhere(game, random);
            game.Step(random.Next(1, 90));
        }
        game.StepUntil(() => TryLeaveWindows(game), "all windows to close");
    }

    private static void PressSomething(GameFixture game, Random random)
    {
        var widgets = game.Loop.Scene.FindAll<Widget>()
            .Where(widget => widget is Button or Toggle && new ControlInReach(game.Loop.Canvases, widget).Satisfied()).ToArray();
        if (widgets.Length > 0)
            game.Player.Press(game.Loop.Canvases.ToScreen(random.GetItems(widgets, 1)[0].Rect));
    }

    private static void WalkSomewhere(GameFixture game, Random random)
    {
        var zones = game.Loop.Scene.FindAll<TriggerZone>().Where(static zone => zone.stopToActivate && zone.Object.IsActiveInScene).ToArray();
        if (zones.Length == 0)
            return;
        double end = game.Loop.Clock.Realtime + random.Next(2, 15);
        try
        {
            game.Player.WalkTo(random.GetItems(zones, 1)[0].Transform.Position, shouldStop: () => game.Loop.Clock.Realtime > end);
        }
        catch (ScriptException)
        {
            // Some zones can't be reached, and on an island the hero may have died.
        }
    }

    /// <summary>Goes back once a second while a window is open. Returns whether the player can walk again.</summary>
    private static bool TryLeaveWindows(GameFixture game)
    {
        if (game.Loop.Clock.Every(30) && game.Loop.Canvases.FocusHolder is not null)
            game.Loop.Canvases.Presses.Back.Go();
        return game.Loop.Canvases.FocusHolder is null && game.Loop.Input.HasStick && game.Loop.Director.IsIdle && game.Loop.Control.Taken == Controls.None;
    }
}

using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Devices;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Monetization.Rewarded;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services;
using Keepshore.Playtest.Players;
using Xunit;

namespace Keepshore.Game.Tests.Ui;

/// <summary>The way of Tab through the buttons on the screen while no window is open.</summary>
public sealed class TabOrderTests
{
    private static readonly Dictionary<string, PreparedGame?> Stages = new()
    {
        ["new"] = null, ["first island"] = PreparedGame.FirstIsland, ["second chapter"] = PreparedGame.SecondChapter, ["late"] = PreparedGame.LateGame,
    };

    /// <summary>A player can tell from the picture where the next press leads. Otherwise he has to look each time.</summary>
    [Theory]
    [InlineData("new")]
    [InlineData("first island")]
    [InlineData("second chapter")]
    [InlineData("late")]
    public void TabGoesRoundTheScreenFromTheGoal(string stage)
    {
        using var game = new GameFixture(stage: Stages[stage]);
        game.Arrive();
        game.Wait(4);
        var (offer, piles) = (game.Get<UiOfferResourcesButtonView>(), game.Get<UiRewardedKeepsButtonView>());
        Check();
        // These two appear only now and then. Every second, the game decides about them again.
        piles.root.IsActive = true;
        game.StepUntil(() => !piles.root.IsActive, "the next second");
        offer.root.IsActive = piles.root.IsActive = true;
        var all = Check();
        Assert.True(all.Contains(offer.button) && all.Contains(piles.buttonSelect));

        List<Widget> Check()
        {
            var canvases = game.Loop.Canvases;
            List<Widget> round = [];
            for (var next = Press(); !round.Contains(next); next = Press())
                round.Add(next);
            // Prices and counters are many, so they come together, right before the goal.
            Assert.Equal("Goal", Assert.Single(round, widget => !IsCounter(widget) && IsCounter(round[(round.IndexOf(widget) + round.Count - 1) % round.Count]))
                .Object.Name);
            round.RemoveAll(IsCounter);
            int goal = round.FindIndex(static widget => widget.Object.Name == "Goal");
            round = [.. round[goal..], .. round[..goal]];
            // The help with the goal stands right below the goal's card and belongs to it.
            if (round.IndexOf(offer.button) is > 0 and var help)
                Assert.True(round[help - 1].Object.IsWithin(game.Get<UiMissionsView>().Object));
            List<Widget> circle = [.. round.Where(widget => widget != offer.button)];
            // Clockwise from the goal, first to those with a badge and then to the others.
            Assert.Equal(circle.OrderBy(static widget => !widget.IsCalling).ThenBy(widget => (AngleOf(circle[0]) - AngleOf(widget) + 1) % 1), circle);
            // The shop is the farthest of the buttons that are often used.
            Assert.InRange(round.IndexOf(game.Get<UiSettingsOpenView>().buttonShop), -1, 5);
            return round;

            static bool IsCounter(Widget widget) => widget.Object.Get<SourceButton>() is not null;

            Widget Press()
            {
                game.Press(Key.Tab);
                return canvases.Presses.Focus.Widget!;
            }

            float AngleOf(Widget widget)
            {
                var way = canvases.ToScreen(widget.Rect) - canvases.Screen.Size / 2;
                return MathF.Atan2(way.Y, way.X) / MathF.Tau;
            }
        }
    }

    [Fact]
    public void TheSamePressesLeadToTheSameButtonAfterAWindow()
    {
        using var game = new GameFixture(stage: PreparedGame.SecondChapter);
        game.Arrive();
        game.Wait(4);
        var focus = game.Loop.Canvases.Presses.Focus;
        List<Widget?> found = [];
        for (int i = 0; i < 2; i++)
        {
            game.Press(Key.Tab);
            game.Press(Key.Tab);
            found.Add(focus.Widget);
            game.Press(Key.Enter);
            game.StepUntil(() => focus.TakesSteering, "the window");
            game.Wait(1);
            game.Press(Key.Escape);
            game.StepUntil(() => !focus.TakesSteering, "its end");
            game.Wait(1);
        }
        Assert.NotNull(found[0]);
        Assert.Equal(found[0], found[1]);
    }
}

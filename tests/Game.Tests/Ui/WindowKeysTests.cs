using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Characters;
using Keepshore.Game.Construction;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Playtest.Players;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Ui;

/// <summary>What a player who uses only keys meets in every window.</summary>
public sealed class WindowKeysTests : IDisposable
{
    private readonly GameFixture _game = new(stage: PreparedGame.LateGame);

    public WindowKeysTests()
    {
        _game.Arrive();
        _game.Wait(2);
        _game.Set(("RegularCoins", 500_000), ("Gem", 500), ("ChestKey", 3), ("Tickets", 9), ("Iron", 500));
    }

    private static readonly PreparedGame FirstLesson = new()
    {
        PlayerLevel = 2,
        Mission = 8,
        Buildings = new() { ["BuildingHouse1"] = 1, ["BuildingTradeTent"] = 1, ["BuildingWoodcutter"] = 1, ["BuildingBlacksmithUnlock"] = 1 },
        Purse = new() { ["RegularCoins"] = 77 },
    };

    private static readonly Key[] Arrows = [Key.Left, Key.Down, Key.Right, Key.Up];

    private Widget? Focused => _game.Loop.Canvases.Presses.Focus.Widget;

    [Fact]
    public void TheFirstPressCostsNothing()
    {
        var faults = new List<string>();
        foreach (var (name, open) in OpenWindows.Of(_game))
        {
            Open(name, open);
            if (Focused is null or { IsCostly: true })
                faults.Add($"{name}: {Focused?.Object.Name}");
            var costly = _game.Loop.Canvases.FocusHolder!.Object.FindAll<Widget>().Where(static widget => widget.IsCostly);
            using (Disposable.Combine([.. costly.Select(button => button.Clicked.Subscribe(_ => faults.Add($"{name}: {button.Object.Name}")))]))
                _game.Press(Key.Enter);
            if (name != "map")
                CloseAll();
        }
        Assert.Empty(faults);
    }

    /// <summary>A player who presses Tab once and then Enter must get the next button.</summary>
    [Fact]
    public void EachTabMovesTheFocus()
    {
        var faults = new List<string>();
        foreach (var (name, open) in OpenWindows.Of(_game))
        {
            Open(name, open);
            GoRound(name);
            CloseAll();
        }
        _game.Sail();
        _game.Get<ICharactersController>().KillAllEnemies();
        _game.Get<IBuildingsController>().DestroyAllEnemyBuildings();
        _game.StepUntil(() => _game.Get<IBattleController>().Outcome == BattleOutcome.Won, "the victory");
        Open("victory", _game.Get<UiVictoryViewPresenter>().Open);
        _game.Wait(2);
        Assert.True(_game.Get<UiVictoryView>().Result.largerReward.buttonTickets.IsAvailable);
        GoRound("victory");
        Assert.Empty(faults);

        void GoRound(string name)
        {
            var start = Focused;
            _game.Press(Key.Tab);
            if (Focused == start && SeenIn(_game.Loop.Canvases.FocusHolder!.Object).Any(widget => widget != start))
                faults.Add($"{name}: the first press stays on {start!.Object.Name}");
            // The first press may lead far ahead, to what the window is for.
            List<Widget> round = [Focused!];
            for (_game.Press(Key.Tab); !round.Contains(Focused!); _game.Press(Key.Tab))
                round.Add(Focused!);
            var missed = SeenIn(_game.Loop.Canvases.FocusHolder!.Object).Except(round);
            if (Focused != round[0] || missed.Any())
                faults.Add($"{name}: {string.Join(", ", round.Select(static widget => widget.Object.Name))}, then {Focused!.Object.Name}");
        }
    }

    /// <summary>
    /// Walks through each window, taking another arrow each time it comes to a button, until it has been everywhere but on the close button, which nobody
    /// should press by accident.
    /// </summary>
    [Fact]
    public void ArrowsSkipNoButtonAndReachThemAll()
    {
        var faults = new List<string>();
        foreach (var (name, open) in OpenWindows.Of(_game))
        {
            Open(name, open);
            var window = _game.Loop.Canvases.FocusHolder!.Object;
            var visits = new Dictionary<Widget, int>();
            for (int i = 0; i < 60 || (i < 2000 && SeenIn(window).Any(widget => !visits.ContainsKey(widget))); i++)
            {
                if (Focused is not { } from)
                {
                    _game.Press(Key.Tab);
                    continue;
                }
                int visit = visits[from] = visits.GetValueOrDefault(from) + 1;
                var key = Arrows[visit % Arrows.Length];
                // An arrow leaves a slider at its end.
                if (from is Slider slider && key == Key.Right)
                    slider.Value = slider.Max;
                float nearest = Ahead(window, from, key).DefaultIfEmpty(float.PositiveInfinity).Min();
                var gaps = SeenIn(window).ToDictionary(static widget => widget, widget => Gap(from, widget, key));
                _game.Press(key);
                if (Focused is { IsExit: true } && Focused != from)
                    faults.Add($"{name}: {key} from {from.Object.Name} leads to the close button");
                // A row of tabs is entered at the current one, and left to the first button of its page.
                if (from is not Toggle { Group: not null } && Focused is { } to and not Toggle { Group: not null, IsOn: true } && to != from
                    && gaps.TryGetValue(to, out float gap) && gap > nearest + 1)
                    faults.Add($"{name}: {key} from {from.Object.Name} skips a button before {to.Object.Name}");
                ScrollOn(from, key);
            }
            foreach (var missed in SeenIn(window).Where(widget => !visits.ContainsKey(widget)))
                faults.Add($"{name}: no arrow leads to {missed.Object.Name}");
            CloseAll();
        }
        Assert.Empty(faults.Distinct());
    }

    /// <summary>
    /// A hand points at the third lesson, and the player can pay the others, too. If he presses Tab as soon as the window opens, he may be repeating the keys
    /// that opened it, so that press buys nothing.
    /// </summary>
    [Theory]
    [InlineData(.3f, 2)]
    [InlineData(2, 1)]
    public void TabLeadsToTheLessonAtWhichAHandPointsAndThenRoundTheList(float seconds, int presses)
    {
        using var game = new GameFixture(stage: FirstLesson);
        game.Arrive();
        game.Wait(4);
        var focus = game.Loop.Canvases.Presses.Focus;
        while (focus.Widget != game.Get<UiInventoryButtonView>().button)
            game.Press(Key.Tab);
        game.Press(Key.Enter);
        game.Wait(seconds);
        for (int i = 0; i < presses; i++)
        {
            Assert.False(focus.Widget!.IsCostly);
            game.Press(Key.Tab);
        }
        List<Widget> round = [];
        for (; !round.Contains(focus.Widget!); game.Press(Key.Tab))
            round.Add(focus.Widget!);
        Widget[] lessons = [.. game.Loop.Canvases.FocusHolder!.Object.FindAll<Widget>().Where(widget => widget.IsCostly && round.Contains(widget))];
        Assert.True(lessons[2].IsMain);
        Assert.Equal([lessons[2], lessons[3], lessons[0], lessons[1]], round.Where(static widget => widget.IsCostly));
        Assert.Equal(lessons[2], focus.Widget);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Opens a window for a player who has just walked, and waits until he has seen it.</summary>
    private void Open(string name, Action open)
    {
        _game.Press(Key.W);
        open();
        _game.Wait(1.5f);
        Assert.True(Focused is not null && _game.Loop.Canvases.FocusHolder is not null, $"{name}: nothing has the focus");
    }

    private void CloseAll()
    {
        while (_game.Loop.Canvases.FocusHolder is not null)
        {
            _game.Press(Key.Escape);
            _game.Wait(.7f);
        }
    }

    /// <summary>Goes on pressing the arrow while it only scrolls the list in which the focus is.</summary>
    private void ScrollOn(Widget from, Key key)
    {
        var list = from.Object.Parent?.FindAbove<Scroll>();
        for (float? position = null; Focused == from && list is not null && list.Position != position;)
        {
            position = list.Position;
            _game.Press(key);
        }
    }

    private static IEnumerable<Widget> SeenIn(SceneObject window)
        => window.FindAll<Widget>().Where(static widget => widget is { IsAvailable: true, TakesFocus: true, IsExit: false }
            && widget.Object.Parent?.FindAbove<Scroll>()?.Shows(widget.Rect) != false);

    /// <summary>Returns the distances of all buttons straight ahead, from edge to edge.</summary>
    private IEnumerable<float> Ahead(SceneObject window, Widget from, Key key)
    {
        var aside = Arrows.Where(other => (other is Key.Up or Key.Down) != (key is Key.Up or Key.Down));
        return SeenIn(window).Where(widget => widget != from && Gap(from, widget, key) >= 0 && aside.All(side => Gap(from, widget, side) < 0))
            .Select(widget => Gap(from, widget, key));
    }

    private float Gap(Widget from, Widget to, Key key)
    {
        var (a, b) = (_game.Loop.Canvases.AreaOf(from.Rect), _game.Loop.Canvases.AreaOf(to.Rect));
        return key switch
        {
            Key.Up => b.Min.Y - a.Max.Y,
            Key.Down => a.Min.Y - b.Max.Y,
            Key.Right => b.Min.X - a.Max.X,
            _ => a.Min.X - b.Max.X,
        };
    }
}

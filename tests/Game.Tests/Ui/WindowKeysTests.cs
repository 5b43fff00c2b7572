using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Devices;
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

    /// <summary>The button that the first press activates; empty where everything costs tickets, gems or something rare, so that the player has to choose.</summary>
    private static readonly Dictionary<string, string> FirstPresses = new()
    {
        ["shop"] = "", ["settings"] = "Switch", ["hero"] = "Learn", ["gear"] = "Cell", ["item"] = "Next", ["disassembly"] = "", ["merge"] = "Source", ["reward"] = "Take",
        ["town"] = "UiTownHallUpgradeItem", ["market"] = "Sell", ["sale"] = "Sell", ["purchase"] = "Buy", ["exchange"] = "Exchange", ["recipes"] = "Craft", ["barracks"] = "Upgrade",
        ["map"] = "Attack", ["time"] = "", ["harvest"] = "", ["piles"] = "", ["shortage"] = "", ["gems"] = "Shop", ["day"] = "Day", ["rating"] = "Later", ["help"] = "Ok",
    };

    private Widget? Focused => _game.Loop.Canvases.Presses.Focus.Widget;

    [Fact]
    public void TheFirstPressDoesWhatTheWindowIsFor()
    {
        var pressed = new Dictionary<string, string>();
        foreach (var (name, open) in OpenWindows.Of(_game))
        {
            Open(open);
            pressed[name] = "";
            var buttons = _game.Loop.Canvases.FocusHolder!.Object.FindAll<Widget>();
            using (Disposable.Combine([.. buttons.Select(button => button.Clicked.Subscribe(_ => pressed[name] += button.Object.Name))]))
                _game.Press(Key.Enter);
            // A journey would end the level.
            if (name != "map")
                CloseAll();
            else
                break;
        }
        Assert.Equal(FirstPresses.Where(item => pressed.ContainsKey(item.Key)), pressed);
    }

    /// <summary>Walks through each window, taking another arrow each time it comes to a button, until it must have been everywhere.</summary>
    [Fact]
    public void ArrowsSkipNoButtonAndReachThemAll()
    {
        var faults = new List<string>();
        foreach (var (name, open) in OpenWindows.Of(_game))
        {
            Open(open);
            var window = _game.Loop.Canvases.FocusHolder!.Object;
            var visits = new Dictionary<Widget, int>();
            for (int i = 0; i < 300; i++)
            {
                if (Focused is not { } from)
                {
                    _game.Press(Key.Tab);
                    continue;
                }
                int turn = visits[from] = visits.GetValueOrDefault(from) + 1;
                var key = (Key[])[Key.Down, Key.Right, Key.Up, Key.Left] is var keys ? keys[turn % 4] : default;
                var nearest = Ahead(window, from, key).DefaultIfEmpty(float.PositiveInfinity).Min();
                var before = visits.Keys.Union(SeenIn(window)).ToDictionary(static widget => widget, widget => Gap(from, widget, key));
                _game.Press(key);
                if (Focused is { } to && to != from && before.TryGetValue(to, out float gap) && gap > nearest + 1)
                    faults.Add($"{name}: {key} from {from.Object.Name} skips a button before {to.Object.Name}");
            }
            foreach (var missed in SeenIn(window).Where(widget => !visits.ContainsKey(widget)))
                faults.Add($"{name}: no arrow leads to {missed.Object.Name} at {_game.Loop.Canvases.AreaOf(missed.Rect)}; {string.Join("; ", visits.Select(v => $"{v.Key.Object.Name} {v.Value} {_game.Loop.Canvases.AreaOf(v.Key.Rect)}"))}");
            CloseAll();
        }
        Assert.Empty(faults.Distinct());
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Opens a window for a player who has just walked, and waits until he has seen it.</summary>
    private void Open(Action open)
    {
        _game.Press(Key.W);
        open();
        _game.Wait(1.5f);
    }

    private void CloseAll()
    {
        while (_game.Loop.Canvases.FocusHolder is not null)
        {
            _game.Press(Key.Escape);
            _game.Wait(.7f);
        }
    }

    private static IEnumerable<Widget> SeenIn(Engine.Objects.SceneObject window)
        => window.FindAll<Widget>().Where(static widget => widget is { IsAvailable: true, TakesFocus: true } && widget.Object.Parent?.FindAbove<Scroll>()?.Shows(widget.Rect) != false);

    /// <summary>Returns the distances of all buttons straight ahead, from edge to edge.</summary>
    private IEnumerable<float> Ahead(Engine.Objects.SceneObject window, Widget from, Key key)
        => SeenIn(window).Where(widget => widget != from && Gap(from, widget, key) >= 0 && Gap(from, widget, key is Key.Up or Key.Down ? Key.Left : Key.Up) < 0 && Gap(from, widget, key is Key.Up or Key.Down ? Key.Right : Key.Down) < 0)
            .Select(widget => Gap(from, widget, key));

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

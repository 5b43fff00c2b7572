using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Objects;
using R3;
using Xunit;

namespace Keepshore.Engine.Tests.Canvases;

public sealed class WidgetTests
{
    private readonly Stage _stage = new();
    private readonly List<string> _events = [];

    [Fact]
    public void TabsHaveTheirNewValueBeforeClickedEmits()
    {
        var group = new ToggleGroup();
        var tabs = new List<Toggle>();
        for (int i = 0; i < 2; i++)
        {
            var tab = new Toggle { Group = group };
            string name = "tab" + i;
            tab.Changed.Subscribe(isOn => _events.Add(name + (isOn ? " on" : " off")));
            tab.Clicked.Subscribe(_ => _events.Add($"{name} clicked {tab.IsOn}"));
            _stage.Canvas.Add(Stage.Box(name, i * 100, 0, 100, 100, tab));
            tabs.Add(tab);
        }
        tabs[0].IsOn = true;
        _events.Clear();

        _stage.Click(150, 50);
        _stage.Click(150, 50);

        Assert.Equal(["tab0 off", "tab1 on", "tab1 clicked True", "tab1 clicked True"], _events);
        Assert.Equal(tabs[1], group.Current);
    }

    [Fact]
    public void ASliderFollowsThePointerInWholeNumbersWithinItsRange()
    {
        var slider = new Slider { Min = 0, Max = 10, IsWhole = true };
        var track = _stage.Canvas.Add(Stage.Box("Slider", 100, 100, 1000, 50, slider));
        slider.Bar = track.Add(new SceneObject("Bar", Rect.Filling())).Require<Rect>();
        slider.Changed.Subscribe(value => _events.Add($"{value}"));

        _stage.Mouse(410, 120, true);
        Assert.Equal("100 100 300 50", Stage.PlaceOf(slider.Bar.Object));
        _stage.Mouse(820, 300, true);
        _stage.Mouse(5000, 300, true);
        slider.Max = 4;

        Assert.Equal(["3", "7", "10", "4"], _events);
    }

    [Fact]
    public void AFieldUsesTheKeyboardUntilItIsLeft()
    {
        var label = new Label();
        var field = new Field(label) { MaxLength = 5 };
        _stage.Canvas.Add(Stage.Box("Field", 0, 0, 300, 50, field)).Add(new SceneObject("Label", Rect.Filling(), label));
        _stage.Click(50, 20);

        Type("wood <b>");
        Assert.Equal("wood ", field.Text);
        Tap(Key.Backspace);
        Tap(Key.W);
        Assert.Equal(("wood", "wood|"), (field.Text, label.Text));
        Assert.Equal(Vector2.Zero, _stage.Loop.Input.Stick);
        Tap(Key.Enter);
        Type("x");
        Assert.Equal("wood", label.Text);

        // Keys can start the typing as well.
        Tap(Key.Tab);
        Tap(Key.Enter);
        Type("y");
        Assert.Equal("woody", field.Text);

        void Type(string text)
        {
            _stage.Loop.Input.Frame.Type(text);
            _stage.Loop.Step();
        }
    }

    [Fact]
    public void ADropdownOpensChoosesAndClosesByAPressElsewhere()
    {
        var caption = new Label();
        var list = Stage.Box("List", 0, -300, 200, 300, new Column { Align = new Vector2(0, 1) });
        var dropdown = new Dropdown(caption, list, list, _ => Stage.Box("Row", 0, 0, 200, 100, new Button())) { Options = ["one", "two", "three"] };
        dropdown.Changed.Subscribe(value => _events.Add($"{value}"));
        var box = _stage.Canvas.Add(Stage.Box("Dropdown", 0, 500, 200, 50, dropdown));
        box.Add(new SceneObject("Caption", Rect.Filling(), caption));
        box.Add(list);

        _stage.Click(100, 520);
        Assert.Equal(3, list.Children.Count);
        _stage.Click(100, 350);
        Assert.Equal((false, "two"), (dropdown.IsOpen, caption.Text));
        _stage.Click(100, 520);
        Assert.True(dropdown.IsOpen);
        _stage.Click(1000, 900);
        Assert.False(dropdown.IsOpen);
        _stage.Click(100, 520);
        Tap(Key.Escape);
        Assert.False(dropdown.IsOpen);
        Assert.Equal(["1"], _events);

        _stage.Click(100, 520);
        box.Destroy();
        _stage.Loop.Step();
        Assert.False(_stage.Loop.Canvases.Presses.Back.Go());
    }

    [Fact]
    public void KeysChooseAnOptionOfADropdown()
    {
        var list = Stage.Box("List", 0, -300, 200, 300, new Column { Align = new Vector2(0, 1) });
        var dropdown = new Dropdown(new Label(), list, list, _ => Stage.Box("Row", 0, 0, 200, 100, new Button())) { Options = ["one", "two", "three"] };
        _stage.Canvas.Add(Stage.Box("Dropdown", 0, 500, 200, 50, dropdown)).Add(list);

        foreach (var key in new[] { Key.Tab, Key.Enter, Key.Tab, Key.Tab, Key.Enter })
            Tap(key);
        Assert.Equal((false, 1), (dropdown.IsOpen, dropdown.Value));
    }

    [Fact]
    public void EscapeLeavesTheFrontmostWindowEvenIfAnotherOpenedLater()
    {
        using var menu = _stage.Loop.Canvases.Presses.MenuRequested.Subscribe(_ => _events.Add("menu"));
        var notices = new SceneObject("Notices", new Rect(), new Canvas { Order = 1 });
        _stage.Loop.Scene.Add(notices);
        var behind = _stage.Canvas.Add(Stage.Box("behind", 0, 0, 500, 500));
        var window = _stage.Canvas.Add(Stage.Box("window", 0, 0, 500, 500));
        SceneObject[] opened = [notices.Add(Stage.Box("notice", 0, 0, 500, 500)), window.Add(Stage.Box("list", 0, 0, 100, 100)), window, behind];
        var open = new Dictionary<string, IDisposable>();
        foreach (var item in opened)
        {
            open[item.Name] = _stage.Loop.Canvases.Presses.Back.Add(item, () =>
            {
                _events.Add(item.Name);
                open[item.Name].Dispose();
            });
        }

        // Quick presses close all of them, but open no menu.
        for (int i = 0; i <= opened.Length; i++)
            Tap(Key.Escape);
        Assert.Equal(["notice", "list", "window", "behind"], _events);
        _stage.Loop.Step(30);
        Tap(Key.Escape);

        Assert.Equal(["notice", "list", "window", "behind", "menu"], _events);
    }

    [Fact]
    public void InAWindowTheSteeringKeysMoveTheFocusInsteadOfTheHero()
    {
        _stage.Canvas.Add(MakeButton("outside", 0, 0));
        var window = _stage.AddWindow();
        window.Add(MakeButton("low", 300, 0));
        window.Add(MakeButton("high", 300, 500));
        window.Add(MakeButton("aside", 800, 450));

        foreach (var key in new[] { Key.Enter, Key.Up, Key.Enter, Key.Right, Key.Space })
            Tap(key);
        Assert.Equal(["low", "high", "aside"], _events);
        Assert.Equal(Vector2.Zero, _stage.Loop.Input.Stick);
        _stage.Loop.Canvases.Paint();
        Assert.Same(_stage.Loop.Canvases.Presses.Focus.Ring, _stage.Loop.Canvases.ScreenPaintings[^1].Items[0].Source);

        window.IsActive = false;
        _stage.Loop.Input.Frame.SetKey(Key.Up, true);
        _stage.Loop.Step();
        Assert.Equal(Vector2.UnitY, _stage.Loop.Input.Stick);
    }

    [Theory]
    [InlineData(Key.Right)]
    [InlineData(Key.Tab)]
    public void AKeyThatWasHeldWhenAWindowOpenedDoesNothingInIt(Key key)
    {
        _stage.Loop.Input.Frame.SetKey(key, true);
        _stage.Loop.Step(10);
        _stage.Loop.Canvases.Presses.Focus.WalkOn();
        var window = _stage.AddWindow();
        window.Add(MakeButton("first", 0, 0));
        window.Add(MakeButton("second", 300, 0));
        _stage.Loop.Step(120);
        Assert.Equal("first", Focused);

        _stage.Loop.Input.Frame.SetKey(key, false);
        _stage.Loop.Step();
        Tap(key);
        Assert.Equal("second", Focused);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheFocusBeginsAnewWhenItsButtonDisappears(bool isDestroyed)
    {
        var window = _stage.AddWindow();
        foreach (var (name, y) in ((string, float)[])[("last", 800), ("third", 0), ("first", 400), ("second", 200)])
            window.Add(MakeButton(name, 0, y));
        var first = window.Children[2];
        first.Require<Button>().IsMain = true;
        using var hides = first.Require<Button>().Clicked.Subscribe(_ =>
        {
            if (isDestroyed)
                first.Destroy();
            else
                first.IsActive = false;
        });
        Tap(Key.Enter);
        Tap(Key.Enter);
        Assert.Equal(["first", "last"], _events);
    }

    /// <summary>A player who presses the key again and again, for example for gifts, pays nothing. What costs something he has to choose by an arrow.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheFocusNeverComesByItselfToWhatCostsSomething(bool isPanel)
    {
        Tap(Key.W);
        var window = _stage.AddWindow(new Canvas { HoldsFocus = !isPanel, InvitesFocus = isPanel });
        var improve = window.Add(MakeButton("improve", 0, 0)).Require<Button>();
        improve.IsCostly = improve.IsMain = true;
        window.Add(MakeButton("chest", 300, 0)).Require<Button>().IsCostly = true;
        var close = window.Add(MakeButton("close", 800, 800)).Require<Button>();
        close.IsExit = true;
        var gift = window.Add(MakeButton("gift", 600, 0));
        using var takes = gift.Require<Button>().Clicked.Subscribe(_ => gift.IsActive = false);
        for (int i = 0; i < 4; i++)
        {
            _stage.Loop.Step(60);
            Tap(Key.Enter);
        }
        // A panel beside the hero closes by Escape, or when he walks on.
        Assert.Equal(isPanel ? ["gift"] : ["gift", "close", "close", "close"], _events);
        _events.Clear();
        _stage.Loop.Step(30);
        Tap(isPanel ? Key.Tab : Key.Down);
        Tap(Key.Enter);
        Assert.Single(_events, isPanel ? "improve" : "chest");
    }

    [Fact]
    public void TabVisitsPurchasesLastInAWindow()
    {
        var window = _stage.AddWindow();
        foreach (string name in (string[])["close", "strength", "health", "first tab", "second tab"])
            window.Add(MakeButton(name, 0, 0));
        var buttons = window.Children.Select(static button => button.Require<Button>()).ToList();
        buttons[0].IsExit = buttons[1].IsCostly = buttons[2].IsCostly = buttons[2].IsMain = true;
        var visited = new List<string?>();
        for (int i = 0; i < 5; i++)
        {
            Tap(Key.Tab);
            visited.Add(Focused);
        }
        Assert.Equal(["first tab", "second tab", "close", "health", "strength"], visited);
    }

    /// <summary>What lies right below isn't beside the focused button, although its middle is a little to the left.</summary>
    [Fact]
    public void AnArrowLeadsToTheNeighbourInTheSameRow()
    {
        var window = _stage.AddWindow();
        foreach (var (name, x, y) in ((string, float, float)[])[("right", 500, 500), ("left", 100, 500), ("below", 480, 390)])
            window.Add(MakeButton(name, x, y));
        var visited = new List<string?>();
        foreach (var key in new[] { Key.Tab, Key.Left, Key.Right, Key.Down, Key.Right })
        {
            Tap(key);
            visited.Add(Focused);
        }
        Assert.Equal(["right", "left", "right", "below", "below"], visited);
    }

    [Fact]
    public void TabVisitsThePanelsInTheirOrder()
    {
        foreach (var (name, order) in ((string, int)[])[("settings", 3), ("offer", 2), ("backpack", 1)])
            _stage.Canvas.Add(Stage.Box(name, 0, 0, 100, 100, new Canvas { TabOrder = order })).Add(MakeButton(name, 0, 0));
        var visited = new List<string?>();
        for (int i = 0; i < 3; i++)
        {
            Tap(Key.Tab);
            visited.Add(Focused);
        }
        Assert.Equal(["backpack", "offer", "settings"], visited);
    }

    /// <summary>Once no window is open any more, Tab begins anew, so that the same presses lead to the same button.</summary>
    [Fact]
    public void TheFocusReturnsToTheWindowBehind()
    {
        var windows = new List<SceneObject>();
        foreach (string name in (string[])["behind", "front"])
        {
            windows.Add(_stage.Canvas.Add(Stage.Box(name, 500, 100, 1000, 900, new Canvas { HoldsFocus = true })));
            windows[^1].Add(MakeButton($"{name} 1", 0, 0));
            windows[^1].Add(MakeButton($"{name} 2", 300, 0));
            for (int i = 0; i < 3 && Focused != $"{name} 2"; i++)
                Tap(Key.Tab);
        }
        _stage.Canvas.Add(MakeButton("outside 1", 0, 0));
        _stage.Canvas.Add(MakeButton("outside 2", 0, 300));
        windows[1].IsActive = false;
        _stage.Loop.Step();
        Assert.Equal("behind 2", Focused);
        windows[0].IsActive = false;
        _stage.Loop.Step();
        Assert.Null(Focused);
        Tap(Key.Tab);
        Assert.Equal("outside 1", Focused);
    }

    [Fact]
    public void TheFocusMovesIntoAWindow()
    {
        var window = Stage.Box("Window", 500, 100, 1000, 900, new Canvas { HoldsFocus = true });
        window.IsActive = false;
        window.Add(MakeButton("background", 0, 0, takesFocus: false));
        window.Add(MakeButton("ok", 300, 0));
        _stage.Canvas.Add(MakeButton("first", 0, 0));
        var open = _stage.Canvas.Add(MakeButton("open", 0, 200));
        _stage.Canvas.Add(window);
        using var opens = open.Require<Button>().Clicked.Subscribe(_ => window.IsActive = true);
        using var closes = window.Children[1].Require<Button>().Clicked.Subscribe(_ => window.IsActive = false);

        foreach (var key in new[] { Key.Tab, Key.Tab, Key.Enter, Key.Enter })
            Tap(key);
        // The second of two quick presses isn't meant for the window that has just opened.
        Assert.Equal(["open"], _events);
        _stage.Loop.Step(30);
        Tap(Key.Enter);
        Assert.Equal(["open", "ok"], _events);

        window.IsActive = true;
        _stage.Loop.Step(30);
        Tap(Key.Enter);
        Assert.Equal(["open", "ok", "ok"], _events);

        window.IsActive = true;
        _stage.Canvas.Require<Canvas>().IsVisible = false;
        Tap(Key.Tab);
        Tap(Key.Enter);
        Assert.Equal(3, _events.Count);
        Assert.False(_stage.Loop.Canvases.Presses.Focus.TakesSteering);

        // Walking on removes the focus.
        _stage.Canvas.Require<Canvas>().IsVisible = true;
        window.IsActive = false;
        Tap(Key.Tab);
        Assert.NotNull(_stage.Loop.Canvases.Presses.Focus.Widget);
        Tap(Key.W);
        Tap(Key.Space);
        Assert.Equal(3, _events.Count);
    }

    /// <summary>
    /// The player who closes a window next wants what waits for him outside, not the same window again. Once he has moved the focus himself, it counts.
    /// </summary>
    [Fact]
    public void TheMainButtonComesBeforeTheOneThatOpenedAWindow()
    {
        var window = Stage.Box("Window", 500, 100, 1000, 900, new Canvas { HoldsFocus = true });
        window.IsActive = false;
        window.Add(MakeButton("ok", 300, 0));
        var open = _stage.Canvas.Add(MakeButton("open", 0, 200));
        var collect = _stage.Canvas.Add(MakeButton("collect", 0, 400));
        _stage.Canvas.Add(window);
        using var opens = open.Require<Button>().Clicked.Subscribe(_ => window.IsActive = true);
        using var closes = window.Children[0].Require<Button>().Clicked.Subscribe(_ => window.IsActive = false);
        _stage.Loop.Canvases.Presses.Focus.Main = collect.Require<Button>();

        // The first press only shows the main button to a player who has used no keys yet.
        foreach (var key in new[] { Key.Tab, Key.Tab, Key.Enter, Key.Enter, Key.Enter, Key.Tab, Key.Enter })
        {
            Tap(key);
            _stage.Loop.Step(30);
        }
        Assert.Equal(["open", "ok", "collect", "open"], _events);
    }

    private string? Focused => _stage.Loop.Canvases.Presses.Focus.Widget?.Object.Name;

    private SceneObject MakeButton(string name, float x, float y, bool takesFocus = true)
    {
        var button = new Button { TakesFocus = takesFocus };
        button.Clicked.Subscribe(_ => _events.Add(name));
        return Stage.Box(name, x, y, 100, 100, button);
    }

    private void Tap(Key key)
    {
        _stage.Loop.Input.Frame.SetKey(key, true);
        _stage.Loop.Step();
        _stage.Loop.Input.Frame.SetKey(key, false);
        _stage.Loop.Step();
    }
}

using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Objects;
using R3;
using Xunit;

namespace Keepshore.Engine.Tests.Canvases;

/// <summary>Where keys lead the focus, and what they press.</summary>
public sealed class FocusTests
{
    private readonly Stage _stage = new();
    private readonly List<string> _events = [];

    private string? Focused => _stage.Loop.Canvases.Presses.Focus.Widget?.Object.Name;

    [Fact]
    public void InAWindowTheSteeringKeysMoveTheFocusInsteadOfTheHero()
    {
        _stage.Canvas.Add(MakeButton("outside", 0, 0));
        var window = _stage.AddWindow();
        window.Add(MakeButton("low", 300, 0));
        window.Add(MakeButton("high", 300, 500));
        window.Add(MakeButton("aside", 800, 450));

        foreach (var key in new[] { Key.Enter, Key.Up, Key.Enter, Key.Right, Key.Space })
            _stage.Tap(key);
        Assert.Equal(["low", "high", "aside"], _events);
        Assert.Equal(Vector2.Zero, _stage.Loop.Input.Stick);
        _stage.Loop.Canvases.Paint();
        Assert.Same(_stage.Loop.Canvases.Presses.Focus.Ring, _stage.Loop.Canvases.ScreenPaintings[^1].Items[^1].Source);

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
        _stage.Tap(key);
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
        _stage.Tap(Key.Enter);
        _stage.Tap(Key.Enter);
        Assert.Equal(["first", "last"], _events);
    }

    /// <summary>A player who presses the key again and again, for example for gifts, pays nothing. What costs something he has to choose by an arrow.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheFocusNeverComesByItselfToWhatCostsSomething(bool isPanel)
    {
        _stage.Tap(Key.W);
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
            _stage.Tap(Key.Enter);
        }
        // Beside the hero, the press key has nothing to do with a panel until the player goes there.
        Assert.Equal(isPanel ? [] : ["gift", "close", "close", "close"], _events);
        _events.Clear();
        _stage.Loop.Step(30);
        _stage.Tap(isPanel ? Key.Tab : Key.Down);
        _stage.Tap(Key.Enter);
        Assert.Single(_events, isPanel ? "improve" : "chest");
    }

    /// <summary>
    /// A player who walks in short taps, turns, or sets out as a window opens, goes on for a moment. The key that he still holds then moves nothing either,
    /// even if the buttons appear later.
    /// </summary>
    [Theory]
    [InlineData(Key.D, 1)]
    [InlineData(Key.W, 90)]
    [InlineData(Key.Enter, 1)]
    public void AWalkDoesntMoveTheFocusOfANewWindow(Key before, int steps)
    {
        _stage.Tap(before, steps);
        var window = _stage.Canvas.Add(Stage.Box("Window", 500, 100, 1000, 900, new Canvas { HoldsFocus = true }));
        for (int i = 0; i < 3 && before == Key.D; i++)
        {
            _stage.Tap(Key.D);
            _stage.Loop.Step(15);
        }
        _stage.Loop.Input.Frame.SetKey(Key.D, true);
        _stage.Loop.Step(60);
        window.Add(MakeButton("collect", 0, 0));
        window.Add(MakeButton("more", 300, 0));
        _stage.Loop.Step(60);
        Assert.Equal("collect", Focused);
        _stage.Loop.Input.Frame.SetKey(Key.D, false);
        _stage.Loop.Step();
        _stage.Tap(Key.D);
        Assert.Equal("more", Focused);
    }

    /// <summary>A window can open while the player steers his hero.</summary>
    [Fact]
    public void SteeringKeysDontBeginAtAPurchase()
    {
        var window = _stage.AddWindow();
        window.Add(MakeButton("more", 300, 0)).Require<Button>().IsCostly = true;
        _stage.Tap(Key.D);
        Assert.Null(Focused);
        _stage.Tap(Key.Tab);
        Assert.Equal("more", Focused);
        window.Add(MakeButton("home", 0, 0));
        _stage.Tap(Key.A);
        Assert.Equal("home", Focused);
    }

    /// <summary>Somebody who presses the keys once more that have opened a window doesn't mean to buy. Otherwise each press of Tab moves the focus.</summary>
    [Theory]
    [InlineData(Key.Enter, 1, "collect")]
    [InlineData(Key.Enter, 60, "more")]
    [InlineData(Key.Tab, 1, "more")]
    public void TabReachesAPurchaseUnlessItRepeatsWhatOpenedTheWindow(Key before, int steps, string focused)
    {
        _stage.Tap(before);
        var window = _stage.AddWindow();
        window.Add(MakeButton("collect", 0, 0)).Require<Button>().IsMain = true;
        window.Add(MakeButton("more", 300, 0)).Require<Button>().IsCostly = true;
        _stage.Loop.Step(steps);
        _stage.Tap(Key.Tab);
        Assert.Equal(focused, Focused);
    }

    /// <summary>
    /// What the window is for comes first, although it costs something, and the round goes on from there. The page of the open tab comes before the other
    /// tabs, so that nobody has to pass by them all to read it.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TabVisitsAWindowFromTheOpenTabToTheCloseButton(bool isPanel)
    {
        var (window, group) = (_stage.AddWindow(new Canvas { HoldsFocus = !isPanel, InvitesFocus = isPanel }), new ToggleGroup());
        (string, Widget)[] widgets =
        [
            ("close", new Button { IsExit = true }), ("bag", new Toggle { Group = group }), ("lessons", new Toggle { Group = group, IsOn = true }),
            ("strength", new Button { IsCostly = true }), ("health", new Button { IsCostly = true, IsMain = true }), ("gift", new Button()),
        ];
        foreach (var (name, widget) in widgets)
            window.Add(Stage.Box(name, 0, 0, 100, 100, widget));
        var visited = new List<string?>();
        for (int i = 0; i < 6; i++)
        {
            _stage.Tap(Key.Tab);
            visited.Add(Focused);
        }
        Assert.Equal(["health", "bag", "close", "lessons", "gift", "strength"], visited);
    }

    /// <summary>Somebody who chooses several things from a list presses again and again. The focus stays where it is until there is something better.</summary>
    [Fact]
    public void TheFocusStaysOnWhatWasPressed()
    {
        var window = _stage.AddWindow();
        foreach (string name in (string[])["place", "first", "second"])
            window.Add(MakeButton(name, 0, 0));
        var (place, first, second) = (ButtonAt(0), ButtonAt(1), ButtonAt(2));
        (place.IsInteractable, place.GreysOut, first.IsMain, second.IsMain) = (false, false, true, true);
        using var fillsPlace = first.Clicked.Subscribe(_ => (place.IsInteractable, first.IsMain) = (true, false));
        using var isEnough = second.Clicked.Subscribe(_ => second.IsMain = false);
        for (int i = 0; i < 3; i++)
            _stage.Tap(Key.Enter);
        Assert.Equal(["first", "second", "second"], _events);

        Button ButtonAt(int index) => window.Children[index].Require<Button>();
    }

    /// <summary>Above a list of gifts stands a chest. Once it is open, a bubble with what was in it lies in front of the list.</summary>
    [Fact]
    public void FromAnOpenedChestKeysReachWhatIsScrolledOutOfView()
    {
        var (window, chest, scroll, gift) = AddChestAboveGifts();
        chest.IsMain = true;
        using var opens = chest.Clicked.Subscribe(_ => chest.IsMain = false);
        _stage.Tap(Key.Enter);
        Assert.Same(gift, _stage.Loop.Canvases.Presses.Focus.Widget);
        Assert.True(scroll.Shows(gift.Rect));

        scroll.Position = 1;
        gift.IsInteractable = false;
        window.Add(Stage.Box("Bubble", 0, 0, 1000, 700, new Image()));
        _stage.Tap(Key.Down);
        _stage.Loop.Step(30);
        Assert.True(scroll.Position < 1);
    }

    /// <summary>Otherwise the next press would only show again what was in the chest.</summary>
    [Fact]
    public void AfterAClickAndAKeyTheFocusGoesToWhatIsScrolledOutOfView()
    {
        var (_, chest, scroll, gift) = AddChestAboveGifts();
        chest.Click();
        var contents = _stage.AddWindow();
        using var closes = contents.Add(MakeButton("close", 0, 0)).Require<Button>().Clicked.Subscribe(_ => contents.IsActive = false);
        _stage.Tap(Key.Enter);
        Assert.Same(gift, _stage.Loop.Canvases.Presses.Focus.Widget);
        Assert.True(scroll.Shows(gift.Rect));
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
            _stage.Tap(key);
            visited.Add(Focused);
        }
        Assert.Equal(["right", "left", "right", "below", "below"], visited);
    }

    /// <summary>The button above the list belongs to something else.</summary>
    [Fact]
    public void AnArrowStopsAtTheEndOfARowInAList()
    {
        var (scroll, buttons) = _stage.AddList(new Canvas { HoldsFocus = true });
        scroll.Object.Parent!.Add(MakeButton("above", 1400, 850));
        _stage.Tap(Key.Enter);
        _stage.Tap(Key.Right);
        Assert.Same(buttons[0], _stage.Loop.Canvases.Presses.Focus.Widget);
    }

    [Fact]
    public void TabVisitsThePanelsInTheirOrder()
    {
        foreach (var (name, order) in ((string, int)[])[("settings", 3), ("offer", 2), ("backpack", 1)])
            _stage.Canvas.Add(Stage.Box(name, 0, 0, 100, 100, new Canvas { TabOrder = order })).Add(MakeButton(name, 0, 0));
        var visited = new List<string?>();
        for (int i = 0; i < 3; i++)
        {
            _stage.Tap(Key.Tab);
            visited.Add(Focused);
        }
        Assert.Equal(["backpack", "offer", "settings"], visited);
    }

    [Fact]
    public void TabVisitsSignsFromLeftToRightInWhateverOrderTheyAppear()
    {
        var view = _stage.Loop.Cameras.View;
        foreach (var (name, x) in ((string, float)[])[("right", 3), ("left", -3), ("middle", 0)])
        {
            var sign = new SceneObject("Sign", new Rect { SizeDelta = new Vector2(200) }, new Canvas { IsInWorld = true }) { Layer = view.Layers };
            sign.Transform.LocalScale = new Vector3(.01f);
            sign.Transform.LocalPosition = view.Position + view.Forward * 20 + Vector3.UnitX * x;
            sign.Transform.LocalRotation = view.Rotation;
            sign.Add(MakeButton(name, 0, 0));
            _stage.Loop.Scene.Add(sign);
        }
        var visited = new List<string?>();
        for (int i = 0; i < 3; i++)
        {
            _stage.Tap(Key.Tab);
            visited.Add(Focused);
        }
        Assert.Equal(["left", "middle", "right"], visited);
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
                _stage.Tap(Key.Tab);
        }
        _stage.Canvas.Add(MakeButton("outside 1", 0, 0));
        _stage.Canvas.Add(MakeButton("outside 2", 0, 300));
        windows[1].IsActive = false;
        _stage.Loop.Step();
        Assert.Equal("behind 2", Focused);
        windows[0].IsActive = false;
        _stage.Loop.Step();
        Assert.Null(Focused);
        _stage.Tap(Key.Tab);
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
            _stage.Tap(key);
        // The second of two quick presses isn't meant for the window that has just opened.
        Assert.Equal(["open"], _events);
        _stage.Loop.Step(30);
        _stage.Tap(Key.Enter);
        Assert.Equal(["open", "ok"], _events);

        window.IsActive = true;
        _stage.Loop.Step(30);
        _stage.Tap(Key.Enter);
        Assert.Equal(["open", "ok", "ok"], _events);

        window.IsActive = true;
        _stage.Canvas.Require<Canvas>().IsVisible = false;
        _stage.Tap(Key.Tab);
        _stage.Tap(Key.Enter);
        Assert.Equal(3, _events.Count);
        Assert.False(_stage.Loop.Canvases.Presses.Focus.TakesSteering);

        // Walking on removes the focus.
        _stage.Canvas.Require<Canvas>().IsVisible = true;
        window.IsActive = false;
        _stage.Tap(Key.Tab);
        Assert.NotNull(_stage.Loop.Canvases.Presses.Focus.Widget);
        _stage.Tap(Key.W);
        _stage.Tap(Key.Space);
        Assert.Equal(3, _events.Count);
    }

    /// <summary>A result may appear a while after the press that led to it. The button that opened the window behind it is out of reach until then.</summary>
    [Fact]
    public void APressAsQuickAsAWindowReachesOnlyTheWindowBehindIt()
    {
        _stage.Canvas.Add(MakeButton("gear", 0, 0));
        _stage.Tap(Key.Tab);
        var merge = _stage.AddWindow().Add(MakeButton("merge", 0, 0)).Require<Button>();
        merge.GreysOut = false;
        using var locks = merge.Clicked.Subscribe(_ => merge.IsInteractable = false);
        _stage.Tap(Key.Enter);
        _stage.Loop.Step(60);
        _stage.Canvas.Add(Stage.Box("Result", 500, 100, 1000, 900, new Canvas { HoldsFocus = true })).Add(MakeButton("ok", 0, 0));
        _stage.Tap(Key.Enter);
        Assert.Equal(["merge"], _events);
        _stage.Loop.Step(30);
        _stage.Tap(Key.Enter);
        Assert.Equal(["merge", "ok"], _events);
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
            _stage.Tap(key);
            _stage.Loop.Step(30);
        }
        Assert.Equal(["open", "ok", "collect", "open"], _events);
    }

    /// <summary>A hand points at the backpack, and the reward of a goal waits for the press key.</summary>
    [Fact]
    public void TheFirstTabLeadsWhereAHandPoints()
    {
        foreach (string name in (string[])["collect", "gifts", "backpack", "settings"])
            _stage.Canvas.Add(MakeButton(name, 0, 0));
        var buttons = _stage.Canvas.FindAll<Button>();
        (_stage.Loop.Canvases.Presses.Focus.Main, buttons[2].IsMain) = (buttons[0], true);
        foreach (var key in new[] { Key.Enter, Key.Tab, Key.Enter, Key.Tab, Key.Enter })
        {
            _stage.Tap(key);
            _stage.Loop.Step(30);
        }
        Assert.Equal(["collect", "backpack", "settings"], _events);
    }

    /// <summary>The open tab is usually the right one. If only the close button can be pressed besides the tabs, the focus starts on the first tab.</summary>
    [Theory]
    [InlineData(true, "inside", "inside")]
    [InlineData(false, "tab", "tab")]
    public void TheFocusStartsOnTheFirstButtonBehindTheTabs(bool hasButton, params string[] expected)
    {
        var group = new ToggleGroup();
        var window = _stage.AddWindow();
        (string, Widget)[] widgets =
        [
            ("tab", new Toggle { Group = group }), ("tab", new Toggle { Group = group }), ("inside", new Button { IsInteractable = hasButton }),
            ("close", new Button { IsExit = true }),
        ];
        foreach (var (name, widget) in widgets)
        {
            widget.Clicked.Subscribe(_ => _events.Add(name));
            window.Add(Stage.Box(name, 0, 0, 100, 100, widget));
        }
        _stage.Tap(Key.Enter);
        _stage.Tap(Key.Enter);
        Assert.Equal(expected, _events);
    }

    [Fact]
    public void KeysPassByALockedTab()
    {
        var group = new ToggleGroup();
        var window = _stage.AddWindow();
        foreach (var (name, tab) in ((string, Toggle)[])[("locked", new() { IsInteractable = false }), ("open", new())])
        {
            tab.Group = group;
            tab.Refused.Subscribe(_ => _events.Add($"{name} refused"));
            tab.Clicked.Subscribe(_ => _events.Add(name));
            window.Add(Stage.Box(name, 0, 0, 100, 100, tab));
        }
        // The focus starts on the tab that isn't locked.
        foreach (var key in new[] { Key.Tab, Key.Enter, Key.Tab, Key.Enter })
            _stage.Tap(key);
        Assert.Equal(["open", "open"], _events);
    }

    [Fact]
    public void ThePressKeyReachesAPanelThatLeavesTheHeroHisSteering()
    {
        var panel = _stage.AddWindow(new Canvas { InvitesFocus = true });
        var (trade, skip) = (new Button { IsMain = true, IsInteractable = false, GreysOut = true }, new Button { IsCostly = true });
        trade.Clicked.Subscribe(_ => _events.Add("trade"));
        skip.Clicked.Subscribe(_ => _events.Add("skip"));
        panel.Add(Stage.Box("Trade", 0, 0, 100, 100, trade));
        panel.Add(Stage.Box("Skip", 0, 0, 100, 100, skip));
        _stage.Tap(Key.Enter);
        _stage.Tap(Key.Enter);
        Assert.Empty(_events);
        trade.IsInteractable = true;
        _stage.Tap(Key.Enter);
        Assert.Equal(["trade"], _events);
        Assert.False(_stage.Loop.Canvases.Presses.Focus.TakesSteering);
    }

    /// <summary>Beside a small panel, even a short push lets the hero walk.</summary>
    [Fact]
    public void OnlyTabAndTheDPadChooseAButtonOfAPanelBesideTheHero()
    {
        var panel = _stage.AddWindow(new Canvas { InvitesFocus = true });
        panel.Add(MakeButton("order", 0, 0)).Require<Button>().IsMain = true;
        panel.Add(MakeButton("skip", 300, 0));
        // What waits for a press elsewhere doesn't keep Tab away.
        var reward = _stage.Canvas.Add(MakeButton("reward", 0, 800));
        _stage.Loop.Canvases.Presses.Focus.Main = reward.Require<Button>();
        _stage.Tap(Key.Tab);
        Assert.Equal("order", Focused);
        reward.IsActive = false;
        _stage.Loop.Input.Frame.SetPad(PadButtons.Right);
        _stage.Loop.Step(40);
        _stage.Loop.Input.Frame.SetPad(PadButtons.None);
        Assert.Equal("skip", Focused);
        _stage.Loop.Input.Frame.SetKey(Key.Left, true);
        _stage.Loop.Step();
        Assert.Equal((-Vector2.UnitX, null), (_stage.Loop.Input.Stick, Focused));
        _stage.Loop.Input.Frame.SetKey(Key.Left, false);
        _stage.Loop.Step(2);
        Assert.Equal("order", Focused);
    }

    [Fact]
    public void KeysPressOnlyVisibleButtons()
    {
        var (scroll, buttons) = _stage.AddList(new Canvas { HoldsFocus = true });
        foreach (var (i, button) in buttons.Index())
            button.Clicked.Subscribe(_ => _events.Add($"row {i}"));
        _stage.Tap(Key.Tab);
        scroll.Position = 0;
        _stage.Loop.Canvases.Paint();
        Assert.NotSame(_stage.Loop.Canvases.Presses.Focus.Ring, _stage.Loop.Canvases.ScreenPaintings[^1].Items[^1].Source);
        _stage.Tap(Key.Enter);
        Assert.Empty(_events);
        _stage.Tap(Key.Enter);
        Assert.Equal(["row 0"], _events);

        // A held key repeats, once the player has had time to notice the window. The page and end keys move the focus with the list.
        _events.Clear();
        _stage.Loop.Step(20);
        _stage.Tap(Key.Down, steps: 40);
        _stage.Tap(Key.Enter);
        foreach (var key in new[] { Key.End, Key.PageUp, Key.Home })
        {
            _stage.Tap(key);
            _stage.Tap(Key.Enter);
        }
        Assert.Equal(["row 4", "row 9", "row 4", "row 0"], _events);

        // Keys pressed together with Alt are commands for the window.
        _stage.Loop.Input.Frame.SetKey(Key.Alt, true);
        _stage.Tap(Key.Enter);
        Assert.Equal(4, _events.Count);
    }

    [Fact]
    public void KeysScrollAListWithoutAvailableButtons()
    {
        var (scroll, buttons) = _stage.AddList(new Canvas { HoldsFocus = true });
        foreach (var button in buttons)
            (button.IsInteractable, button.GreysOut) = (false, false);

        _stage.Tap(Key.Down);
        _stage.Loop.Step(60);
        Assert.Equal("900 720 400 100", Stage.PlaceOf(buttons[0].Object));
        _stage.Tap(Key.End);
        Assert.Equal(0, scroll.Position);
    }

    /// <summary>After a purchase, a shop lays its shelves out anew. The next press mustn't scroll to where the player isn't looking.</summary>
    [Fact]
    public void TheFocusBeginsAnewInThePartOfAListThatIsInView()
    {
        var (scroll, _) = _stage.AddList(new Canvas { HoldsFocus = true });
        _stage.Tap(Key.End);
        _stage.Loop.Canvases.Presses.Focus.Widget!.Object.Destroy();
        _stage.Loop.Step();
        Assert.True(scroll.Shows(_stage.Loop.Canvases.Presses.Focus.Widget!.Rect));
    }

    /// <summary>Rows that the player can't afford yet are read like the others, and so is what comes after the last button.</summary>
    [Fact]
    public void ArrowsReachGreyedRowsAndTheEndOfTheList()
    {
        var (scroll, buttons) = _stage.AddList(new Canvas { HoldsFocus = true });
        foreach (var button in buttons[1..7])
            button.IsInteractable = false;
        foreach (var button in buttons[7..])
            button.Object.Destroy();
        scroll.Object.Children[0].Add(Stage.Box("Text", 0, 0, 400, 600));
        _stage.Tap(Key.Enter);
        for (int i = 1; i < 7; i++)
        {
            _stage.Tap(Key.Down);
            Assert.Same(buttons[i], _stage.Loop.Canvases.Presses.Focus.Widget);
            Assert.True(scroll.Shows(buttons[i].Rect));
        }
        for (int i = 0; i < 10; i++)
            _stage.Tap(Key.Down, steps: 20);
        Assert.Equal(0, scroll.Position, 2);
    }

    /// <summary>Adds a window with a chest above a list of gifts. Only the last gift, which is scrolled out of view, can be taken.</summary>
    private (SceneObject Window, Button Chest, Scroll List, Button Gift) AddChestAboveGifts()
    {
        var (window, (scroll, gifts)) = (_stage.AddWindow(), _stage.AddList());
        var chest = window.Add(MakeButton("chest", 100, 800)).Require<Button>();
        window.Add(scroll.Object);
        foreach (var gift in gifts)
            (gift.IsInteractable, gift.GreysOut) = (false, false);
        (gifts[9].IsInteractable, gifts[9].IsMain) = (true, true);
        return (window, chest, scroll, gifts[9]);
    }

    private SceneObject MakeButton(string name, float x, float y, bool takesFocus = true)
    {
        var button = new Button { TakesFocus = takesFocus };
        button.Clicked.Subscribe(_ => _events.Add(name));
        return Stage.Box(name, x, y, 100, 100, button);
    }
}

/*
 * Checks which widget a press, a drag or a key reaches, and when a press is refused because the
 * player can't have meant it. The constructor puts one button on a stage and writes its events to
 * a list, which the tests compare with what they expect. Mouse, Click and Drag of the stage set
 * the pointer and take a step per change, so time passes only by steps, 60 to a second. Many tests
 * therefore depend on the exact number of steps between two presses. Lists, signs in the world and
 * steering by the stick share the same pointer and are tested against the button as well.
 */
using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Input;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;
using R3;
using Xunit;

namespace Keepshore.Engine.Tests.Canvases;

public sealed class PressTests
{
    private readonly Stage _stage = new();
    private readonly List<string> _events = [];
    private readonly Button _button = new();

    public PressTests()
    {
        // The button covers 100 to 300 by 100 to 200, so the presses at (200, 150) hit its centre.
        _stage.Canvas.Add(Stage.Box("Button", 100, 100, 200, 100, _button, new Image()));
        _button.Pressed.Subscribe(_ => _events.Add("pressed"));
        _button.Released.Subscribe(_ => _events.Add("released"));
        _button.Clicked.Subscribe(_ => _events.Add("clicked"));
    }

    /// <summary>
    /// A case has a name, a change made before the press, the expected events, and whether the
    /// press shows the joystick instead. A press can reach neither: a locked button or a cover
    /// swallows it without an event.
    /// </summary>
    public static TheoryData<string, Action<PressTests>, string, bool> Cases => new()
    {
        { "available", _ => { }, "pressed released clicked", false },
        { "locked", test => test._button.IsInteractable = false, "", false },
        { "switched off", test => test._button.IsEnabled = false, "", false },
        { "in a locked group", test => test._button.Object.Add(new Group { IsInteractable = false }), "", false },
        { "in a group that lets presses through", test => test._button.Object.Add(new Group { StopsPresses = false }), "", true },
        { "on an invisible canvas", test => test._stage.Canvas.Require<Canvas>().IsVisible = false, "", true },
        { "below a later sibling", test => test._stage.Canvas.Add(Stage.Box("Cover", 0, 0, 500, 500, new Image())), "", false },

        {
            "below a text, which stops no presses", test => test._stage.Canvas.Add(Stage.Box("Text", 0, 0, 500, 500, new Label("text"))),
            "pressed released clicked", false
        },

        {
            "behind a canvas of a higher order",
            test => test._stage.Loop.Scene.Add(new SceneObject("Front", new Rect(), new Canvas { Order = 1 }, new Image())), "", false
        },

        {
            "in front of a canvas of a lower order",
            test => test._stage.Loop.Scene.Add(new SceneObject("Back", new Rect(), new Canvas { Order = -1 }, new Image())), "pressed released clicked", false
        },
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void AClickReachesTheFrontmostWidgetOrTheStick(string name, Action<PressTests> prepare, string expected, bool reachesStick)
    {
        prepare(this);

        _stage.Mouse(200, 150, true);
        // Read between press and release, while the pointer is still down.
        bool isSteering = _stage.Loop.Input.Joystick.IsShown;
        _stage.Mouse(200, 150, false);

        // The name is part of both tuples so that a failure shows which case it was.
        Assert.Equal((name, expected, reachesStick), (name, string.Join(' ', _events), isSteering));
    }

    [Fact]
    public void APressThatLeavesTheButtonIsReleasedWithoutAClick()
    {
        _stage.Mouse(200, 150, true);
        _stage.Mouse(800, 800, true);
        _stage.Mouse(800, 800, false);

        Assert.Equal(["pressed", "released"], _events);
    }

    [Fact]
    public void ATapBetweenTwoStepsStillClicks()
    {
        // Both changes arrive before any step, which Mouse can't do because it steps after each.
        // The frame must keep the press although the pointer is already up again.
        _stage.Loop.Input.Frame.SetPointer(0, new Vector2(200, 150), true);
        _stage.Loop.Input.Frame.SetPointer(0, new Vector2(200, 150), false);
        _stage.Loop.Step(2);

        Assert.Equal(["pressed", "released", "clicked"], _events);
    }

    /// <summary>
    /// The pauses give 2, 15, 15 and 36 steps. At 15 steps, a press 5 units away still counts as
    /// the second half of a double click and is dropped. One 100 units away is a press of its own,
    /// but the window is too new for it, so it goes to the old button, whose right edge is at 300.
    /// </summary>
    [Theory]
    [InlineData(.04f, 0, "")]
    [InlineData(.25f, 5, "")]
    [InlineData(.25f, 100, "pressed released clicked")]
    [InlineData(.6f, 0, "inside")]
    public void ADoubleClickPressesNothingInTheWindowThatItOpened(float pause, float moved, string expected)
    {
        var inside = new Button();
        inside.Clicked.Subscribe(_ => _events.Add("inside"));
        var window = _stage.Canvas.Add(Stage.Box("Window", 0, 0, 900, 900, new Canvas { HoldsFocus = true }, new Image()));
        window.Add(Stage.Box("Inside", 0, 0, 900, 900, inside));
        window.IsActive = false;
        _button.Clicked.Subscribe(_ => window.IsActive = true);

        _stage.Click(200, 150);
        // Forgets the click that opened the window, so that the list holds what the second click
        // did.
        _events.Clear();
        _stage.Loop.Step((int)(pause * 60));
        _stage.Click(200 + moved, 150);

        Assert.Equal(expected, string.Join(' ', _events));
    }

    /// <summary>
    /// A good at the market opens a window, and a lesson that was claimed offers the next one. In both cases, a price comes to where the player has pressed.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void FurtherQuickPressesSpendNothingEither(bool opensWindow)
    {
        var buy = new Button { IsCostly = true };
        buy.Clicked.Subscribe(_ => _events.Add("bought"));
        var window = _stage.Canvas.Add(Stage.Box("Window", 0, 0, 900, 900, new Canvas { HoldsFocus = true }, new Image()));
        window.Add(Stage.Box("Buy", 0, 0, 900, 900, buy));
        // In the second case, the button lies in the window itself, as a later sibling in front of
        // "Buy", and uncovers it when it hides.
        if (!opensWindow)
            window.Add(_button.Object);
        window.IsActive = !opensWindow;
        _button.Clicked.Subscribe(_ => (_button.Object.IsActive, window.IsActive) = (false, true));
        // Half a second passes, so the window of the second case no longer counts as new when the
        // first click comes.
        _stage.Loop.Step(30);
        // The clicks start 17 steps apart, about .28 s. The first one hides the button and
        // uncovers "Buy"; the seven that follow must do nothing, so "clicked" stays the last
        // event.
        for (int i = 0; i < 8; i++)
        {
            _stage.Click(200, 150);
            _stage.Loop.Step(15);
        }
        Assert.Equal("clicked", _events[^1]);
        // Together with the 15 steps at the end of the loop, this makes 30 steps without a press,
        // after which "Buy" can be clicked.
        _stage.Loop.Step(15);
        _stage.Click(200, 150);
        Assert.Equal("bought", _events[^1]);
    }

    /// <summary>The player can't have seen the window yet, wherever it is.</summary>
    [Theory]
    [InlineData("window before the press")]
    [InlineData("window during the press")]
    [InlineData("key")]
    public void APressBelongsToWhatWasThereBeforeAWindow(string order)
    {
        // This button writes no events, so Enter in the "key" case passes only if Tab has focused
        // the first button.
        _stage.Canvas.Add(Stage.Box("Map", 500, 100, 200, 100, new Button()));
        if (order == "key")
            _stage.Tap(Key.Tab);
        // The pointer stays down while the window is added. The Click below then merely continues
        // this press and releases it.
        if (order == "window during the press")
            _stage.Mouse(200, 150, true);
        var inside = new Button();
        inside.Clicked.Subscribe(_ => _events.Add("inside"));
        var window = Stage.Box("Window", 0, 0, 900, 900, new Canvas { HoldsFocus = true }, new Image());
        window.Add(Stage.Box("Inside", 0, 0, 900, 900, inside));
        _stage.Canvas.Add(window);
        // A tenth of a second is too short for the window to take the press; after 30 steps more
        // it does.
        _stage.Loop.Step(6);
        if (order == "key")
            _stage.Tap(Key.Enter);
        else
            _stage.Click(200, 150);
        Assert.Equal("clicked", _events[^1]);
        _stage.Loop.Step(30);
        _stage.Click(200, 150);
        Assert.Equal("inside", _events[^1]);
    }

    /// <summary>Somebody who presses without looking spends once, and somebody who looks buys several things in a row.</summary>
    [Theory]
    [InlineData(true, true, .15f, 0, 1)]
    [InlineData(true, true, .25f, 0, 5)]
    [InlineData(true, false, .15f, 0, 1)]
    [InlineData(true, false, .15f, 30, 1)]
    [InlineData(true, false, .25f, 0, 5)]
    [InlineData(false, true, .25f, 0, 1)]
    [InlineData(false, true, .5f, 0, 5)]
    [InlineData(false, false, .25f, 30, 1)]
    [InlineData(false, false, .5f, 0, 5)]
    public void QuickPressesSpendOnlyOnce(bool isInWindow, bool usesKeys, float pause, float jitter, int expected)
    {
        const int Presses = 5;
        int refused = 0;
        _button.IsCostly = true;
        _button.Refused.Subscribe(_ => refused++);
        if (isInWindow)
        {
            // Moving the button into this window leaves it in the same place on the screen, as the
            // window's corner is at (0, 0).
            _stage.Canvas.Add(Stage.Box("Window", 0, 0, 900, 900, new Canvas { HoldsFocus = true })).Add(_button.Object);
            _stage.Loop.Step(30);
        }
        // He has moved the focus there himself.
        if (usesKeys)
            _stage.Tap(Key.Tab);
        for (int i = 0; i < Presses; i++)
        {
            if (usesKeys)
                _stage.Tap(Key.Enter);
            else
                _stage.Click(200 + i % 2 * jitter, 150);
            _stage.Loop.Step((int)(pause * 60));
        }
        // Each press must be either clicked or refused, so the two counts add up to 5.
        Assert.Equal((expected, Presses - expected), (_events.Count(static name => name == "clicked"), refused));
    }

    /// <summary>
    /// At 10 pictures a second, two presses .15 s apart may be reported .2 s apart. Somebody who buys several levels in a row presses four times a second.
    /// </summary>
    /// <param name="steps">Steps per picture.</param>
    /// <param name="pictures">Pictures from one press to the next.</param>
    [Theory]
    [InlineData(false, 6, 2, 1)]
    [InlineData(true, 6, 2, 1)]
    [InlineData(false, 6, 3, 5)]
    [InlineData(false, 3, 5, 5)]
    [InlineData(true, 3, 5, 5)]
    [InlineData(false, 2, 7, 5)]
    public void QuickPressesSpendOnlyOnceOnASlowMachineToo(bool usesKeys, int steps, int pictures, int expected)
    {
        _button.IsCostly = true;
        // The window starts at (500, 100), so the button now covers 600 to 800 by 200 to 300, with
        // its centre at (700, 250).
        _stage.AddWindow().Add(_button.Object);
        if (usesKeys)
            _stage.Tap(Key.Tab);
        // The steps are taken by hand here, so the frame has to be told how long a picture lasts.
        _stage.Loop.Input.Frame.Interval = steps * Clock.StepLength;
        for (int i = 0; i < 5; i++)
        {
            if (usesKeys)
                _stage.Tap(Key.Enter);
            else
                _stage.Click(700, 250);
            // A click has already taken two steps, so one press follows another after exactly
            // steps × pictures. With 6 × 2 = 12 steps, or .2 s, only one press spends. With 3 × 5
            // = 15 steps at shorter pictures, all five do.
            _stage.Loop.Step(steps * pictures - 2);
        }
        Assert.Equal(expected, _events.Count(static name => name == "clicked"));
    }

    /// <summary>
    /// On a slow machine, the pointer is up again and far away when it is read next. If it stood still before, the player has clicked and then gone on.
    /// </summary>
    /// <param name="pictures">Pictures for which the mouse button is down.</param>
    /// <param name="slip">Distance by which the mouse has already moved in the last of them.</param>
    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(2, 0, 1)]
    [InlineData(2, 5, 0)]
    public void AQuickDragOfAListBuysNothing(int pictures, float slip, int expected)
    {
        const int Steps = 6;
        // The first button of the list covers 900 to 1300 by 600 to 700, so (1000, 650) is on it.
        var (_, buttons) = _stage.AddList();
        int bought = 0;
        buttons[0].IsCostly = true;
        buttons[0].Clicked.Subscribe(_ => bought++);
        _stage.Loop.Input.Frame.Interval = Steps * Clock.StepLength;
        _stage.Mouse(1000, 650, true);
        // The two calls of Mouse with the button down take a step each, so the pointer is down for
        // exactly the given number of pictures.
        _stage.Loop.Step(Steps * pictures - 2);
        _stage.Mouse(1000, 650 + slip, true);
        // The release is read 150 units away. After one picture, nothing shows that the pointer
        // stood still, so nothing is bought. After two without a slip it counts as a click, and a
        // slip of 5 makes it a drag.
        _stage.Mouse(1000, 800, false);
        Assert.Equal(expected, bought);
        _stage.Loop.Step(30);
        // The list must be back at rest with the same button under the pointer, so an ordinary
        // click buys one more.
        _stage.Click(1000, 650);
        Assert.Equal(expected + 1, bought);
    }

    [Fact]
    public void ADragThatStartsOnAButtonScrollsItsList()
    {
        var (scroll, buttons) = _stage.AddList();
        int clicks = 0;
        buttons[0].Clicked.Subscribe(_ => clicks++);
        Assert.Equal(1, scroll.Position);

        _stage.Drag(new Vector2(1000, 650), new Vector2(1000, 750));
        _stage.Mouse(1000, 750, true);
        // The content is twice as high as the list's 500 units, so the whole way is 500 units. A
        // drag of 100 moves the position by about .2, from 1 to .8.
        Assert.InRange(scroll.Position, .7f, .9f);
        _stage.Mouse(1000, 750, false);
        Assert.Equal(0, clicks);

        // Waits until the list has come to rest, or its own movement would spoil the comparison
        // below.
        _stage.Loop.Step(300);
        float rest = scroll.Position;
        // 5 units are too short for a drag, so the list must not move at all.
        _stage.Drag(new Vector2(1000, 650), new Vector2(1000, 655));
        _stage.Mouse(1000, 655, false);
        Assert.Equal(rest, scroll.Position);
        // Position 1 is the top, which brings the first button back under the pointer.
        scroll.Position = 1;
        _stage.Click(1000, 650);
        Assert.Equal(1, clicks);
    }

    /// <summary>The content then moves the other way, and farther.</summary>
    [Fact]
    public void ADragOnTheBarOfAListMovesTheBar()
    {
        var (scroll, _) = _stage.AddList();
        var bar = scroll.Bar = Rect.Filling();
        // The track is 12 units wide at the right edge, from 1288 to 1300, so the drag at x = 1290
        // grabs the bar and not the content.
        var track = new Rect { AnchorMin = Vector2.UnitX, AnchorMax = Vector2.One, Pivot = new(1, .5f), SizeDelta = new(12, -100) };
        scroll.Object.Add(new SceneObject("Track", track)).Add(new SceneObject("Bar", bar));
        _stage.Loop.Step();
        // The track is 400 units high, and the bar half as high, so its way is 200 units long.
        _stage.Drag(new Vector2(1290, 600), new Vector2(1290, 500));
        // 100 of the 200 units are half the way: 1 - .5 = .5. The position must still be the same
        // a second after the release, so the bar isn't thrown as the content is.
        Assert.Equal(.5f, scroll.Position, .01f);
        _stage.Mouse(1290, 500, false);
        _stage.Loop.Step(60);
        Assert.Equal(.5f, scroll.Position, .01f);
    }

    /// <summary>A quick hand moves a long way between two steps.</summary>
    [Fact]
    public void AListFollowsThePointerFromTheStartOfTheDrag()
    {
        var (_, buttons) = _stage.AddList();
        // With one step, the pointer is pressed at 300 and is at 500 the next time. The button
        // goes from 600 to 800, the full 200 units, so the distance that makes a press a drag
        // isn't lost.
        _stage.Drag(new Vector2(1000, 300), new Vector2(1000, 500), steps: 1);
        _stage.Loop.Step();
        Assert.Equal("900 800 400 100", Stage.PlaceOf(buttons[0].Object));
    }

    [Fact]
    public void AListKeepsMovingStopsAtItsEndsAndFollowsTheWheel()
    {
        var (scroll, buttons) = _stage.AddList();
        _stage.Drag(new Vector2(1000, 500), new Vector2(1000, 560), steps: 3);
        _stage.Mouse(1000, 560, false);
        float thrown = scroll.Position;
        _stage.Loop.Step(5);
        // The pointer was released while it moved, so the list goes on towards its end, where the
        // position is 0.
        Assert.True(scroll.Position < thrown);

        // A throw of 400 units the other way would carry the list past its top. It must stop
        // exactly where it started, with the first button at 600.
        _stage.Drag(new Vector2(1000, 500), new Vector2(1000, 100));
        _stage.Mouse(1000, 100, false);
        _stage.Loop.Step(120);
        Assert.Equal("900 600 400 100", Stage.PlaceOf(buttons[0].Object));

        _stage.Loop.Input.Frame.TurnWheel(new Vector2(0, -1));
        // The pointer has to be over the list for the wheel to turn it. One notch moves the
        // content by 120 units, from 600 to 720, within the second that follows.
        _stage.Mouse(1000, 500, false);
        _stage.Loop.Step(60);
        Assert.Equal("900 720 400 100", Stage.PlaceOf(buttons[0].Object));

        scroll.Position = scroll.PositionOf(buttons[5].Rect);
        // PositionOf puts the item in the middle: the list shows 200 to 700, whose middle is 450,
        // and the button lies from 400 to 500.
        Assert.Equal("900 400 400 100", Stage.PlaceOf(buttons[5].Object));

        // It starts again at the top when it is shown the next time.
        scroll.Object.IsActive = false;
        scroll.Object.IsActive = true;
        _stage.Loop.Step();
        Assert.Equal(1, scroll.Position);

        // Unless the window shows a certain item at once.
        scroll.Object.IsActive = false;
        scroll.Object.IsActive = true;
        // Called after the list is shown but before the next step, so Reveal must win over the
        // return to the top.
        scroll.Reveal(buttons[9].Rect);
        _stage.Loop.Step();
        Assert.True(scroll.Shows(buttons[9].Rect));
    }

    /// <summary>Otherwise a player who stops the shop's list would buy what happens to lie there.</summary>
    [Fact]
    public void APressThatStopsAListPressesNothingInIt()
    {
        var (scroll, buttons) = _stage.AddList();
        int clicks = 0;
        buttons.ForEach(button => button.Clicked.Subscribe(_ => clicks++));
        _stage.Drag(new Vector2(1000, 300), new Vector2(1000, 500), steps: 3);
        _stage.Mouse(1000, 500, false);
        // The list is still rolling after these three steps, so the click below meets a moving
        // list.
        _stage.Loop.Step(3);
        _stage.Click(1000, 350);
        float stopped = scroll.Position;
        // A position between the ends shows that the press stopped the list and not one of its
        // ends.
        Assert.InRange(stopped, .1f, .9f);
        _stage.Loop.Step(30);
        Assert.Equal((0, stopped), (clicks, scroll.Position));
        _stage.Click(1000, 350);
        Assert.Equal(1, clicks);
    }

    /// <summary>A panel beside which the hero is steered must not catch the finger that steers him.</summary>
    [Theory]
    [InlineData(20, "")]
    [InlineData(300, "steers")]
    public void ADragThatLeavesAButtonOfAPanelSteers(float distance, string expected)
    {
        var panel = _stage.Canvas.Add(Stage.Box("Panel", 500, 0, 900, 400, new Canvas { InvitesFocus = true }, new Image()));
        panel.Add(Stage.Box("Trade", 0, 0, 200, 100, new Button()));
        _stage.Loop.Step(30);
        // The button reaches from 500 to 700. A move to 620 stays on it, and one to 900 leaves it
        // but is still on the panel.
        _stage.Drag(new Vector2(600, 50), new Vector2(600 + distance, 50));
        Assert.Equal(expected, _stage.Loop.Input.Stick.X > 0 ? "steers" : "");
        _stage.Mouse(600 + distance, 50, false);
        // The paper between the buttons steers at once.
        _stage.Drag(new Vector2(900, 300), new Vector2(960, 300));
        Assert.True(_stage.Loop.Input.Stick.X > 0);
    }

    [Fact]
    public void SignsArePressedOnlyFromTheFrontAndADragOnOneSteers()
    {
        var view = _stage.Loop.Cameras.View;
        _stage.Loop.Step();
        // Both signs lie on the line of sight, so they cover each other at the centre of the
        // screen. The farther one is added first, so neither order nor chance makes the nearer one
        // win.
        var far = AddSign(view.Position + view.Forward * 20);
        var near = AddSign(view.Position + view.Forward * 10);
        var centre = _stage.Loop.Screen.Size / 2;
        int clicks = 0;
        near.Clicked.Subscribe(_ => clicks++);
        // The nearer sign counts ones and the farther one hundreds, so the sum shows which was
        // pressed: 101 is one click on each.
        far.Clicked.Subscribe(_ => clicks += 100);

        _stage.Click(centre.X, centre.Y);
        Assert.Equal(1, clicks);
        // The sign is scaled by .01, so 500 units are 5 in the world, enough to clear the centre
        // for the sign behind.
        near.Transform.LocalPosition += Vector3.UnitX * 500;
        _stage.Click(centre.X, centre.Y);
        Assert.Equal(101, clicks);
        // A canvas without a widget lets presses through to those behind it.
        near.Object.Parent!.Add(new SceneObject("Price", Rect.Filling(), new Image()));
        near.Transform.LocalPosition -= Vector3.UnitX * 500;
        near.Object.IsActive = false;
        var area = _stage.Loop.Canvases.AreaOf(far.Rect);
        Assert.True(area.Contains(centre) && Vector2.Distance(area.Centre, centre) < 1 && area.Size.X is > 50 and < 500, $"{area}");
        _stage.Click(centre.X, centre.Y);
        Assert.Equal(201, clicks);
        // A drag that starts on a canvas in the world steers.
        _stage.Drag(centre, centre + Vector2.UnitX * Joystick.Radius);
        Assert.Equal(Vector2.UnitX, _stage.Loop.Input.Stick);
        // The pointer is released over the sign where it was pressed, yet a drag that has steered
        // must not click it.
        _stage.Mouse(centre.X, centre.Y, false);
        Assert.Equal(201, clicks);
        // The first Tab focuses the button on the screen, the second Tab the one in the world.
        foreach (var key in new[] { Key.Tab, Key.Tab, Key.Enter })
            _stage.Tap(key);
        Assert.Equal(301, clicks);
        // A ring round an invisible button would look like a mistake.
        Assert.True(HasRing());
        var fading = new Group { Alpha = 0 };
        far.Object.Parent!.Add(fading);
        Assert.False(HasRing());
        fading.Alpha = 1;
        // Turned by half a circle, the sign shows its back, and the click goes nowhere.
        far.Object.Parent!.Transform.Rotation *= Transform.RotationOf(new Vector3(0, 180, 0));
        _stage.Click(centre.X, centre.Y);
        Assert.Equal(301, clicks);

        bool HasRing()
        {
            _stage.Loop.Canvases.Paint();
            // The ring is drawn over everything else, so it is the last item of the last painting.
            // Painting first is needed for the items to show the latest change.
            return _stage.Loop.Canvases.ScreenPaintings[^1].Items[^1].Source == _stage.Loop.Canvases.Presses.Focus.Ring;
        }

        Button AddSign(Vector3 place)
        {
            var button = new Button();
            // The layer must be one that the view shows. With the scale below, 200 units become a
            // sign 2 units wide.
            var sign = new SceneObject("Sign", new Rect { SizeDelta = new Vector2(200) }, new Canvas { IsInWorld = true }) { Layer = view.Layers };
            sign.Transform.LocalScale = new Vector3(.01f);
            sign.Transform.LocalPosition = place;
            sign.Transform.LocalRotation = view.Rotation;
            sign.Add(new SceneObject("Button", Rect.Filling(), button));
            _stage.Loop.Scene.Add(sign);
            return button;
        }
    }

    [Fact]
    public void AreaOfReturnsTheAreaOfARectOnTheScreen()
    {
        _stage.Loop.Step();

        Assert.Equal(new Area(new Vector2(100), new Vector2(300, 200)), _stage.Loop.Canvases.AreaOf(_button.Rect));
    }
}

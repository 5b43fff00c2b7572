/*
 * Checks toggles, sliders, fields, dropdowns and the Escape key by playing a user on a stage: the
 * tests click, type and tap keys, and then compare the widgets' values and the events they have
 * written to a list. Each click, mouse change or typed text needs a step of the loop before a
 * widget reacts to it, and the stage's methods and the local Type take that step. Values set by
 * code, such as a slider's new maximum, take effect at once.
 */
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
            // Declared inside the loop so that each pair of handlers keeps its own name.
            string name = "tab" + i;
            tab.Changed.Subscribe(isOn => _events.Add(name + (isOn ? " on" : " off")));
            tab.Clicked.Subscribe(_ => _events.Add($"{name} clicked {tab.IsOn}"));
            _stage.Canvas.Add(Stage.Box(name, i * 100, 0, 100, 100, tab));
            tabs.Add(tab);
        }
        tabs[0].IsOn = true;
        // Switching the first tab on has written events too, which aren't part of the test.
        _events.Clear();

        _stage.Click(150, 50);
        _stage.Click(150, 50);

        // The old tab goes off before the new one goes on, and the click comes last. A second
        // click on the tab that is on changes nothing but is still reported.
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
        // 410 is 310 units into a track of 1000, which gives 3.1 and is rounded to 3. The bar
        // follows the rounded value, so it is 300 wide and not 310.
        Assert.Equal("100 100 300 50", Stage.PlaceOf(slider.Bar.Object));
        // The pointer has left the slider upwards, but the press began there, so it still counts:
        // 7.2 becomes 7. Further right, the value stops at 10.
        _stage.Mouse(820, 300, true);
        _stage.Mouse(5000, 300, true);
        // The value of 10 no longer fits, so it falls to 4 and is reported without any move of the
        // pointer.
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
        // The text is cut at five characters, and the space is the fifth.
        Assert.Equal("wood ", field.Text);
        _stage.Tap(Key.Backspace);
        _stage.Tap(Key.W);
        // The W key adds no letter, as text comes through Type. The label shows a cursor that the
        // field's text doesn't contain.
        Assert.Equal(("wood", "wood|"), (field.Text, label.Text));
        Assert.Equal(Vector2.Zero, _stage.Loop.Input.Stick);
        _stage.Tap(Key.Enter);
        Type("x");
        // Enter has ended the typing, so the "x" is lost and the cursor is gone.
        Assert.Equal("wood", label.Text);

        // Keys can start the typing as well.
        _stage.Tap(Key.Tab);
        _stage.Tap(Key.Enter);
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
        // The list hangs below its dropdown and covers 200 to 500 on the screen. Its three rows of
        // 100 are stacked from the top, so a click at 350 hits the second.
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
        _stage.Tap(Key.Escape);
        Assert.False(dropdown.IsOpen);
        // One choice gives one event, although the list was opened three times. Closing it without
        // a choice reports nothing.
        Assert.Equal(["1"], _events);

        _stage.Click(100, 520);
        // The dropdown is destroyed while it is open. Its entry for going back must vanish with
        // it, or Escape would act on a dead object.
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

        // Tab and Enter open the list, the next two Tabs go to its first and second row, and Enter
        // chooses the second, whose index is 1.
        foreach (var key in new[] { Key.Tab, Key.Enter, Key.Tab, Key.Tab, Key.Enter })
            _stage.Tap(key);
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
        // Listed from front to back, which is also the order of registration. Closing the latest
        // first would therefore start with "behind" and fail.
        SceneObject[] opened = [notices.Add(Stage.Box("notice", 0, 0, 500, 500)), window.Add(Stage.Box("list", 0, 0, 100, 100)), window, behind];
        // An action has to dispose its own entry, which Add returns only after the action is made,
        // so it looks the entry up by name when it runs.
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
            _stage.Tap(Key.Escape);
        // There is one tap more than there are entries. The last one finds nothing to close, but
        // comes too soon after the others to ask for the menu.
        Assert.Equal(["notice", "list", "window", "behind"], _events);
        // After half a second of rest, Escape counts as a new wish and opens the menu.
        _stage.Loop.Step(30);
        _stage.Tap(Key.Escape);

        Assert.Equal(["notice", "list", "window", "behind", "menu"], _events);
    }
}

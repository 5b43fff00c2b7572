/*
 * Builds the debug console: a dark root with a grid of tabs, and one scrolled page for each entry
 * of DebugPanels.All. MakePage calls the entry's function with a Sheet, through which the panel
 * asks for its controls without knowing their looks. The sheet puts successive controls side by
 * side on one line until Line, List or Part ends it. MakePanel and MakeLabel are public, so that
 * other debug windows can look the same.
 */
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Debug;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Content.Windows;

/// <summary>The look of the debug console. It is plain and dark, to distinguish it from the game, and leaves half of the world visible.</summary>
public static class DebugWindow
{
    private const float Width = 900, LineHeight = 62, Gap = 10, Margin = 20;

    public static readonly RoundedBox Ground = Flat(0x1D232A, 6);

    /// <summary>
    /// Face is for what can be pressed, Chosen for a toggle that is on and the bar of a slider, and
    /// Hollow for what takes a value.
    /// </summary>
    private static readonly RoundedBox Face = Flat(0x3B4856, 4), Chosen = Flat(0x2F7FBF, 4), Hollow = Flat(0x11151A, 4);

    public static readonly Template<UiDebugConsoleView> Template = new(nameof(UiDebugConsoleView), Make);

    private static UiDebugConsoleView Make()
    {
        var console = new SceneObject("", Rect.Filling());
        var root = console.Add(new SceneObject("Root", Rect.At(0, .5f, Width, 960, new(Margin, 0)), new Canvas { HoldsFocus = true }, new Image(Ground)));
        // Six columns need 6 * 121 + 5 * 10 = 776 of the 780 units. Two rows take 118 of the 130
        // units, so there is room for 12 tabs; a third row would reach into the pages.
        var tabs = root.Add(new SceneObject("Tabs", Rect.At(0, 1, 780, 130, new(Margin, -Margin)),
            new Grid { CellSize = new(121, 54), Spacing = new(Gap), Align = new(0, 1), Limit = GridLimit.Columns, LimitCount = 6 }));
        var close = MakeButton("Close", MakeLabel("×"));
        // The button has no width of its own, only a share of a row, so it needs this row of one
        // item to fill the corner.
        root.Add(new SceneObject("Corner", Rect.At(1, 1, 54, 54, new(-Margin, -Margin)), new Row { StretchesItems = true })).Add(close.Object);
        // All the tabs share one group, because their pages lie in the same place.
        var group = new ToggleGroup();
        foreach (var (caption, make) in DebugPanels.All)
            tabs.Add(MakeTab(caption, group, MakePage(root, make)));
        return console.Add(new UiDebugConsoleView { root = root, buttonClose = close, toggleGroup = tabs });
    }

    private static SceneObject MakeTab(string caption, ToggleGroup group, UiView panel)
    {
        // The rect is left empty, since the grid gives the tabs their size.
        var toggle = MakeToggle(caption, new Rect());
        toggle.Group = group;
        toggle.Object.Add(new ToggleState(toggle) { View = panel });
        return toggle.Object;
    }

    private static Toggle MakeToggle(string caption, Rect rect)
    {
        var toggle = new Toggle();
        var face = new SceneObject($"[DebugConsole] Toggle - {caption}", rect, toggle, new Image(Face));
        // Is added before the caption, so that the highlight lies under the text.
        toggle.ShownWhileOn = face.Add(new SceneObject("On", Rect.Filling(), new Image(Chosen) { StopsPresses = false }));
        face.Add(new SceneObject("Caption", Rect.Filling(6, 4, 6, 4), MakeLabel(caption)));
        return toggle;
    }

    private static UiDebugPanel MakePage(SceneObject root, Func<IDebugSheet, UiDebugPanel> make)
        => MakePanel(root, Rect.Filling(Margin, 130 + Margin * 2, Margin, Margin), Width - Margin * 2, make);

    /// <summary>Adds a panel that can be scrolled.</summary>
    /// <param name="width">Width of its controls, in units of the canvas.</param>
    public static T MakePanel<T>(SceneObject root, Rect place, float width, Func<IDebugSheet, T> make) where T : UiDebugPanel
    {
        // Hangs from the top without a fixed height, so it grows with the controls. The scroll and
        // the panel get the same rect: what the scroll moves is the column itself.
        var content = Rect.Band(1, height: null);
        var page = root.Add(new SceneObject("Page", place, new Image(Ground), new Mask(), new Scroll(content)));
        var panel = page.Add(new SceneObject("Panel", content, new Column { Spacing = Gap, StretchesItems = true }));
        // The view goes on the page and not on the column inside it, so that it stands for the
        // whole page, with ground and mask, when a tab switches it.
        return page.Add(make(new Sheet(panel, width)));
    }

    private static Button MakeButton(string name, Label caption)
    {
        var button = new Button();
        new SceneObject($"[DebugConsole] Button - {name}", LinePart(), button, new Image(Face))
            .Add(new SceneObject("Caption", Rect.Filling(12, 4, 12, 4), caption));
        return button;
    }

    /// <summary>
    /// Gives a control no width but an equal share of what is left on its line. Three buttons on a
    /// line of 860 units get (860 - 20) / 3 = 280 each; beside an icon of 62, a text gets 860 - 62
    /// - 10 = 788.
    /// </summary>
    private static Rect LinePart() => new() { SizeDelta = new(0, LineHeight), Share = 1 };

    public static Label MakeLabel(string text = "") => new(text, 28) { Tint = 0xE8EDF2, Wraps = false };

    private static RoundedBox Flat(Colour colour, float rounding) => new() { Top = colour, Bottom = colour, Rounding = rounding, Shine = 0 };

    /// <summary>
    /// Lays out the controls of one panel from top to bottom. The width must be that of the panel,
    /// because List computes its cells from it.
    /// </summary>
    private sealed class Sheet(SceneObject panel, float width) : IDebugSheet
    {
        /// <summary>
        /// The line that takes the next control, or null if that control has to start a new one.
        /// </summary>
        private SceneObject? _line;

        /// <summary>
        /// Only forgets the current line. The next one is made when a control is added, so repeated
        /// calls leave no empty lines.
        /// </summary>
        public IDebugSheet Line()
        {
            _line = null;
            return this;
        }

        /// <summary>
        /// The name goes into the name of the scene object, and the caption stands in for it if
        /// there is none.
        /// </summary>
        public Button Button(string caption, string? name)
        {
            var button = MakeButton(name ?? caption, MakeLabel(caption));
            Add(button.Object);
            return button;
        }

        public Toggle Toggle(string caption)
        {
            var toggle = MakeToggle(caption, LinePart());
            Add(toggle.Object);
            return toggle;
        }

        public Label Text() => Add(new SceneObject("Text", LinePart())).Add(MakeLabel().ToTheLeft());

        public Image Icon() => Add(new SceneObject("Icon", Rect.Sized(LineHeight, LineHeight))).Add(Icons.Of(null));

        public Field Field(string hint)
        {
            // The hint and the typed text lie in the same place and differ in tint, so the text
            // appears where the hint was.
            var (text, grey) = (MakeLabel().ToTheLeft(), MakeLabel(hint).ToTheLeft());
            grey.Tint = 0x7A8794;
            var field = new Field(text) { Hint = grey };
            var face = Add(new SceneObject("Field", LinePart(), field, new Image(Hollow)));
            face.Add(new SceneObject("Hint", Rect.Filling(14, 4, 14, 4), grey));
            face.Add(new SceneObject("Text", Rect.Filling(14, 4, 14, 4), text));
            return field;
        }

        public Dropdown Dropdown()
        {
            var caption = MakeLabel().ToTheLeft();
            var list = new SceneObject("Options", new Rect { FitsHeight = true }, new Column { StretchesItems = true, Spacing = 2 });
            var dropdown = new Dropdown(caption, list, list, static option => MakeButton(option, MakeLabel(option)).Object);
            // Fits its height, unlike the other controls, so that the open list pushes the lines
            // below it down and doesn't cover them.
            var parts = Add(new SceneObject("Dropdown", new Rect { SizeDelta = default, Share = 1, FitsHeight = true }, dropdown,
                new Column { StretchesItems = true, Spacing = 2 }));
            var face = parts.Add(new SceneObject("Face", Rect.Sized(0, LineHeight), new Image(Hollow)));
            face.Add(new SceneObject("Caption", Rect.Filling(14, 4, 40, 4), caption));
            face.Add(new SceneObject("More", Rect.At(1, .5f, 36, LineHeight), MakeLabel("…")));
            parts.Add(list);
            return dropdown;
        }

        public Slider Slider(float max)
        {
            // Both anchors are at the left edge, so the bar has no width until the slider moves
            // it.
            var bar = new Rect { AnchorMin = default, AnchorMax = new(0, 1), SizeDelta = default };
            var slider = new Slider { Max = max };
            Add(new SceneObject("Slider", LinePart(), slider, new Image(Hollow))).Add(new SceneObject("Bar", bar, new Image(Chosen) { StopsPresses = false }));
            slider.Bar = bar;
            return slider;
        }

        public UiDebugList List(int columns)
        {
            // Makes the cells and the gaps between them fill the width exactly: with 3 columns and
            // a width of 860, a cell is 870 / 3 - 10 = 280, and 3 * 280 + 2 * 10 = 860. There must
            // be at least one column.
            float cell = (width + Gap) / columns - Gap;
            var list = Below(new SceneObject("List", new Rect { FitsHeight = true },
                new Grid { CellSize = new(cell, LineHeight), Spacing = new(Gap), Align = new(0, 1) }));
            return list.Add(new UiDebugList(list, new Template<UiDebugListItem>(nameof(UiDebugListItem), MakeItem)));

            static UiDebugListItem MakeItem()
            {
                var (icon, caption) = (Icons.Of(null), MakeLabel().ToTheLeft());
                var button = new Button();
                var item = new SceneObject("", new Rect(), button, new Image(Face), new Row { Spacing = Gap, Padding = new Edges(12, 4) });
                item.Add(new SceneObject("Icon", Rect.Sized(50, 50), icon));
                item.Add(new SceneObject("Caption", LinePart(), caption));
                return item.Add(new UiDebugListItem { button = button, icon = icon, caption = caption });
            }
        }

        /// <summary>
        /// Gives the nested view a sheet of its own, with the same width but its own current line,
        /// so the lines of the two sheets never mix.
        /// </summary>
        public TView Part<TView>(Func<IDebugSheet, TView> makeView) where TView : UiView
        {
            var part = Below(new SceneObject("Part", new Rect { FitsHeight = true }, new Column { Spacing = Gap, StretchesItems = true }));
            return part.Add(makeView(new Sheet(part, width)));
        }

        private SceneObject Add(SceneObject control)
        {
            _line ??= panel.Add(new SceneObject("Line", new Rect { FitsHeight = true }, new Row { Spacing = Gap, Align = new(0, 1) }));
            return _line.Add(control);
        }

        /// <summary>
        /// Ends the current line first. Otherwise the next control would join the line above this
        /// part instead of following it.
        /// </summary>
        private SceneObject Below(SceneObject part)
        {
            _line = null;
            return panel.Add(part);
        }
    }
}

using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Debug;

/// <summary>Lays out the controls of a debug panel. They stand side by side and share the width until a new line begins.</summary>
public interface IDebugSheet
{
    /// <summary>Begins a new line, and returns the sheet itself.</summary>
    IDebugSheet Line();

    /// <param name="name">Name by which scripts find the button; by default its caption.</param>
    Button Button(string caption, string? name = null);

    Toggle Toggle(string caption);

    Label Text();

    Image Icon();

    /// <param name="hint">Visible while the field is empty.</param>
    Field Field(string hint = "");

    /// <summary>Adds a list that opens downwards and moves the controls below it.</summary>
    Dropdown Dropdown();

    /// <summary>Adds a slider from 0 to a maximum.</summary>
    Slider Slider(float max);

    /// <summary>Adds a list of buttons below all previous controls.</summary>
    UiDebugList List(int columns = 3);

    /// <summary>Adds a view with its own sheet below all previous controls.</summary>
    TView Part<TView>(Func<IDebugSheet, TView> makeView) where TView : UiView;
}

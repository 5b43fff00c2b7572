using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Debug;

/// <summary>
/// Lays out a panel of the debug console, which only says what it holds. Controls stand side by side and share the width until a new
/// line begins.
/// </summary>
public interface IDebugSheet
{
    /// <returns>Itself.</returns>
    IDebugSheet Line();

    /// <param name="name">Under which scripts find it, if not under its caption.</param>
    Button Button(string caption, string? name = null);

    Toggle Toggle(string caption);

    Label Text(string text = "");

    Image Icon();

    /// <param name="hint">Seen while nothing is typed.</param>
    Field Field(string hint = "");

    /// <summary>Opens below itself and moves down what follows.</summary>
    Dropdown Dropdown();

    /// <summary>From 0 on.</summary>
    Slider Slider(float max);

    /// <summary>A list to press on, below all that came before.</summary>
    UiDebugList List(int columns = 3);

    /// <summary>A view with a sheet of its own, below all that came before.</summary>
    TView Part<TView>(Func<IDebugSheet, TView> makeView) where TView : UiView;
}

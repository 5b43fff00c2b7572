using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Debug;

/// <summary>
/// Lays out a panel of the debug console, which only says what it holds. Controls stand side by side and share the width until a new
/// line begins.
/// </summary>
public interface IDebugSheet
{
    /// <returns>Itself.</returns>
    IDebugSheet Line();

    Button Button(string caption);

    Toggle Toggle(string caption);

    Label Text(string text = "");

    Image Icon();

    Field Field();

    /// <summary>A list to choose from, below all that came before.</summary>
    /// <param name="makeItem">Makes an entry of what it is seen by.</param>
    UiCollection<TItem> List<TItem>(Func<Button, Image, Label, TItem> makeItem) where TItem : UiView;

    /// <summary>A view with a sheet of its own, below all that came before.</summary>
    TView Part<TView>(Func<IDebugSheet, TView> makeView) where TView : UiView;
}

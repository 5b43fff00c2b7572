/*
 * Turns a sequence of names into buttons: filling clears the collection, then adds one item per
 * name whose click passes that name to the callback.
 */
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Debug;

/// <summary>A list of buttons with names.</summary>
public sealed class UiDebugList(SceneObject root, Template<UiDebugListItem> template) : UiCollection<UiDebugListItem>(root, template)
{
    /// <summary>Replaces the contents of the list.</summary>
    public void Fill(IEnumerable<string> names, Action<string> press, Func<string, Picture?>? iconOf = null)
    {
        Clear();
        foreach (string name in names)
        {
            var item = AddItem();
            item.caption.Text = name;
            item.icon.Picture = iconOf?.Invoke(name);
            // Without iconOf the icon object is hidden. With it the object stays active, even for
            // a name whose picture is null.
            item.icon.Object.IsActive = iconOf is not null;
            item.button.Clicked.Subscribe(_ => press(name)).TiedTo(ItemsCompositeDisposable);
        }
    }
}

public sealed class UiDebugListItem : UiView
{
    public required Button button;
    public required Image icon;
    public required Label caption;
}

using Keepshore.Engine.Canvases;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Collects the labels of one view whose words follow the player's language.</summary>
public sealed class Captions
{
    private readonly List<LocalizationItem> _items = [];

    public IReadOnlyList<LocalizationItem> Items => _items;

    /// <summary>Until a language is known the label shows its key.</summary>
    public Label Of(string key, Label label)
    {
        label.Text = key;
        _items.Add(new LocalizationItem(label, key));
        return label;
    }
}

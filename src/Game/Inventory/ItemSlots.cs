using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Inventory;

/// <summary>An item in the frame of its rarity, with its amount or level.</summary>
public class UiInventoryCellSlot : UiView
{
    private GameConfig _config = null!;
    private ILocalizationProvider _words = null!;
    private Log _log = null!;

    public required Image icon { get; init; }
    public required Label amount { get; init; }
    public required Image rarityRoot { get; init; }

    /// <summary>The frames of all rarities, the most common first.</summary>
    public required IReadOnlyList<Picture> Frames { get; init; }

    public string Id { get; set; } = "";
    public string Guid { get; set; } = "";

    public void Construct(GameConfig config, ILocalizationProvider words, Log log) => (_config, _words, _log) = (config, words, log);

    /// <param name="number">The amount or level as text; empty to show neither.</param>
    public void ShowItem(string id, string number)
    {
        var item = _config.GetItemsTableData().Catalogue.Row(id);
        Id = id;
        amount.Text = number;
        icon.Picture = _config.GetIconItems(item?.Icon ?? "");
        int rank = _config.GetRarityIndex(item?.Rarity ?? "");
        rarityRoot.Picture = rank < 0 ? null : Frames[rank];
        if (rank < 0)
            _log.Error($"[UiInventoryCell] error not found view for rarity = {item?.Rarity}");
    }

    /// <summary>Shows a single item with its level in place of the amount.</summary>
    public void ShowItem(string id, int level) => ShowItem(id, $"{_words.Get("general_lvl")} {level}");
}

/// <summary>An item that the player can choose, with its badges.</summary>
public sealed class UiInventoryCell : UiInventoryCellSlot
{
    public required Button buttonSelect { get; init; }

    /// <summary>Shown while the item is chosen for a merge.</summary>
    public required SceneObject mergeSelected { get; init; }

    /// <summary>Shown when the item can't be merged with the chosen one.</summary>
    public required SceneObject mergeUnable { get; init; }

    /// <summary>Shown if the item can't be merged into a better one, until the first item is chosen.</summary>
    public required SceneObject maxStateRoot { get; init; }

    public required AttentionState attentionState { get; init; }
}

/// <summary>A place in a list, which keeps its size while its content is hidden.</summary>
public abstract class SlotView : UiView
{
    /// <summary>Shows a star on the content.</summary>
    public required UiHelper fxShow { get; init; }

    /// <summary>Shows or hides the content; the place itself stays.</summary>
    public void ShowItem(bool value)
    {
        foreach (var child in Object.Children)
            child.IsActive = value;
    }

    public void PlayFxShow() => fxShow.Activate();
}

/// <summary>A place for an item.</summary>
public sealed class SlotItemView : SlotView
{
    public required UiInventoryCellSlot uiInventoryCell { get; init; }
}

/// <summary>A place for an amount of a currency.</summary>
public sealed class SlotItemCurrencyView : SlotView
{
    public required UiCurrencyViewBase currencyView { get; init; }
}

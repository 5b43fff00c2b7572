using Keepshore.Engine.Canvases;
using R3;

namespace Keepshore.Game.Economy.Purse;

/// <summary>The purse that the player always sees.</summary>
public interface IUiPlayerResourcesViewPresenter
{
    /// <summary>Tells the id of a currency of which the player has some for the first time.</summary>
    Observable<string> OnHasSetValueNotZero { get; }

    Rect CollectPointRectTransform { get; }

    void ShowPanel();

    void HidePanel();

    /// <summary>The counters by the ids of their currencies.</summary>
    IReadOnlyDictionary<string, UiResourceItemView> GetResourceItems();
}

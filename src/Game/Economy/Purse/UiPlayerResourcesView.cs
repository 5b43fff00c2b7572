using Keepshore.Engine.Canvases;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Economy.Purse;

/// <summary>The player's purse at the edge of the screen.</summary>
public sealed class UiPlayerResourcesView : UiView
{
    /// <summary>Where pieces and rewards fly.</summary>
    public required Rect CollectPoint;

    /// <summary>What is not important gets a counter only when it changes, and at most so many are shown; 0 shows all.</summary>
    public int LastResourcesCount;
    public required CollectionResourceItem collectionResourceItems;
    public required CollectionResourceItem collectionImportantResourceItems;

    /// <summary>The sign to which pieces of a currency fly, or the purse as a whole. A counter that was never needed before appears for them.</summary>
    public Rect ReceiveAt(string currencyId)
        => Find(collectionImportantResourceItems, currencyId) ?? Find(collectionResourceItems, currencyId) ?? CollectPoint;

    private static Rect? Find(CollectionResourceItem items, string currencyId)
    {
        foreach (var item in items.GetItems())
        {
            if (item.CurrencyId != currencyId)
                continue;
            item.Object.IsActive = items.CollectionRoot.IsActive = true;
            return item.imageIcon.Object.Get<Rect>();
        }
        return null;
    }
}

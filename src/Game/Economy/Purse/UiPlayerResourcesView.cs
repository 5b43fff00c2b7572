using Keepshore.Engine.Canvases;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Economy.Purse;

/// <summary>The player's purse at the edge of the screen.</summary>
public sealed class UiPlayerResourcesView : UiView
{
    /// <summary>Where pieces and rewards fly.</summary>
    public required Rect CollectPoint;
    public required CollectionResourceItem collectionResourceItems;
    public required CollectionResourceItem collectionImportantResourceItems;

    /// <summary>The sign of a currency where it is seen, else the purse as a whole.</summary>
    public Rect GetCollectPoint(string currencyId)
        => Find(collectionImportantResourceItems, currencyId) ?? Find(collectionResourceItems, currencyId) ?? CollectPoint;

    private static Rect? Find(CollectionResourceItem items, string currencyId)
    {
        foreach (var item in items.GetItems())
        {
            if (item.CurrencyId == currencyId && item.Object.IsActiveInScene)
                return item.imageIcon.Object.Get<Rect>();
        }
        return null;
    }
}

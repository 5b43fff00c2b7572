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
}

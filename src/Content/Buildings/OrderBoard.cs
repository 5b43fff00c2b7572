using Keepshore.Content.Models.Props;
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Display;
using Keepshore.Game.Goods.Orders;

namespace Keepshore.Content.Buildings;

/// <summary>The board of orders beside the trade tent. It appears and disappears with its zone.</summary>
public static class OrderBoard
{
    public static OcMarketOrders Make(SceneObject tent)
    {
        // The camera looks down more steeply than usual, because the orders cover the lower part of the screen.
        var camera = new VirtualCamera { Offset = Viewpoint.NormalOffset * .8f, Angles = Viewpoint.NormalAngles + new Vector3(5, 0, 0) };
        tent.Add(new SceneObject("Orders camera", camera) { IsActive = false });
        var zone = Spots.Add(tent, "Orders", new(4.6f, 2.8f), SymbolBook.Orders);
        var board = zone.Object.Add(new SceneObject("Board", new Model(Yard.NoticeBoard) { CastsShadow = true }).At(0, 0, Spots.Size / 2 + .2f));
        var ready = WorldSigns.AtBuilding("Ready", 110, 110, 2.5f);
        ready.Add(new SceneObject("Tick", Rect.Filling(), Icons.Of(SymbolBook.Tick)));
        board.Add(ready);
        return new OcMarketOrders { ActivateTriggerZone = zone, VirtualCamera = camera, HasResourcesSign = ready };
    }
}

using Keepshore.Engine.Input;
using Keepshore.Game.Characters;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Goods.Orders;

/// <summary>Shows the trade tent and the hero while the orders are open. Arrows and rising amounts are hidden meanwhile.</summary>
public sealed class BoardCamera(ICharactersController characters, IDynamicCanvasProvider indicators, Control control)
{
    private const int Priority = 50;

    /// <summary>Emits whether something else has taken the camera, at each change of control.</summary>
    public Observable<bool> OnTaken => control.Changed.Select(static taken => taken.HasFlag(Controls.Camera));

    public void Open(OcMarketOrders board, ISceneItem tent)
    {
        var camera = board.VirtualCamera;
        camera.Priority = Priority;
        if (characters.PlayerMain is { } hero)
            camera.Follow(tent.Object, hero.Object);
        camera.Object.IsActive = true;
        indicators.Canvas.IsVisible = false;
    }

    public void Close(OcMarketOrders board)
    {
        board.VirtualCamera.Object.IsActive = false;
        indicators.Canvas.IsVisible = true;
    }
}

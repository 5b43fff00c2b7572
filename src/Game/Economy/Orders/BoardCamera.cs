using Keepshore.Engine.Cameras;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Ui;
using R3;

namespace Keepshore.Game.Economy.Orders;

/// <summary>Shows the trade tent and the hero while the orders are open. The signs in the world are hidden meanwhile.</summary>
public sealed class BoardCamera(ICharactersController characters, IDynamicCanvasProvider signs, Control control)
{
    private const int Priority = 50;

    /// <summary>Emits whether the camera shows something else.</summary>
    public Observable<bool> OnTaken => control.Changed.Select(static taken => taken.HasFlag(Controls.Camera));

    public void Open(OcMarketOrders board, ISceneItem tent)
    {
        var camera = board.VirtualCamera;
        camera.Priority = Priority;
        if (characters.PlayerMain is { } hero)
            camera.Follow(tent.Object, hero.Object);
        camera.Object.IsActive = true;
        signs.Canvas.IsVisible = false;
    }

    public void Close(OcMarketOrders board)
    {
        board.VirtualCamera.Object.IsActive = false;
        signs.Canvas.IsVisible = true;
    }
}

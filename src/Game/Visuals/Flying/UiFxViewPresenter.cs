using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Flights;
using Keepshore.Game.Economy;
using Keepshore.Game.Economy.Purse;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Visuals.Flying;

/// <summary>Shows what the player gets and gives as icons that fly over all windows.</summary>
public sealed class UiFxViewPresenter(UiPlayerResourcesView purse, CameraSystem cameras) : UiPresenter<UiFxView>
{
    /// <inheritdoc cref="UiFxView.CollectAdvanceAnimation"/>
    public Flight ShowCollectAdvanceAnimation(long amount, Picture? icon, Rect source, Rect target, Action? complete = null, Action? flyComplete = null)
        => View.CollectAdvanceAnimation(amount, icon, source, target, complete, flyComplete);

    /// <summary>Into the player's purse.</summary>
    public Flight ShowCollectAdvanceAnimation(long amount, CurrencyData currency, Rect source, Action? complete = null, Action? flyComplete = null)
        => View.CollectAdvanceAnimation(amount, currency.icon, source, purse.ReceiveAt(currency.Id), complete, flyComplete);

    /// <summary>From a point of the world into the player's purse.</summary>
    public Flight ShowCollectSimpleAnimation(long amount, CurrencyData currency, Vector3 position)
        => View.CollectSimpleAnimation(amount, currency.icon, ToScreen(position), purse.ReceiveAt(currency.Id));

    /// <summary>Away from a point of the world.</summary>
    public Flight ShowSpendingAnimation(long amount, CurrencyData currency, Vector3 position) => View.SpendingAnimation(amount, currency.icon, ToScreen(position));

    private Vector3 ToScreen(Vector3 position) => new(cameras.View.ToScreen(position).Place, 0);
}

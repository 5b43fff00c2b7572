using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Buildings;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Ecs;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Analytics;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>
/// Updates the signs over the ballistas. A run is the hero's turn at one. While no run is free of charge, the signs show the time until the next free
/// one, and the price of a run until then.
/// </summary>
public sealed class BallistaExecuteSystem(
    IBuildingsProvider buildings, BallistaCooldowns cooldowns, Claims claims, IAdController adverts, Clock clock) : IUpdateSystem
{
    private readonly Group<GameEntity> _group = buildings.GetBallista();

    /// <summary>Whether the advert that the sign offers has been reported to the analytics, since the latest run or cooldown began.</summary>
    private bool _hasSendCustomCtr;

    public void Update()
    {
        if (!clock.Every(8))
            return;
        foreach (var entity in _group)
        {
            var ballista = entity.Ballista.Data;
            if (ballista.CanvasInfo.Object.IsActiveInScene)
                Show(ballista.CanvasInfo, cooldowns.GetLeft(ballista));
            else
                _hasSendCustomCtr = false;
        }
    }

    private void Show(UiCanvasMachineView sign, TimeSpan left)
    {
        sign.rewardedRoot.IsActive = left > TimeSpan.Zero;
        if (!sign.rewardedRoot.IsActive)
        {
            _hasSendCustomCtr = false;
            return;
        }
        sign.payment.Show(claims, BallistaAddedReactiveSystem.AdPlacement);
        sign.ShowTime((int)Math.Ceiling(left.TotalSeconds));
        if (claims.HasTickets || _hasSendCustomCtr)
            return;
        _hasSendCustomCtr = true;
        adverts.IncrementAdShowCount(BallistaAddedReactiveSystem.AdPlacement);
        claims.Report(BallistaAddedReactiveSystem.AdPlacement, EUiOfferAction.show);
    }
}

/// <summary>The sign over a ballista.</summary>
public sealed class UiCanvasMachineView : Component
{
    private int _seconds;

    /// <summary>Visible while a run has a price.</summary>
    public required SceneObject rewardedRoot { get; init; }

    public required UiPaymentView payment { get; init; }

    public required Label textCooldown { get; init; }

    public void ShowTime(int seconds)
    {
        if (_seconds == seconds)
            return;
        _seconds = seconds;
        textCooldown.Text = TimeUtils.ToHmsString((long)seconds);
    }
}

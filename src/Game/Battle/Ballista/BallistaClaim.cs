using Keepshore.Game.Monetization.Adverts;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>
/// Lets the hero man a ballista by standing on its mark until that is full. A run is free once per cooldown; in between it costs a ticket or an advert.
/// </summary>
public sealed class BallistaClaim(StandingClaims standing, BallistaRun run, BallistaCooldowns cooldowns, BallistaAim aim)
{
    /// <summary>Time before the next free run in which the ballista takes no ticket.</summary>
    private static readonly TimeSpan FreeRunIsNear = TimeSpan.FromSeconds(20);

    public void Offer(OcBallista ballista) => standing.Offer(
        ballista.ActivateTriggerZone, BallistaAddedReactiveSystem.AdPlacement, () => ManPaid(ballista),
        free: () => cooldowns.GetLeft(ballista) == TimeSpan.Zero ? () => ManFree(ballista) : null,
        isWorthIt: () => cooldowns.GetLeft(ballista) > FreeRunIsNear && aim.HasTarget(ballista));

    private void ManFree(OcBallista ballista)
    {
        if (run.Begin(ballista, unused: () => cooldowns.End(ballista)))
            cooldowns.Begin(ballista);
    }

    /// <summary>If the ballista can no longer be manned after the advert, the next run is free, since the player has paid for one.</summary>
    private void ManPaid(OcBallista ballista)
    {
        if (!run.Begin(ballista, unused: () => cooldowns.End(ballista)))
            cooldowns.End(ballista);
    }
}

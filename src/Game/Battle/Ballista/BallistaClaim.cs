using Keepshore.Game.Construction.Zones;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>
/// Lets the hero man a ballista by standing on its mark until that is full. A run is free once per cooldown, which begins with it. In between, a run costs
/// a ticket or an advert.
/// </summary>
public sealed class BallistaClaim(StandingClaims standing, BallistaRun run, BallistaCooldowns cooldowns)
{
    public void Offer(OcBallista ballista) => standing.Offer(
        ballista.ActivateTriggerZone, BallistaAddedReactiveSystem.AdPlacement, () => run.Begin(ballista),
        isFree: () => cooldowns.GetLeft(ballista) == TimeSpan.Zero, giveFree: () =>
        {
            run.Begin(ballista);
            cooldowns.Begin(ballista);
        });
}

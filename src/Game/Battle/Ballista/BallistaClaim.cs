using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Monetization.Adverts;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>
/// Lets the hero man a ballista by standing on its mark until that is full. A run is free once per cooldown; in between it costs a ticket or an advert.
/// It counts as used with the first shot: if it ends before, a free run stays free, and the player gets his ticket back, also for an advert.
/// </summary>
public sealed class BallistaClaim(StandingClaims standing, BallistaRun run, BallistaCooldowns cooldowns, ICurrencyController purse)
{
    private readonly Prepayment _payment = Prepayment.OfTicket(purse);

    public void Offer(OcBallista ballista) => standing.Offer(
        ballista.ActivateTriggerZone, BallistaAddedReactiveSystem.AdPlacement, () => ManPaid(ballista),
        isFree: () => cooldowns.GetLeft(ballista) == TimeSpan.Zero, giveFree: () => ManFree(ballista));

    private void ManFree(OcBallista ballista) => run.Begin(ballista, used: () => cooldowns.Begin(ballista), unused: static () => { });

    /// <summary>
    /// The battle may end during the advert or before the first shot. By the next one, a run may be free anyway, so the player gets a ticket instead.
    /// </summary>
    private void ManPaid(OcBallista ballista)
    {
        _payment.Unused = 1;
        if (!run.Begin(ballista, used: () => _payment.Unused = 0, unused: _payment.Refund))
            _payment.Refund();
    }
}

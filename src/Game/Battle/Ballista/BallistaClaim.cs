using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>
/// Lets the hero man a ballista by standing on its mark until that is full. A run is free once per cooldown; in between the sign offers one for a ticket
/// or an advert. It counts as used with the first shot: if it ends before, a free run stays free, and the player gets his ticket back, also for an
/// advert.
/// </summary>
public sealed class BallistaClaim(
    StandingClaims standing, BallistaRun run, BallistaAim aim, BallistaCooldowns cooldowns, ICurrencyController purse, ILocalizationProvider words,
    UiHintsViewPresenter? hints = null)
{
    /// <summary>Time before the next free run in which the ballista takes no ticket.</summary>
    private static readonly TimeSpan FreeRunIsNear = TimeSpan.FromSeconds(20);

    /// <summary>Time for which the hint is shown that no enemy is in range, in seconds.</summary>
    private const float HintTime = 4;

    private readonly Prepayment _payment = Prepayment.OfTicket(purse);

    public void Offer(OcBallista ballista)
    {
        standing.Offer(
            ballista.ActivateTriggerZone, ballista.CanvasInfo.accept, BallistaAddedReactiveSystem.AdPlacement, () => ManPaid(ballista),
            isFree: () => cooldowns.GetLeft(ballista) == TimeSpan.Zero && aim.HasTarget(ballista), giveFree: () => ManFree(ballista),
            isWorthIt: () => cooldowns.GetLeft(ballista) > FreeRunIsNear && aim.HasTarget(ballista));
        ballista.ActivateTriggerZone.OnActivate.Where(_ => !aim.HasTarget(ballista))
            .Subscribe(_ => hints?.ShowSimpleHint(words.Get("ballista_no_target"), HintTime, complete: null)).TiedTo(ballista);
    }

    /// <summary>A player who leaves the ballista before the first shot has to come again. Otherwise the next free run would soon begin by itself.</summary>
    private void ManFree(OcBallista ballista) => run.Begin(ballista, used: () => cooldowns.Begin(ballista), unused: ballista.ActivateTriggerZone.ResetState);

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

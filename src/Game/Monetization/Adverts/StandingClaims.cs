using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Purse;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Monetization.Adverts;

/// <summary>
/// Lets the hero claim something by standing in a zone: its mark fills, and when it is full he pays with a ticket or an advert,
/// unless the claim is free at the moment.
/// </summary>
public sealed class StandingClaims(Claims claims, GameConfig config, Shortage shortage, SignalBus signals, TweenSystem tweens, ICurrencyController purse)
{
    /// <summary>Minimum time for which a mark fills before a ticket is taken, in seconds. The sign beside it shows the price meanwhile.</summary>
    private const float MinPaidTime = 3;

    /// <param name="give">Books the gain.</param>
    /// <param name="currencyId">Returns the id of the currency that is given, for analytics.</param>
    /// <param name="isFree">Whether the claim costs nothing now. Always false if left out.</param>
    /// <param name="giveFree">Books the gain of a free claim, if that differs from a paid one.</param>
    /// <param name="isWorthIt">Whether the claim is worth its price now. Otherwise the player keeps his ticket, and the mark waits.</param>
    public void Offer(TriggerZone zone, string place, Action give, Func<string>? currencyId = null, Func<bool>? isFree = null, Action? giveFree = null, Func<bool>? isWorthIt = null)
    {
        var (filling, reporting) = (default(Tween), default(Tween));
        zone.CanServe = CanPay;
        zone.OnActivate.Subscribe(_ => Enter()).TiedTo(zone);
        zone.OnDeactivate.AsUnitObservable().Merge(zone.OnSwitchOff).Subscribe(_ => Stop()).TiedTo(zone);

        void Enter()
        {
            if (!IsFree() && isWorthIt?.Invoke() != false && !claims.CanPay(place) && purse.GetTicketCurrencyData() is { } ticket)
                shortage.Show(new CurrencyAmount(ticket, 1));
            Begin();
        }

        void Begin()
        {
            // Tries again, so that a player who stays gets the next advert as soon as it is available.
            if (!CanPay())
            {
                filling = tweens.GameDelay(1, Begin).TiedTo(zone);
                return;
            }
            float seconds = config.GetAdConfigData().RwTriggerActivateTime;
            if (!IsFree())
                seconds = Math.Max(seconds, MinPaidTime);
            signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundBallistaActivation));
            filling = tweens.Value(0, 1, seconds, zone.CanvasTriggerZone!.SetProgress).Ease(Eases.Linear).TiedTo(zone).Then(Claim);
            // A player who stays for half of the time counts as looking at the offer, not as passing by.
            if (!IsFree())
                reporting = tweens.GameDelay(seconds / 2, () => claims.ReportLookedAt(place, GetCurrencyId())).TiedTo(zone);
        }

        void Stop()
        {
            filling.Kill();
            reporting.Kill();
            signals.Fire(new SignalStopSoundFx(config.GetSoundData().soundBallistaActivation));
            zone.CanvasTriggerZone!.SetProgress(0);
        }

        void Claim()
        {
            Stop();
            // The last enemy may have fallen in the meantime.
            if (!CanPay())
            {
                Begin();
                return;
            }
            // The hero has to walk and stop here again for another claim.
            zone.ResetState();
            if (IsFree())
                (giveFree ?? give)();
            else
                claims.ForTicketOrAdvert(place, give, GetCurrencyId());
        }

        bool CanPay() => IsFree() || isWorthIt?.Invoke() != false && claims.CanPay(place);

        bool IsFree() => isFree?.Invoke() == true;

        string GetCurrencyId() => currencyId?.Invoke() ?? "none";
    }
}

using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Construction.Zones;

/// <summary>
/// Lets the hero claim something by standing at a mark until it is full. Then he pays with a ticket or an advert, unless the claim is free at the moment.
/// The mark stays empty if he comes when neither is available.
/// </summary>
public sealed class StandingClaims(Claims claims, GameConfig config, SignalBus signals, TweenSystem tweens)
{
    /// <param name="give">Books the gain.</param>
    /// <param name="currencyId">Returns the id of the currency that is given, for analytics.</param>
    /// <param name="isFree">Whether the claim costs nothing now. Always false if left out.</param>
    /// <param name="giveFree">Books the gain of a free claim, if that differs from a paid one.</param>
    public void Offer(
        TriggerZone zone, string place, Action give, Func<string>? currencyId = null, Func<bool>? isFree = null, Action? giveFree = null)
    {
        var (filling, reporting) = (default(Tween), default(Tween));
        zone.IsFree = isFree;
        zone.OnActivate.Subscribe(_ => Begin()).TiedTo(zone);
        zone.OnDeactivate.Subscribe(_ => Stop()).TiedTo(zone);

        void Begin()
        {
            if (!IsFree() && !claims.CanPay(place))
                return;
            float seconds = config.GetAdConfigData().RwTriggerActivateTime;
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
            // The hero has to walk and stop here again for another claim.
            zone.ResetState();
            if (IsFree())
                (giveFree ?? give)();
            else
                claims.ForTicketOrAdvert(place, give, GetCurrencyId());
        }

        bool IsFree() => isFree?.Invoke() == true;

        string GetCurrencyId() => currencyId?.Invoke() ?? "none";
    }
}

using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Purse;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Monetization.Adverts;

/// <summary>
/// Lets the hero claim something at a mark. What is free he gets by standing there until the mark is full. For a ticket or an advert
/// the sign of the mark asks him with a button, since a hero who only stands there has not agreed to pay.
/// </summary>
public sealed class StandingClaims(Claims claims, GameConfig config, Shortage shortage, SignalBus signals, TweenSystem tweens, ICurrencyController purse)
{
    /// <summary>Interval at which the offer is checked while the hero stands at the mark, in seconds.</summary>
    private const float CheckInterval = .25f;

    /// <param name="accept">The button on the sign. It is visible only while the hero stands at the mark and can pay.</param>
    /// <param name="give">Books the gain.</param>
    /// <param name="currencyId">Returns the id of the currency that is given, for analytics.</param>
    /// <param name="isFree">Whether the claim costs nothing now. Always false if left out.</param>
    /// <param name="giveFree">Books the gain of a free claim, if that differs from a paid one.</param>
    /// <param name="isWorthIt">Whether the claim is worth its price now. Otherwise nothing is offered.</param>
    public void Offer(
        TriggerZone zone, Button accept, string place, Action give, Func<string>? currencyId = null, Func<bool>? isFree = null, Action? giveFree = null,
        Func<bool>? isWorthIt = null)
    {
        var next = default(Tween);
        accept.Object.IsActive = false;
        accept.Clicked.Subscribe(_ => Pay()).TiedTo(zone);
        zone.CanServe = () => IsFree() || CanPay();
        zone.OnActivate.Subscribe(_ => Enter()).TiedTo(zone);
        zone.OnDeactivate.AsUnitObservable().Merge(zone.OnSwitchOff).Subscribe(_ => Stop()).TiedTo(zone);

        void Enter()
        {
            if (IsOffered() && !claims.CanPay(place) && purse.GetTicketCurrencyData() is { } ticket)
                shortage.Show(new CurrencyAmount(ticket, 1));
            Check();
        }

        void Check()
        {
            accept.Object.IsActive = CanPay();
            if (!IsFree())
            {
                next = tweens.GameDelay(CheckInterval, Check).TiedTo(zone);
                return;
            }
            signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundBallistaActivation));
            next = tweens.Value(0, 1, config.GetAdConfigData().RwTriggerActivateTime, zone.CanvasTriggerZone!.SetProgress).Ease(Eases.Linear)
                .TiedTo(zone).Then(TakeFree);
        }

        void Stop()
        {
            next.Kill();
            accept.Object.IsActive = false;
            signals.Fire(new SignalStopSoundFx(config.GetSoundData().soundBallistaActivation));
            zone.CanvasTriggerZone!.SetProgress(0);
        }

        void TakeFree()
        {
            Stop();
            // The last enemy may have fallen in the meantime.
            if (IsFree())
                Take(giveFree ?? give);
            else
                Check();
        }

        void Pay()
        {
            if (!CanPay())
                return;
            claims.ReportLookedAt(place, GetCurrencyId());
            claims.ForTicketOrAdvert(place, () => Take(give), GetCurrencyId());
        }

        // Either the mark disappears, or it serves the hero again once he is free.
        void Take(Action book)
        {
            Stop();
            book();
        }

        bool CanPay() => IsOffered() && claims.CanPay(place);

        // Whether a ticket or an advert buys something here.
        bool IsOffered() => !IsFree() && isWorthIt?.Invoke() != false;

        bool IsFree() => isFree?.Invoke() == true;

        string GetCurrencyId() => currencyId?.Invoke() ?? "none";
    }
}

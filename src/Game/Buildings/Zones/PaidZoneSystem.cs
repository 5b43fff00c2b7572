using Keepshore.Engine.Composition;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Purse;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Monetization;
using Keepshore.Game.Shell.Scenes;
using R3;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>What zones for new buildings and for next levels have in common: the hero stops, pays, and time may pass until it is done.</summary>
public abstract class PaidZoneSystem<TZone, TComponent>(GameContext context, ZoneServices services)
    : BuildingRoleSystem<TZone, TComponent>(context), ISetLoadedData, IInitializeSystem where TZone : class where TComponent : DataComponent<TZone>
{
    private readonly Subject<Unit> _onUpdateSpendProcess = new();
    private readonly Subject<TimerStartForBuilding> _onStartTimer = new();
    private readonly Dictionary<BuildingView, ZonePayment> _payments = [];
    private readonly Dictionary<BuildingView, ZoneTimer> _timers = [];

    public Observable<Unit> OnUpdateSpendProcess => _onUpdateSpendProcess;

    public Observable<TimerStartForBuilding> OnStartTimer => _onStartTimer;

    protected ZoneServices Services => services;

    protected LevelVo Save { get; private set; } = new();

    /// <summary>The player sees the level. From now on the camera shows what opens, and waits may end.</summary>
    protected bool IsLevelPrepareComplete { get; private set; }

    public virtual void Initialize()
    {
        services.Purse.OnCurrencyAdd.Subscribe(Refill).TiedTo(services.Lifetime);
        services.Signals.GetStream<SignalLevelPrepareComplete>().Subscribe(_ => LevelPrepareComplete()).TiedTo(services.Lifetime);
    }

    public void SetLoadedData(GameDataVo data, bool useDefaultData) => Save = data.LevelVo;

    protected abstract TriggerZone ZoneOf(BuildingView building);

    /// <summary>The wider zone for what shows when the hero is near, and what counts the time.</summary>
    protected abstract (TriggerZone? UiZone, UiTimerBuildingView View) TimerPartsOf(BuildingView building);

    protected abstract IReadOnlyList<CurrencyAmount> PricesOf(BuildingView building);

    protected abstract int BuildTimeOf(BuildingView building);

    protected abstract Dictionary<string, Dictionary<string, long>> SavedPayments();

    protected abstract Dictionary<string, DateTime> SavedStarts();

    /// <summary>The last piece has landed.</summary>
    protected abstract void Paid(BuildingView building);

    /// <summary>The time that it took is over, and the player has seen it.</summary>
    protected abstract void Finish(BuildingView building);

    protected ZonePayment PaymentOf(BuildingView building)
    {
        if (!_payments.TryGetValue(building, out var payment))
        {
            _payments.Add(building, payment = new ZonePayment(building.Guid, ZoneOf(building), services)
            {
                Prices = () => PricesOf(building),
                Saved = SavedPayments,
                Complete = () => Paid(building),
                Changed = () => Draw(building),
            });
        }
        return payment;
    }

    /// <summary>Whoever comes near while something is to be paid hears where he gets what he lacks.</summary>
    protected void OfferHelp(BuildingView building)
    {
        var zone = ZoneOf(building);
        if (TimerPartsOf(building).UiZone is not { } near || (zone.CanvasTriggerZone as CanvasBuild)?.Help is not { } help)
            return;
        // It may have been shown while the save was read, and does not appear once more.
        zone.OnShow.Prepend(zone.Object.IsActive).Subscribe(_ => near.ShowSimple(AsksForSomething(building))).TiedTo(zone);
        // The camera may hold the zone back at this moment.
        near.OnActivate.Where(_ => zone.IsMeantToShow)
            .Subscribe(_ => services.Hints.CheckShowMissingResources(building.Entity, help, PaymentOf(building))).TiedTo(zone);
        near.OnDeactivate.Subscribe(_ => services.Hints.CheckHideMissingResources(building.Entity)).TiedTo(zone);
        near.OnSwitchOff.Subscribe(_ => services.Hints.CheckHideMissingResources(building.Entity)).TiedTo(zone);
    }

    /// <summary>Writes on the ground what is left to pay.</summary>
    protected void Draw(BuildingView building)
    {
        services.Hints.UpdateShowMissingResources(building.Entity);
        (ZoneOf(building).CanvasTriggerZone as CanvasBuild)?.Draw(PaymentOf(building).Accounts);
        _onUpdateSpendProcess.OnNext(Unit.Default);
    }

    protected ZoneTimer TimerOf(BuildingView building)
    {
        if (!_timers.TryGetValue(building, out var timer))
        {
            var (uiZone, view) = TimerPartsOf(building);
            _timers.Add(building, timer = new ZoneTimer(building, uiZone, view, services)
            {
                BuildTime = () => BuildTimeOf(building),
                Saved = SavedStarts,
                Complete = () => Finish(building),
                Started = _onStartTimer.OnNext,
                IsSeen = () => IsLevelPrepareComplete,
            });
        }
        return timer;
    }

    protected bool IsCompleteProcess(GameEntity entity, out bool isTimerComplete, out DateTime completeDateTime, out int totalTime)
    {
        var timer = TimerOf(entity.BuildingView.BuildingView);
        (isTimerComplete, completeDateTime, totalTime) = (timer.IsTimerComplete, timer.CompleteDateTime, timer.IsRunning ? timer.BuildTime() : 0);
        return !timer.IsRunning;
    }

    /// <summary>Both zones of a building share the wider one, and so does its timer.</summary>
    private static bool AsksForSomething(BuildingView building) => building.HasBuildProcess || building.HasUpgradeProcess
        || building.Entity is { HasBuildTrigger: true, BuildTrigger.Data.BuildTriggerZone.Object.IsActive: true }
        || building.Entity is { HasUpgradeTrigger: true, UpgradeTrigger.Data.UpgradeTriggerZone.Object.IsActive: true };

    private void LevelPrepareComplete()
    {
        IsLevelPrepareComplete = true;
        // What is built now may start other timers.
        foreach (var timer in _timers.Values.ToArray())
            timer.EndWhenTimeIsUp();
    }

    private void Refill(CurrencyAmount amount)
    {
        foreach (var payment in _payments.Values)
            payment.Refill(amount.Id);
    }
}

/// <summary>What every zone needs in which something is paid.</summary>
/// <param name="SpeedUp">Without it no wait can be shortened.</param>
public sealed record ZoneServices(
    SignalBus Signals,
    ICharactersController Characters,
    ICurrencyController Purse,
    GameConfig GameConfig,
    ISceneController Scenes,
    MissingResourceHints Hints,
    Shortage Shortage,
    Clock Clock,
    Lifetime Lifetime,
    IUiTimerSpeedUpPopupViewPresenter? SpeedUp = null);

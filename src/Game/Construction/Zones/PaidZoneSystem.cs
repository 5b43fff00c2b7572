using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Construction.Zones;

/// <summary>
/// Base of the systems that sell buildings and their levels: the hero stops in a zone and pays, and a timer may run until the work is done.
/// </summary>
public abstract class PaidZoneSystem<TRole, TComponent>(GameContext context, ZoneServices services)
    : BuildingRoleSystem<TRole, TComponent>(context), IInitializeSystem where TRole : class where TComponent : DataComponent<TRole>
{
    private readonly Subject<Unit> _onUpdateSpendProcess = new();
    private readonly Subject<TimerStartForBuilding> _onStartTimer = new();
    private readonly Dictionary<BuildingView, ZonePayment> _payments = [];
    private readonly Dictionary<BuildingView, ZoneTimer> _timers = [];

    public Observable<Unit> OnUpdateSpendProcess => _onUpdateSpendProcess;
    public Observable<TimerStartForBuilding> OnStartTimer => _onStartTimer;
    protected ZoneServices Services => services;
    protected LevelVo Save => services.Data.CurrentGameData.LevelVo;

    /// <summary>Whether the player can act yet. Only then does the camera show new zones.</summary>
    protected bool IsLevelPrepareComplete { get; private set; }

    /// <summary>Reads the price and what was paid again.</summary>
    public virtual void RestoreProgress(GameEntity entity)
    {
        PaymentOf(entity.Building).Forget();
        // While the level begins, the price is drawn later.
        if (IsLevelPrepareComplete && ZoneOf(entity.Building).IsMeantToShow)
            Draw(entity.Building);
    }

    /// <summary>Refunds what was paid in the building's zone.</summary>
    public void Refund(GameEntity entity) => PaymentOf(entity.Building).Refund();

    public virtual void Initialize()
    {
        services.Purse.OnCurrencyAdd.Subscribe(Refill).TiedTo(services.Lifetime);
        services.Signals.GetStream<SignalLevelPrepareComplete>().Subscribe(_ => IsLevelPrepareComplete = true).TiedTo(services.Lifetime);
    }

    protected abstract TriggerZone ZoneOf(BuildingView building);

    /// <summary>Returns the wider zone in which the hero can shorten the work, and the view of the timer.</summary>
    protected abstract (TriggerZone? UiZone, UiTimerBuildingView View) TimerPartsOf(BuildingView building);

    protected abstract IReadOnlyList<CurrencyAmount> PricesOf(BuildingView building);

    protected abstract int BuildTimeOf(BuildingView building);

    protected abstract Dictionary<string, Dictionary<string, long>> SavedPayments();

    protected abstract Dictionary<string, DateTime> SavedStarts();

    /// <summary>Called when nothing is left to pay.</summary>
    protected abstract void Paid(BuildingView building);

    /// <summary>Completes the construction or the upgrade.</summary>
    protected abstract void Finish(BuildingView building);

    /// <summary>Returns what the price brings; empty if there is nothing to say.</summary>
    protected abstract string DescribeGain(BuildingView building);

    protected ZonePayment PaymentOf(BuildingView building) => _payments.TryGetValue(building, out var payment) ? payment : AddPayment(building);

    /// <summary>Returns the remaining price; empty while the work is under way, since it is paid.</summary>
    protected IReadOnlyList<CurrencyAmount> GetLeft(BuildingView building)
        => building.HasBuildProcess || building.HasUpgradeProcess ? [] : PaymentOf(building).GetLeft();

    /// <summary>Offers the player help with the price while the hero is in the wider zone round its mark.</summary>
    protected void OfferHelp(BuildingView building)
    {
        var zone = ZoneOf(building);
        if (TimerPartsOf(building).UiZone is not { } near || SignOf(building)?.Help is not { } help)
            return;
        // The zone may have been shown while the save was read, and doesn't report that again.
        zone.OnShow.Prepend(zone.Object.IsActive).Subscribe(near.ShowSimple).TiedTo(zone);
        near.OnActivate.Where(_ => zone.IsMeantToShow)
            .Subscribe(_ => services.Hints.CheckShowMissingResources(building.Entity, help, PaymentOf(building))).TiedTo(zone);
        near.OnDeactivate.Subscribe(_ => services.Hints.CheckHideMissingResources(building.Entity)).TiedTo(zone);
    }

    /// <summary>Whether the player could pay the price now, if he had enough.</summary>
    protected virtual bool HasOpenPrice(BuildingView building) => true;

    /// <summary>Updates the remaining price, and the help with it.</summary>
    protected void Draw(BuildingView building)
    {
        services.Hints.UpdateShowMissingResources(building.Entity);
        SignOf(building)?.Draw(HasOpenPrice(building) ? PaymentOf(building).Accounts : []);
        _onUpdateSpendProcess.OnNext(Unit.Default);
    }

    /// <summary>Writes under the price what it brings.</summary>
    protected void ShowGain(BuildingView building) => SignOf(building)?.ShowGain(DescribeGain(building));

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
            });
        }
        return timer;
    }

    protected bool IsCompleteProcess(GameEntity entity, out bool isTimerComplete, out DateTime completeDateTime, out int totalTime)
    {
        var timer = TimerOf(entity.Building);
        isTimerComplete = timer.IsTimerComplete;
        completeDateTime = timer.CompleteDateTime;
        totalTime = timer.IsRunning ? timer.BuildTime() : 0;
        return !timer.IsRunning;
    }

    private CanvasBuild? SignOf(BuildingView building) => ZoneOf(building).CanvasTriggerZone as CanvasBuild;

    private ZonePayment AddPayment(BuildingView building)
    {
        var payment = new ZonePayment(building.Guid, ZoneOf(building), services)
        {
            Prices = () => PricesOf(building),
            Saved = SavedPayments,
            Complete = () => Paid(building),
            Changed = () => Draw(building),
        };
        _payments.Add(building, payment);
        SignOf(building)?.Lacks = (id, amount) => services.Purse.GetMissing(id, amount) > 0;
        return payment;
    }

    private void Refill(CurrencyAmount amount)
    {
        foreach (var payment in _payments.Values)
            payment.Refill(amount.Id);
    }
}

/// <summary>The services that all paid zones need.</summary>
public sealed record ZoneServices(
    SignalBus Signals, ICharactersController Characters, ICurrencyController Purse, GameConfig GameConfig, IGameDataController Data,
    ISceneController Scenes, MissingResourceHints Hints, Clock Clock, Lifetime Lifetime, IUiTimerSpeedUpPopupViewPresenter SpeedUp);

using Keepshore.Engine.Cameras;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Orders;
using Keepshore.Game.Economy.Piles;
using Keepshore.Game.Economy.Purse;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ecs;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Shell.Cameras;

namespace Keepshore.Game.Progression.Missions;

/// <remarks>This part shows the player where to go: with an arrow over the target or over a source of what he lacks, and with a
/// flight of the camera.</remarks>
public abstract partial class Mission
{
    /// <summary>Height by which the arrow is raised while an offer is shown over a price, in metres.</summary>
    private const float DEFAULT_MISSING_RESOURCES_ITEM_OFFSET = 2.2f;

    /// <summary>Minimum time between two updates of the arrow, since a payment consists of many small pieces.</summary>
    private static readonly TimeSpan UpdateInterval = TimeSpan.FromSeconds(.5);

    /// <summary>Time between two updates of the arrow while no goods change.</summary>
    private static readonly TimeSpan CheckInterval = TimeSpan.FromSeconds(2);

    private ITargetIndicatorsController _indicators = null!;
    private ICameraHighlightController _highlights = null!;
    private MissingResourceHints _hints = null!;
    private IResourceTargetProvider _sources = null!;
    private SignalBus _signals = null!;
    private GameConfig _config = null!;
    private Clock _clock = null!;
    private Log _log = null!;
    private IDisposable _arrowLifetime = R3.Disposable.Empty;
    private IDisposable _leading = R3.Disposable.Empty;

    /// <summary>The place to which the player is led. The arrow may lead to another one first.</summary>
    private SceneObject? _place;
    private Link<TargetIndicatorBase> _indicator;
    private CameraFlight? _flyToTarget;
    private float _indicatorOffset;
    private bool _isArrowHidden;

    /// <summary>The arrow; null when there is none, or a custom one.</summary>
    private TargetIndicatorBase? Indicator => _indicator.Value;

    /// <summary>Where the arrow is; null if there is none.</summary>
    protected SceneObject? ArrowPlace => Indicator?.Object.Parent;

    /// <summary>
    /// Returns where the player can get what he lacks of an amount. As long as that is a good place, it is the one to which the arrow leads already.
    /// </summary>
    public SceneObject? FindSource(CurrencyAmount amount) => _sources.GetFirstStep(amount.Id, Purse.GetMissing(amount), ArrowPlace);

    /// <summary>Shows the player where to go. By default, the camera flies to the target and back.</summary>
    /// <param name="complete">
    /// Called at the end, or at once if there is no arrow or a flight is in progress. It isn't called if the mission ends first.
    /// </param>
    public virtual void FlyToTarget(Action? complete)
    {
        if (Indicator is not { } target || _flyToTarget is not null)
        {
            complete?.Invoke();
            return;
        }
        _flyToTarget = _highlights.MoveCameraToTarget(_place ?? target.Object, _config.delayMoveToUnlock, complete: () =>
        {
            _flyToTarget = null;
            complete?.Invoke();
        });
    }

    public void ShowIndicator(bool isShown)
    {
        _isArrowHidden = !isShown;
        Indicator?.Show(isShown);
    }

    /// <summary>Places the arrow that the table specifies over a target, unless it is already there or the player isn't done yet at the current one.</summary>
    /// <param name="isInZone">Whether the target is an object that stands in for a zone. The arrow then touches the ground, as it does over a zone.</param>
    protected void PointAt(SceneObject? target, bool isInZone = false)
    {
        if (target is null || ArrowPlace is { } current && (target == current || IsUnfinished(current)))
            return;
        DestroyIndicator();
        switch (GetArrowType())
        {
            case MissionArrowType.Tutorial or MissionArrowType.Common:
                _indicator = _indicators.CreateIndicatorByArrowType(GetArrowType(), target, isInZone ? ITargetIndicatorsController.OffsetInZone : 0);
                Indicator!.Show(!_isArrowHidden);
                _arrowLifetime = R3.Disposable.Create(() => Indicator?.Object.Destroy());
                break;
            case MissionArrowType.Custom:
                _arrowLifetime = CreateCustomArrow(target);
                break;
        }
    }

    protected virtual IDisposable CreateCustomArrow(SceneObject root)
    {
        _log.Error($"[Mission] Mission '{MissionData.MissionType}' not implement logic for custom arrow");
        return R3.Disposable.Empty;
    }

    /// <summary>Leads the player to a place where he has to pay. While he lacks something, the arrow leads to a source of it first.</summary>
    /// <param name="left">Amounts that are still to be paid.</param>
    /// <inheritdoc cref="PointAt"/>
    protected void LeadTo(SceneObject place, Func<IEnumerable<CurrencyAmount>> left, bool isInZone = false) => LeadTo(place, () => FindNext(left()), isInZone);

    /// <summary>Leads the player to a place, but first to another one while <paramref name="before"/> returns one.</summary>
    /// <inheritdoc cref="PointAt"/>
    protected void LeadTo(SceneObject place, Func<SceneObject?> before, bool isInZone = false)
    {
        _place = place;
        _leading.Dispose();
        // The save is requested after every change of goods, including those in piles. No change tells when the hero has left a pile.
        var changes = _signals.GetStream<SignalSaveGame>().AsUnitObservable().Merge(Observable.Interval(CheckInterval, _clock.GameTimers));
        _leading = changes.ThrottleLast(UpdateInterval, _clock.GameTimers).Prepend(Unit.Default).Subscribe(_ =>
        {
            var next = before() ?? place;
            PointAt(next, isInZone && next == place);
        });
    }

    /// <summary>Leads the player to the board of orders, and first to the goods for an order. The panel shows these goods.</summary>
    protected void LeadToOrders(SceneObject board, IMarketOrdersService orders)
    {
        var (next, goods) = ((OrderFromBoard?)null, (IReadOnlyList<CurrencyAmount>)[]);
        LeadTo(board, () =>
        {
            var order = orders.FindNext();
            if (order == next)
                return goods;
            (next, goods) = (order, [.. (order?.Requires ?? []).Select(line => Purse.MakeAmount(line.Id, line.Amount))]);
            HideResources();
            ShowResources(goods);
            return goods;
        });
    }

    protected void DestroyIndicator()
    {
        _arrowLifetime.Dispose();
        _arrowLifetime = R3.Disposable.Empty;
        _indicator = default;
        _indicatorOffset = 0;
    }

    /// <summary>Skips the mission if there is no arrow, since the player wouldn't know where to go.</summary>
    protected void CheckIndicatorSkippedComplete()
    {
        if (Indicator is null)
            CompleteWithSkipped();
    }

    /// <summary>Raises the arrow while an offer is shown over the price of a building. Small arrows stay where they are.</summary>
    protected void SubscribeChangeIndicatorOffset(GameEntity building)
    {
        if (GetArrowType() != MissionArrowType.Tutorial)
            return;
        _hints.OnShowMissingResources.Where(entity => entity == building).Subscribe(_ => LiftIndicator(DEFAULT_MISSING_RESOURCES_ITEM_OFFSET))
            .TiedTo(Disposable);
        _hints.OnHideMissingResources.Where(entity => entity == building).Subscribe(_ => LiftIndicator(0)).TiedTo(Disposable);
    }

    /// <summary>
    /// Returns the next place to go to for the missing amounts. Coins come first: a player who gathers the goods first might
    /// have to sell them again for the coins.
    /// </summary>
    private SceneObject? FindNext(IEnumerable<CurrencyAmount> left)
        => left.Where(amount => Purse.GetMissing(amount) > 0).OrderByDescending(static amount => amount.Id == GameConfig.REGULAR_COINS)
            .Select(FindSource).FirstOrDefault(static step => step is not null);

    /// <summary>Whether the hero is still taking goods or serving customers at a target.</summary>
    private static bool IsUnfinished(SceneObject current) => current.Get<TriggerZone>() is { IsActive: true } mark && HasGoods(mark);

    /// <summary>Whether a pile or a stall at the mark has any goods.</summary>
    private static bool HasGoods(TriggerZone mark)
        => mark.Object.FindAbove<OcCollectionZone>() is { Stock.Total: > 0 } pile && pile.CollectTriggerZone == mark
            || mark.Object.Get<StockIntake>() is { Stall: not null, Stock.Total: > 0 };

    private MissionArrowType GetArrowType() => Enum.TryParse<MissionArrowType>(MissionData.ArrowType, out var type) ? type : MissionArrowType.Common;

    private void LiftIndicator(float height)
    {
        if (Indicator is not { } arrow)
            return;
        arrow.Transform.LocalPosition += new Vector3(0, height - _indicatorOffset, 0);
        _indicatorOffset = height;
    }

    private void StopLeading()
    {
        _flyToTarget?.Dispose();
        _flyToTarget = null;
        _leading.Dispose();
        DestroyIndicator();
    }
}

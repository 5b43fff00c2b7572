using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Purse;
using Keepshore.Game.Ecs;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Visuals.Cameras;
using R3;

namespace Keepshore.Game.Progression.Missions;

/// <remarks>Here it shows the player where its goal is: by an arrow over it, or over what he lacks for it, and by a flight of the camera.</remarks>
public abstract partial class Mission
{
    /// <summary>An arrow hangs so much higher over a price while some of it is offered there.</summary>
    private const float DEFAULT_MISSING_RESOURCES_ITEM_OFFSET = 2.2f;

    /// <summary>A payment is many small pieces, and the arrow follows none of them.</summary>
    private static readonly TimeSpan LookPause = TimeSpan.FromSeconds(.5);

    private ITargetIndicatorsController _indicators = null!;
    private ICameraHighlightController _highlights = null!;
    private MissingResourceHints _hints = null!;
    private IResourceTargetProvider _sources = null!;
    private SignalBus _signals = null!;
    private GameConfig _config = null!;
    private Clock _clock = null!;
    private Log _log = null!;
    private IDisposable _arrow = R3.Disposable.Empty;
    private IDisposable _leading = R3.Disposable.Empty;

    /// <summary>Where the goal itself is, when the arrow may lead elsewhere first.</summary>
    private SceneObject? _place;
    private Link<TargetIndicatorBase> _indicator;
    private CameraFlight? _flyToTarget;
    private float _indicatorOffset;
    private bool _isArrowHidden;

    /// <summary>The arrow over the goal, as long as there is one.</summary>
    private TargetIndicatorBase? Indicator => _indicator.Value;

    /// <summary>Shows the player where the goal is.</summary>
    /// <param name="complete">Called when he has seen it, unless the mission ends before.</param>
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

    /// <summary>Hangs the arrow that the row asks for over a target, unless it hangs there already.</summary>
    /// <param name="isInZone">The target only marks the place of a zone.</param>
    protected void PointAt(SceneObject? target, bool isInZone = false)
    {
        if (target is null || target == Indicator?.Object.Parent)
            return;
        DestroyIndicator();
        switch (GetArrowType())
        {
            case MissionArrowType.Tutorial or MissionArrowType.Common:
                _indicator = _indicators.CreateIndicatorByArrowType(GetArrowType(), target, isInZone ? ITargetIndicatorsController.InZone : 0);
                Indicator!.Show(!_isArrowHidden);
                _arrow = R3.Disposable.Create(() => Indicator?.Object.Destroy());
                break;
            case MissionArrowType.Custom:
                _arrow = CreateCustomArrow(target);
                break;
        }
    }

    /// <summary>Points at the goal in a way of its own.</summary>
    protected virtual IDisposable CreateCustomArrow(SceneObject root)
    {
        _log.Error($"[Mission] Mission '{MissionData.MissionType}' not implement logic for custom arrow");
        return R3.Disposable.Empty;
    }

    /// <summary>Lets the arrow lead to what can be done now for something that has its price: first to what the player lacks, then to the place.</summary>
    /// <param name="left">What is still to be paid.</param>
    /// <inheritdoc cref="PointAt"/>
    protected void LeadTo(SceneObject place, Func<IEnumerable<CurrencyAmount>> left, bool isInZone = false) => LeadTo(place, () => FindNext(left()), isInZone);

    /// <summary>Lets the arrow lead to a place, and as long as there is one, to another before it.</summary>
    /// <inheritdoc cref="PointAt"/>
    protected void LeadTo(SceneObject place, Func<SceneObject?> before, bool isInZone = false)
    {
        _place = place;
        _leading.Dispose();
        // The save hears of all that comes and goes, also on piles.
        _leading = _signals.GetStream<SignalSaveGame>().AsUnitObservable().ThrottleLast(LookPause, _clock.GameTime).Prepend(Unit.Default).Subscribe(_ =>
        {
            var next = before() ?? place;
            PointAt(next, isInZone && next == place);
        });
    }

    protected void DestroyIndicator()
    {
        _arrow.Dispose();
        (_arrow, _indicator, _indicatorOffset) = (R3.Disposable.Empty, default, 0);
    }

    /// <summary>Without an arrow the player would not know where to go.</summary>
    protected void CheckIndicatorSkippedComplete()
    {
        if (Indicator is null)
            CompleteWithSkipped();
    }

    /// <summary>Lets a large arrow make way for what is offered over a building's price.</summary>
    protected void SubscribeChangeIndicatorOffset(GameEntity building)
    {
        if (GetArrowType() != MissionArrowType.Tutorial)
            return;
        _hints.OnShowMissingResources.Where(entity => entity == building).Subscribe(_ => LiftIndicator(DEFAULT_MISSING_RESOURCES_ITEM_OFFSET)).TiedTo(Disposable);
        _hints.OnHideMissingResources.Where(entity => entity == building).Subscribe(_ => LiftIndicator(0)).TiedTo(Disposable);
    }

    /// <summary>Whoever sells goods for coins may need them again, so coins come first.</summary>
    private SceneObject? FindNext(IEnumerable<CurrencyAmount> left)
        => left.Where(amount => amount.Amount > 0 && !Purse.HasCurrency(amount)).OrderByDescending(static amount => amount.Id == GameConfig.REGULAR_COINS)
            .Select(amount => _sources.GetFirstStep(amount.Id)).FirstOrDefault(static step => step is not null);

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

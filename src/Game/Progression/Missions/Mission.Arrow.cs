using Keepshore.Engine.Cameras;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Progression.Hints;

namespace Keepshore.Game.Progression.Missions;

/// <remarks>This part shows the player where to go: with an arrow over the target or over a source of what he lacks, and with a
/// flight of the camera.</remarks>
public abstract partial class Mission
{
    /// <summary>Height by which the arrow is raised while an offer is shown over a price, in metres.</summary>
    private const float DEFAULT_MISSING_RESOURCES_ITEM_OFFSET = 2.2f;

    private ITargetIndicatorsController _indicators = null!;
    private ICameraHighlightController _highlights = null!;
    private MissingResourceHints _hints = null!;
    private GameConfig _config = null!;
    private Log _log = null!;
    private IDisposable _arrowLifetime = R3.Disposable.Empty;

    private Link<TargetIndicatorBase> _indicator;

    /// <summary>The zone to which the arrow leads.</summary>
    private TriggerZone? _zone;

    private CameraFlight? _flyToTarget;
    private float _indicatorOffset;
    private bool _isArrowHidden;

    /// <summary>The arrow; null when there is none, or a custom one.</summary>
    private TargetIndicatorBase? Indicator => _indicator.Value;

    /// <summary>Where the arrow is; null if there is none.</summary>
    protected SceneObject? ArrowPlace => Indicator?.Object.Parent;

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
        _flyToTarget = _highlights.MoveCameraToTarget(target.Object, _config.delayMoveToUnlock, complete: () =>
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

    /// <summary>Places the arrow that the table specifies over a target, unless it is already there.</summary>
    /// <param name="zone">The zone in whose place the target is, if it isn't a zone itself. The arrow then touches the ground, as it does over a zone.</param>
    protected void PointAt(SceneObject? target, TriggerZone? zone = null)
    {
        if (target is null || target == ArrowPlace)
            return;
        DestroyIndicator();
        _zone = zone ?? target.Get<TriggerZone>();
        _zone?.IsGoal = true;
        switch (GetArrowType())
        {
            case MissionArrowType.Tutorial or MissionArrowType.Common:
                _indicator = _indicators.CreateIndicatorByArrowType(GetArrowType(), target, zone is not null ? ITargetIndicatorsController.OffsetInZone : 0);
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

    protected void DestroyIndicator()
    {
        _arrowLifetime.Dispose();
        _arrowLifetime = R3.Disposable.Empty;
        _indicator = default;
        _indicatorOffset = 0;
        if (_zone is { IsGone: false } zone)
            zone.IsGoal = false;
        _zone = null;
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
        DestroyIndicator();
    }
}

using Keepshore.Game.Battle.Map;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Construction;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Progression.Tutorial;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Progression.Hints;

/// <summary>
/// In a game without missions, shows with an arrow what to build next: the next level of the castle if it is available. Otherwise it
/// is the building nearest to the castle, of those that are unlocked but not built yet.
/// </summary>
public sealed class BuildingArrowNavigationController(
    SignalBus signals, GameConfig config, ISceneController scenes, IBuildingsController buildings, IBuildingsProvider provider,
    ITargetIndicatorsController indicators, Scene scene, Lifetime lifetime, IUiBattleActivateMapViewPresenter map) : IInitializable
{
    private Link<TargetIndicatorUnlockView> _arrow;
    private BuildingView? _target;
    private TutorialSceneController? _tutorial;
    private bool _isMapOpen;

    public void Initialize()
    {
        if (scenes.IsTravelLevel || config.missionsEnable || !config.uiHintArrowEnable)
            return;
        _tutorial = config.tutorialEnable ? scene.Find<TutorialSceneController>() : null;
        // The tutorial doesn't know which of its steps are completed until it has emitted this.
        (_tutorial?.OnInitComplete ?? signals.GetStream<SignalLevelPrepareComplete>().AsUnitObservable()).Take(1).Subscribe(_ =>
        {
            buildings.OnBuildingUnlock.Subscribe(_ => Update()).TiedTo(lifetime);
            buildings.OnBuildingBuild.Subscribe(_ => Update()).TiedTo(lifetime);
            foreach (var entity in provider.GetBuildTriggerEntities())
                entity.BuildTrigger.Data.BuildTriggerZone.OnShow.Subscribe(_ => Update()).TiedTo(lifetime);
            // At home, the castle is also the town hall.
            if (provider.GetTownHall() is { } castle)
                ZoneOf(castle)?.OnShow.Subscribe(_ => Update()).TiedTo(lifetime);
            Update();
        }).TiedTo(lifetime);
        map.OnShow.Subscribe(_ => SetMapOpen(true)).TiedTo(lifetime);
        map.OnHide.Subscribe(_ => SetMapOpen(false)).TiedTo(lifetime);
    }

    private void Update()
    {
        // The tutorial has its own arrow.
        if (_tutorial?.HasActiveStep() == true)
            return;
        var target = FindNext();
        if (target == _target && _arrow.Value is not null)
            return;
        _arrow.Value?.Object.Destroy();
        (_target, _arrow) = (target, default);
        // A zone that isn't visible yet gets its arrow when it appears.
        if (target is null || ZoneOf(target) is not { Object.IsActiveInScene: true } zone)
            return;
        _arrow = indicators.CreateIndicatorCommon(zone.Object);
        SetMapOpen(_isMapOpen);
    }

    private void SetMapOpen(bool isMapOpen)
    {
        _isMapOpen = isMapOpen;
        _arrow.Value?.Show(!isMapOpen);
    }

    private BuildingView? FindNext()
    {
        if (provider.GetTownHall() is { Level: > 0 } castle && ZoneOf(castle) is { Object.IsActiveInScene: true })
            return castle;
        var castlePosition = provider.GetCastleExpandMain()?.Transform.Position;
        BuildingView? nearest = null;
        float minDistance = float.MaxValue;
        foreach (var entity in provider.GetBuildTriggerEntities())
        {
            var building = entity.Building;
            float distance = castlePosition is { } place ? Vector3.Distance(building.Transform.Position, place) : 0;
            if (building is { IsEnemy: false, IsLocked: false, Level: 0, ActivateOnStart: false, Object.IsActiveInScene: true } && distance < minDistance)
                (nearest, minDistance) = (building, distance);
        }
        return nearest;
    }

    private static TriggerZone? ZoneOf(BuildingView building)
        => building.Level > 0 ? building.Entity.HasUpgradeTrigger
            ? building.Entity.UpgradeTrigger.Data.UpgradeTriggerZone : null : building.Entity.BuildTrigger.Data.BuildTriggerZone;
}

using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Construction;

namespace Keepshore.Game.Progression.Tutorial;

/// <summary>Requires a building to be built.</summary>
public sealed class TsBuildBuilding : PointingStep
{
    /// <summary>Height by which the arrow is raised above its usual place at a zone, in metres.</summary>
    private const float OverZone = .55f;

    private IBuildingsController _buildings = null!;

    public required BuildingView buildingView { get; init; }

    public void Construct(IBuildingsController buildings) => _buildings = buildings;

    protected override void ActivateStep()
    {
        if (!buildingView.Entity.HasBuildTrigger)
            Skip($"{nameof(TsBuildBuilding)} !buildingZoneData");
        else if (buildingView.Level > 0)
            Complete();
        else
            Follow(buildingView.Entity.BuildTrigger.Data.BuildTriggerZone);
    }

    /// <summary>Points at the zone, which may appear later.</summary>
    private void Follow(TriggerZone zone)
    {
        _buildings.OnBuildingBuild.Where(building => building == buildingView).Subscribe(_ => Complete()).TiedTo(Disposable);
        if (zone.Object.IsActiveInScene)
            PointAt(zone.Object, OverZone);
        else
            zone.OnShow.Where(static isShown => isShown).Take(1).Subscribe(_ => PointAt(zone.Object, OverZone)).TiedTo(Disposable);
    }
}

/// <summary>Requires a level of a building.</summary>
public sealed class TsBuildLevel : PointingStep
{
    public required BuildingView buildingView { get; init; }
    public required int requiredLevel { get; init; }

    /// <summary>Target of the arrow; the building itself when null.</summary>
    public SceneObject? targetForIndicator { get; init; }

    protected override void ActivateStep()
    {
        if (buildingView.Level >= requiredLevel)
        {
            Complete();
            return;
        }
        PointAt(targetForIndicator ?? buildingView.Object);
        buildingView.OnLevelUp.Where(level => level >= requiredLevel).Subscribe(_ => Complete()).TiedTo(Disposable);
    }
}

/// <summary>Requires a building to be destroyed.</summary>
public sealed class TsDestroyBuilding : PointingStep
{
    public required BuildingView buildingViewDestroy { get; init; }

    protected override void ActivateStep() => Await(buildingViewDestroy, buildingViewDestroy.OnDestroyView);
}

/// <summary>Requires the hero to activate a zone.</summary>
public sealed class TsTriggerZoneActivate : PointingStep
{
    public required TriggerZone triggerZone { get; init; }

    protected override void ActivateStep()
    {
        PointAt(triggerZone.Object);
        triggerZone.OnActivate.Subscribe(_ => Complete()).TiedTo(Disposable);
    }
}

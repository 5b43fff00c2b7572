/*
 * Follows the construction of one building from the payment to the finished level, and completes
 * at once if it already stands. GetMockMissionData is asked before Init and may name another
 * mission to run first. Init then checks the row and the building, and Follow connects the timer,
 * the unpaid amounts and the arrow to the mission's lifetime. Both ways to success go through
 * CompleteBuilt.
 */
using System.Globalization;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Construction;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data;

namespace Keepshore.Game.Progression.Missions;

/// <summary>Requires a building to be built. While it is locked, missions that help to unlock it come first.</summary>
public sealed class MissionBuildBuildingX(
    IBuildingsProvider provider, IBuildingsController buildings, IBuildTriggerZoneAddedReactiveSystem zones, MissionsMockGenerateProvider replacements)
    : Mission
{
    public const string Kind = "BuildBuilding_X";

    private bool _isBuilt;

    /// <summary>
    /// Looked up on each access, so it also works before Init, when the caption or a replacement is
    /// asked for.
    /// </summary>
    private BuildingView? Building => provider.GetBuildingViewById(MissionData.ParamX);

    public override void Init()
    {
        // The order matters: Follow reads the build trigger, so its presence has to be certain
        // before that branch is reached.
        if (MissionData.ParamX.Length == 0)
            CompleteWithError($"{nameof(MissionBuildBuildingX)} ParamX is is not valid for mission : {MissionData}");
        else if (Building is not { } building)
            CompleteWithError($"{nameof(MissionBuildBuildingX)} not found building for buildingDataId : {MissionData.ParamX}");
        else if (!building.Entity.HasBuildTrigger)
            CompleteWithError($"{nameof(MissionBuildBuildingX)} not found buildTriggerZone for {MissionData.ParamX}");
        else if (building.Level > 0)
            CompleteBuilt();
        else
            Follow(building, building.Entity.BuildTrigger.Data.BuildTriggerZone);
    }

    public override string GetCaption() => string.Format(CultureInfo.CurrentUICulture, CaptionTemplate, GetDestination());

    public override string GetDestination() => Building?.GetCaptionLocalize() ?? "";

    public override float GetProgressValue() => _isBuilt ? 1 : 0;

    public override string GetProgressBarText() => _isBuilt ? "1/1" : "0/1";

    /// <summary>
    /// Of the unpaid amounts that the player can't afford, the one he holds least of is chosen.
    /// With 40 wood due and 10 held, and 20 stone due and 5 held, it is the 20 stone, as 5 is less
    /// than 10.
    /// </summary>
    public override CurrencyAmount? GetRewardForUiOffer()
        => Building is { Level: 0 } building ? GetOptimalGetRewardForUiOffer(zones.GetCurrencyAmountsLeftToComplete(building.Entity)) : null;

    public override MissionData? GetMockMissionData()
    {
        // Null lets this mission start itself. That includes an unknown building or a missing
        // trigger, which Init then reports as an error.
        if (Building is not { Level: 0 } building || !building.Entity.HasBuildTrigger || buildings.IsUnlocked(building))
            return null;
        // A missing required building goes before the plot: clearing is only asked for once no
        // such building is found.
        if (provider.FindMissing(building.BuildingData.RequiredBuildings.Where(replacements.NeedsMission)) is { } missing)
            return replacements.GetMockMissionDataForBuildUpgrade(MissionData, missing);
        return building.Entity is { HasUnlockBuildingByDestroyResources: true, UnlockBuildingByDestroyResources.Value.IsAllResourcesCollected: false }
            ? MissionsMockGenerateProvider.GetMockMissionDataForUnlockBuildingByDestroyResource(MissionData) : null;
    }

    private void Follow(BuildingView building, TriggerZone zone)
    {
        buildings.OnBuildingBuild.Where(built => built == building).Subscribe(_ => CompleteBuilt()).TiedTo(Disposable);
        // If this returns true, the timer waits for the next start signal of this building.
        // Otherwise a wait that isn't over is shown at once, with the end and length returned
        // here.
        if (zones.IsCompleteBuildProcess(building.Entity, out bool isOver, out var end, out int seconds))
            zones.OnStartTimer.Where(timer => timer.Entity == building.Entity).Subscribe(timer => StartTimer(timer.CompleteDateTime, timer.TotalTime))
                .TiedTo(Disposable);
        else if (!isOver)
            StartTimer(end, seconds);
        // The prepended value shows the amounts right away, without waiting for the first payment.
        zones.OnUpdateSpendProcess.Prepend(Unit.Default).Subscribe(_ => ShowResources(zones.GetCurrencyAmountsLeftToComplete(building.Entity)))
            .TiedTo(Disposable);
        // A running build process counts as well, since the zone may be hidden by then. Otherwise
        // the arrow waits for the zone to appear, and only for the first time, so that LeadTo
        // doesn't create a second root.
        if (zone.Object.IsActiveInScene || building.HasBuildProcess)
            LeadTo(building, zone);
        else
            zone.OnShow.Where(static isShown => isShown).Take(1).Subscribe(_ => LeadTo(building, zone)).TiedTo(Disposable);
        SubscribeChangeIndicatorOffset(building.Entity);
    }

    /// <summary>
    /// Leads to the position of the zone. The zone disappears as soon as everything is paid, but the arrow stays until the
    /// building is complete.
    /// </summary>
    private void LeadTo(BuildingView building, TriggerZone zone)
    {
        // The root hangs on the building and not on the zone, so hiding the zone doesn't hide the
        // arrow. It is destroyed with the mission.
        var root = building.Object.Add(new SceneObject($"TargetIndicatorRootFor_{zone.Object.Name}"));
        root.Transform.Position = zone.Transform.Position;
        Disposable.Add(R3.Disposable.Create(root.Destroy));
        PointAt(root, zone);
    }

    private void CompleteBuilt()
    {
        // Set before the progress is reported, because listeners read it through GetProgressValue
        // and GetProgressBarText.
        _isBuilt = true;
        CompleteWithProgress();
    }
}

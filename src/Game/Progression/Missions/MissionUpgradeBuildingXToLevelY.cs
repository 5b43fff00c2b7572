/*
 * Runs a mission that ends when the building with the id in ParamX reaches the level in ParamY.
 * Init parses both into fields that the progress methods read, ends at once on an error or a level
 * already reached, and otherwise follows the building's signals, timer and payments. Each level-up
 * goes through CheckLevel, which completes the mission or refreshes its progress.
 * GetMockMissionData parses for itself and returns a row for a mission that has to come first, or
 * null.
 */
using System.Globalization;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Progression.Missions;

/// <summary>Requires a level of a building. Lower levels come first as missions of their own, each after what it requires.</summary>
public sealed class MissionUpgradeBuildingXToLevelY(
    SignalBus signals, GameConfig config, IBuildingsProvider provider, IUpgradeTriggerZoneAddedReactiveSystem zones, IUpgradeProvider upgrades,
    MissionsMockGenerateProvider replacements) : Mission
{
    public const string Kind = "UpgradeBuilding_X_ToLevel_Y";

    private BuildingView? _building;
    private int _requiredLevel;

    /// <summary>
    /// Changes from the build zone to the upgrade zone once the level rises above 0. It is null for
    /// an unbuilt building without a build trigger, and PointAtZone then uses the building itself.
    /// </summary>
    private TriggerZone? Zone => _building switch
    {
        { Level: > 0, Entity: var entity } => entity.UpgradeTrigger.Data.UpgradeTriggerZone,
        { Entity: { HasBuildTrigger: true } entity } => entity.BuildTrigger.Data.BuildTriggerZone,
        _ => null,
    };

    private string BuildingId => MissionData.ParamX;
    /// <summary>
    /// Capped, so a building above the required level doesn't push progress past 1. Needs a
    /// successful TryParseData, since _building is null before it.
    /// </summary>
    private int CurrentLevel => Math.Min(_building!.Level, _requiredLevel);
    /// <summary>
    /// With 5 required, level 3 gives 4, and level 5 stays 5.
    /// </summary>
    private int NextLevel => Math.Min(CurrentLevel + 1, _requiredLevel);

    public override void Init()
    {
        if (TryParseData() is { } error)
        {
            CompleteWithError(error);
            return;
        }
        if (_building!.Level >= _requiredLevel)
        {
            CompleteWithProgress();
            return;
        }
        var entity = _building.Entity;
        // Building it moves the target to the upgrade zone, so the arrow has to be set again.
        signals.GetStream<SignalBuildingBuild>().Where(signal => signal.Building == _building).Subscribe(_ => PointAtZone()).TiedTo(Disposable);
        signals.GetStream<SignalBuildingLevelUp>().Where(signal => signal.Building == _building).Subscribe(_ => CheckLevel()).TiedTo(Disposable);
        // The out values describe a running timer only if the call returns false and isOver is
        // false too. If it returns true, the timer is awaited instead.
        if (zones.IsCompleteUpgradeProcess(entity, out bool isOver, out var end, out int seconds))
            zones.OnStartTimer.Where(timer => timer.Entity == entity).Subscribe(timer => StartTimer(timer.CompleteDateTime, timer.TotalTime))
                .TiedTo(Disposable);
        else if (!isOver)
            StartTimer(end, seconds);
        // The prepended value shows the remaining price at once, before any payment is made.
        zones.OnUpdateSpendProcess.Prepend(Unit.Default).Subscribe(_ => ShowResources(zones.GetCurrencyAmountsLeftToComplete(entity))).TiedTo(Disposable);
        PointAtZone();
        SubscribeChangeIndicatorOffset(entity);
    }

    public override string GetCaption() => string.Format(CultureInfo.CurrentUICulture, CaptionTemplate, _building?.GetCaptionLocalize(NextLevel) ?? "");

    public override string GetDestination() => Words.GetName(config.GetRequiredBuilding(BuildingId, _requiredLevel), provider);

    public override float GetProgressValue() => (float)CurrentLevel / _requiredLevel;

    public override string GetProgressBarText()
    {
        var (current, required) = GetShownLevels();
        return $"{current}/{required}";
    }

    /// <summary>
    /// Measures the displayed levels, unlike GetProgressValue, which spans the real ones.
    /// </summary>
    public override float GetProgressBarValue()
    {
        var (current, required) = GetShownLevels();
        return Math.Clamp((float)current / required, 0, 1);
    }

    public override CurrencyAmount? GetRewardForUiOffer()
        => _building is { IsGone: false } ? GetOptimalGetRewardForUiOffer(zones.GetCurrencyAmountsLeftToComplete(_building.Entity)) : null;

    public override MissionData? GetMockMissionData()
    {
        if (TryParseData() is not null || _building!.Level >= _requiredLevel)
            return null;
        // A missing requirement goes before the building's own lower levels. One that needs no
        // mission falls through to the level check.
        if (!upgrades.CheckRequiredBuildings(_building.Entity, out var missing) && replacements.NeedsMission(missing))
            return replacements.GetMockMissionDataForBuildUpgrade(MissionData, missing);
        // From level 2 with 5 required, this asks for level 3. From level 4 it returns null,
        // because this mission covers the last step itself.
        return _building.Level + 1 < _requiredLevel
            ? replacements.GetMockMissionDataForBuildBuilding(BuildingId, _building.Level + 1, MissionData) : null;
    }

    /// <summary>Reads the parameters of the mission. Returns an error message, or null when they are valid.</summary>
    private string? TryParseData()
    {
        if (!int.TryParse(MissionData.ParamY, CultureInfo.InvariantCulture, out _requiredLevel))
            return $"Mission {MissionData} ParamY is not valid";
        _building = provider.GetBuildingViewById(BuildingId);
        if (_building is null)
            return $"Mission {MissionData} not found building for buildingDataId : {BuildingId}";
        // Zone reads the upgrade trigger of a built building, so one without it is rejected here.
        return _building.Entity.HasUpgradeTrigger ? null : $"Mission {MissionData} not found OcUpgradeTrigger component for buildingDataId : {BuildingId}";
    }

    private void PointAtZone() => PointAt(Zone?.Object ?? _building!.Object);

    private void CheckLevel()
    {
        if (_building!.Level >= _requiredLevel)
            CompleteWithProgress();
        else
            UpdateProgress();
    }

    /// <summary>
    /// Returns the current and the required level as displayed. From some level on, a building may have another name and count
    /// its levels from 1 again. The last level under one such name counts as 0 under the next.
    /// </summary>
    private (int Current, int Required) GetShownLevels()
    {
        var table = config.GetBuildingsTableData();
        bool hasCurrent = table.TryGetBuildingOverrideData(BuildingId, CurrentLevel, out var current),
            hasNext = table.TryGetBuildingOverrideData(BuildingId, NextLevel, out var next);
        // Suppose a new name starts at level 6 and 8 is required. At level 5 the names differ, so
        // 0 is shown; at level 6 it is 1.
        int shown = !hasCurrent || !hasNext ? CurrentLevel : current.DisplayName == next.DisplayName ? current.Level : 0;
        // Adds the levels still missing to the shown one: at level 5 of 8 that is 0 + 8 - 5, so
        // "0/3". The cap keeps the goal within the levels of the next name.
        return (shown, hasNext ? Math.Min(shown + _requiredLevel - CurrentLevel, table.GetMaxOverrideLevel(BuildingId, NextLevel)) : _requiredLevel);
    }
}

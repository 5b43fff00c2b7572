/*
 * Has the player clear the objects on a building's plot, and completes when none is left to
 * collect. Init validates the row and hands the plot to Follow, which highlights it and recounts
 * after each destroyed resource. CountCleared derives the progress from the objects themselves, so
 * nothing has to be restored from the save. It also moves the arrow, which the delayed camera
 * flight needs as its target.
 */
using System.Globalization;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Construction.Unlocks;

namespace Keepshore.Game.Progression.Missions;

/// <summary>Requires the plot of a building to be cleared.</summary>
public sealed class MissionUnlockBuildingByDestroyResourceX(
    SignalBus signals, IBuildingsProvider provider, ICharactersController characters, CharactersHelper helper, TweenSystem tweens) : Mission
{
    public const string Kind = "UnlockBuildingByDestroyResource_X";

    /// <summary>Delay before the camera shows the plot, in seconds.</summary>
    private const float LookDelay = 1;

    /// <summary>
    /// Null until Follow has run, and it stays so if Init ends with an error. The texts therefore
    /// read it with a null check.
    /// </summary>
    private OcUnlockBuildingByDestroyResources? _plot;
    private int _cleared;

    public override void Init()
    {
        var building = provider.GetBuildingViewById(MissionData.ParamX);
        if (MissionData.ParamX.Length == 0)
            CompleteWithError($"{nameof(MissionUnlockBuildingByDestroyResourceX)} ParamX is is not valid for mission : {MissionData}");
        else if (building is null)
            CompleteWithError($"{nameof(MissionUnlockBuildingByDestroyResourceX)} not found building for buildingDataId : {MissionData.ParamX}");
        else if (!building.Entity.HasUnlockBuildingByDestroyResources)
            CompleteWithError($"{nameof(MissionUnlockBuildingByDestroyResourceX)} not found component UnlockBuildingByDestroyResources building for "
                + $"buildingDataId : {MissionData.ParamX}");
        else
            Follow(building, building.Entity.UnlockBuildingByDestroyResources.Value);
    }

    public override string GetCaption() => string.Format(CultureInfo.CurrentUICulture, CaptionTemplate, _plot?.Count);

    /// <summary>
    /// With 3 of 4 objects cleared this gives 0.75; the cast prevents integer division, which would
    /// give 0. The check of the count avoids dividing by zero.
    /// </summary>
    public override float GetProgressValue() => _plot is { Count: > 0 } ? (float)_cleared / _plot.Count : 1;

    public override string GetProgressBarText() => $"{_cleared}/{_plot?.Count}";

    private void Follow(BuildingView building, OcUnlockBuildingByDestroyResources plot)
    {
        _plot = plot;
        // A building that already stands counts as fully cleared, whatever is left on its plot.
        if (building.Level > 0)
        {
            _cleared = plot.Count;
            CompleteWithProgress();
            return;
        }
        CountCleared();
        // The count may have completed the mission already, and then the highlight must not be
        // switched on nor anything subscribed.
        if (IsDispose)
            return;
        plot.ShowBacklight(true);
        Disposable.Add(R3.Disposable.Create(() => plot.ShowBacklight(false)));
        // The signal is only a prompt to recount, so one for an object elsewhere leaves the number
        // as it was.
        signals.GetStream<SignalCollectedResourceDestroyGuid>().Subscribe(_ => CountCleared()).TiedTo(Disposable);
        // Tied to the mission, so the camera doesn't fly if the plot is cleared within the delay.
        tweens.RealDelay(LookDelay, () => FlyToTarget(null)).TiedTo(Disposable);
    }

    /// <summary>Counts what is cleared, and points at the nearest remaining object.</summary>
    private void CountCleared()
    {
        // With a count of 5 and 2 objects still collectable, 3 are cleared and the bar shows 3/5.
        CollectedResource[] left = [.. _plot!.Resources.Where(static resource => resource.CanCollect)];
        _cleared = _plot.Count - left.Length;
        // Reported before completion, so that listeners see the full count while the mission still
        // runs.
        UpdateProgress();
        // PointAt ignores a target that already has the arrow, so recounting doesn't recreate it.
        // Without a main character, distances are measured from the origin.
        if (left.Length == 0)
            Complete();
        else if (helper.GetNearestTarget(characters.PlayerMain?.Transform.Position ?? default, left) is { } nearest)
            PointAt(nearest.Object);
    }
}

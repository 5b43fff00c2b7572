using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Navigation;

namespace Keepshore.Game.Construction.Unlocks;

/// <summary>Unlocks buildings whose rules are met, and holds them back while something else is being shown.</summary>
public sealed class BuildingUnlocks(IUnlockBuildingRuleMatcher rules, BuildingRecords records, INavMeshController navigation)
{
    private readonly Subject<BuildingView> _onUnlock = new();
    private readonly List<BuildingView> _heldBack = [];
    private int _holds;

    public Observable<BuildingView> OnUnlock => _onUnlock;
    public bool IsHeld => _holds > 0;

    /// <inheritdoc cref="IBuildingsController.HoldUnlocks"/>
    public IDisposable Hold()
    {
        _holds++;
        return Disposable.Create(() =>
        {
            if (--_holds == 0)
                UnlockHeldBack();
        });
    }

    public bool AreRulesMet(BuildingView building) => rules.IsUnlocked(building);

    /// <inheritdoc cref="IBuildingsController.CheckUnlockBuilding"/>
    public bool Check(BuildingView building)
    {
        if (building.IsGone || !building.Object.IsActiveInScene || !building.IsLocked || !rules.IsUnlocked(building))
            return false;
        building.Unlock(shouldSkipEvent: true);
        if (IsHeld)
            _heldBack.Add(building);
        else
            Unlock(building);
        return !IsHeld;
    }

    /// <summary>Unlocks a building that needs no payment, and builds it unless the save has its level.</summary>
    public void Activate(BuildingView building)
    {
        if (records.Has(building))
            building.SetIsActive(true);
        else
            building.PutIntoUse();
        building.Unlock();
        _onUnlock.OnNext(building);
    }

    /// <summary>Gives a building the last level that the save knows, if it isn't built.</summary>
    public void GiveBackLevel(BuildingView building)
    {
        if (building.Level > 0 || records.GetLastLevel(building) is not (> 0 and var level))
            return;
        building.SetLevel(level);
        building.PutIntoUse();
    }

    private void Unlock(BuildingView building)
    {
        if (building.ActivateOnStart)
        {
            Activate(building);
            return;
        }
        GiveBackLevel(building);
        _onUnlock.OnNext(building);
        building.Unlock();
        navigation.UpdateNavMeshOnNextFrame();
    }

    private void UnlockHeldBack()
    {
        var waiting = _heldBack.ToArray();
        _heldBack.Clear();
        foreach (var building in waiting)
            Unlock(building);
        navigation.UpdateNavMeshNow(fireSignal: true, complete: null);
    }
}

/*
 * Finds buildings that have appeared in the home scene since the last check, and gives them their
 * saved state. The signals only raise _needsCheck, and LateTick does the work, so several signals
 * before one tick cost a single check.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Navigation;
using Keepshore.Game.Construction;
using Keepshore.Game.Data;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>Prepares the buildings that a new level of another building adds at home, as if they had been there from the start.</summary>
public sealed class SceneResourceController(
    SignalBus signals, IDataLoadController loader, IGameDataController data, IBuildingsController buildings, INavMeshController navigation,
    ISceneController scenes, Scene scene, Lifetime lifetime) : IInitializable, ILateTickable
{
    private bool _needsCheck;

    public void Initialize()
    {
        // On a travel level nothing is subscribed, so _needsCheck stays false and LateTick does no
        // work.
        if (scenes.IsTravelLevel)
            return;
        signals.GetStream<SignalBuildingLevelUp>().Where(static signal => !signal.IsRestore).Subscribe(_ => _needsCheck = true).TiedTo(lifetime);
        signals.GetStream<SignalLevelStart>().Subscribe(_ => _needsCheck = true).TiedTo(lifetime);
    }

    public void LateTick()
    {
        if (_needsCheck)
            PrepareBuildings(loader.SceneLoadedData!.buildings);
        _needsCheck = false;
    }

    private void PrepareBuildings(List<BuildingView> known)
    {
        // ToList fixes the result before known grows below; a lazy query would then find nothing
        // new. With 5 known of 7 found, it holds 2.
        var added = scene.FindAll<BuildingView>().Except(known).ToList();
        if (added.Count == 0)
            return;
        // This is the loader's own list, so the next check passes over these buildings.
        known.AddRange(added);
        buildings.PrepareBuildings(added);
        foreach (var building in added)
        {
            if (data.CurrentGameData.LevelVo.BuildingVo.TryGetValue(building.Guid, out var saved))
                buildings.RestoreState(building.Entity, saved);
            buildings.RestoreBuildingProgressData(building.Entity);
        }
        // Once, after all new buildings have their state.
        navigation.UpdateNavMeshNow(fireSignal: false, complete: null);
    }
}

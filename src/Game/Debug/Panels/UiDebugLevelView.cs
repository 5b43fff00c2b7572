/*
 * Searches the scene on demand and writes what it finds to the log, with some buttons that act on
 * the level itself. Construct stores the scene and the log and binds each control to a handler;
 * the searches run at the click, so they see the scene as it is then. The key check only proposes
 * keys and assigns none, whereas the reset to level 0 changes looks and the removal of a building
 * changes the state of the game. Which of the last two buttons is offered depends on whether this
 * is a travel level.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Navigation;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Data;
using Keepshore.Game.Ecs;
using Keepshore.Game.Inventory.Finds;
using Keepshore.Game.Progression.Tutorial;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Debug.Panels;

/// <summary>Helps the author of a level: counts what is placed, finds missing keys, and shows how far things reach. Results are in the log.</summary>
public sealed class UiDebugLevelView(IDebugSheet sheet) : UiDebugPanel
{
    public readonly Toggle toggleReach = sheet.Toggle("Reach of marks, chests and towers");
    public readonly Button buttonPrepareGuid = sheet.Line().Button("Check keys");
    public readonly Button buttonFindDouble = sheet.Button("Same buildings");
    public readonly Button buttonShowBuildCount = sheet.Line().Button("Count buildings");
    public readonly Button buttonShowWeapons = sheet.Button("Count weapons");
    public readonly Button buttonBuildNavMesh = sheet.Line().Button("Ground anew");
    public readonly Button buttonReapplyHero = sheet.Button("Hero onto ground");
    public readonly Button buttonSetLevelsToZero = sheet.Line().Button("All to level 0");
    public readonly Button buttonShowUpgradeFx = sheet.Button("Castle show");
    public readonly Button buttonDestroyNearest = sheet.Button("Remove nearest building");

    /// <summary>
    /// One instance serves both states of the toggle, so switching off reaches the same object that
    /// was switched on.
    /// </summary>
    private readonly ReachLines _reach = new();
    private Scene _scene = null!;
    private Log _log = null!;

    public void Construct(
        INavMeshController ground, IBuildingsProvider buildings, ICharactersController characters, IUpgradeBuildingController upgrades, ISceneController scenes,
        BuildTargetAddedReactiveSystem targets, Scene scene, Log log)
    {
        (_scene, _log) = (scene, log);
        On(toggleReach, isOn => _reach.Show(scene, isOn));
        On(buttonPrepareGuid, () => PrepareGuid(scenes.IsTravelLevel));
        On(buttonFindDouble, FindDoubleBuildingView);
        // Leaves alsoInactive at its default, unlike the search for doubles, so the two need not
        // look at the same set of buildings.
        On(buttonShowBuildCount, () => log.Error($"{nameof(LevelSceneConfig)} buildings count = {scene.FindAll<BuildingView>().Count}"));
        On(buttonShowWeapons, ShowWeaponSelectors);
        On(buttonBuildNavMesh, () => ground.BuildNavMesh(complete: null, shouldSkipFrame: true));
        On(buttonReapplyHero, () => ground.UpdateNavMeshNow(fireSignal: true, complete: null));
        On(buttonSetLevelsToZero, SetLevelsToZero);
        // The castle is looked up at the click, not while the panel is constructed. The button is
        // hidden on travel levels, see below.
        On(buttonShowUpgradeFx,
            () => upgrades.ShowUpgradeFxCastleExpandCamera(buildings.GetCastleExpandMain()!.Entity, complete: null, showFxCastleExpandAction: null));
        On(buttonDestroyNearest, () => DestroyNearest(buildings, characters, targets));
        buttonShowUpgradeFx.Object.IsActive = !scenes.IsTravelLevel;
        buttonDestroyNearest.Object.IsActive = scenes.IsTravelLevel;
    }

    /// <summary>Offers a new key for each thing that the save can't remember, because it has none or shares it with another.</summary>
    private void PrepareGuid(bool isIsland)
    {
        // Collects the keys seen so far. The query for shared keys fills it while it runs, so that
        // query must be enumerated just once: a second pass would find every key already taken and
        // report all of them.
        var keys = new HashSet<string>();
        // The player's own barracks on an island need none, because they are saved at home.
        var buildings = Find<BuildingView>().Where(thing => !isIsland || thing.Get<BuildingView>()!.IsEnemy);
        // What grows back is never saved as used up.
        var plants = Find<InteractiveObject>().Where(static thing => !thing.Get<InteractiveObject>()!.ShouldRepair);
        // Inactive things are included by Find, so parts of the level that are switched off at the
        // moment are checked too.
        var missing = buildings.Concat(plants).Concat(Find<CollectableObject>()).Concat(Find<TutorialStep>())
            .Where(static thing => thing.Get<MapGuid>() is null);
        // Add returns false for a key that is already in the set, so the first holder keeps its
        // key and only later ones are reported. With the keys A, B, A, A the third and fourth
        // things are listed.
        var shared = _scene.FindAll<MapGuid>(alsoInactive: true).Where(key => !keys.Add(key.Guid)).Select(static key => key.Object);
        int count = 0;
        foreach (var thing in missing.Concat(shared))
        {
            count++;
            // The new key is only written to the log. The thing itself stays as it is, so a second
            // click lists it again with a different key.
            _log.Info($"set guid {Guid.NewGuid()} for {thing.Name}");
        }
        _log.Info($"[{nameof(UiDebugLevelView)}] {count} things need a key of their own");

        IEnumerable<SceneObject> Find<T>() where T : Component => _scene.FindAll<T>(alsoInactive: true).Select(static part => part.Object);
    }

    private void FindDoubleBuildingView()
    {
        var all = _scene.FindAll<BuildingView>(alsoInactive: true);
        // Buildings with an empty id are left out, because they would otherwise form one group and
        // look like copies of each other.
        var doubles = all.GroupBy(static view => view.BuildingData.Id).Where(static same => same.Key.Length > 0 && same.Count() > 1).ToList();
        if (doubles.Count == 0)
            _log.Info($"[{nameof(UiDebugLevelView)}] no building was placed twice");
        foreach (var same in doubles)
        {
            // The count is the number of surplus copies, but the names below are those of the
            // whole group: three buildings with one id give count = 2 and three names.
            _log.Error($"find double for buildingDataId = {same.Key}; count = {same.Count() - 1}");
            foreach (var view in same)
                _log.Error(view.Object.Name);
        }
    }

    private void ShowWeaponSelectors()
    {
        var selectors = _scene.FindAll<WeaponSelectorBase>();
        _log.Error($"{nameof(LevelSceneConfig)} weaponSelectors count = {selectors.Count}");
        foreach (var selector in selectors)
            _log.Error($"weaponSelector = {selector.Object.Name}");
    }

    /// <summary>Shows all buildings as they look before they are built. Their levels in the game stay.</summary>
    private void SetLevelsToZero()
    {
        var views = _scene.FindAll<BuildingView>(alsoInactive: true);
        _log.Info($"buildingViews count = {views.Count}");
        foreach (var view in views)
            view.LevelView?.SetLevel(0);
    }

    /// <summary>Turns the raiders' building that is nearest to the hero into a ruin, but not the keep, without which nobody could win.</summary>
    private static void DestroyNearest(IBuildingsProvider buildings, ICharactersController characters, BuildTargetAddedReactiveSystem targets)
    {
        // Without a hero there is no point to measure from, so the click does nothing.
        if (characters.PlayerMain is not { } hero)
            return;
        GameEntity? nearest = null;
        // Starts at the largest float so that the first suitable building is accepted. The
        // comparison is strict, so of two equally distant buildings the one listed first stays
        // chosen.
        float distance = float.MaxValue;
        foreach (var entity in buildings.GetAllBuildings())
        {
            // Measured before the filter below, so each listed entity must have a Building, even
            // one that is then passed over.
            float away = entity.Building.Transform.Position.FlatDistanceTo(hero.Transform.Position);
            if (entity is { HasBuildingTarget: true, Building.IsEnemy: true, HasCastle: false, HasCastleMainLevel: false } && away < distance)
                (nearest, distance) = (entity, away);
        }
        if (nearest is null)
            return;
        // The filter demanded HasBuildingTarget, so the target's data can be read here. The ruin
        // is requested before the entity is marked as destroyed.
        targets.LeaveRuin(nearest.Building, nearest.BuildingTarget.Data);
        nearest.IsDestroyed = true;
    }
}

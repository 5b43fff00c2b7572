/*
 * Takes buildings from locked to unlocked to built, and mirrors their levels and prepared
 * constructions into the save data. SetSceneData has to supply the buildings before SetLoadedData,
 * which prepares and restores them at home but only transfers levels on a travel level. During
 * play, an activation or a gained level schedules a check on the next frame, which tests locked
 * buildings against the unlock rules. A building that passes is unlocked at once or, while a hold
 * is active, queued until the last token is disposed.
 */
using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Battle.Attacks;
using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Buildings.Unlocks;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Shell.Navigation;
using Keepshore.Game.Shell.Scenes;
using R3;

namespace Keepshore.Game.Buildings;

/// <summary>Manages the state of all buildings in the level, and keeps it in the save.</summary>
public interface IBuildingsController
{
    /// <summary>Number of enemy buildings that can still be destroyed.</summary>
    int LeftEnemyBuildings { get; }

    /// <summary>
    /// Emits on each activation signal, and during preparation for each building that is neither
    /// locked nor in its build process, even if its level is still 0.
    /// </summary>
    Observable<BuildingView> OnBuildingActivate { get; }

    /// <summary>
    /// Emits when an unlock takes effect, so a queued building is reported only after the last hold
    /// ends. Clearing the lock by restoring a level does not emit here.
    /// </summary>
    Observable<BuildingView> OnBuildingUnlock { get; }

    Observable<BuildingView> OnBuildingBuild { get; }

    /// <summary>
    /// Emits after the building's key is noted in the save data and before the save is requested.
    /// </summary>
    Observable<BuildingView> OnBuildingBuildPrepare { get; }

    /// <summary>Whether unlocked buildings wait because something else is being shown.</summary>
    bool BlockUnlockBuilding { get; }

    /// <summary>Holds back all unlocks until every holder has disposed its token.</summary>
    IDisposable HoldUnlocks();

    /// <summary>Builds everything that has a build zone, free of charge and regardless of requirements.</summary>
    void BuildAllBuildings();

    /// <summary>Destroys all enemy buildings.</summary>
    void DestroyAllEnemyBuildings();

    /// <summary>Returns whether all unlock rules are met.</summary>
    bool IsUnlocked(BuildingView building);

    /// <summary>Sets the initial state of buildings.</summary>
    void PrepareBuildings(IReadOnlyList<BuildingView> buildings);

    void RestoreState(GameEntity entity, BuildingVo building);

    /// <summary>Restores partial payments and running timers.</summary>
    void RestoreBuildingProgressData(GameEntity entity);

    void CheckUnlockBuildings();

    /// <returns>True if this call has unlocked the building.</returns>
    bool CheckUnlockBuilding(BuildingView building);

    /// <summary>Writes the building's level into the save data, without requesting a save.</summary>
    void SaveBuildingData(BuildingView view);
}

/// <inheritdoc cref="IBuildingsController"/>
public sealed class BuildingsController(
    SignalBus signals,
    ICurrencyController purse,
    IBuildingsProvider provider,
    ISceneController scenes,
    IBuildTriggerZoneAddedReactiveSystem buildZones,
    IUpgradeTriggerZoneAddedReactiveSystem upgradeZones,
    INavMeshController navigation,
    ITargetBuildingProvider targets,
    IUnlockBuildingRuleMatcher rules,
    TweenSystem tweens,
    Lifetime lifetime,
    Log log) : IBuildingsController, ISceneDataLoad, ISetLoadedData, IInitializable
{
    private readonly Subject<BuildingView> _onBuildingActivate = new();
    private readonly Subject<BuildingView> _onBuildingUnlock = new();
    private readonly Subject<BuildingView> _onBuildingBuild = new();
    private readonly Subject<BuildingView> _onBuildingBuildPrepare = new();
    /// <summary>
    /// Buildings whose lock is already cleared, but whose unlock events still wait for the last
    /// hold to end.
    /// </summary>
    private readonly List<BuildingView> _blockedUnlockBuildings = [];
    private List<BuildingView> _buildings = [];
    /// <summary>
    /// Empty until SetLoadedData replaces it with the loaded level data; Saved and Prepared read
    /// and write through it.
    /// </summary>
    private LevelVo _save = new();
    /// <summary>
    /// The pending unlock check, kept so that several requests before it runs share one check.
    /// </summary>
    private Tween _check;
    private int _holds;

    /// <summary>
    /// Result of the last count, which is taken after loading and after each completed destruction.
    /// </summary>
    public int LeftEnemyBuildings { get; private set; }

    public Observable<BuildingView> OnBuildingActivate => _onBuildingActivate;

    public Observable<BuildingView> OnBuildingUnlock => _onBuildingUnlock;

    public Observable<BuildingView> OnBuildingBuild => _onBuildingBuild;

    public Observable<BuildingView> OnBuildingBuildPrepare => _onBuildingBuildPrepare;

    public bool BlockUnlockBuilding => _holds > 0;

    /// <summary>
    /// Saved levels by building key. The dictionary is created inside the save data on first
    /// access, so additions become part of it.
    /// </summary>
    private Dictionary<string, BuildingVo> Saved => _save.BuildingVo ??= [];

    /// <summary>
    /// Keys of buildings whose construction was prepared but not yet finished. Restore builds them
    /// on the next load.
    /// </summary>
    private List<string> Prepared => _save.BuildingBuildPrepare ??= [];

    public void Initialize()
    {
        // Enemy buildings are counted on travel levels too, so this subscription comes before the
        // early return. The ones after it unlock and save buildings, which happens only at home.
        signals.GetStream<SignalBuildingDestroyComplete>().Subscribe(_ => CountEnemyBuildings()).TiedTo(lifetime);
        if (scenes.IsTravelLevel)
            return;
        signals.GetStream<SignalBuildingActivate>().Subscribe(signal => BuildingActivate(signal.Building)).TiedTo(lifetime);
        signals.GetStream<SignalBuildingBuild>().Subscribe(signal => _onBuildingBuild.OnNext(signal.Building)).TiedTo(lifetime);
        signals.GetStream<SignalBuildingBuildPrepare>().Subscribe(signal => BuildingBuildPrepare(signal.Building)).TiedTo(lifetime);
        // Restored levels are left out, because they come from the save and need not be written
        // back to it.
        signals.GetStream<SignalBuildingLevelUp>().Where(signal => !signal.IsRestore).Subscribe(signal => BuildingLevelUp(signal.Building)).TiedTo(lifetime);
    }

    public void SetSceneData(SceneLoadedDto sceneData) => _buildings = sceneData.buildings;

    public void SetLoadedData(GameDataVo data, bool useDefaultData)
    {
        _save = data.LevelVo;
        if (scenes.IsTravelLevel)
        {
            TransferLevels(data.ArmyTransfer ?? []);
        }
        else
        {
            // Preparation resets levels to 0, so it has to come before Restore, which puts the
            // saved levels on top.
            PrepareBuildings(_buildings);
            Restore();
        }
        CountEnemyBuildings();
    }

    public void PrepareBuildings(IReadOnlyList<BuildingView> buildings)
    {
        // All levels are reset before the next loop asks the rules, so no rule is evaluated while
        // some buildings are still waiting for their reset.
        foreach (var building in buildings)
        {
            if (!building.IsEnemy)
                building.SetLevel(0);
            // Each call subscribes again, so preparing the same building twice would pay its
            // reward twice.
            building.OnBuild.Subscribe(Reward).TiedTo(building);
        }
        foreach (var building in buildings)
        {
            if (!rules.IsUnlocked(building))
                building.Lock();
            else if (building.ActivateOnStart)
                UnlockAndActivateBuilding(building);
        }
        foreach (var building in buildings)
        {
            // A missing dictionary counts as no process. An upgrade takes precedence: if a key is
            // in both dictionaries, only the upgrade flag is set.
            building.SetHasUpgradeProcess(_save.BuildingsUpgradeProcessStart?.ContainsKey(building.Guid) == true);
            building.SetHasBuildProcess(!building.HasUpgradeProcess && _save.BuildingsBuildProcessStart?.ContainsKey(building.Guid) == true);
            // A building in its build process has to be unlocked even if its rules are not met
            // now, and without an event, since it is not a new unlock. It is not reported as
            // active either.
            if (building.HasBuildProcess)
                building.Unlock(shouldSkipEvent: true);
            else if (!building.IsLocked)
                BuildingActivate(building);
        }
    }

    public void RestoreState(GameEntity entity, BuildingVo building)
    {
        var view = entity.BuildingView.BuildingView;
        view.RestoreState(building);
        // A built building no longer needs the zone where its construction is paid.
        if (view.Level > 0 && entity.HasBuildTrigger)
            buildZones.HideTriggerZone(entity);
    }

    public void RestoreBuildingProgressData(GameEntity entity)
    {
        if (entity.HasBuildTrigger)
            buildZones.RestoreProgress(entity);
        if (entity.HasUpgradeTrigger)
            upgradeZones.RestoreProgress(entity);
    }

    public void CheckUnlockBuildings()
    {
        foreach (var building in _buildings)
            CheckUnlockBuilding(building);
    }

    public bool CheckUnlockBuilding(BuildingView building)
    {
        // The cheap state tests come first, and the rules are asked only for a locked building
        // that is present and active in the scene.
        if (building.IsGone || !building.Object.IsActiveInScene || !building.IsLocked || !rules.IsUnlocked(building))
            return false;
        // The lock is cleared even during a hold, so that a later check skips this building
        // instead of queueing it twice. The event follows in UnlockBuilding.
        building.Unlock(shouldSkipEvent: true);
        if (BlockUnlockBuilding)
            _blockedUnlockBuildings.Add(building);
        else
            UnlockBuilding(building);
        return !BlockUnlockBuilding;
    }

    public bool IsUnlocked(BuildingView building) => rules.IsUnlocked(building);

    public void SaveBuildingData(BuildingView view)
    {
        // The key identifies the entry, so buildings without one would overwrite each other's
        // level.
        if (view.Guid.Length == 0)
        {
            log.Error($"[{nameof(BuildingsController)}] BuildingLevelUp error guid not set for building {view.Object.Name}, save data for this building skipped");
            return;
        }
        if (!Saved.TryGetValue(view.Guid, out var saved))
            Saved.Add(view.Guid, saved = new BuildingVo());
        saved.Level = view.Level;
    }

    public IDisposable HoldUnlocks()
    {
        _holds++;
        // With two holders the count goes from 2 to 1 without effect, and from 1 to 0 it releases
        // the queue. R3 runs the action once per token, so disposing a token again does not end
        // another holder's hold.
        return Disposable.Create(() =>
        {
            if (--_holds == 0)
                UnlockBlockedBuildings();
        });
    }

    public void BuildAllBuildings()
    {
        foreach (var building in _buildings)
        {
            // The scene list keeps destroyed buildings, so they have to be skipped before their
            // entity is read.
            if (building.IsGone || building.IsActive || !building.Entity.HasBuildTrigger)
                continue;
            if (building.IsLocked)
                building.Unlock();
            buildZones.Build(building.Entity);
        }
    }

    public void DestroyAllEnemyBuildings()
    {
        // Copied, because destroying a target can change the group that is being enumerated.
        foreach (var target in targets.GetEnemyTarget(isEnemy: true).ToArray())
            target.ApplyDamage(new DamageData(float.MaxValue, null), isBaseTarget: true);
    }

    private void TransferLevels(List<ArmyTransferVo> transfers)
    {
        foreach (var transfer in transfers)
        {
            if (transfer.BuildingId is null || provider.GetBuildingViewById(transfer.BuildingId) is not { } building)
                continue;
            // Level 0 does not touch the lock, but a transferred level above 0 clears it.
            // Buildings without the transfer flag stay at 0 and are locked; those without a
            // transfer entry are left as they are.
            building.SetLevel(0);
            if (building.NedTransferLevel)
                building.SetLevel(transfer.Level);
            else
                building.Lock();
        }
    }

    private void Restore()
    {
        // Copied, because restoring a building may change the saved data.
        foreach (var (guid, saved) in Saved.ToArray())
        {
            if (provider.GetBuildingViewByGuid(guid) is { } building)
                RestoreState(building.Entity, saved);
        }
        // Progress follows the levels, so that the zones restore payments and timers on buildings
        // that already have their saved level.
        foreach (var entity in provider.GetAllBuildings())
            RestoreBuildingProgressData(entity);
        // Copied, because Reward removes the key from this list when a building is finished. Only
        // level 0 qualifies, so a building whose level was restored is not built a second time.
        foreach (string guid in Prepared.ToArray())
        {
            if (provider.GetBuildingViewByGuid(guid) is { Level: 0 } building)
                buildZones.Build(building.Entity);
        }
    }

    private void CountEnemyBuildings()
    {
        LeftEnemyBuildings = targets.GetEnemyTarget(isEnemy: true).Count;
        // Also fires right after loading if the level has no enemy buildings.
        if (LeftEnemyBuildings == 0)
            signals.Fire(new SignalBuildingDestroyAllEnemies());
    }

    private void UnlockAndActivateBuilding(BuildingView building)
    {
        building.SetIsActive(true);
        // A saved building keeps level 0 here and gets its level from Restore. Levelling it up
        // would store level 1 where the save may hold 3, before Restore has read it.
        if (building.Level == 0 && !Saved.ContainsKey(building.Guid))
            building.LevelUp();
        building.Unlock();
        _onBuildingUnlock.OnNext(building);
    }

    private void UnlockBuilding(BuildingView building)
    {
        if (building.ActivateOnStart)
        {
            UnlockAndActivateBuilding(building);
            return;
        }
        // Sends the building's own unlock event here, since CheckUnlockBuilding cleared the lock
        // silently.
        _onBuildingUnlock.OnNext(building);
        building.Unlock();
        navigation.UpdateNavMeshOnNextFrame();
    }

    private void BuildingActivate(BuildingView building)
    {
        CheckOnNextFrame();
        _onBuildingActivate.OnNext(building);
    }

    private void BuildingLevelUp(BuildingView building)
    {
        CheckOnNextFrame();
        SaveBuildingData(building);
    }

    private void CheckOnNextFrame()
    {
        // If one step raises three levels, the first request starts the delay and the other two
        // find it running, so the buildings are checked once.
        if (!_check.IsRunning)
            _check = tweens.RealDelay(0, CheckUnlockBuildings).TiedTo(lifetime);
    }

    private void BuildingBuildPrepare(BuildingView building)
    {
        // The key is stored before the save is requested, so that leaving during the construction
        // does not lose it.
        if (!Prepared.Contains(building.Guid))
            Prepared.Add(building.Guid);
        _onBuildingBuildPrepare.OnNext(building);
        signals.Fire(new SignalSaveGame());
    }

    /// <summary>Pays the reward in the same step in which the building is built, so that nothing is lost if the player leaves early.</summary>
    private void Reward(BuildingView building)
    {
        // Without this, the next load would still find the building among the prepared ones.
        Prepared.Remove(building.Guid);
        foreach (var amount in building.BuildingData.AddCurrencyOnBuild)
        {
            // Currencies with experience go through the resource panel, starting at the building's
            // position; others, including an amount without a currency, are added directly.
            if (amount.Currency is { HasXp: true })
                purse.SpendToResourcePanel(amount, building.Transform.Position);
            else
                purse.AddCurrency(amount);
        }
    }

    private void UnlockBlockedBuildings()
    {
        // The queue is copied and emptied first, because listeners of an unlock may start a new
        // hold and queue further buildings.
        var waiting = _blockedUnlockBuildings.ToArray();
        _blockedUnlockBuildings.Clear();
        foreach (var building in waiting)
            UnlockBuilding(building);
        navigation.UpdateNavMeshNow(fireSignal: true, complete: null);
    }
}

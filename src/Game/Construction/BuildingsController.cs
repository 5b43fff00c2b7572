using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Construction.Unlocks;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Construction;

/// <summary>Manages the state of all buildings in the level, and keeps it in the save.</summary>
public interface IBuildingsController
{
    /// <summary>Emits buildings that go into use. During <see cref="PrepareBuildings"/> it also emits unlocked ones that are not built yet.</summary>
    Observable<BuildingView> OnBuildingActivate { get; }

    Observable<BuildingView> OnBuildingUnlock { get; }

    Observable<BuildingView> OnBuildingBuild { get; }

    Observable<BuildingView> OnBuildingBuildPrepare { get; }

    /// <summary>Whether unlocks are held back, because something else is being shown.</summary>
    bool BlockUnlockBuilding { get; }

    /// <summary>Holds back all unlocks until every holder has disposed its token.</summary>
    IDisposable HoldUnlocks();

    /// <summary>Builds everything that has a build zone, free of charge and regardless of requirements.</summary>
    void BuildAllBuildings();

    /// <summary>Destroys all buildings of the enemy, which drop their loot.</summary>
    void DestroyAllEnemyBuildings();

    /// <summary>Returns whether all unlock rules are met.</summary>
    bool IsUnlocked(BuildingView building);

    /// <summary>Resets buildings that were added to the level, locks or builds them according to the rules, and restores their running work.</summary>
    void PrepareBuildings(IReadOnlyList<BuildingView> buildings);

    void RestoreState(GameEntity entity, BuildingVo building);

    /// <summary>Restores partial payments.</summary>
    void RestoreBuildingProgressData(GameEntity entity);

    void CheckUnlockBuildings();

    /// <returns>True if this call has unlocked the building. False while unlocks are held back.</returns>
    bool CheckUnlockBuilding(BuildingView building);

    /// <summary>Writes the building's level into the save data, without requesting a save.</summary>
    void SaveBuildingData(BuildingView view);
}

/// <inheritdoc cref="IBuildingsController"/>
public sealed class BuildingsController(
    SignalBus signals, ICurrencyController purse, ISceneController scenes, BuildingRecords records, BuildingUnlocks unlocks,
    IBuildTriggerZoneAddedReactiveSystem buildZones, ITargetBuildingProvider targets, TweenSystem tweens, Lifetime lifetime, Log log)
    : IBuildingsController, ISceneDataLoad, ISetLoadedData, IInitializable
{
    private readonly Subject<BuildingView> _onBuildingActivate = new();
    private readonly Subject<BuildingView> _onBuildingBuild = new();
    private readonly Subject<BuildingView> _onBuildingBuildPrepare = new();
    private List<BuildingView> _buildings = [];
    private Tween _check;

    public Observable<BuildingView> OnBuildingActivate => _onBuildingActivate;
    public Observable<BuildingView> OnBuildingUnlock => unlocks.OnUnlock;
    public Observable<BuildingView> OnBuildingBuild => _onBuildingBuild;
    public Observable<BuildingView> OnBuildingBuildPrepare => _onBuildingBuildPrepare;
    public bool BlockUnlockBuilding => unlocks.IsHeld;

    public void Initialize()
    {
        if (scenes.IsTravelLevel)
            return;
        signals.GetStream<SignalBuildingActivate>().Subscribe(signal => BuildingActivate(signal.Building)).TiedTo(lifetime);
        signals.GetStream<SignalBuildingBuild>().Subscribe(signal => _onBuildingBuild.OnNext(signal.Building)).TiedTo(lifetime);
        signals.GetStream<SignalBuildingBuildPrepare>().Subscribe(signal => BuildingBuildPrepare(signal.Building)).TiedTo(lifetime);
        signals.GetStream<SignalBuildingLevelUp>().Where(signal => !signal.IsRestore).Subscribe(signal => BuildingLevelUp(signal.Building)).TiedTo(lifetime);
    }

    public void SetSceneData(SceneLoadedDto sceneData) => _buildings = sceneData.buildings;

    public void SetLoadedData(GameDataVo data, bool useDefaultData)
    {
        if (scenes.IsTravelLevel)
        {
            records.TransferLevels(data.ArmyTransfer);
        }
        else
        {
            PrepareBuildings(_buildings);
            records.Restore();
        }
    }

    public void PrepareBuildings(IReadOnlyList<BuildingView> buildings)
    {
        // All levels are reset first, because the unlock rules compare those of other buildings.
        foreach (var building in buildings)
        {
            if (!building.IsEnemy)
                building.SetLevel(0);
            building.OnBuild.Subscribe(Reward).TiedTo(building);
        }
        foreach (var building in buildings)
        {
            // The barracks of an island need none, because they are saved at home.
            if (building.Guid.Length == 0)
                log.Error($"[{nameof(BuildingView)}] error not set guid for {building.Object.Name}");
            if (building.BuildingData.RequiredBuildings.Any(static required => required.Building is null))
                log.Error($"potential error : not set requiredBuilding for building {building.BuildingData.Id}");
            if (!unlocks.AreRulesMet(building))
                building.Lock();
            else if (building.ActivateOnStart)
                unlocks.Activate(building);
            else
                unlocks.GiveBackLevel(building);
        }
        foreach (var building in buildings)
        {
            records.RestoreProcesses(building);
            if (building.HasBuildProcess)
                building.Unlock(shouldSkipEvent: true);
            else if (!building.IsLocked)
                BuildingActivate(building);
        }
    }

    public void RestoreState(GameEntity entity, BuildingVo building) => records.RestoreState(entity, building);

    public void RestoreBuildingProgressData(GameEntity entity) => records.RestoreProgress(entity);

    public void CheckUnlockBuildings()
    {
        foreach (var building in _buildings)
            unlocks.Check(building);
    }

    public bool CheckUnlockBuilding(BuildingView building) => unlocks.Check(building);

    public bool IsUnlocked(BuildingView building) => unlocks.AreRulesMet(building);

    public void SaveBuildingData(BuildingView view) => records.SaveLevel(view);

    public IDisposable HoldUnlocks() => unlocks.Hold();

    public void BuildAllBuildings()
    {
        foreach (var building in _buildings)
        {
            if (building.IsGone || building.IsActive || !building.Entity.HasBuildTrigger)
                continue;
            if (building.IsLocked)
                building.Unlock();
            buildZones.Build(building.Entity);
        }
    }

    public void DestroyAllEnemyBuildings()
    {
        foreach (var target in targets.GetEnemyTarget(isEnemy: true).ToArray())
            target.ApplyDamage(new DamageData(float.MaxValue, null), isBaseTarget: true);
    }

    private void BuildingActivate(BuildingView building)
    {
        CheckOnNextFrame();
        _onBuildingActivate.OnNext(building);
    }

    private void BuildingLevelUp(BuildingView building)
    {
        CheckOnNextFrame();
        records.SaveLevel(building);
    }

    private void CheckOnNextFrame()
    {
        if (!_check.IsRunning)
            _check = tweens.RealDelay(0, CheckUnlockBuildings).TiedTo(lifetime);
    }

    private void BuildingBuildPrepare(BuildingView building)
    {
        records.Prepare(building);
        _onBuildingBuildPrepare.OnNext(building);
        signals.Fire(new SignalSaveGame());
    }

    /// <summary>Pays the reward in the same step in which the building is built, so that nothing is lost if the player leaves early.</summary>
    private void Reward(BuildingView building)
    {
        records.EndPreparing(building);
        var place = building.Entity.HasBuildTrigger ? building.Entity.BuildTrigger.Data.BuildTriggerZone.Transform.Position : building.Transform.Position;
        foreach (var amount in building.BuildingData.AddCurrencyOnBuild)
        {
            if (amount.Currency is { HasXp: true })
                purse.SpendToResourcePanel(amount, place);
            else
                purse.AddCurrency(amount);
        }
    }
}

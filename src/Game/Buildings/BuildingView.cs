using Keepshore.Engine.Animation;
using Keepshore.Engine.Entities;
using Keepshore.Game.Buildings.Looks;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Navigation;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Visuals;

namespace Keepshore.Game.Buildings;

/// <summary>A building in the scene: its level, whether it is locked, and its running construction.</summary>
/// <param name="id">Id of its definition; empty for a building without one, such as an enemy's.</param>
public class BuildingView(string id = "") : EntityView, IAttacking
{
    /// <summary>Seconds until an animated building has stopped moving and the navigation can be updated.</summary>
    private const float SettleTime = 1;

    /// <summary>Triggers of the building's animator: it was built, it has reached a level, and the ballista can aim at it.</summary>
    public const string Rises = "build", Improves = "upgrade", Highlighted = "unitHighlightOn";

    /// <summary>What the animator of a construction site knows: when the site appears and disappears, and whether people work there.</summary>
    public const string SiteBegins = "build", SiteEnds = "hide", SiteWorks = "working";

    private readonly Subject<Unit> _onDestroyView = new();
    private readonly Subject<BuildingView> _onLock = new();
    private readonly Subject<BuildingView> _onUnlock = new();
    private readonly Subject<BuildingView> _onBuild = new();
    private readonly Subject<int> _onLevelChange = new();
    private readonly Subject<int> _onLevelUp = new();
    private readonly Subject<bool> _onActive = new();
    private GameConfig _gameConfig = null!;
    private SignalBus _signals = null!;
    private ILocalizationProvider _localization = null!;
    private INavMeshController _navigation = null!;
    private TweenSystem _tweens = null!;
    private PoolController _pool = null!;
    private Tween _siteEnd;

    /// <summary>Whether the building is built by itself, free of charge, as soon as it is unlocked.</summary>
    public bool ActivateOnStart { get; init; }

    /// <summary>Whether the building has the same level on islands as at home.</summary>
    public bool NedTransferLevel { get; init; }

    public bool IsEnemy { get; init; }

    /// <summary>Shown instead of the building while a construction or an upgrade takes time.</summary>
    public SceneObject? ConstructionView { get; init; }

    /// <summary>The part of the construction site that shows people at work.</summary>
    public SceneObject? ConstructionDust { get; init; }

    public Feedback? FeedbackBuild { get; init; }
    public Feedback? FeedbackUpgrade { get; init; }

    /// <summary>Played when the camera shows that the player can do something new at the building.</summary>
    public Feedback? FeedbackAvailableForBuilding { get; init; }

    public Feedback? FeedbackDestroy { get; init; }
    public Transform AttackingTransform => Transform;

    /// <summary>Starting point of the building's projectiles.</summary>
    public Transform? BulletSpawnPoint { get; set; }

    public bool ShouldIgnoreRaycastToTarget => false;

    /// <summary>Seconds between two shots; 0 if the building does not shoot by itself.</summary>
    public float AttackSpeed => Entity.HasBuildingAttack ? Entity.BuildingAttack.Data.AttackSpeed : 0;

    public Observable<Unit> OnDestroyView => _onDestroyView;
    public Observable<BuildingView> OnLock => _onLock;
    public Observable<BuildingView> OnUnlock => _onUnlock;
    public Observable<BuildingView> OnBuild => _onBuild;

    /// <summary>Emits each level that is set, including restored ones.</summary>
    public Observable<int> OnLevelChange => _onLevelChange;

    /// <summary>Emits each level that is gained, but none that is only restored.</summary>
    public Observable<int> OnLevelUp => _onLevelUp;

    public Observable<bool> OnActive => _onActive;

    /// <summary>Key of the building in the save; empty if it was placed without one.</summary>
    public string Guid { get; private set; } = "";

    public BuildingData BuildingData { get; private set; } = new(id);

    /// <summary>Null if the building has only one level.</summary>
    public UpgradeBuildingData? UpgradeData { get; private set; }

    public LevelView? LevelView { get; private set; }

    /// <summary>0 means not built.</summary>
    public int Level { get; private set; }

    /// <summary>Whether the building is built and in use.</summary>
    public bool IsActive { get; private set; }

    public bool IsLocked { get; private set; }
    public bool HasBuildProcess { get; private set; }
    public bool HasUpgradeProcess { get; private set; }

    /// <summary>Whether the building is highlighted as a target of the ballista.</summary>
    public bool IsHighlight
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Object.ShowEdge(value);
            if (value)
                Object.Find<Animator>()?.SetTrigger(Highlighted);
        }
    }

    public void Construct(
        IServices services, GameContext context, GameConfig gameConfig, SignalBus signals, ILocalizationProvider localization, INavMeshController navigation,
        TweenSystem tweens, PoolController pool, Log log)
    {
        _gameConfig = gameConfig;
        _signals = signals;
        _localization = localization;
        _navigation = navigation;
        _tweens = tweens;
        _pool = pool;
        if (gameConfig.GetBuildingData(id) is { } data)
            BuildingData = data;
        else if (id.Length > 0)
            log.Error($"[{nameof(BuildingView)}] {Object.Name} has no definition {id}");
        UpgradeData = gameConfig.GetUpgradeBuildingData(id);
        LevelView = Object.Find<LevelView>(alsoInactive: true);
        if (Object.Get<MapGuid>() is { } guid)
            Guid = guid.Guid;
        // Services are injected here, because the save is applied before the rest of the level receives its services.
        services.Inject(Object);
        CreateEntity(context, services);
    }

    public void CreateEntity(GameContext context, IServices services)
    {
        var entity = context.CreateEntity();
        entity.AddBuildingView(this);
        Link(entity, services);
    }

    public void SetLevel(int level)
    {
        Level = level;
        LevelView?.SetLevel(level);
        if (level > 0)
            (IsActive, IsLocked) = (true, false);
        _onLevelChange.OnNext(level);
    }

    /// <summary>Puts the building into use, and builds it if it isn't built yet.</summary>
    public void PutIntoUse()
    {
        if (Level == 0)
            LevelUp();
        SetIsActive(true);
    }

    public void SetIsActive(bool value)
    {
        IsActive = value;
        if (value)
            _signals.Fire(new SignalBuildingActivate(this));
        else
            SetLevel(0);
        _onActive.OnNext(value);
    }

    public void SetHasBuildProcess(bool value) => HasBuildProcess = value;

    public void SetHasUpgradeProcess(bool value) => HasUpgradeProcess = value;

    public void Unlock(bool shouldSkipEvent = false)
    {
        IsLocked = false;
        if (!shouldSkipEvent)
            _onUnlock.OnNext(this);
    }

    public void Lock()
    {
        IsLocked = true;
        _onLock.OnNext(this);
    }

    /// <summary>Reports that the construction is finished.</summary>
    public void Build() => _onBuild.OnNext(this);

    /// <param name="setLevel">0 means the next level.</param>
    public void LevelUp(int setLevel = 0)
    {
        SetLevel(setLevel == 0 ? Level + 1 : setLevel);
        _onLevelUp.OnNext(Level);
        _signals.Fire(new SignalBuildingLevelUp(this, IsRestore: false));
        _signals.Fire(new SignalSaveGame());
    }

    public void RestoreState(BuildingVo building)
    {
        SetLevel(building.Level);
        _signals.Fire(new SignalBuildingLevelUp(this, IsRestore: true));
    }

    /// <summary>Raises the level with an animation, and with an effect unless this happens by itself. 0 means the next level.</summary>
    public void Upgrade(int setLevel = 0)
    {
        LevelUp(setLevel);
        if (Entity is not { HasUpgradeTrigger: true, UpgradeTrigger.Data.AutoUpgrade: true })
        {
            foreach (var look in Object.FindAll<LevelView>())
                _pool.ShowEffect("Upgrade", look.Transform.Position);
        }
        ShowAnimation(Improves);
    }

    /// <summary>Plays an animation if the hero is near, and updates the navigation afterwards.</summary>
    public void ShowAnimation(string trigger)
    {
        LevelView?.SetAnimationTriggerForAllRootInLevels(trigger);
        _tweens.RealDelay(SettleTime, () => _navigation.UpdateNavMeshNow(fireSignal: false, complete: null)).TiedTo(this);
    }

    /// <summary>Replaces the building with its construction site, or shows it again while the site disappears.</summary>
    public void ShowConstructionView(bool value)
    {
        if (ConstructionView is not { } site)
            return;
        _siteEnd.Kill();
        var animator = site.Get<Animator>();
        bool isNew = LevelView?.Object.IsActive ?? !site.IsActive;
        LevelView?.Object.IsActive = !value;
        ShowWork(value);
        if (!value)
        {
            animator?.SetTrigger(SiteEnds);
            _siteEnd = _tweens.GameDelay(animator?.LengthOf("Sink") ?? 0, () => ShowSite(false)).TiedTo(this);
            return;
        }
        ShowSite(true);
        if (isNew)
            animator?.SetTrigger(SiteBegins);

        void ShowSite(bool isShown)
        {
            site.IsActive = isShown;
            _navigation.UpdateNavMeshOnNextFrame();
        }
    }

    /// <summary>Stops the work at the construction site, which stays until the player claims the result.</summary>
    public void ShowConstructionViewComplete() => ShowWork(false);

    /// <summary>Shows that work which took time is finished.</summary>
    public void ShowFxBuildClaim() => _pool.ShowEffect("Claim", Transform.Position);

    public string GetCaptionLocalize() => GetCaptionLocalize(Level);

    public string GetCaptionLocalize(int level)
        => _localization.Get(_gameConfig.GetBuildingsTableData().TryGetBuildingOverrideData(BuildingData.Id, level, out var shown)
            ? shown.DisplayName : "building_caption_" + BuildingData.Id);

    public string GetCaptionWithLevel() => $"{GetCaptionLocalize()}, {_localization.GetInside("general_level")}\u00A0{Level}";

    /// <summary>Returns a description of the building at its current level.</summary>
    public string GetDescriptionLocalize()
        => HasOverrideDescription(out string description) ? description : _localization.Get("building_description_" + BuildingData.Id);

    /// <summary>Returns whether the current level has a description of its own.</summary>
    public bool HasOverrideDescription(out string description) => HasOverrideDescription(Level, out description);

    public bool HasOverrideDescription(int level, out string description)
    {
        bool hasWords = _gameConfig.GetBuildingsTableData().TryGetBuildingOverrideDescription(BuildingData.Id, level, out string key);
        description = hasWords ? _localization.Get(key) : "";
        return hasWords;
    }

    private void ShowWork(bool value)
    {
        ConstructionDust?.IsActive = value;
        ConstructionView?.Get<Animator>()?.SetFlag(SiteWorks, value);
    }

    protected override void OnDestroyed()
    {
        _onDestroyView.OnNext(Unit.Default);
        base.OnDestroyed();
    }
}

/// <summary>The view of the building that this entity represents.</summary>
[Game(8)]
public sealed class BuildingViewComponent : IEntityComponent
{
    public BuildingView BuildingView = null!;
}

using Keepshore.Engine.Animation;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Entities;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Data;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Visuals;
using Keepshore.Game.Visuals.Effects;

namespace Keepshore.Game.Characters;

/// <summary>
/// A person in the scene: its identity and its roles. Its load, attack, work, health and stats are separate parts, to which
/// the other members of this class delegate.
/// </summary>
public sealed partial class CharacterView : EntityView
{
    private readonly CharacterData? _characterData;
    private readonly CharacterStack _stack;
    private readonly CharacterLoading _loading;
    private readonly CharacterHealth _health;
    private readonly CharacterStats _stats;
    private readonly CharacterWeapon _weapon;
    private readonly CharacterHarvest _harvest;
    private readonly CharacterAttack _attack;
    private readonly List<AnimationHelper> _animationHelpers = [];
    private CharacterBlackboard? _blackboard;
    private bool _isMainPlayer;
    private bool _mayBattle = true;
    private int _battleBans;
    private bool _canBeAttacked = true;
    private Link<OcBuildingTarget> _ocBuildingTarget;
    private Tween _cheer;

    /// <param name="characterData">Its kind; null for the marker of the place where the hero starts.</param>
    public CharacterView(CharacterData? characterData = null)
    {
        _characterData = characterData;
        _stack = new CharacterStack(this);
        _loading = new CharacterLoading(this, _stack);
        _health = new CharacterHealth(this);
        _stats = new CharacterStats(this, _health, _stack);
        _weapon = new CharacterWeapon(this);
        _harvest = new CharacterHarvest(this, _stats, _weapon);
        _attack = new CharacterAttack(this, _weapon, _harvest);
    }

    /// <summary>Fires when a friend of this character was attacked.</summary>
    public event Action<CharacterView>? FriendAttacked;

    public CharacterData CharacterData => _characterData ?? throw new InvalidOperationException($"{Object.Name} has no character data");
    public bool HasCharacterData => _characterData is not null;

    /// <summary>The mark on which the hero is.</summary>
    public TriggerZone? TriggerZone { get; set; }

    /// <summary>Whether it stays exactly where it was placed.</summary>
    public bool IsStationary { get; init; }

    /// <summary>Where the rising numbers of gained and missing goods start; the character itself if left out.</summary>
    public SceneObject? IndicatorSpawnPoint { get; init; }

    public float IndicatorRandomOffsetRadius { get; init; }
    public SceneObject? BuffRoot { get; init; }

    /// <summary>The parent of the pieces that it carries.</summary>
    public SceneObject? StackRoot { get; init; }

    /// <summary>Shows that it can carry no more.</summary>
    public LoadSign? LoadSign { get; init; }

    /// <summary>Where its projectiles start, unless its weapon has a point of its own.</summary>
    public SceneObject? BulletSpawnRoot { get; init; }

    /// <summary>Distance in metres at which a projectile hits it.</summary>
    public float AttackDistanceOffset { get; init; } = .25f;

    /// <summary>Feedback effects of the hero, each played at the event in its name.</summary>
    public Feedback? FeedbackAttack { get; init; }

    /// <inheritdoc cref="FeedbackAttack"/>
    public Feedback? FeedbackDamage { get; init; }

    /// <inheritdoc cref="FeedbackAttack"/>
    public Feedback? FeedbackDeath { get; init; }

    /// <summary>Whether it is a copy of the hero that is only shown in a window.</summary>
    public bool IsMainPlayerFor3dView { get; set; }

    public CharacterServices Services { get; private set; } = null!;

    /// <summary>Whether it is set up; before that only the template's values are known.</summary>
    public bool HasInit { get; private set; }

    public bool IsMainPlayer => HasInit ? _isMainPlayer : Object.Tag == CharactersHelper.MainPlayerTag;
    public bool IsEnemy => Object.Layer == CharactersHelper.LayerEnemy;

    /// <summary>Whether it works or buys by itself.</summary>
    public bool IsBot { get; private set; }

    /// <summary>Whether it defends a building. If the building can be destroyed, it is struck in place of the character.</summary>
    public bool IsTowerCharacter => OcBuildingTarget is not null;

    public OcBuildingTarget? OcBuildingTarget => _ocBuildingTarget.Value;

    /// <summary>Whether it was let into the fight and no ban from fighting is left.</summary>
    public bool CanBattle => _mayBattle && _battleBans == 0;

    public bool IsHighlight
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Object.ShowEdge(value);
        }
    }

    /// <summary>Whether the hero can take up again what he has put down in a drop zone.</summary>
    public bool HasDropTriggerZoneActive { get; set; }

    public Squad? Squad { get; private set; }
    public SquadFormation? SquadFormation { get; private set; }
    public Agent? Agent { get; private set; }
    public GraphOwner? GraphOwner { get; private set; }
    public IReadOnlyList<Animator> Animators { get; private set; } = [];
    public Animator? Animator => Animators.Count > 0 ? Animators[0] : null;

    /// <summary>Its current stats and targets.</summary>
    public CharacterBlackboard Blackboard => _blackboard ??= new CharacterBlackboard(Object.Get<GraphOwner>()?.Blackboard ?? new Blackboard());

    public string CharacterDataId => CharacterData.Id;
    public string Guid => Object.Get<MapGuid>()?.Guid ?? ReportMissingGuid();
    public float DurationDeathAnimation { get; private set; }
    internal IReadOnlyList<AnimationHelper> AnimationHelpers => _animationHelpers;
    internal AnimationHelper? MainAnimationHelper => _animationHelpers.Count > 0 ? _animationHelpers[0] : null;

    /// <summary>Sets up a placed character: its entity and roles, then its stats and its weapon. Its graph doesn't run yet.</summary>
    public void SetUp(CharacterServices services)
    {
        HasInit = true;
        Services = services;
        _isMainPlayer = Object.Tag == CharactersHelper.MainPlayerTag && !IsMainPlayerFor3dView;
        Agent = Object.Get<Agent>();
        GraphOwner = Object.Get<GraphOwner>();
        Animators = Object.FindAll<Animator>(alsoInactive: true);
        foreach (var animator in Animators)
            Listen(animator.Object.Get<AnimationHelper>() ?? animator.Object.Add(new AnimationHelper()));
        DurationDeathAnimation = Animator?.LengthOf(CharacterMotions.Death) ?? 0;
        foreach (object part in new object[] { _stack, _loading, _health, _stats, _weapon, _harvest, _attack })
            services.Container.Inject(part);
        CreateEntity(services.Game, services.Container);
        IsBot = Entity.HasProductionResourcesBot || Entity.HasProductionResourcesTransportBot || Entity.HasProductionSellerBot || Entity.HasCharacterTrader
            || Entity.HasCharacterCounterTrader || Entity.HasCharacterResourceTransporter || Entity.HasCharacterResourceHarvest || Entity.HasCharacterSeller;
        _stats.SetUp();
        _weapon.SetUp();
        _stack.Restore();
    }

    public void CreateEntity(GameContext context, IServices services)
    {
        var entity = context.CreateEntity();
        entity.AddTransform(Transform);
        entity.AddCharacterView(this);
        if (Object.Find<VfxContainerView>() is { } effects)
            entity.AddVfxContainer(effects);
        entity.IsPlayer = IsMainPlayer;
        Link(entity, services);
    }

    /// <summary>Lets the character into the fight, or keeps it out until it is let in again.</summary>
    public void SetCanBattle(bool canBattle)
    {
        _mayBattle = canBattle;
        Blackboard.CanBattle.Value = CanBattle;
    }

    /// <summary>Keeps the character from fighting until the returned ban is disposed. It may fight again when no ban is left.</summary>
    public IDisposable BanBattle()
    {
        Count(1);
        return Disposable.Create(() => Count(-1));

        void Count(int change)
        {
            _battleBans += change;
            Blackboard.CanBattle.Value = CanBattle;
        }
    }

    public void SetOcBuildingTarget(OcBuildingTarget? building) => _ocBuildingTarget = building;

    public void SetSquad(Squad? squad) => Squad = squad;

    /// <summary>Sets the formation in which it waits at home, or at a landing before the battle.</summary>
    public void SetSquadFormation(SquadFormation? formation) => SquadFormation = formation;

    /// <summary>
    /// Sends a soldier to his place in a squad. This wakes a soldier at home, whose graph is stopped while he stands still, but not one who cheers.
    /// </summary>
    public void SetSquadPlace(SceneObject place)
    {
        Blackboard.SquadTarget.Value = place;
        Blackboard.SpawnPointDirection.Value = place.Transform.Forward;
        if (!IsDeath && Agent is not { IsStopped: true })
            EnableAi(true);
    }

    /// <summary>Whether it can be chosen as a target. A dying character can't.</summary>
    public bool CanBeAttacked() => !IsDeath && (IsTowerCharacter || _canBeAttacked);

    public void SetCanBeAttacked(bool value) => _canBeAttacked = value;

    /// <summary>Starts the character's graph, or stops it and makes the character stand still.</summary>
    public void EnableAi(bool value)
    {
        if (value)
        {
            // The animators of resting soldiers at home are switched off.
            foreach (var animator in Animators)
                animator.IsEnabled = true;
            GraphOwner?.Run();
        }
        else
        {
            GraphOwner?.Stop();
            Animator?.SetNumber(CharacterMotions.Speed, 0);
        }
        // The body is set last: stopping the graph of a character on its way switches the body on again.
        Agent?.IsEnabled = value;
        Object.Get<Body>()?.IsEnabled = value;
    }

    /// <summary>Tells the graph that a friend was struck.</summary>
    public void HelpFriend(CharacterView friend, CharacterView damaging)
    {
        Blackboard.FriendDamaging.Value = damaging;
        FriendAttacked?.Invoke(friend);
    }

    public Vector3 GetIndicatorSpawnPoint()
    {
        var random = Services.Random;
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        float distance = MathF.Sqrt(random.NextSingle()) * IndicatorRandomOffsetRadius;
        return (IndicatorSpawnPoint?.Transform ?? Transform).Position + new Vector3(cos, 0, sin) * distance;
    }

    /// <summary>Sends the character to a point, unless it is already near enough.</summary>
    public void SetDestination(Vector3 point)
    {
        if (Agent is { } agent && Vector3.Distance(Transform.Position, point) > agent.StoppingDistance)
            agent.SetDestination(point);
    }

    public void SetStoppingDistance(float distance) => Agent?.StoppingDistance = distance;

    /// <summary>Sets a trigger on all its animators and on that of its weapon.</summary>
    public void ApplyAnimationTrigger(string trigger)
    {
        foreach (var animator in Animators)
            animator.SetTrigger(trigger);
        GetCurrentWeaponModelData()?.Animator?.SetTrigger(trigger);
    }

    /// <summary>Cheers repeatedly, with random pauses so that a group isn't in step.</summary>
    public void PlayVictoryAnimationLoop()
    {
        _cheer.Kill();
        Animator?.SetTrigger(CharacterMotions.Victory);
        float pause = .2f + Services.Random.NextSingle() * .3f;
        _cheer = Services.Tweens.RealDelay((Animator?.LengthOf(CharacterMotions.Victory) ?? 0) + pause, PlayVictoryAnimationLoop).TiedTo(this);
    }

    public void ShowAdStartRestoreHp() => Services.Signals.Fire(new SignalShowInterstitial("ad_interstitial_heal_after_combat"));

    /// <summary>Plays a feedback if this is the hero.</summary>
    internal void Play(Feedback? feedback)
    {
        if (IsMainPlayer)
            Services.Signals.Fire(new SignalPlayFeedback(feedback));
    }

    protected override void OnUpdate()
    {
        if (HasInit)
            _harvest.Update();
    }

    protected override void OnUnsubscribe()
    {
        // The next hero may be created before this one's entity is removed.
        Entity.IsPlayer = false;
        base.OnUnsubscribe();
    }

    protected override void OnDestroyed()
    {
        _weapon.Release();
        base.OnDestroyed();
    }

    private void Listen(AnimationHelper helper)
    {
        helper.SetCharacterView(this);
        helper.OnAttackEventFromAnimation.Subscribe(_ => _attack.OnAttackEvent()).TiedTo(this);
        _animationHelpers.Add(helper);
    }

    private string ReportMissingGuid()
    {
        Services.Log.Error($"not found guid for {Object.Name}");
        return "";
    }
}

/// <summary>The character that the entity represents.</summary>
[Game(56)]
public sealed class CharacterViewComponent : IEntityComponent
{
    public CharacterView Value = null!;
}

/// <summary>Removes characters, which aren't pooled themselves, but carry pooled effects and goods.</summary>
public static class CharacterRemoval
{
    /// <summary>Destroys only the object; <see cref="ICharactersController.Remove"/> takes a character out of the game.</summary>
    public static void DestroyCharacter(this PoolController pool, CharacterView character)
    {
        character.ReleaseStack();
        pool.ClearPoolObjects(character.Object);
        character.Object.Destroy();
    }
}

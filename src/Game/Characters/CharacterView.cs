using System.Numerics;
using Keepshore.Engine.Animation;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Battle;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Inventory;
using Keepshore.Game.Shell.Signals;
using Keepshore.Game.Visuals;
using R3;

namespace Keepshore.Game.Characters;

/// <summary>A person or creature in the scene: who it is, and the way from its graph to all that it can do.</summary>
/// <param name="characterData">Its kind. The mark of the place where the hero will stand has none.</param>
public sealed partial class CharacterView(CharacterData? characterData = null) : EntityView
{
    private readonly List<AnimationHelper> _animationHelpers = [];
    private CharacterBlackboard? _blackboard;
    private bool _isMainPlayer;
    private bool _canBeAttacked = true;
    private Link<OcBuildingTarget> _ocBuildingTarget;
    private Vector3? _lastDestinationRequest;

    public CharacterData CharacterData => characterData ?? throw new InvalidOperationException($"{Object.Name} is of no kind");

    public bool HasCharacterData => characterData is not null;

    public TriggerZone? TriggerZone { get; set; }

    /// <summary>It stays exactly where it was placed.</summary>
    public bool IsStationary { get; init; }

    /// <summary>Where signs over the character begin; the character itself if left out.</summary>
    public SceneObject? IndicatorSpawnPoint { get; init; }

    public float IndicatorRandomOffsetRadius { get; init; }

    public SceneObject? BuffRoot { get; init; }

    /// <summary>A copy of the hero that is only shown in a window.</summary>
    public bool IsMainPlayerFor3dView { get; set; }

    /// <summary>A friend of this character was attacked.</summary>
    public event Action<CharacterView>? FriendAttacked;

    public CharacterServices Services { get; private set; } = null!;

    /// <summary>Set up; before that only the template's values are known.</summary>
    public bool HasInit { get; private set; }

    public bool IsMainPlayer => HasInit ? _isMainPlayer : Object.Tag == CharactersHelper.MainPlayerTag;

    public bool IsEnemy => Object.Layer == CharactersHelper.LayerEnemy;

    /// <summary>Works or buys by itself.</summary>
    public bool IsBot { get; private set; }

    /// <summary>Defends a building, which is struck in its place.</summary>
    public bool IsTowerCharacter => OcBuildingTarget is not null;

    public OcBuildingTarget? OcBuildingTarget => _ocBuildingTarget.Value;

    public bool CanBattle { get; private set; } = true;

    public bool IsHighlight { get; private set; }

    public Squad? Squad { get; private set; }

    public Agent? Agent { get; private set; }

    public GraphOwner? GraphOwner { get; private set; }

    public IReadOnlyList<Animator> Animators { get; private set; } = [];

    public Animator? Animator => Animators.Count > 0 ? Animators[0] : null;

    /// <summary>Its live numbers; those of its kind are only where they begin.</summary>
    public CharacterBlackboard Blackboard => _blackboard ??= new CharacterBlackboard(Object.Get<GraphOwner>()?.Blackboard ?? new Blackboard());

    public string CharacterDataId => CharacterData.Id;

    public string Guid => Object.Get<MapGuid>()?.Guid ?? NoGuid();

    public bool HasActiveTriggerZone => TriggerZone is { Object.IsActiveInScene: true };

    public float DurationDeathAnimation { get; private set; }

    public float SpeedMove => Blackboard.SpeedMove.Value;

    public float CurrentNormalizedSpeed => Blackboard.CurrentNormalizedSpeed.Value;

    /// <summary>Lets a placed character begin: its entity and roles, then its numbers and its weapon. Its graph does not run yet.</summary>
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
        DurationDeathAnimation = Animator?.LengthOf("death") ?? 0;
        CreateEntity(services.Game, services.Container);
        IsBot = Entity.HasProductionResourcesBot || Entity.HasProductionResourcesTransportBot || Entity.HasProductionSellerBot || Entity.HasCharacterTrader
            || Entity.HasCharacterCounterTrader || Entity.HasCharacterResourceTransporter || Entity.HasCharacterResourceHarvest || Entity.HasCharacterSeller;
        InitBlackboard();
        InitWeapon();
        InitUpgrades();
        RestoreStack();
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

    public void SetCanBattle(bool canBattle)
    {
        CanBattle = canBattle;
        Blackboard.CanBattle.Value = canBattle;
    }

    public void SetOcBuildingTarget(OcBuildingTarget? building) => _ocBuildingTarget = building;

    public void SetSquad(Squad? squad) => Squad = squad;

    public void HighlightOn() => Highlight(true);

    public void HighlightOff() => Highlight(false);

    public bool CanBeAttacked() => IsTowerCharacter || _canBeAttacked;

    public void SetCanBeAttacked(bool value) => _canBeAttacked = value;

    /// <summary>Lets the character act, or stand where nobody notices it.</summary>
    public void EnableAi(bool value)
    {
        Agent?.IsEnabled = value;
        Object.Get<Body>()?.IsEnabled = value;
        if (value)
        {
            // Soldiers at home were put to rest with their animators.
            foreach (var animator in Animators)
                animator.IsEnabled = true;
            GraphOwner?.Run();
            return;
        }
        GraphOwner?.Stop();
        Animator?.SetNumber(CharacterMotions.Speed, 0);
    }

    /// <summary>Its ally was struck.</summary>
    public void HelpFriend(CharacterView friend, CharacterView damaging)
    {
        Blackboard.FriendDamaging.Value = damaging;
        FriendAttacked?.Invoke(friend);
    }

    public Vector3 GetIndicatorSpawnPoint()
    {
        var random = Services.Random;
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        float far = MathF.Sqrt(random.NextSingle()) * IndicatorRandomOffsetRadius;
        return (IndicatorSpawnPoint?.Transform ?? Transform).Position + new Vector3(cos, 0, sin) * far;
    }

    /// <summary>Sends the character somewhere, once for each place.</summary>
    public void SetDestination(Vector3 point)
    {
        if (_lastDestinationRequest is { } last && CharactersHelper.IsSamePoint(last, point))
            return;
        if (Agent is not { } agent || Vector3.Distance(Transform.Position, point) <= agent.StoppingDistance)
        {
            _lastDestinationRequest = null;
            return;
        }
        _lastDestinationRequest = point;
        agent.SetDestination(point);
    }

    public void SetStoppingDistance(float distance) => Agent?.StoppingDistance = distance;

    /// <summary>Cheers, again and again, never quite in time with the others.</summary>
    public void PlayVictoryAnimationLoop()
    {
        Animator?.SetTrigger(CharacterMotions.Victory);
        float pause = .2f + Services.Random.NextSingle() * .3f;
        Services.Tweens.RealDelay((Animator?.LengthOf(CharacterMotions.Victory) ?? 0) + pause, PlayVictoryAnimationLoop).TiedTo(this);
    }

    public void ShowAdStartRestoreHp() => Services.Signals.Fire(new SignalShowInterstitial("ad_interstitial_heal_after_combat"));

    protected override void OnUnsubscribe()
    {
        // The next hero may be made before this one's entity is gone.
        Entity.IsPlayer = false;
        base.OnUnsubscribe();
    }

    private void Highlight(bool value)
    {
        IsHighlight = value;
        Animator?.SetTrigger(value ? "unitHighlightOn" : "unitHighlightOff");
    }

    private void Listen(AnimationHelper helper)
    {
        helper.SetCharacterView(this);
        helper.OnAttackEventFromAnimation.Subscribe(_ => AttackEventFromAnimation()).TiedTo(this);
        _animationHelpers.Add(helper);
    }

    private void InitBlackboard()
    {
        var (board, kind) = (Blackboard, CharacterData);
        board.Character.Value = this;
        board.NavMeshAgent.Value = Agent;
        board.Animator.Value = Animator;
        board.IsEnemy.Value = IsEnemy;
        board.IsStationary.Value = IsStationary;
        board.IsTowerCharacter.Value = IsTowerCharacter;
        board.AttackSpeed.Value = AttackSpeed;
        SetUpgradeSequenceType(EUpgradeSequenceType.Speed, kind.SpeedMove);
        board.SpeedRotate.Value = kind.SpeedRotate;
        SetUpgradeSequenceType(EUpgradeSequenceType.Health, GetMaxHealthCharactersValue());
        board.HealAmount.Value = kind.HealAmount;
        board.TimeToStartHealing.Value = kind.TimeToStartHealing;
        SetUpgradeSequenceType(EUpgradeSequenceType.Damage, kind.DamageCharacters);
        board.AttackDistance.Value = kind.AttackDistance;
        board.IdleAgroDistance.Value = kind.IdleAgroDistance;
        board.BattleAgroDistance.Value = kind.BattleAgroDistance;
        board.FriendHelpMode.Value = kind.FriendHelpMode;
        board.FriendHelpDistance.Value = kind.FriendHelpDistance;
        board.MaxDistanceFromBase.Value = kind.MaxDistanceFromBase;
        board.MaxRouteToTarget.Value = kind.MaxRouteToTarget;
        board.KingAgroRadiusMult.Value = kind.KingAgroRadiusMult;
        board.LeaderKeepDistance.Value = kind.LeaderKeepDistance;
        board.CollectDistance.Value = kind.CollectDistance;
        board.DamageObjects.Value = kind.DamageObjects;
        board.MaxStack.Value = kind.MaxStack;
        board.SwitchToAttacker.Value = kind.SwitchToAttacker;
        board.SpawnPointPosition.Value = Transform.Position;
        board.SpawnPointDirection.Value = Transform.Forward;
        board.PriorityTargetAttackMultiplier.Value = kind.PriorityTargetAttackMultiplier;
        board.BotDurationSleep.Value = kind.BotDurationSleep;
        if (Agent is { } agent)
            (agent.Speed, agent.TurnSpeed, agent.Acceleration) = (kind.SpeedMove, kind.NavMeshAngularSpeed, kind.NavMeshAcceleration);
    }

    private string NoGuid()
    {
        Services.Log.Error($"not found guid for {Object.Name}");
        return "";
    }
}

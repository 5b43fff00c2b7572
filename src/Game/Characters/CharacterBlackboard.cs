using Keepshore.Engine.Animation;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Navigation;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Economy.Stocks;

namespace Keepshore.Game.Characters;

/// <summary>The variables of a character's graph: its current stats and its targets.</summary>
public sealed class CharacterBlackboard(Blackboard board)
{
    public Variable<CharacterView> Character { get; } = board.Get<CharacterView>(nameof(Character));
    public Variable<ICharactersController> CharactersController { get; } = board.Get<ICharactersController>(nameof(CharactersController));

    /// <summary>Only the hero has one.</summary>
    public Variable<IInputProvider?> InputProvider { get; } = board.Get<IInputProvider?>(nameof(InputProvider));
    public Variable<Agent?> NavMeshAgent { get; } = board.Get<Agent?>(nameof(NavMeshAgent));
    public Variable<Animator?> Animator { get; } = board.Get<Animator?>(nameof(Animator));
    public Variable<bool> IsEnemy { get; } = board.Get<bool>(nameof(IsEnemy));
    public Variable<bool> IsStationary { get; } = board.Get<bool>(nameof(IsStationary));
    public Variable<bool> IsTowerCharacter { get; } = board.Get<bool>(nameof(IsTowerCharacter));
    public Variable<bool> IsDeath { get; } = board.Get<bool>(nameof(IsDeath));
    public Variable<bool> CanBattle { get; } = board.Get<bool>(nameof(CanBattle));
    public Variable<float> SpeedMove { get; } = board.Get<float>(nameof(SpeedMove));
    public Variable<float> SpeedRotate { get; } = board.Get<float>(nameof(SpeedRotate));

    /// <summary>From 0 (at rest) to 1 (at full speed).</summary>
    public Variable<float> CurrentNormalizedSpeed { get; } = board.Get<float>(nameof(CurrentNormalizedSpeed));

    public Variable<float> CurrentHealth { get; } = board.Get<float>(nameof(CurrentHealth));
    public Variable<float> MaxHealth { get; } = board.Get<float>(nameof(MaxHealth));

    /// <inheritdoc cref="CharacterData.HealAmount"/>
    public Variable<float> HealAmount { get; } = board.Get<float>(nameof(HealAmount));
    public Variable<float> TimeToStartHealing { get; } = board.Get<float>(nameof(TimeToStartHealing));

    /// <summary>Seconds per blow.</summary>
    public Variable<float> AttackSpeed { get; } = board.Get<float>(nameof(AttackSpeed));
    public Variable<float> AttackDistance { get; } = board.Get<float>(nameof(AttackDistance));
    public Variable<float> DamageCharacters { get; } = board.Get<float>(nameof(DamageCharacters));
    public Variable<float> PriorityTargetAttackMultiplier { get; } = board.Get<float>(nameof(PriorityTargetAttackMultiplier));

    /// <inheritdoc cref="CharacterData.IdleAgroDistance"/>
    public Variable<float> IdleAgroDistance { get; } = board.Get<float>(nameof(IdleAgroDistance));

    /// <inheritdoc cref="CharacterData.BattleAgroDistance"/>
    public Variable<float> BattleAgroDistance { get; } = board.Get<float>(nameof(BattleAgroDistance));

    /// <inheritdoc cref="CharacterData.KingAgroRadiusMult"/>
    public Variable<float> KingAgroRadiusMult { get; } = board.Get<float>(nameof(KingAgroRadiusMult));
    public Variable<EFriendHelpMode> FriendHelpMode { get; } = board.Get<EFriendHelpMode>(nameof(FriendHelpMode));

    /// <inheritdoc cref="CharacterData.FriendHelpDistance"/>
    public Variable<float> FriendHelpDistance { get; } = board.Get<float>(nameof(FriendHelpDistance));

    /// <inheritdoc cref="CharacterData.MaxDistanceFromBase"/>
    public Variable<float> MaxDistanceFromBase { get; } = board.Get<float>(nameof(MaxDistanceFromBase));

    /// <inheritdoc cref="CharacterData.MaxRouteToTarget"/>
    public Variable<float> MaxRouteToTarget { get; } = board.Get<float>(nameof(MaxRouteToTarget));

    public Variable<bool> SwitchToAttacker { get; } = board.Get<bool>(nameof(SwitchToAttacker));
    public Variable<float> CollectDistance { get; } = board.Get<float>(nameof(CollectDistance));
    public Variable<float> DamageObjects { get; } = board.Get<float>(nameof(DamageObjects));
    public Variable<int> MaxStack { get; } = board.Get<int>(nameof(MaxStack));

    /// <inheritdoc cref="CharacterData.BotDurationSleep"/>
    public Variable<float> BotDurationSleep { get; } = board.Get<float>(nameof(BotDurationSleep));

    public Variable<Vector3> SpawnPointPosition { get; } = board.Get<Vector3>(nameof(SpawnPointPosition));
    public Variable<Vector3> SpawnPointDirection { get; } = board.Get<Vector3>(nameof(SpawnPointDirection));

    /// <inheritdoc cref="CharacterData.LeaderKeepDistance"/>
    public Variable<float> LeaderKeepDistance { get; } = board.Get<float>(nameof(LeaderKeepDistance));

    /// <summary>Whether the character belongs to an <see cref="Soldiers.AttackSquadFormation"/>, the squad that it follows in a battle.</summary>
    public Variable<bool> HasLeaderSquadFormation { get; } = board.Get<bool>(nameof(HasLeaderSquadFormation));

    /// <summary>The hero, for all others on his side; null for himself and for enemies.</summary>
    public Variable<Link<SceneObject>> Leader { get; } = board.Get<Link<SceneObject>>(nameof(Leader));

    /// <summary>The character's place in its squad.</summary>
    public Variable<Link<SceneObject>> SquadTarget { get; } = board.Get<Link<SceneObject>>(nameof(SquadTarget));

    public Variable<Link<CharacterView>> Target { get; } = board.Get<Link<CharacterView>>(nameof(Target));

    /// <summary>A target of a kind that this character attacks first.</summary>
    public Variable<Link<CharacterView>> PriorityTarget { get; } = board.Get<Link<CharacterView>>(nameof(PriorityTarget));
    public Variable<Link<OcBuildingTarget>> TargetBuilding { get; } = board.Get<Link<OcBuildingTarget>>(nameof(TargetBuilding));
    public Variable<Link<CollectedResource>> ResourceObject { get; } = board.Get<Link<CollectedResource>>(nameof(ResourceObject));
    public Variable<Link<StockFormation>> StockZone { get; } = board.Get<Link<StockFormation>>(nameof(StockZone));

    /// <summary>The last character that struck this one.</summary>
    public Variable<Link<CharacterView>> Damaging { get; } = board.Get<Link<CharacterView>>(nameof(Damaging));

    /// <summary>The last character that struck a friend whom this one helps.</summary>
    public Variable<Link<CharacterView>> FriendDamaging { get; } = board.Get<Link<CharacterView>>(nameof(FriendDamaging));
}

/// <summary>Reads variables that refer to something which may no longer exist.</summary>
public static class LinkVariableExtensions
{
    extension<T>(Variable<Link<T>> variable) where T : class, ISceneItem
    {
        /// <summary>The object that the variable refers to, or null when it no longer exists.</summary>
        public T? Present => variable.Value.Value;
    }
}

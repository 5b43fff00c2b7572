using Keepshore.Content.Definitions;
using Keepshore.Engine.Behaviour;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Conditions;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Characters.Tasks;
using static Keepshore.Engine.Behaviour.Graph;

namespace Keepshore.Content.Graphs;

/// <summary>What the hero does by himself while the player only steers: he turns to targets, strikes and recovers.</summary>
internal static class HeroGraph
{
    /// <summary>Time without input after which the hero doesn't go on to the next resource, in seconds.</summary>
    private const float MiningBreakAfterInactivity = 60;

    public static Node Make(CharacterBlackboard hero)
    {
        Variable<float> attackTimer = 0;
        return Repeat(When(() => !hero.IsDeath.Value, Parallel(
            new PlayerMoveOnNavMesh(hero.InputProvider, hero.SpeedMove, hero.SpeedRotate),
            new SetMoveSpeedOnNavMeshToAnimator(hero.Animator, hero.SpeedMove, hero.CurrentNormalizedSpeed),
            Choose(hero),
            new RotationToTarget(hero.InputProvider, hero.SpeedRotate, hero.Target, hero.ResourceObject, hero.TargetBuilding),
            new DecrementDeltaTimeAttackTimer(attackTimer, hero.Character),
            Strike(hero, attackTimer),
            Recover(hero))));
    }

    /// <summary>Prefers raiders in his reach to buildings, and both to work. Otherwise the hero would look at the enemy and strike the tree.</summary>
    private static Node Choose(CharacterBlackboard hero) => Parallel(
        new SetTarget(hero, lastStateIsIdle: false),
        Repeat(Selector(
            When(() => hero.Target.Present is { IsDeath: false }, Repeat(new SetGameObjectNull<OcBuildingTarget>(hero.TargetBuilding))),
            new SetBuildingTarget(hero.CharactersController, hero.IsEnemy, hero.TargetBuilding, hero.AttackDistance))),
        Repeat(Selector(
            When(() => IsFighting(hero), Repeat(new SetGameObjectNull<CollectedResource>(hero.ResourceObject))),
            // CollectDistance is the reach of what he holds. On an island, that is his sword, until he draws the tool for this work.
            new SetMiningTarget(hero.InputProvider, hero.CharactersController, hero.ResourceObject, Gear.ToolReach, MiningBreakAfterInactivity))));

    private static Node Strike(CharacterBlackboard hero, Variable<float> attackTimer) => Repeat(Sequence(
        new CheckTimer(attackTimer),
        Selector(
            When(() => !IsRefused(hero), new CheckResourceCanCollect(hero.ResourceObject, hero.CollectDistance, hero.CurrentNormalizedSpeed)),
            When(() => hero.CanBattle.Value, Selector(
                new CheckBuildingDistance(hero.TargetBuilding, hero.AttackDistance), new CheckTargetDistance(hero.Target, hero.AttackDistance)))),
        Do(() => hero.Character.Value.SetAnimationTrigger()),
        new ResetTimer(attackTimer, hero.AttackSpeed)));

    private static Node Recover(CharacterBlackboard hero) => Repeat(When(
        () => hero.CurrentHealth.Value < hero.MaxHealth.Value && !IsFighting(hero),
        Sequence(Wait(hero.TimeToStartHealing), new HealthRecovery(hero.Character, hero.HealAmount, hero.MaxHealth, hero.CurrentHealth))));

    /// <summary>Whether he may not work on the resource yet, and was told so. He then puts his tool away until the player has moved him.</summary>
    private static bool IsRefused(CharacterBlackboard hero)
        => hero.Character.Value.HasBlockCollectedResource
            && hero.ResourceObject.Present?.CheckApplyDamageCondition(hero.Character.Value, isBaseTarget: false) == false;

    private static bool IsFighting(CharacterBlackboard hero) => hero.Target.Present is not null || hero.TargetBuilding.Present is not null;
}

using Keepshore.Content.Clips;
using Keepshore.Engine;
using Keepshore.Engine.Behaviour;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Conditions;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Characters.Tasks;
using static Keepshore.Engine.Behaviour.Graph;

namespace Keepshore.Content.Graphs;

/// <summary>How soldiers and raiders fight.</summary>
internal static class FightGraphs
{
    /// <summary>Share of his reach to which a fighter approaches, so that his target doesn't escape with one step aside.</summary>
    private const float ApproachShare = .85f;

    /// <summary>Time that a fighter waits for the next target before he turns back, in seconds.</summary>
    private const float SearchTime = .6f;

    /// <summary>Distance at which a fighter counts as standing in his place in the squad, in metres.</summary>
    private const float PlaceTolerance = .35f;

    /// <summary>How fast a waiting soldier turns with the hero, as a <see cref="CharacterData.SpeedRotate"/>.</summary>
    private const float FollowingTurn = 2;

    /// <summary>Fights people in range first, then buildings. Without a target, a fighter returns to his place in the squad or to his post.</summary>
    public static Node Fighter(CharacterBlackboard fighter, Blow blow)
    {
        var (isIdle, attackTimer, near) = (new Variable<bool>(), FirstPause(fighter), fighter.AttackDistance.Value * ApproachShare);
        // Who stands on a tower is fought by striking the tower.
        Variable<Link<OcBuildingTarget>> tower = new();
        return Parallel(
            new SetMoveSpeedOnNavMeshToAnimator(fighter.Animator, fighter.SpeedMove, fighter.CurrentNormalizedSpeed),
            new DecrementDeltaTimeAttackTimer(attackTimer, fighter.Character),
            Repeat(When(() => fighter.CanBattle.Value, Choose(fighter, isIdle))),
            Always(() => tower.Value = fighter.Target.Present?.OcBuildingTarget),
            Repeat(Selector(
                GiveUp(fighter),
                When(() => fighter.CanBattle.Value && IsFighting(fighter) && tower.Present is not null,
                    Fight(new MoveTo<CharacterView>(fighter.Target, near), new CheckBuildingDistance(tower, fighter.AttackDistance))),
                When(() => fighter.CanBattle.Value && IsFighting(fighter),
                    Fight(new MoveTo<CharacterView>(fighter.Target, near), new CheckTargetDistance(fighter.Target, fighter.AttackDistance))),
                When(() => fighter.CanBattle.Value && fighter.TargetBuilding.Present is not null,
                    Fight(new MoveToWalls(fighter.TargetBuilding, near), new CheckBuildingDistance(fighter.TargetBuilding, fighter.AttackDistance))),
                Sequence(Wait(SearchTime), Selector(When(() => fighter.SquadTarget.Present is not null, KeepPlace(fighter)), KeepPost(fighter))))));

        Node Fight(Node approach, Condition isInReach) => Repeat(Sequence(
            approach,
            When(isInReach, Strike(fighter, blow, attackTimer))));
    }

    /// <summary>Stands still and strikes at enemies within reach.</summary>
    public static Node Guard(CharacterBlackboard guard, Blow blow)
    {
        var attackTimer = FirstPause(guard);
        return Parallel(
            new DecrementDeltaTimeAttackTimer(attackTimer, guard.Character),
            Repeat(When(() => guard.CanBattle.Value, new SetTarget(guard, lastStateIsIdle: false))),
            Repeat(When(() => guard.CanBattle.Value && IsFighting(guard),
                When(new CheckTargetDistance(guard.Target, guard.AttackDistance), Strike(guard, blow, attackTimer)))));
    }

    /// <summary>Chooses people before buildings. A fighter without a target may turn on his attacker.</summary>
    private static Node Choose(CharacterBlackboard fighter, Variable<bool> isIdle) => Parallel(
        Always(() => isIdle.Value = !IsFighting(fighter)),
        new SetTarget(fighter, isIdle),
        Repeat(Selector(
            When(() => IsFighting(fighter), Repeat(new SetGameObjectNull<OcBuildingTarget>(fighter.TargetBuilding))),
            new SetBuildingTarget(fighter.CharactersController, fighter.IsEnemy, fighter.TargetBuilding, fighter.BattleAgroDistance))),
        Always(() =>
        {
            if (fighter.SwitchToAttacker.Value && !IsFighting(fighter) && fighter.Damaging.Present is { IsDeath: false } attacker)
                fighter.Target.Value = attacker;
        }));

    /// <summary>Sends a raider who is too far from his post all the way back. He forgets who attacked him.</summary>
    private static Node GiveUp(CharacterBlackboard fighter) => Sequence(
        Not(new CheckPositionDistance(fighter.IsEnemy, fighter.SpawnPointPosition, fighter.MaxDistanceFromBase, skipZeroValue: true)),
        new SetGameObjectNull<CharacterView>(fighter.Damaging),
        new GoTo(fighter.SpawnPointPosition));

    /// <summary>Follows the place in the squad. At home the fighter is switched off there until he gets another place.</summary>
    private static Node KeepPlace(CharacterBlackboard fighter) => Repeat(Selector(
        When(() => !IsInPlace(fighter), new SetDestinationGameObject(fighter.SquadTarget, fighter.SpeedMove)),
        // At the landing they look where the hero looks.
        When(() => !fighter.CanBattle.Value && fighter.CharactersController.Value.SceneController.IsTravelLevel && IsInPlace(fighter),
            new RotateToLeaderForward(fighter.CharactersController, FollowingTurn)),
        Sequence(new RotationToVector(fighter.SpawnPointDirection, fighter.SpeedRotate, waitActionFinish: true),
            new DisableIfGameLevel(fighter.CharactersController), Wait(1))));

    private static Node KeepPost(CharacterBlackboard fighter) => Sequence(
        new GoTo(fighter.SpawnPointPosition), new RotationToVector(fighter.SpawnPointDirection, fighter.SpeedRotate, waitActionFinish: true), Wait(1));

    private static bool IsInPlace(CharacterBlackboard fighter)
        => fighter.SquadTarget.Present is not { } place
            || place.Transform.Position.FlatDistanceTo(fighter.Character.Value.Transform.Position)
                <= (place == fighter.Leader.Present ? fighter.LeaderKeepDistance.Value : PlaceTolerance);

    private static Node Strike(CharacterBlackboard fighter, Blow blow, Variable<float> attackTimer) => Parallel(
        new RotationToTarget(fighter.InputProvider, fighter.SpeedRotate, fighter.Target, fighter.ResourceObject, fighter.TargetBuilding),
        StrikeInTime(fighter, blow, attackTimer));

    /// <summary>Strikes once in each attack interval.</summary>
    internal static Node StrikeInTime(CharacterBlackboard character, Blow blow, Variable<float> attackTimer) => Repeat(Sequence(
        new CheckTimer(attackTimer),
        Do(() => character.Character.Value.SetAnimationTrigger(blow.Trigger)),
        new ResetTimer(attackTimer, character.AttackSpeed)));

    /// <summary>Returns a random pause before the first blow. Without it, fighters who begin together would always strike together.</summary>
    private static Variable<float> FirstPause(CharacterBlackboard fighter) => fighter.Character.Value.Services.Random.NextSingle() * .5f;

    private static bool IsFighting(CharacterBlackboard fighter) => fighter.Target.Present is { IsDeath: false };
}

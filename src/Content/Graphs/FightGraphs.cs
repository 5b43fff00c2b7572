using Keepshore.Content.Clips;
using Keepshore.Content.Effects;
using Keepshore.Engine.Behaviour;
using Keepshore.Game.Battle.Targets;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Conditions;
using Keepshore.Game.Characters.Tasks;
using static Keepshore.Engine.Behaviour.Graph;

namespace Keepshore.Content.Graphs;

/// <summary>How soldiers and raiders fight. Each side chooses its targets by the same rules.</summary>
internal static class FightGraphs
{
    /// <summary>The part of his reach to which somebody comes near, so that a step aside does not save his foe.</summary>
    private const float Near = .85f;

    /// <summary>Seconds in which somebody looks for the next foe before he turns back.</summary>
    private const float Breath = .6f;

    /// <summary>So far from his place in the squad he still stands in it.</summary>
    private const float InPlace = .35f;

    /// <summary>Fights whoever comes near, then what stands near; otherwise he keeps his place in the squad, or his post.</summary>
    public static Node Fighter(CharacterBlackboard fighter, Blow blow)
    {
        var (isIdle, attackTimer, near) = (new Variable<bool>(), FirstPause(fighter), fighter.AttackDistance.Value * Near);
        return Parallel(
            new SetMoveSpeedOnNavMeshToAnimator(fighter.Animator, fighter.SpeedMove, fighter.CurrentNormalizedSpeed),
            new DecrementDeltaTimeAttackTimer(attackTimer, fighter.Character),
            Repeat(When(() => fighter.CanBattle.Value, Choose(fighter, isIdle))),
            Repeat(Selector(
                When(() => fighter.Cover.Value is not null && !IsFighting(fighter), new TakeCover(fighter.Cover)),
                GiveUp(fighter),
                When(() => fighter.CanBattle.Value && IsFighting(fighter), Fight(new MoveTo<CharacterView>(fighter.Target, near), new CheckTargetDistance(fighter.Target, fighter.AttackDistance))),
                When(() => fighter.CanBattle.Value && fighter.TargetBuilding.Present is not null, Fight(new MoveToWalls(fighter.TargetBuilding, near), new CheckBuildingDistance(fighter.TargetBuilding, fighter.AttackDistance))),
                Sequence(Wait(Breath), Selector(When(() => fighter.SquadTarget.Present is not null, KeepPlace(fighter)), KeepPost(fighter))))));

        Node Fight(Node approach, Condition isInReach) => Repeat(Sequence(
            approach,
            When(isInReach, Strike(fighter, blow, attackTimer))));
    }

    /// <summary>Stands where he is and strikes who comes within his reach.</summary>
    public static Node Guard(CharacterBlackboard guard, Blow blow)
    {
        var attackTimer = FirstPause(guard);
        return Parallel(
            new DecrementDeltaTimeAttackTimer(attackTimer, guard.Character),
            Repeat(When(() => guard.CanBattle.Value, new SetTarget(guard, lastStateIsIdle: false))),
            Repeat(When(() => guard.CanBattle.Value && IsFighting(guard), When(new CheckTargetDistance(guard.Target, guard.AttackDistance), Strike(guard, blow, attackTimer)))));
    }

    /// <summary>People come before walls, and whoever strikes from afar before nobody.</summary>
    private static Node Choose(CharacterBlackboard fighter, Variable<bool> isIdle) => Parallel(
        Always(() => isIdle.Value = !IsFighting(fighter)),
        new SetTarget(fighter, isIdle),
        Repeat(Selector(
            When(() => IsFighting(fighter), Repeat(new SetGameObjectNull<OcBuildingTarget>(fighter.TargetBuilding))),
            new SetBuildingTarget(fighter.CharactersController, fighter.IsEnemy, fighter.TargetBuilding, fighter.BattleAgroDistance))),
        Always(() =>
        {
            if (fighter.SwitchToAttacker.Value && !IsFighting(fighter) && fighter.Damaging.Present is { IsDeath: false, IsTowerCharacter: false } attacker)
                fighter.Target.Value = attacker;
        }));

    /// <summary>Too far from his post he goes all the way back, and forgets who led him away.</summary>
    private static Node GiveUp(CharacterBlackboard fighter) => Sequence(
        Not(new CheckPositionDistance(fighter.IsEnemy, fighter.SpawnPointPosition, fighter.MaxDistanceFromBase, skipZeroValue: true)),
        new SetGameObjectNull<CharacterView>(fighter.Damaging),
        new GoTo(fighter.SpawnPointPosition));

    /// <summary>Follows his place in the squad. At home he falls asleep there, until he is given another.</summary>
    private static Node KeepPlace(CharacterBlackboard fighter) => Repeat(Selector(
        When(() => !IsInPlace(fighter), new SetDestinationGameObject(fighter.SquadTarget, fighter.SpeedMove)),
        Sequence(new RotationToVector(fighter.SpawnPointDirection, fighter.SpeedRotate, waitActionFinish: true), new DisableIfGameLevel(fighter.CharactersController), Wait(1))));

    private static Node KeepPost(CharacterBlackboard fighter) => Sequence(
        new GoTo(fighter.SpawnPointPosition), new RotationToVector(fighter.SpawnPointDirection, fighter.SpeedRotate, waitActionFinish: true), Wait(1));

    private static bool IsInPlace(CharacterBlackboard fighter)
        => fighter.SquadTarget.Present is not { } place
            || CharactersHelper.FlatDistance(place.Transform.Position, fighter.Character.Value.Transform.Position)
                <= (place == fighter.Leader.Present ? fighter.LeaderKeepDistance.Value : InPlace);

    private static Node Strike(CharacterBlackboard fighter, Blow blow, Variable<float> attackTimer) => Parallel(
        new RotationToTarget(fighter.InputProvider, fighter.SpeedRotate, fighter.Target, fighter.ResourceObject, fighter.TargetBuilding),
        StrikeInTime(fighter, blow, attackTimer));

    /// <summary>A blow whenever he has drawn breath from the last one.</summary>
    internal static Node StrikeInTime(CharacterBlackboard character, Blow blow, Variable<float> attackTimer) => Repeat(Sequence(
        new CheckTimer(attackTimer), Do(() => Begin(character.Character.Value, blow)), new ResetTimer(attackTimer, character.AttackSpeed)));

    private static void Begin(CharacterView character, Blow blow)
    {
        character.SetAnimationTrigger(blow.Trigger);
        character.Object.Get<StrikeWarning>()?.Begin(blow);
    }

    /// <summary>Those who begin at once would go on striking as one.</summary>
    private static Variable<float> FirstPause(CharacterBlackboard fighter) => fighter.Character.Value.Services.Random.NextSingle() * .5f;

    private static bool IsFighting(CharacterBlackboard fighter) => fighter.Target.Present is { IsDeath: false };
}

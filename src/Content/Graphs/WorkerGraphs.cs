using Keepshore.Content.Clips;
using Keepshore.Engine.Behaviour;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Conditions;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Tasks;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Goods.Workers.Tasks;
using static Keepshore.Engine.Behaviour.Graph;

namespace Keepshore.Content.Graphs;

/// <summary>The daily routine of workers.</summary>
internal static class WorkerGraphs
{
    /// <summary>Distance from the middle of a resource at which a worker stops to gather it, in metres.</summary>
    private const float BesideResource = 1.3f;

    /// <summary>Distance from the middle of a pile, or of the place where goods are needed, at which a worker stops, in metres.</summary>
    private const float BesidePile = 1.6f;

    /// <summary>Gathers until the worker can't carry more or nothing is left, then brings everything to his building's pile and begins again.</summary>
    public static Node Harvest(CharacterBlackboard worker)
    {
        Variable<bool> isLaden = false;
        Variable<float> attackTimer = 0;
        return Parallel(
            MoveLegs(worker),
            new DecrementDeltaTimeAttackTimer(attackTimer, worker.Character),
            Repeat(Selector(
                When(() => isLaden.Value, Sequence(new MoveTo<StockFormation>(worker.StockZone, BesidePile), new BotDropLootInStockZone(),
                    Do(() => isLaden.Value = false))),
                Parallel(
                    new BotSetMiningTarget(worker.ResourceObject),
                    Always(() => isLaden.Value = IsLaden(worker)),
                    Repeat(Sequence(new MoveTo<CollectedResource>(worker.ResourceObject, BesideResource), Strike(worker, attackTimer)))))));
    }

    /// <summary>Fetches goods that a building needs and brings them there, again and again.</summary>
    public static Node Carry(CharacterBlackboard worker) => Parallel(
        MoveLegs(worker),
        Repeat(Sequence(
            new BotTransporterMoveToCollectZone(BesidePile), new BotTransporterCollect(), new BotTransporterMoveToDropZone(BesidePile),
                new BotTransporterDrop())));

    private static bool IsLaden(CharacterBlackboard worker)
        => !worker.Character.Value.IsEmptyStack() && (!worker.Character.Value.CanStack() || worker.ResourceObject.Present is null);

    private static Node Strike(CharacterBlackboard worker, Variable<float> attackTimer) => When(
        new CheckResourceCanCollect(worker.ResourceObject, worker.CollectDistance, worker.CurrentNormalizedSpeed),
        Parallel(
            new RotationToResourceObject(worker.ResourceObject, worker.SpeedRotate),
            // Any blow would do here: the worker's tool decides how he strikes.
            FightGraphs.StrikeInTime(worker, PeopleMotions.Slash, attackTimer)));

    public static SetMoveSpeedOnNavMeshToAnimator MoveLegs(CharacterBlackboard worker) => new(worker.Animator, worker.SpeedMove, worker.CurrentNormalizedSpeed);
}

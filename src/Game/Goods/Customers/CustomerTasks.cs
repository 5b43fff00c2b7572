using Keepshore.Engine.Behaviour;
using Keepshore.Game.Characters.Tasks;
using Keepshore.Game.Goods.Trade;

namespace Keepshore.Game.Goods.Customers;

/// <summary>Waits in the customer's queue, moves up, and is served at its head. Fails when the customer has no place.</summary>
/// <param name="lookedAt">Set to what the customer looks at.</param>
public abstract class QueueTask(Variable<Link<SceneObject>> lookedAt) : CharacterTask
{
    /// <summary>Maximum distance in metres at which a customer counts as standing in his place; in a crowd nobody reaches it exactly.</summary>
    private const float PlaceTolerance = .5f;

    /// <summary>
    /// A customer who stays within this distance of his place, in metres, for this time, in seconds, also counts as arrived: another one blocks it.
    /// </summary>
    private const float BlockedDistance = 1, BlockedTimeout = 1;

    private CharacterStockData? _place;
    private float _blockedTime;

    protected Customer Customer { get; private set; } = null!;

    /// <summary>The building where he queues.</summary>
    protected abstract SceneObject Market { get; }

    protected override void OnSetUp()
    {
        base.OnSetUp();
        Customer = Object.Require<Customer>();
    }

    protected override void OnEnter() => Character.SetStoppingDistance(0);

    protected sealed override Progress OnStep()
    {
        if (Customer.UsedCharacterFormation?.MoveUp(Character, out var ahead) is not { } place)
            return Progress.Failed;
        var goal = place.Indicator.Transform.Position;
        float distance = Object.Transform.Position.FlatDistanceTo(goal);
        _blockedTime = place == _place && distance <= BlockedDistance ? _blockedTime + Owner.Delta : 0;
        _place = place;
        if (distance > PlaceTolerance && _blockedTime < BlockedTimeout)
        {
            Character.Agent?.SetDestination(goal);
            return Progress.Running;
        }
        lookedAt.Value = ahead?.Indicator ?? Market;
        return ahead is null ? Serve() : Progress.Running;
    }

    /// <summary>Runs in every step while the customer stands at the head of the queue, until he is done.</summary>
    protected abstract Progress Serve();

    protected override void OnStop() => lookedAt.Value = default;
}

/// <summary>Gives up the customer's place and walks home, where the goods on his back vanish.</summary>
public sealed class BotPurchaseMoveToSpawnPoint() : WalkToTask(near: .2f)
{
    private Customer _customer = null!;

    protected override Vector3? Goal => _customer.SpawnPointTransform.Transform.Position;

    protected override void OnSetUp()
    {
        base.OnSetUp();
        _customer = Object.Require<Customer>();
    }

    protected override void OnEnter()
    {
        base.OnEnter();
        _customer.Leave();
    }

    protected override Progress OnStep()
    {
        var progress = base.OnStep();
        if (progress == Progress.Done)
            Character.ClearLootFromStack();
        return progress;
    }
}

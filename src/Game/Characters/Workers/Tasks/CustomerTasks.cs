using System.Numerics;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters.Tasks;
using Keepshore.Game.Economy.Piles;

namespace Keepshore.Game.Characters.Workers.Tasks;

/// <summary>Waits in the queue where the customer has a place, moves up, and is served at its head. Fails when he has no place.</summary>
/// <param name="botVariableTarget">What he looks at.</param>
public abstract class QueueTask(Variable<Link<SceneObject>> botVariableTarget) : CharacterTask
{
    /// <summary>In a crowd nobody comes to rest exactly on his place.</summary>
    private const float Near = .5f;

    /// <summary>Whoever is so near for so many seconds cannot come nearer, since somebody else stands there.</summary>
    private const float Beside = 1, Patience = 1;

    private CharacterStockData? _place;
    private float _secondsBeside;

    protected Customer Customer { get; private set; } = null!;

    /// <summary>Where he queues.</summary>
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
        float distance = CharactersHelper.FlatDistance(Object.Transform.Position, goal);
        _secondsBeside = place == _place && distance <= Beside ? _secondsBeside + Owner.Delta : 0;
        _place = place;
        if (distance > Near && _secondsBeside < Patience)
        {
            if (!Character.SkipFirstWay(goal, near: 0))
                Character.Agent?.SetDestination(goal);
            return Progress.Running;
        }
        botVariableTarget.Value = ahead?.Indicator ?? Market;
        return ahead is null ? Serve() : Progress.Running;
    }

    /// <summary>In every step that he stands at the head, until he is done.</summary>
    protected abstract Progress Serve();

    protected override void OnStop() => botVariableTarget.Value = default;
}

/// <summary>Gives up whatever place the customer had, and brings home what he bought.</summary>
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

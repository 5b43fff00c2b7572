using Keepshore.Game.Characters;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Goods.Trade;

namespace Keepshore.Game.Goods.Customers;

/// <summary>
/// Base of the roles of customers. A customer has a home, pays more when his house has a higher level, and holds at most one place in a queue.
/// </summary>
public abstract class Customer : ObjectComponent
{
    public CharacterView Character { get; private set; } = null!;

    /// <summary>His home, where he comes from and returns to.</summary>
    public SceneObject SpawnPointTransform { get; protected set; } = null!;

    /// <summary>The factor by which he pays more than the base price.</summary>
    public float PurchaseMult { get; set; } = 1;

    /// <summary>The queue in which he stands.</summary>
    public CharacterFormation? UsedCharacterFormation { get; private set; }

    public bool HasPlace => UsedCharacterFormation?.GetItemByCharacter(Character) is not null;

    /// <summary>Gives up his place.</summary>
    public virtual void Leave()
    {
        UsedCharacterFormation?.FreeItem(Character);
        UsedCharacterFormation = null;
    }

    protected override void Init()
    {
        base.Init();
        Character = Object.Require<CharacterView>();
    }

    /// <summary>Takes the first free place of the shortest queue, or keeps the current one.</summary>
    /// <returns>The building where he queues; null when all queues are full.</returns>
    protected T? Join<T>(IReadOnlyList<T> markets, T? current) where T : class, ICharacterFormationProvider
    {
        if (HasPlace)
            return current;
        var market = markets.FindWithShortestQueue();
        UsedCharacterFormation = market?.GetCharacterFormationByMinOrder();
        UsedCharacterFormation?.Join(Character, market!.MaximumQueueSize);
        return market;
    }
}

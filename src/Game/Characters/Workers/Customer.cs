using Keepshore.Engine.Objects;
using Keepshore.Game.Economy.Piles;
using Keepshore.Game.Economy.Trade;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters.Workers;

/// <summary>Base of the roles of customers. A customer has a home, pays what his house is worth, and holds one place in one queue at most.</summary>
public abstract class Customer : ObjectComponent
{
    public CharacterView Character { get; private set; } = null!;

    /// <summary>Where he comes from and goes back to.</summary>
    public SceneObject SpawnPointTransform { get; protected set; } = null!;

    /// <summary>How much more he pays than others.</summary>
    public float PurchaseMult { get; set; } = 1;

    /// <summary>Where he queues now.</summary>
    public CharacterFormation? UsedCharacterFormation { get; private set; }

    public bool HasPlace => UsedCharacterFormation?.GetItemByCharacter(Character) is not null;

    /// <summary>Gives up whatever place he has.</summary>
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

    /// <summary>Takes the last place of the shortest queue, or keeps the place that he has.</summary>
    /// <returns>The building where he queues; none while all queues are full.</returns>
    protected T? Join<T>(IReadOnlyList<T> markets, T? current) where T : class, ICharacterFormationProvider
    {
        if (HasPlace)
            return current;
        var market = markets.FindShortestQueue();
        UsedCharacterFormation = market?.GetCharacterFormationByMinOrder();
        UsedCharacterFormation?.Join(Character, market!.MaximumQueueSize);
        return market;
    }
}

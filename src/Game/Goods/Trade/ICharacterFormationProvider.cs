using Keepshore.Game.Buildings;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Goods.Trade;

/// <summary>A building where customers queue: the trade tent or a cashier. Each of its levels can add a queue.</summary>
public interface ICharacterFormationProvider
{
    GameEntity Entity { get; }

    IReadOnlyList<OcTradeTentLevelData> LevelData { get; }

    /// <summary>Maximum number of customers in each queue at the building's level.</summary>
    int MaximumQueueSize { get; }

    /// <summary>Emits when the coins of a customer have landed.</summary>
    Observable<Unit> OnPurchaseProcessComplete { get; }
}

/// <summary>A queue that is added by a level of its building.</summary>
/// <param name="SellPoint">Where the seller stands who serves the queue.</param>
/// <param name="UiMarketTradeView">Bubble over the customer at the front.</param>
public sealed record OcTradeTentLevelData(CharacterFormation CharacterFormation, SceneObject SellPoint, UiMarketTradeView UiMarketTradeView);

/// <summary>Finds queues. Among equals, the first is chosen.</summary>
public static class CharacterFormationProviderExtensions
{
    extension(ICharacterFormationProvider stall)
    {
        /// <summary>Number of queues open at the building's level; 0 before it is built.</summary>
        private int OpenQueues => Math.Min(stall.Entity.Building.Level, stall.LevelData.Count);

        /// <summary>Returns the shortest open queue.</summary>
        public CharacterFormation? GetCharacterFormationByMinOrder()
        {
            CharacterFormation? shortest = null;
            for (int i = 0; i < stall.OpenQueues; i++)
            {
                var queue = stall.LevelData[i].CharacterFormation;
                if (shortest is null || queue.Characters.Count < shortest.Characters.Count)
                    shortest = queue;
            }
            return shortest;
        }

        public CharacterFormation? FindQueueWithoutSeller()
        {
            for (int i = 0; i < stall.OpenQueues; i++)
            {
                if (stall.LevelData[i].CharacterFormation is { Seller: null } queue)
                    return queue;
            }
            return null;
        }

        public OcTradeTentLevelData GetDataByCharacterFormation(CharacterFormation queue)
        {
            for (int i = 0; i < stall.LevelData.Count; i++)
            {
                if (stall.LevelData[i].CharacterFormation == queue)
                    return stall.LevelData[i];
            }
            throw new ArgumentException("The queue belongs to another building", nameof(queue));
        }
    }

    extension<T>(IReadOnlyList<T> stalls) where T : class, ICharacterFormationProvider
    {
        /// <summary>Returns the building with the shortest queue, or null when none has a free place.</summary>
        public T? FindWithShortestQueue()
        {
            var (best, shortest) = (default(T), int.MaxValue);
            for (int i = 0; i < stalls.Count; i++)
            {
                var stall = stalls[i];
                if (stall.GetCharacterFormationByMinOrder() is { } queue && queue.Characters.Count < shortest
                    && queue.GetFreeItem(stall.MaximumQueueSize) is not null)
                    (best, shortest) = (stall, queue.Characters.Count);
            }
            return best;
        }
    }
}

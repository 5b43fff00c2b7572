using Keepshore.Engine.Objects;
using Keepshore.Game.Economy.Piles;
using Keepshore.Game.Ecs;
using R3;

namespace Keepshore.Game.Economy.Trade;

/// <summary>A building where customers queue: the trade tent or a cashier. With each of its levels it may have one queue more.</summary>
public interface ICharacterFormationProvider
{
    GameEntity Entity { get; }

    IReadOnlyList<OcTradeTentLevelData> LevelData { get; }

    /// <summary>How many customers each queue lets in at the building's level.</summary>
    int MaximumQueueSize { get; }

    /// <summary>Somebody has paid.</summary>
    Observable<Unit> OnPurchaseProcessComplete { get; }
}

/// <summary>A queue that comes with a level of its building.</summary>
/// <param name="SellPoint">Where a seller stands who serves it.</param>
/// <param name="UiMarketTradeView">Over the head of the queue.</param>
public sealed record OcTradeTentLevelData(CharacterFormation CharacterFormation, SceneObject SellPoint, UiMarketTradeView UiMarketTradeView);

/// <summary>Finds queues. The first wins among equals.</summary>
public static class CharacterFormationProviderExtensions
{
    extension(ICharacterFormationProvider market)
    {
        /// <summary>Queues that are open at the building's level; none before it is built.</summary>
        private int OpenQueues => Math.Min(market.Entity.BuildingView.BuildingView.Level, market.LevelData.Count);

        /// <summary>The shortest open queue.</summary>
        public CharacterFormation? GetCharacterFormationByMinOrder()
        {
            CharacterFormation? shortest = null;
            for (int i = 0; i < market.OpenQueues; i++)
            {
                var queue = market.LevelData[i].CharacterFormation;
                if (shortest is null || queue.Characters.Count < shortest.Characters.Count)
                    shortest = queue;
            }
            return shortest;
        }

        public CharacterFormation? FindQueueWithoutSeller()
        {
            for (int i = 0; i < market.OpenQueues; i++)
            {
                if (market.LevelData[i].CharacterFormation is { Seller: null } queue)
                    return queue;
            }
            return null;
        }

        public OcTradeTentLevelData GetDataByCharacterFormation(CharacterFormation queue)
        {
            for (int i = 0; i < market.LevelData.Count; i++)
            {
                if (market.LevelData[i].CharacterFormation == queue)
                    return market.LevelData[i];
            }
            throw new ArgumentException("The queue is one of another building", nameof(queue));
        }
    }

    extension<T>(IReadOnlyList<T> markets) where T : class, ICharacterFormationProvider
    {
        /// <summary>The building with the shortest queue that lets somebody in.</summary>
        public T? FindShortestQueue()
        {
            var (best, shortest) = (default(T), int.MaxValue);
            for (int i = 0; i < markets.Count; i++)
            {
                var market = markets[i];
                if (market.GetCharacterFormationByMinOrder() is { } queue && queue.GetFreeItem(market.MaximumQueueSize) is not null && queue.Characters.Count < shortest)
                    (best, shortest) = (market, queue.Characters.Count);
            }
            return best;
        }
    }
}

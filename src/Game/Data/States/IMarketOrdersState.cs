using Keepshore.Game.Economy.Orders;

namespace Keepshore.Game.Data.States;

/// <summary>The board of orders.</summary>
public interface IMarketOrdersState : IState
{
    /// <summary>The first orders were made.</summary>
    bool HasFirstInitOrder { get; set; }

    int OrderChainIndex { get; set; }

    int GenerationOrderId { get; set; }

    int FreeDailyOrderRemoves { get; set; }

    /// <summary>The day whose free removals are counted.</summary>
    DateTimeOffset TodayUtc { get; set; }

    IEnumerable<OrderFromBoard> Orders { get; }

    /// <summary>Rewards still to be drawn.</summary>
    IReadOnlyList<int> RewardIndexes { get; }

    void ClearOrders();

    void AddOrder(OrderFromBoard order);

    void RemoveOrder(OrderFromBoard order);

    /// <summary>The order itself was changed already.</summary>
    void Claim(OrderFromBoard order);

    void AddRewardIndexes(IEnumerable<int> indexes);

    void RemoveRewardIndex(int value);
}

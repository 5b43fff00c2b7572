using Keepshore.Game.Data.Records;
using Keepshore.Game.Data.States;

namespace Keepshore.Game.Goods.Orders;

/// <summary>Saved state of the order board.</summary>
public interface IMarketOrdersState : IState
{
    /// <summary>Whether the first orders of the game were created.</summary>
    bool HasFirstInitOrder { get; set; }

    int OrderChainIndex { get; set; }

    int GenerationOrderId { get; set; }

    /// <summary>Number of free skips that are left today.</summary>
    int FreeDailyOrderRemoves { get; set; }

    /// <summary>The day whose free skips are counted.</summary>
    DateTimeOffset TodayUtc { get; set; }

    IEnumerable<OrderFromBoard> Orders { get; }

    /// <summary>Indexes of the reward tiers that are still to be drawn.</summary>
    IReadOnlyList<int> RewardIndexes { get; }

    void ClearOrders();

    void AddOrder(OrderFromBoard order);

    void RemoveOrder(OrderFromBoard order);

    /// <summary>Marks the save as changed. The caller has already changed the order itself.</summary>
    void Claim(OrderFromBoard order);

    void AddRewardIndexes(IEnumerable<int> indexes);

    void RemoveRewardIndex(int value);
}

/// <inheritdoc cref="IMarketOrdersState"/>
public sealed class MarketOrdersState(IMarketOrdersStateVoHolder holder) : AState(holder), IMarketOrdersState
{
    public bool HasFirstInitOrder
    {
        get => Record.hasFirstInitOrder;
        set => Set(ref Record.hasFirstInitOrder, value);
    }

    public int OrderChainIndex
    {
        get => Record.orderChainIndex;
        set => Set(ref Record.orderChainIndex, value);
    }

    public int GenerationOrderId
    {
        get => Record.generationOrderId;
        set => Set(ref Record.generationOrderId, value);
    }

    public int FreeDailyOrderRemoves
    {
        get => Record.freeDailyOrderRemoves;
        set => Set(ref Record.freeDailyOrderRemoves, value);
    }

    public DateTimeOffset TodayUtc
    {
        // An edited save may hold a number that is no date.
        get => DateTimeOffset.FromUnixTimeSeconds(Math.Clamp(Record.todayUtc, DateTimeOffset.MinValue.ToUnixTimeSeconds(),
            DateTimeOffset.MaxValue.ToUnixTimeSeconds()));
        set => Set(ref Record.todayUtc, value.ToUnixTimeSeconds());
    }

    public IEnumerable<OrderFromBoard> Orders => SavedOrders;
    public IReadOnlyList<int> RewardIndexes => SavedRewardIndexes;
    private MarketOrdersStateVo Record => holder.MarketOrders;
    private List<OrderFromBoard> SavedOrders => Record.orders;
    private List<int> SavedRewardIndexes => Record.rewardIndexes;

    public void ClearOrders()
    {
        SavedOrders.Clear();
        SetDirty();
    }

    public void AddOrder(OrderFromBoard order)
    {
        if (SavedOrders.Contains(order))
            return;
        SavedOrders.Add(order);
        SetDirty();
    }

    public void RemoveOrder(OrderFromBoard order)
    {
        if (SavedOrders.Remove(order))
            SetDirty();
    }

    public void Claim(OrderFromBoard order) => SetDirty();

    public void AddRewardIndexes(IEnumerable<int> indexes)
    {
        SavedRewardIndexes.AddRange(indexes);
        SetDirty();
    }

    public void RemoveRewardIndex(int value)
    {
        int index = SavedRewardIndexes.IndexOf(value);
        if (index < 0)
            return;
        SavedRewardIndexes[index] = SavedRewardIndexes[^1];
        SavedRewardIndexes.RemoveAt(SavedRewardIndexes.Count - 1);
        SetDirty();
    }

    private void Set<T>(ref T field, T value)
    {
        field = value;
        SetDirty();
    }
}

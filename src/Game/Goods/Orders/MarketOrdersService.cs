using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Goods.Orders;

/// <summary>
/// The board of orders: the player hands over goods and is paid in coins and experience. A filled or skipped order keeps its
/// place for a while.
/// </summary>
public interface IMarketOrdersService
{
    /// <summary>
    /// The orders on the board, including those that were filled or skipped and still keep their place. Each reading first replaces those whose time is over.
    /// </summary>
    IReadOnlyList<OrderFromBoard> ActiveOrders { get; }

    /// <summary>Emits when orders were added or removed, other than by reading the board.</summary>
    Observable<Unit> OnChange { get; }

    /// <summary>Emits each order that was filled or skipped.</summary>
    Observable<OrderFromBoard> OnClaim { get; }

    /// <summary>Whether the player can skip another order for free today.</summary>
    bool HasFreeRemoves { get; }

    /// <summary>Resets the board if the trade tent isn't built.</summary>
    void CheckZeroBuildingLevel();

    /// <summary>Sets up the board. Called once at each start of the home level, after the save was applied.</summary>
    void Init();

    /// <summary>Returns the number of places on the board.</summary>
    int GetMaxOrdersCount();

    /// <summary>Returns the factor by which the town's buildings increase the pay.</summary>
    float GetHouseBonusMult();

    /// <summary>Returns the amount that a line of a reward pays now, with the buildings' bonus.</summary>
    long GetMultAmount(OrderCurrencyVo line);

    /// <summary>Adds a predefined order.</summary>
    void Enqueue(OrderCurrencyVo[] required, OrderCurrencyVo[] rewards);

    /// <summary>Replaces all orders with new random ones, except those that are predefined.</summary>
    void RegenerateOrders();

    /// <summary>Puts one more order on the board, even if it is full.</summary>
    void Next();

    bool HasResources(OrderFromBoard order);

    /// <summary>Whether the player could fill one of the orders now.</summary>
    bool HasResourcesOrders();

    /// <summary>Fills an order, or skips it without a trade.</summary>
    /// <returns>False when nothing happened, because goods are missing or the order is no longer open.</returns>
    bool Claim(OrderFromBoard order, bool isSkipped);

    /// <summary>
    /// Whether an order was filled or skipped and only keeps its place. Also returns the remaining and the whole waiting time, in
    /// seconds.
    /// </summary>
    bool IsClaim(OrderFromBoard order, out int leftTime, out int totalTime);

    /// <summary>Skips an order.</summary>
    /// <returns>False when nothing happened, because no free skip is left or the order is no longer open.</returns>
    bool Remove(OrderFromBoard order, ERemoveOrderType removeOrderType);

    void Clear();
}

/// <inheritdoc cref="IMarketOrdersService"/>
public sealed class MarketOrdersService(
    IMarketOrdersState state, IMarketOrdersDatabase database, MarketOrdersGenerator generator, ICurrencyController purse, OrderBuildings buildings,
    ISceneController scenes, SignalBus signals, Clock clock, Lifetime lifetime) : IMarketOrdersService, IInitializable
{
    private readonly Subject<Unit> _onChange = new();
    private readonly Subject<OrderFromBoard> _onClaim = new();
    private readonly List<OrderFromBoard> _activeOrders = [];

    /// <summary>Orders that wait for a free place.</summary>
    private readonly Queue<OrderFromBoard> _ordersQueue = [];

    public IReadOnlyList<OrderFromBoard> ActiveOrders
    {
        get
        {
            _activeOrders.RemoveAll(RemoveAfterWaiting);
            Fill();
            return _activeOrders;
        }
    }

    public Observable<Unit> OnChange => _onChange;
    public Observable<OrderFromBoard> OnClaim => _onClaim;
    public bool HasFreeRemoves => state.FreeDailyOrderRemoves > 0;

    public void Initialize()
    {
        if (scenes.IsTravelLevel)
            return;
        signals.GetStream<SignalLevelStart>().Subscribe(_ =>
        {
            CheckZeroBuildingLevel();
            Init();
        }).TiedTo(lifetime);
    }

    public void CheckZeroBuildingLevel()
    {
        if (buildings.HasTradeTent)
            return;
        Clear();
        state.HasFirstInitOrder = false;
    }

    public void Init()
    {
        if (!state.HasFirstInitOrder)
        {
            foreach (var order in database.Config.queuedOrders)
                Enqueue(order.required, order.reward);
            state.HasFirstInitOrder = true;
        }
        var today = new DateTimeOffset(clock.UtcNow.Date, TimeSpan.Zero);
        if (today > state.TodayUtc)
            state.FreeDailyOrderRemoves = database.Settings.freeDailyOrderRemoves;
        state.TodayUtc = today;
        foreach (var order in state.Orders)
        {
            if (!_activeOrders.Contains(order) && !_ordersQueue.Contains(order))
                PushOrder(order);
        }
        Fill();
        buildings.OnBuild.Subscribe(_ => RegenerateOrders()).TiedTo(lifetime);
        _onChange.OnNext(Unit.Default);
    }

    public int GetMaxOrdersCount() => buildings.Places;

    public float GetHouseBonusMult() => buildings.PayMultiplier;

    public long GetMultAmount(OrderCurrencyVo line)
        => line.Id == database.Settings.idHousesMultCurrency ? CurrencyAmount.Exchange(line.Amount, (decimal)GetHouseBonusMult()) : line.Amount;

    public void Enqueue(OrderCurrencyVo[] required, OrderCurrencyVo[] rewards)
    {
        var order = new OrderFromBoard { Id = generator.NextId(), IsManual = true, Requires = required, Rewards = rewards };
        state.AddOrder(order);
        PushOrder(order);
        _onChange.OnNext(Unit.Default);
    }

    public void RegenerateOrders()
    {
        _activeOrders.RemoveAll(RemoveUnlessManual);
        for (int left = _ordersQueue.Count; left > 0; left--)
        {
            var order = _ordersQueue.Dequeue();
            if (!RemoveUnlessManual(order))
                _ordersQueue.Enqueue(order);
        }
        Fill();
        _onChange.OnNext(Unit.Default);
    }

    public void Next()
    {
        Add();
        _onChange.OnNext(Unit.Default);
    }

    public bool HasResources(OrderFromBoard order) => order.Requires.All(line => purse.GetAmount(line.Id ?? "") >= line.Amount);

    public bool HasResourcesOrders() => ActiveOrders.Any(order => !order.IsClaim && HasResources(order));

    public bool Claim(OrderFromBoard order, bool isSkipped)
    {
        // The advert for a skip may end after the order was filled or has left the board.
        if (order.IsClaim || !_activeOrders.Contains(order) || !isSkipped && !HasResources(order))
            return false;
        order.ClaimDateTime = clock.UtcNow;
        order.IsSkipped = isSkipped;
        order.IsClaim = true;
        state.Claim(order);
        if (!isSkipped)
            Trade(order);
        _onClaim.OnNext(order);
        return true;
    }

    public bool IsClaim(OrderFromBoard order, out int leftTime, out int totalTime)
    {
        (leftTime, totalTime) = (0, 0);
        if (!order.IsClaim)
            return false;
        totalTime = order.IsSkipped ? database.Settings.OrderRefreshTimeSkip : database.Settings.OrderRefreshTimeComplete;
        double passed = (clock.UtcNow - order.ClaimDateTime).TotalSeconds;
        // If the player has set his clock back, the wait ends at once instead of becoming longer.
        if (passed >= 0)
            leftTime = Math.Max(0, (int)Math.Ceiling(totalTime - passed));
        return true;
    }

    public bool Remove(OrderFromBoard order, ERemoveOrderType removeOrderType)
    {
        switch (removeOrderType)
        {
            case ERemoveOrderType.Free:
                if (!HasFreeRemoves || !Claim(order, isSkipped: true))
                    return false;
                state.FreeDailyOrderRemoves--;
                return true;
            case ERemoveOrderType.Ads:
                return Claim(order, isSkipped: true);
            default:
                throw new ArgumentOutOfRangeException(nameof(removeOrderType));
        }
    }

    public void Clear()
    {
        _activeOrders.Clear();
        _ordersQueue.Clear();
        state.ClearOrders();
        _onChange.OnNext(Unit.Default);
    }

    private void Fill()
    {
        for (int free = GetMaxOrdersCount() - _activeOrders.Count; free > 0; free--)
            Add();
    }

    private void Add()
    {
        if (!_ordersQueue.TryDequeue(out var order))
        {
            if (!generator.CanGenerate)
                return;
            state.AddOrder(order = generator.GenerateNext());
        }
        _activeOrders.Add(order);
    }

    private void PushOrder(OrderFromBoard order)
    {
        if (_activeOrders.Count < GetMaxOrdersCount())
            _activeOrders.Add(order);
        else
            _ordersQueue.Enqueue(order);
    }

    private bool RemoveAfterWaiting(OrderFromBoard order) => IsClaim(order, out int left, out _) && left <= 0 && Forget(order);

    private bool RemoveUnlessManual(OrderFromBoard order) => !order.IsManual && Forget(order);

    /// <summary>Removes an order from the save. Always returns true, so that a predicate can end with it.</summary>
    private bool Forget(OrderFromBoard order)
    {
        state.RemoveOrder(order);
        return true;
    }

    private void Trade(OrderFromBoard order)
    {
        foreach (var line in order.Requires)
            purse.SpendCurrency(purse.MakeAmount(line.Id, line.Amount));
        foreach (var line in order.Rewards)
            purse.AddCurrency(purse.MakeAmount(line.Id, GetMultAmount(line)));
    }
}

/// <summary>How the player pays for skipping an order.</summary>
public enum ERemoveOrderType
{
    /// <summary>One of the free skips of the day.</summary>
    Free = 0,

    /// <summary>An advert.</summary>
    Ads = 1,
}

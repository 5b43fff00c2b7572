using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Shell.Utilities;
using R3;

namespace Keepshore.Game.Economy.Trade;

/// <summary>A building that sells goods from its own stock: the trade tent and the counters.</summary>
public abstract class CurrencyGroupBuilding : ObjectComponent
{
    private IReadOnlyList<TradeTentResourceLevelData> _goods = [];
    private int _goodsLevel;

    /// <summary>Goods for sale. Piles that show them share this stock.</summary>
    public required Stock Stock
    {
        get;
        init
        {
            field = value;
            field.Capacity = GetCapacity;
        }
    }

    /// <summary>Emits when any goods that belong to the building change.</summary>
    public virtual Observable<string> OnChange => Stock.OnChange;

    /// <summary>Zone in which the hero is shown what is in stock.</summary>
    public required TriggerZone PlayerActivateTriggerZone { get; init; }

    /// <summary>Zone where he stops to deliver goods.</summary>
    public required TriggerZone CollectTriggerZone { get; init; }

    /// <summary>Where delivered goods land, and where customers receive them.</summary>
    public required SceneObject CollectDropPoint { get; init; }

    public required UiBuildingMarketCapacityView UiBuildingMarketCapacityView { get; init; }

    /// <summary>Shown while the stock is empty.</summary>
    public required SceneObject IconStand { get; init; }

    /// <summary>All zones that open once the building is built.</summary>
    public virtual IReadOnlyList<TriggerZone> Zones => [PlayerActivateTriggerZone, CollectTriggerZone];

    public int Level => Entity.BuildingView.BuildingView.Level;

    /// <summary>Goods that it sells at its current level; empty before it is built.</summary>
    public IReadOnlyList<TradeTentResourceLevelData> Goods
    {
        get
        {
            if (_goodsLevel != Level)
                (_goodsLevel, _goods) = (Level, GetResourceLevelDataAvailableByLevel(Level));
            return _goods;
        }
    }

    /// <summary>Number of coins that customers can still leave here.</summary>
    protected virtual long RoomForCoins => long.MaxValue;

    protected GameConfig Config { get; private set; } = null!;

    protected Random Random { get; private set; } = null!;

    protected string BuildingId => Entity.BuildingView.BuildingView.BuildingData.Id;

    public void Construct(GameConfig config, Random random) => (Config, Random) = (config, random);

    public abstract IReadOnlyList<TradeTentResourceLevelData> GetResourceLevelDataAvailableByLevel(int level);

    /// <summary>Writes all goods that belong to the building to the save.</summary>
    public virtual void Save(Dictionary<string, long> saved) => Stock.Save(saved);

    public TradeTentResourceLevelData? Find(string good)
    {
        for (int i = 0; i < Goods.Count; i++)
        {
            if (Goods[i].Currency.Id == good)
                return Goods[i];
        }
        return null;
    }

    /// <summary>Returns the goods that it will sell at the next level but doesn't sell yet.</summary>
    public IEnumerable<CurrencyData> GetGoodsForNextLevel()
        => GetResourceLevelDataAvailableByLevel(Level + 1).Select(static good => good.Currency).Where(good => Level > 0 && Find(good.Id) is null);

    /// <summary>
    /// Chooses what a customer asks for: a random good that isn't reserved, in an amount that he can pay for here. When no good
    /// is available, he asks for a missing one.
    /// </summary>
    /// <returns>Null while there is no room for his coins.</returns>
    public CustomerOrder? ChooseOrder(ISceneItem customer, float purchaseMult)
    {
        var (order, choices, isEmpty) = (default(CustomerOrder), 0, true);
        for (int i = 0; i < Goods.Count; i++)
        {
            var good = Goods[i];
            long free = Stock.Free(good.Currency.Id, except: customer);
            isEmpty &= free <= 0;
            // A unit costs at least one coin.
            long max = Math.Min(free, RoomForCoins);
            if (max <= 0 || !Random.TakesNext(ref choices))
                continue;
            long units = Draw(good, max);
            if (good.CurrencyAmount is { Amount: > 0 } price)
                units = Math.Min(units, Math.Max(1, (long)(RoomForCoins / (price.Amount * (double)purchaseMult))));
            order = new CustomerOrder(new CurrencyAmount(good.Currency, units), IsMissing: false);
        }
        if (!isEmpty || Goods.Count == 0)
            return order;
        var wish = ChooseWish();
        return new CustomerOrder(new CurrencyAmount(wish.Currency, Draw(wish, long.MaxValue)), IsMissing: true);
    }

    protected abstract TradeTentResourceLevelData ChooseWish();

    protected virtual long GetCapacity(string good) => Find(good)?.MaxCapacity ?? 0;

    private long Draw(TradeTentResourceLevelData good, long max)
    {
        long min = Math.Min(max, good.MinMaxOrder.Min);
        return Random.NextInt64(min, Math.Max(min, Math.Min(max, good.MinMaxOrder.Max)));
    }
}

/// <summary>The goods that a customer asks for.</summary>
/// <param name="IsMissing">Whether no good is available for him.</param>
public sealed record CustomerOrder(CurrencyAmount Amount, bool IsMissing);

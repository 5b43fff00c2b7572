using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ecs.Views;
using R3;

namespace Keepshore.Game.Economy.Trade;

/// <summary>A building that sells goods out of a stock of its own: the trade tent and the counters.</summary>
public abstract class CurrencyGroupBuilding : ObjectComponent
{
    private IReadOnlyList<TradeTentResourceLevelData> _goods = [];
    private int _goodsLevel;

    /// <summary>What lies there. Piles that show it are given the same one.</summary>
    public required Stock Stock
    {
        get;
        init
        {
            field = value;
            field.Capacity = GetCapacity;
        }
    }

    /// <summary>Something that belongs to it came or went.</summary>
    public virtual Observable<string> OnChange => Stock.OnChange;

    /// <summary>Where the hero is near enough to be told what is there.</summary>
    public required TriggerZone PlayerActivateTriggerZone { get; init; }

    /// <summary>Where he stops to bring goods.</summary>
    public required TriggerZone CollectTriggerZone { get; init; }

    /// <summary>Where they land, and where customers get them from.</summary>
    public required SceneObject CollectDropPoint { get; init; }

    public required UiBuildingMarketCapacityView UiBuildingMarketCapacityView { get; init; }

    /// <summary>Seen as long as nothing is there.</summary>
    public required SceneObject IconStand { get; init; }

    /// <summary>All that are open once it is built.</summary>
    public virtual IReadOnlyList<TriggerZone> Zones => [PlayerActivateTriggerZone, CollectTriggerZone];

    public int Level => Entity.BuildingView.BuildingView.Level;

    /// <summary>What it sells at its level; nothing before it is built.</summary>
    public IReadOnlyList<TradeTentResourceLevelData> Goods
    {
        get
        {
            if (_goodsLevel != Level)
                (_goodsLevel, _goods) = (Level, GetResourceLevelDataAvailableByLevel(Level));
            return _goods;
        }
    }

    /// <summary>Coins that customers can still leave here.</summary>
    protected virtual long RoomForCoins => long.MaxValue;

    protected GameConfig Config { get; private set; } = null!;

    protected Random Random { get; private set; } = null!;

    protected string BuildingId => Entity.BuildingView.BuildingView.BuildingData.Id;

    public void Construct(GameConfig config, Random random) => (Config, Random) = (config, random);

    public abstract IReadOnlyList<TradeTentResourceLevelData> GetResourceLevelDataAvailableByLevel(int level);

    /// <summary>Writes all that belongs to it into its place in the save.</summary>
    public virtual void Save(Dictionary<string, long> place) => Stock.Save(place);

    public TradeTentResourceLevelData? Find(string good)
    {
        for (int i = 0; i < Goods.Count; i++)
        {
            if (Goods[i].Currency.Id == good)
                return Goods[i];
        }
        return null;
    }

    /// <summary>What it would sell at its next level and does not yet.</summary>
    public IEnumerable<CurrencyData> GetGoodsForNextLevel()
        => GetResourceLevelDataAvailableByLevel(Level + 1).Select(static good => good.Currency).Where(good => Level > 0 && Find(good.Id) is null);

    /// <summary>
    /// What somebody asks for: by chance one of the goods that are free, and no more than he can pay for here. Where nothing is free, he
    /// wishes for something all the same.
    /// </summary>
    /// <returns>None while he could not pay.</returns>
    public CustomerOrder? ChooseOrder(ISceneItem customer, float purchaseMult)
    {
        var (order, choices, isEmpty) = (default(CustomerOrder), 0, true);
        for (int i = 0; i < Goods.Count; i++)
        {
            var good = Goods[i];
            long free = Stock.Free(good.Currency.Id, but: customer);
            isEmpty &= free <= 0;
            long most = Math.Min(free, RoomForCoins);
            if (most <= 0 || Random.Next(++choices) > 0)
                continue;
            long units = Draw(good, most);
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

    private long Draw(TradeTentResourceLevelData good, long most)
    {
        long least = Math.Min(most, good.MinMaxOrder.Min);
        return Random.NextInt64(least, Math.Max(least, Math.Min(most, good.MinMaxOrder.Max)));
    }
}

/// <summary>What a customer asks for.</summary>
/// <param name="IsMissing">There is nothing that he could have.</param>
public sealed record CustomerOrder(CurrencyAmount Amount, bool IsMissing);

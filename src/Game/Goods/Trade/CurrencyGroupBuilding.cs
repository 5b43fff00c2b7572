using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Services.Utilities;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Goods.Trade;

/// <summary>A building that sells goods from its own stock: the trade tent and the counters.</summary>
public abstract class CurrencyGroupBuilding : ObjectComponent
{
    private IReadOnlyList<TradeTentResourceLevelData> _goods = [];
    private int _goodsLevel;

    /// <summary>Goods for sale.</summary>
    public required Stock Stock
    {
        get;
        init
        {
            field = value;
            field.Capacity = GetCapacity;
        }
    }

    /// <summary>Emits the good whose amount has changed.</summary>
    public virtual Observable<string> OnChange => Stock.OnChange;

    /// <summary>Zone round the building. The sign with its goods is shown only while the hero is in it.</summary>
    public required TriggerZone PlayerActivateTriggerZone { get; init; }

    /// <summary>Zone where the hero stops to deliver goods.</summary>
    public required TriggerZone CollectTriggerZone { get; init; }

    /// <summary>Place from which the goods fly to a customer.</summary>
    public required SceneObject CollectDropPoint { get; init; }

    public required UiBuildingMarketCapacityView UiBuildingMarketCapacityView { get; init; }

    /// <summary>Sign that asks for goods.</summary>
    public required UiView IconStand { get; init; }

    /// <summary>Whether the finished building has no goods and asks for some.</summary>
    public bool IsWanting
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value)
                IconStand.AnimationShow();
            else
                IconStand.AnimationHide();
        }
    }

    /// <summary>Zones that are closed until the building is built.</summary>
    public virtual IReadOnlyList<TriggerZone> Zones => [PlayerActivateTriggerZone, CollectTriggerZone];

    public int Level => Entity.Building.Level;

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

    /// <summary>Number of coins that customers can still leave here. Unlimited where they pay somewhere else.</summary>
    public virtual long RoomForCoins => long.MaxValue;

    protected GameConfig Config { get; private set; } = null!;
    protected Random Random { get; private set; } = null!;
    protected string BuildingId => Entity.Building.BuildingData.Id;

    public void Construct(GameConfig config, Random random) => (Config, Random) = (config, random);

    public abstract IReadOnlyList<TradeTentResourceLevelData> GetResourceLevelDataAvailableByLevel(int level);

    /// <summary>Replaces the saved amounts with those of all goods that belong to the building.</summary>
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

    /// <summary>Returns the goods that the next level adds; none before the building is built.</summary>
    public IEnumerable<CurrencyData> GetGoodsForNextLevel()
        => GetResourceLevelDataAvailableByLevel(Level + 1).Select(static good => good.Currency).Where(good => Level > 0 && Find(good.Id) is null);

    /// <summary>
    /// Chooses what a customer asks for: some units of a random good. He leaves what others have reserved. He also asks for no more than
    /// the room for coins allows, but for at least one unit. When nothing is left for him, he asks for a missing good.
    /// </summary>
    /// <returns>Null when there are goods but no room for coins, or when nothing is sold here.</returns>
    public CustomerOrder? ChooseOrder(ISceneItem customer, float purchaseMult)
    {
        var (order, choices, hasFree) = (default(CustomerOrder), 0, false);
        for (int i = 0; i < Goods.Count; i++)
        {
            var good = Goods[i];
            long free = Stock.Free(good.Currency.Id, except: customer);
            hasFree |= free > 0;
            // A unit costs at least one coin.
            long max = Math.Min(free, RoomForCoins);
            if (max <= 0 || !Random.TakesNext(ref choices))
                continue;
            long units = DrawUnits(good, max);
            if (good.CurrencyAmount is { Amount: > 0 } price)
                units = Math.Min(units, Math.Max(1, (long)(RoomForCoins / (price.Amount * (double)purchaseMult))));
            order = new CustomerOrder(new CurrencyAmount(good.Currency, units), IsMissing: false);
        }
        if (hasFree || Goods.Count == 0)
            return order;
        // Whoever asked for more than fits here would wait for ever.
        var wish = ChooseWish();
        return new CustomerOrder(new CurrencyAmount(wish.Currency, DrawUnits(wish, wish.MaxCapacity)), IsMissing: true);
    }

    /// <summary>Chooses what a customer asks for when no goods are left for him.</summary>
    protected abstract TradeTentResourceLevelData ChooseWish();

    protected virtual long GetCapacity(string good) => Find(good)?.MaxCapacity ?? 0;

    private long DrawUnits(TradeTentResourceLevelData good, long max)
    {
        long min = Math.Min(max, good.MinMaxOrder.Min);
        return Random.NextInt64(min, Math.Max(min, Math.Min(max, good.MinMaxOrder.Max)));
    }
}

/// <summary>The goods that a customer asks for.</summary>
/// <param name="IsMissing">Whether nothing was available when he chose.</param>
public sealed record CustomerOrder(CurrencyAmount Amount, bool IsMissing);

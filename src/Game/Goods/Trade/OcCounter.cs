using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Services.Utilities;

namespace Keepshore.Game.Goods.Trade;

/// <summary>A counter from which customers take goods before they pay for them at a cashier.</summary>
public sealed class OcCounter : CurrencyGroupBuilding
{
    private CounterLevelData? _data;
    private IPlayerService _players = null!;
    private Log _log = null!;

    /// <summary>Places where customers stand.</summary>
    public required CharacterFormation BotsPoints { get; init; }

    /// <summary>Goods that customers hold and have not paid for yet. Room for them is kept in the stock, in case they are returned.</summary>
    public Stock Unpaid { get; } = new();

    public override Observable<string> OnChange => base.OnChange.Merge(Unpaid.OnChange);

    /// <summary>Time in which a customer takes his goods, in seconds.</summary>
    public float ServiceTime => _data?.ServiceSpeedBot ?? 0;

    /// <summary>Whether it is built and sells at least one good that is available at the player's level.</summary>
    public bool IsOpen
    {
        get
        {
            for (int i = 0; i < Goods.Count; i++)
            {
                if (IsAvailable(Goods[i]))
                    return true;
            }
            return false;
        }
    }

    public void Construct(IPlayerService players, Log log) => (_players, _log) = (players, log);

    /// <summary>Returns all goods of the counter, since it sells them from its first level on.</summary>
    public override IReadOnlyList<TradeTentResourceLevelData> GetResourceLevelDataAvailableByLevel(int level)
        => level > 0 && _data is not null ? _data.ResourceLevelData : [];

    /// <summary>Hands goods to a customer who pays later.</summary>
    public void Lend(CurrencyAmount goods) => Unpaid.Receive(goods.Id, Stock.Take(goods.Id, goods.Amount));

    /// <summary>Puts goods that won't be paid for back into the stock.</summary>
    public void TakeBack(CurrencyAmount goods) => Stock.Receive(goods.Id, Unpaid.Take(goods.Id, goods.Amount));

    public override void Save(Dictionary<string, long> saved)
    {
        base.Save(saved);
        foreach (var (good, units) in Unpaid.Goods)
            saved[good] = saved.GetValueOrDefault(good) + units;
    }

    /// <summary>
    /// Chooses what a customer asks for when no goods are left for him: a random good, if possible one that is available at the player's level.
    /// </summary>
    protected override TradeTentResourceLevelData ChooseWish()
    {
        var (wish, choices) = (Goods[Random.Next(Goods.Count)], 0);
        for (int i = 0; i < Goods.Count; i++)
        {
            if (IsAvailable(Goods[i]) && Random.TakesNext(ref choices))
                wish = Goods[i];
        }
        return wish;
    }

    protected override long GetCapacity(string good) => base.GetCapacity(good) - Unpaid[good];

    /// <summary>Registers the counter. Without a row in the table nobody can buy here, so all its signs and zones stay hidden.</summary>
    protected override void Init()
    {
        base.Init();
        _data = Config.GetMarketsData().GetCounterData(BuildingId);
        if (_data is not null)
        {
            Entity.AddCounter(this);
            return;
        }
        _log.Error($"{nameof(OcCounter)} Init error data for building : {Object.Name}");
        UiBuildingMarketCapacityView.Hide();
        foreach (var zone in Zones)
            zone.ShowSimple(false);
    }

    private bool IsAvailable(TradeTentResourceLevelData good)
    {
        int level = _players.Player.Level.CurrentValue;
        return Config.GetCurrenciesData().GetDataById(good.Currency.Id) is { } row && row.UnlockLevel <= level && level < row.UnusedLevel;
    }
}

[Game(15)]
public sealed class CounterComponent : DataComponent<OcCounter>;

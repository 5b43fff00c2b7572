using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Piles;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using R3;

namespace Keepshore.Game.Economy.Trade;

/// <summary>A counter from which customers take goods before they pay for them elsewhere.</summary>
public sealed class OcCounter : CurrencyGroupBuilding
{
    private CounterLevelData? _data;
    private IPlayerService _players = null!;

    /// <summary>Where customers stand.</summary>
    public required CharacterFormation BotsPoints { get; init; }

    /// <summary>Goods in the hands of customers who have not paid yet. Their places are kept free for them.</summary>
    public Stock Unpaid { get; } = new();

    public override Observable<string> OnChange => base.OnChange.Merge(Unpaid.OnChange);

    /// <summary>Seconds of a sale.</summary>
    public float ServiceSpeed => _data?.ServiceSpeedBot ?? 0;

    /// <summary>It stands and has something to sell that the player knows.</summary>
    public bool IsOpen
    {
        get
        {
            for (int i = 0; i < Goods.Count; i++)
            {
                if (IsKnown(Goods[i]))
                    return true;
            }
            return false;
        }
    }

    public void Construct(IPlayerService players) => _players = players;

    /// <summary>All its goods, whatever the level is.</summary>
    public override IReadOnlyList<TradeTentResourceLevelData> GetResourceLevelDataAvailableByLevel(int level) => level > 0 && _data is not null ? _data.ResourceLevelData : [];

    /// <summary>Gives goods to somebody who pays later.</summary>
    public void Lend(CurrencyAmount goods) => Unpaid.Receive(goods.Id, Stock.Take(goods.Id, goods.Amount));

    /// <summary>Puts goods back that nobody pays for.</summary>
    public void TakeBack(CurrencyAmount goods) => Stock.Receive(goods.Id, Unpaid.Take(goods.Id, goods.Amount));

    public override void Save(Dictionary<string, long> place)
    {
        base.Save(place);
        foreach (var (good, units) in Unpaid.Goods)
            place[good] = place.GetValueOrDefault(good) + units;
    }

    /// <summary>One that the player knows, if there is any.</summary>
    protected override TradeTentResourceLevelData ChooseWish()
    {
        var (wish, choices) = (Goods[Random.Next(Goods.Count)], 0);
        for (int i = 0; i < Goods.Count; i++)
        {
            if (IsKnown(Goods[i]) && Random.Next(++choices) == 0)
                wish = Goods[i];
        }
        return wish;
    }

    protected override long GetCapacity(string good) => base.GetCapacity(good) - Unpaid[good];

    /// <summary>Without a row in the table nobody can buy here.</summary>
    protected override void Init()
    {
        base.Init();
        _data = Config.GetMarketsData().GetCounterData(BuildingId);
        if (_data is not null)
            Entity.AddCounter(this);
    }

    private bool IsKnown(TradeTentResourceLevelData good)
    {
        int level = _players.Player.Level.CurrentValue;
        return Config.GetCurrenciesData().GetDataById(good.Currency.Id) is { } row && row.UnlockLevel <= level && level < row.UnusedLevel;
    }
}

[Game(15)]
public sealed class CounterComponent : DataComponent<OcCounter>;

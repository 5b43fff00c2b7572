using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Purse;
using Keepshore.Game.Economy.Trade;

namespace Keepshore.Game.Economy.Stocks;

/// <summary>
/// Fills a stock while the hero stands in the zone of its object, from the purse or from the stack on his back. Goods already in
/// the air when he leaves still arrive.
/// </summary>
/// <param name="goods">All goods that it can accept. The stock decides how much of each it accepts now.</param>
public sealed class StockIntake(Stock stock, params IReadOnlyList<string> goods) : Component
{
    private Clock _clock = null!;
    private ICurrencyController _purse = null!;
    private ICharactersController _characters = null!;
    private SpareGoods _spare = null!;
    private Shortage _shortage = null!;
    private TriggerZone _zone = null!;

    public Stock Stock => stock;
    public IReadOnlyList<string> Goods => goods;

    /// <summary>Where all goods land. When null, they land in the zone, and payments take longer.</summary>
    public SceneObject? Stand { get; init; }

    /// <summary>The stall whose customers buy the goods, or null if the building uses them itself. <see cref="SpareGoods"/> decides what a stall may take.</summary>
    public CurrencyGroupBuilding? Stall { get; private set; }

    public void Construct(Clock clock, ICurrencyController purse, ICharactersController characters, SpareGoods spare, Shortage shortage)
    {
        _clock = clock;
        _purse = purse;
        _characters = characters;
        _spare = spare;
        _shortage = shortage;
        _zone = Object.Require<TriggerZone>();
        Stall = Object.FindAbove<CurrencyGroupBuilding>();
        _zone.OnActivate.Subscribe(_ => CheckMissing()).TiedTo(this);
        _zone.OnDeactivate.Subscribe(_ => stock.StopPayments()).TiedTo(this);
        _zone.OnSwitchOff.Subscribe(_ => stock.StopPayments()).TiedTo(this);
    }

    protected override void OnUpdate()
    {
        if (!_zone.IsActive || !_clock.Every(4) || Stall is { HasCustomers: false } || _characters.PlayerMain is not { } hero)
            return;
        foreach (string good in goods)
        {
            if (_purse.GetCurrencyDataById(good) is { shouldPlayerStack: false } currency)
                Pay(stock.AccountOf(currency), hero);
        }
        if (hero.CanDrop())
            hero.DropLootInStock(stock, (ISceneItem?)Stand ?? _zone);
    }

    /// <summary>Tells the player what is missing if the hero brings nothing to an empty stock. Beside a stock that isn't empty, he may have come to serve customers, or to look.</summary>
    private void CheckMissing()
    {
        if (stock.Total > 0 || Stall is { HasCustomers: false } || goods.Select(_purse.GetCurrencyDataById).Any(good => good is not null && (_purse.HasCurrency(good.Id) || _characters.GetStackAmount(good) > 0)))
            return;
        _shortage.Show(goods.Where(good => stock.Room(good) > 0).Take(1).Select(good => _purse.MakeAmount(good, stock.Room(good))));
    }

    private void Pay(CurrencyAccount account, CharacterView hero)
    {
        string good = account.Currency.Id;
        long amount = Math.Min(Stall is not null ? _spare.GetUnitsFor(stock, good) : _purse.GetAmount(good), account.Remaining);
        // The next payment begins when the previous one has landed.
        if (amount > 0 && account.IsCompleted)
            _purse.SpendGradualResources(account, amount, (ISceneItem?)Stand ?? _zone, hero, useSpeed: Stand is not null);
    }
}

using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Goods.Production;

namespace Keepshore.Game.Goods.Piles;

/// <summary>
/// Fills a stock from the purse, or from the hero's back, when he stops in the zone of its object: a machine once a visit, and a stall as long as he stays
/// and has goods. Goods already in the air when he leaves still arrive.
/// </summary>
/// <param name="goods">All goods that it can accept. The stock decides how much of each it accepts now.</param>
public sealed class StockIntake(Stock stock, params IReadOnlyList<string> goods) : Component
{
    private Clock _clock = null!;
    private ICurrencyController _purse = null!;
    private ICharactersController _characters = null!;
    private TriggerZone _zone = null!;
    private OcResourceConverter? _machine;

    /// <summary>Whether a stall goes on taking goods as soon as it has room.</summary>
    private bool _isTaking;

    public Stock Stock => stock;
    public IReadOnlyList<string> Goods => goods;

    /// <summary>Where all goods land. When null, they land in the zone, and payments take longer.</summary>
    public SceneObject? Stand { get; init; }

    private ISceneItem Target => (ISceneItem?)Stand ?? _zone;

    /// <summary>Whether there is no room for what the machine makes.</summary>
    private bool IsFull => _machine is { Entity.BuildingCollectionZone.Data.IsFull: true };

    public void Construct(Clock clock, ICurrencyController purse, ICharactersController characters)
    {
        _clock = clock;
        _purse = purse;
        _characters = characters;
        _zone = Object.Require<TriggerZone>();
        _machine = Object.FindAbove<OcResourceConverter>();
        _zone.HasUse = CanDeliver;
        _zone.OnActivate.Where(_ => !IsFull).Subscribe(_ => _isTaking = Take() && _machine is null).TiedTo(this);
        _zone.OnDeactivate.Subscribe(_ => Stop()).TiedTo(this);
    }

    protected override void OnUpdate()
    {
        if (!_zone.IsActive || !_clock.Every(4))
            return;
        if (_isTaking)
            _isTaking = Take();
        else if (_machine is not null)
            _zone.IsDone = CanDeliver();
    }

    /// <summary>Whether the hero has goods that he could deliver if he came now.</summary>
    private bool CanDeliver()
    {
        if (IsFull || _characters.PlayerMain is not { } hero)
            return false;
        for (int i = 0; i < goods.Count; i++)
        {
            if (stock.Room(goods[i]) == 0 || _purse.GetCurrencyDataById(goods[i]) is not { } currency)
                continue;
            if (currency.shouldPlayerStack ? hero.CanDrop() && hero.GetLootAnimationsFromStackByCurrencyId(goods[i]).Count > 0
                : stock.AccountOf(currency).IsCompleted && _purse.GetAmount(goods[i]) > 0)
                return true;
        }
        return false;
    }

    /// <returns>Whether the hero had any of the goods.</returns>
    private bool Take()
    {
        if (_characters.PlayerMain is not { } hero)
            return false;
        bool hasGoods = false;
        for (int i = 0; i < goods.Count; i++)
        {
            hasGoods |= _purse.GetCurrencyDataById(goods[i]) is { shouldPlayerStack: false } currency
                ? Pay(stock.AccountOf(currency), hero) : hero.GetLootAnimationsFromStackByCurrencyId(goods[i]).Count > 0;
        }
        if (hero.CanDrop())
            hero.DropLootInStock(stock, Target);
        return hasGoods;
    }

    private bool Pay(CurrencyAccount account, CharacterView hero)
    {
        long held = _purse.GetAmount(account.Currency.Id), amount = Math.Min(held, account.Remaining);
        // The next payment begins when the previous one has landed.
        if (amount > 0 && account.IsCompleted)
            _purse.SpendGradualResources(account, amount, Target, hero, useSpeed: Stand is not null);
        return held > 0;
    }

    private void Stop()
    {
        _isTaking = false;
        stock.StopPayments();
    }
}

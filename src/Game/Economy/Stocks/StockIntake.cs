using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Production;

namespace Keepshore.Game.Economy.Stocks;

/// <summary>
/// Fills a stock from the purse, or from the hero's back, when he stops in the zone of its object. A stall also takes what has room or has reached the purse
/// when a payment ends. Goods already in the air when he leaves still arrive.
/// </summary>
/// <param name="goods">All goods that it can accept. The stock decides how much of each it accepts now.</param>
public sealed class StockIntake(Stock stock, params IReadOnlyList<string> goods) : Component
{
    private ICurrencyController _purse = null!;
    private ICharactersController _characters = null!;
    private TriggerZone _zone = null!;
    private OcResourceConverter? _machine;

    public Stock Stock => stock;
    public IReadOnlyList<string> Goods => goods;

    /// <summary>Where all goods land. When null, they land in the zone, and payments take longer.</summary>
    public SceneObject? Stand { get; init; }

    private ISceneItem Target => (ISceneItem?)Stand ?? _zone;

    /// <summary>Whether there is no room for what the machine makes.</summary>
    private bool IsFull => _machine is { Entity.BuildingCollectionZone.Data.IsFull: true };

    public void Construct(ICurrencyController purse, ICharactersController characters)
    {
        _purse = purse;
        _characters = characters;
        _zone = Object.Require<TriggerZone>();
        _machine = Object.FindAbove<OcResourceConverter>();
        _zone.OnActivate.Where(_ => !IsFull).Subscribe(_ => Take()).TiedTo(this);
        _zone.OnDeactivate.Subscribe(_ => stock.StopPayments()).TiedTo(this);
    }

    private void Take()
    {
        if (_characters.PlayerMain is not { } hero)
            return;
        for (int i = 0; i < goods.Count; i++)
        {
            if (_purse.GetCurrencyDataById(goods[i]) is { shouldPlayerStack: false } currency)
                Pay(stock.AccountOf(currency), hero);
        }
        if (hero.CanDrop())
            hero.DropLootInStock(stock, Target);
    }

    private void Pay(CurrencyAccount account, CharacterView hero)
    {
        long amount = Math.Min(_purse.GetAmount(account.Currency.Id), account.Remaining);
        // The next payment begins when the previous one has landed.
        if (amount > 0 && account.IsCompleted)
            _purse.SpendGradualResources(account, amount, Target, hero, complete: TakeMore, useSpeed: Stand is not null);
    }

    private void TakeMore()
    {
        if (_machine is null && _zone.IsActive)
            Take();
    }
}

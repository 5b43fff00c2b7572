using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Goods.Exchange;

namespace Keepshore.Game.Progression.Tutorial;

/// <summary>A step about an amount of a currency.</summary>
public abstract class CurrencyStep : PointingStep
{
    private long _accumulatedAmount;

    /// <summary>Id of the currency.</summary>
    public required string currency { get; init; }

    public required int amount { get; init; }

    /// <summary>Target of the arrow; no arrow when null.</summary>
    public SceneObject? targetForIndicator { get; init; }

    protected ICurrencyController Purse { get; private set; } = null!;

    public void Construct(ICurrencyController purse) => Purse = purse;

    protected sealed override void ActivateStep()
    {
        if (!Purse.TryParseCurrency(currency, amount, out var goal))
            Skip($"tutorial step {Object.Name} error : currency is not valid");
        else if (HasAmount(goal))
            Complete();
        else
        {
            PointAt(targetForIndicator);
            Follow();
        }
    }

    protected virtual bool HasAmount(CurrencyAmount goal) => false;

    protected abstract void Follow();

    /// <summary>Adds an amount to the progress. Other currencies are ignored.</summary>
    protected void Count(CurrencyAmount more)
    {
        if (more.Id != currency)
            return;
        _accumulatedAmount += more.Amount;
        if (_accumulatedAmount >= amount)
            Complete();
    }
}

/// <summary>Requires the player to have an amount, or to gather it from now on.</summary>
public sealed class TsCheckCurrency : CurrencyStep
{
    private ICharactersController _characters = null!;

    /// <summary>Whether only newly gathered amounts count.</summary>
    public bool countOnPickup { get; init; }

    public void Construct(ICharactersController characters) => _characters = characters;

    protected override bool HasAmount(CurrencyAmount goal)
        => !countOnPickup && Purse.GetAmount(goal.Id) + _characters.GetStackAmount(goal.Currency!) >= goal.Amount;

    protected override void Follow() => Purse.OnCurrencyAdd.Merge(_characters.OnStack).Subscribe(more =>
    {
        if (countOnPickup)
            Count(more);
        else if (more.Id == currency && HasAmount(new CurrencyAmount(more.Currency, amount)))
            Complete();
    }).TiedTo(Disposable);
}

/// <summary>Requires an amount to be exchanged in the window of <see cref="UiItemSellViewPresenter"/>. Other sales at the market don't count.</summary>
public sealed class TsCheckMarketSell : CurrencyStep
{
    private IUiItemSellViewPresenter _market = null!;

    public void Construct(IUiItemSellViewPresenter market) => _market = market;

    protected override void Follow() => _market.OnExchange.Subscribe(exchange => Count(exchange.SpendCurrency)).TiedTo(Disposable);
}

/// <summary>Requires a certain object to be felled or broken.</summary>
public sealed class TsTakeCollectedResource : PointingStep
{
    public required CollectedResource collectedResource { get; init; }

    protected override void ActivateStep() => Await(collectedResource, collectedResource.OnCollectComplete);
}

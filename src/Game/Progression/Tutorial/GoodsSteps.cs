using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Exchange;
using Keepshore.Game.Economy.Harvest;
using R3;

namespace Keepshore.Game.Progression.Tutorial;

/// <summary>A step about an amount of a currency.</summary>
public abstract class CurrencyStep : PointingStep
{
    private long _accumulatedAmount;

    /// <summary>The id of the currency.</summary>
    public required string currency { get; init; }

    public required int amount { get; init; }

    /// <summary>Where the arrow hangs; none when left out.</summary>
    public SceneObject? targetForIndicator { get; init; }

    protected ICurrencyController Purse { get; private set; } = null!;

    public void Construct(ICurrencyController purse) => Purse = purse;

    protected sealed override void ActivateStep()
    {
        if (!Purse.TryParseCurrency(currency, amount, out var goal))
            Skip($"tutorial step {Object.Name} error : currency is not valid");
        else if (HasIt(goal))
            Complete();
        else
        {
            PointAt(targetForIndicator);
            Follow();
        }
    }

    protected virtual bool HasIt(CurrencyAmount goal) => false;

    protected abstract void Follow();

    /// <summary>Other currencies are ignored.</summary>
    protected void Count(CurrencyAmount more)
    {
        if (more.Id != currency)
            return;
        _accumulatedAmount += more.Amount;
        if (_accumulatedAmount >= amount)
            Complete();
    }
}

/// <summary>Asks the player to have an amount, or to gather it from now on.</summary>
public sealed class TsCheckCurrency : CurrencyStep
{
    private ICharactersController _characters = null!;

    /// <summary>What he had before does not count.</summary>
    public bool countOnPickup { get; init; }

    public void Construct(ICharactersController characters) => _characters = characters;

    protected override bool HasIt(CurrencyAmount goal) => !countOnPickup && Purse.GetAmount(goal.Id) + _characters.GetStackAmount(goal.Currency!) >= goal.Amount;

    protected override void Follow() => Purse.OnCurrencyAdd.Merge(_characters.OnStack).Subscribe(more =>
    {
        if (countOnPickup)
            Count(more);
        else if (more.Id == currency && HasIt(new CurrencyAmount(more.Currency, amount)))
            Complete();
    }).TiedTo(Disposable);
}

/// <summary>Asks to give an amount away in the window that exchanges goods.</summary>
public sealed class TsCheckMarketSell : CurrencyStep
{
    private IUiItemSellViewPresenter _market = null!;

    public void Construct(IUiItemSellViewPresenter market) => _market = market;

    protected override void Follow() => _market.OnExchange.Subscribe(exchange => Count(exchange.SpendCurrency)).TiedTo(Disposable);
}

/// <summary>Asks to fell or to break one thing.</summary>
public sealed class TsTakeCollectedResource : PointingStep
{
    public required CollectedResource collectedResource { get; init; }

    protected override void ActivateStep()
    {
        if (collectedResource.IsGone)
        {
            Complete();
            return;
        }
        PointAt(collectedResource.Object);
        collectedResource.OnCollectComplete.Subscribe(_ => Complete()).TiedTo(Disposable);
    }
}

using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Game.Goods.Exchange;

/// <summary>Calculates the player's trades with the market.</summary>
public interface IExchangeService
{
    /// <param name="currencyId">A good that has a price at the market.</param>
    ExchangeInfo GetInfo(EExchangeType exchangeType, string currencyId);

    /// <summary>Calculates a trade for part of what the player can give, but for one unit at least.</summary>
    /// <param name="part">Part to trade, from 0 to 1.</param>
    ExchangeOperation Evaluate(EExchangeType exchangeType, string currencyId, float part);
}

/// <inheritdoc cref="IExchangeService"/>
public sealed class ExchangeService(ICurrencyController purse, GameConfig gameConfig) : IExchangeService
{
    public ExchangeInfo GetInfo(EExchangeType exchangeType, string currencyId)
    {
        var row = gameConfig.GetConvertersTableData().GetConvertByCurrencyId(currencyId)
            ?? throw new KeyNotFoundException($"The market has no price for {currencyId}");
        return exchangeType switch
        {
            EExchangeType.Buy => new ExchangeInfo(row.CurrencyExchange, row.BuyPrice, row.ResourceDisposeCur, 1),
            EExchangeType.Sell => new ExchangeInfo(row.ResourceDisposeCur, 1, row.CurrencyExchange, row.SellPrice),
            _ => throw new ArgumentOutOfRangeException(nameof(exchangeType)),
        };
    }

    public ExchangeOperation Evaluate(EExchangeType exchangeType, string currencyId, float part)
    {
        var info = GetInfo(exchangeType, currencyId);
        long units = Math.Max(1, (long)(purse.GetAmount(info.SourceCurrency) / (decimal)info.SourceCurrencyRate * (decimal)part));
        return new ExchangeOperation(info, info.SourceCurrencyRate * units, CurrencyAmount.Exchange(units, info.DesiredCurrencyRate), Trade);
    }

    private bool Trade(ExchangeOperation operation)
    {
        if (!purse.HasCurrency(operation.Info.SourceCurrency, operation.SourceCurrencyRequired))
            return false;
        purse.SpendCurrency(purse.MakeAmount(operation.Info.SourceCurrency, operation.SourceCurrencyRequired));
        purse.AddCurrency(purse.MakeAmount(operation.Info.DesiredCurrency, operation.DesiredCurrencyAmount));
        return true;
    }
}

public enum EExchangeType
{
    Sell = 0,
    Buy = 1,
}

/// <summary>An exchange rate between two currencies.</summary>
public readonly record struct ExchangeInfo(string SourceCurrency, long SourceCurrencyRate, string DesiredCurrency, long DesiredCurrencyRate);

/// <summary>A trade of exactly these amounts, which the player can still accept or reject.</summary>
public readonly record struct ExchangeOperation(
    ExchangeInfo Info, long SourceCurrencyRequired, long DesiredCurrencyAmount, Func<ExchangeOperation, bool>? Exchange)
{
    /// <returns>False when the player no longer has enough; nothing is traded then.</returns>
    public bool Invoke() => Exchange?.Invoke(this) == true;
}

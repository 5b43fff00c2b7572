namespace Keepshore.Game.Economy;

/// <summary>A good that a tent or counter sells at one of its levels.</summary>
/// <param name="MinMaxOrder">An order is at least the first and less than the second.</param>
/// <param name="CurrencyAmount">The price of one; counters leave it to the cashier.</param>
/// <param name="CurrencyGroup">The place of the good's pile.</param>
public sealed record TradeTentResourceLevelData(CurrencyData Currency, int MaxCapacity, (int Min, int Max) MinMaxOrder, CurrencyAmount? CurrencyAmount, int CurrencyGroup);

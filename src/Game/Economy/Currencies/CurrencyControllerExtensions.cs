using System.Diagnostics.CodeAnalysis;
using Keepshore.Game.Data;

namespace Keepshore.Game.Economy.Currencies;

/// <summary>Queries and shortcuts on top of the purse.</summary>
public static class CurrencyControllerExtensions
{
    extension(ICurrencyController purse)
    {
        public bool HasTickets => purse.GetTicketCurrencyData() is { } ticket && purse.HasCurrency(ticket.Id);

        public CurrencyData? GetCurrencyDataById(string? id) => id is null ? null : purse.CurrencyData.GetValueOrDefault(id);

        /// <summary>Creates an amount of a currency given by its id.</summary>
        public CurrencyAmount MakeAmount(string? id, long amount) => new(purse.GetCurrencyDataById(id), amount);

        public CurrencyData? GetTicketCurrencyData() => purse.CurrencyData.Values.FirstOrDefault(static currency => currency.isTicket);

        /// <summary>Spends one ticket. Returns false when the player has none.</summary>
        public bool SpendTicketReward()
        {
            if (!purse.HasTickets)
                return false;
            purse.SpendCurrency(new CurrencyAmount(purse.GetTicketCurrencyData(), 1));
            return true;
        }

        /// <summary>Whether the player has at least one unit.</summary>
        public bool HasCurrency(string id) => purse.HasCurrency(id, 1);

        public bool HasCurrency(string id, long count) => purse.Currencies.TryGetValue(id, out long amount) && amount >= count;

        public bool HasCurrency(CurrencyAmount amount) => purse.HasCurrency(amount.Id, amount.Amount);

        /// <summary>Whether the player has each of these amounts in full. Entries without a currency don't count.</summary>
        public bool HasCurrency(IEnumerable<CurrencyAmount> amounts) => amounts.All(amount => !amount.IsValid || purse.HasCurrency(amount));

        /// <summary>Returns how much of a price the player will still lack once everything that flies to him has arrived.</summary>
        public long GetMissing(string id, long price) => Math.Max(0, price - purse.GetAmount(id) - purse.GetFlying(id));

        /// <inheritdoc cref="ICurrencyController.SpendCurrency"/>
        public void SpendCurrencies(IEnumerable<CurrencyAmount> amounts, bool playSound = true, Vector3? place = null)
        {
            foreach (var amount in amounts)
                purse.SpendCurrency(amount, playSound, place);
        }

        /// <summary>Adds goods to the purse that no longer fit into their stock, for example after an update of the game.</summary>
        public void TakeBack(IReadOnlyList<(string Good, long Units)> goods)
        {
            foreach (var (good, units) in goods)
                purse.Refund(purse.MakeAmount(good, units));
        }

        public bool TryParseCurrency(string id, int amount, [NotNullWhen(true)] out CurrencyAmount? value)
        {
            value = amount >= 0 && purse.GetCurrencyDataById(id) is { } currency ? new CurrencyAmount(currency, amount) : null;
            return value is not null;
        }
    }
}

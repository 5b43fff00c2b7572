using System.Diagnostics.CodeAnalysis;

namespace Keepshore.Game.Economy.Currencies;

/// <summary>Questions that follow from what the purse knows.</summary>
public static class CurrencyControllerExtensions
{
    extension(ICurrencyController purse)
    {
        public bool HasTickets => purse.GetTicketCurrencyData() is { } ticket && purse.HasCurrency(ticket.Id);

        public CurrencyData? GetCurrencyDataById(string? id) => id is null ? null : purse.CurrencyData.GetValueOrDefault(id);

        /// <summary>So much of a currency that is known by its id.</summary>
        public CurrencyAmount Some(string? id, long amount) => new(purse.GetCurrencyDataById(id), amount);

        public CurrencyData? GetTicketCurrencyData() => purse.CurrencyData.Values.FirstOrDefault(static currency => currency.isTicket);

        /// <summary>False when the player has none.</summary>
        public bool SpendTicketReward()
        {
            if (!purse.HasTickets)
                return false;
            purse.SpendCurrency(new CurrencyAmount(purse.GetTicketCurrencyData(), 1));
            return true;
        }

        /// <summary>Any of it.</summary>
        public bool HasCurrency(string id) => purse.HasCurrency(id, 1);

        public bool HasCurrency(string id, long count) => purse.Currencies.TryGetValue(id, out long amount) && amount >= count;

        public bool HasCurrency(CurrencyAmount amount) => purse.HasCurrency(amount.Id, amount.Amount);

        /// <summary>All of these, each in full. Entries without a currency don't count.</summary>
        public bool HasCurrency(IEnumerable<CurrencyAmount> amounts) => amounts.All(amount => !amount.IsValid || purse.HasCurrency(amount));

        public void SpendCurrencies(IEnumerable<CurrencyAmount> amounts, bool playSound = true)
        {
            foreach (var amount in amounts)
                purse.SpendCurrency(amount, playSound);
        }

        /// <summary>Puts goods back that have no other place any more.</summary>
        public void TakeBack(IReadOnlyList<(string Good, long Units)> goods)
        {
            foreach (var (good, units) in goods)
                purse.AddCurrency(purse.Some(good, units), playSound: false, skipConverted: true);
        }

        public bool TryParseCurrency(string id, int amount, [NotNullWhen(true)] out CurrencyAmount? value)
        {
            value = amount >= 0 && purse.GetCurrencyDataById(id) is { } currency ? new CurrencyAmount(currency, amount) : null;
            return value is not null;
        }
    }
}

using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// What the player has paid for help in a battle, as long as it hasn't been used. The save owes it to him, so it comes back if he leaves the
/// island or closes the game before.
/// </summary>
public sealed class Prepayment(ICurrencyController purse, CurrencyData? currency)
{
    private readonly CurrencyAmount _left = new(currency, 0);

    /// <summary>The amount that has not been used.</summary>
    public long Left
    {
        get => _left.Amount;
        set
        {
            if (value == _left.Amount)
                return;
            purse.Forget(_left);
            _left.SetAmount(value);
            purse.Owe(_left);
        }
    }

    /// <summary>Creates the prepayment for help that costs one ticket. An advert counts as a ticket, since both buy the same everywhere.</summary>
    public static Prepayment OfTicket(ICurrencyController purse) => new(purse, purse.GetTicketCurrencyData());

    /// <summary>Returns the rest to the purse, because it can no longer be used.</summary>
    public void Refund()
    {
        purse.AddCurrency(_left.Copy());
        Left = 0;
    }
}

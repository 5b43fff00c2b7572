using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// What the player has paid for help in a battle, as long as it hasn't been used. The save owes it to him, so it comes back if he leaves the
/// island or closes the game before.
/// </summary>
public sealed class Prepayment(ICurrencyController purse, CurrencyData? currency)
{
    private readonly CurrencyAmount _unused = new(currency, 0);

    /// <summary>The amount that has not been used.</summary>
    public long Unused
    {
        get => _unused.Amount;
        set
        {
            if (value == _unused.Amount)
                return;
            purse.Forget(_unused);
            _unused.SetAmount(value);
            purse.Owe(_unused);
        }
    }

    /// <summary>Creates the prepayment for help that costs a ticket or an advert. Both are owed as a ticket.</summary>
    public static Prepayment OfTicket(ICurrencyController purse) => new(purse, purse.GetTicketCurrencyData());

    /// <summary>Returns the rest to the purse, because it can no longer be used.</summary>
    public void Refund()
    {
        purse.Refund(_unused.Copy());
        Unused = 0;
    }
}

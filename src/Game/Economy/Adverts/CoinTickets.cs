using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Flying;
using Keepshore.Game.Economy.Rewards;

namespace Keepshore.Game.Economy.Adverts;

/// <summary>Exchanges tickets and adverts for coins.</summary>
public sealed class CoinTickets(IRewardProvider rewards, ICurrencyController purse, UiFxViewPresenter effects)
{
    /// <summary>Returns the coins for one exchange; null when the tables have no default currency.</summary>
    /// <param name="count">Number of base amounts.</param>
    public CurrencyAmount? GetCoins(float count)
        => rewards.GetDefaultReward() is { } coins ? rewards.ConvertToSmartReward(coins, count, countMultiplier: 1) : null;

    /// <summary>Adds what an exchange gives to the purse, and shows it flying there.</summary>
    public void Give(CurrencyAmount goods, Rect from)
    {
        purse.AddCurrency(goods);
        effects.ShowCollectAdvanceAnimation(goods.Amount, goods.Currency!, from);
    }
}

using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Flying;
using Keepshore.Game.Progression.Rewards;
using Keepshore.Game.Shell;

namespace Keepshore.Game.Monetization.Adverts;

/// <summary>
/// Exchanges tickets and adverts for coins, and limits how many exchanges can follow one another. Exchanges for other things count
/// too if their offer sets <see cref="RewardedOffer.Limit"/>. Each one adds a waiting time, which passes while the player plays at home.
/// Once several have added up, he has to wait before the next exchange.
/// </summary>
public sealed class CoinTickets(
    GameConfig config, IRewardProvider rewards, IGameDataController data, ITimerMainLevelController timer, ICurrencyController purse, UiFxViewPresenter effects)
{
    public bool CanExchange => SecondsToExchange == 0;

    /// <summary>Time until the next exchange is possible, in seconds.</summary>
    public int SecondsToExchange => (int)Math.Max(0, RestLeft - (long)Worth.TicketCoinsRest * (Worth.TicketCoinsInRow - 1));

    private WorthData Worth => config.GetWorthData();

    /// <summary>
    /// Remaining waiting time, in seconds. An impossibly long time is ignored: the count of the playing time was lost, and the player
    /// must not be locked out.
    /// </summary>
    private long RestLeft
    {
        get
        {
            long left = data.CurrentGameData.LevelVo.CoinTicketsRestUntil - timer.TimePassedSeconds;
            return left > (long)Worth.TicketCoinsRest * Worth.TicketCoinsInRow ? 0 : Math.Max(0, left);
        }
    }

    /// <summary>Returns the coins for one exchange; null when the tables have no default currency.</summary>
    /// <param name="minutes">Value of the exchange, in minutes of work (see <see cref="WorthData"/>).</param>
    public CurrencyAmount? GetCoins(float minutes)
    {
        var coins = rewards.GetDefaultReward();
        coins?.SetAmount(rewards.GetForTicket(config, coins.Id, minutes));
        return coins;
    }

    /// <summary>Adds what an exchange gives to the purse, and shows it flying there.</summary>
    public void Give(CurrencyAmount goods, Rect from)
    {
        purse.AddCurrency(goods);
        effects.ShowCollectAdvanceAnimation(goods.Amount, goods.Currency!, from);
    }

    /// <summary>Adds the waiting time of one exchange. The caller requests the save.</summary>
    public void CountExchange() => data.CurrentGameData.LevelVo.CoinTicketsRestUntil = timer.TimePassedSeconds + RestLeft + Worth.TicketCoinsRest;
}

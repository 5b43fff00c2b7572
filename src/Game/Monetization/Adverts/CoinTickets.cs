using Keepshore.Engine.Canvases;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Flying;
using Keepshore.Game.Progression.Rewards;
using Keepshore.Game.Shell;

namespace Keepshore.Game.Monetization.Adverts;

/// <summary>
/// Exchanges tickets and adverts for coins at places without a cooldown of their own. After several exchanges in a row, the
/// player has to play for a while: each exchange adds a waiting time, and the total waiting time is limited.
/// </summary>
public sealed class CoinTickets(
    GameConfig config, IRewardProvider rewards, IGameDataController data, ITimerMainLevelController timer, ICurrencyController purse, UiFxViewPresenter effects)
{
    /// <summary>Whether another exchange is possible now.</summary>
    public bool IsOpen => RestLeft <= (long)Worth.TicketCoinsRest * (Worth.TicketCoinsInRow - 1);

    private WorthData Worth => config.GetWorthData();

    /// <summary>
    /// Remaining waiting time, in seconds. An implausibly long time is ignored, since the play clock may have been reset and the
    /// player must not be locked out.
    /// </summary>
    private long RestLeft
    {
        get
        {
            long left = data.CurrentGameData.LevelVo.CoinTicketsRestUntil - timer.TimePassedSeconds;
            return left > (long)Worth.TicketCoinsRest * Worth.TicketCoinsInRow ? 0 : Math.Max(0, left);
        }
    }

    /// <param name="minutes">Value in the table of the offer, in minutes of work (see <see cref="WorthData"/>).</param>
    /// <returns>Null when the tables specify no currency for it.</returns>
    public CurrencyAmount? GetOffer(float minutes)
    {
        var coins = rewards.GetDefaultReward();
        coins?.SetAmount(rewards.GetForTicket(config, coins.Id, minutes));
        return coins;
    }

    /// <summary>Pays the coins of an exchange, and lets them fly into the purse.</summary>
    public void Give(CurrencyAmount coins, Rect from)
    {
        purse.AddCurrency(coins);
        effects.ShowCollectAdvanceAnimation(coins.Amount, coins.Currency!, from);
    }

    /// <summary>Adds the waiting time of one exchange. The caller requests the save.</summary>
    public void Count() => data.CurrentGameData.LevelVo.CoinTicketsRestUntil = timer.TimePassedSeconds + RestLeft + Worth.TicketCoinsRest;
}

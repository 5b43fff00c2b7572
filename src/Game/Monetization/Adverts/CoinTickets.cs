using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Progression.Rewards;
using Keepshore.Game.Shell;

namespace Keepshore.Game.Monetization.Adverts;

/// <summary>
/// Turns tickets and adverts into coins wherever no other pause keeps the player from asking again. After a few in a row he has to work for a while:
/// each one books its rest, and there may be rest for only so many.
/// </summary>
public sealed class CoinTickets(GameConfig config, IRewardProvider rewards, IGameDataController data, ITimerMainLevelController timer)
{
    /// <summary>Another one can be had now.</summary>
    public bool IsOpen => RestLeft <= (long)Worth.TicketCoinsRest * (Worth.TicketCoinsInRow - 1);

    private WorthData Worth => config.GetWorthData();

    /// <summary>Seconds of rest that are booked and not over. The play clock may have lost its count, which locks nobody out.</summary>
    private long RestLeft
    {
        get
        {
            long left = data.CurrentGameData.LevelVo.CoinTicketsRestUntil - timer.TimePassedSeconds;
            return left > (long)Worth.TicketCoinsRest * Worth.TicketCoinsInRow ? 0 : Math.Max(0, left);
        }
    }

    /// <param name="minutes">Of work, as the table of the offer says.</param>
    /// <returns>None when the tables name no currency for it.</returns>
    public CurrencyAmount? GetOffer(float minutes)
    {
        var coins = rewards.GetDefaultReward();
        coins?.SetAmount(rewards.GetForTicket(config, coins.Id, minutes));
        return coins;
    }

    /// <summary>One was taken. Whoever gives it asks for the save.</summary>
    public void Count() => data.CurrentGameData.LevelVo.CoinTicketsRestUntil = timer.TimePassedSeconds + RestLeft + Worth.TicketCoinsRest;
}

using Keepshore.Game.Data.Config;

namespace Keepshore.Playtest.Records;

/// <summary>Tells what the tables promise for work, to compare it with what players earn.</summary>
public static class WorkValue
{
    /// <summary>Returns how many coins a minute of work is worth at a player level.</summary>
    public static float GetCoinsPerMinute(this GameConfig config, int level)
    {
        var currencies = config.GetCurrenciesData();
        var coins = currencies.GetDataById(GameConfig.REGULAR_COINS)!;
        return coins.SRValue * (currencies.GetDataByLevel(level)?.GetMult(coins.SRMult) ?? 1);
    }
}

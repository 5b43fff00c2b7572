using System.Globalization;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Game.Migrations;

/// <summary>Pays the reward that waited for the player when he left an older version, and moves on, since the mission has another reward now.</summary>
public sealed class WaitingRewardMigration : ABalanceMigrationStrategy
{
    /// <summary>The last version with the former rewards. In saves from before it, an earlier migration may have completed the mission.</summary>
    public string formerVersion = "";

    /// <summary>Number of the first mission with another reward.</summary>
    public int fromMissionNumber;

    /// <summary>Former rewards of all missions from that one on. An amount without the id of a currency is in coins.</summary>
    public string formerRewards = "";

    private IGameDataController _data = null!;
    private ICurrencyController _purse = null!;
    private GameConfig _config = null!;

    public void Construct(IGameDataController data, ICurrencyController purse, GameConfig config) => (_data, _purse, _config) = (data, purse, config);

    public override void Migrate()
    {
        var data = _data.CurrentGameData;
        if (!data.HasMissionActiveReward || data.ApplicationVersion != formerVersion
            || formerRewards.Split(' ').ElementAtOrDefault(data.MissionIndex + 1 - fromMissionNumber) is not { } reward)
            return;
        string id = reward.TrimStart([.. "0123456789"]);
        int amount = int.Parse(reward[..^id.Length], CultureInfo.InvariantCulture);
        data.HasMissionActiveReward = false;
        data.MissionIndex++;
        _purse.AddCurrency(new CurrencyAmount(_config.GetCurrencyData(id.Length > 0 ? id : GameConfig.REGULAR_COINS), amount));
    }
}

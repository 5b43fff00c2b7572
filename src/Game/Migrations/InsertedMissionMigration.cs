using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Progression.Missions;

namespace Keepshore.Game.Migrations;

/// <summary>Keeps each player at his mission after others were inserted before it. Only those before the last mission come to everybody.</summary>
public sealed class InsertedMissionMigration : ABalanceMigrationStrategy
{
    /// <summary>Former numbers of the missions after which another one was inserted.</summary>
    public int[] insertedAfter = [];

    /// <summary>Former number of the last mission, which is still the last one.</summary>
    public int lastNumber;

    private IGameDataController _data = null!;
    private ICurrencyController _purse = null!;
    private GameConfig _config = null!;

    public void Construct(IGameDataController data, ICurrencyController purse, GameConfig config) => (_data, _purse, _config) = (data, purse, config);

    public override void Migrate()
    {
        var data = _data.CurrentGameData;
        // Who has taken the last reward stands behind the table.
        int index = Math.Min(data.MissionIndex, lastNumber - 1);
        if (index == lastNumber - 1 && data.HasMissionActiveReward)
        {
            // Otherwise the mission that comes now would pay its own reward instead.
            data.HasMissionActiveReward = false;
            if (_config.GetMissionsData().MissionsDatas[^1].GetReward(_purse) is { } reward)
                _purse.AddCurrency(reward);
        }
        data.MissionIndex = index + insertedAfter.Count(number => index >= number);
    }
}

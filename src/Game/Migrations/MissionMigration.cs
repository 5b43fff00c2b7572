using Keepshore.Game.Data;

namespace Keepshore.Game.Migrations;

/// <summary>Moves players who have not reached a certain mission some missions back.</summary>
public sealed class MissionMigration : ABalanceMigrationStrategy
{
    public int beforeMissionNumber;
    public int backSteps;

    private IGameDataController _data = null!;

    public void Construct(IGameDataController data) => _data = data;

    public override void Migrate()
    {
        var data = _data.CurrentGameData;
        if (data.MissionIndex < beforeMissionNumber - 1)
            data.MissionIndex = Math.Max(0, data.MissionIndex - backSteps);
    }
}

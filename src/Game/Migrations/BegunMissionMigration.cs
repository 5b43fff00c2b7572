using Keepshore.Game.Data;

namespace Keepshore.Game.Migrations;

/// <summary>
/// Counts the player's current mission as completed if he had begun it and the table has another one in its place now, so that no work is lost.
/// </summary>
public sealed class BegunMissionMigration : ABalanceMigrationStrategy
{
    /// <summary>Number of the mission from which on all were replaced.</summary>
    public int fromMissionNumber = int.MaxValue;

    /// <summary>Numbers of single missions that were replaced.</summary>
    public int[] missionNumbers = [];

    private IGameDataController _data = null!;

    public void Construct(IGameDataController data) => _data = data;

    public override void Migrate()
    {
        var data = _data.CurrentGameData;
        int number = data.MissionIndex + 1;
        // Missions for buildings and victories save no progress before their end, so each that was shown to the player may be begun.
        if (number < fromMissionNumber && !missionNumbers.Contains(number) || data.MissionProgress is not { MissionType.Length: > 0 })
            return;
        data.HasMissionActiveReward = true;
        data.MissionProgress = null;
    }
}

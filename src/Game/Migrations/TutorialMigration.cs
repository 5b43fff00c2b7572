using Keepshore.Game.Data;
using Keepshore.Game.Progression.Tutorial;

namespace Keepshore.Game.Migrations;

/// <summary>Completes the steps of the tutorial for players who knew everything before these existed.</summary>
public sealed class TutorialMigration : ABalanceMigrationStrategy
{
    /// <summary>Number of the mission from which on players know what the steps teach.</summary>
    public int fromMissionNumber;

    private IGameDataController _data = null!;
    private Scene _scene = null!;

    public void Construct(IGameDataController data, Scene scene) => (_data, _scene) = (data, scene);

    public override void Migrate()
    {
        var data = _data.CurrentGameData;
        if (data.MissionIndex >= fromMissionNumber - 1)
            data.LevelVo.TutorialStepsCompleted = [.. _scene.FindAll<TutorialStep>().Select(static step => step.Guid)];
    }
}

/*
 * Copies levels pair by pair in the order of the settings, saves each changed target, and asks for
 * a save of the game once at the end. A pair with an empty or unknown id is skipped, and the
 * others still run.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Construction;
using Keepshore.Game.Data;

namespace Keepshore.Game.Migrations;

/// <summary>
/// Copies the levels of buildings to those that replace them. Its <see cref="ABalanceMigrationStrategy.version"/>, not its name, decides for which saves
/// it runs.
/// </summary>
public sealed class Migration_0_15_0 : ABalanceMigrationStrategy
{
    public (string SourceBuildingId, string TargetBuildingId)[] settings = [];

    private SignalBus _signals = null!;
    private IBuildingsProvider _buildings = null!;
    private IBuildingsController _controller = null!;
    private Log _log = null!;

    public void Construct(SignalBus signals, IBuildingsProvider buildings, IBuildingsController controller, Log log)
        => (_signals, _buildings, _controller, _log) = (signals, buildings, controller, log);

    public override void Migrate()
    {
        foreach (var (from, to) in settings)
        {
            // Empty ids are skipped without a log entry, because Find, which logs unknown ones,
            // comes after the length checks.
            if (from.Length == 0 || to.Length == 0 || Find(from) is not { } source || Find(to) is not { } target)
                continue;
            // The target's own level is overwritten even if it is higher: 1 onto 3 gives 1. With
            // pairs A to B and B to C, C gets A's level.
            target.SetLevel(source.Level);
            _controller.SaveBuildingData(target);
            _log.Info($"<color=orange>[{nameof(Migration_0_15_0)}] transfer level {source.Level} from {from} to {to}</color>");
        }
        _signals.Fire(new SignalSaveGame());
    }

    private BuildingView? Find(string id)
    {
        var building = _buildings.GetBuildingViewById(id);
        if (building is null)
            _log.Error($"[{nameof(Migration_0_15_0)}] CheckBuilding error building not found for id = {id}");
        return building;
    }
}

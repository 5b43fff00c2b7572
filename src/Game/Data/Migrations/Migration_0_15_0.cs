/*
 * Copies levels between configured pairs of buildings; the target changes and the source keeps its
 * level. Migrate looks up both ends through Find, stores each target through the controller, and
 * fires one save signal after all pairs. The injected services must be filled in before it runs.
 */
using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Data.Migrations;

/// <summary>Moves the levels of buildings to those that took their place.</summary>
public sealed class Migration_0_15_0 : ABalanceMigrationStrategy
{
    public (string SourceBuildingId, string TargetBuildingId)[] settings = [];

    [Inject]
    private readonly SignalBus _signals = null!;

    [Inject]
    private readonly IBuildingsProvider _buildings = null!;

    [Inject]
    private readonly IBuildingsController _controller = null!;

    [Inject]
    private readonly Log _log = null!;

    public override void Migrate()
    {
        foreach (var (from, to) in settings)
        {
            // Empty ids are skipped before any lookup and so log no error. If the source is
            // missing, the target isn't looked up, and only the source is logged.
            if (from.Length == 0 || to.Length == 0 || Find(from) is not { } source || Find(to) is not { } target)
                continue;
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

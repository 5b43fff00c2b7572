using Keepshore.Game.Buildings;
using Keepshore.Game.Construction;

namespace Keepshore.Game.Migrations;

/// <summary>Raises buildings to the levels that newer content requires.</summary>
public sealed class BuildingMigration : ABalanceMigrationStrategy
{
    public BuildingDependency[] buildingDependencies = [];

    private IBuildingsProvider _buildings = null!;
    private IBuildingsController _controller = null!;

    public void Construct(IBuildingsProvider buildings, IBuildingsController controller) => (_buildings, _controller) = (buildings, controller);

    public override void Migrate()
    {
        foreach (var (owned, others) in buildingDependencies)
        {
            if (_buildings.GetBuildingViewById(owned.Id) is not { } first || first.Level < owned.Level)
                continue;
            foreach (var (id, level) in others)
            {
                if (_buildings.GetBuildingViewById(id) is not { } building || building.Level >= level)
                    continue;
                building.SetLevel(level);
                _controller.SaveBuildingData(building);
            }
        }
    }
}

/// <summary>A building with a minimum level.</summary>
public sealed record BuildingInfo(string Id, int Level);

/// <summary>Levels that other buildings must have once the first one has reached its own.</summary>
public sealed record BuildingDependency(BuildingInfo ExistsBuilding, params IReadOnlyList<BuildingInfo> BuildingToChange);

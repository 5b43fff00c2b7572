/*
 * Raises dependent buildings to a minimum level when the profile has a given building at a given
 * level. Migrate walks the configured dependencies, looks buildings up through the provider and
 * saves each raised one through the controller. Construct must run first, since both services
 * start out null.
 */
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Data.Migrations;

/// <summary>Raises the levels of buildings that newer content requires.</summary>
public sealed class BuildingMigration : ABalanceMigrationStrategy
{
    public BuildingDependency[] buildingDependencies = [];

    private IBuildingsProvider _buildings = null!;
    private IBuildingsController _controller = null!;

    public void Construct(IBuildingsProvider buildings, IBuildingsController controller) => (_buildings, _controller) = (buildings, controller);

    public override void Migrate()
    {
        foreach (var (exists, others) in buildingDependencies)
        {
            // An unknown building, or one below the required level, skips its whole dependency.
            if (_buildings.GetBuildingViewById(exists.Id) is not { } known || known.Level < exists.Level)
                continue;
            foreach (var (id, level) in others)
            {
                // Levels only go up: with a minimum of 3, a building at 1 becomes 3, while one at
                // 5 stays.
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

/// <summary>Buildings that every player with the first one must have.</summary>
public sealed record BuildingDependency(BuildingInfo ExistsBuilding, params IReadOnlyList<BuildingInfo> BuildingToChange);

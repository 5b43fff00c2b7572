using Keepshore.Game.Ecs;

namespace Keepshore.Game.Buildings;

/// <summary>Finds the buildings of the level.</summary>
public interface IBuildingsProvider
{
    /// <param name="id">Of the kind of building.</param>
    BuildingView? GetBuildingViewById(string id);

    GameEntity? GetTradeTent();
}

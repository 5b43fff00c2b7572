using Keepshore.Engine.Composition;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Progression.Hints;

namespace Keepshore.Game.Buildings.Presentations;

/// <summary>Tells the player what a building has become: on a page where the table has one, else in passing.</summary>
public sealed class BuildingNews(GameConfig gameConfig, Lazy<IBuildingsController> buildings, IServices services)
{
    /// <param name="goOn">Called once he has seen it. What it opens comes after that.</param>
    public void Tell(BuildingView building, Action goOn)
    {
        if (gameConfig.showBuildingsInfo && building.Entity.HasBuildingInfo && building.Entity.BuildingInfo.Data is { } info && info.HasInfo(building.Level))
        {
            var hold = buildings.Value.HoldUnlocks();
            info.ShowInfo(() =>
            {
                goOn();
                hold.Dispose();
            });
            return;
        }
        // Not every level has something to say.
        if (building.Level == 1 || building.HasOverrideDescription(out _))
            services.Find<UiHintsViewPresenter>()?.ShowUpgradeBuilding(building.GetDescriptionLocalize());
        goOn();
    }
}

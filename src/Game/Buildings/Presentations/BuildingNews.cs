using Keepshore.Engine.Composition;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Buildings.Presentations;

/// <summary>Tells the player what a building has become: on a page where the table has one, else in passing.</summary>
public sealed class BuildingNews(GameConfig gameConfig, BuildingComparison comparison, Lazy<IBuildingsController> buildings, ICharactersController characters, ILocalizationProvider localization, IServices services)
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
        string news = Describe(building);
        // What only stands for something else has no gain of its own.
        if (news.Length > 0)
            services.Find<UiHintsViewPresenter>()?.ShowUpgradeBuilding(news);
        goOn();
    }

    /// <returns>What the level brings. Whoever waited for it elsewhere hears which building it was.</returns>
    private string Describe(BuildingView building)
    {
        if (building.Level == 1 || building.HasOverrideDescription(out _))
            return building.GetDescriptionLocalize();
        return characters.CheckPlayerMainDistancePosition(building.Transform.Position)
            ? comparison.Tell(building, building.Level)
            : $"{building.GetCaptionLocalize()}: {localization.Get("general_level")} {building.Level}";
    }
}

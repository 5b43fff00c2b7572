using Keepshore.Engine.Composition;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Buildings.Presentations;

/// <summary>Tells the player what a building has become: on a page where the table has one, else in passing.</summary>
public sealed class BuildingNews(GameConfig gameConfig, Lazy<IBuildingsController> buildings, ICharactersController characters, ILocalizationProvider localization, IServices services)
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
        if (Describe(building) is { } words)
            services.Find<UiHintsViewPresenter>()?.ShowUpgradeBuilding(words);
        goOn();
    }

    /// <returns>None for a level that has no words of its own and that the hero sees rise. Whoever waited for it elsewhere hears its number.</returns>
    private string? Describe(BuildingView building)
    {
        if (building.Level == 1 || building.HasOverrideDescription(out _))
            return building.GetDescriptionLocalize();
        return characters.CheckPlayerMainDistancePosition(building.Transform.Position) ? null : $"{building.GetCaptionLocalize()}: {localization.Get("general_level")} {building.Level}";
    }
}

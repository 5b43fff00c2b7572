using Keepshore.Engine.Composition;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Buildings.Presentations;

/// <summary>Tells the player what a building has become: on a page where the table has one, else in passing.</summary>
public sealed class BuildingNews(GameConfig gameConfig, Lazy<IBuildingsController> buildings, ILocalizationProvider localization, IServices services)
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
        services.Find<UiHintsViewPresenter>()?.ShowUpgradeBuilding(Describe(building));
        goOn();
    }

    /// <summary>A level without words of its own is told too: the player may have waited for it elsewhere.</summary>
    private string Describe(BuildingView building) => building.Level == 1 || building.HasOverrideDescription(out _)
        ? building.GetDescriptionLocalize()
        : $"{building.GetCaptionLocalize()}: {localization.Get("general_level")} {building.Level}";
}

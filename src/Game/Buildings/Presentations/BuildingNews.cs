using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Buildings.Presentations;

/// <summary>Tells the player what a building offers at its new level: on a page if the table has one, otherwise in a hint.</summary>
public sealed class BuildingNews(
    GameConfig gameConfig, BuildingComparison comparison, Lazy<IBuildingsController> buildings, ICharactersController characters,
    ILocalizationProvider localization, IServices services)
{
    /// <param name="onShown">Called when the page has closed, or at once if there is none. Unlocks wait for an open page.</param>
    public void Show(BuildingView building, Action onShown)
    {
        if (gameConfig.showBuildingsInfo && building.Entity.HasBuildingInfo && building.Entity.BuildingInfo.Data is { } info && info.HasInfo(building.Level))
        {
            var hold = buildings.Value.HoldUnlocks();
            info.ShowInfo(() =>
            {
                onShown();
                hold.Dispose();
            });
            return;
        }
        onShown();
        // With the hero nearby, a level that changes no value and has no description of its own needs no hint.
        if (Describe(building) is { Length: > 0 } news)
            services.Find<UiHintsViewPresenter>()?.ShowUpgradeBuilding(building, news);
    }

    /// <returns>The news. It begins with the building's name if the hero is too far away to see which one it is.</returns>
    private string Describe(BuildingView building)
    {
        bool isNear = characters.CheckPlayerMainDistancePosition(building.Transform.Position);
        string news = building.Level == 1 ? comparison.Introduce(building)
            : building.HasOverrideDescription(out string description) ? description
            : isNear ? comparison.Describe(building, building.Level)
            : $"{localization.Get("general_level")} {building.Level}";
        return isNear || news.Length == 0 ? news : $"{building.GetCaptionLocalize()}: {news}";
    }
}

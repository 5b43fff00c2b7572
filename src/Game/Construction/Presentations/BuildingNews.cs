using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Hints;
using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Construction.Presentations;

/// <summary>Tells the player what a building offers at its new level: on a page if the table has one, otherwise in a hint.</summary>
public sealed class BuildingNews(GameConfig gameConfig, Lazy<IBuildingsController> buildings, Lazy<UiHintsViewPresenter> hints)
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
        // An upgrade has a hint only if the table has words for it.
        if (building.Level > 1 && !building.HasOverrideDescription(out _))
            return;
        string name = building.Level == 1 ? building.GetCaptionLocalize() : building.GetCaptionWithLevel();
        hints.Value.ShowUpgradeBuilding(name, building.GetDescriptionLocalize());
    }
}

using Keepshore.Engine.Cameras;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Shell.Cameras;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Buildings.Presentations;

/// <summary>
/// Tells the player what a building offers at its new level: on a page if the table has one and <see cref="NewsWindows"/> allows it, otherwise in a hint.
/// </summary>
public sealed class BuildingNews(
    GameConfig gameConfig, BuildingComparison comparison, Lazy<IBuildingsController> buildings, Lazy<ICameraHighlightController> cameras,
    ICharactersController characters, ILocalizationProvider localization, CameraDirector director, TweenSystem tweens, IServices services, Lifetime lifetime)
{
    /// <summary>
    /// Time for which the player sees the new building before the camera leaves for what it unlocks, in seconds. The flight's own delay comes after it.
    /// </summary>
    private const float LookTime = 2;

    /// <param name="onShown">Called when the page has closed, or at once if there is none. Unlocks wait until the player has seen the news.</param>
    public void Show(BuildingView building, Action onShown)
    {
        var hold = buildings.Value.HoldUnlocks();
        if (FindPage(building) is { } info && services.Find<NewsWindows>()?.MayOpen == true)
        {
            info.ShowInfo(() =>
            {
                onShown();
                hold.Dispose();
            });
            return;
        }
        onShown();
        if (!director.IsIdle)
        {
            // What is unlocked is shown on the same flight. The hint would be taken for one about a building that the camera shows now.
            hold.Dispose();
            cameras.Value.WaitBuildingHighlightComplete(() => ShowHint(building));
            return;
        }
        ShowHint(building);
        tweens.RealDelay(LookTime, hold.Dispose).TiedTo(lifetime);
    }

    private void ShowHint(BuildingView building)
    {
        // With the hero nearby, a level that changes no value and has no description of its own needs no hint.
        if (!building.IsGone && Describe(building) is { Length: > 0 } news)
            services.Find<UiHintsViewPresenter>()?.ShowUpgradeBuilding(building, news);
    }

    private OcBuildingInfo? FindPage(BuildingView building)
        => gameConfig.showBuildingsInfo && building.Entity.HasBuildingInfo && building.Entity.BuildingInfo.Data is { } info
            && info.HasInfo(building.Level) ? info : null;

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

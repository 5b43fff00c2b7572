using Keepshore.Game.Buildings;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Construction.Upgrades;

/// <summary>
/// Describes what a building of the town waits for: its price, the end of running work, another building, a level of the player, or the clearing of its
/// plot.
/// </summary>
public sealed class BuildingNeeds(
    IBuildingsProvider buildings, IUpgradeProvider upgrades, IBuildTriggerZoneAddedReactiveSystem buildZones,
    IUpgradeTriggerZoneAddedReactiveSystem upgradeZones, ILocalizationProvider words)
{
    /// <returns>Either a text, or the remaining price of the next level.</returns>
    public (string Words, IReadOnlyList<CurrencyAmount> Price) Describe(BuildingView building)
    {
        if (building.HasBuildProcess || building.HasUpgradeProcess)
            return (words.Get("town_in_work"), []);
        if (building.Level == 0)
            return building.IsLocked ? (DescribeLock(building), []) : ("", GetUnpaid(buildZones.GetCurrencyAmountsLeftToComplete(building.Entity)));
        if (!upgrades.HasNextLevel(building.Entity))
            return (words.Get("general_max"), []);
        // Nobody pays for a level that comes as a present.
        if (!building.Entity.HasUpgradeTrigger)
            return (GetPresentLevel(building) is { } gift ? words.Describe(gift, buildings) : words.Get("general_max"), []);
        return upgrades.CheckRequiredBuildings(building.Entity, out var required)
            ? ("", GetUpgradePrice(building))
            : (words.Describe(required, buildings), []);
    }

    /// <summary>Returns what is still to be paid for the next level.</summary>
    public IReadOnlyList<CurrencyAmount> GetUpgradePrice(BuildingView building) => GetUnpaid(upgradeZones.GetCurrencyAmountsLeftToComplete(building.Entity));

    private static IReadOnlyList<CurrencyAmount> GetUnpaid(IReadOnlyList<CurrencyAmount> price) => [.. price.Where(static amount => amount.Amount > 0)];

    private string DescribeLock(BuildingView building)
        => buildings.FindMissing([.. building.BuildingData.RequiredBuildings, .. GetRequiredPlayerLevel(building)]) is { } required
            ? words.Describe(required, buildings)
            : words.Get("town_clear_plot", building.GetCaptionLocalize());

    private IEnumerable<RequiredBuildingData> GetRequiredPlayerLevel(BuildingView building)
        => building.Entity.HasUnlockByCastleLevelUp && PlayerLevel(building.Entity.UnlockByCastleLevelUp.Data.RequiredLevel) is { } level ? [level] : [];

    /// <summary>Returns the level of the player at which the building rises by itself.</summary>
    private RequiredBuildingData? GetPresentLevel(BuildingView building)
        => building.Entity.HasUpgradeByCastleLevelUp && building.Entity.UpgradeByCastleLevelUp.Data.RequiredLevel is > 0 and var level
            ? PlayerLevel(level) : null;

    private RequiredBuildingData? PlayerLevel(int level)
        => buildings.GetCharacterLevelEntity() is { } player ? new RequiredBuildingData(player.Building.BuildingData.Id, level) : null;
}

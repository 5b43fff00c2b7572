using System.Globalization;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Buildings.Upgrades;

/// <summary>Finds what a building waits for, and says it in words.</summary>
public static class RequirementWords
{
    /// <returns>The first building that is missing or too low. One that does not belong to the level is passed over.</returns>
    public static RequiredBuildingData? FindMissing(this IBuildingsProvider buildings, IEnumerable<RequiredBuildingData> requirements)
        => requirements.FirstOrDefault(required => buildings.GetBuildingViewById(required.BuildingId) is { } other && other.Level < required.Level);

    /// <returns>The other building with its level, or the player's own level.</returns>
    public static string Describe(this ILocalizationProvider words, RequiredBuildingData required, IBuildingsProvider buildings)
    {
        var building = buildings.GetBuildingViewById(required.BuildingId);
        string name = building?.Entity.HasBuildingCharacterLevel == false ? building.GetCaptionLocalize() + " " + words.Get("general_lvl") : words.Get("general_level");
        return string.Create(CultureInfo.InvariantCulture, $"{words.Get("general_need")}: {name} {required.Level}");
    }
}

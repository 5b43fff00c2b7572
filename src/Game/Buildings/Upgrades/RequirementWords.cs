using System.Globalization;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Buildings.Upgrades;

/// <summary>Says in words what a building waits for.</summary>
public static class RequirementWords
{
    /// <returns>The other building with its level, or the player's own level.</returns>
    public static string Describe(this ILocalizationProvider words, RequiredBuildingData required, IBuildingsProvider buildings)
    {
        var building = buildings.GetBuildingViewById(required.BuildingId);
        string name = building?.Entity.HasBuildingCharacterLevel == false ? building.GetCaptionLocalize() + " " + words.Get("general_lvl") : words.Get("general_level");
        return string.Create(CultureInfo.InvariantCulture, $"{words.Get("general_need")}: {name} {required.Level}");
    }
}

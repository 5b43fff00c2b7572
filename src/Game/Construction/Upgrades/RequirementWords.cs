using System.Globalization;
using Keepshore.Game.Buildings;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Construction.Upgrades;

/// <summary>Finds and describes unmet requirements of buildings.</summary>
public static class RequirementWords
{
    /// <returns>
    /// The first requirement that isn't met, for signs, windows and goals alike. The building has to be built at least. One that does not exist here counts
    /// as met; if there are several of one kind, all of them must meet it.
    /// </returns>
    public static RequiredBuildingData? FindMissing(this IBuildingsProvider buildings, IEnumerable<RequiredBuildingData> requirements)
    {
        foreach (var required in requirements)
        {
            foreach (var entity in buildings.GetAllBuildings())
            {
                if (entity.Building is { IsEnemy: false } other && other.BuildingData.Id == required.BuildingId && other.Level < Math.Max(1, required.Level))
                    return required;
            }
        }
        return null;
    }

    /// <returns>A text such as "You need: Castle Lv 2".</returns>
    public static string Describe(this ILocalizationProvider words, RequiredBuildingData required, IBuildingsProvider buildings)
        => words.Get("general_need_item", words.GetName(required, buildings));

    /// <returns>The required building and its level, or the required level of the player.</returns>
    public static string GetName(this ILocalizationProvider words, RequiredBuildingData required, IBuildingsProvider buildings)
    {
        var building = buildings.GetBuildingViewById(required.BuildingId);
        string name = building?.Entity.HasBuildingCharacterLevel == false
            ? building.GetCaptionLocalize(required.Level) + " " + words.Get("general_lvl") : words.Get("general_level");
        // A no-break space keeps the number with its word.
        return string.Create(CultureInfo.InvariantCulture, $"{name}\u00A0{required.Level}");
    }
}

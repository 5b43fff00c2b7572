using System.Globalization;

namespace Keepshore.Game.Buildings.Presentations;

/// <summary>Finds what a building's level has changed against the one before, in numbers.</summary>
public sealed class BuildingComparison
{
    public IEnumerable<BuildingChange> Compare(BuildingView building)
    {
        var (entity, level) = (building.Entity, building.Level);
        if (entity.HasOverrideInteractiveObjects && entity.OverrideInteractiveObjects.Data is { } rest && rest.HasOverrideData(level, out float now) && rest.HasOverrideData(level - 1, out float before))
            yield return new BuildingChange("ui_buildingaccent_cooldown_decreased", Number(before), Number(now));
    }

    private static string Number(float value) => value.ToString(CultureInfo.InvariantCulture);
}

/// <summary>One number that has changed.</summary>
public readonly record struct BuildingChange(string CaptionKey, string Before, string After);

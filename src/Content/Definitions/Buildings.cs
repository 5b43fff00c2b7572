/*
 * Turns the plan of each home building into building data with one icon per level, and adds
 * upgrade data where there are levels to climb.
 */
using Keepshore.Content.Buildings;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Buildings;

namespace Keepshore.Content.Definitions;

/// <summary>Definitions of the home buildings. A building with more than one level has upgrade steps too.</summary>
public static class Buildings
{
    public static void AddTo(AssetStore assets)
    {
        foreach (var look in HomeBuildings.All.Select(static plan => plan.Look))
        {
            // Levels count from 1. A look with a portrait shows it at every level, otherwise each
            // icon shows the model of its own level.
            var icons = Enumerable.Range(1, look.Levels).Select(level => new ModelPicture(() => look.Portrait ?? look[level]));
            assets.Add($"{BuildingData.Folder}/{look.Id}", new BuildingData(look.Id) { Icons = [.. icons] });
            if (look.Levels == 1)
                continue;
            var steps = new UpgradeBuildingData(look.Id);
            assets.Add($"{BuildingData.Folder}/{steps.Id}", steps);
        }
    }
}

using System.Diagnostics.CodeAnalysis;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Goods.Production;

/// <summary>Finds the recipe that each slot of a building offers at the player's level.</summary>
public interface IRecipesService
{
    RecipeBuildingData? GetRecipeBuildingDataById(string buildingId);

    RecipeData? GetRecipeDataById(string recipeId);

    /// <returns>False when the slot is locked or offers nothing at this level.</returns>
    bool HasRecipeBuildingRecipeDataBySlot(int slot, GameEntity entity, [NotNullWhen(true)] out RecipeBuildingRecipeData? data);

    /// <summary>Returns the ids of the products that the building offers, in the order of its slots. The list is valid until the next call.</summary>
    IReadOnlyList<string> GetAllOutResFromAvailable(GameEntity entity);
}

/// <inheritdoc cref="IRecipesService"/>
public sealed class RecipesService(GameConfig config, IPlayerService players) : IRecipesService
{
    private const int MAX_SLOTS_COUNT = 4;

    private readonly List<string> _outputs = [];

    public RecipeBuildingData? GetRecipeBuildingDataById(string buildingId) => config.GetRecipesData().BuildingsRecipeData.GetValueOrDefault(buildingId);

    public RecipeData? GetRecipeDataById(string recipeId) => config.GetRecipesData().Recipes.GetValueOrDefault(recipeId);

    public bool HasRecipeBuildingRecipeDataBySlot(int slot, GameEntity entity, [NotNullWhen(true)] out RecipeBuildingRecipeData? data)
    {
        var building = entity.Building;
        data = GetRecipeBuildingDataById(building.BuildingData.Id)?.SlotData.GetValueOrDefault(slot) is { } slotData
            && building.Level >= slotData.UnlockBldLevel
            ? slotData.Recipes.FindLast(recipe => recipe.RequiredLevel <= players.Player.Level.CurrentValue)
            : null;
        return data is not null;
    }

    public IReadOnlyList<string> GetAllOutResFromAvailable(GameEntity entity)
    {
        _outputs.Clear();
        for (int slot = 1; slot <= MAX_SLOTS_COUNT; slot++)
        {
            if (HasRecipeBuildingRecipeDataBySlot(slot, entity, out var slotRecipe) && GetRecipeDataById(slotRecipe.RecipeBld)?.OutResources is { } output)
                _outputs.Add(output.Id);
        }
        return _outputs;
    }
}

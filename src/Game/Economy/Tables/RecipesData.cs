/*
 * Turns the flat rows of one table into two separate lookups: recipes with their inputs and
 * output, and buildings with the recipes of each slot. Each ApplyData empties both dictionaries
 * and refills them from TableData. The rows are walked in order, because one with an empty ID
 * continues the entry opened above it, so reordering the table can change the result.
 */
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Economy.Tables;

/// <summary>The recipes, and which building offers them in which slot.</summary>
public sealed class RecipesData(GameConfig config) : DataContainerBase
{
    [PageName("RecipesData"), RemoteKey("recipes_data")]
    public List<RecipeScheme> TableData = [];

    public Dictionary<string, RecipeData> Recipes { get; } = [];

    public Dictionary<string, RecipeBuildingData> BuildingsRecipeData { get; } = [];

    public override void ApplyData()
    {
        ReadRecipes();
        ReadBuildings();
    }

    private void ReadRecipes()
    {
        Recipes.Clear();
        RecipeData? recipe = null;
        foreach (var row in GameConfig.GetParseItemsScheme(TableData, static row => row.RecipeId, static row => row.InRes))
        {
            if (row.RecipeId.Length > 0)
            {
                if (!Recipes.TryGetValue(row.RecipeId, out recipe))
                    Recipes[row.RecipeId] = recipe = new RecipeData();
                // When an ID opens a second time, its inputs join the earlier ones, but this
                // output replaces the earlier output.
                recipe.OutResources = config.DeserializeCurrencyAmount(row.OutRes, row.OutResAmount);
            }
            // The first row walked must name a recipe, since until then there is none to take the
            // input.
            config.DeserializeAndAddCurrencyAmount(row.InRes, row.InResAmount, recipe!.InResources);
        }
    }

    private void ReadBuildings()
    {
        BuildingsRecipeData.Clear();
        RecipeBuildingData? building = null;
        int slotNumber = 0, unlockLevel = 0;
        foreach (var row in GameConfig.GetParseItemsScheme(TableData, static row => row.BuildingId, static row => row.RecipeBld))
        {
            if (row.BuildingId.Length > 0 && !BuildingsRecipeData.TryGetValue(row.BuildingId, out building))
                BuildingsRecipeData[row.BuildingId] = building = new RecipeBuildingData();
            // A 0 keeps the number of the row above, so rows with slots 1, 0, 2 go to slots 1, 1,
            // 2. A new building doesn't reset it.
            if (row.Slot > 0)
                slotNumber = row.Slot;
            if (row.UnlockBldLevel > 0)
                unlockLevel = row.UnlockBldLevel;
            if (!building!.SlotData.TryGetValue(slotNumber, out var slot))
                building.SlotData[slotNumber] = slot = new RecipeBuildingSlotData();
            // Written again for each recipe, so the last row of a slot decides its unlock level.
            slot.UnlockBldLevel = unlockLevel;
            slot.Recipes.Add(new RecipeBuildingRecipeData(row.RecipeBld, row.RequiredLevel, row.ProduceTime, row.MaxOrders));
        }
    }
}

/// <summary>A row of the recipes: an input of a recipe on the left, a recipe in a building's slot on the right.</summary>
public sealed class RecipeScheme
{
    public string RecipeId = "";
    public string InRes = "";
    public int InResAmount;
    public string OutRes = "";
    public int OutResAmount;

    public string BuildingId = "";

    /// <summary>Where these two are 0 they are as in the row above.</summary>
    public int Slot, UnlockBldLevel;
    public string RecipeBld = "";

    /// <summary>The player's level.</summary>
    public int RequiredLevel;

    /// <summary>The most runs in one order.</summary>
    public int MaxOrders;
    public int ProduceTime;
}

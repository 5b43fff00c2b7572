using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Goods.Production;

/// <summary>The recipes, and the slots in which buildings offer them.</summary>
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
                recipe = Recipes.GetOrAdd(row.RecipeId, static _ => new RecipeData());
                recipe.OutResources = config.DeserializeCurrencyAmount(row.OutRes, row.OutResAmount);
            }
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
            if (row.Slot > 0)
                slotNumber = row.Slot;
            if (row.UnlockBldLevel > 0)
                unlockLevel = row.UnlockBldLevel;
            var slot = building!.SlotData.GetOrAdd(slotNumber, static _ => new RecipeBuildingSlotData());
            slot.UnlockBldLevel = unlockLevel;
            slot.Recipes.Add(new RecipeBuildingRecipeData(row.RecipeBld, row.RequiredLevel, row.ProduceTime, row.MaxOrders));
        }
    }
}

/// <summary>Finds the table.</summary>
public static class RecipesDataExtensions
{
    public static RecipesData GetRecipesData(this GameConfig config) => config.Table<RecipesData>();
}

/// <summary>A row of the table: an input of a recipe on the left, a recipe in a building's slot on the right.</summary>
public sealed class RecipeScheme
{
    public string RecipeId = "";
    public string InRes = "";
    public int InResAmount;
    public string OutRes = "";
    public int OutResAmount;

    public string BuildingId = "";

    /// <summary>When one of them is 0, the value of the row above applies.</summary>
    public int Slot, UnlockBldLevel;

    /// <summary>Id of the recipe that the building offers in the slot.</summary>
    public string RecipeBld = "";

    /// <summary>Player level from which the recipe is available.</summary>
    public int RequiredLevel;

    /// <summary>Maximum number of runs that can be started together.</summary>
    public int MaxOrders;
    public int ProduceTime;
}

/// <summary>Inputs and product of one run of a recipe.</summary>
public sealed class RecipeData
{
    public List<CurrencyAmount> InResources { get; } = [];
    public CurrencyAmount? OutResources { get; set; }
}

/// <summary>Slots of a building for recipes, by number.</summary>
public sealed class RecipeBuildingData
{
    public Dictionary<int, RecipeBuildingSlotData> SlotData { get; } = [];
}

/// <summary>A slot, available from a level of its building on. It offers the last recipe that the player's level allows.</summary>
public sealed class RecipeBuildingSlotData
{
    public int UnlockBldLevel { get; set; }
    public List<RecipeBuildingRecipeData> Recipes { get; } = [];
}

/// <summary>A recipe in a slot.</summary>
/// <param name="RecipeBld">Id of the recipe.</param>
/// <param name="ProduceTime">Duration of one run, in seconds.</param>
public sealed record RecipeBuildingRecipeData(string RecipeBld, int RequiredLevel, int ProduceTime, int MaxOrders);

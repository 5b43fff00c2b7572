namespace Keepshore.Game.Economy.Tables;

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

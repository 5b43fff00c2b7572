namespace Keepshore.Game.Economy;

/// <summary>A slot, open from a level of its building on. It offers the last recipe that the player's level allows.</summary>
public sealed class RecipeBuildingSlotData
{
    public int UnlockBldLevel { get; set; }

    public List<RecipeBuildingRecipeData> Recipes { get; } = [];
}

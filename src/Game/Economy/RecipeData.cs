namespace Keepshore.Game.Economy;

/// <summary>What one run of a recipe takes and gives.</summary>
public sealed class RecipeData
{
    public List<CurrencyAmount> InResources { get; } = [];

    public CurrencyAmount? OutResources { get; set; }
}

namespace Keepshore.Game.Economy;

/// <summary>A recipe as a slot offers it.</summary>
/// <param name="ProduceTime">Seconds of one run.</param>
public sealed record RecipeBuildingRecipeData(string RecipeBld, int RequiredLevel, int ProduceTime, int MaxOrders);

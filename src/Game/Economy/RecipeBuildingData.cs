namespace Keepshore.Game.Economy;

/// <summary>A building's slots for recipes, by number.</summary>
public sealed class RecipeBuildingData
{
    public Dictionary<int, RecipeBuildingSlotData> SlotData { get; } = [];
}

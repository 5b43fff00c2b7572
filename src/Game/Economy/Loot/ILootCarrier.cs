namespace Keepshore.Game.Economy.Loot;

/// <summary>Carries goods on a back instead of putting them into a purse.</summary>
public interface ILootCarrier
{
    /// <summary>Takes a piece that lies or flies in the world, if there is room. It is the carrier's from then on, with what it is worth.</summary>
    bool TryTake(LootAnimation piece);
}

using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Inventory.Finds;

/// <summary>Puts amounts into a find, for a level that is made before the currencies are defined.</summary>
public sealed class FindContents : Component
{
    /// <summary>Amounts for the purse.</summary>
    public IReadOnlyList<(string Currency, int Amount)> Gives { get; init; } = [];

    /// <summary>Amounts that fall to the ground.</summary>
    public IReadOnlyList<(string Currency, int Amount)> Drops { get; init; } = [];

    public void Construct(GameConfig config)
    {
        var find = Object.Require<CollectableObject>();
        find.giveItemOnDestroy.values.currencies = [.. Gives.Select(Read)];
        find.dropCurrencyOnDestroy.values.currencies = [.. Drops.Select(Read)];
        find.dropCurrencyOnDestroy.values.maxInDrop = 10;

        CurrencyAmount Read((string Currency, int Amount) entry) => new(config.GetCurrencyData(entry.Currency), entry.Amount);
    }
}

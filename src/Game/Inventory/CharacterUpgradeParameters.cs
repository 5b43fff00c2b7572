using Keepshore.Game.Economy;

namespace Keepshore.Game.Inventory;

/// <param name="CurrencyAmount">The price for one soldier.</param>
/// <param name="DamageModifier">The factor of his damage.</param>
public sealed record CharacterUpgradeParameters(CurrencyAmount CurrencyAmount, float DamageModifier);

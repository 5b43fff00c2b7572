using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Economy;

/// <summary>A piece of loot that flies or lies on the ground.</summary>
public sealed class LootAnimation : Component
{
    public CurrencyAmount? currencyAmount;

    /// <summary>The currency whose pool it goes back to; empty when it is of none.</summary>
    public string PoolCurrencyDataId = "";

    /// <summary>Who alone may collect it; anybody when there is none.</summary>
    public Link<CharacterView> ownerCharacterView;
}

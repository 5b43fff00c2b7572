using System.Numerics;
using Keepshore.Game.Characters;
using R3;

namespace Keepshore.Game.Economy;

/// <summary>The player's purse and the loot that fills it.</summary>
public interface ICurrencyController
{
    /// <summary>Tells every currency once, when the save was read.</summary>
    Observable<string> OnCurrencyInit { get; }

    /// <summary>Tells the id of a currency of which the player has more or less now.</summary>
    Observable<string> OnCurrencyChange { get; }

    long GetAmount(string id);

    /// <summary>Puts an amount into the purse.</summary>
    void AddCurrency(CurrencyAmount amount, bool playSound = true, bool skipConverted = false, bool skipSendAnalytics = false);

    /// <summary>Drops the amount as one piece.</summary>
    LootAnimation DropOnTheGround(CurrencyAmount currencyAmount, Vector3 spawnPosition, bool shouldStack, float curveMult);

    /// <summary>Drops the amount as several pieces, at most <paramref name="maxInDrop"/>.</summary>
    void DropLootInGround(CurrencyAmount currencyAmount, Vector3 position, bool shouldStack, int maxInDrop, CharacterView? characterOwner, float curveMult);
}

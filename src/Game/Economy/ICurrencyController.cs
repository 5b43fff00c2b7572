using System.Numerics;
using Keepshore.Engine.Flights;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using R3;

namespace Keepshore.Game.Economy;

/// <summary>The player's purse, and everything that flies into it or out of it.</summary>
public interface ICurrencyController
{
    /// <summary>Tells every currency once, when the save was read.</summary>
    Observable<string> OnCurrencyInit { get; }

    /// <summary>Tells the id of a currency of which the player has more or less now.</summary>
    Observable<string> OnCurrencyChange { get; }

    Observable<CurrencyAmount> OnCurrencySpend { get; }

    Observable<CurrencyAmount> OnCurrencyAdd { get; }

    /// <summary>What the player has of each, by id.</summary>
    IReadOnlyDictionary<string, long> Currencies { get; }

    /// <summary>All currencies there are, by id.</summary>
    IReadOnlyDictionary<string, CurrencyData> CurrencyData { get; }

    long GetAmount(string id);

    /// <summary>Puts an amount into the purse, exchanged if its currency is exchanged on pickup.</summary>
    void AddCurrency(CurrencyAmount amount, bool playSound = true, bool skipConverted = false, bool skipSendAnalytics = false);

    /// <summary>Takes an amount out of the purse, or all there is when that is less. Whoever must not give credit asks first.</summary>
    void SpendCurrency(CurrencyAmount amount, bool playSound = true);

    /// <summary>Sets what the player has, as if it had always been so.</summary>
    void SetCurrency(CurrencyAmount amount);

    /// <summary>
    /// Lets a payment fly piece by piece from the payer into an account. It never launches more than the purse holds and the account
    /// still lacks. Each landed piece is booked on both sides; what has not landed when the flight is cut stays in the purse.
    /// </summary>
    /// <param name="target">Where it lands; when that is gone, the flight is cut.</param>
    /// <param name="onFlyComplete">Called after each booking with what was booked.</param>
    /// <param name="complete">Called when nothing flies any more, unless the flight was cut.</param>
    Flight SpendGradualResources(
        CurrencyAccount account, long amount, ISceneItem target, ISceneItem payer, Action<CurrencyAmount>? onFlyComplete = null, Action? complete = null,
        bool useSpeed = false);

    /// <summary>
    /// Gives the player an amount for good and shows it flying from a position into the purse, whose number grows with each piece.
    /// Whatever cuts the flight short, the rest is credited.
    /// </summary>
    Flight SpendToResourcePanel(CurrencyAmount amount, Vector3 position, Action<CurrencyAmount>? flyComplete = null);

    /// <summary>Drops the amount as one piece, which waits for the hero to run by.</summary>
    LootAnimation DropOnTheGround(CurrencyAmount currencyAmount, Vector3 spawnPosition, bool shouldStack, float curveMult);

    /// <summary>Puts down what the hero carried. He takes it up again only while he stands in a drop zone.</summary>
    void ThrowOnTheGround(CurrencyAmount currencyAmount, Vector3 from, Vector3 goal);

    /// <summary>Drops the amount as several pieces, at most <paramref name="maxInDrop"/>.</summary>
    void DropLootInGround(CurrencyAmount currencyAmount, Vector3 position, bool shouldStack, int maxInDrop, CharacterView? characterOwner, float curveMult);
}

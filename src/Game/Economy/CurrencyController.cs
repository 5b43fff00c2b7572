/*
 * Keeps the player's amounts in one dictionary by currency id, and puts loot on the ground as
 * pieces. SetLoadedData comes first: it adopts the dictionary of the loaded data, so later changes
 * by AddCurrency land in that data directly. Both streams carry only an id, and listeners read the
 * amount through GetAmount. Dropping loot leaves the purse untouched.
 */
using System.Numerics;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Shell.Signals;
using R3;

namespace Keepshore.Game.Economy;

/// <inheritdoc cref="ICurrencyController"/>
public sealed class CurrencyController(GameConfig gameConfig, SignalBus signals, IServices services) : ICurrencyController, ISetLoadedData
{
    private static readonly Template<LootAnimation> Piece = new("Loot", static () => new SceneObject("").Add(new LootAnimation()));

    private readonly Subject<string> _onCurrencyInit = new();
    private readonly Subject<string> _onCurrencyChange = new();
    private Dictionary<string, long> _purse = [];

    public Observable<string> OnCurrencyInit => _onCurrencyInit;

    public Observable<string> OnCurrencyChange => _onCurrencyChange;

    public void SetLoadedData(GameDataVo data, bool useDefaultData)
    {
        _purse = data.Currencies ??= [];
        foreach (var currency in gameConfig.CurrencyData.Values)
        {
            // A saved amount wins, even 0; only a currency that the save lacks gets its start
            // value.
            _purse.TryAdd(currency.Id, currency.startValue);
            _onCurrencyInit.OnNext(currency.Id);
        }
    }

    /// <summary>
    /// An id that the purse lacks counts as 0.
    /// </summary>
    public long GetAmount(string id) => _purse.GetValueOrDefault(id);

    public void AddCurrency(CurrencyAmount amount, bool playSound = true, bool skipConverted = false, bool skipSendAnalytics = false)
    {
        if (!amount.IsValid || amount.Amount == 0)
            return;
        _purse[amount.Id] = _purse.GetValueOrDefault(amount.Id) + amount.Amount;
        // Comes after the write, because subscribers read the new amount while they are called.
        _onCurrencyChange.OnNext(amount.Id);
        signals.Fire(new SignalSaveGame());
    }

    public LootAnimation DropOnTheGround(CurrencyAmount currencyAmount, Vector3 spawnPosition, bool shouldStack, float curveMult)
    {
        var piece = services.Copy(Piece);
        piece.currencyAmount = currencyAmount;
        piece.Transform.Position = spawnPosition;
        return piece;
    }

    public void DropLootInGround(CurrencyAmount currencyAmount, Vector3 position, bool shouldStack, int maxInDrop, CharacterView? characterOwner, float curveMult)
    {
        long left = currencyAmount.Amount;
        // There are never more pieces than units, so none is empty; an amount of 0 drops nothing.
        for (long pieces = Math.Min(left, maxInDrop); pieces > 0; pieces--)
        {
            // Dividing what is left by the pieces left loses no remainder: 10 in 4 pieces gives 2,
            // 2, 3, 3.
            long part = left / pieces;
            left -= part;
            DropOnTheGround(new CurrencyAmount(currencyAmount.Currency, part), position, shouldStack, curveMult).ownerCharacterView = characterOwner;
        }
    }
}

using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Progression.Missions;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// What the player gets for a battle on an island. The save owes him the reward from the step that decides the battle: he takes it once, or receives
/// it when the next level starts if he never got that far.
/// </summary>
public sealed class BattleSpoils(
    IslandRewards rewards, IProgressBattleController progress, ICurrencyController purse, IInventoryItemsProvider inventory, StoryPosition story,
    SignalBus signals)
{
    private List<CurrencyAmount> _reward = [];
    private List<CurrencyAmount> _lootCurrencies = [];
    private List<KeyValuePair<string, int>> _lootItems = [];
    private bool _isOwed;

    /// <summary>Index of the island of this battle, even if another island is next by now.</summary>
    public int LevelIndex { get; private set; }

    public int StarsCount { get; private set; }

    /// <summary>What was found in the keep. It is never multiplied.</summary>
    public IReadOnlyList<CurrencyAmount> LootCurrencies => _lootCurrencies;

    /// <inheritdoc cref="LootCurrencies"/>
    public IReadOnlyList<KeyValuePair<string, int>> LootItems => _lootItems;

    /// <summary>Owes the reward for a victory and the currencies in the keep, and hands out the items there.</summary>
    public void Win(int levelIndex, int stars)
    {
        Settle(levelIndex, stars);
        (_lootItems, _lootCurrencies) = rewards.DrawLoot(levelIndex);
        _lootCurrencies.ForEach(purse.Owe);
        inventory.ApplyRewards(_lootItems, null);
    }

    /// <summary>Owes the reward for the stars, which is all that a defeat brings.</summary>
    public void Settle(int levelIndex, int stars)
    {
        LevelIndex = levelIndex;
        StarsCount = stars;
        _isOwed = true;
        _reward = rewards.GetReward(levelIndex, stars);
        _reward.ForEach(purse.Owe);
        // A goal at home counts it even if the player never gets to take it here.
        story.KeepBattleRewards(GetCollectedResourcesWithReward().ToDictionary(static amount => amount.Id, static amount => amount.Amount));
    }

    /// <summary>Returns what the player gathered on the island plus the reward for its stars, summed up by currency.</summary>
    public IReadOnlyList<CurrencyAmount> GetCollectedResourcesWithReward()
    {
        var collected = progress.GetCollectedResources();
        return
        [
            .. _reward.Select(amount => new CurrencyAmount(amount.Currency, CurrencyAmount.Sum(amount.Amount, collected.GetValueOrDefault(amount.Id)))),
            .. collected.Where(amount => !_reward.Exists(other => other.Id == amount.Key)).Select(amount => purse.MakeAmount(amount.Key, amount.Value)),
        ];
    }

    /// <summary>Books the reward on the first call. Further calls do nothing.</summary>
    /// <param name="multiplier">Factor for the reward and what was gathered, but neither for what was found in the keep nor for experience, which cannot
    /// be bought.</param>
    public void Take(float multiplier)
    {
        if (!_isOwed)
            return;
        _isOwed = false;
        var taken = new Dictionary<string, long>();
        foreach (var amount in GetCollectedResourcesWithReward())
        {
            long total = amount.Currency!.HasXp ? amount.Amount : (long)(amount.Amount * (double)MathF.Max(1, multiplier));
            taken[amount.Id] = total;
            // What was gathered on the island is already in the purse.
            purse.AddCurrency(new CurrencyAmount(amount.Currency, total - progress.GetCollectedResources().GetValueOrDefault(amount.Id)));
        }
        foreach (var amount in _lootCurrencies)
            purse.AddCurrency(amount);
        foreach (var owed in _reward.Concat(_lootCurrencies))
            purse.Forget(owed);
        story.KeepBattleRewards(taken);
        signals.Fire(new SignalSaveGame());
    }
}

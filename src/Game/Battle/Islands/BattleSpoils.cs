using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Shell.Scenes;
using R3;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// The reward for a battle on an island. The reward and the stars, and after a victory the next island, are written into the save in the same step
/// that decides the battle. The reward is owed from then on: the player takes it once, or receives it when the next level starts if he never got
/// that far.
/// </summary>
public sealed class BattleSpoils(
    SignalBus signals, ISceneController scenes, IBattleController battle, IProgressBattleController progress, IslandRewards rewards, IGameDataController data, ICurrencyController purse,
    IInventoryItemsProvider inventory, StoryPosition story, Lifetime lifetime) : IInitializable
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

    public void Initialize()
    {
        if (!scenes.IsTravelLevel)
            return;
        signals.GetStream<SignalBattleComplete>().Where(static signal => signal.IsWin).Subscribe(_ => Win()).TiedTo(lifetime);
        battle.OnTravelLose.Subscribe(_ => Lose()).TiedTo(lifetime);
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
    /// <param name="multiplier">Factor for the reward and what was gathered, but neither for what was found in the keep nor for experience, which cannot be bought.</param>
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

    private void Win()
    {
        var save = data.CurrentGameData;
        save.MissionBattleWinCount++;
        Settle();
        (_lootItems, _lootCurrencies) = rewards.DrawLoot(LevelIndex);
        _lootCurrencies.ForEach(purse.Owe);
        inventory.ApplyRewards(_lootItems, null);
        // After the last island, the first one is next.
        save.LastLevelIndex = (LevelIndex + 1) % Math.Max(1, scenes.GetSceneOrder().Count);
        scenes.SetCurrentLevelIndex(save.LastLevelIndex);
    }

    private void Lose()
    {
        // The player would get the loot on the ground anyway. Taken now, it counts in the window of the defeat.
        purse.TakeGroundLoot();
        Settle();
    }

    private void Settle()
    {
        (LevelIndex, StarsCount, _isOwed) = (scenes.CurrentLevelIndex, progress.GetCurrentStarsCount(), true);
        (data.CurrentGameData.CompleteLevelStarsCount ??= [])[LevelIndex] = StarsCount;
        _reward = rewards.GetReward(LevelIndex, StarsCount);
        _reward.ForEach(purse.Owe);
        signals.Fire(new SignalSaveGame());
    }
}

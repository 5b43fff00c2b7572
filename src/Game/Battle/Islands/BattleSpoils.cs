using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Progression.Rewards;
using Keepshore.Game.Shell.Scenes;
using R3;

namespace Keepshore.Game.Battle.Islands;

/// <summary>
/// What the battle for an island brings. The step that decides it writes the next island, the stars and the reward into the save. The
/// reward is owed from then on: the player takes it once, and has it when the next level starts if he never came to that.
/// </summary>
public interface IBattleSpoils
{
    /// <summary>The island that was fought for, whichever is next by now.</summary>
    int LevelIndex { get; }

    int StarsCount { get; }

    /// <summary>What the player gathered there together with what its stars pay, an amount for each currency.</summary>
    IReadOnlyList<CurrencyAmount> GetCollectedResourcesWithReward();

    /// <summary>What was found in the keep. It never grows by an advert.</summary>
    IReadOnlyList<CurrencyAmount> LootCurrencies { get; }

    /// <inheritdoc cref="LootCurrencies"/>
    IReadOnlyList<KeyValuePair<string, int>> LootItems { get; }

    /// <summary>Books the reward, the first time that it is called.</summary>
    /// <param name="multiplier">Of all but experience, which nobody can buy.</param>
    void Take(float multiplier);
}

/// <inheritdoc cref="IBattleSpoils"/>
public sealed class BattleSpoils(
    SignalBus signals, GameConfig config, ISceneController scenes, IBattleController battle, IProgressBattleController progress, IGameDataController data,
    ICurrencyController purse, IInventoryItemsProvider inventory, ILootCollectionsProvider lootCollections, IPlayerService players, IMissionsController missions,
    Lifetime lifetime) : IBattleSpoils, IInitializable
{
    private const string GetResources = "Get_X_ResOfType_Y";

    private List<CurrencyAmount> _reward = [];
    private List<CurrencyAmount> _lootCurrencies = [];
    private List<KeyValuePair<string, int>> _lootItems = [];
    private bool _isOwed;

    public int LevelIndex { get; private set; }

    public int StarsCount { get; private set; }

    public IReadOnlyList<CurrencyAmount> LootCurrencies => _lootCurrencies;

    public IReadOnlyList<KeyValuePair<string, int>> LootItems => _lootItems;

    public void Initialize()
    {
        if (!scenes.IsTravelLevel)
            return;
        signals.GetStream<SignalBattleComplete>().Where(static signal => signal.IsWin).Subscribe(_ => Win()).TiedTo(lifetime);
        battle.OnTravelLose.Subscribe(_ => Settle()).TiedTo(lifetime);
    }

    public IReadOnlyList<CurrencyAmount> GetCollectedResourcesWithReward()
    {
        var collected = progress.GetCollectedResources();
        return
        [
            .. _reward.Select(amount => new CurrencyAmount(amount.Currency, CurrencyAmount.Sum(amount.Amount, collected.GetValueOrDefault(amount.Id)))),
            .. collected.Where(amount => !_reward.Exists(other => other.Id == amount.Key)).Select(amount => new CurrencyAmount(config.GetCurrencyData(amount.Key), amount.Value)),
        ];
    }

    public void Take(float multiplier)
    {
        if (!_isOwed)
            return;
        _isOwed = false;
        var taken = new Dictionary<string, long>();
        foreach (var amount in GetCollectedResourcesWithReward())
        {
            // What was gathered is in the purse already.
            long total = amount.Currency!.HasXp ? amount.Amount : (long)(amount.Amount * (double)MathF.Max(1, multiplier));
            taken[amount.Id] = total;
            purse.AddCurrency(new CurrencyAmount(amount.Currency, total - progress.GetCollectedResources().GetValueOrDefault(amount.Id)));
        }
        foreach (var amount in _lootCurrencies)
            purse.AddCurrency(amount);
        foreach (var owed in _reward.Concat(_lootCurrencies))
            purse.Forget(owed);
        if (IsAskedForResources())
            data.CurrentGameData.LastRewardCurrenciesInBattleForMissions = taken;
        signals.Fire(new SignalSaveGame());
    }

    private void Win()
    {
        var save = data.CurrentGameData;
        save.MissionBattleWinCount++;
        Settle();
        if (config.GetIslandsTableData().GetSchemeByIndex(LevelIndex) is { RewardLootCollection: { Length: > 0 } loot })
            lootCollections.GetRewardsFromLootCollection(loot, out _lootItems, out _lootCurrencies);
        _lootCurrencies.ForEach(purse.Owe);
        inventory.ApplyRewards(_lootItems, null);
        // After the last island the journey begins again.
        save.LastLevelIndex = (LevelIndex + 1) % Math.Max(1, scenes.GetSceneOrder().Count);
        scenes.SetCurrentLevelIndex(save.LastLevelIndex);
    }

    private void Settle()
    {
        (LevelIndex, StarsCount, _isOwed) = (scenes.CurrentLevelIndex, progress.GetCurrentStarsCount(), true);
        (data.CurrentGameData.CompleteLevelStarsCount ??= [])[LevelIndex] = StarsCount;
        _reward = config.GetIslandsTableData().GetRewardByStarsCount(LevelIndex, StarsCount);
        _reward.RemoveAll(amount => amount.Currency!.isBallistaXp || amount.Currency.isXp && players.Player.Level.CurrentValue >= config.playerMaxLevel);
        _reward.ForEach(purse.Owe);
        signals.Fire(new SignalSaveGame());
    }

    /// <summary>A mission whose reward waits has ended.</summary>
    private bool IsAskedForResources()
        => data.CurrentGameData is { HasMissionActiveReward: false, MissionIndex: var index }
            && missions.HasMissionData(config.GetMissionsData().MissionsDatas, index, out var mission) && mission.MissionType == GetResources;
}

using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Battle.Islands;

/// <summary>Determines what an island gives: the reward for its stars, and the loot in its keep.</summary>
public sealed class IslandRewards(GameConfig config, ILootCollectionsProvider lootCollections, IPlayerService players)
{
    /// <summary>
    /// Returns the reward for the stars, without experience for the ballista, and without experience for the player once he has the highest level.
    /// </summary>
    public List<CurrencyAmount> GetReward(int index, int stars)
    {
        var reward = config.GetIslandsTableData().GetRewardByStarsCount(index, stars);
        reward.RemoveAll(amount => amount.Currency!.isBallistaXp || amount.Currency.isXp && players.Player.Level.CurrentValue >= config.playerMaxLevel);
        return reward;
    }

    /// <summary>Chooses the loot of the keep at random.</summary>
    public (List<KeyValuePair<string, int>> Items, List<CurrencyAmount> Currencies) DrawLoot(int index)
    {
        if (config.GetIslandsTableData().GetSchemeByIndex(index) is not { RewardLootCollection: { Length: > 0 } id })
            return ([], []);
        lootCollections.GetRewardsFromLootCollection(id, out var items, out var currencies);
        return (items, currencies);
    }
}

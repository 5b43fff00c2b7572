using Keepshore.Engine.Entities;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Inventory.Finds;

/// <summary>Gives the player the items of the finds in a level that he will have no more chance to open.</summary>
public sealed class LeftFinds(GameContext context, IRewardController rewards, IGameDataController data)
{
    /// <summary>Gives all of them without a window, and removes the finds for good.</summary>
    public void TakeAll()
    {
        foreach (var find in context.GetGroup(Matcher<GameEntity>.AllOf(GameMatcher.GiveItemOnDestroy, GameMatcher.SaveDestroyedMapGuid)))
            Take(find);
    }

    private void Take(GameEntity find)
    {
        var (gifts, given) = (find.GiveItemOnDestroy.Values, new RewardsListItem());
        rewards.ApplyRewardItems(gifts.items, given);
        rewards.ApplyRewardSkins(gifts.skins, given);
        data.CurrentGameData.LevelVo.DestroyedWoGuids.Add(find.SaveDestroyedMapGuid.Values.mapGuid.Guid);
        // Destroyed at once, since an entity that is only marked as destroyed would give its items a second time.
        find.Destroy();
    }
}

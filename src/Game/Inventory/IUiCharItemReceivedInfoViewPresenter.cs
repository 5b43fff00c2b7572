using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Game.Inventory;

/// <summary>The window that shows what the player received.</summary>
public interface IUiCharItemReceivedInfoViewPresenter
{
    void OpenChestReward(List<KeyValuePair<string, int>> items, List<CurrencyAmount> currencies, Action? closeAction);

    void OpenRewardsListItem(RewardsListItem rewardsListItem, Action? closeAction);
}

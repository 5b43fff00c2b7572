namespace Keepshore.Game.Inventory;

/// <summary>The window that shows what the player received.</summary>
public interface IUiCharItemReceivedInfoViewPresenter
{
    void OpenRewardsListItem(RewardsListItem rewardsListItem, Action? closeAction);
}

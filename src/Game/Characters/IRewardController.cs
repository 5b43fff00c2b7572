using Keepshore.Game.Economy;
using Keepshore.Game.Inventory;

namespace Keepshore.Game.Characters;

/// <summary>Gives the player what he earned and lists it in a record.</summary>
public interface IRewardController
{
    void ApplyRewardItems(List<ItemAmount> items, RewardsListItem rewards);

    void ApplyRewardSkins(List<ItemAmount> skins, RewardsListItem rewards);

    void ApplyRewardCurrencies(List<CurrencyAmount> currencyAmounts);
}

using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Rewards;

namespace Keepshore.Game.Inventory;

/// <summary>Gives rewards to the player.</summary>
public interface IRewardController
{
    /// <param name="rewards">Gets the given items too, so that the caller can show them.</param>
    void ApplyRewardItems(List<ItemAmount> items, RewardsListItem rewards);

    /// <param name="rewards">Gets the given skins too, so that the caller can show them.</param>
    void ApplyRewardSkins(List<ItemAmount> skins, RewardsListItem rewards);

    void ApplyRewardCurrencies(List<CurrencyAmount> currencyAmounts);

    /// <summary>Gives everything in a list to the player.</summary>
    void ApplyRewards(RewardsListItem rewards);
}

/// <inheritdoc cref="IRewardController"/>
public sealed class RewardController(IInventoryItemsProvider inventory, ISkinsController wardrobe, ICurrencyController purse) : IRewardController
{
    public void ApplyRewardItems(List<ItemAmount> items, RewardsListItem rewards)
    {
        foreach (var item in items)
        {
            for (int i = 0; i < item.amount; i++)
            {
                var copy = inventory.CreateItem(item.name, save: true);
                if (item.autoEquip)
                    inventory.EquipIfBetter(copy.Guid!);
            }
            rewards.Items.Add(new(item.name, item.amount));
        }
    }

    public void ApplyRewardSkins(List<ItemAmount> skins, RewardsListItem rewards)
    {
        foreach (var skin in skins)
        {
            wardrobe.AddSkin(skin.name);
            if (skin.autoEquip)
                wardrobe.ApplySkin(skin.name);
            rewards.Skins.Add(new(skin.name, skin.amount));
        }
    }

    public void ApplyRewardCurrencies(List<CurrencyAmount> currencyAmounts)
    {
        foreach (var amount in currencyAmounts)
            purse.AddCurrency(amount);
    }

    public void ApplyRewards(RewardsListItem rewards)
    {
        inventory.ApplyRewards(rewards.Items, rewards.Currencies);
        foreach (var (id, _) in rewards.Skins)
            wardrobe.AddSkin(id);
    }
}

/// <summary>An item or a skin in a reward.</summary>
public sealed class ItemAmount
{
    /// <summary>Id of the item or skin.</summary>
    public string name = "";
    public int amount = 1;

    /// <summary>Whether the hero puts it on; an item only if it is better than the worn one.</summary>
    public bool autoEquip;

    public bool playEquipAnimation;
}

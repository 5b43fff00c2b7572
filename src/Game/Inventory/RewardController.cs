using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Game.Inventory;

/// <summary>Gives the player what he earned and lists it in a record.</summary>
public interface IRewardController
{
    void ApplyRewardItems(List<ItemAmount> items, RewardsListItem rewards);

    void ApplyRewardSkins(List<ItemAmount> skins, RewardsListItem rewards);

    void ApplyRewardCurrencies(List<CurrencyAmount> currencyAmounts);
}

/// <inheritdoc cref="IRewardController"/>
public sealed class RewardController(
    IInventoryItemsProvider inventory, ICurrencyController purse, ICharactersController characters, IGameDataController data, GameConfig config) : IRewardController
{
    public void ApplyRewardItems(List<ItemAmount> items, RewardsListItem rewards)
    {
        foreach (var item in items)
        {
            for (int i = 0; i < item.amount; i++)
            {
                var copy = inventory.CreateItem(item.name, save: true);
                if (item.autoEquip)
                    inventory.Equip(copy.Guid!);
            }
            rewards.Items.Add(new(item.name, item.amount));
        }
    }

    public void ApplyRewardSkins(List<ItemAmount> skins, RewardsListItem rewards)
    {
        var save = data.CurrentGameData;
        foreach (var skin in skins)
        {
            if (save.Skins?.Exists(owned => owned.Id == skin.name) != true)
                (save.Skins ??= []).Add(new SkinDataVo { Id = skin.name });
            if (skin.autoEquip && config.GetSkinsTableData().TableData.Find(row => row.SkinID == skin.name) is { } row && config.GetCharacterMainTemplateByName(row.Model) is { } template)
            {
                save.PlayerMainSkinName = row.Model;
                characters.SpawnMainPlayer(template);
            }
            rewards.Skins.Add(new(skin.name, skin.amount));
        }
        data.Save();
    }

    public void ApplyRewardCurrencies(List<CurrencyAmount> currencyAmounts)
    {
        foreach (var amount in currencyAmounts)
            purse.AddCurrency(amount);
    }
}

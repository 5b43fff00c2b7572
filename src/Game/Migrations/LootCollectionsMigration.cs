using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Inventory.Windows;

namespace Keepshore.Game.Migrations;

/// <summary>Gives the player loot that depends on his level, for what an update took from him.</summary>
public sealed class LootCollectionsMigration : ABalanceMigrationStrategy
{
    /// <summary>Loot for players up to each level. The player gets that of the lowest level that isn't below his own.</summary>
    public (int Level, string LootCollection)[] settings = [];

    private IPlayerService _players = null!;
    private ILootCollectionsProvider _loot = null!;
    private IInventoryItemsProvider _inventory = null!;
    private IUiCharItemReceivedInfoViewPresenter _window = null!;
    private Log _log = null!;

    public void Construct(
        IPlayerService players, ILootCollectionsProvider loot, IInventoryItemsProvider inventory, IUiCharItemReceivedInfoViewPresenter window, Log log)
    {
        _players = players;
        _loot = loot;
        _inventory = inventory;
        _window = window;
        _log = log;
    }

    public override void Migrate()
    {
        int level = _players.Player.Level.CurrentValue;
        string id = settings.OrderBy(static entry => entry.Level).FirstOrDefault(entry => entry.Level >= level).LootCollection ?? "";
        if (id.Length == 0)
            return;
        if (!_loot.GetRewardsFromLootCollection(id, out var items, out var currencies))
        {
            _log.Error($"[{nameof(LootCollectionsMigration)}] No loot collection with name: {id}");
            return;
        }
        _inventory.ApplyRewards(items, currencies);
        _window.OpenChestReward(items, currencies, null);
    }
}

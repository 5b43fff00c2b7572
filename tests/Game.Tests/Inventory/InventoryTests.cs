/*
 * Checks the hero's gear against a running game: what he wears after a start, a restart, a find or
 * a merge, what levels cost, and how worn items change his stats and those of soldiers. xUnit
 * creates the class anew for each test, so every test has its own fixture, already arrived, and
 * Dispose ends it. The tests act mostly through the items provider and read the outcome there, on
 * the hero or in the coins. Each Restart is followed by Arrive before gear or hero are used again.
 */
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Tests.Characters;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Inventory;

/// <summary>Without gear and lessons, the hero deals 14 damage to enemies and 25 to resource objects. The first level of the damage lesson adds 2.6.</summary>
public sealed class InventoryTests : IDisposable
{
    private readonly GameFixture _game = new();

    public InventoryTests() => _game.Arrive();

    /// <summary>
    /// Looked up on every use, so a test that restarts the game doesn't keep a provider from
    /// before.
    /// </summary>
    private IInventoryItemsProvider Gear => _game.Get<IInventoryItemsProvider>();
    private CharacterView Hero => _game.Get<ICharactersController>().PlayerMain!;

    [Fact]
    public void TheHeroStartsWithOneSimpleItemPerSlot()
    {
        // Also the order in which the items are expected, since the comparison goes by position.
        string[] first = ["Sword_Normal", "Axe_Normal", "Pickaxe_Normal", "FishingRod_Normal", "Scissors_Normal"];
        Assert.Equal(first, Gear.GetEquippedItems().Select(static item => item.Id));
        Gear.CreateItem("Axe_Rare", save: true);
        _game.Restart();
        _game.Arrive();
        // Six items: the rare axe was saved although nobody put it on, and the restart doesn't
        // hand out the first five again.
        Assert.Equal([.. first, "Axe_Rare"], Gear.GetAvailableItems().Select(static item => item.Id));
    }

    [Fact]
    public void AnEmptyToolSlotInASaveTakesTheBestToolAndTheWeaponStaysOff()
    {
        var legendary = Gear.CreateItem("Axe_Legendary", save: true);
        var epic = Gear.CreateItem("Axe_Epic", save: true);
        // At this level it is better than the legendary axe at level 1.
        epic.Level = 15;
        // Takes everything off, so that the save has no worn item in any slot and the restart has
        // to choose.
        foreach (var item in Gear.GetEquippedItems())
            item.IsEquip = false;
        _game.Restart();
        _game.Arrive();
        // The axe slot has three candidates and takes the epic one for its level. The pickaxe slot
        // has just one. The weapon slot stays empty although a sword is owned.
        Assert.Equal((epic.Guid, "Pickaxe_Normal", null),
            (Gear.GetEquippedBySlot("Axe")?.Guid, Gear.GetEquippedBySlot("Pickaxe")?.Id, Gear.GetEquippedBySlot("Weapon")));
        // Looked up by its guid, because the variable still refers to the object from before the
        // restart.
        Assert.False(Gear.GetItemByGuid(legendary.Guid!)!.IsEquip);
    }

    [Fact]
    public void AnItemMissingFromTheTableIsReplaced()
    {
        // An id that the table lacks, put into the save by way of the worn axe.
        Gear.GetEquippedBySlot("Axe")!.Id = "Axe_Forgotten";
        _game.Restart();
        _game.Arrive();
        Assert.Equal("Axe_Normal", Gear.GetEquippedBySlot("Axe")?.Id);
        // Still five, so the replacement takes the place of the forgotten axe and doesn't lie
        // beside it.
        Assert.Equal(5, Gear.GetAvailableItems().Count);
    }

    [Fact]
    public void EquippingAnItemReplacesTheWornOneAndItsWeapon()
    {
        // The old axe has to be fetched before Equip, since the slot returns the new one
        // afterwards.
        var (changed, old) = (new List<string>(), Gear.GetEquippedBySlot("Axe")!);
        Gear.OnEquipChange.Subscribe(changed.Add);
        string guid = Gear.CreateItem("Axe_Epic", save: true).Guid!;
        Gear.Equip(guid);
        // Equipping a worn item again neither takes it off nor stays silent: the guid is reported
        // a second time.
        Gear.Equip(guid);
        Assert.Equal((false, guid, "AxeEpic"), (old.IsEquip, Gear.GetEquippedBySlot("Axe")!.Guid, Gear.GetActualWeaponId("Axe")));
        // The axe that was taken off is not reported, only the one put on.
        Assert.Equal([guid, guid], changed);
        Assert.Equal(25 + 70, Hero.GetItemBonusObjectDamageAdd("Axe"));
        // The axe can only be replaced: without one no tree could be felled.
        Gear.UnEquip(guid);
        Assert.Equal(guid, Gear.GetEquippedBySlot("Axe")!.Guid);
        // The weapon slot, unlike the axe slot, can be emptied. The weapon is then asked for by
        // its kind, Sword, and not by the slot's name.
        Gear.UnEquip(Gear.GetEquippedBySlot("Weapon")!.Guid!);
        Assert.Equal("", Gear.GetActualWeaponId("Sword"));
    }

    [Fact]
    public void AFindIsPutOnOnlyIfItIsBetterThanTheWornItem()
    {
        // Adds a find and tells which axe is worn afterwards. The calls build on each other, so
        // their order matters.
        string Worn(string found)
        {
            Gear.AddItem(found, 1);
            return Gear.GetEquippedBySlot("Axe")!.Id!;
        }
        // Rare replaces the normal axe, a second normal one changes nothing, and epic replaces
        // rare.
        Assert.Equal(["Axe_Rare", "Axe_Rare", "Axe_Epic"], [Worn("Axe_Rare"), Worn("Axe_Normal"), Worn("Axe_Epic")]);
        // At this level it is better than a legendary axe at level 1.
        Gear.GetEquippedBySlot("Axe")!.Level = 15;
        Assert.Equal("Axe_Epic", Worn("Axe_Legendary"));
    }

    [Fact]
    public void GearIsAddedToTheStatsFromLessons()
    {
        // The starting sword adds 3.
        Assert.Equal(14 + 3, Hero.DamageCharacters);
        _game.Get<IUpgradeSequenceController>().UpgradeCharacter(Hero, EUpgradeSequenceType.Damage);
        Assert.Equal(14 + 2.6f + 3, Hero.DamageCharacters, .001f);
        Gear.Equip(Gear.CreateItem("Sword_Rare", save: true).Guid!);
        // The sword is a tenth sharper than its damage of 8 says, rounded up, and it has a health of its own.
        Assert.Equal(14 + 2.6f + 8 + 1, Hero.DamageCharacters, .001f);
        // The sword's 10 is added first and the tenth is taken of the sum: 130 * 1.1 = 143.
        Assert.Equal((120 + 10) * 1.1f, Hero.Health.Value, .001f);

        Hero.SetDefaultWeapon(_game.Get<GameConfig>().GetWeaponData("Axe")!);
        _game.Wait(.2f);
        // Seconds per blow with an axe. The sword's bonus counts for every weapon.
        Assert.Equal(.6f, Hero.AttackSpeed, .001f);
        Gear.Equip(Gear.CreateItem("Sword_Epic", save: true).Guid!);
        // A tenth more speed divides the time per blow: .6 / 1.1 is about .545 seconds.
        Assert.Equal(.6f / 1.1f, Hero.AttackSpeed, .001f);
        // Removing the worn sword empties the slot. The two lesser swords are still owned, but
        // neither is put on, so even the 3 of the first one is missing below.
        Gear.RemoveItemById("Sword_Epic", save: true);
        Assert.Equal(14 + 2.6f, Hero.DamageCharacters, .001f);
        Assert.Equal(120, Hero.Health.Value, .001f);

        // It protects from blows, and not from what has no attacker.
        Gear.Equip(Gear.CreateItem("Axe_Legendary", save: true).Guid!);
        // The hero serves as his own attacker, as there only has to be one. Of the 22 damage 20
        // arrive, from 120 to 100.
        Hero.ApplyDamage(new DamageData(22, Hero), isBaseTarget: true);
        Assert.Equal(100, Hero.Health.Value, .001f);
        Hero.ApplyDamage(new DamageData(10, null), isBaseTarget: true);
        Assert.Equal(90, Hero.Health.Value, .001f);
    }

    [Fact]
    public void LevelsArePaidAndRefunded()
    {
        _game.Set(("RegularCoins", 1000));
        var sword = Gear.GetEquippedBySlot("Weapon")!;
        // Without events the level is paid for and gained just the same, as the sums below show.
        Gear.Upgrade(sword.Guid!, fireEvents: false);
        Gear.Upgrade(sword.Guid!, fireEvents: true);
        // Level 2 costs 80 and level 3 costs 120. Each adds 1 to the sword's damage of 3.
        Assert.Equal((3, 1000 - 80 - 120), (sword.Level, _game.GetAmount("RegularCoins")));
        Assert.Equal(14 + 5, Hero.DamageCharacters);
        Assert.True(Gear.CanUpgrade(sword.Guid!, out _, out _));

        Gear.Disassemble(sword.Guid!);
        // All 200 coins come back and the level falls to 1, but the sword is kept and still worn,
        // as its 3 still counts.
        Assert.Equal((1, 1000, 14 + 3), (sword.Level, _game.GetAmount("RegularCoins"), Hero.DamageCharacters));
        // Enough for two levels, 80 + 120 = 200. The 10 left over don't buy a fourth.
        _game.Set(("RegularCoins", 210));
        Assert.Equal((80 + 120, 3), (Assert.Single(Gear.GetPriceUpgradeMax(sword.Guid!, out int level)).Amount, level));
        _game.Set(("RegularCoins", 79));
        // One coin short of the first step, the price and level of that step are returned all the
        // same, rather than nothing.
        Assert.Equal((80, 2), (Assert.Single(Gear.GetPriceUpgradeMax(sword.Guid!, out level)).Amount, level));
        Assert.False(Gear.CanUpgrade(sword.Guid!, out bool isBelowMaxLevel, out bool canPay));
        // The two results tell the reasons apart: there are levels left, but not the money.
        Assert.Equal((true, false), (isBelowMaxLevel, canPay));
    }

    [Fact]
    public void ThreeEqualItemsMergeIntoARarerOneThatIsWornInTheirPlace()
    {
        // Exactly the price of one level, so the amount is 0 after the upgrade and a later refund
        // shows.
        _game.Set(("RegularCoins", 80));
        var worn = Gear.GetEquippedBySlot("Axe")!;
        Gear.Upgrade(worn.Guid!, fireEvents: true);
        Assert.False(Gear.HasMergeItems(Gear.GetAvailableItems()));
        Assert.Empty(Gear.GetMergeItems(Gear.GetAvailableItems()));
        // Two more make three with the worn axe, which counts although it has level 2 and they
        // have level 1.
        Gear.AddItem("Axe_Normal", 2);
        Assert.True(Gear.HasMergeItems(Gear.GetAvailableItems()));
        Assert.Equal(["Axe_Normal", "Axe_Normal", "Axe_Normal"], Gear.GetMergeItems(Gear.GetAvailableItems()).Select(static item => item.Id));
        // The second list lacks the worn axe and the worn sword.
        Assert.Equal([3, 2], [Gear.GetAvailableItemsBySlots(["Axe"], excludeEquipped: false).Count,
            Gear.GetAvailableItemsBySlots(["Axe", "Weapon"], excludeEquipped: true).Count]);

        string[] sources = [.. Gear.GetInventoryItemsByPredicate(static item => item.Id == "Axe_Normal").Select(static item => item.Guid!)];
        var rare = Gear.Merge("Axe_Normal", sources)!;
        // The new axe starts at level 1 and is worn because one of its sources was.
        Assert.Equal(("Axe_Rare", 1, true), (rare.Id, rare.Level, rare.IsEquip));
        // The sources are used up, and the 80 coins spent on the worn one are returned.
        Assert.Equal((0, 80), (Gear.GetItemCountById("Axe_Normal"), _game.GetAmount("RegularCoins")));
        // He also puts on what becomes better than the one that he wears, although he wore none of its sources.
        var wornPickaxe = Gear.GetEquippedBySlot("Pickaxe")!;
        // Three fresh pickaxes are merged, and the worn fourth is not among them.
        Gear.Merge("Pickaxe_Normal", [.. Enumerable.Range(0, 3).Select(_ => Gear.CreateItem("Pickaxe_Normal", save: true).Guid!)]);
        Assert.Equal(("Pickaxe_Rare", false), (Gear.GetEquippedBySlot("Pickaxe")!.Id, wornPickaxe.IsEquip));

        Gear.AddItem("Axe_Legendary", 3);
        sources = [.. Gear.GetInventoryItemsByPredicate(static item => item.Id == "Axe_Legendary").Select(static item => item.Guid!)];
        // Legendary axes don't merge. The result is null and all three sources remain.
        Assert.Null(Gear.Merge("Axe_Legendary", sources));
        Assert.Equal(3, Gear.GetItemCountById("Axe_Legendary"));
    }

    [Fact]
    public void ItemsAreSortedByRaritySlotAndLevel()
    {
        Gear.AddItems(["Axe_Rare", "Sword_Rare", "Axe_Rare"]);
        // The later of the two rare axes gets the higher level, so it comes first only if the
        // sorting looks at levels.
        var last = Gear.GetInventoryItemsByPredicate(static item => item.Id == "Axe_Rare")[^1];
        last.Level = 4;
        List<InventoryItemDto> sorted = Gear.SortItems(Gear.GetAvailableItems());
        // Rarity decides first, then the slot, with swords before axes, then the higher level. The
        // normal sword therefore comes after the rare axes.
        Assert.Equal(["Sword_Rare 1", "Axe_Rare 4", "Axe_Rare 1", "Sword_Normal 1"], sorted.Take(4).Select(static item => $"{item.Id} {item.Level}"));
    }

    /// <summary>Each column of an item's rows is a list, which ends at the first empty cell.</summary>
    [Fact]
    public void ItemsAreReadFromTheirRows()
    {
        var config = _game.Get<GameConfig>();
        config.GetItemsTableData().TableData =
        [
            new() { ItemID = "a", Stats = "Damage", StatsValue = 2, UpgradeValue = 1, UpgradeCurrency = "RegularCoins" },
            new() { Stats = "Health", StatsValue = 5, UpgradeCurrency = "Nothing" },
            new() { UpgradeCurrency = "Gem" },
            new() { Stats = "Speed" },
            new() { ItemID = "b" },
            new() { Stats = "Damage" },
            new() { ItemID = "c", ItemType = "Axe", Name = "axe", Stats = "Damage" },
            new() { ItemType = "Axe", Name = "axe", Stats = "Health" },
            new() { ItemType = "Axe", Stats = "Spede" },
            new() { Stats = "Speed" },
            new() { ItemType = "Axe", Name = "better axe", Stats = "ObjectsDamage" },
            new() { Stats = "MaxStack" },
        ];
        // Has to follow the new rows, and the provider below is created after it, so that it reads
        // them and not the game's own table.
        config.GetItemsTableData().ApplyData();
        var gear = new InventoryItemsProvider(_game.Get<Engine.Composition.SignalBus>(), config, _game.Get<ICurrencyController>(), _game.Loop.Log);
        // Speed in the fourth row is lost, because the third row has no stat and ends the list.
        Assert.Equal(["Damage", "Health"], gear.GetStatsDataById("a").Keys);
        // 2 at level 1 and 1 more for each further level: 2 + 2 * 1 = 4.
        Assert.Equal(4, gear.GetItemModificator("Damage", "a", 3));
        // The first row of this item has no stat, so the Damage below it is not reached.
        Assert.Empty(gear.GetStatsDataById("b"));
        // An unknown stat is left out, and so is an item without an id.
        Assert.Equal(["Damage", "Health", "Speed"], gear.GetStatsDataById("c").Keys);
        // The unknown currency is skipped. The amounts for each level are in another table.
        Assert.Equal(["RegularCoins : 400", "Gem : 1"], gear.GetPriceUpgrade("a", 5).Select(static price => price.ToString()));
        Assert.Empty(gear.GetPriceUpgrade("b", 1));
    }

    [Fact]
    public void GearStrengthensSoldiersOnJourneysOnly()
    {
        Gear.Equip(Gear.CreateItem("Sword_Legendary", save: true).Guid!);
        // At home a spearman has just his own 8. After sailing, 8 * 1.15 = 9.2 is rounded up to
        // 10.
        Assert.Equal(8, new Cast(_game).AddFriend(2, -14).DamageCharacters);
        _game.Sail();
        var cast = new Cast(_game);
        // The sword adds 15 % to the damage of spearmen, rounded up, but nothing to their health of 60. Archers get nothing.
        Assert.Equal((10, 60), (cast.AddFriend(2, -28).DamageCharacters, cast.AddFriend(3, -28).MaxHealth));
        Assert.Equal(9, cast.AddFriend(4, -28, kind: "ArcherHunter").DamageCharacters);
    }

    public void Dispose() => _game.Dispose();
}

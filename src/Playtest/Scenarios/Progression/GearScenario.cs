/*
 * Takes the hero through the tabs of one window and measures what the steps do to the stats. Play
 * records the spearman's damage first, since the gear equipped later must have raised it on the
 * island. The methods share one inventory and must keep their order: Change adds the swords that
 * Improve and Merge work on, and Merge ends with the rarest sword in hand. CheckStat prints a
 * value before and after, and fails where growth is demanded.
 */
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Players;

namespace Keepshore.Playtest.Scenarios.Progression;

/// <summary>
/// Learns at the blacksmith's, changes, improves and merges gear, sells an item's levels back, and changes the skin. Checks that
/// lessons and gear raise the hero's stats, and on a journey a spearman's damage.
/// </summary>
internal sealed class GearScenario() : SailorScenario(Ready)
{
    /// <summary>
    /// Static, because the base constructor needs it before the instance exists. The dictionaries
    /// are copied by new(...), so the added entries don't get into SecondChapter, which other
    /// scripts use too.
    /// </summary>
    private static readonly PreparedGame Ready = PreparedGame.SecondChapter with
    {
        Buildings = new(PreparedGame.SecondChapter.Buildings) { ["BuildingBlacksmithUnlock"] = 2 },
        Purse = new(PreparedGame.SecondChapter.Purse) { ["RegularCoins"] = 20000, ["Iron"] = 40, ["Gem"] = 200, ["Tickets"] = 2 },
    };

    private const EUpgradeSequenceType Axe = EUpgradeSequenceType.ObjectsDamageItemTypeAxe;

    private UiCharacterUpgradeView Window => Services.Get<UiCharacterUpgradeView>();
    private IInventoryItemsProvider Gear => Services.Get<IInventoryItemsProvider>();
    private CharacterView Hero => Services.Get<ICharactersController>().PlayerMain!;
    private float Chopping => Services.Get<IUpgradeSequenceController>().GetValue(Axe, Hero);

    protected override void Play()
    {
        Arrive(SceneNames.Home);
        float spearmanDamage = Soldier().DamageCharacters;
        Shot("home");
        Player.WalkTo(8, -4);
        Player.Wait(.5f);
        Shot("smith");
        Player.WalkTo(Find("BuildingBlacksmithUnlock").Entity.BuildingCharacterUpgrade.Data.ActivateTriggerZone.Transform.Position);
        Player.WaitUntil(Window.IsShow, "the hero's window");
        Player.Wait(1);
        Learn();
        Change();
        Improve();
        Merge();
        LookAtTools();
        Dress();
        Close(Window);
        Player.Wait(1);
        Shot("home-after");
        Sail("gear");
        // Soldier() looks the spearman up anew after the journey. Only the number from home was
        // kept for the comparison.
        CheckStat("A spearman's damage", spearmanDamage, Soldier().DamageCharacters, mustGrow: true);
        Shot("island");
    }

    /// <summary>Learns until a lesson takes time, and waits for its end.</summary>
    private void Learn()
    {
        Shot("lessons");
        float damage = Chopping;
        var row = Find<UiCharUpgradeItemView>(static row => row.upgradeSequenceType == Axe);
        // Each press buys one lesson. Lessons without a timer take effect at once, and the loop
        // ends when the row shows a timer.
        while (!row.uiTimerSpeedUp.IsShow())
        {
            Player.Press(row.buttonUpgrade.Object);
            Player.Wait(.4f);
            if (Hero.GetUpgradeLevelByType(Axe) == 1)
                Shot("lesson");
        }
        CheckStat("The axe's damage after lessons", damage, Chopping, mustGrow: true);
        Player.Wait(.6f);
        Shot("lesson-waits");
        // Measured again, because the earlier lessons have already raised it. This way the check
        // after the claim sees only the gain of the lesson that took time.
        damage = Chopping;
        Player.WaitUntil(() => row.stateClaim.IsActive, "the end of the lesson", timeout: 30);
        Player.Wait(.5f);
        Shot("lesson-over");
        Player.Press(row.buttonClaim.Object);
        Player.Wait(.4f);
        CheckStat("The axe's damage after a lesson that took time", damage, Chopping, mustGrow: true);
        Shot("lesson-taken");
    }

    private void Change()
    {
        var (damage, health) = (Hero.DamageCharacters, Hero.MaxHealth);
        // Brings one fine and two plain swords. Merge needs three plain ones, so one must be there
        // from the start.
        Gear.AddItems(["Sword_Rare", "Sword_Normal", "Sword_Normal"]);
        OpenTab(1, "weapon");
        Choose("Sword_Rare");
        Shot("item");
        Player.Press(Services.Get<UiCharacterItemInfoView>().buttonEquip.Object);
        Player.Wait(.5f);
        Shot("item-worn");
        CheckStat("The hero's damage with a finer sword", damage, Hero.DamageCharacters, mustGrow: true);
        CheckStat("His health with it", health, Hero.MaxHealth, mustGrow: true);
    }

    private void Improve()
    {
        var (info, apart, received) = (Services.Get<UiCharacterItemInfoView>(), Services.Get<UiCharacterItemDisassembleView>(),
            Services.Get<UiCharItemReceivedInfoView>());
        float damage = Hero.DamageCharacters;
        Choose("Sword_Rare");
        Player.Press(info.buttonUpgrade.Object);
        Player.Wait(.6f);
        Shot("item-better");
        Player.Press(info.buttonUpgradeMaxLvl.Object);
        Player.Wait(.6f);
        Shot("item-best");
        CheckStat("The hero's damage with the sword improved", damage, Hero.DamageCharacters, mustGrow: true);
        Player.Press(info.buttonDisassemble.Object);
        Player.Wait(1);
        Shot("apart");
        Player.Press(apart.buttonDisassemble.Object);
        Player.Wait(2);
        Shot("apart-gains");
        Player.Press(received.buttonClose.Object);
        Player.WaitUntil(() => !received.IsShow() && !apart.IsShow(), "the windows to close");
        // Taken apart, the sword loses its levels, so the damage may fall. With mustGrow false,
        // CheckStat prints the values and can't fail.
        CheckStat("The hero's damage without the sword's levels", damage, Hero.DamageCharacters, mustGrow: false);
        Close(info);
    }

    private void Merge()
    {
        var (merge, received) = (Services.Get<UiCharacterItemMergeView>(), Services.Get<UiCharItemReceivedInfoView>());
        Player.Press(Find<UiTabGearView>(static _ => true).buttonMerge.Object);
        Player.WaitUntil(merge.IsShow, "the window to merge");
        Player.Wait(.7f);
        Shot("merge");
        for (int i = 0; i < 3; i++)
        {
            // A pressed cell becomes selected and drops out of the search, so the three passes
            // pick three different swords.
            Player.Press(merge.collectionInventoryCells.GetItems().First(static cell => cell.Id == "Sword_Normal" && !cell.mergeSelected.IsActive).Object);
            Player.Wait(.3f);
        }
        Shot("merge-ready");
        Player.Press(merge.buttonMerge.Object);
        Player.Wait(.3f);
        Shot("merge-fusion");
        Player.WaitUntil(received.IsShow, "the merged item");
        Player.Wait(.8f);
        Shot("merged");
        // The counts follow from Change: the fine sword added there and the merged one make 2, and
        // the three plain ones are used up.
        Check(Gear.GetItemCountById("Sword_Rare") == 2 && Gear.GetItemCountById("Sword_Normal") == 0, "Three plain swords did not become a fine one");
        Close(received);
        Player.Wait(.3f);
        Player.Press(merge.buttonClose.Object);
        Player.WaitUntil(() => !merge.IsShow() && Window.IsShow(), "the hero's window");
        // The rarest sword, which helps the spearmen too.
        Gear.Equip(Gear.CreateItem("Sword_Legendary", save: true).Guid!);
        Player.Wait(.6f);
        Shot("legend");
    }

    private void LookAtTools()
    {
        Gear.AddItems(["Axe_Epic", "Pickaxe_Rare", "FishingRod_Rare", "Scissors_Legendary"]);
        OpenTab(2, "tools");
        Choose("Axe_Epic");
        Player.Press(Services.Get<UiCharacterItemInfoView>().buttonEquip.Object);
        Player.Wait(.6f);
        Shot("tools-worn");
    }

    private void Dress()
    {
        // Opens the bag only for its picture.
        OpenTab(4, "bag");
        OpenTab(3, "clothes");
        Player.Press(Find<UiSkinCellView>(static cell => cell.Id == "SkinStorm").Object);
        Player.Wait(.6f);
        Shot("clothes-choice");
        var view = Find<UiTabSkinsView>(static _ => true);
        // The skin is unlocked before it is put on, so the order of the two buttons matters.
        Player.Press(view.buttonUnlockSoft.Object);
        Player.Wait(.6f);
        Player.Press(view.buttonUseSkin.Object);
        Player.Wait(.6f);
        Shot("clothes-worn");
        // Hero is read anew here, and the name of its object shows the skin in use: the cell has
        // the id SkinStorm, the object is called Storm.
        Check(Hero.Object.Name == "Storm", "The hero's skin did not change");
    }

    private void OpenTab(int index, string name)
    {
        Player.Press(Window.toggleStates[index].Object);
        Player.Wait(1);
        Shot(name);
    }

    /// <summary>Opens the window about a visible item.</summary>
    private void Choose(string id)
    {
        // Several cells can have the same id, as with the plain swords. The first one is taken.
        Player.Press(Find<UiInventoryCell>(cell => cell.Id == id).Object);
        Player.WaitUntil(Services.Get<UiCharacterItemInfoView>().IsShow, $"the window about {id}");
        Player.Wait(.7f);
    }

    /// <summary>
    /// Searches only within the hero's window. First throws if nothing matches, so the wanted
    /// component has to be there already.
    /// </summary>
    private T Find<T>(Func<T, bool> isWanted) where T : Engine.Objects.Component => Window.Object.FindAll<T>().First(isWanted);

    private CharacterView Soldier() => Services.Get<ICharactersController>().Players.First(static soldier => soldier.CharacterDataId == "SoldierSpear");

    private static void CheckStat(string what, float before, float after, bool mustGrow)
    {
        Console.WriteLine($"{what}: {before:0.#} › {after:0.#}");
        // Growth is strict: 12 before and 12 after fails if mustGrow is set.
        Check(after > before || !mustGrow, $"{what} did not grow");
    }
}

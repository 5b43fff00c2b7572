using Keepshore.Engine.Composition;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Playtest.Harness;

namespace Keepshore.Playtest.Players;

/// <summary>Cares for the hero in his window: buys lessons and coins, and equips the best items.</summary>
internal sealed class HeroCare(ScriptedPlayer player, IServices services)
{
    /// <summary>Indexes of tabs in the hero's window.</summary>
    private const int Lessons = 0, Weapon = 1, Tools = 2;

    private static readonly string[] Slots = ["Weapon", "Axe", "Pickaxe", "FishingRod", "Scissors"];

    private readonly IUpgradeSequenceController _lessons = services.Get<IUpgradeSequenceController>();
    private readonly IInventoryItemsProvider _gear = services.Get<IInventoryItemsProvider>();
    private readonly UiCharacterUpgradeView _window = services.Get<UiCharacterUpgradeView>();

    /// <summary>Returns the lessons that can be bought, and those that have ended and only wait for a press, which costs nothing.</summary>
    public IEnumerable<Wish> FindLessons()
    {
        var hero = services.Get<ICharactersController>().PlayerMain!;
        if (services.Get<IBuildingsProvider>().GetCharacterUpgradeEntity()?.Building is not { Level: > 0 })
            yield break;
        foreach (var lesson in hero.CharacterData.UpgradeSequenceList)
        {
            var learnt = _lessons.GetUpgradeSequenceDtoByType(lesson.Type, hero.UpgradeSequenceDtoList)!;
            if (_lessons.IsLockedByBuildingLevelRequired(lesson) || _lessons.HasActiveTimer(hero, lesson.Type, out _, out _, out _))
                continue;
            if (learnt.TimerActive)
                yield return new Wish($"{lesson.Type}", WishKind.Lesson, [], () => Press(lesson.Type, static row => row.buttonClaim.Click()));
            else if (learnt.Level < lesson.Sequence.Count && !_lessons.IsLockedByPlayerLevel(hero.CharacterData.UpgradeSequenceList, learnt))
                yield return new Wish($"{lesson.Type}", WishKind.Lesson, lesson.Sequence[learnt.Level].Price,
                    () => Press(lesson.Type, static row => row.buttonUpgrade.Click())) { IsSoldWhole = true };
        }
    }

    /// <summary>Equips a better item.</summary>
    /// <returns>False when there is none.</returns>
    public bool WearBetter()
    {
        foreach (string slot in Slots)
        {
            var (tab, feature) = slot == Slots[0] ? (Weapon, EFeatureUnlockType.Equipment) : (Tools, EFeatureUnlockType.Tools);
            if (!services.Get<IFeatureUnlockController>().IsFeatureActive(feature))
                continue;
            if (_gear.GetAvailableItemsBySlots([slot], excludeEquipped: true).MaxBy(StrengthOf) is not { } best
                || _gear.GetEquippedBySlot(slot) is { } worn && StrengthOf(worn) >= StrengthOf(best))
                continue;
            var info = services.Get<UiCharacterItemInfoView>();
            Open(tab);
            _window.Object.FindAll<UiInventoryCell>().First(cell => cell.Guid == best.Guid).buttonSelect.Click();
            player.WaitUntil(info.IsShow, $"the window about {best.Id}");
            player.Wait(1);
            player.Press(info.buttonEquip.Object);
            player.Wait(.5f);
            Close();
            return true;
        }
        return false;
    }

    /// <summary>Exchanges a ticket or an advert for coins.</summary>
    /// <returns>False when neither can be used now.</returns>
    public bool BuyCoins()
    {
        Open(Lessons);
        var lessons = _window.Object.FindAll<UiCharUpgradeView>().First();
        bool isBought = Shortcuts.Pay(player, lessons.buttonTickets, lessons.buttonReward);
        // Waits for the end of the advert.
        player.Wait(4);
        Close();
        return isBought;
    }

    /// <summary>Returns the damage that a weapon does to raiders, or a tool to resources.</summary>
    private float StrengthOf(InventoryItemDto item)
        => MathF.Max(_gear.GetInventoryItemsStatWithModificator(nameof(EUpgradeSequenceType.Damage), item),
            _gear.GetInventoryItemsStatWithModificator(nameof(EUpgradeSequenceType.ObjectsDamage), item));

    private void Press(EUpgradeSequenceType lesson, Action<UiCharUpgradeItemView> press)
    {
        Open(Lessons);
        press(_window.Object.FindAll<UiCharUpgradeItemView>().First(row => row.upgradeSequenceType == lesson));
        player.Wait(.5f);
        Close();
    }

    private void Open(int tab)
    {
        player.PressUntil(services.Get<UiInventoryButtonView>().button, _window.IsShow, "the hero's window");
        var state = _window.toggleStates[tab];
        player.Press(state.Object);
        player.Wait(.5f);
        // An offer that opened at the same moment may have caught the press.
        player.PressUntil(state.Toggle, state.View!.IsShow, "the tab");
    }

    private void Close() => player.PressUntil(_window.buttonClose, () => !_window.IsShow(), "the window to close");
}

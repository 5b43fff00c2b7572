/*
 * Drives the hero's window and the windows for items, merging, disassembling and rewards in a
 * running game, and compares what they show with what the game has stored. The constructor lets
 * the fixture arrive in the game. Tests then unlock tabs by levelling up buildings, give money or
 * gear, and open a window through its presenter or by walking into a zone. They act by clicks on
 * widgets, by presses at places on the screen, or by keys, for which Choose moves the focus. Where
 * fading or a delayed reaction matters, a test lets time pass with Wait or StepUntil before it
 * looks.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Logging;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Ecs;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Finds;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Ui.Widgets;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Inventory;

/// <summary>The hero's window, and the windows that show gear and rewards.</summary>
public sealed class GearWindowTests : IDisposable
{
    private readonly GameFixture _game = new();

    public GearWindowTests() => _game.Arrive();

    private IInventoryItemsProvider Gear => _game.Get<IInventoryItemsProvider>();
    private CharacterView Hero => _game.Get<ICharactersController>().PlayerMain!;
    private UiCharacterUpgradeView Window => _game.Get<UiCharacterUpgradeView>();
    /// <summary>
    /// Read anew at each access, so a test that compares amounts has to store the earlier one
    /// first.
    /// </summary>
    private long Coins => _game.GetAmount("RegularCoins");

    [Fact]
    public void TheBlacksmithUnlocksTheButtonForTheLessons()
    {
        var button = _game.Get<UiInventoryButtonView>().button;
        Assert.False(button.IsLive);
        _game.Building("BuildingBlacksmithUnlock").LevelUp(1);
        var hand = _game.Get<UiAccentHandView>();
        _game.StepUntil(hand.IsShow, "the hand");
        Assert.True(button.IsLive);
        // The hand covers the button and does the same when it is pressed.
        _game.Press(hand.buttonClose);
        _game.Wait(.6f);
        Assert.True(Window.IsShow());
        Assert.Equal("Lessons", Window.textCaption.Text);
        // The blacksmith unlocks the lessons and the tools.
        Assert.Equal([true, false, true, false, false], Window.toggleStates.Select(static tab => tab.Toggle.IsInteractable));
        // The tabs are addressed by index in the other tests, too: 1 is the gear, 2 the tools and
        // 3 the clothes. A locked tab names the building and the level that unlock it.
        Assert.Equal("Trade tent Lv\u00A02", Window.toggleStates[1].TextLocked!.Text);
    }

    /// <summary>A pointer presses the hand, but keys press the button under it. The lessons have a badge, too.</summary>
    [Fact]
    public void TheButtonLeadsToTheFeatureAtWhichTheHandPoints()
    {
        // The money makes lessons affordable, which gives them a badge that competes with the hand
        // for the gear.
        _game.Set(("RegularCoins", 50_000));
        _game.Building("BuildingBlacksmithUnlock").LevelUp(1);
        var hand = _game.Get<UiAccentHandView>();
        _game.StepUntil(hand.IsShow, "the hand");
        _game.Press(hand.buttonClose);
        _game.StepUntil(Window.IsShow, "the lessons");
        _game.Wait(1);
        _game.Press(Key.Escape);
        _game.StepUntil(() => !Window.IsShow(), "the way back");
        _game.Building("BuildingTradeTent").LevelUp(2);
        _game.StepUntil(hand.IsShow, "the hand for the gear");
        var button = _game.Get<UiInventoryButtonView>().button;
        // The focus has to reach the button by Tab alone, since nothing else ends this loop.
        while (_game.Loop.Canvases.Presses.Focus.Widget != button)
            _game.Press(Key.Tab);
        _game.Press(Key.Enter);
        _game.Wait(1);
        // The gear must win over the lessons with their badge, and the hand must go although it
        // wasn't pressed itself.
        Assert.Equal((true, "Gear", false), (Window.IsShow(), Window.textCaption.Text, hand.IsShow()));
    }

    /// <summary>The first lesson is a goal, which has a hand of its own at the same button.</summary>
    [Fact]
    public void KeysLeadToTheButtonAsLongAsAnyHandPointsAtIt()
    {
        var bag = _game.Get<UiInventoryButtonView>();
        _game.Building("BuildingBlacksmithUnlock").LevelUp(1);
        _game.StepUntil(_game.Get<UiAccentHandView>().IsShow, "the hand");
        // The backlight stands for the second hand. When the first one leaves, the button has to
        // stay the main one until the backlight is off as well.
        bag.backlight.Show(true);
        _game.Get<IUiAccentHandViewPresenter>().Leave(bag.place);
        Assert.True(bag.button.IsMain);
        bag.backlight.Show(false);
        Assert.False(bag.button.IsMain);
    }

    /// <summary>The player looks for his axe, and two quick presses must not buy anything.</summary>
    [Fact]
    public void KeysLeadToTheFirstToolAndSellNothingUnasked()
    {
        _game.Building("BuildingBlacksmithUnlock").LevelUp(1);
        _game.Wait(2);
        _game.Set(("RegularCoins", 50_000));
        var (focus, info) = (_game.Loop.Canvases.Presses.Focus, _game.Get<UiCharacterItemInfoView>());
        _game.Get<UiCharacterUpgradeViewPresenter>().Open(EFeatureUnlockType.Tools);
        _game.Wait(1.5f);
        // Goes up to the tab that is switched on, whatever had the focus before. One step down
        // from there leads to the first tool.
        while (focus.Widget is not Toggle { IsOn: true })
            _game.Press(Key.Up);
        _game.Press(Key.Down);
        // The first press opens the axe's window, and the second one lands in it 0.3 seconds
        // later. It must not hit a button that costs something, so all 50,000 coins have to be
        // left.
        for (int i = 0; i < 2; i++)
        {
            _game.Press(Key.Enter);
            _game.Wait(.3f);
        }
        Assert.Equal(("Axe_Normal", 50_000, false), (info.uiInventoryCellSlot.Id, Coins, focus.Widget!.IsCostly));
    }

    [Fact]
    public void TheBlacksmithsZoneOpensTheHerosWindowOnlyAfterTheNews()
    {
        // The news has to stay open until the test presses its button, so the fixture must not
        // close pages by itself.
        _game.ClosesPages = false;
        _game.Building("BuildingBlacksmithUnlock").LevelUp(1);
        var zone = _game.Get<IBuildingsProvider>().GetCharacterUpgradeEntity()!.BuildingCharacterUpgrade.Data.ActivateTriggerZone;
        _game.WalkTo(zone.Transform.Position);
        var news = _game.Get<UiNewFeatureView>();
        _game.StepUntil(news.IsShow, "the news");
        Assert.False(Window.IsShow());
        _game.Press(news.buttonClose);
        _game.StepUntil(_game.Get<UiAccentHandView>().IsShow, "the hand");
        // The hero still stands in the zone after the news. He walks away and comes back so that
        // he enters it anew.
        _game.WalkTo(0, -10);
        _game.WalkTo(zone.Transform.Position);
        _game.StepUntil(Window.IsShow, "the hero's window");
        Assert.False(_game.Get<UiAccentHandView>().IsShow());
    }

    [Fact]
    public void AWindowReopenedWhileItFadesShowsTheRequestedTab()
    {
        _game.Building("BuildingBlacksmithUnlock").LevelUp(1);
        var window = _game.Get<UiCharacterUpgradeViewPresenter>();
        window.Open(EFeatureUnlockType.CharUpgrades);
        _game.Wait(1);
        _game.Press(Key.Escape);
        // Makes sure that the next call really comes during the fade and not after it.
        Assert.True(Window.IsClosing);
        window.Open(EFeatureUnlockType.Tools);
        _game.Wait(1);
        // Two things could go wrong: the old fade could still hide the window, or the window could
        // keep the tab of the first call.
        Assert.Equal((true, "Tools"), (Window.IsShow(), Window.textCaption.Text));
    }

    [Fact]
    public void ALessonWithATimerIsPaidOnceAndClaimedOnce()
    {
        const EUpgradeSequenceType Axe = EUpgradeSequenceType.ObjectsDamageItemTypeAxe;
        // The sixth level is the first one that takes time.
        for (int level = 0; level < 5; level++)
            _game.Get<IUpgradeSequenceController>().UpgradeCharacter(Hero, Axe);
        _game.Building("BuildingBlacksmithUnlock").LevelUp(1);
        const int Price = 5900, LessonSeconds = 20;
        _game.Give("RegularCoins", 20000);
        _game.Get<UiCharacterUpgradeViewPresenter>().Open();
        var row = Window.Object.FindAll<UiCharUpgradeItemView>().First(static row => row.upgradeSequenceType == Axe);
        // The hero's 25 and the axe's 4, plus 109 from the lesson's fifth level or 175 from its sixth.
        Assert.Equal(("Lv 6", "138", "204"), (row.textLevelNumber.Text, row.textStatOld.Text, row.textStatNew.Text));
        // The second click comes while the lesson is running. It must not charge again, so 14,100
        // of the 20,000 coins are left both times, and the level stays at 5 until it is claimed.
        for (int i = 0; i < 2; i++)
        {
            row.buttonUpgrade.Click();
            _game.Wait(1);
            Assert.Equal((20000 - Price, 5), (Coins, Hero.GetUpgradeLevelByType(Axe)));
        }
        // Only about two of the 20 seconds have passed, so this claim must do nothing.
        row.buttonClaim.Click();
        Assert.Equal(5, Hero.GetUpgradeLevelByType(Axe));
        // Nothing else can be bought. The badge leads to the lesson that is finished.
        _game.Set(("RegularCoins", 0), ("Gem", 0));
        var lessons = _game.Get<IUiCharUpgradeViewPresenter>();
        Assert.False(lessons.HasAttention());
        _game.Wait(LessonSeconds);
        // With neither coins nor gems, only the finished lesson can be the reason for the badge.
        Assert.True(lessons.HasAttention());
        // The second claim must not add a level 7.
        for (int i = 0; i < 2; i++)
        {
            row.buttonClaim.Click();
            Assert.Equal(6, Hero.GetUpgradeLevelByType(Axe));
        }
    }

    /// <summary>The sword also raises the hero's health by a tenth, and with it what he learns.</summary>
    [Fact]
    public void ALessonBringsWhatItsRowPromises()
    {
        _game.Building("BuildingBlacksmithUnlock").LevelUp(1);
        Gear.AddItems(["Sword_Rare"]);
        // Items are worn by their Guid, because several can have the same id.
        Gear.Equip(Gear.GetInventoryItemsByPredicate(static item => item.Id == "Sword_Rare")[0].Guid!);
        _game.Give("RegularCoins", 20000);
        _game.Get<UiCharacterUpgradeViewPresenter>().Open();
        var row = Window.Object.FindAll<UiCharUpgradeItemView>().First(static row => row.upgradeSequenceType == EUpgradeSequenceType.Health);
        // Read before the purchase, since the row moves on to the next level afterwards. What was
        // the new value then has to appear as the old one.
        string promised = row.textStatNew.Text;
        row.buttonUpgrade.Click();
        _game.Wait(1);
        Assert.Equal(promised, row.textStatOld.Text);
    }

    [Fact]
    public void ABadgeOnATabFollowsNewMoney()
    {
        _game.Building("BuildingBlacksmithUnlock").LevelUp(1);
        _game.Set(("RegularCoins", 0));
        _game.Get<UiCharacterUpgradeViewPresenter>().Open(EFeatureUnlockType.Tools);
        var badge = Window.toggleStates[2].Object.FindAll<AttentionState>()[0];
        Assert.NotEqual(EAttentionState.Upgrade, badge.GetAttentionState());
        // The window stays open and no time passes before the check, so the badge has to react to
        // the money itself and not to the next opening of the tab.
        _game.Give("RegularCoins", 10000);
        Assert.Equal(EAttentionState.Upgrade, badge.GetAttentionState());
    }

    [Fact]
    public void TheWornItemGetsTheBadgeForAnUpgradeAndAnEmptySlotThatForAllItems()
    {
        _game.Building("BuildingBlacksmithUnlock").LevelUp(1);
        _game.Building("BuildingTradeTent").LevelUp(2);
        _game.Give("RegularCoins", 10000);
        Gear.AddItems(["Sword_Normal", "Sword_Rare"]);
        _game.Get<UiCharacterUpgradeViewPresenter>().Open(EFeatureUnlockType.Equipment);
        var tab = (UiTabGearView)Window.toggleStates[1].View!;
        // The hero wears a Sword_Normal from the start, so the first entry is the one in the slot
        // and the other two are those just added. As long as a weapon is worn, only that one is
        // marked for an upgrade.
        Assert.Equal([("Sword_Normal", EAttentionState.UpgradeGreen), ("Sword_Rare", EAttentionState.None), ("Sword_Normal", EAttentionState.None)], Badges());
        // Two equal swords aren't enough for a merge yet.
        Assert.Equal((true, true, "3 equal ones become a better one."), (tab.buttonMerge.IsGrey, tab.buttonMerge.IsAvailable, tab.textMerge.Text));
        Gear.UnEquip(Gear.GetEquippedBySlot("Weapon")!.Guid!);
        // The first entry belongs to the slot, which is empty now. Its badge is therefore checked
        // separately, on the slot instead of its cell.
        Assert.All(Badges()[1..], static badge => Assert.Equal(EAttentionState.Simple, badge.Badge));
        Assert.Equal(EAttentionState.Simple, tab.slotsEquipped[0].attentionState.GetAttentionState());

        (string Id, EAttentionState Badge)[] Badges()
        {
            // The short wait lets the cells catch up with the last change. The slot's cell comes
            // first, then those of the collection in their order.
            _game.Wait(.1f);
            return [.. tab.collectionInventoryCells.GetItems().Prepend(tab.slotsEquipped[0].uiInventoryCell)
                .Select(static cell => (cell.Id, cell.attentionState.GetAttentionState()))];
        }
    }

    [Fact]
    public void TheHeroInTheWindowPutsAwayWhatHeTakesOff()
    {
        Gear.AddItems(["Sword_Legendary"]);
        Gear.Equip(Gear.GetAvailableItemsBySlots(["Weapon"], excludeEquipped: false).First(static item => item.Id == "Sword_Legendary").Guid!);
        _game.Get<UiCharacterUpgradeViewPresenter>().Open(EFeatureUnlockType.Equipment);
        // Weapons have ids of their own: the item Sword_Legendary is the weapon SwordLegendary in
        // the hero's hand.
        Assert.Equal("SwordLegendary", Held());
        Gear.UnEquip(Gear.GetEquippedBySlot("Weapon")!.Guid!);
        // The plain one that he has without any gear.
        Assert.Equal("Sword", Held());

        // Looks under the root named Stage, where the hero of the window stands, and not at the
        // hero in the world. The weapon is read anew on each call.
        string? Held() => _game.Loop.Scene.Roots.First(static root => root.Name == "Stage").Find<CcWeaponSelector>()!.CurrentWeapon?.WeaponData.Id;
    }

    [Fact]
    public void ThreeEqualItemsMergeIntoABetterOneAndTheBestCannotBeChosen()
    {
        // With the sword that the hero wears from the start, there are three of the kind
        // Sword_Normal, just enough for one merge.
        Gear.AddItems(["Sword_Normal", "Sword_Normal", "Sword_Legendary"]);
        var view = _game.Get<UiCharacterItemMergeView>();
        bool isClosed = false;
        _game.Get<IUiCharacterItemMergeViewPresenter>().Open(["Weapon"], () => isClosed = true);
        // The legendary sword has nothing better to become, so it can't be chosen at all.
        Assert.False(Cells("Sword_Legendary")[0].buttonSelect.IsInteractable);
        Assert.False(view.buttonMerge.IsInteractable);
        Assert.StartsWith("3 equal", view.textPlaces.Text);
        ChooseAll();
        // Removing the first item removes the others too.
        Cells("Sword_Normal")[0].buttonSelect.Click();
        Assert.All(view.slots, static slot => Assert.True(slot.IsEmptySlot()));
        ChooseAll();
        view.buttonMerge.Click();
        // The second click and the presses on the slots come while the merge is under way. They
        // must neither merge again nor take the swords back out, so exactly one Sword_Rare may
        // result.
        view.buttonMerge.Click();
        foreach (var slot in view.slots)
            _game.Player.Press(_game.Loop.Canvases.ToScreen(slot.buttonSelect.Rect));
        var received = _game.Get<UiCharItemReceivedInfoView>();
        _game.StepUntil(received.IsShow, "the result");
        // The worn sword was one of the three, so the hero has to wear the result in its place.
        Assert.Equal("Sword_Rare", Gear.GetEquippedBySlot("Weapon")!.Id);
        Assert.Equal((0, 1), (Gear.GetItemCountById("Sword_Normal"), Gear.GetItemCountById("Sword_Rare")));
        received.buttonClose.Click();
        _game.Wait(.3f);
        Assert.Equal(["Sword_Legendary", "Sword_Rare"], view.collectionInventoryCells.GetItems().Select(static cell => cell.Id));
        // Leaves a sword chosen when the window closes. The next opening must start with empty
        // slots nevertheless.
        Cells("Sword_Rare")[0].buttonSelect.Click();
        view.buttonClose.Click();
        Assert.True(isClosed);
        _game.StepUntil(() => !view.IsShow(), "the closed window");
        _game.Get<IUiCharacterItemMergeViewPresenter>().Open(["Weapon"], null);
        Assert.All(view.slots, static slot => Assert.True(slot.IsEmptySlot()));

        // Searches the collection on each call, because its cells change with each merge.
        UiInventoryCell[] Cells(string id) => [.. view.collectionInventoryCells.GetItems().Where(cell => cell.Id == id)];

        void ChooseAll()
        {
            foreach (var cell in Cells("Sword_Normal"))
            {
                // Checked before each click, so the button has to stay off with none, one and two
                // swords. It may come on only with the third.
                Assert.False(view.buttonMerge.IsInteractable);
                cell.buttonSelect.Click();
            }
            Assert.True(view.buttonMerge.IsInteractable);
        }
    }

    /// <summary>Only a table from outside can have such a cell, since the shipped ones are checked.</summary>
    [Fact]
    public void AnItemThatWouldBecomeAnUnknownOneIsNoBestOneAndCannotBeMerged()
    {
        Gear.AddItems(["Sword_Normal", "Sword_Normal", "Sword_Normal"]);
        // No item has this id. The sword therefore has a next stage by its data, but none that can
        // be made.
        Gear.GetItemData("Sword_Normal")!.MergeResult = "Sword_Rar";
        var errors = new List<string>();
        // Has to listen before the window opens, because the error is expected from the opening
        // on.
        _game.Loop.Log.Entries.Where(static entry => entry.Kind == LogKind.Error).Subscribe(entry => errors.Add(entry.Text));
        _game.Get<IUiCharacterItemMergeViewPresenter>().Open(["Weapon"], null);
        var view = _game.Get<UiCharacterItemMergeView>();
        // A broken entry must not look like the top of the row, so no cell may show the mark of
        // the best item.
        Assert.All(view.collectionInventoryCells.GetItems(), static cell => Assert.False(cell.maxStateRoot.IsActive));
        foreach (var cell in view.collectionInventoryCells.GetItems().Take(3))
            cell.buttonSelect.Click();
        Assert.False(view.buttonMerge.IsInteractable);
        // Several swords share the wrong entry, but it may be reported only once.
        Assert.Contains("mergeResult = Sword_Rar not found", Assert.Single(errors));
    }

    /// <summary>The focus goes from each chosen sword to the next one, and then to the button, even if the player has moved it before.</summary>
    [Theory]
    [InlineData(Key.Enter, Key.Enter, Key.Enter, Key.Enter)]
    [InlineData(Key.Right, Key.Enter, Key.Enter, Key.Enter, Key.Enter)]
    public void KeysChooseThreeSwordsAndMergeThem(params Key[] keys)
    {
        // The two added swords and the worn one are the three to merge. The result joins the
        // Sword_Rare added here, which makes two in the end.
        Gear.AddItems(["Sword_Rare", "Sword_Normal", "Sword_Normal"]);
        _game.Press(Key.Enter);
        _game.Get<IUiCharacterItemMergeViewPresenter>().Open(["Weapon"], null);
        _game.Wait(1);
        // In the first case three presses choose the swords and the fourth merges them. The second
        // case moves the focus first and needs the same four presses after that. The pause lets
        // the focus go on after each key.
        foreach (var key in keys)
        {
            _game.Press(key);
            _game.Wait(.2f);
        }
        _game.StepUntil(_game.Get<UiCharItemReceivedInfoView>().IsShow, "the result");
        Assert.Equal((0, 2), (Gear.GetItemCountById("Sword_Normal"), Gear.GetItemCountById("Sword_Rare")));
    }

    [Fact]
    public void AnItemIsDisassembledAfterThePlayerHasSeenTheRefund()
    {
        _game.Give("RegularCoins", 1000);
        // The Guid stays the same while the level changes, so the sword can be found again at the
        // end.
        string guid = Gear.GetEquippedBySlot("Weapon")!.Guid!;
        _game.Get<IUiCharacterItemInfoViewPresenter>().Open(guid);
        var info = _game.Get<UiCharacterItemInfoView>();
        long before = Coins;
        info.buttonUpgradeMaxLvl.Click();
        Assert.True(Gear.GetItemByGuid(guid)!.Level > 2);
        // Either the whole part for upgrades is hidden or its button is off. Both are right once
        // the coins don't reach for another level.
        Assert.False(info.upgradeRoot.IsActive && info.buttonUpgrade.IsInteractable);
        info.buttonDisassemble.Click();
        _game.Get<UiCharacterItemDisassembleView>().buttonDisassemble.Click();
        // The coins aren't back yet, because the refund is paid only after it has been shown.
        Assert.True(Coins < before);
        // Another reward that arrives in the meantime must not cancel the refund.
        _game.Get<IUiCharItemReceivedInfoViewPresenter>().OpenChestReward([new("Axe_Rare", 1)], null, null);
        // All the coins have come back, and the sword is at level 1 again instead of being gone.
        Assert.Equal((before, 1), (Coins, Gear.GetItemByGuid(guid)!.Level));
    }

    [Fact]
    public void ASecondPressDoesNotHideWhatAnItemPaysBack()
    {
        string guid = Gear.GetEquippedBySlot("Weapon")!.Guid!;
        // Above level 1 there is something to pay back. Setting the level directly saves the
        // purchase.
        Gear.GetItemByGuid(guid)!.Level = 2;
        _game.Get<IUiCharacterItemDisassembleViewPresenter>().Open(guid);
        _game.Wait(1);
        var place = _game.Loop.Canvases.ToScreen(_game.Get<UiCharacterItemDisassembleView>().buttonDisassemble.Rect);
        // Both presses go to the same place on the screen, not to a widget. The second one
        // therefore hits whatever lies there 0.3 seconds later, and it must not close the refund
        // unseen.
        _game.Player.Press(place);
        _game.Wait(.3f);
        _game.Player.Press(place);
        _game.Wait(1);
        Assert.Equal(1, _game.Get<UiCharItemReceivedInfoView>().collectionSlotCurrency.Count());
    }

    [Fact]
    public void AnItemWithoutStatsIsStillDescribed()
    {
        var table = _game.Get<GameConfig>().GetItemsTableData();
        table.TableData.Find(static row => row.ItemID == "Sword_Normal")!.Stats = "";
        // The row is only the raw data. It has to be applied again before the change reaches the
        // item.
        table.ApplyData();
        _game.Get<IUiCharacterItemInfoViewPresenter>().Open(Gear.GetEquippedBySlot("Weapon")!.Guid!);
        var info = _game.Get<UiCharacterItemInfoView>();
        // The number is hidden because there is none to show, but the caption must stay.
        Assert.Equal((false, true), (info.textValue.Object.IsActiveInScene, info.caption.Object.IsActiveInScene));
    }

    [Fact]
    public void TheGearWindowsCanBeUsedByKeysAlone()
    {
        _game.Building("BuildingBlacksmithUnlock").LevelUp(1);
        // The trade tent unlocks the gear.
        _game.Building("BuildingTradeTent").LevelUp(2);
        _game.StepUntil(() => _game.Get<UiInventoryButtonView>().button.IsLive, "the button");
        var itemWindow = _game.Get<UiCharacterItemInfoView>();
        _game.Get<UiCharacterUpgradeViewPresenter>().Open(EFeatureUnlockType.CharUpgrades);
        _game.Wait(.6f);
        Choose(Window.toggleStates[1].Toggle);
        Assert.Equal("Gear", Window.textCaption.Text);
        var sword = ((UiTabGearView)Window.toggleStates[1].View!).slotsEquipped[0].uiInventoryCell.buttonSelect;
        Choose(sword);
        Assert.True(itemWindow.IsShow());
        // One more press doesn't disarm the hero.
        _game.Wait(1);
        _game.Press(Key.Enter);
        Assert.NotNull(Gear.GetEquippedBySlot("Weapon"));
        // The press closes the item's window instead of taking the sword off, so the sword has to
        // be chosen once more.
        _game.StepUntil(() => !itemWindow.IsShow(), "the item's window to close");
        Choose(sword);
        // Taking the sword off needs a deliberate move to its button. The window then closes by
        // itself.
        Choose(itemWindow.buttonUnEquip);
        Assert.Null(Gear.GetEquippedBySlot("Weapon"));
        _game.StepUntil(() => !itemWindow.IsShow(), "the item's window to close");
        _game.Press(Key.Escape);
        _game.StepUntil(() => !Window.IsShow(), "the hero's window to close");
    }

    [Fact]
    public void ASkinForSeveralAdvertsIsUnlockedByThoseWatchedAnywhere()
    {
        _game.Building("BuildingHouse1").LevelUp(3);
        var skins = _game.Get<ISkinsController>();
        // The count of adverts is kept in the save and not per skin. This skin needs three, so two
        // of them show as 2/3.
        _game.Save.RwCommonAccumulatedViews = 2;
        _game.Get<UiCharacterUpgradeViewPresenter>().Open(EFeatureUnlockType.Customization);
        var clothes = Window.Object.FindAll<UiTabSkinsView>()[0];
        var cell = clothes.collectionSkinsCell.GetItems().First(static cell => cell.Id == "SkinMiller");
        cell.buttonSelect.Click();
        // Neither the button for an advert nor the one for a ticket is offered in this state.
        Assert.Equal(("2/3", false, false),
            (cell.textRwAccumulated.Text, clothes.buttonUnlockRewarded.Object.IsActive, clothes.buttonUnlockTicket.Object.IsActive));
        // Stands for a third advert watched somewhere else. The skin must be unlocked when the tab
        // opens again, without a press on its cell.
        _game.Save.RwCommonAccumulatedViews = 3;
        _game.Press(Key.Escape);
        _game.Wait(1);
        _game.Get<UiCharacterUpgradeViewPresenter>().Open(EFeatureUnlockType.Customization);
        Assert.True(skins.IsAvailable("SkinMiller"));
    }

    /// <summary>Otherwise the next press would choose what the hero has worn before.</summary>
    [Fact]
    public void FromThePriceOfClothesTheFocusGoesOnToTheButtonThatPutsThemOnAndThenToTheClothes()
    {
        _game.Building("BuildingHouse1").LevelUp(3);
        _game.Give("Gem", 400);
        _game.Wait(8);
        _game.Get<UiCharacterUpgradeViewPresenter>().Open(EFeatureUnlockType.Customization);
        _game.Wait(1);
        var clothes = Window.Object.FindAll<UiTabSkinsView>()[0];
        Choose(clothes.collectionSkinsCell.GetItems().First(static cell => cell.Id == "SkinStorm").buttonSelect);
        Choose(clothes.buttonUnlockSoft);
        var focus = _game.Loop.Canvases.Presses.Focus;
        // After the purchase the focus must already be on the button that puts the clothes on, so
        // the next Enter can use it.
        Assert.Same(clothes.buttonUseSkin, focus.Widget);
        _game.Press(Key.Enter);
        _game.Wait(.6f);
        // The cell is looked up again rather than kept from before. The focus has to return to the
        // clothes just bought.
        Assert.Same(clothes.collectionSkinsCell.GetItems().First(static cell => cell.Id == "SkinStorm").buttonSelect, focus.Widget);
    }

    /// <summary>The publisher learns what the player sees, and only then what he presses.</summary>
    [Fact]
    public void OffersForAdvertsAreReportedAsTheyAreUsed()
    {
        _game.Building("BuildingBlacksmithUnlock").LevelUp(2);
        _game.Building("BuildingHouse1").LevelUp(3);
        _game.Wait(2);
        // Without tickets, and with one advert as the price, the skin can be unlocked by a single
        // advert.
        _game.Set(("Tickets", 0));
        _game.Get<ISkinsController>().GetSkinData("SkinMiller")!.UnlockRW = 1;
        var sent = _game.RecordSignals<SignalAnalyticsCustomSend>();
        _game.Get<UiCharacterUpgradeViewPresenter>().Open(EFeatureUnlockType.CharUpgrades);
        Assert.Equal(["show", "click"], Actions("RegularCoins_ad_rewarded_upgrades_addgold"));
        _game.Press(Key.Escape);
        _game.Wait(1);
        _game.Get<UiCharacterUpgradeViewPresenter>().Open(EFeatureUnlockType.Customization);
        var clothes = Window.Object.FindAll<UiTabSkinsView>()[0];
        clothes.collectionSkinsCell.GetItems().First(static cell => cell.Id == "SkinMiller").buttonSelect.Click();
        // Choosing the cell only shows the offer, so no click may be reported yet.
        Assert.Equal(["show"], Actions("none_ad_rewarded_get_skin"));
        // An advert isn't ready at once, so the wait has a long timeout. A click before that would
        // not count as using the offer.
        _game.StepUntil(clothes.buttonUnlockRewarded.CanActivate, "an advert", timeout: 1000);
        clothes.buttonUnlockRewarded.Button.Click();
        Assert.Equal(["show", "click", "claim"], Actions("none_ad_rewarded_get_skin"));

        // Evaluated anew on each call, so it also sees what was sent since the last one, in the
        // order of sending. Equals compares the text, which `==` on a value of type object would
        // not do.
        IEnumerable<object> Actions(string place) => sent.Where(signal => signal.EventName == "custom_ctr" && place.Equals(signal.EventData!["place"]))
            .Select(static signal => signal.EventData!["action_type"]);
    }

    [Fact]
    public void ChangingTheSkinInTheBlacksmithsZoneKeepsTheOpenTab()
    {
        _game.Building("BuildingBlacksmithUnlock").LevelUp(1);
        _game.Building("BuildingHouse1").LevelUp(3);
        _game.StepUntil(_game.Get<UiAccentHandView>().IsShow, "the hand");
        // The clothes are presented after the lessons.
        _game.Wait(8);
        var zone = _game.Get<IBuildingsProvider>().GetCharacterUpgradeEntity()!.BuildingCharacterUpgrade.Data.ActivateTriggerZone;
        _game.WalkTo(zone.Transform.Position);
        _game.StepUntil(Window.IsShow, "the window");
        Window.toggleStates[3].Toggle.Click();
        // The skin changes while the hero stands in the zone that opens the window. This must not
        // count as a new entry, which would switch to another tab.
        _game.Get<ISkinsController>().ApplySkin("SkinMason");
        _game.Wait(1);
        Assert.Equal("Clothes", Window.textCaption.Text);
    }

    [Fact]
    public void AnItemShowsAllItsStatsAndItsCrossLeadsBackToTheHerosWindow()
    {
        Gear.AddItems(["Sword_Epic"]);
        // The hero's window is opened first, so that it lies under the item's window and there is
        // something to return to.
        _game.Get<UiCharacterUpgradeViewPresenter>().Open();
        _game.Wait(1);
        _game.Get<IUiCharacterItemInfoViewPresenter>().Open(Gear.GetInventoryItemsByPredicate(static item => item.Id == "Sword_Epic")[0].Guid!);
        _game.Wait(1);
        var item = _game.Get<UiCharacterItemInfoView>();
        // The stats beside the main one are above the bonuses. The epic sword's own bonus adds a fifth to its health.
        Assert.Equal("Health 30\u00A0▶\u00A035", item.collectionSpecialBonusItem.GetItems()[0].caption.Text);
        _game.Press(item.buttonClose);
        _game.Wait(1);
        Assert.Equal((false, true), (item.IsShow(), Window.IsShow()));
    }

    [Fact]
    public void TheContentsOfADestroyedObjectAreGivenAndShown()
    {
        var crate = _game.Get<GameContext>().CreateEntity();
        crate.AddGiveItemOnDestroy(new GiveItemOnDestroyValues
        {
            items = [new ItemAmount { name = "Axe_Rare", autoEquip = true }], skins = [new ItemAmount { name = "SkinFisher" }],
        });
        // Marking the entity as destroyed is what hands out its contents. They have to be attached
        // before.
        crate.IsDestroyed = true;
        var received = _game.Get<UiCharItemReceivedInfoView>();
        _game.StepUntil(received.IsShow, "the contents");
        // The axe appears among the items, while the skin takes a place among the currencies.
        Assert.Equal((1, 1), (received.collectionSlotInventoryCells.Count(), received.collectionSlotCurrency.Count()));
        // As soon as a press can close the window, the player has seen what he gets.
        _game.StepUntil(() => _game.Loop.Canvases.FocusHolder is { IsNew: false }, "the moment for a press");
        Assert.True(received.collectionSlotInventoryCells.GetItems()[0].Object.Children[0].IsActive);
        // The axe is also worn at once, because it was given with autoEquip.
        Assert.Equal(("Axe_Rare", true), (Gear.GetEquippedBySlot("Axe")!.Id, _game.Get<ISkinsController>().IsAvailable("SkinFisher")));
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Moves the focus to a widget and presses it, by keys.</summary>
    private void Choose(Widget widget)
    {
        var focus = _game.Loop.Canvases.Presses.Focus;
        // Gives up after 60 steps. The check below then fails the test, instead of Enter pressing
        // some other widget.
        for (int i = 0; i < 60 && focus.Widget != widget; i++)
            _game.Press(Key.Tab);
        Assert.Same(widget, focus.Widget);
        _game.Press(Key.Enter);
        // Gives a window that opens or closes through the press the time to do so before the next
        // step.
        _game.Wait(.6f);
    }
}

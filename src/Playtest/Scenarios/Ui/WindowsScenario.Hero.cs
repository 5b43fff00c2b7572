/*
 * Shows the windows of the player's progress in one language per call, and changes the game's
 * state where a window needs it: experience is added, swords are put into the inventory, flags and
 * texts are set. As the methods run again for other languages in the same game, they restore what
 * they borrow, or check first whether it is there. Only ReadMissions judges what it sees, by
 * adding to the shared list of faults; the others take pictures and fail only when a wait does.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Hints;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Playtest.Scenarios.Ui;

/// <summary>Windows and panels about the player's progress: goals, levels, new features, gear, the calendar and the daily goals.</summary>
internal sealed partial class WindowsScenario
{
    /// <summary>Checks that the panel has room for the texts of all goals, even if they are steps to another one.</summary>
    private void ReadMissions(string language)
    {
        // Borrows the caption of the live panel to measure the texts in their real place. The
        // words it held are kept and put back before the picture is taken.
        var panel = Services.Get<UiMissionsView>().uiMissionActiveView;
        var caption = panel.textCaption;
        string words = caption.Text;
        // Switched on during the measuring, so that each text is tried in the narrower room of a
        // step; it goes off again at the end.
        panel.rootIsMock.IsActive = true;
        foreach (var row in Services.Get<GameConfig>().GetMissionsData().MissionsDatas)
        {
            // Each mission exists only to give its caption and is disposed at the end of its
            // round. Init comes before GetCaption.
            using var mission = Services.Get<IMissionsController>().CreateMission(row)!;
            mission.Init();
            caption.Text = mission.GetCaption();
            // A text that does not fit is noted instead of thrown, so one run reports all of them.
            if (caption.Overflows)
                _faults.Add($"mission-{language}: \"{caption.Text}\" does not fit");
        }
        caption.Text = words;
        Look($"step-{language}");
        panel.rootIsMock.IsActive = false;
    }

    private void GainLevel(string language) => WithAndWithoutTicket(count =>
    {
        var experience = Services.Get<GameConfig>().GetCurrencyData("Experience");
        Services.Get<IPlayerService>().GetLevelByXp(out int needed);
        // Adds the amount that GetLevelByXp has just given for the next level, so the window opens
        // through the game's own rules. It is read anew in each round, because the level has
        // changed.
        Services.Get<ICurrencyController>().AddCurrency(new CurrencyAmount(experience, needed));
        Player.WaitUntil(Services.Get<UiLevelUpView>().IsShow, "a new level");
        Look($"level-{count}-{language}");
        // Presses no button, but waits until the window is gone, so that the next round cannot
        // take the old window for the new one.
        Player.WaitUntil(() => !Services.Get<UiLevelUpView>().IsShow(), "the window to close");
    });

    private void PresentFeatures(string language)
    {
        var (window, features, config) = (Services.Get<UiNewFeatureViewPresenter>(), Services.Get<IFeatureUnlockController>(), Services.Get<GameConfig>());
        var target = Services.Get<UiSettingsOpenView>().buttonSettings.Rect;
        // Counts the icons that have arrived; each window's callback adds one.
        int seen = 0;
        // The filter looks up every value of the enum and takes the result as present, so a new
        // feature type without an entry would stop the scenario here.
        foreach (var feature in Enum.GetValues<EFeatureUnlockType>().Where(feature => features.GetFeatureUnlock(feature)!.ShowTutorialUI))
        {
            window.Open(target, config.GetIcon(features.GetFeatureUnlock(feature)!.UnlockIcon), features.GetFeatureLocalizeKey(feature),
                showFlyAnimation: true, () => seen++);
            Player.WaitUntil(window.View.IsShow, "what is new");
            Look($"{feature}-{language}");
            // Read before the press, so that an early callback is not missed: for the third
            // feature it is 2, and the wait ends when seen reaches 3.
            int before = seen;
            Player.Press(window.View.buttonClose.Object);
            Player.WaitUntil(() => seen > before, "its icon to arrive");
        }
    }

    /// <summary>Shows hints, the hand, the keys, and arrows to near and distant buildings.</summary>
    private void Guide(BuildingView house, string language)
    {
        var (hints, arrows, hand) = (Services.Get<UiHintsViewPresenter>(), Services.Get<ITargetIndicatorsController>(),
            Services.Get<IUiAccentHandViewPresenter>());
        Services.Get<IUiJoystickTutorialViewPresenter>().ActivateScreenHelp(null);
        foreach (string id in (string[])["BuildingGateNorth", "BuildingPier"])
            arrows.CreateIndicatorCommon(Services.Get<IBuildingsProvider>().GetBuildingViewById(id)!.Object);
        // The house is the near target; the two buildings before it are the distant ones.
        arrows.CreateIndicator(house.Object, 0);
        hand.Open(Services.Get<UiInventoryButtonView>().button.Rect, null);
        Look($"guide-{language}");
        var words = Services.Get<ILocalizationProvider>();
        // The texts are always those of the hire post, whichever house is passed in, so the
        // pictures can be compared between languages.
        hints.ShowUpgradeBuilding(words.Get("building_caption_BuildingHirePost"), words.Get("building_description_BuildingHirePost"));
        Look($"built-{language}");
        hints.ShowSimpleHint(words.Get("hint_chop"));
        Look($"hint-{language}");
        hand.Close();
        hints.HideAll();
        // No arrow is kept in a variable, so they are found through the scene. This removes any
        // other arrows there as well.
        foreach (var arrow in Player.Loop.Scene.FindAll<TargetIndicatorBase>())
            arrow.Object.Destroy();
    }

    /// <summary>Shows the hero's window with all its tabs, and the windows that it opens.</summary>
    private void OpenGear(string language)
    {
        var (window, inventory) = (Services.Get<UiCharacterUpgradeViewPresenter>(), Services.Get<IInventoryItemsProvider>());
        // Only the first language adds the items; later ones find the legendary sword and skip
        // this, so the bag does not grow with each language.
        if (inventory.GetItemCountById("Sword_Legendary") == 0)
            inventory.AddItems(["Sword_Legendary", "Sword_Epic", "Sword_Rare", "FishingRod_Legendary", "Scissors_Epic"]);
        // Relies on a weapon being equipped. Its level is set to 3 in every round, so that its
        // window looks the same in each language.
        var sword = inventory.GetEquippedBySlot("Weapon")!;
        sword.Level = 3;
        // Both highlights are held by using declarations, so they last until the method ends and
        // not just for the next picture.
        using var lessonHighlight = Services.Get<IUiIndicatorService>().Active($"{EUpgradeSequenceType.ObjectsDamageItemTypeAxe}");
        using var buttonHighlight = Services.Get<IUiIndicatorService>().Active("CharacterUpgrade");
        Look($"way-to-lesson-{language}");
        window.Open();
        Player.Wait(.6f);
        foreach (var (i, tab) in window.View.toggleStates.Index())
        {
            Player.Press(tab.Object);
            Look($"hero-{i}-{language}");
        }
        // The skin with the longest explanation.
        Player.Press(window.View.toggleStates[3].Object);
        Player.Press(window.View.Object.FindAll<UiSkinCellView>().First(static cell => cell.Id == "SkinMiller").Object);
        Look($"clothes-{language}");
        // Windows are opened by the guid of one item, while the picture is named after its id. The
        // equipped sword comes first, then the first legendary one in the inventory.
        foreach (string guid in (string[])[sword.Guid!, inventory.GetInventoryItemsByPredicate(static item => item.Id == "Sword_Legendary")[0].Guid!])
        {
            Services.Get<IUiCharacterItemInfoViewPresenter>().Open(guid);
            Look($"item-{inventory.GetItemByGuid(guid)!.Id}-{language}");
            Player.Press(Services.Get<UiCharacterItemInfoView>().buttonClose.Object);
        }
        Services.Get<IUiCharacterItemDisassembleViewPresenter>().Open(sword.Guid!);
        Look($"apart-{language}");
        // Leaves by the close button without taking the sword apart, since the next language needs
        // an equipped weapon again.
        Player.Press(Services.Get<UiCharacterItemDisassembleView>().buttonClose.Object);
        Services.Get<IUiCharItemReceivedInfoViewPresenter>()
            .OpenChestReward([new("Axe_Epic", 1), new("Sword_Rare", 2)], [new(Services.Get<GameConfig>().GetCurrencyData("Gem"), 5)], null);
        Player.Wait(1.5f);
        Look($"received-{language}");
        Player.Press(Services.Get<UiCharItemReceivedInfoView>().buttonClose.Object);
        var merge = Services.Get<UiCharacterItemMergeView>();
        Services.Get<IUiCharacterItemMergeViewPresenter>().Open(["Weapon"], null);
        Look($"merge-{language}");
        // The merge window lies over the hero's window, so it is closed first.
        Close(merge, merge.buttonClose);
        Close(window.View);
    }

    /// <summary>Shows the calendar with the contents of a chest, and the daily goals.</summary>
    private void SeeTheDay(string language)
    {
        // Both tabs belong to one window: toggle 0 is the calendar and toggle 1 the daily goals.
        // Each picture needs the tab to be chosen before one of its chests is pressed.
        var window = Services.Get<UiDailyActivityView>();
        Services.Get<IUiDailyActivityViewPresenter>().Open();
        Player.Wait(.5f);
        Player.Press(window.toggleGroup[0].Object);
        Player.Press(window.uiTabDailyRewardView.collectionDailyRewardChests.GetItems()[0].Object);
        Look($"gifts-{language}");
        Player.Press(window.toggleGroup[1].Object);
        // Presses the third chest, so the list of goals must hold at least three.
        Player.Press(window.uiTabDailyMissionView.collectionDailyRewardChests.GetItems()[2].Object);
        Look($"goals-{language}");
        Close(window);
    }
}

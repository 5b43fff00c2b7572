/*
 * Plays through the debug console in one long session that starts from a prepared stage. Play
 * first writes a copy of the save, then lets one method after another change the game through its
 * own panel, and finally loads the copy and compares the stones. Open brings a panel to the front
 * and the small helpers press, type and choose in it. The methods share the state of the running
 * game and mostly expect the console to be open already, so their order matters. ChangeSettings
 * also travels to an island and back.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Devices;
using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Debug;
using Keepshore.Game.Debug.Panels;
using Keepshore.Game.Debug.Saves;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;

namespace Keepshore.Playtest.Scenarios.Shell;

/// <summary>Uses every panel of the debug console, and restores a copy of the save at the end.</summary>
internal sealed class DebugScenario() : Scenario(PreparedGame.SecondChapter, isDebug: true)
{
    /// <summary>
    /// LoadCopy finds the copy by typing part of this name in another case, so it must go on
    /// containing "chapter".
    /// </summary>
    private const string Copy = "second chapter";

    /// <summary>
    /// Hides System.Console inside this class, so text cannot be written with Console.WriteLine
    /// here. It is looked up at each use and not kept over a change of scene.
    /// </summary>
    private UiDebugConsoleView Console => Services.Get<UiDebugConsoleView>();
    private long Stone => Services.Get<ICurrencyController>().GetAmount("Stone");

    protected override void Play()
    {
        Arrive(SceneNames.Home);
        OpenConsole();
        // The copy must be written before anything changes, and the stones counted before
        // ChangeResources asks for 500 more. Otherwise the comparison at the end could not tell
        // the restored save from the changed one.
        KeepCopy();
        long before = Stone;
        ChangeResources();
        ChangeMission();
        ChangeItems();
        GiveBuff();
        SeeAdverts();
        Buy();
        MakeOffers();
        UseInfoPanel();
        UseLevelPanel();
        ChangeSettings();
        LoadCopy();
        Check(Stone == before, "The copy has not restored the save");
        WaitForClearView();
        Shot("taken-back");
    }

    private void WaitForClearView() => Player.WaitWhile(() => Services.Get<UiLoadingClouds>().Object.IsActive, "the clouds");

    /// <summary>
    /// The same key also closes the console, so call this only while it is closed. The assertion
    /// fails at once if the tabs have not appeared.
    /// </summary>
    private void OpenConsole()
    {
        WaitForClearView();
        Player.HoldKeys(.1f, Key.Backquote);
        Player.AssertObjectActive("[DebugConsole] Toggle - Resources");
    }

    /// <summary>
    /// Finds the tab by the type of its view, presses it and waits until that view is shown. The
    /// console must be open and have a tab for T; without one, the press ends in a
    /// NullReferenceException.
    /// </summary>
    private T Open<T>() where T : UiDebugPanel
    {
        var tab = Console.toggleGroup.FindAll<ToggleState>().Find(static tab => tab.View is T)!;
        Player.Press(tab.Object);
        Player.WaitUntil(() => tab.View!.IsShow(), tab.Object.Name);
        return (T)tab.View!;
    }

    /// <summary>
    /// Replaces the content of a field: the press selects it, Backspace is repeated until nothing
    /// is left, and Enter ends the input. The last check catches characters that the field has
    /// refused or changed.
    /// </summary>
    private void Type(Field field, string text)
    {
        Player.Press(field.Object);
        while (field.Text.Length > 0)
            Player.HoldKeys(.02f, Key.Backspace);
        Player.Loop.Input.Frame.Type(text);
        Player.HoldKeys(.02f, Key.Enter);
        Check(field.Text == text, $"The field contains {field.Text}");
    }

    /// <summary>
    /// The caption must equal the name exactly; First throws if no row has it.
    /// </summary>
    private void Press(UiDebugList list, string name) => Player.Press(list.GetItems().First(item => item.caption.Text == name).Object);

    /// <summary>
    /// The options are found by object name, so "7" becomes "[DebugConsole] Button - 7". The value
    /// is read back through its index, to prove that the press has reached the dropdown.
    /// </summary>
    private void Choose(Dropdown dropdown, string option)
    {
        Player.Press(dropdown.Object);
        Shot($"choose-{option}");
        Player.Press(dropdown.Object.FindNamed($"[DebugConsole] Button - {option}")!);
        Check(dropdown.Options[dropdown.Value] == option, $"{option} cannot be chosen");
    }

    /// <summary>
    /// A missing notice makes the comparison false, so the script fails with the expected text and
    /// not with a null reference. The case of the text matters.
    /// </summary>
    private void CloseNotice(string text)
    {
        var notice = Player.Loop.Scene.Find<UiNotificationOk>();
        Check(notice?.textDescription.Text.Contains(text, StringComparison.Ordinal) == true, $"Missing message: {text}");
        Player.Wait(.6f);
        Player.Press(notice!.buttonOk.Object);
    }

    private void KeepCopy()
    {
        var saves = Open<UiDebugSavesView>();
        Player.Press(saves.buttonExport.Object);
        // The slash must be refused and the view stay open, because the second attempt types into
        // the same field.
        Type(saves.exportView.inputField, "no/name");
        Player.Press(saves.exportView.buttonExport.Object);
        Check(saves.exportView.IsShow(), "A copy with such a name was written");
        Type(saves.exportView.inputField, Copy);
        Shot("saves-keep");
        Player.Press(saves.exportView.buttonExport.Object);
        CloseNotice("successful");
    }

    private void ChangeResources()
    {
        var panel = Open<UiDebugResourcesView>();
        Player.Press(panel.currency.buttonChoose.Object);
        Shot("resources");
        Press(panel.currency.list, "Stone");
        Type(panel.inputField, "500");
        Player.Press(panel.buttonAdd.Object);
        Player.Press(panel.buttonBuildAllBuildings.Object);
        Shot("resources-built");
    }

    /// <summary>
    /// Apart from the typed number nothing is checked here, so a wrong mission shows only in the
    /// picture.
    /// </summary>
    private void ChangeMission()
    {
        var panel = Open<UiDebugMissionView>();
        Player.Press(panel.toggleMissionName.Object);
        Type(panel.inputFieldIndex, "30");
        Player.Press(panel.buttonSetIndex.Object);
        Shot("missions");
    }

    private void ChangeItems()
    {
        var panel = Open<UiDebugItemsSelectView>();
        Player.Press(panel.item.buttonChoose.Object);
        Shot("items");
        Press(panel.item.list, "Axe_Epic");
        Player.Press(panel.buttonAdd.Object);
        // Exactly one is expected after a single press, so a higher count fails too.
        Check(panel.item.textAmount.Text == "1", "There is no axe");
    }

    private void GiveBuff()
    {
        // The caption of the row has to match the name of the enum member. Success is read from
        // the service, not from the panel.
        Press(Open<UiBuffDebugView>().content, nameof(EBuffType.IncreaseObjectDamage));
        Player.WaitUntil(() => Services.Get<IBuffService>().HasEffect(EBuffType.IncreaseObjectDamage), "the buff");
        Shot("buffs");
    }

    private void SeeAdverts()
    {
        var panel = Open<UiDebugAdView>();
        Player.Press(panel.adsIndicatorToggle.Object);
        Player.Press(panel.buttonShowInterstitial.Object);
        Player.Wait(.5f);
        Shot("adverts");
        Player.Press(panel.buttonShowRewarded.Object);
        // A fixed wait, which has to outlast the rewarded advert before the tab is opened again.
        Player.Wait(5);
        Open<UiDebugAdView>();
        Check(!panel.toggleIsRewardedAvailable.IsOn, "A rewarded advert can be watched twice");
    }

    private void Buy()
    {
        var panel = Open<UiDebugPurchaseView>();
        Choose(panel.dropdownSelectItem, "pack_gem_small");
        Player.Press(panel.buttonPurchase.Object);
        Player.Wait(.6f);
        Shot("purchases-store");
        Player.Press(Services.Get<UiTestStoreView>().buttonBuy.Object);
        Player.WaitUntil(() => panel.toggleHasAcquired.IsOn, "the record of the purchase");
        Shot("purchases");
    }

    private void MakeOffers()
    {
        var panel = Open<UiOffersDebugView>();
        Press(panel.buttons, "offer_harvest");
        Player.WaitUntil(() => Services.Get<OfferContext>().GetOffers().Count > 0, "the offer");
        Shot("offers");
        Player.Press(panel.skipTimer.Object);
        Player.Press(panel.clearPurchased.Object);
        Player.Press(panel.destroyAllOffersBtn.Object);
        // Waiting for an empty list ensures that the offer has ended before the next panel is
        // used.
        Player.WaitUntil(() => Services.Get<OfferContext>().GetOffers().Count == 0, "the end of the offer");
    }

    /// <summary>
    /// Only presses: a failure shows when a button cannot be pressed or when an exception is in the
    /// log at the end.
    /// </summary>
    private void UseInfoPanel()
    {
        var panel = Open<UiDebugInfoView>();
        Player.Press(panel.printBuildingsBtn.Object);
        Player.Press(panel.clearOrdersBtn.Object);
        Player.Press(panel.clearOrdersAndPushQueuedBtn.Object);
        Player.Press(panel.exportTablesBtn.Object);
        Player.Press(panel.importBuildingsBtn.Object);
        Player.Press(panel.nextOrderBtn.Object);
        Shot("info");
    }

    /// <summary>Presses everything that helps the author of a level. At home the castle shows itself, and on an island a building disappears.</summary>
    private void UseLevelPanel()
    {
        var panel = Open<UiDebugLevelView>();
        foreach (var button in (Button[])[panel.buttonPrepareGuid, panel.buttonFindDouble, panel.buttonShowBuildCount, panel.buttonShowWeapons,
            panel.buttonBuildNavMesh, panel.buttonReapplyHero])
            Player.Press(button.Object);
        Player.Press(panel.toggleReach.Object);
        Shot($"level-{Scenes.GetLastLevelName}");
        if (Scenes.IsTravelLevel)
        {
            // Counted before the press, as exactly one building must go: from 12, only 11 ends the
            // wait.
            int before = Services.Get<IBuildingsProvider>().GetAllBuildings().Count;
            Player.Press(panel.buttonDestroyNearest.Object);
            Player.WaitUntil(() => Services.Get<IBuildingsProvider>().GetAllBuildings().Count == before - 1, "the end of a building");
        }
        else
        {
            Player.Press(panel.buttonShowUpgradeFx.Object);
            WaitForView();
        }
        // The second press undoes the first, so the toggle is left as it was found.
        Player.Press(panel.toggleReach.Object);
    }

    /// <summary>Changes settings, checks that they last on an island, wins there, and resets the gear.</summary>
    private void ChangeSettings()
    {
        var panel = Open<UiDebugSettingsView>();
        // Each press flips a toggle, so the seven that are asserted to be off below must have been
        // on before.
        foreach (var toggle in (Toggle[])[panel.toggleFps, panel.toggleBanner, panel.toggleLogsEnable, panel.toggleShadows, panel.toggleFakeShadows,
            panel.toggleOutline, panel.toggleAiEnable,
            panel.toggleAnimatorsEnable, panel.toggleStackResourcesEnable, panel.toggleWorldCanvases])
            Player.Press(toggle.Object);
        foreach (var button in (Button[])[panel.buttonSkipDailyRewardDay, panel.buttonResetTimerDailyRewardDay, panel.buttonResetDailyMissions,
            panel.buttonResetDailyRewards,
            panel.buttonResetShopChestsTimers, panel.buttonResetRwViewsCount, panel.buttonResetSkins, panel.logExceptionBtn])
            Player.Press(button.Object);
        Player.Press(panel.sliderTimeScale.Object);
        Player.Wait(1.2f);
        foreach (string part in (string[])["Shadows", "Soft shadows", "Outlines", "People", "Motion", "Piles", "Signs"])
            Player.AssertToggle($"[DebugConsole] Toggle - {part}", val: false);
        // The press must have set 2.5. On the island the scale is compared with 2, so 2.5 passes
        // and a return to 1 would fail.
        Player.AssertSlider("Slider", 2.5f);
        Player.AssertLabel("Line/Text", "Speed 2.5");
        Shot("settings");
        Choose(panel.dropdownSelectLevel, "island_reedbank");
        Player.Press(panel.buttonLoadLevel.Object);
        Arrive("island_reedbank");
        Check(!Player.Loop.Quality.HasShadows && Player.Loop.Clock.Scale > 2, "The chosen settings are lost on an island");
        OpenConsole();
        UseLevelPanel();
        var resources = Open<UiDebugResourcesView>();
        Player.Press(resources.buttonBallistaResetLevel.Object);
        Shot("island");
        Player.Press(resources.buttonWinNow.Object);
        // The hero captures the island only when no window is open.
        Player.HoldKeys(.1f, Key.Backquote);
        Player.WaitUntil(Services.Get<UiVictoryView>().IsShow, "the victory");
        Shot("victory");
        OpenConsole();
        // The console was closed for the victory, so the tab has to be shown again before its
        // button can be pressed.
        panel = Open<UiDebugSettingsView>();
        Player.Press(panel.buttonResetItems.Object);
        Arrive(SceneNames.Home);
        var gear = Services.Get<IInventoryItemsProvider>();
        // Equal counts mean that no spare gear is left. The axe from ChangeItems, if not worn,
        // would make the first count larger.
        Check(gear.GetAvailableItems().Count == gear.GetEquippedItems().Count, "More than the first gear is left");
    }

    private void LoadCopy()
    {
        OpenConsole();
        var panel = Open<UiDebugSavesView>();
        Player.Press(panel.buttonImport.Object);
        Type(panel.importView.textFilterInput, "CHAPTER");
        Choose(panel.importView.levelDropdown, "7");
        Player.Wait(1);
        Shot("saves-take");
        // Single also checks the filter: it throws unless exactly one copy matches, whatever the
        // case of its letters.
        Player.Press(panel.importView.collectionDebugSaveItems.GetItems().Single().Object);
        // The hero is already at home, so Arrive alone could be satisfied by the old game. The
        // panel must be gone first.
        Player.WaitUntil(() => panel.IsGone, "the end of this game");
        Arrive(SceneNames.Home);
    }
}

/*
 * Goes through the windows once per language and ends in a single failure that lists the texts
 * that don't fit. Play raises the buildings first and waits until their presentations are over,
 * then changes the language and calls one method after the other. These methods share the running
 * game, so each has to leave its window before the next begins. Look is their common step: it
 * waits, takes a picture and adds what it finds to _faults. That list is read only after the last
 * window, when the first language is set again.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Game.Buildings;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Services;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Shell.Settings;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;
using Keepshore.Playtest.Harness;

namespace Keepshore.Playtest.Scenarios.Ui;

/// <summary>Opens and closes the windows of the game in each language, and checks that their texts fit.</summary>
internal sealed partial class WindowsScenario : Scenario
{
    /// <summary>
    /// Collects faults instead of throwing at the first, so that one run names those of all
    /// languages.
    /// </summary>
    private readonly List<string> _faults = [];

    protected override void Play()
    {
        Arrive(SceneNames.Home);
        // The button that offers help with the goal would slide over the edge of the screen in some pictures.
        Services.Get<GameConfig>().GetAdConfigData().RwUiOfferRequiredBuilding = "";
        var localization = Services.Get<ILocalizationProvider>();
        var house = Services.Get<IBuildingsProvider>().GetBuildingViewById("BuildingHouse1")!;
        var barracks = Services.Get<IBuildingsProvider>().GetBuildingViewById("BuildingSquad1")!;
        var heavies = Services.Get<IBuildingsProvider>().GetBuildingViewById("BuildingSquad3")!;
        // Done once, before the loop, as the upgrade windows of these three buildings are opened
        // in each language. BuildingHouse1 comes again in the list below, with 3.
        house.LevelUp(1);
        barracks.LevelUp(2);
        heavies.LevelUp(5);
        // Presents the new features now, so that they don't interrupt another window.
        foreach (var (id, level) in ((string, int)[])[("BuildingBlacksmithUnlock", 2), ("BuildingTradeTent", 2), ("BuildingHouse1", 3), ("Castle", 2),
            ("BuildingCart", 1), ("BuildingMilitia", 1)])
            Raise(id, level);
        // Gives the presentations that were set off by the new levels time to run before the first
        // picture.
        Player.Wait(30);
        WaitForView();
        string first = localization.GetCurrentLanguage();
        foreach (string language in localization.GetAvailableLanguages)
        {
            // Has to come first in the loop, since the pictures and checks after it are named for
            // this language.
            localization.ChangeLanguage(language);
            Look($"hud-{language}");
            ReadMissions(language);
            OpenSettings(language);
            OpenUpgrade(Services.Get<IUiButtonsUpgradeViewPresenter>(), house, $"upgrade-{language}");
            OpenUpgrade(Services.Get<IUiBarracksUpgradeViewPresenter>(), barracks, $"barracks-{language}");
            // Uses the same presenter as the barracks above but another building, so its pictures
            // need a name of their own.
            OpenUpgrade(Services.Get<IUiBarracksUpgradeViewPresenter>(), heavies, $"halberds-{language}");
            OpenTown(language);
            OpenDrill(language);
            OpenRecipes(language);
            OpenPage(house, language);
            AskForRating(language);
            GainLevel(language);
            SpeedUp(language);
            Guide(house, language);
            PresentFeatures(language);
            ReadOrders(language);
            Trade(language);
            ReadMap(language);
            Aim(language);
            OpenGear(language);
            OfferGifts(language);
            SellOffers(language);
            SeeTheDay(language);
            VisitTheShop(language);
            Services.Get<SupportPage>().Open();
            Look($"help-{language}");
            // The button is looked up by a function, which gives null as long as the notification
            // is not in the scene.
            Player.Press(() => Player.Loop.Scene.Find<UiNotificationOk>()?.buttonOk.Object, "the help");
        }
        OpenBattleWindows(localization);
        // Stands before the throw, so that the language is put back even when faults were found.
        localization.ChangeLanguage(first);
        // Read after all windows were shown, since letters may be missing in any of them. Null and
        // an empty text both mean that none is.
        if (Player.Loop.Canvases.Ruler.MissingLetters is { Length: > 0 } missing)
            _faults.Add($"No font has these letters: {missing}");
        // The same line can be recorded twice, for example when two keys in OpenPage lead to the
        // same description; Distinct leaves one.
        if (_faults.Count > 0)
            throw new ScriptException(string.Join("\n", _faults.Distinct()));
    }

    /// <summary>
    /// The list of languages belongs to the settings view, so it is cancelled first and the
    /// settings are closed after it.
    /// </summary>
    private void OpenSettings(string language)
    {
        var view = Services.Get<UiSettingsView>();
        Player.Press(Services.Get<UiSettingsOpenView>().buttonSettings.Object);
        Player.WaitUntil(view.IsShow, "the settings");
        Look($"settings-{language}");
        Player.Press(view.buttonSelectLanguage.Object);
        Player.WaitUntil(view.uiLangSelectView.IsShow, "the languages");
        Look($"languages-{language}");
        Player.Press(view.uiLangSelectView.buttonCancel.Object);
        Close(view);
    }

    /// <summary>
    /// Only ever raises: a building at or above the level stays as it is, so the call can be
    /// repeated in each language. The id must exist, as a missing building fails at the next line.
    /// Returns the building for callers that open a window with its entity.
    /// </summary>
    private BuildingView Raise(string id, int level)
    {
        var building = Services.Get<IBuildingsProvider>().GetBuildingViewById(id)!;
        if (building.Level < level)
            building.LevelUp(level);
        return building;
    }

    /// <param name="see">Called with the player's number of tickets: first one, then none, so that an advert is needed.</param>
    private void WithAndWithoutTicket(Action<long> see)
    {
        var purse = Services.Get<ICurrencyController>();
        // Remembered because the loop overwrites the number with 1 and then 0; the last line puts
        // it back.
        long tickets = purse.GetAmount("Tickets");
        foreach (long count in (long[])[1, 0])
        {
            purse.SetCurrency(new CurrencyAmount(purse.GetTicketCurrencyData(), count));
            see(count);
        }
        purse.SetCurrency(new CurrencyAmount(purse.GetTicketCurrencyData(), tickets));
    }

    /// <summary>Takes a picture after the window's animation, and records texts that don't fit or are outside the screen.</summary>
    private void Look(string name)
    {
        // Without this wait, a window that is still sliding in would have texts outside the
        // screen.
        Player.Wait(.7f);
        Shot(name);
        var screen = new Area(default, Player.Loop.Screen.Size);
        foreach (var label in Player.Loop.Scene.FindAll<Label>())
        {
            // Leaves out labels in the world or without a root, empty ones, and those below a
            // mask, which may cut them off on purpose, as in a list that scrolls.
            if (label.Rect.Root is not { IsInWorld: false } || label.Text.Length == 0 || label.Object.FindAbove<Mask>() is not null)
                continue;
            var area = Player.Loop.Canvases.AreaOf(label.Rect);
            // Gives at most one fault per label, and overflowing comes first. For the position,
            // two opposite corners are enough: on a screen 1280 wide, a label from 1200 to 1300
            // has its Min inside but its Max outside, and is reported.
            if (label.Overflows)
                _faults.Add($"{name}: \"{label.Text}\" does not fit");
            else if (!screen.Contains(area.Min) || !screen.Contains(area.Max))
                _faults.Add($"{name}: \"{label.Text}\" is outside the screen");
        }
    }
}

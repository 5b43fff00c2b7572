/*
 * Brings up the windows of the game in each available language, takes a picture of each and
 * collects labels whose words don't fit or leave the screen. Play first raises buildings so that
 * the windows have something to show, then runs one helper after another for each language, and
 * last sails to an island for the windows of a battle. The helpers share the running game, so each
 * closes what it opened and puts back the tickets it changed. Most pictures pass through Look,
 * which adds to the shared list of faults; Play throws them together at the end.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Scripts;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Presentations;
using Keepshore.Game.Buildings.Upgrades;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Exchange;
using Keepshore.Game.Economy.Orders;
using Keepshore.Game.Economy.Production;
using Keepshore.Game.Ecs;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Tracks;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Monetization;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Monetization.Rewarded;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Progression;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Shell;
using Keepshore.Game.Shell.Composition;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Shell.Utilities;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Ui.Settings;

namespace Keepshore.Scenarios;

/// <summary>Opens and closes each window in each language and looks whether all words fit.</summary>
internal sealed class WindowsScenario(Options options) : Scenario(options)
{
    /// <summary>
    /// Faults are gathered instead of thrown, so that one run reports the bad labels of all
    /// languages. Look, ReadMissions and OpenPage add to it, and the end of Play reads it.
    /// </summary>
    private readonly List<string> _faults = [];

    public override void Play()
    {
        Arrive(SceneNames.Home);
        var localization = Services.Get<ILocalizationProvider>();
        var house = Services.Get<IBuildingsProvider>().GetBuildingViewById("BuildingHouse1")!;
        var barracks = Services.Get<IBuildingsProvider>().GetBuildingViewById("BuildingSquad1")!;
        house.LevelUp(1);
        // The next one waits for the castle.
        barracks.LevelUp(2);
        // What they open is presented now, and not in the middle of something else.
        foreach (var (id, level) in ((string, int)[])[("BuildingBlacksmithUnlock", 2), ("BuildingTradeTent", 2), ("BuildingHouse1", 3), ("Castle", 2), ("BuildingClerk", 1)])
            Raise(id, level);
        // The fixed wait comes first so that an idle moment of the camera between two
        // presentations, early on, is not taken for the end of them all.
        Player.Wait(30);
        Player.Until(() => Player.Loop.Director.IsIdle, "the view to come home");
        // Kept to be set again after the last window, because the loops leave the game in the last
        // language of the list.
        string first = localization.GetCurrentLanguage();
        foreach (string language in localization.GetAvailableLanguages)
        {
            // The language has to change before any helper runs: the helpers use their parameter
            // only to name pictures and faults and show whatever language is current.
            localization.ChangeLanguage(language);
            Look($"hud-{language}");
            ReadMissions(language);
            OpenSettings(language);
            OpenUpgrade(Services.Get<IUiButtonsUpgradeViewPresenter>(), house, $"upgrade-{language}");
            OpenUpgrade(Services.Get<IUiBarracksUpgradeViewPresenter>(), barracks, $"barracks-{language}");
            OpenRecipes(language);
            OpenPage(house, language);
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
            // The button is looked up by a function, since the notification is found in the scene
            // only once it is there; until then the lookup gives null.
            Player.Tap(() => Player.Loop.Scene.Find<UiNotificationOk>()?.buttonOk.Object, "the help");
        }
        // This leaves the home scene, so it has to come after the loop, whose helpers use the
        // house, the barracks and other things at home.
        EndBattles(localization);
        localization.ChangeLanguage(first);
        // Two labels with the same words in one picture give the same line, which is reported
        // once. The language is part of the name, so the same label failing in two languages stays
        // two lines.
        if (_faults.Count > 0)
            throw new ScriptException(string.Join("\n", _faults.Distinct()));
    }

    /// <summary>Windows that are only opened abroad.</summary>
    private void EndBattles(ILocalizationProvider localization)
    {
        Scenes.LoadTravelLevel(0);
        Player.Until(() => Scenes.IsTravelLevel, "an island");
        // Arrive needs the exact name of the scene, which is known only once the island is
        // current.
        Arrive(Scenes.GetLastLevelName);
        foreach (string language in localization.GetAvailableLanguages)
        {
            localization.ChangeLanguage(language);
            Look($"battle-{language}");
            foreach (bool isTravel in (bool[])[false, true])
            {
                // Opened twice without hiding in between: the second call only changes the window
                // to its form for travelling. One Hide after the loop is enough for both.
                Services.Get<UiBattleActivateViewPresenter>().Open(Player.Loop.Scene.Find<StartBattleTriggerZone>()!, isTravel);
                Look($"battle-{(isTravel ? "sail" : "start")}-{language}");
            }
            Services.Get<UiBattleActivateViewPresenter>().Hide();
            Services.Get<UiVictoryViewPresenter>().Open();
            // Together with the pause in Look, 2.7 seconds pass before the picture, which gives
            // the window time to finish its entrance.
            Player.Wait(2);
            Look($"victory-{language}");
            Services.Get<UiVictoryViewPresenter>().Hide();
            Services.Get<UiDefeatViewPresenter>().Open();
            Player.Wait(2);
            Look($"defeat-{language}");
            Services.Get<UiDefeatViewPresenter>().Hide();
            // Comes after both end windows are hidden, so the next language starts from the same
            // screen as this one.
            Services.Get<IWindowsController>().RestoreHidden();
        }
    }

    /// <summary>One panel has to hold the words of the whole story.</summary>
    private void ReadMissions(string language)
    {
        // The label on the screen itself does the measuring, so its real width and font count. Its
        // words are kept and put back after the loop, or the panel would show the last mission of
        // the table.
        var caption = Services.Get<UiMissionsView>().uiMissionActiveView.textCaption;
        string words = caption.Text;
        foreach (var row in Services.Get<GameConfig>().GetMissionsData().MissionsDatas)
        {
            // A mission is made just to ask for its caption, which is read after Init, and is
            // disposed at the end of each turn so that none stays active beside the real one.
            using var mission = Services.Get<IMissionsController>().CreateMission(row)!;
            mission.Init();
            caption.Text = mission.GetCaption();
            if (caption.Overflows)
                _faults.Add($"mission-{language}: \"{caption.Text}\" does not fit");
        }
        caption.Text = words;
    }

    /// <summary>
    /// Goes the way of a player, by buttons alone. The list of languages lies over the settings, so
    /// it is cancelled first; the language itself is not changed here.
    /// </summary>
    private void OpenSettings(string language)
    {
        var view = Services.Get<UiSettingsView>();
        Player.Tap(Services.Get<UiSettingsOpenView>().buttonSettings.Object);
        Player.Until(view.IsShow, "the settings");
        Look($"settings-{language}");
        Player.Tap(view.buttonSelectLanguage.Object);
        Player.Until(view.uiLangSelectView.IsShow, "the languages");
        Look($"languages-{language}");
        Player.Tap(view.uiLangSelectView.buttonCancel.Object);
        Player.Tap(view.buttonClose.Object);
        Player.Until(() => !view.IsShow(), "the settings to close");
    }

    /// <summary>
    /// Serves the house and the barracks alike through their common interface. The caller puts the
    /// language into the name. Close is not awaited; the pause at the start of the next Look covers
    /// it.
    /// </summary>
    private void OpenUpgrade(IUpgradeWindow window, BuildingView building, string name)
    {
        window.Open(building.Entity, hasUpgradeBeforeOpen: true);
        Look(name);
        window.Close();
    }

    /// <summary>A picture of one page; the words of all others have to fit too.</summary>
    private void OpenPage(BuildingView house, string language)
    {
        var (view, config, localization) = (Services.Get<UiBuildingAccentView>(), Services.Get<GameConfig>(), Services.Get<ILocalizationProvider>());
        // Asks the building to show its page, so the wait below is for a window that this method
        // doesn't open itself.
        house.Entity.BuildingInfo.Data.ShowInfo(null);
        Player.Until(view.IsShow, "the page");
        // With the 0.7 seconds in Look the picture is taken after 1.9 seconds, just before the 2
        // seconds that Arrive gives to the reader that closes pages.
        Player.Wait(1.2f);
        Look($"page-{language}");
        string words = view.textCaptionUpgradeTitle.Text;
        // Collects a key for each building, such as building_description_Castle for the id Castle,
        // and then the keys that rows of the table set in its place. Rows without one have an
        // empty text there, which the last filter drops.
        foreach (string key in config.BuildingData.Keys.Select(static id => $"building_description_{id}").Concat(config.GetBuildingsTableData().BuildingTable.Select(static row => row.OverrideDescription)).Where(static key => key.Length > 0))
        {
            view.textCaptionUpgradeTitle.Text = localization.Get(key);
            if (view.textCaptionUpgradeTitle.Overflows)
                _faults.Add($"page-{language}: \"{view.textCaptionUpgradeTitle.Text}\" does not fit");
        }
        view.textCaptionUpgradeTitle.Text = words;
        // Nothing is tapped here: pages are closed automatically since Arrive, and this only waits
        // for it.
        Player.Until(() => !view.IsShow(), "the page to close");
        Services.Get<UiRateUsPresenter>().Show();
        Look($"rate-{language}");
        Player.Tap(Services.Get<UiRateUsView>().laterBtn.Object);
    }

    private void OpenRecipes(string language)
    {
        var smithy = Services.Get<IBuildingsProvider>().GetBuildingViewById("BuildingSmithy")!;
        // Sets the level outright, so a repeat in the next language changes nothing and the
        // recipes are the same in each picture.
        smithy.SetLevel(3);
        var window = Services.Get<UiCurrencyRecipesViewHandler>();
        window.Open(smithy.Entity);
        Look($"recipes-{language}");
        window.Close();
        Player.Until(() => !window.IsShow(), "the window to close");
    }

    private void GainLevel(string language)
    {
        var experience = Services.Get<GameConfig>().GetCurrencyData("Experience");
        // The experience needed for the next level is asked for anew each time, because each
        // language gains one more level and the amount may differ.
        Services.Get<IPlayerService>().GetLevelByXp(out int needed);
        Services.Get<ICurrencyController>().AddCurrency(new CurrencyAmount(experience, needed));
        Player.Until(Services.Get<UiLevelUpView>().IsShow, "a new level");
        Look($"level-{language}");
        // No button is tapped, since rewards of new levels are taken automatically after Arrive.
        // Without the wait the window could cover the next picture.
        Player.Until(() => !Services.Get<UiLevelUpView>().IsShow(), "the window to close");
    }

    /// <summary>For a ticket, and for an advert once there is none left.</summary>
    private void SpeedUp(string language)
    {
        var (window, purse, objects) = (Services.Get<UiTimerSpeedUpPopupViewPresenter>(), Services.Get<ICurrencyController>(), Services.Get<ProjectObjects>());
        // The true number of tickets is put back after the loop, so that later helpers and
        // languages don't find the purse at zero.
        long tickets = purse.GetAmount("Tickets");
        // One ticket shows the form that is paid with a ticket, none the form with the advert. The
        // order doesn't matter, as SetCurrency replaces the balance and doesn't add to it.
        foreach (long count in (long[])[1, 0])
        {
            purse.SetCurrency(new CurrencyAmount(purse.GetTicketCurrencyData(), count));
            // The callback does nothing, so the window can be shown without a building that really
            // has to be sped up.
            window.Open("Window", "ad_rewarded_time_skip_build", static _ => { }, close: null);
            window.StartTimer(4325, 7200);
            Look($"hurry-{count}-{language}");
            window.Close();
            Player.Until(() => !window.View.IsShow(), "the window to close");
        }
        purse.SetCurrency(new CurrencyAmount(purse.GetTicketCurrencyData(), tickets));
        // The two cards are shown by themselves, without a running advert, and each must be gone
        // before the next one appears.
        foreach (var card in (UiAdvertCard[])[objects.uiAdvertCard, objects.uiAdvertCorner])
        {
            card.ShowAnimation(null);
            Look($"{card.Object.Name}-{language}");
            card.HideAnimation(null);
            Player.Until(() => !card.IsShow(), "the card to go");
        }
    }

    /// <summary>Words over the game, the hand, the keys, and arrows to a near and to a far thing.</summary>
    private void Guide(BuildingView house, string language)
    {
        var (hints, arrows, hand) = (Services.Get<UiHintsViewPresenter>(), Services.Get<ITargetIndicatorsController>(), Services.Get<IUiAccentHandViewPresenter>());
        Services.Get<IUiJoystickTutorialViewPresenter>().ActivateScreenHelp(null);
        foreach (string id in (string[])["BuildingGateNorth", "BuildingPier"])
            arrows.CreateIndicatorCommon(Services.Get<IBuildingsProvider>().GetBuildingViewById(id)!.Object);
        // The house is the near target and the two buildings above are the far ones, so one
        // picture holds both kinds of arrow.
        arrows.CreateIndicator(house.Object, 0);
        hand.Open(Services.Get<UiSettingsOpenView>().buttonSettings.Rect, null);
        Look($"guide-{language}");
        hints.ShowUpgradeBuilding(Services.Get<ILocalizationProvider>().Get("building_description_Castle"));
        Look($"built-{language}");
        hints.ShowSimpleHint(Services.Get<ILocalizationProvider>().Get("hint_chop"));
        Look($"hint-{language}");
        hand.Close();
        hints.HideAll();
        // The arrows are destroyed as objects of the scene. Left alone, each language would add
        // three more to those of the one before.
        foreach (var arrow in Player.Loop.Scene.FindAll<TargetIndicatorBase>())
            arrow.Object.Destroy();
    }

    /// <summary>An order that can be filled, one that may be skipped for an advert, and none at all.</summary>
    private void ReadOrders(string language)
    {
        var (orders, view, purse) = (Services.Get<IMarketOrdersService>(), Services.Get<UiTradeOffersView>(), Services.Get<ICurrencyController>());
        // Raise does nothing once the level is reached, so only the first language builds here.
        Raise("BuildingTradeTent", 1);
        Raise("BuildingPier", 1);
        orders.RegenerateOrders();
        // The purse gets just what the first order asks for, which makes that order one that can
        // be filled.
        foreach (var line in orders.ActiveOrders[0].Requires!)
            purse.SetCurrency(new CurrencyAmount(purse.GetCurrencyDataById(line.Id), line.Amount));
        var zone = Services.Get<IBuildingsProvider>().GetTradeTent()!.BuildingView.BuildingView.Object.Require<OcMarketOrders>().ActivateTriggerZone;
        // The view is opened by the hero stepping into the zone, as in play, and not by a call.
        Player.WalkTo(zone.Transform.Position);
        Player.Until(view.IsShow, "the orders");
        Look($"orders-{language}");
        Player.Tap(view.portraitCollectionView.GetItems()[^1].selectBtn.Object);
        Look($"orders-last-{language}");
        // The free ones of the day are used up, so a ticket or an advert has to do.
        Services.Get<IMarketOrdersState>().FreeDailyOrderRemoves = 0;
        long tickets = purse.GetAmount("Tickets");
        foreach (long count in (long[])[1, 0])
        {
            purse.SetCurrency(new CurrencyAmount(purse.GetTicketCurrencyData(), count));
            // New orders replace the old ones, so the last portrait has to be tapped again to
            // bring its details up with the changed number of tickets.
            orders.RegenerateOrders();
            Player.Tap(view.portraitCollectionView.GetItems()[^1].selectBtn.Object);
            Look($"orders-decline-{count}-{language}");
        }
        purse.SetCurrency(new CurrencyAmount(purse.GetTicketCurrencyData(), tickets));
        // Claiming the orders as skipped empties the list, which leaves the view without an order
        // to show.
        foreach (var order in orders.ActiveOrders)
            orders.Claim(order, isSkipped: true);
        Player.Tap(view.portraitCollectionView.GetItems()[0].selectBtn.Object);
        Look($"orders-none-{language}");
        // Leaving the zone closes the view, so no button is needed. It also takes the hero away
        // from the trade tent before the next window.
        Player.WalkTo(0, -14);
        Player.Until(() => !view.IsShow(), "the orders to close");
    }

    private void Trade(string language)
    {
        var (market, popup, purse) = (Raise("BuildingMarket", 3), Services.Get<UiExchangePopupPresenter>(), Services.Get<ICurrencyController>());
        // Fixed amounts of four digits fill the labels and make the pictures comparable between
        // languages. They replace what the purse held and are not put back.
        foreach (string good in (string[])["Wood", "Stone", "Planks", "Fish", "Bread", "Iron"])
            purse.SetCurrency(new CurrencyAmount(purse.GetCurrencyDataById(good), 1234));
        var window = Services.Get<UIExchangePresenter>();
        window.Open(market.Entity);
        // Lets the window come in before its tabs are tapped.
        Player.Wait(.7f);
        Player.Tap(window.View.toggleState[0].Object);
        Look($"market-sell-{language}");
        Player.Tap(window.View.toggleState[1].Object);
        Look($"market-buy-{language}");
        // One good for each direction is enough to see both forms of the popup. The pictures are
        // named by the enum member, as in market-Sell-Planks.
        foreach (var (type, good) in ((EExchangeType, string)[])[(EExchangeType.Sell, "Planks"), (EExchangeType.Buy, "Bread")])
        {
            popup.Open(type, good);
            Look($"market-{type}-{good}-{language}");
            Player.Tap(popup.View.CloseBtn.Object);
        }
        Player.Tap(window.View.CloseBtn.Object);
        // A second window for the same market; it opens only after the first has been tapped shut.
        var swap = Services.Get<UiItemSellViewPresenter>();
        swap.Open(market.Entity);
        Look($"swap-{language}");
        Player.Tap(swap.View.buttonClose.Object);
        Player.Until(() => !swap.IsShow(), "the exchange to close");
    }

    private void ReadMap(string language)
    {
        var window = Services.Get<UiBattleActivateMapView>();
        Services.Get<UiBattleActivateMapViewPresenter>().Open();
        Look($"map-{language}");
        Player.Tap(window.buttonClose.Object);
        Player.Until(() => !window.IsShow(), "the map to close");
    }

    /// <summary>For tickets, and for adverts when there are none.</summary>
    private void OfferGifts(string language)
    {
        var (purse, config, giver) = (Services.Get<ICurrencyController>(), Services.Get<GameConfig>(), Services.Get<IBuildingsProvider>().GetTownHall()!.Entity);
        var (chest, boost, keeps, missing) = (Services.Get<UiChestRewardPresenter>(), Services.Get<UiRwChestHarvestBoostPresenter>(), Services.Get<UiRewardedKeepsViewPresenter>(), Services.Get<UiPopupNotEnoughRwViewPresenter>());
        var coins = new CurrencyAmount(config.GetCurrencyData("RegularCoins"), 12345);
        // Kept for the end of the loop, which sets the balance to 1 and then to 0 to bring out
        // both forms of each window.
        long tickets = purse.GetAmount("Tickets");
        foreach (long count in (long[])[1, 0])
        {
            purse.SetCurrency(new CurrencyAmount(purse.GetTicketCurrencyData(), count));
            chest.Open(giver, "ad_rewarded_chest", new UiOfferDataChest(coins, config.GetRwChestData().RwChestsTableData[0].Caption, config.GetIcon("chest_free")));
            See("chest", chest.View, chest.View.buttonClose);
            boost.Open(giver);
            See("boost", boost.View, boost.View.buttonClose);
            keeps.Open();
            See("keeps", keeps.View, keeps.View.buttonClose);
            // The first list holds two amounts so that the window has to lay out more than one
            // line.
            missing.Open([coins, new CurrencyAmount(config.GetCurrencyData("Planks"), 240)], coins);
            See("missing", missing.View, missing.View.buttonClose);
        }
        purse.SetCurrency(new CurrencyAmount(purse.GetTicketCurrencyData(), tickets));
        // Comes after the tickets are put back, so the number in the name of this picture is the
        // real balance and not 1 or 0.
        var needed = Services.Get<UiOfferNotEnoughViewPresenter>();
        needed.Open(new CurrencyAmount(config.GetCurrencyData("Gem"), 120));
        See("needed", needed.View, needed.View.buttonClose);

        // Takes the picture and closes the window before the next one opens. The balance is read
        // from the purse for the name, so the two rounds give chest-1 and chest-0 and don't
        // overwrite each other.
        void See(string name, UiView window, Button close)
        {
            Look($"{name}-{purse.GetAmount("Tickets")}-{language}");
            Player.Tap(close.Object);
            Player.Until(() => !window.IsShow(), $"{name} to close");
        }
    }

    /// <summary>One after another, and the buttons that open them again.</summary>
    private void SellOffers(string language)
    {
        var (context, window) = (Services.Get<OfferContext>(), Services.Get<UiOfferPopupContainerView>());
        foreach (var offer in Services.Get<IOffersDatabase>().Offers)
        {
            // An offer made for the first language is found again by its id for the next ones, so
            // no second entity arises for the same offer.
            var entity = context.GetEntityWithGuid(offer.Id) ?? context.CreateOffer(offer, Player.Loop.Clock.GetUtcNowSeconds());
            (entity.IsNew, entity.IsWaitShow) = (false, true);
            // The flag set above only marks the offer as waiting to be shown; the game opens the
            // window itself in a later frame.
            Player.Until(window.IsShow, offer.Id);
            Player.Wait(1);
            Look($"{offer.Id}-{language}");
            Player.Tap(window.buttonClose.Object);
            Player.Until(() => !window.IsShow(), $"{offer.Id} to close");
        }
        // With the popups closed, this picture shows the buttons that remain for the offers, and
        // the next one shows the offers in the shop.
        Look($"offers-{language}");
        Services.Get<IUiShopViewPresenter>().Open();
        Look($"offers-shop-{language}");
        Player.Tap(Services.Get<UiShopView>().buttonClose.Object);
        Player.Until(() => !Services.Get<UiShopView>().IsShow(), "the shop to close");
    }

    /// <summary>As many bolts as there can be.</summary>
    private void Aim(string language)
    {
        var window = Services.Get<UiBallistaViewPresenter>();
        // The panel is shown without a ballista in use. The highest number of bolts needs the most
        // room, so fewer will fit as well.
        window.ShowPanel(7);
        window.ShowAttackButton(true);
        Look($"ballista-{language}");
        window.HidePanel();
        Services.Get<IUiJoystickTutorialViewPresenter>().ActivateScreenHelp(null, "hint_aim");
        Look($"aim-{language}");
        // Moves the hero once the picture with the help for aiming is taken, so that the next
        // helper doesn't start under it.
        Player.WalkTo(0, -16);
    }

    /// <summary>The hero's window with all its tabs, and those that it opens.</summary>
    private void OpenGear(string language)
    {
        var (window, inventory) = (Services.Get<UiCharacterUpgradeViewPresenter>(), Services.Get<IInventoryItemsProvider>());
        // The items are added only once: from the second language on the sword is already there,
        // and adding again would fill the inventory with copies.
        if (inventory.GetItemCountById("Sword_Legendary") == 0)
            inventory.AddItems(["Sword_Legendary", "Sword_Epic", "Sword_Rare", "FishingRod_Legendary", "Scissors_Epic"]);
        var sword = inventory.GetEquippedBySlot("Weapon")!;
        // A fixed level gives the item windows the same numbers in each language.
        sword.Level = 3;
        // Both indicators stay active until the method ends and are then switched off by their
        // using, so they don't show in pictures of later helpers. The first key is the name of the
        // enum member as text.
        using var search = Services.Get<IUiIndicatorService>().Active($"{EUpgradeSequenceType.ObjectsDamageItemTypeAxe}");
        using var way = Services.Get<IUiIndicatorService>().Active("CharacterUpgrade");
        // Taken before the window opens, since the marks that lead the player to it are seen on
        // the screen behind.
        Look($"way-to-lesson-{language}");
        window.Open();
        Player.Wait(.6f);
        foreach (var (i, tab) in window.View.toggleStates.Index())
        {
            Player.Tap(tab.Object);
            Look($"hero-{i}-{language}");
        }
        // The equipped sword and one from the inventory, because an item that is worn and one that
        // is not can offer different buttons.
        foreach (string guid in (string[])[sword.Guid!, inventory.GetInventoryItemsByPredicate(static item => item.Id == "Sword_Legendary")[0].Guid!])
        {
            Services.Get<IUiCharacterItemInfoViewPresenter>().Open(guid);
            Look($"item-{inventory.GetItemByGuid(guid)!.Id}-{language}");
            Player.Tap(Services.Get<UiCharacterItemInfoView>().buttonClose.Object);
        }
        // Only looked at: the close button is tapped and nothing confirms, so the sword is still
        // there for the next language.
        Services.Get<IUiCharacterItemDisassembleViewPresenter>().Open(sword.Guid!);
        Look($"apart-{language}");
        Player.Tap(Services.Get<UiCharacterItemDisassembleView>().buttonClose.Object);
        Services.Get<IUiCharItemReceivedInfoViewPresenter>().OpenChestReward([new("Axe_Epic", 1), new("Sword_Rare", 2)], [new(Services.Get<GameConfig>().GetCurrencyData("Gem"), 5)], null);
        // The rewards come in one after another; with the pause in Look, 2.2 seconds pass before
        // the picture.
        Player.Wait(1.5f);
        Look($"received-{language}");
        Player.Tap(Services.Get<UiCharItemReceivedInfoView>().buttonClose.Object);
        var merge = Services.Get<UiCharacterItemMergeView>();
        Services.Get<IUiCharacterItemMergeViewPresenter>().Open(["Weapon"], null);
        Look($"merge-{language}");
        Player.Tap(merge.buttonClose.Object);
        // The hero's window lies beneath, so its close button can be tapped only when the merge is
        // gone.
        Player.Until(() => !merge.IsShow(), "the merge to close");
        Player.Tap(window.View.buttonClose.Object);
        Player.Until(() => !window.IsShow(), "the hero's window to close");
    }

    /// <summary>The calendar with what a chest holds, and the goals.</summary>
    private void SeeTheDay(string language)
    {
        var window = Services.Get<UiDailyActivityView>();
        Services.Get<IUiDailyActivityViewPresenter>().Open();
        Player.Wait(.5f);
        // The tab is chosen explicitly, because the window may come up with another one. Tapping a
        // chest brings up what it holds, so that its labels are checked too.
        Player.Tap(window.toggleGroup[0].Object);
        Player.Tap(window.uiTabDailyRewardView.collectionDailyRewardChests.GetItems()[0].Object);
        Look($"gifts-{language}");
        Player.Tap(window.toggleGroup[1].Object);
        // Index 2 is the third chest, so the collection of the goals needs at least three.
        Player.Tap(window.uiTabDailyMissionView.collectionDailyRewardChests.GetItems()[2].Object);
        Look($"goals-{language}");
        Player.Tap(window.buttonClose.Object);
        Player.Until(() => !window.IsShow(), "the day to close");
    }

    /// <summary>All its shelves, and the store that asks for no money.</summary>
    private void VisitTheShop(string language)
    {
        var (window, counter) = (Services.Get<UiShopView>(), Services.Get<UiTestStoreView>());
        Services.Get<IUiShopViewPresenter>().Open();
        Look($"shop-{language}");
        // Called while the shop is open: it moves to the gems, and the half second lets it get
        // there before the picture.
        Services.Get<IUiShopViewPresenter>().OpenGems();
        Player.Wait(.5f);
        Look($"shop-gems-{language}");
        // Starts a purchase just to bring up the store, which is cancelled below, so no gems are
        // added. The store lies over the shop and has to close first.
        Services.Get<IPurchaseController>().Purchase("pack_gem_small");
        Look($"store-{language}");
        Player.Tap(counter.buttonCancel.Object);
        Player.Until(() => !counter.IsShow(), "the store to close");
        Player.Tap(window.buttonClose.Object);
        Player.Until(() => !window.IsShow(), "the shop to close");
    }

    /// <summary>
    /// Lifts a building to at least this level and never lowers it: one at level 3 stays there when
    /// 2 is asked for. That makes it harmless to call in each language. The id has to exist, since
    /// a missing building would fail at the next line.
    /// </summary>
    private BuildingView Raise(string id, int level)
    {
        var building = Services.Get<IBuildingsProvider>().GetBuildingViewById(id)!;
        if (building.Level < level)
            building.LevelUp(level);
        return building;
    }

    private void PresentFeatures(string language)
    {
        var (window, features, config) = (Services.Get<UiNewFeatureViewPresenter>(), Services.Get<IFeatureUnlockController>(), Services.Get<GameConfig>());
        var target = Services.Get<UiSettingsOpenView>().buttonSettings.Rect;
        // Counts the finished presentations. The window calls back when the icon has arrived,
        // which is some time after the tap on its button.
        int seen = 0;
        foreach (var feature in Enum.GetValues<EFeatureUnlockType>().Where(feature => features.GetFeatureUnlock(feature)!.ShowTutorialUI))
        {
            window.Open(target, config.GetIcon(features.GetFeatureUnlock(feature)!.UnlockIcon), features.GetFeatureLocalizeKey(feature), showFlyAnimation: true, () => seen++);
            Player.Until(window.View.IsShow, "what is new");
            Look($"{feature}-{language}");
            // Read before the tap, so that a callback that comes at once is not missed. For the
            // third feature it is 2, and the wait ends when the count reaches 3.
            int before = seen;
            Player.Tap(window.View.buttonClose.Object);
            Player.Until(() => seen > before, "its icon to arrive");
        }
    }

    /// <summary>Takes a picture once all stands still, and notes what does not fit or lies outside.</summary>
    private void Look(string name)
    {
        // Labels are measured after this pause, because a window that is still sliding in would be
        // reported as lying outside.
        Player.Wait(.7f);
        Shot(name);
        var screen = new Area(default, Player.Loop.Screen.Size);
        foreach (var label in Player.Loop.Scene.FindAll<Label>())
        {
            // Skips labels without a root or in the world, which may leave the screen as the
            // camera moves, empty ones, and those under a mask, where a scrolled list may rightly
            // reach beyond the edge.
            if (label.Rect.Root is not { IsInWorld: false } || label.Text.Length == 0 || label.Object.FindAbove<Mask>() is not null)
                continue;
            // For an upright rectangle two opposite corners are enough. On a screen of 1000 by
            // 600, a label from (950, 20) to (1040, 50) has its first corner inside and its second
            // outside, so it is noted. A label that overflows is noted for that alone.
            var area = Player.Loop.Canvases.AreaOf(label.Rect);
            if (label.Overflows)
                _faults.Add($"{name}: \"{label.Text}\" does not fit");
            else if (!screen.Contains(area.Min) || !screen.Contains(area.Max))
                _faults.Add($"{name}: \"{label.Text}\" lies outside");
        }
    }
}

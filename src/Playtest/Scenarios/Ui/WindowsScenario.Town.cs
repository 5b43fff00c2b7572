/*
 * Shows the windows that belong to buildings, and the request for a rating, in one language at a
 * time. Each method opens its window through a presenter, or by walking the player to it, has Look
 * take the picture and record texts that don't fit, and then leaves the window. Play calls these
 * methods one after the other in the same running game, so a window must not stay open for the
 * next picture. Levels, goods and orders that a method changes are not put back; each method
 * therefore sets what it needs by itself, and can run again for the next language.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Construction.Castle;
using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Goods.Exchange;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Goods.Production;
using Keepshore.Game.Monetization;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Playtest.Scenarios.Ui;

/// <summary>Windows of buildings, and the request for a rating.</summary>
internal sealed partial class WindowsScenario
{
    /// <summary>
    /// Serves houses and barracks alike, since the presenters of both are passed as an
    /// IUpgradeWindow. The name has to contain the language, because it names both the picture and
    /// the faults found in it.
    /// </summary>
    private void OpenUpgrade(IUpgradeWindow window, BuildingView building, string name)
    {
        window.Open(building.Entity, hasUpgradeBeforeOpen: true);
        Look(name);
        window.Close();
    }

    /// <summary>Takes a picture of the window that describes a building, and checks that the descriptions of all other buildings fit too.</summary>
    private void OpenPage(BuildingView house, string language)
    {
        var (view, config, localization) = (Services.Get<UiBuildingAccentView>(), Services.Get<GameConfig>(), Services.Get<ILocalizationProvider>());
        house.Entity.BuildingInfo.Data.ShowInfo(null);
        Player.WaitUntil(view.IsShow, "the page");
        // Adds to the .7 that Look waits, so the picture is taken 1.9 after the page shows.
        Player.Wait(1.2f);
        Look($"page-{language}");
        // Kept because the loop writes the other descriptions into this same label; it is put back
        // before the page closes.
        string words = view.textCaptionUpgradeTitle.Text;
        // Takes keys from two places: one made from each building's id, as
        // "building_description_BuildingHouse1" for BuildingHouse1, and the descriptions that rows
        // of the table name instead. Rows without one have an empty key and are left out. A key
        // that comes twice does no harm, as Play drops equal faults.
        foreach (string key in config.BuildingData.Keys.Select(static id => $"building_description_{id}")
            .Concat(config.GetBuildingsTableData().BuildingTable.Select(static row => row.OverrideDescription)).Where(static key => key.Length > 0))
        {
            view.textCaptionUpgradeTitle.Text = localization.Get(key);
            if (view.textCaptionUpgradeTitle.Overflows)
                _faults.Add($"page-{language}: \"{view.textCaptionUpgradeTitle.Text}\" does not fit");
        }
        view.textCaptionUpgradeTitle.Text = words;
        // Nothing here presses or calls anything to close the page; the method waits until the
        // view reports that it is gone, so that the next window doesn't open over it.
        Player.WaitUntil(() => !view.IsShow(), "the page to close");
    }

    private void AskForRating(string language)
    {
        Services.Get<UiRateUsPresenter>().Show();
        Look($"rate-{language}");
        Player.Press(Services.Get<UiRateUsView>().laterBtn.Object);
    }

    private void OpenTown(string language)
    {
        // Both are needed: the presenter opens the window, while Close takes the view.
        var (window, view) = (Services.Get<UiTownHallUpgradeViewPresenter>(), Services.Get<UiTownHallUpgradeView>());
        window.Open();
        Look($"town-{language}");
        Close(view);
    }

    private void OpenDrill(string language)
    {
        Services.Get<UiUnitUpgradeViewPresenter>().Open();
        Look($"drill-{language}");
        Close(Services.Get<UiUnitUpgradeView>());
    }

    private void OpenRecipes(string language)
    {
        var smithy = Services.Get<IBuildingsProvider>().GetBuildingViewById("BuildingSmithy")!;
        // Sets the level outright, without the comparison that Raise makes, so the smithy is at 3
        // in each language.
        smithy.SetLevel(3);
        var window = Services.Get<UiCurrencyRecipesViewHandler>();
        window.Open(smithy.Entity);
        Look($"recipes-{language}");
        window.Close();
        // The call to Close may return before the window is gone, so the method waits for that.
        Player.WaitUntil(() => !window.IsShow(), "the window to close");
    }

    /// <summary>Shows an order that can be filled, one that can be skipped for an advert, and an empty board.</summary>
    private void ReadOrders(string language)
    {
        var (orders, view, purse) = (Services.Get<IMarketOrdersService>(), Services.Get<UiTradeOffersView>(), Services.Get<ICurrencyController>());
        // Does nothing if the level is already reached: Play has raised the tent to 2, and 2 is
        // not below 1.
        Raise("BuildingTradeTent", 1);
        Raise("BuildingPier", 1);
        orders.RegenerateOrders();
        // Sets the purse to just what the first order asks for, so that this order can be filled.
        // A line of 30 Wood leaves the player with 30 Wood, whatever was there before.
        foreach (var line in orders.ActiveOrders[0].Requires!)
            purse.SetCurrency(purse.MakeAmount(line.Id, line.Amount));
        // The orders have no call that opens them here: they show when the player stands in the
        // zone of the tent, and close when he leaves it.
        var zone = Services.Get<IBuildingsProvider>().GetTradeTent()!.Building.Object.Require<OcMarketOrders>().ActivateTriggerZone;
        Player.WalkTo(zone.Transform.Position);
        Player.WaitUntil(view.IsShow, "the orders");
        Look($"orders-{language}");
        Player.Press(view.portraitCollectionView.GetItems()[^1].selectBtn.Object);
        Look($"orders-last-{language}");
        // Uses up the free skips of the day, so that an advert is needed. Predefined orders can't be skipped.
        Services.Get<IMarketOrdersState>().FreeDailyOrderRemoves = 0;
        orders.Clear();
        orders.RegenerateOrders();
        Player.Press(view.portraitCollectionView.GetItems()[^1].selectBtn.Object);
        Look($"orders-skip-{language}");
        orders.Clear();
        // A wide order for the layout: four goods of 120 each for two rewards, 4800 and 480. The
        // board was cleared before, so that the last item after Next is this order.
        orders.Enqueue([.. ((string[])["Wood", "Stone", "Planks", "Fish"]).Select(static good => new OrderCurrencyVo { Id = good, Amount = 120 })],
            [new OrderCurrencyVo { Id = "RegularCoins", Amount = 4800 }, new OrderCurrencyVo { Id = "Experience", Amount = 480 }]);
        orders.Next();
        Player.Press(view.portraitCollectionView.GetItems()[^1].selectBtn.Object);
        Look($"orders-large-{language}");
        // Claiming each order as skipped empties the board. The view still has an item at index 0,
        // which is pressed to show the empty state.
        foreach (var order in orders.ActiveOrders)
            orders.Claim(order, isSkipped: true);
        Player.Press(view.portraitCollectionView.GetItems()[0].selectBtn.Object);
        Look($"orders-none-{language}");
        // Leads the player out of the zone, which is what closes the orders.
        Player.WalkTo(0, -14);
        Player.WaitUntil(() => !view.IsShow(), "the orders to close");
    }

    private void Trade(string language)
    {
        var (market, popup, purse) = (Raise("BuildingMarket", 3), Services.Get<UiExchangePopupPresenter>(), Services.Get<ICurrencyController>());
        // Written anew in each language, so the pictures show the same amount of 1234 each time.
        foreach (string good in (string[])["Wood", "Stone", "Planks", "Fish", "Bread", "Iron"])
            purse.SetCurrency(purse.MakeAmount(good, 1234));
        var window = Services.Get<UIExchangePresenter>();
        window.Open(market.Entity);
        // The toggle is pressed before the first Look, so the wait for the window's animation has
        // to be made here.
        Player.Wait(.7f);
        Player.Press(window.View.toggleState[0].Object);
        Look($"market-sell-{language}");
        Player.Press(window.View.toggleState[1].Object);
        Look($"market-buy-{language}");
        // One popup for each direction, opened over the market window and closed by its own button
        // before the next. The pictures are named like market-Sell-Planks, followed by the
        // language.
        foreach (var (type, good) in ((EExchangeType, string)[])[(EExchangeType.Sell, "Planks"), (EExchangeType.Buy, "Bread")])
        {
            popup.Open(type, good);
            Look($"market-{type}-{good}-{language}");
            Player.Press(popup.View.CloseBtn.Object);
        }
        Player.Press(window.View.CloseBtn.Object);
        // Opens with the same building, after the market window has been left.
        var swap = Services.Get<UiItemSellViewPresenter>();
        swap.Open(market.Entity);
        Look($"swap-{language}");
        Close(swap.View);
    }
}

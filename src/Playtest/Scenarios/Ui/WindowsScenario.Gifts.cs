/*
 * Shows windows about adverts, gifts, offers and purchases in one language per call. Most are
 * opened through their presenters, photographed with Look, and closed before the next one opens;
 * offers are the exception, as they are marked as waiting and then appear by themselves.
 * WithAndWithoutTicket repeats a block and passes a count, which goes into the names of the
 * pictures to keep the rounds apart.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Timing;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Monetization.Rewarded;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Services;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Ui;

namespace Keepshore.Playtest.Scenarios.Ui;

/// <summary>Windows that sell, give or speed up something.</summary>
internal sealed partial class WindowsScenario
{
    private void SpeedUp(string language)
    {
        var (window, objects) = (Services.Get<UiTimerSpeedUpPopupViewPresenter>(), Services.Get<ProjectObjects>());
        WithAndWithoutTicket(count =>
        {
            window.Open("Window", "ad_rewarded_time_skip_build", static _ => { }, close: null);
            window.StartTimer(4325, 7200);
            Look($"hurry-{count}-{language}");
            window.Close();
            // The next round opens the same window, so it must be gone before this one ends.
            Player.WaitUntil(() => !window.View.IsShow(), "the window to close");
        });
        // Both cards are shown by the same code, and the object's name tells their pictures apart.
        foreach (var card in (UiAdvertCard[])[objects.uiAdvertCard, objects.uiAdvertCorner])
        {
            card.ShowAnimation(null);
            Look($"{card.Object.Name}-{language}");
            card.HideAnimation(null);
            Player.WaitUntil(() => !card.IsShow(), "the card to go");
        }
    }

    private void OfferGifts(string language)
    {
        // The town hall's entity stands in as the giver of the chest and the boost, so the town
        // must have one.
        var (config, giver) = (Services.Get<GameConfig>(), Services.Get<IBuildingsProvider>().GetTownHall()!.Entity);
        var (chest, boost, piles, missing) = (Services.Get<UiChestRewardPresenter>(), Services.Get<UiRwChestHarvestBoostPresenter>(),
            Services.Get<UiRewardedKeepsViewPresenter>(), Services.Get<UiPopupNotEnoughRwViewPresenter>());
        var coins = new CurrencyAmount(config.GetCurrencyData("RegularCoins"), 12345);
        WithAndWithoutTicket(count =>
        {
            chest.Open(giver, "ad_rewarded_chest",
                new UiOfferDataChest(coins, config.GetRwChestData().RwChestsTableData[0].Caption, config.GetIcon("chest_free")));
            See($"chest-{count}", chest.View, chest.View.buttonClose);
            boost.Open(giver);
            See($"boost-{count}", boost.View, boost.View.buttonClose);
            piles.Open();
            See($"piles-{count}", piles.View, piles.View.buttonClose);
            SeeMissing($"missing-{count}");
        });
        var needed = Services.Get<UiOfferNotEnoughViewPresenter>();
        // Stands outside the rounds above, so there is one picture of it per language and no count
        // in its name.
        needed.Open(new CurrencyAmount(config.GetCurrencyData("Gem"), 120));
        See("needed", needed.View, needed.View.buttonClose);

        // Sets the coins to 0 before each opening, so that the 12345 asked for are really missing.
        // It leaves the planks in the purse as they are.
        void SeeMissing(string name)
        {
            // The windows before have filled the purse.
            Services.Get<ICurrencyController>().SetCurrency(new CurrencyAmount(coins.Currency, 0));
            missing.Open([coins, new CurrencyAmount(config.GetCurrencyData("Planks"), 240)], coins);
            See(name, missing.View, missing.View.buttonClose);
        }

        // Closes by the window's own button and waits until it is gone, so that the next window
        // opens on a free screen. A window that does not react to its button is named in the wait.
        void See(string name, UiView window, Button close)
        {
            Look($"{name}-{language}");
            Player.Press(close.Object);
            Player.WaitUntil(() => !window.IsShow(), $"{name} to close");
        }
    }

    /// <summary>Shows each offer, the buttons that open the offers again, and the offers in the shop.</summary>
    private void SellOffers(string language)
    {
        var (context, window) = (Services.Get<OfferContext>(), Services.Get<UiOfferPopupContainerView>());
        foreach (var offer in Services.Get<IOffersDatabase>().Offers)
        {
            // The first language creates the offer's entity, and later ones find it by its id, so
            // no offer is created twice.
            var entity = context.GetEntityWithGuid(offer.Id) ?? context.CreateOffer(offer, Player.Loop.Clock.GetUtcNowSeconds());
            entity.IsNew = false;
            // Nothing here opens the window: the flag marks the offer as waiting, and the loop
            // then waits for the window to appear.
            entity.IsWaitShow = true;
            Player.WaitUntil(window.IsShow, offer.Id);
            Player.Wait(1);
            Look($"{offer.Id}-{language}");
            Player.Press(window.buttonClose.Object);
            Player.WaitUntil(() => !window.IsShow(), $"{offer.Id} to close");
        }
        // Taken once all the offers are closed, when the buttons that open them again are in view.
        Look($"offers-{language}");
        Services.Get<UiShopViewPresenter>().Open();
        Look($"offers-shop-{language}");
        Close(Services.Get<UiShopView>());
    }

    /// <summary>Shows two parts of the shop, and the store's window.</summary>
    private void VisitTheShop(string language)
    {
        var (window, store) = (Services.Get<UiShopView>(), Services.Get<UiTestStoreView>());
        Services.Get<UiShopViewPresenter>().Open();
        Look($"shop-{language}");
        // Called while the shop is open, to move it to the gems; the pause lets it get there.
        Services.Get<UiShopViewPresenter>().OpenGems();
        Player.Wait(.5f);
        Look($"shop-gems-{language}");
        // Only testers see the store's own window.
        Services.Get<GameConfig>().BuildType = EBuildType.Debug;
        // Opens the store's window over the shop, which is why the store is closed first and the
        // shop last.
        Services.Get<IPurchaseController>().Purchase("pack_gem_small");
        Look($"store-{language}");
        Close(store, store.buttonCancel);
        // The debug type holds only while the store's window is shown; from here on the build
        // counts as a release.
        Services.Get<GameConfig>().BuildType = EBuildType.Release;
        Close(window);
    }
}

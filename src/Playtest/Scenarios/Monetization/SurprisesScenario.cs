/*
 * Walks through the gifts one after another in a single prepared game. Play first sets the
 * tickets, since Take pays with them if the window offers that, and otherwise with an advert. A
 * typical method brings about the condition for its gift, such as a building's level, full piles
 * or an empty purse, then waits for the gift, takes it and waits for its end. The cart and the
 * carrier come last at home, because their state must still be there after the journey and the
 * restart.
 */
using System.Numerics;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Monetization.Rewarded;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Players;

namespace Keepshore.Playtest.Scenarios.Monetization;

/// <summary>
/// Takes gifts that cost a ticket or an advert: chests, an offer, the contents of all piles, missing coins, the cart's load, a carrier, and on a journey
/// a weapon. Checks that the cart and the carrier keep their times over a restart.
/// </summary>
internal sealed class SurprisesScenario() : BuilderScenario(PreparedGame.SecondChapter)
{
    private const string CartId = "BuildingCart", PostId = "BuildingHirePost", RackId = "BuildingWeaponRack";

    /// <summary>
    /// Read anew at each use, as are the cart and the post below, so that after a restart they
    /// belong to the game that runs then.
    /// </summary>
    private LevelVo Level => Services.Get<IGameDataController>().CurrentGameData.LevelVo;
    private OcRwCard Cart => Find(CartId).Entity.RwCard.Data;
    private OcRwBotHiring Hiring => Find(PostId).Entity.RwBotHiring.Data;

    protected override void Play()
    {
        Arrive(SceneNames.Home);
        // Gets the first gift for an advert, and all others for tickets.
        SetTickets(0);
        FindChest("ChestCoins", "BuildingQuarry", 1, Services.Get<UiChestRewardPresenter>().View);
        SetTickets(20);
        FindChest("ChestBoost", "Castle", 3, Services.Get<UiRwChestHarvestBoostPresenter>().View);
        TakeOffer();
        EmptyPiles();
        GetWhatIsMissing();
        EmptyCart();
        HireCarrier();
        Journey();
        Restart();
        Arrive(SceneNames.Home);
        Player.Wait(2);
        Shot("restart");
        Player.WaitUntil(() => !Cart.IsLoaded && !Hiring.ActivateTriggerZone.Object.IsActive, "the same cart and carrier as before the restart");
        // Ends the pause before the cart's next load, and the time for which the carrier is hired.
        Level.RwCarts[Cart.Building.Guid].LastUsedTime -= 300;
        // Changes only the saved times and not the clock, so the rest of the game grows no older.
        // Both records are found by the Guid of their building.
        Level.RwBotHiring[Hiring.Building.Guid].LastUsedTime -= 180;
        Player.WaitUntil(() => Cart.IsLoaded && Hiring.ActivateTriggerZone.Object.IsActive, "the next load, and a carrier for hire");
    }

    /// <param name="unlocker">Id of the building that unlocks the chest at a level.</param>
    private void FindChest(string name, string unlocker, int level, UiRewardBase window)
    {
        Find(unlocker).LevelUp(level);
        // Searches inactive objects too, as the chest may not have appeared yet. The next wait is
        // for its coming.
        var chest = Player.Loop.Scene.FindAll<OcRwChest>(alsoInactive: true).First(chest => chest.Object.Name == name);
        Player.WaitUntil(() => chest.IsShown, name);
        Player.Wait(.5f);
        Shot($"{name}-comes");
        WaitForView();
        Player.Wait(.5f);
        Shot($"{name}-waits");
        StopAt(chest.ActivateTriggerZone);
        Take(name, window);
        Player.WaitUntil(() => !chest.IsShown, $"the end of {name}");
    }

    private void EmptyCart()
    {
        // Goes down through the levels, so that the cart ends at level 1 and its load is taken
        // there.
        foreach (int level in (int[])[4, 3, 2, 1])
        {
            Find(CartId).SetLevel(level);
            Player.WalkTo(Find(CartId).Transform.Position + new Vector3(-2, 0, -3.5f));
            Player.Wait(1);
            Shot($"cart-{level}");
        }
        StopAt(Cart.ActivateTriggerZone);
        // The sign's button hands over the load without a window, so Take has no use here and
        // IsLoaded tells the end.
        Player.Press(Cart.Sign.button.Object);
        Player.WaitUntil(() => !Cart.IsLoaded, "an empty cart");
        Player.Wait(.4f);
        Shot("cart-empty");
    }

    private void HireCarrier()
    {
        Find(PostId).LevelUp(1);
        Player.WaitUntil(() => Hiring.Carriers.GetBots().Count > 0, "a carrier");
        Player.WalkTo(-16, 11);
        Player.Wait(1);
        Shot("carrier-waits");
        StopAt(Hiring.ActivateTriggerZone);
        // Standing in the zone is enough to hire. The zone then turns inactive, and Play looks for
        // the same sign after the restart.
        Player.WaitUntil(() => !Hiring.ActivateTriggerZone.Object.IsActive, "the hire");
        Player.Wait(2);
        Shot("carrier-works");
    }

    private void EmptyPiles()
    {
        Find("BuildingWarehouse").LevelUp(1);
        foreach (string id in (string[])["BuildingWoodcutter", "BuildingTradeTent", "BuildingSawmill", "BuildingQuarry"])
        {
            var pile = Find(id).Entity.BuildingCollectionZone.Data;
            // Room gives the space that is left for the good, so the pile becomes full: one that
            // holds 30 of 50 would receive 20.
            pile.Stock.Receive(pile.Good, pile.Stock.Room(pile.Good));
        }
        var (button, window) = (Services.Get<UiRewardedKeepsButtonView>(), Services.Get<UiRewardedKeepsViewPresenter>());
        // The button can be active while the director is still busy, so both are awaited before
        // the press.
        Player.WaitUntil(() => button.root.IsActive && Player.Loop.Director.IsIdle, "the button of the warehouse");
        Player.Wait(.5f);
        Shot("piles-button");
        Player.Press(button.buttonSelect.Object);
        Player.Wait(.7f);
        Shot("keeps");
        Player.Press(window.View.buttonTickets.Object);
        Player.Wait(1);
        Shot("piles-flying");
        Player.WaitUntil(() => !window.HasCollectProcess, "all piles");
    }

    private void TakeOffer()
    {
        var button = Services.Get<UiOfferResourcesButtonView>();
        // The offer comes by itself, so the script can only wait for it, with a limit of 900.
        Player.WaitUntil(() => button.root.IsActive, "an offer", timeout: 900);
        Player.Wait(.5f);
        // Closes a special offer that may have opened by itself meanwhile.
        var special = Services.Get<UiOfferPopupContainerView>();
        if (special.IsLive)
        {
            Player.Press(special.buttonClose.Object);
            Player.WaitUntil(() => !special.IsLive, "the end of the special offer");
        }
        Shot("offer-button");
        Player.Press(button.button.Object);
        Take("offer", Services.Get<UiChestRewardPresenter>().View);
        Player.WaitUntil(() => !button.root.IsActive, "the end of the offer");
    }

    /// <summary>Gets the missing amount in the zone of a building that is too expensive.</summary>
    private void GetWhatIsMissing()
    {
        // Unlocks this help.
        Find("BuildingBallista").LevelUp(1);
        // Without coins the house can't be paid, which brings up the help in its zone.
        SetPurse("RegularCoins", 0);
        var zone = Find("BuildingHouse1").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!;
        // Needs a build canvas with help in this zone: the cast throws for another kind of canvas.
        var help = ((CanvasBuild)zone.CanvasTriggerZone!).Help!.resourcesButton;
        StopAt(zone);
        Player.WaitUntil(() => help.Object.IsActiveInScene, "help");
        // The camera first shows what the ballista unlocks.
        Player.Wait(1);
        WaitForView();
        Player.Wait(1);
        Shot("help");
        Player.Press(help.button.Object);
        var view = Services.Get<UiPopupNotEnoughRwViewPresenter>().View;
        Player.WaitUntil(view.IsShow, "two ways to get it");
        Player.Wait(.7f);
        Shot("missing");
        Player.Press(view.buttonTickets.Object);
        Player.WaitUntil(() => !view.IsShow(), "the end of the help");
    }

    private void Journey()
    {
        Find(RackId).LevelUp(1);
        Player.Wait(1);
        // Set before going abroad and holds the rack alone, at level 1. The search for its weapon
        // after the arrival counts on it.
        Services.Get<IGameDataController>().CurrentGameData.ArmyTransfer = [new ArmyTransferVo { BuildingId = RackId, Level = 1 }];
        GoAbroad();
        StopAt(Player.Loop.Scene.Find<OcRwWeapon>()!.ActivateTriggerZone);
        Take("rack", Services.Get<UiWeaponRewardPresenter>().View);
        Player.Wait(.7f);
        Shot("rack-armed");
        Scenes.LoadGameLevel();
        Arrive(SceneNames.Home);
    }

    private void Take(string name, UiRewardBase window)
    {
        Player.WaitUntil(window.IsShow, $"the window of {name}");
        Player.Wait(.7f);
        Shot($"{name}-window");
        // Read once before the press, because the choice of the button and the later steps for an
        // advert must agree even if the window changes meanwhile. The first chest comes with 0
        // tickets and takes the advert, the second with 20 and takes a ticket.
        bool hasTickets = window.buttonTickets.Object.IsActive;
        Player.Press(hasTickets ? window.buttonTickets.Object : window.buttonReward.Button.Object);
        if (!hasTickets)
        {
            Player.Wait(1);
            Shot($"{name}-advert");
        }
        Player.WaitUntil(() => !window.IsShow(), $"the gift of {name}");
        Player.Wait(.3f);
        Shot($"{name}-taken");
    }

    private void SetTickets(long count) => Purse.SetCurrency(new CurrencyAmount(Purse.GetTicketCurrencyData(), count));

    private void StopAt(TriggerZone zone)
    {
        // Waits before the walk, since the camera may still be showing something that was just
        // unlocked.
        WaitForView();
        Player.WalkTo(zone.Transform.Position);
    }
}

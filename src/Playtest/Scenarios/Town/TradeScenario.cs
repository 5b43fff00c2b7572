/*
 * Plays through Keen, which acts until a condition holds, so each step of Play names a goal such
 * as a building's level or a number of customers. Begin waits for the town, opens the ledger on it
 * and subscribes the customer counter; RestartGame closes the ledger, restarts and calls Begin
 * again. The ledger and the counter are thus shared by all sessions of one run. The ledger is read
 * last, after the goods in flight have landed, and its faults end the run as an exception.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;
using Keepshore.Playtest.Records;
using R3;

namespace Keepshore.Playtest.Scenarios.Town;

/// <summary>
/// Plays a new game without shortcuts, from the first tree to the first orders, with one restart during a payment and one during work. Checks at the end that
/// no unit of any good is lost or doubled.
/// </summary>
internal sealed class TradeScenario : BuilderScenario
{
    private const string Tent = "BuildingTradeTent", Mill = "BuildingSawmill";

    /// <summary>
    /// One ledger serves all sessions. It has to be closed before a restart, because Begin opens it
    /// on the services and the scene of the new session.
    /// </summary>
    private readonly Ledger _ledger = new();
    /// <summary>
    /// Grows by one for each completed purchase and is not reset by a restart, so the wait for
    /// twenty customers also counts those served before the second restart.
    /// </summary>
    private int _served;

    private IMarketOrdersService Orders => Services.Get<IMarketOrdersService>();

    protected override void Play()
    {
        Begin();
        Shot("01-new-game");
        Reach("BuildingHouse1", "02-house");
        Keen.Gather("Wood", 30);
        RestartInFlight();
        Shot("03-restarted");
        Reach(Tent, "04-tent");
        Keen.PlayUntil(() => _served > 0, "a customer");
        Shot("05-customer");
        Reach("BuildingWoodcutter", "06-woodcutter");
        Reach("BuildingBlacksmithUnlock", "07-smith");
        Reach(Mill, "08-sawmill");
        Keen.PlayUntil(() => Find(Mill).Entity.BuildingCollectionZone.Data.Stock.Total > 0, "planks");
        Shot("09-planks");
        RestartGame();
        Reach("BuildingSquad1", "10-spearmen");
        Reach("BuildingPier", "11-pier");
        Keen.PlayUntil(() => _served >= 20, "twenty customers");
        FillAndSkip();
        Player.WalkTo(0, -16);
        // Waits until all flying goods have landed.
        Player.Wait(5);
        string[] faults = [.. _ledger.FindFaults()];
        if (faults.Length > 0)
            throw new ScriptException(string.Join("\n", faults));
        Shot("14-accounted-for");
    }

    private void Begin()
    {
        Player.WaitUntil(() => Scenes.GetLastLevelName == SceneNames.Home && Services.Get<IBuildingsProvider>().GetTradeTent() is not null, "the town");
        // Needs the town, so it comes after the wait above, which ends only when the home scene is
        // current and has a trade tent.
        _ledger.Open(Services, Player.Loop.Scene);
        Arrive(SceneNames.Home);
        Find(Tent).Entity.TradeTent.Data.OnPurchaseProcessComplete.Subscribe(_ => _served++);
    }

    private void RestartGame()
    {
        _ledger.Close();
        Restart();
        Begin();
    }

    private void Reach(string id, string shot)
    {
        Keen.PlayUntil(() => Find(id).Level > 0, id);
        Player.Wait(.4f);
        Shot(shot);
    }

    /// <summary>
    /// Restarts while the tent is only partly paid. The purse is read before the hero steps into
    /// the zone; if it held 30 wood, the wait ends at 24 or less.
    /// </summary>
    private void RestartInFlight()
    {
        long before = Purse.GetAmount("Wood");
        Player.StopIn(Find(Tent).Entity.BuildTrigger.Data.BuildTriggerZone);
        Player.WaitUntil(() => Purse.GetAmount("Wood") < before - 5, "a part of the price in the zone");
        RestartGame();
    }

    /// <summary>Fills an order, and skips another one. The first orders have to be filled.</summary>
    private void FillAndSkip()
    {
        bool isFilled = false;
        Orders.OnClaim.Subscribe(_ => isFilled = true);
        Keen.PlayUntil(() => isFilled, "an order that is filled");
        Shot("12-filled");
        Keen.PlayUntil(() => Orders.ActiveOrders.Any(CanBeSkipped), "an order that may be skipped");
        Player.StopIn(Find(Tent).Object.Require<OcMarketOrders>().ActivateTriggerZone);
        var view = Services.Get<UiTradeOffersView>();
        Player.WaitUntil(view.IsShow, "the orders");
        Player.Wait(1);
        Player.Press(view.portraitCollectionView.GetItems().First(static item => CanBeSkipped(item.Order!)).selectBtn.Object);
        // Repeats the filter of the press above, so it yields the selected order as long as the
        // list stays as it is. The order is kept before the removal, because the wait below
        // watches the object itself.
        var order = view.portraitCollectionView.GetItems().Select(static item => item.Order!).First(CanBeSkipped);
        Player.Press(view.removeOrderBtn.Object);
        Player.WaitUntil(() => order.IsSkipped, "the end of the order");
        Player.Wait(.5f);
        Shot("13-skipped");
    }

    private static bool CanBeSkipped(OrderFromBoard order) => order is { IsManual: false, IsClaim: false };
}

/*
 * Follows trade from a first queue at the tent to several queues at the northern cashier. Play
 * builds the tent, serves it with the hero and collects the coins; SellAtCounter then adds staff
 * and higher levels and repeats the trade with bread. Give supplies goods directly, so the script
 * never has to gather them. Two kinds of zone matter: the tent's or counter's own zone takes
 * goods, while the one on its collection zone hands out the coins.
 */
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Players;

namespace Keepshore.Playtest.Scenarios.Town;

/// <summary>Sells at the tent and at the counter in the north, alone and with a clerk.</summary>
internal sealed class MarketScenario : BuilderScenario
{
    protected override void Play()
    {
        Arrive(SceneNames.Home);
        // Comes before the two builds, which draw on this purse.
        Give("Wood", 45);
        Build("BuildingHouse1", "house");
        Build("BuildingTradeTent", "tent");
        Player.WalkTo(0, -14);
        var tent = Find("BuildingTradeTent").Entity.TradeTent.Data;
        // Expects exactly three customers, so that the sale begins with a full first queue.
        Player.WaitUntil(() => tent.LevelData[0].CharacterFormation.Characters.Count == 3, "a queue");
        Player.Wait(3);
        Shot("queue");
        Give("Wood", 20);
        Player.StopIn(tent.CollectTriggerZone);
        // Five pictures, 0.6 seconds apart, cover the first three seconds of the sale.
        foreach (string moment in (ReadOnlySpan<string>)["brings", "serves", "pays", "next", "goes-on"])
        {
            Player.Wait(.6f);
            Shot(moment);
        }
        // All the coins must lie in the pile before the hero goes there, because the next steps
        // show him taking them until it is empty.
        Player.WaitUntil(() => tent.CollectionZone.Stock.Total >= 20, "coins");
        Shot("coins");
        Player.StopIn(tent.CollectionZone.CollectTriggerZone);
        Player.Wait(.6f);
        Shot("takes");
        Player.WaitUntil(() => tent.CollectionZone.Stock.Total == 0, "an empty pile");
        SellAtCounter();
    }

    /// <summary>Lets a clerk sell at the tent, and sells bread at the counter in the north.</summary>
    private void SellAtCounter()
    {
        foreach (string id in (string[])["BuildingClerk", "BuildingGateNorth", "BuildingHouse2", "BuildingCounter", "BuildingCashier"])
            Find(id).LevelUp(1);
        // The level from which guests order bread.
        Services.Get<IPlayerService>().Player.SetLevel(12);
        Give("Wood", 30);
        Player.StopIn(Find("BuildingTradeTent").Entity.TradeTent.Data.CollectTriggerZone);
        Player.Wait(2);
        // The hero leaves the tent after bringing wood, so that the picture shows the clerk at
        // work without him.
        Player.WalkTo(4, -16);
        Player.Wait(3);
        Shot("clerk");
        Find("BuildingTradeTent").LevelUp(4);
        foreach (string good in (string[])["Wood", "Fish"])
            Give(good, 60);
        Player.StopIn(Find("BuildingTradeTent").Entity.TradeTent.Data.CollectTriggerZone);
        Player.Wait(3);
        Player.WalkTo(5, -17);
        Shot("hall");
        // Read after both buildings have been raised to level 1, and kept for the rest of the
        // method.
        var (counter, cashier) = (Find("BuildingCounter").Entity.Counter.Data, Find("BuildingCashier").Entity.Cashier.Data);
        Give("Bread", 30);
        Player.WalkTo(1, 47);
        Player.Wait(3);
        Shot("guests");
        Player.StopIn(counter.CollectTriggerZone);
        Player.Wait(1.5f);
        Shot("takes-bread");
        // LevelData counts from zero, so level 1 is entry 0, and entry 2 below belongs to level 3,
        // which the cashier reaches first through LevelUp(3).
        Player.WaitUntil(() => cashier.LevelData[0].UiMarketTradeView.IsShow(), "a guest who pays");
        Player.WalkTo(0, 49);
        Shot("cashier");
        Player.WaitUntil(() => cashier.CollectionZone.Stock.Total > 0, "coins");
        Player.Wait(1);
        Shot("cashier-coins");
        Find("BuildingCashier").LevelUp(3);
        Find("BuildingHouse2").LevelUp(6);
        Give("Bread", 30);
        Player.StopIn(counter.CollectTriggerZone);
        Player.WaitUntil(() => cashier.LevelData[2].CharacterFormation.Characters.Count > 0, "a third queue");
        Player.WalkTo(-4, 49);
        Shot("queues");
    }

    /// <summary>
    /// Adds to what the purse holds, so repeated calls accumulate.
    /// </summary>
    private void Give(string good, int amount) => Purse.AddCurrency(new CurrencyAmount(Purse.GetCurrencyDataById(good), amount));
}

/*
 * Presses one key again and again in window after window and records whatever is spent. The
 * windows come from OpenWindows, and two more open when the hero stands in a zone. A subscription
 * to the spending of currencies collects faults under the name of the current window, and they are
 * checked only at the end, so one run reports them all.
 */
using Keepshore.Engine.Devices;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Ui;
using Keepshore.Playtest.Players;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Ui;

/// <summary>A player who keeps pressing Enter or Space, for example to close windows, spends nothing in any window.</summary>
public sealed class RepeatedPressTests
{
    private const int Presses = 6;

    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.Space)]
    public void RepeatedPressesSpendNothing(Key key)
    {
        using var game = new GameFixture(stage: PreparedGame.LateGame);
        game.Arrive();
        game.Wait(2);
        var inventory = game.Get<IInventoryItemsProvider>();
        var sword = inventory.GetEquippedBySlot("Weapon")!;
        string guid = sword.Guid!;
        // A known level, so that the last check can tell whether the sword was changed.
        sword.Level = 3;
        // The purse is filled so that a press on a costly button would really spend something and
        // not fail for lack of means.
        game.Set(("RegularCoins", 500_000), ("Gem", 500), ("ChestKey", 3), ("Tickets", 9), ("Iron", 500));
        // The subscription below reads this variable when something is spent, so it has to be set
        // before each window opens.
        var (window, faults) = ("", new List<string>());
        using var spending = game.Get<ICurrencyController>().OnCurrencySpend.Subscribe(amount => faults.Add($"{window}: {amount}"));
        // The first press on the map would start a journey.
        foreach (var (name, open) in OpenWindows.Of(game).Where(static item => item.Key != "map"))
        {
            window = name;
            open();
            game.Wait(.7f);
            Assert.True(game.Loop.Canvases.FocusHolder is not null, name);
            PressRepeatedly();
            // Presses may have closed the window already or opened others over it, so Escape is
            // repeated until none is left.
            while (game.Loop.Canvases.FocusHolder is not null)
            {
                game.Press(Key.Escape);
                game.Wait(.7f);
            }
        }
        // These leave the keys to the hero until the player presses one.
        foreach (var (view, zone) in new Dictionary<UiView, TriggerZone>
        {
            [game.Get<UiTradeOffersView>()] = game.Building("BuildingTradeTent").Object.Require<OcMarketOrders>().ActivateTriggerZone,
            [game.Get<UiSquadSelectView>()] = game.Building("BuildingMilitia").Entity.ProduceZone.Data.TriggerZoneActivate!,
        })
        {
            window = view.GetType().Name;
            game.Put(zone.Transform.Position);
            game.StepUntil(view.IsShow, window);
            game.Wait(.7f);
            PressRepeatedly();
        }
        Assert.Empty(faults);
        // Upgrading the sword would raise its level, and losing it would leave nothing to find
        // under its id.
        Assert.Equal(3, inventory.GetItemByGuid(guid)!.Level);

        void PressRepeatedly()
        {
            for (int i = 0; i < Presses; i++)
            {
                game.Press(key);
                game.Wait(.45f);
            }
        }
    }
}

using Keepshore.Engine.Devices;
using Keepshore.Game.Buildings.Castle;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Exchange;
using Keepshore.Game.Economy.Orders;
using Keepshore.Game.Economy.Production;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Monetization;
using Keepshore.Game.Monetization.Rewarded;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Shell.Settings;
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
        sword.Level = 3;
        game.Set(("RegularCoins", 500_000), ("Gem", 500), ("ChestKey", 3), ("Tickets", 9), ("Iron", 500));
        var (window, faults) = ("", new List<string>());
        using var spending = game.Get<ICurrencyController>().OnCurrencySpend.Subscribe(amount => faults.Add($"{window}: {amount}"));
        foreach (var (name, open) in new Dictionary<string, Action>
        {
            ["shop"] = game.Get<UiSettingsOpenView>().buttonShop.Click,
            ["hero"] = () => game.Get<UiCharacterUpgradeViewPresenter>().Open(),
            ["item"] = () => game.Get<IUiCharacterItemInfoViewPresenter>().Open(guid),
            ["disassembly"] = () => game.Get<IUiCharacterItemDisassembleViewPresenter>().Open(guid),
            ["town"] = () => game.Get<UiTownHallUpgradeViewPresenter>().Open(),
            ["market"] = () => game.Get<UIExchangePresenter>().Open(game.Building("BuildingMarket").Entity),
            ["sale"] = () => game.Get<UiExchangePopupPresenter>().Open(EExchangeType.Sell, "Planks"),
            ["purchase"] = () => game.Get<UiExchangePopupPresenter>().Open(EExchangeType.Buy, "Bread"),
            ["exchange"] = () => game.Get<UiItemSellViewPresenter>().Open(game.Building("BuildingMarket").Entity),
            ["recipes"] = () => game.Get<UiCurrencyRecipesViewHandler>().Open(game.Building("BuildingSmithy").Entity),
            ["barracks"] = () => game.Get<IUiBarracksUpgradeViewPresenter>().Open(game.Building("BuildingSquad3").Entity, hasUpgradeBeforeOpen: true),
            ["time"] = () => game.Get<UiTimerSpeedUpPopupViewPresenter>().Open("Window", "ad_rewarded_time_skip_build", static _ => { }, close: null),
            ["harvest"] = () => game.Get<UiRwChestHarvestBoostPresenter>().Open(game.Building("Castle").Entity),
            ["piles"] = () => game.Get<UiRewardedKeepsViewPresenter>().Open(),
            ["shortage"] = () => game.Get<UiPopupNotEnoughRwViewPresenter>().Open([game.MakeAmount("Planks", 9000)], game.MakeAmount("Planks", 9000)),
            ["day"] = () => game.Get<IUiDailyActivityViewPresenter>().Open(),
        })
        {
            window = name;
            open();
            game.Wait(.7f);
            Assert.True(game.Loop.Canvases.FocusHolder is not null, name);
            PressRepeatedly();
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
            game.Get<HeroStance>().Put(zone.Transform.Position);
            game.StepUntil(view.IsShow, window);
            game.Wait(.7f);
            PressRepeatedly();
        }
        Assert.Empty(faults);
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

/*
 * Builds a table that maps a short name to an action, and each action opens one window in a
 * running game. Tests walk through the table, run an action, examine the window that holds the
 * focus, and close it before they take the next entry. The names serve as labels in failure
 * messages and as keys for leaving an entry out. The map stands last, because one test presses
 * Enter in it and then closes nothing, so no other window may follow.
 */
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Construction.Castle;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Goods.Exchange;
using Keepshore.Game.Goods.Production;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Monetization;
using Keepshore.Game.Monetization.Rewarded;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Shell.Settings;

namespace Keepshore.Game.Tests.Ui;

/// <summary>The windows that take the keys which steer the hero, and how to open each in a late game.</summary>
internal static class OpenWindows
{
    /// <summary>
    /// Needs a game in which a weapon is equipped and the market, smithy, third squad building and
    /// castle can be found. Building the table opens nothing. Entries written as a plain method
    /// reference fetch their presenter right here, while the lambdas look up theirs, and their
    /// building, only when they run.
    /// </summary>
    public static IReadOnlyDictionary<string, Action> Of(GameFixture game)
    {
        // Read once, while the table is built, so the item and disassembly windows get the same
        // sword. With an empty weapon slot, this line throws and no window can be tested.
        string sword = game.Get<IInventoryItemsProvider>().GetEquippedBySlot("Weapon")!.Guid!;
        return new Dictionary<string, Action>
        {
            ["shop"] = game.Get<UiShopViewPresenter>().Open,
            ["settings"] = game.Get<UiSettingsViewPresenter>().Open,
            ["hero"] = () => game.Get<UiCharacterUpgradeViewPresenter>().Open(),
            ["gear"] = () => game.Get<UiCharacterUpgradeViewPresenter>().Open(EFeatureUnlockType.Equipment),
            ["item"] = () => game.Get<IUiCharacterItemInfoViewPresenter>().Open(sword),
            ["disassembly"] = () => game.Get<IUiCharacterItemDisassembleViewPresenter>().Open(sword),
            ["merge"] = () => game.Get<IUiCharacterItemMergeViewPresenter>().Open(["Weapon"], null),
            ["reward"] = () => game.Get<IUiCharItemReceivedInfoViewPresenter>().OpenChestReward([new("Axe_Epic", 1)], [game.MakeAmount("Gem", 5)], null),
            ["town"] = () => game.Get<UiTownHallUpgradeViewPresenter>().Open(),
            ["drill"] = game.Get<UiUnitUpgradeViewPresenter>().Open,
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
            ["gems"] = () => game.Get<UiOfferNotEnoughViewPresenter>().Open(game.MakeAmount("Gem", 120)),
            ["level"] = () =>
            {
                // No experience is given here. The entry goes straight into the save, and each run
                // of this action adds another 2.
                game.Save.LevelUpRaw.Add(2);
                // The signal carries the saved list itself, so the entry has to be added before it
                // is fired.
                game.Fire(new SignalUpgradeCastleLevelUpRaw(game.Save.LevelUpRaw));
            },
            ["day"] = () => game.Get<IUiDailyActivityViewPresenter>().Open(),
            ["rating"] = () => game.Get<UiRateUsPresenter>().Show(),
            ["help"] = () => game.Get<SupportPage>().Open(),
            // Its first press begins a journey, which ends the level.
            ["map"] = () => game.Get<UiBattleActivateMapViewPresenter>().Open(),
        };
    }
}

/*
 * Drives one prepared game through building, trading, conquest, a mission, gear and the daily
 * gift, then compares the state before and after a restart. Play runs the steps in a fixed order,
 * because they share one purse and one set of gear: the pier is paid for before wood is sold, and
 * the gear is listed before the conquest adds to it. Describe turns the state into text, which
 * serves both as the sign that the gift has arrived and as the final check. A step that touches
 * state missing from Describe would go unchecked after the restart.
 */
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;

namespace Keepshore.Playtest.Scenarios.Tours;

/// <summary>
/// Plays a little of each part of the game: builds the pier, sells at the tent, conquers an island, equips its sword, takes the reward of a goal, takes the
/// daily gift, and checks after a restart that everything is unchanged.
/// </summary>
internal sealed class RoadScenario() : SailorScenario(Ready)
{
    /// <summary>
    /// Ready leaves this key out, so that BuildPier has something to build, and Describe reports
    /// its level.
    /// </summary>
    private const string Pier = "BuildingPier";

    /// <summary>
    /// The buildings are copied without the pier, and the indexers then add or overwrite three
    /// levels, so FirstIsland itself stays as it is. The purse has to cover the pier and leave wood
    /// for Trade.
    /// </summary>
    private static readonly PreparedGame Ready = PreparedGame.FirstIsland with
    {
        // Far enough from the next level that its rewards don't change the sums.
        PlayerLevel = 5,
        Mission = 13,
        Buildings = new(PreparedGame.FirstIsland.Buildings.Where(static building => building.Key != Pier))
        {
            ["Castle"] = 2, ["BuildingTradeTent"] = 2, ["BuildingSquad1"] = 4,
        },
        Purse = new() { [Coins] = 100, ["Wood"] = 160, ["Planks"] = 30 },
    };

    /// <summary>
    /// Looked up on each use, so that Describe doesn't hold on to a provider from before the
    /// restart.
    /// </summary>
    private IInventoryItemsProvider Gear => Services.Get<IInventoryItemsProvider>();

    protected override void Play()
    {
        Arrive(SceneNames.Home);
        BuildPier();
        Trade();
        // The spread copies the GUIDs now. Listed after the conquest, they would include the loot,
        // and the search for an item that is not among them would find nothing.
        string?[] own = [.. Gear.GetAvailableItems().Select(static item => item.Guid)];
        Conquer("island");
        FinishMission();
        Wear(Gear.GetAvailableItems().First(item => !own.Contains(item.Guid)));
        TakeGift();
        // Waits until all flying goods have landed.
        Player.Wait(3);
        // Taken after the last change and just before the restart, as the comparison is by exact
        // text. Describe sorts currencies and equipped items, so a different order after loading
        // doesn't count as a difference.
        string before = Describe();
        Restart();
        Arrive(SceneNames.Home);
        Player.Wait(1);
        Shot("restarted");
        Check(Describe() == before, $"After the restart there is\n{Describe()}\ninstead of\n{before}");
    }

    /// <summary>Describes everything that the script has changed.</summary>
    private string Describe() => $"""
        {string.Join(", ", Purse.Currencies.OrderBy(static currency => currency.Key))}
        {string.Join(", ", Gear.GetEquippedItems().Select(static item => $"{item.Id} {item.Guid}").Order())} of {Gear.GetAvailableItems().Count}
        Pier {Find(Pier).Level}, island {Scenes.CurrentLevelIndex}, mission {Services.Get<IMissionsController>().GetCurrentMissionIndex()}
        A gift waits: {Services.Get<IDailyRewardController>().HasAttention()}
        """;

    private void BuildPier()
    {
        // Works out what must remain of each currency in the price. With 160 wood and a price of
        // 60, for example, exactly 100 must be left. ToList fixes these numbers before Build; a
        // lazy query would read the purse after payment and subtract the price twice.
        var left = Find(Pier).BuildingData.PricesBuild.Select(price => (price.Id, Amount: Purse.GetAmount(price.Id) - price.Amount)).ToList();
        Build(Pier, "pier");
        Check(left.TrueForAll(price => Purse.GetAmount(price.Id) == price.Amount), "The pier has cost more or less than its price");
    }

    private void FinishMission()
    {
        var (done, missions) = (Services.Get<UiMissionsView>().uiMissionDoneView, Services.Get<IMissionsController>());
        Player.WaitUntil(() => done.IsShow() && done.buttonGetReward.IsInteractable, "the end of a mission");
        Player.WaitFor(new ControlInReach(Player.Loop.Canvases, done.buttonGetReward), timeout: 15);
        Player.Wait(.6f);
        Shot("mission");
        // The reward is looked up by the current mission's index before the button is pressed, so
        // the wait below compares with the mission that has just ended even if the index moves on.
        var reward = Services.Get<GameConfig>().GetMissionsData().MissionsDatas[missions.GetCurrentMissionIndex()].GetReward(Purse)!;
        long before = Purse.GetAmount(reward.Id);
        Player.Press(done.buttonGetReward.Object);
        // At least the reward must arrive; other income in the same currency doesn't disturb the
        // wait.
        Player.WaitUntil(() => Purse.GetAmount(reward.Id) >= before + reward.Amount, $"{reward} for the mission");
    }

    /// <summary>Brings wood to the tent, serves there, and takes the customers' coins.</summary>
    private void Trade()
    {
        const int Enough = 10;
        // The coins are counted before the sale, as the base for the last wait: starting from 100,
        // it needs 110 or more.
        var (tent, coins) = (Find("BuildingTradeTent").Entity.TradeTent.Data, CoinCount);
        Player.StopIn(tent.CollectTriggerZone);
        Player.WaitUntil(() => tent.CollectionZone.Stock.Total >= Enough, "customers who pay", timeout: 120);
        Shot("trade");
        Player.StopIn(tent.CollectionZone.CollectTriggerZone);
        // Both conditions are needed: an empty pile alone doesn't prove that the coins have
        // reached the purse.
        Player.WaitUntil(() => tent.CollectionZone.Stock.Total == 0 && CoinCount >= coins + Enough, "their coins");
        Shot("traded");
    }

    private void Wear(InventoryItemDto loot)
    {
        // Index of the tab that must list the loot, so the conquered item has to be a weapon.
        const int Weapon = 1;
        var (window, info) = (Services.Get<UiCharacterUpgradeView>(), Services.Get<UiCharacterItemInfoView>());
        Player.Press(Services.Get<UiInventoryButtonView>().button.Object);
        Player.WaitUntil(window.IsShow, "the hero's window");
        Player.Press(window.toggleStates[Weapon].Object);
        // The search is passed as a function and yields null as long as no cell carries the loot's
        // GUID.
        Player.Press(() => window.Object.FindAll<UiInventoryCell>().Find(cell => cell.Guid == loot.Guid)?.Object, "the loot");
        Player.Press(info.buttonEquip.Object);
        Player.WaitUntil(() => loot.IsEquip, "the loot in his hand");
        Player.Wait(.7f);
        Shot("worn");
        Close(window);
    }

    private void TakeGift()
    {
        var window = Services.Get<UiDailyActivityView>();
        // Purse, gear and the waiting gift are all part of this text, so the wait below needs no
        // knowledge of what the gift contains.
        string before = Describe();
        Player.Press(Services.Get<UiDailyRewardsButtonView>().button.Object);
        Player.WaitUntil(window.IsShow, "the window of the day");
        Player.Press(window.uiTabDailyRewardView.arrayDailyRewardDayFrames[0].Object);
        Player.WaitUntil(() => Describe() != before, "the gift");
        Shot("gift");
        Close(window);
    }
}

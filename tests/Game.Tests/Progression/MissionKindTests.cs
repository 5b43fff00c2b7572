/*
 * Begins single missions of each tested kind beside the story, does what they ask for and checks
 * their progress, completion and arrows. Begin creates and initialises a mission from a kind and
 * up to three parameters, and CompleteInTwoSteps drives it to its end in two equal steps. Most
 * tests also do something similar that must not count, such as giving stone for a wood mission or
 * skipping an order. The game starts from a prepared save in which the player has already got as
 * far as the first island, so some goals are partly or wholly reached when a mission begins. Two
 * tests reach into the story itself, by replacing its rows or by setting its index.
 */
using System.Globalization;
using Keepshore.Engine.Entities;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Attacks;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Construction;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Players;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Progression;

/// <summary>Missions are completed by exactly what their kind requires.</summary>
public sealed class MissionKindTests : IDisposable
{
    /// <summary>
    /// The expected numbers below depend on this stage, for example the cleared plot of the
    /// sawmill, the level of the first house and the island that is already taken.
    /// </summary>
    private readonly GameFixture _game = new(stage: PreparedGame.FirstIsland);

    public MissionKindTests() => _game.Arrive();

    private IBuildingsProvider Buildings => _game.Get<IBuildingsProvider>();
    private ICharactersController Characters => _game.Get<ICharactersController>();

    [Fact]
    public void GoodsAreGatheredDeliveredAndFetched()
    {
        var gather = Begin("Get_X_ResOfType_Y", "20", "Wood");
        // The arrow hangs below an object that can be harvested, so a gathering mission leads to
        // the source of the goods.
        Assert.NotNull(_game.Loop.Scene.Find<TargetIndicatorBase>()!.Object.FindAbove<CollectedResource>());
        // Stone must not count: after the first 10 wood the text has to be "10/20".
        _game.Give("Stone", 50);
        CompleteInTwoSteps(gather, "10/20", () => _game.Give("Wood", 10));
        CompleteInTwoSteps(Begin("Get_X_ResOfType_Y_Tutorial", "20", "Wood"), "10/20", () => _game.Give("Wood", 10));

        var tent = Buildings.GetTradeTent()!;
        // The two missions above brought 40 wood, which covers the four payments of 10 here and in
        // the next line.
        CompleteInTwoSteps(Begin("Spend_X_ResOfType_Y_In_Z", "20", "Wood", "BuildingTradeTent"), "10/20", () => Spend("Wood", 10));
        CompleteInTwoSteps(Begin("Spend_X_ResOfType_Y_In_Z_Tutorial", "20", "Wood", "BuildingTradeTent"), "10/20", () => Spend("Wood", 10));

        // Goods fetched from a building are counted in full, while gathered goods are abbreviated.
        // Both missions are begun only for their texts.
        Assert.Equal(["0/4200", "0/4.2K"],
            [Begin("Get_X_ResOfType_Y_From_Z", "4200", "RegularCoins", "BuildingTradeTent").GetProgressBarText(),
            Begin("Get_X_ResOfType_Y", "4200", "Wood").GetProgressBarText()]);
        var fetch = Begin("Get_X_ResOfType_Y_From_Z", "6", "RegularCoins", "BuildingTradeTent");
        Assert.Equal("Trade tent: fetch coins", fetch.GetCaption());
        // Coins from elsewhere don't count. Only the 6 that the hero picks up at the tent complete
        // the mission, so he has to walk there.
        _game.Give("RegularCoins", 50);
        tent.BuildingCollectionZone.Data.Stock.Add("RegularCoins", 6);
        _game.WalkTo(tent.BuildingCollectionZone.Data.CollectTriggerZone.Transform.Position);
        _game.StepUntil(() => fetch.IsCompleted, "the coins");
    }

    [Fact]
    public void PlotsAreClearedAndBuildingsAndThePlayerGainLevels()
    {
        // The stumps are already cleared in this save. Init has to notice that, as no further
        // event will come.
        var plot = Begin("UnlockBuildingByDestroyResource_X", "BuildingSawmill");
        Assert.Equal((true, "6/6"), (plot.IsCompleted, plot.GetProgressBarText()));
        var house = _game.Building("BuildingHouse1");
        // Each step raises the house by one level. The text "3/4" after the first one shows that
        // it starts at level 2.
        CompleteInTwoSteps(Begin("UpgradeBuilding_X_ToLevel_Y", "BuildingHouse1", "4"), "3/4", () => house.LevelUp());

        // Asks for one level more than the save has, so the mission can't be complete from the
        // start whatever the stage holds.
        var grow = Begin("GetLevel_X", $"{_game.Save.PlayerLevel + 1}");
        Assert.False(grow.IsCompleted);
        _game.Give("Experience", 200);
        Assert.True(grow.IsCompleted);
    }

    [Fact]
    public void OrdersCountOnlyWhenTheyAreDelivered()
    {
        var board = _game.Get<IMarketOrdersService>();
        board.RegenerateOrders();
        var orders = Begin("Complete_X_Orders", "1");
        // A skipped order leaves the board as well, but it must not count as delivered.
        board.Claim(board.ActiveOrders[1], isSkipped: true);
        Assert.Equal(("0/1", false), (orders.GetProgressBarText(), orders.IsCompleted));
        var order = board.ActiveOrders[0];
        // The hero needs the goods in hand before the order can be claimed as a delivery.
        foreach (var line in order.Requires!)
            _game.Give(line.Id!, line.Amount);
        board.Claim(order, isSkipped: false);
        Assert.True(orders.IsCompleted);
    }

    /// <summary>
    /// The claim goes straight to the controller, so the two chests can follow each other without a
    /// window or a wait.
    /// </summary>
    [Fact]
    public void ChestsAreOpened() => CompleteInTwoSteps(Begin("Open_X_Chests", "2"), "1/2", () => _game.Get<IShopChestController>().Claim("chest_free"));

    [Fact]
    public void GearIsImprovedAndMergedAndLessonsAreTaken()
    {
        var inventory = _game.Get<IInventoryItemsProvider>();
        // Pays for the improvements below.
        _game.Give("RegularCoins", 5000);
        string sword = inventory.CreateItem("Sword_Normal", save: true).Guid!;
        CompleteInTwoSteps(Begin("UpgradeEquipment_X_Times", "2"), "1/2", () => inventory.Upgrade(sword, fireEvents: true));
        var merge = Begin("MergeEquipment_X_Times", "1");
        // Three separate items of the lower rarity become one of the higher. The mission counts
        // the merge, not the items, so one call completes it.
        inventory.Merge("Axe_Rare", [.. Enumerable.Range(0, 3).Select(_ => inventory.CreateItem("Axe_Normal", save: true).Guid!)]);
        Assert.True(merge.IsCompleted);

        // The lesson starts at level 1, so the first step gives "2/3". The parameter is the name
        // of the enum value used in the call.
        CompleteInTwoSteps(Begin("UpgradeSkill_X_ToLevel_Y", "ObjectsDamageItemTypeAxe", "3"), "2/3",
            () => _game.Get<IUpgradeSequenceController>().UpgradeCharacter(Characters.PlayerMain!, EUpgradeSequenceType.ObjectsDamageItemTypeAxe));
    }

    [Fact]
    public void ALaunchAndAnotherMissionCount()
    {
        var launch = Begin("GameLaunch", "1");
        var passed = Begin("Complete_X_Missions", "1");
        Assert.False(launch.IsCompleted);
        // The rows have to be replaced before the index is set, because that begins the mission at
        // this index. The dummy ends by itself, which gives the second mission something to count.
        _game.Get<GameConfig>().GetMissionsData().MissionsDatas = [new() { MissionType = "DummyMission" }];
        _game.Get<IMissionsController>().SetNewMissionIndexDebug(0);
        _game.Wait(1.1f);
        Assert.True(launch.IsCompleted && passed.IsCompleted);
    }

    [Theory]
    [InlineData("Get_X_ResOfType_Y_From_Z", "BuildingSawmill")]
    [InlineData("Get_X_ResOfType_Y", "")]
    public void TheArrowLeadsToAnEmptyPileOnlyWhileItFills(string kind, string building)
    {
        var mill = _game.Building("BuildingSawmill").Entity;
        var (pile, machine) = (mill.BuildingCollectionZone.Data, mill.ResourceConverter.Data);
        // Both stocks are emptied, so that from here on the arrow depends only on what the test
        // adds.
        pile.Stock.Take("Planks", 1000);
        machine.Stock.Take("Wood", 1000);
        Begin(kind, "6", "Planks", building);
        // With nothing in the pile and nothing in the machine, the player has to bring wood first.
        Assert.True(IsShown(machine.DropTriggerZone.Object));
        // Wood in the machine will become planks, so waiting at the pile makes sense even while it
        // is empty. Once the wood is taken out, the arrow goes back.
        machine.Stock.Add("Wood", 3);
        Assert.True(IsShown(pile.CollectTriggerZone.Object));
        machine.Stock.Take("Wood", 3);
        Assert.True(IsShown(machine.DropTriggerZone.Object));
        // One finished plank is enough to lead to the pile, although the machine is empty again.
        pile.Stock.Add("Planks", 1);
        Assert.True(IsShown(pile.CollectTriggerZone.Object));
    }

    [Fact]
    public void TheArrowLeadsToTreesWhileTheHeroHasTooLittleWoodToDeliver()
    {
        var tent = Buildings.GetTradeTent()!.TradeTent.Data.CollectTriggerZone.Object;
        // One less than the mission requires. The next unit makes it 10 and turns the arrow to the
        // tent.
        _game.Set(("Wood", 9));
        var deliver = Begin("Spend_X_ResOfType_Y_In_Z_Tutorial", "10", "Wood", "BuildingTradeTent");
        Assert.False(IsShown(tent));
        _game.Give("Wood", 1);
        Assert.True(IsShown(tent));
        // What counts is the rest, not the whole price: 9 of 10 are paid, 1 is missing and the
        // hero holds 1, so the arrow stays at the tent.
        Spend("Wood", 9);
        Assert.True(IsShown(tent));
        _game.Set(("Wood", 0));
        // A change of another currency must not bring the arrow back while the hero has no wood.
        _game.Give("Stone", 1);
        Assert.False(IsShown(tent));
        _game.Give("Wood", 1);
        Assert.True(IsShown(tent));
        Spend("Wood", 1);
        Assert.True(deliver.IsCompleted);
    }

    [Fact]
    public void ThePlayerIsLedToBattlesForANewLevel()
    {
        Begin("GetLevel_X", "20");
        var mark = _game.Loop.Scene.Find<StartBattleTriggerZone>()!.TriggerZone.Object;
        // Other indicators may be in the scene, such as that of the story, so it is enough that
        // one of them hangs directly below the mark.
        Assert.Contains(_game.Loop.Scene.FindAll<TargetIndicatorBase>(), arrow => arrow.Object.Parent == mark);
    }

    [Fact]
    public void MissionsOnIslandsAreCompleted()
    {
        // Indices of missions in the story. The one for a lesson is current during the battle; the one for a second island only afterwards.
        const int Lesson = 7, Island = 27;
        _game.Get<IMissionsController>().SetNewMissionIndexDebug(Lesson);
        var attack = Begin("Attack_X_Times", "1");
        _game.WalkTo(_game.Loop.Scene.Find<StartBattleTriggerZone>()!.TriggerZone.Transform.Position);
        var (start, map) = (_game.Get<UiBattleActivateView>(), _game.Get<UiBattleActivateMapView>());
        _game.StepUntil(() => start.buttonBattleActivateTravel.IsAvailable, "the button");
        start.buttonBattleActivateTravel.Click();
        _game.StepUntil(() => map.buttonBattleActivateMap.IsAvailable, "the map");
        map.buttonBattleActivateMap.Click();
        // The attack counts at the click on the map, before the island is loaded.
        Assert.True(attack.IsCompleted);
        _game.Arrive("island_reedbank");

        var (defeat, shoot, win) = (Begin("Defeat_X_Enemies", "2"), Begin("Destroy_X_Enemy_Units_From_Ballista", "1"), Begin("Win_X_Battles", "1"));
        // The victories in the save belong to the story.
        var daily = _game.Get<MissionFactory>().MakeDaily(new() { MissionType = "WinBattle_X_Times", ParamX = "1" })!;
        // This mission comes from the factory and not from Begin, so it has to be initialised
        // here. It must be done before the battle is won, as it counts victories from now on.
        daily.Init();
        var gift = First(Buildings.GetGiveItemOnDestroy());
        var pickup = Begin("Pickup_Interactive_Object_X", gift.GetObject().Name);
        // The hero strikes the first raider and a ballista the second. Only the attacker named in
        // the damage differs, which is what the mission for the ballista looks at.
        Characters.Enemies[0].ApplyDamage(new DamageData(float.MaxValue, Characters.PlayerMain), isBaseTarget: true);
        _game.StepUntil(() => defeat.GetProgressBarText() == "1/2", "the first raider");
        Assert.False(shoot.IsCompleted);
        // The first raider may still be in the list although he is dead, so the next target has to
        // be one who is alive.
        Characters.Enemies.First(static enemy => !enemy.IsDeath)
            .ApplyDamage(new DamageData(float.MaxValue, First(Buildings.GetBallista()).Building), isBaseTarget: true);
        _game.StepUntil(() => shoot.IsCompleted, "the bolt");
        Assert.False(win.IsCompleted || pickup.IsCompleted);
        // A hero who stays beside the chest opens it.
        Characters.PlayerMain!.Agent!.Warp(gift.GetPosition());
        _game.StepUntil(() => pickup.IsCompleted, "the contents of the chest");
        var find = _game.Get<UiCharItemReceivedInfoView>();
        _game.StepUntil(() => find.buttonClose.IsAvailable, "the page with the contents");
        // The page with the contents is closed before the battle is brought to its end.
        _game.Press(find.buttonClose);
        Characters.KillAllEnemies();
        // The raiders alone aren't enough here: the enemy buildings are removed too before the
        // victory is awaited.
        _game.Get<IBuildingsController>().DestroyAllEnemyBuildings();
        _game.StepUntil(() => defeat.IsCompleted, "the other raiders");
        _game.StepUntil(() => win.IsCompleted && daily.IsCompleted, "the victory");

        // The first island was taken before the mission, so it doesn't count.
        _game.Get<ISceneController>().LoadGameLevel();
        _game.Arrive();
        _game.Get<IMissionsController>().SetNewMissionIndexDebug(Island);
        _game.Wait(1);
        Assert.False(_game.Save.HasMissionActiveReward);

        // The next one counts, although the mission exists only at home.
        _game.Sail();
        // The victory is declared directly, as the fight itself has been covered above.
        _game.Get<IBattleController>().Win();
        _game.Get<ISceneController>().LoadGameLevel();
        _game.Arrive();
        Reader.Follow(_game.Services, _game.Loop.Tweens, seconds: 0);
        _game.StepUntil(() => _game.Save.HasMissionActiveReward, "the reward for the island");
    }

    [Fact]
    public void AllMissionsOfTheStoryAreValid()
    {
        var config = _game.Get<GameConfig>();
        foreach (var row in config.GetMissionsData().MissionsDatas)
        {
            var mission = _game.Get<IMissionsController>().CreateMission(row)!;
            var faults = new List<string>();
            // Subscribed before Init, because faults in the parameters are reported while the
            // mission is initialised.
            mission.OnCompleteWithError.Subscribe(faults.Add);
            mission.Init();
            Assert.Empty(faults);
            Assert.True(mission.GetCaption().Length > 0 && mission.GetReward() is not null
                && config.GetIcon(row.IconID) is not null, $"{row}");
            // Level 1 would be reached from the start and a level above the maximum could never be
            // reached, so both would make a useless goal.
            if (row.MissionType == "UpgradeBuilding_X_ToLevel_Y")
                Assert.InRange(int.Parse(row.ParamY, CultureInfo.InvariantCulture), 2, config.GetBuildingData(row.ParamX)!.MaxLevel);
            // Otherwise the missions of earlier rows would go on reacting while later ones are
            // checked.
            mission.Dispose();
        }
    }

    /// <summary>
    /// The saved share times the requirement is rounded: 5 × .5 = 2.5 shows 2, 5 × .9 = 4.5 shows 4
    /// and 3 × .5 = 1.5 shows 2. Rounding halves up would show 3/5 and a full 5/5 in the first two
    /// rows.
    /// </summary>
    [Theory]
    [InlineData(5, .5f, "2/5")]
    [InlineData(5, .9f, "4/5")]
    [InlineData(3, .5f, "2/3")]
    public void RestoredProgressIsRoundedHalfToEven(int required, float saved, string shown)
    {
        var mission = Begin("Defeat_X_Enemies", $"{required}");
        mission.SetProgress(saved);
        Assert.Equal(shown, mission.GetProgressBarText());
    }

    /// <summary>
    /// With a requirement of 0 no event is needed: the mission is already complete when Begin
    /// returns.
    /// </summary>
    [Theory]
    [InlineData("Defeat_X_Enemies")]
    [InlineData("WinBattle_X_Times")]
    public void AMissionThatRequiresNothingIsCompleted(string kind) => Assert.True(Begin(kind, "0").IsCompleted);

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Pays through the controller without sending the hero to a building.
    /// </summary>
    private void Spend(string currency, long amount) => _game.Get<ICurrencyController>().SpendCurrency(_game.MakeAmount(currency, amount));

    /// <summary>
    /// Compares the direct parent only: an arrow on a child of the place, or on the building around
    /// it, doesn't count.
    /// </summary>
    private bool IsShown(SceneObject place) => _game.Loop.Scene.FindAll<TargetIndicatorBase>().Exists(arrow => arrow.Object.Parent == place);

    /// <summary>
    /// The mission runs beside the story and doesn't become its current one. Init may already
    /// complete it if the save meets the goal. An unknown kind yields no mission, and Init then
    /// throws.
    /// </summary>
    private Mission Begin(string kind, string x, string y = "", string z = "")
    {
        var mission = _game.Get<IMissionsController>().CreateMission(new() { MissionType = kind, ParamX = x, ParamY = y, ParamZ = z })!;
        mission.Init();
        Assert.False(mission.HasError);
        return mission;
    }

    /// <summary>
    /// Throws on an empty group, so a test fails here with a clear reason instead of at a later
    /// null.
    /// </summary>
    private static GameEntity First(Group<GameEntity> group)
    {
        foreach (var entity in group)
            return entity;
        throw new InvalidOperationException("There is none on this island");
    }

    /// <summary>Acts twice, and checks that the mission is halfway in between and completed at the end.</summary>
    private static void CompleteInTwoSteps(Mission mission, string halfway, Action act)
    {
        // The action has to bring exactly half of the requirement and take effect at once, as no
        // frame passes before the checks. A completed mission must also have disposed of itself.
        act();
        Assert.Equal((halfway, false), (mission.GetProgressBarText(), mission.IsCompleted));
        act();
        Assert.True(mission is { IsCompleted: true, IsDispose: true });
    }
}

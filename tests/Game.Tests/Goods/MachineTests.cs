/*
 * Plays the second chapter through GameFixture and checks the buildings that make goods: the
 * sawmill and the bakery convert whatever lies in their stock, while the smithy works on one
 * recipe that is chosen and paid for in a window. A test sets the purse or fills stocks directly,
 * leads the hero into a zone, runs steps until a pile or recipe reaches a state, and then compares
 * amounts. Finished goods lie on the pile of the building until someone takes them. Tests that
 * restart the game must call Arrive again before they play on.
 */
using System.Numerics;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Solids;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Goods.Production;
using Keepshore.Playtest.Players;
using Xunit;

namespace Keepshore.Game.Tests.Goods;

/// <summary>Buildings that turn goods into other goods: each unit is paid for once, and none is lost on the way.</summary>
public sealed class MachineTests : IDisposable
{
    private readonly GameFixture _game = new(stage: PreparedGame.SecondChapter);

    public MachineTests() => _game.Arrive();

    /// <summary>
    /// These properties look everything up on each access, because Restart composes a new game. A
    /// building kept in a local variable from before would belong to the old one.
    /// </summary>
    private BuildingView Mill => _game.Building("BuildingSawmill");
    private OcResourceConverter Saw => Mill.Entity.ResourceConverter.Data;
    private BuildingView Smithy => _game.Building("BuildingSmithy");
    private OcResourceRecipes Recipes => Smithy.Entity.ResourceRecipes.Data;
    private Vector3 Desk => Smithy.Object.FindNamed("Desk")!.Transform.Position;
    private UiCurrencyRecipesView Window => _game.Get<UiCurrencyRecipesView>();

    [Fact]
    public void ThreeLogsBecomeOnePlankAndARestartLosesNone()
    {
        // Twenty logs make 6 planks from 18 and leave 2, so the sum stays 2 + 3 × 6 = 20. The sum
        // leaves out planks in the purse, so the hero must stay off the pile.
        _game.Set(("Wood", 20), ("Planks", 0));
        _game.WalkTo(Saw.DropTriggerZone.Transform.Position);
        _game.StepUntil(() => Pile(Mill) > 0, "a plank");
        Assert.Equal(20, CountLogs());
        _game.Restart();
        _game.Arrive();
        Assert.Equal(20, CountLogs());
        _game.StepUntil(() => Pile(Mill) == 6, "all planks");
        _game.Wait(6);
        // The rest is too little for another run.
        Assert.Equal((6, 20), (Pile(Mill), CountLogs()));

        // A plank counts as the three logs that it was made from.
        long CountLogs() => _game.GetAmount("Wood") + Saw.Stock["Wood"] + 3 * Pile(Mill);
    }

    [Fact]
    public void AFullPileStopsTheSawUntilTheHeroEmptiesIt()
    {
        var pile = Mill.Entity.BuildingCollectionZone.Data;
        Saw.Stock.Receive("Wood", 30);
        // The pile is filled to its maximum at this level, so the saw has no room for a single
        // plank and must leave the 30 logs alone.
        pile.Stock.Receive("Planks", pile.MaxResourceAmount(Mill.Level));
        _game.Wait(6);
        Assert.Equal((30, pile.MaxResourceAmount(Mill.Level)), (Saw.Stock["Wood"], pile.Stock.Total));
        var (sign, mark) = (Mill.Object.Find<UiCurrencyConverterView>()!, pile.CollectTriggerZone.Object.Find<UiCurrencyView>()!);
        // The first pair compares the sign with the mark at the pile, the second the scales of the
        // mark's own text and icon.
        Assert.Equal((mark.textAmount.Text, mark.textAmount.Transform.Scale), (sign.textCurrencyInCount!.Text, mark.icon.Transform.Scale));
        var input = Assert.Single(sign.collectionCurrencyView.GetItems());
        Assert.Equal(("30", $"/{Saw.Stock.Capacity("Wood")}"), (input.textAmount.Text, input.textMaximum!.Text));
        // The product is dark while the saw stands still.
        Assert.NotEqual(Colour.White, sign.imageCurrencyOutIcon.Tint);
        // Planks in the purse and on the pile are counted together, because the walk moves the
        // second into the first.
        long planks = _game.GetAmount("Planks") + pile.Stock.Total;
        _game.WalkTo(pile.CollectTriggerZone.Transform.Position);
        _game.StepUntil(() => Saw.Stock["Wood"] == 0 && pile.Stock.Total == 0, "the last plank");
        _game.Wait(1);
        // The 30 waiting logs give 10 planks at three logs each.
        Assert.Equal(planks + 10, _game.GetAmount("Planks"));
    }

    [Fact]
    public void TheHeroFillsAMillOnceAVisitAndNotWhileItsPileIsFull()
    {
        var (pile, place) = (Mill.Entity.BuildingCollectionZone.Data, Saw.DropTriggerZone.Transform.Position);
        // With an empty saw, one filling takes exactly its capacity from the purse.
        Saw.Stock.Take("Wood", Saw.Stock["Wood"]);
        _game.Set(("Wood", 1000));
        _game.WalkTo(place);
        _game.Wait(10);
        // If the hero also refilled the room that the saw makes while he stands there, less than
        // this would be left.
        long left = 1000 - Saw.Stock.Capacity("Wood");
        Assert.Equal(left, _game.GetAmount("Wood"));

        pile.Stock.Receive("Planks", pile.MaxResourceAmount(Mill.Level));
        // Stepping four units away and back counts as a new visit. Without it, an unchanged purse
        // would prove nothing about the full pile.
        _game.WalkTo(place - new Vector3(0, 0, 4));
        _game.WalkTo(place);
        _game.Wait(3);
        Assert.Equal(left, _game.GetAmount("Wood"));
    }

    /// <summary>A carrier can't divide a piece, so he would wait for ever with one that never fits.</summary>
    [Theory]
    [InlineData("BuildingHirePost", "BuildingWoodcutter", "BuildingSawmill")]
    [InlineData("BuildingCarter", "BuildingFarm", "BuildingBakery")]
    public void ACarrierBringsGoodsOfTheLargestPileToAMachineOfTheFirstLevel(string employer, string source, string machine)
    {
        _game.Get<GameConfig>().GetAdConfigData().RwTransportersEnabled = false;
        foreach (string id in (string[])[source, machine, employer])
            _game.Building(id).SetLevel(1);
        var (pile, input) = (_game.Building(source).Entity.BuildingCollectionZone.Data, _game.Building(machine).Entity.ResourceConverter.Data);
        // What is too little for another run stays in the machine.
        input.Stock.Take(pile.Good, input.Stock[pile.Good]);
        // One unit short of a run is the most that can lie there unused, so the carrier finds the
        // least room. With three logs to a run, that would be two.
        input.Stock.Receive(pile.Good, input.ConvertData[0].Required - 1);
        // The machine can't start a run with this amount, so its total doesn't fall before the
        // delivery.
        long before = input.Stock.Total;
        // The limit is raised before the goods arrive, so that the pile has room for all of them.
        pile.Stock.Limit = 2000;
        pile.Stock.Receive(pile.Good, 2000);
        _game.StepUntil(() => input.Stock.Total > before, "the goods in the machine");
    }

    /// <summary>The hero can't divide a sheaf either. What is too little for another run stays in the bakery.</summary>
    [Fact]
    public void TheLargestSheafFitsIntoABakeryOfTheFirstLevel()
    {
        _game.Get<IPlayerService>().Player.SetLevel(_game.Get<GameConfig>().GetLevelsConfigData().XpLevels.Count);
        // A farm of level 5 against a bakery of level 1 sets a large sheaf against a small stock.
        _game.Building("BuildingFarm").SetLevel(5);
        _game.Building("BuildingBakery").SetLevel(1);
        var (pile, input) = (_game.Building("BuildingFarm").Entity.BuildingCollectionZone.Data, _game.Building("BuildingBakery").Entity.ResourceConverter.Data);
        // Adding only the difference fills the pile exactly to its limit, whatever lay there
        // before.
        pile.Stock.Receive("Grain", pile.Stock.Limit - pile.Stock.Total);
        long sheaf = pile.StockZone.Take()!.Value.Amount.Amount;
        // The upper bound is the room beside the largest unused rest. With a capacity of 30 and 3
        // to a run, 2 may stay, which leaves 28 = 30 - 3 + 1. The lower bound of 2 makes sure that
        // the sheaf is more than a single unit.
        Assert.InRange(sheaf, 2, input.Stock.Capacity("Grain") - input.ConvertData[0].Required + 1);
    }

    /// <summary>If the gap grew narrower towards its middle, he would be caught there.</summary>
    [Fact]
    public void TheHeroGetsThroughBetweenAMachineAndItsPallet()
    {
        var pallet = Mill.Object.FindNamed("Pallet")!.Transform.Position;
        // He starts one unit beside the middle line and 2.5 units before the centre of the pallet,
        // then has to pass it by 1.5 units with nothing but S held down.
        _game.WalkTo((Mill.Transform.Position.X + pallet.X) / 2 + 1, pallet.Z + 2.5f);
        _game.Loop.Input.Frame.SetKey(Key.S, true);
        _game.StepUntil(() => _game.Hero.Z < pallet.Z - 1.5f, "the hero on the other side");
    }

    [Fact]
    public void ARecipeIsPaidOnceAndContinuesAfterARestart()
    {
        // Stone sets the limit here: 30 / 8 allows three ingots, while the logs would do for
        // twelve.
        OpenSmithy(("Stone", 30), ("Wood", 100));
        // An ingot takes 8 stones and 8 logs. The slider begins in the middle.
        Assert.Equal((1, 3, 2), (Window.slider.Min, Window.slider.Max, Window.slider.Value));
        // Each text shows the amount in the purse and the need of the two ingots that are
        // selected, 2 × 8 = 16.
        Assert.Equal(["30/16", "100/16"],
            Window.collectionUiCurrencyRecipesItem.GetItems().Select(static input => string.Concat(input.text.Runs.Select(static run => run.Text))));
        Window.slider.Value = 3;
        Window.buttonCraft.Click();
        // The second click must not pay again. Three ingots take 24 of each input, which leaves 6
        // stones and 76 logs.
        Window.buttonCraft.Click();
        Assert.Equal((6, 76, 3), (_game.GetAmount("Stone"), _game.GetAmount("Wood"), Recipes.ActiveRecipe!.ProduceCount));

        _game.StepUntil(() => Pile(Smithy) == 1, "the first ingot");
        _game.Restart();
        _game.Arrive();
        // One of the three ingots is ready, so two are left to make, and the finished one is still
        // on the pile.
        Assert.Equal((2, 1), (Recipes.ActiveRecipe!.UnitsLeft, Pile(Smithy)));
        _game.StepUntil(() => Recipes.ActiveRecipe is null, "the end of the recipe");
        // The stones are still 6, so going on after the restart has cost nothing more.
        Assert.Equal((3, 6), (Pile(Smithy), _game.GetAmount("Stone")));
        Assert.Empty(_game.Save.LevelVo.ProductionCurrencyResourceRecipesProgress);
    }

    [Fact]
    public void ARecipeCanBeStartedWithKeys()
    {
        OpenSmithy(("Stone", 80), ("Wood", 80));
        // Keys in the first moment were meant for the walk.
        _game.Wait(1);
        var focus = _game.Loop.Canvases.Presses.Focus;
        // The loop gives up after nine presses. If the slider was never reached, the check of its
        // value below fails.
        for (int i = 0; i < 9 && focus.Widget != Window.slider; i++)
            _game.Press(Key.Tab);
        _game.Press(Key.Right);
        // Eighty of each input allow ten ingots, so the slider begins at 5 between 1 and 10, and
        // one press makes it 6.
        Assert.Equal(6, Window.slider.Value);
        _game.Press(Key.Down);
        Assert.Same(Window.buttonCraft, focus.Widget);
        _game.Press(Key.Enter);
        Assert.Equal(6, Recipes.ActiveRecipe!.Runs);
    }

    [Fact]
    public void TheSmithyAsksTheHeroToComeAgainOnlyWhenItsWindowWouldOpen()
    {
        OpenSmithy(("Stone", 80), ("Wood", 80));
        var advice = Smithy.Object.FindNamed("Desk")!.Require<TriggerZone>().CanvasTriggerZone!.Advice!;
        Assert.False(advice.IsActive);
        Window.slider.Value = 1;
        Window.buttonCraft.Click();
        _game.StepUntil(() => !Window.IsShow(), "the window to close");
        _game.Wait(1);
        // The hero still stands at the desk, but a recipe is running and the window wouldn't open
        // for him.
        Assert.False(advice.IsActive);
        _game.StepUntil(() => Recipes.ActiveRecipe is null, "the end of the recipe");
        _game.Step(2);
        Assert.True(advice.IsActive);
        // The window opens when he enters the zone, not while he stays in it, so he has to leave
        // and come back.
        _game.WalkTo(Desk.X, Desk.Z - 4);
        _game.WalkTo(Desk);
        _game.StepUntil(Window.IsShow, "the recipes");
        Assert.False(advice.IsActive);
    }

    /// <summary>A full pile would stop the work in the middle of an order.</summary>
    [Fact]
    public void EachOrderOfTheSmithyFitsOnItsPile()
    {
        var table = _game.Get<GameConfig>().GetRecipesData();
        var pile = Smithy.Entity.BuildingCollectionZone.Data;
        foreach (var slot in table.BuildingsRecipeData["BuildingSmithy"].SlotData.Values)
        {
            // The largest order is the maximum number of runs times the output of one. The pile is
            // measured at the level that unlocks the slot, the earliest at which such an order can
            // be made.
            Assert.All(slot.Recipes, recipe => Assert.InRange(recipe.MaxOrders * table.Recipes[recipe.RecipeBld].OutResources!.Amount, 1,
                pile.MaxResourceAmount(slot.UnlockBldLevel)));
        }
    }

    [Fact]
    public void TheMarkOfAPileShowsTheGoodOfWhichMostLiesThere()
    {
        Smithy.LevelUp();
        var pile = Smithy.Entity.BuildingCollectionZone.Data;
        var mark = pile.CollectTriggerZone.Object.Find<UiCurrencyView>()!;
        // No good lies on the pile yet, and the mark shows iron.
        Assert.Equal(_game.MakeAmount("Iron", 1).Currency!.icon, mark.icon.Picture);
        var key = _game.MakeAmount("ChestKey", 1);
        pile.StockZone.Put(key, Smithy.Transform.Position);
        _game.StepUntil(() => mark.icon.Picture == key.Currency!.icon, "the key on the mark");
        // Two ingots outnumber the one key, so the mark has to change back.
        pile.StockZone.Put(_game.MakeAmount("Iron", 2), Smithy.Transform.Position);
        _game.StepUntil(() => mark.icon.Picture != key.Currency!.icon, "the iron on the mark");
    }

    [Fact]
    public void SkippedTimeProducesOnlyTheRemainingRuns()
    {
        OpenSmithy(("Stone", 80), ("Wood", 80), ("Gem", 5));
        Window.slider.Value = 10;
        Window.buttonCraft.Click();
        _game.StepUntil(() => !Window.IsShow(), "the window to close");
        // During a recipe, the hero can't start another one, but he can speed up the current one.
        _game.WalkTo(Desk.X, Desk.Z - 4);
        _game.WalkTo(Desk);
        _game.StepUntil(() => Pile(Smithy) == 1, "the first ingot");
        // The hero has entered the desk's zone again, but the running recipe keeps the window
        // closed.
        Assert.False(Window.IsShow());
        var popup = _game.Get<UiTimerSpeedUpPopupView>();
        _game.Press(Smithy.Object.FindNamed("Work")!.Find<Button>()!);
        _game.StepUntil(popup.IsShow, "the offer to skip time");
        // Ten ingots take two minutes, and each gem skips a minute. The bar counts the ingots that are ready.
        Assert.Equal(.1f, popup.timer.imageSliderProgress.FillAmount, tolerance: .02f);
        long gems = _game.GetAmount("Gem");
        popup.buttonCurrencyClaim.Click();
        _game.StepUntil(() => Recipes.ActiveRecipe is null, "the end of the recipe");
        // After the first ingot about 108 of the 120 seconds are left, which costs two gems. They
        // skip more time than remains, yet the pile ends at ten and not above.
        Assert.Equal((10, gems - 2), (Pile(Smithy), _game.GetAmount("Gem")));
        _game.StepUntil(() => !popup.IsShow(), "the window to close");
    }

    /// <summary>A ticket skips two of the three minutes that a key takes. Whoever sails or closes the game in the last one hasn't paid for nothing.</summary>
    [Fact]
    public void SkippedTimeCountsAfterARestart()
    {
        Smithy.LevelUp(2);
        var key = _game.Get<GameConfig>().GetRecipesData().Recipes["RecipeKey"];
        // The recipe is set directly, without window or payment. It already runs when the hero
        // reaches the desk, so the window with the recipes doesn't open in front of the button.
        Recipes.SetActiveRecipe(new ActiveRecipeData(key, ProduceCount: 1, ProduceTime: 180, Slot: 2));
        _game.Set(("Tickets", 1));
        _game.WalkTo(Desk);
        _game.Wait(1);
        _game.Press(Smithy.Object.FindNamed("Work")!.Find<Button>()!);
        var popup = _game.Get<UiTimerSpeedUpPopupView>();
        _game.StepUntil(popup.IsShow, "the offer to skip time");
        popup.buttonTicketsClaim.Click();
        Assert.Equal(0, _game.GetAmount("Tickets"));
        _game.Restart();
        _game.Arrive();
        // The ticket leaves at most 180 - 120 = 60 seconds. If the restart forgot the skipped
        // time, the key would need about two minutes more and the wait would time out.
        _game.StepUntil(() => Pile(Smithy) == 1, "the key", timeout: 60);
    }

    [Fact]
    public void TheOfferToSkipTimeEndsWithTheRecipe()
    {
        OpenSmithy(("Stone", 80), ("Wood", 80));
        Window.slider.Value = 2;
        Window.buttonCraft.Click();
        _game.StepUntil(() => !Window.IsShow(), "the window to close");
        _game.WalkTo(Desk.X, Desk.Z - 4);
        _game.WalkTo(Desk);
        // One of two ingots is ready, so the recipe still runs when the offer opens and can end
        // while it is open.
        _game.StepUntil(() => Pile(Smithy) == 1, "the first ingot");
        var popup = _game.Get<UiTimerSpeedUpPopupView>();
        _game.Press(Smithy.Object.FindNamed("Work")!.Find<Button>()!);
        _game.StepUntil(() => popup.IsOpen, "the offer");
        _game.StepUntil(() => Recipes.ActiveRecipe is null, "the last ingot");
        // A later press would cost a ticket or gems for nothing.
        Assert.False(popup.IsOpen);
    }

    [Fact]
    public void ASlotOffersTheLastRecipeThatThePlayersLevelAllows()
    {
        var table = _game.Get<GameConfig>().GetRecipesData();
        // The second row adds an input to the first recipe, and the recipe "Rich" to the same slot.
        table.TableData =
        [
            new RecipeScheme
            {
                // This slot opens at building level 2 and asks for player level 1, while "Rich" in
                // the same slot asks for player level 9.
                RecipeId = "Poor", InRes = "Wood", InResAmount = 2, OutRes = "Iron", OutResAmount = 1, BuildingId = "BuildingSmithy", Slot = 1,
                UnlockBldLevel = 2, RecipeBld = "Poor", RequiredLevel = 1,
            },
            new RecipeScheme { InRes = "Stone", InResAmount = 1, RecipeBld = "Rich", RequiredLevel = 9 },
            new RecipeScheme { RecipeId = "Rich", InRes = "Wood", InResAmount = 1, OutRes = "Gem", OutResAmount = 3 },
        ];
        // A row without a RecipeId continues the recipe above it, so "Poor" gets wood and stone,
        // and "Rich" only wood.
        table.ApplyData();
        Assert.Equal((2, 1), (table.Recipes["Poor"].InResources.Count, table.Recipes["Rich"].InResources.Count));
        var recipes = _game.Get<IRecipesService>();
        Smithy.LevelUp(1);
        // The slot is still locked at this building level, so nothing is on offer.
        Assert.Empty(recipes.GetAllOutResFromAvailable(Smithy.Entity));
        Smithy.LevelUp(2);
        Assert.Equal(["Iron"], recipes.GetAllOutResFromAvailable(Smithy.Entity));
        _game.Get<IPlayerService>().Player.SetLevel(9);
        // At player level 9 both recipes are allowed, but the later one takes the place of the
        // first instead of joining it.
        Assert.Equal(["Gem"], recipes.GetAllOutResFromAvailable(Smithy.Entity));
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Counts all goods on the pile together, whatever their kind.
    /// </summary>
    private static long Pile(BuildingView building) => building.Entity.BuildingCollectionZone.Data.Stock.Total;

    /// <summary>
    /// The purse is set before the walk, because the window opens on arrival and takes the range of
    /// its slider from it. Goods that aren't named keep the amounts of the stage.
    /// </summary>
    private void OpenSmithy(params ReadOnlySpan<(string Id, long Amount)> goods)
    {
        Smithy.LevelUp(1);
        _game.Set(goods);
        _game.WalkTo(Desk);
        _game.StepUntil(Window.IsShow, "the recipes");
    }
}

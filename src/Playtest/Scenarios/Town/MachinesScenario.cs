/*
 * Feeds three workshops and waits for what they produce. Bring and Stand move the hero to named
 * places on a building, and CountPile reads the finished goods that the waits in Play depend on.
 * The smithy is interrupted by a restart, after which its recipe must still have units left.
 * Buildings are looked up by id on each use, so the same helpers work before and after the
 * restart.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Goods.Production;
using Keepshore.Game.Services.Scenes;
using Keepshore.Playtest.Players;

namespace Keepshore.Playtest.Scenarios.Town;

/// <summary>Makes planks from wood, bread from grain, and iron at the smithy, with a restart while the iron is made.</summary>
internal sealed class MachinesScenario() : BuilderScenario(PreparedGame.SecondChapter)
{
    private const string Mill = "BuildingSawmill", Bakery = "BuildingBakery", Smithy = "BuildingSmithy";

    protected override void Play()
    {
        Arrive(SceneNames.Home);
        Find(Mill).SetLevel(1);
        Shot("1-hungry");
        Bring(Mill, "2-bringing");
        Player.WaitUntil(() => CountPile(Mill) >= 3, "planks");
        Shot("3-planks");
        foreach (int level in (int[])[2, 5])
        {
            // Changes the level in place, giving the pictures "4-mill-2" and "4-mill-5".
            Find(Mill).SetLevel(level);
            Player.Wait(2.2f);
            Shot($"4-mill-{level}");
        }

        Find("BuildingGateNorth").LevelUp(1);
        Find(Bakery).LevelUp(1);
        Player.Wait(3);
        var hero = Services.Get<ICharactersController>().PlayerMain!;
        for (int i = 0; i < 10; i++)
            hero.Gather(new CurrencyAmount(Purse.GetCurrencyDataById("Grain"), 1), hero.Transform.Position);
        Shot("5-grain");
        Bring(Bakery, "6-baking");
        // Waits for exactly five, so the amount of grain gathered above and this number belong
        // together.
        Player.WaitUntil(() => CountPile(Bakery) == 5, "bread");
        Shot("7-bread");

        Find(Smithy).LevelUp(2);
        var window = Services.Get<UiCurrencyRecipesView>();
        Stand(Smithy, "Desk");
        SetPurse("Stone", 100);
        SetPurse("Wood", 100);
        Player.WaitUntil(window.IsShow, "the recipes");
        Player.Wait(1);
        Shot("8-recipes");
        Player.Press(window.buttonCraft.Object);
        // Must stay shorter than the whole recipe, or no units would be left for the check after
        // the restart.
        Player.Wait(5);
        Shot("9-forging");
        Restart();
        Arrive(SceneNames.Home);
        // The pattern fails both when there is no active recipe and when it has no units left.
        Check(Find(Smithy).Entity.ResourceRecipes.Data.ActiveRecipe is { UnitsLeft: > 0 }, "The recipe is lost");
        Stand(Smithy, "Desk");
        Player.Wait(1);
        // Each step of the search may yield null, so the function gives no object until the button
        // exists.
        Player.Press(() => Find(Smithy).Object.FindNamed("Work")?.Find<Button>()?.Object, "a way to hurry");
        Player.Wait(1);
        Shot("10-hurry");
        Player.WaitUntil(() => CountPile(Smithy) > 0, "iron");
    }

    private void Bring(string id, string shot)
    {
        Stand(id, "Intake");
        Player.Wait(1);
        Shot(shot);
    }

    private void Stand(string id, string place)
    {
        // The view must be back with the hero before he walks, as a level change or an opening may
        // have moved it.
        WaitForView();
        Player.WalkTo(Find(id).Object.FindNamed(place)!.Transform.Position);
    }

    private long CountPile(string id) => Find(id).Entity.BuildingCollectionZone.Data.Stock.Total;
}

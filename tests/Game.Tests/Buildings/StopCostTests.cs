/*
 * Plays prepared games to check which payments a stop of the hero sets off. The first theory puts
 * him on and around the marks that react to a stop, listens to what is spent meanwhile, and
 * gathers the faults for one assertion at the end. The second leaves him short of wood on a price
 * mark and buys the rest through the help button and the popup. PlacesAt supplies the positions
 * and NameOf the names in the report.
 */
using System.Numerics;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Goods.Piles;
using Keepshore.Playtest.Players;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Buildings;

/// <summary>What a stop costs the hero, on marks with a price and beside them.</summary>
public sealed class StopCostTests
{
    /// <summary>Everything is built, and most buildings still have a price for their next level.</summary>
    private static readonly PreparedGame WholeTown = PreparedGame.LateGame with
    {
        Buildings = PreparedGame.LateGame.Buildings.ToDictionary(static built => built.Key,
            static built => built.Key == "Castle" ? built.Value : (built.Value + 1) / 2),
    };

    /// <summary>
    /// The name goes into the failure message. In the whole town, levels other than the castle's
    /// are halved and rounded up: 5 becomes 3, while 1 stays 1, so no finished building falls back
    /// to level 0.
    /// </summary>
    public static TheoryData<string, PreparedGame> Towns => new()
    {
        { "the first island", PreparedGame.FirstIsland },
        { "the second chapter", PreparedGame.SecondChapter },
        { "the whole town", WholeTown },
    };

    /// <summary>The player stops at goods, at the tent, at a board or at a door, and thinks of nothing else.</summary>
    [Theory]
    [MemberData(nameof(Towns))]
    public void AStopPaysForNothingBesideTheHero(string town, PreparedGame stage)
    {
        using var game = new GameFixture(stage: stage);
        game.Arrive();
        game.Wait(2);
        var hero = game.Get<ICharactersController>().PlayerMain!;
        // Marks of use Costs are left out because paying there is their purpose. They still count
        // as a fault when the hero pays at one while he stops for another mark.
        var marks = game.Loop.Scene.FindAll<TriggerZone>().FindAll(static zone => zone.stopToActivate && zone.Use != ZoneUse.Costs);
        var (faults, stops) = (new List<string>(), 0);
        foreach (var mark in marks)
        {
            foreach (var place in PlacesAt(mark))
            {
                var paid = new Dictionary<string, long>();
                // The purse is set anew before each stop, so that what an earlier stop spent can't
                // hide a payment here for lack of money.
                game.Set(("RegularCoins", 50_000), ("Wood", 5000), ("Planks", 5000), ("Stone", 5000));
                if (mark.Use == ZoneUse.Gives && mark.Object.FindAbove<OcCollectionZone>() is { } pile)
                    pile.Stock.Take(pile.Good, pile.Stock.Total);
                game.Put(place);
                // The zone is read at the moment of spending. A payment counts only if the hero is
                // then in a Takes or Costs zone other than the mark under test. Amounts with the
                // same zone and currency are added up, and the subscription ends after the five
                // seconds.
                using (game.Get<ICurrencyController>().OnCurrencySpend
                    .Where(_ => hero.TriggerZone is { Use: ZoneUse.Takes or ZoneUse.Costs } zone && zone != mark).Subscribe(spent =>
                    {
                        string payment = $"{NameOf(hero.TriggerZone!)} {spent.Id}";
                        paid[payment] = paid.GetValueOrDefault(payment) + spent.Amount;
                    }))
                {
                    game.Wait(5);
                }
                stops++;
                // Faults are collected instead of asserted here, so one run reports them for the
                // whole town, each with its offset from the mark.
                if (paid.Count > 0)
                    faults.Add($"{NameOf(mark)} {place - mark.Transform.Position:0.0}: {string.Join(", ", paid)}");
                // A window left open would disturb the next stop. The limit of five keeps a window
                // that ignores Escape from hanging the test.
                for (int i = 0; i < 5 && game.Loop.Canvases.FocusHolder is not null; i++)
                {
                    game.Press(Key.Escape);
                    game.Wait(1);
                }
            }
        }
        Assert.True(faults.Count == 0, $"{faults.Count} of {stops} stops in {town} cost something beside them:\n{string.Join('\n', faults)}");
    }

    /// <summary>Both prices cost logs. The player lacks thirty, and buys them where he stands.</summary>
    [Theory]
    [InlineData("Castle")]
    [InlineData("BuildingQuarry")]
    public void WhatThePlayerBuysForAPriceIsPaidWithoutAnotherStop(string id)
    {
        using var game = new GameFixture(stage: PreparedGame.SecondChapter);
        game.Arrive();
        // Offers begin with the ballista, which the camera shows first.
        game.Building("BuildingBallista").LevelUp();
        game.Wait(8);
        var building = game.Building(id);
        var mark = id == "Castle" ? building.Entity.UpgradeTrigger.Data.UpgradeTriggerZone! : building.Entity.BuildTrigger.Data.BuildTriggerZone;
        // The price is read from the sign, so the purse below is thirty short whatever the
        // building costs.
        long price = ((CanvasBuild)mark.CanvasTriggerZone!).Prices.First(static price => price.CurrencyId == "Wood").Amount;
        game.Set(("RegularCoins", 5000), ("Wood", price - 30), ("Gem", 100));
        game.Put(mark.Transform.Position);
        game.Wait(5);
        game.Press(((CanvasBuild)mark.CanvasTriggerZone).Help!.resourcesButton.button);
        game.Wait(1);
        game.Press(game.Get<UiPopupNotEnoughRwView>().buttonGems);
        game.StepUntil(() => !mark.Object.IsActiveInScene, "the payment", timeout: 20);
        // Nothing may be left: the logs he had and those he bought went into the price without him
        // stepping off the mark.
        Assert.Equal(0, game.GetAmount("Wood"));
    }

    /// <summary>Returns where a player stops for a mark: on it, and on each of its edges.</summary>
    private static IEnumerable<Vector3> PlacesAt(TriggerZone mark)
    {
        const float Beside = .4f;
        // The distance is half the volume's width plus .4, so a mark 2 wide is tried 1.4 from its
        // middle. The X size serves for both directions.
        var (middle, half) = (mark.Transform.Position, mark.Object.Require<TriggerVolume>().Placed.Bounds.Size.X / 2 + Beside);
        return [middle, middle - new Vector3(0, 0, half), middle + new Vector3(0, 0, half), middle - new Vector3(half, 0, 0), middle + new Vector3(half, 0, 0)];
    }

    private static string NameOf(TriggerZone mark) => $"{mark.Object.Parent!.Name}.{mark.Object.Name}";
}

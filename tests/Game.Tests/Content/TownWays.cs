using System.Numerics;
using Keepshore.Content.Buildings;
using Keepshore.Content.Models.People;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters.Harvest;

namespace Keepshore.Game.Tests.Content;

/// <summary>Finds the prices of the home island that lie on the ways between places that belong together.</summary>
internal static class TownWays
{
    /// <summary>Number of trees, boulders and the like to which the ways lead: the nearest ones.</summary>
    private const int Sources = 12;

    /// <summary>
    /// Names of marks, gates, and things to gather. The way from the east gate to the boulders is missing: the price of a new quarry lies on it.
    /// </summary>
    private static readonly (string From, string[] To)[] Together =
    [
        ("BuildingTradeTent.Serve",
            [
                "Pine", "BuildingWoodcutter.Collect", "BuildingSawmill.Collect", "BuildingQuarry.Collect", "BuildingTradeTent.Collect",
                "BuildingTradeTent.Orders",
            ]),
        ("BuildingTradeTent.Collect", ["Castle.Upgrade", "BuildingBlacksmithUnlock.Lessons", "BuildingSquad1.Upgrade"]),
        ("BuildingWoodcutter.Collect", ["Castle.Upgrade", "BuildingTradeTent.Collect", "BuildingTradeTent.Orders"]),
        ("BuildingSawmill.Intake", ["Pine", "BuildingWoodcutter.Collect", "BuildingSawmill.Collect"]),
        ("BuildingSmithy.Desk", ["BuildingSmithy.Collect", "BuildingQuarry.Collect"]),
        ("BuildingBakery.Intake", ["GrainPatch", "BuildingFarm.Collect", "BuildingBakery.Collect"]),
        ("BuildingCounter.Serve", ["FishShoal", "BuildingBakery.Collect", "BuildingCashier.Collect"]),
        ("BuildingMarket.Sell", ["BuildingMarket.Swap", "BuildingMarket.Trade", "BuildingWeir.Collect"]),
        ("BuildingWeir.Collect", ["FishShoal"]),
        ("BuildingPier.Build", ["BuildingSawmill.Collect"]),
        ("BuildingPier.End",
            [
                "Castle.Upgrade", "Castle.Town", "BuildingTradeTent.Serve", "BuildingTradeTent.Collect", "BuildingSquad1.Upgrade", "BuildingWeaponRack.Gear",
            ]),
        ("BuildingCart.Gift", ["BuildingCart.Upgrade", "Castle.Upgrade", "BuildingTradeTent.Serve", "BuildingPier.End"]),
        ("BuildingHirePost.Gift", ["Castle.Town", "BuildingWoodcutter.Collect"]),
        ("BuildingWarehouse.Take", ["Castle.Town", "BuildingBlacksmithUnlock.Lessons"]),
        ("BuildingGateEast",
            [
                "Castle.Upgrade", "BuildingTradeTent.Serve", "BuildingQuarry.Collect", "BuildingSmithy.Collect", "BuildingSmithy.Desk",
                "BuildingBallista.Shooter", "BuildingMilitia.Call", "BuildingMilitia.Drill", "BuildingMilitia.Upgrade", "BuildingSquad2.Upgrade",
            ]),
        ("BuildingGateNorth",
            [
                "GrainPatch", "BuildingFarm.Collect", "Castle.Town", "BuildingBakery.Collect", "BuildingCounter.Serve", "BuildingTavern.Hire",
                "BuildingTavern.Upgrade",
            ]),
        ("BuildingGateWest",
            [
                "Castle.Upgrade", "BuildingWoodcutter.Collect", "BuildingSawmill.Collect", "BuildingMarket.Sell", "BuildingMarket.Swap",
                "BuildingMarket.Trade", "BuildingWeir.Collect", "BuildingSquad3.Upgrade",
            ]),
    ];

    /// <summary>Builds the town, one building after the other. Returns each price on such a way, and each other mark to which none leads.</summary>
    public static IEnumerable<string> FindPricesOnWays(GameFixture game)
    {
        var found = new SortedSet<string>();
        var marks = game.Loop.Scene.FindAll<TriggerZone>(alsoInactive: true).FindAll(static zone => zone is { stopToActivate: true, Object.Parent: not null });
        var corners = new List<Vector3>();
        foreach (var plan in HomeBuildings.All)
        {
            if (game.Building(plan.Look.Id) is { Level: 0 } next)
                next.LevelUp();
            // The ground follows within a second.
            game.Wait(1.2f);
            // Before a building stands, it has only one mark.
            var open = marks.FindAll(static mark
                => mark.Object.FindAbove<BuildingView>() is not { } building || building.Level == 0 == (mark.Object.Name == "Build"));
            // The list of the town opens by itself too, and interrupts whoever only stops beside the castle.
            var prices = open.FindAll(static mark => mark is { Use: ZoneUse.Costs, CanvasTriggerZone: CanvasBuild } || NameOf(mark) == "Castle.Town");
            foreach (var (from, to) in Together.SelectMany(static ways => ways.To.Select(to => (ways.From, to))))
            {
                foreach (var start in Find(from, default))
                {
                    foreach (var end in Find(to, start).Where(end => game.Loop.Navigation.FindPath(start, end, corners)))
                    {
                        found.UnionWith(prices.Where(price => NameOf(price) != from && NameOf(price) != to && IsOn(price))
                            .Select(price => $"{NameOf(price)} between {from} and {to}"));
                    }
                }
            }

            IEnumerable<Vector3> Find(string name, Vector3 near)
            {
                if (open.Find(mark => NameOf(mark) == name) is { } mark)
                    return [mark.Transform.Position];
                if (HomeBuildings.All.Any(building => building.Look.Id == name))
                    return game.Building(name) is { Level: > 0 } gate ? [gate.Transform.Position] : [];
                return game.Loop.Scene.FindAll<CollectedResource>().Where(source => source.Object.Name == name)
                    .Select(static source => source.Transform.Position).OrderBy(place => Vector3.DistanceSquared(place, near)).Take(Sources);
            }
        }
        // Otherwise a new building would be forgotten.
        found.UnionWith(marks.FindAll(static mark => mark.Use != ZoneUse.Costs && mark.Object.FindAbove<BuildingView>() is not null).Select(NameOf)
            .Except(Together.SelectMany(static ways => ways.To.Append(ways.From))).Select(static name => $"{name} is missing in {nameof(Together)}"));
        return found;

        bool IsOn(TriggerZone price) => corners.Zip(corners.Skip(1)).Any(part => Touches(price, part.First, part.Second));
    }

    /// <summary>Returns whether a zone notices somebody who stops on a straight way.</summary>
    private static bool Touches(TriggerZone zone, Vector3 from, Vector3 to)
    {
        const float Step = .2f;
        var shape = zone.Object.Require<TriggerVolume>().Shape;
        var middle = zone.Transform.Position + shape.Centre;
        int steps = (int)(Vector3.Distance(from, to) / Step) + 1;
        return Enumerable.Range(0, steps + 1).Any(step =>
        {
            var outside = Vector3.Max(Vector3.Abs(Vector3.Lerp(from, to, (float)step / steps) - middle) - shape.HalfSize, default);
            return (outside with { Y = 0 }).Length() <= shape.Radius + PersonLook.BodyRadius;
        });
    }

    private static string NameOf(TriggerZone mark) => $"{mark.Object.Parent!.Name}.{mark.Object.Name}";
}

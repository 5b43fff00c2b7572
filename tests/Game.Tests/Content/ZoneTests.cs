using System.Numerics;
using Keepshore.Content;
using Keepshore.Content.Buildings;
using Keepshore.Content.Levels;
using Keepshore.Content.Models.People;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Display;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Solids;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Services.Scenes;
using Xunit;

namespace Keepshore.Game.Tests.Content;

/// <summary>Tests the zones of the home island and the ground under its buildings.</summary>
public sealed class ZoneTests
{
    /// <summary>Distance of the home island's camera, as a multiple of the normal one.</summary>
    private const float CameraDistance = .75f;

    private static readonly AssetStore Assets = new();

    static ZoneTests() => ContentAssets.AddTo(Assets);

    public static TheoryData<string> AllLevels => [SceneNames.Home, .. LevelTests.Islands.Select(static island => island.Data)];

    /// <summary>Otherwise he could pay for something, or open a window, when he stops at a pile.</summary>
    [Theory]
    [MemberData(nameof(AllLevels))]
    public void TheHeroNeverStandsOnTwoMarks(string level)
        => Assert.Empty(FindCloseZones(level, static zone => zone is { stopToActivate: true, ActivateTag: Tags.Hero }));

    /// <summary>The zone to which the goal leads reaches farther.</summary>
    [Fact]
    public void TheGoalsMarkReachesNoOtherOne()
    {
        var zones = FindZones(SceneNames.Home, static zone => zone is { stopToActivate: true, ActivateTag: Tags.Hero });
        var close = new List<string>();
        foreach (var zone in zones)
        {
            zone.IsGoal = true;
            close.AddRange(FindClose(zones));
            zone.IsGoal = false;
        }
        Assert.Empty(close);
    }

    /// <summary>A player who stops for a breath, or to look round, doesn't pay for anything.</summary>
    [Fact]
    public void NoPriceLiesOnAWayBetweenPlacesThatBelongTogether()
    {
        using var game = new GameFixture();
        game.Arrive();
        Assert.Empty(TownWays.FindPricesOnWays(game));
    }

    /// <summary>The player is helped with one price at a time.</summary>
    [Fact]
    public void TheHeroIsNeverNearTwoPrices() => Assert.Empty(FindCloseZones(SceneNames.Home, static zone => zone.Object.Name == "Near price"));

    /// <summary>The player is helped wherever he can pay.</summary>
    [Fact]
    public void TheHeroIsNearEachPriceThatServesHim()
        => Assert.All(FindZones(SceneNames.Home, static zone => zone is { GoalShape: not null, CanvasTriggerZone: CanvasBuild }), static price =>
        {
            var near = price.Object.Parent!.FindAll<TriggerZone>(alsoInactive: true).First(static zone => zone.Object.Name == "Near price");
            var wide = price.GoalShape!.Value;
            var reach = Vector3.Abs(price.Transform.Position + wide.Centre - CentreOf(near)) + wide.HalfSize + new Vector3(wide.Radius);
            Assert.InRange(reach.X, 0, HalfOf(near).X);
            Assert.InRange(reach.Z, 0, HalfOf(near).Z);
        });

    /// <summary>A player who stops a step short of a pile doesn't pay for anything.</summary>
    [Theory]
    [MemberData(nameof(AllLevels))]
    public void FreeGroundLiesBetweenPilesAndPrices(string level)
    {
        // In metres.
        const float MinGap = 2.5f;
        var zones = FindZones(level, static zone => zone is { stopToActivate: true, CanvasTriggerZone: not null });
        Assert.Empty(zones.Where(static zone => zone.Use == ZoneUse.Gives).SelectMany(pile => zones
            .Where(price => price.Use == ZoneUse.Costs && CanBeOpenTogether(pile, price) && GapBetweenMarks(pile, price) < MinGap)
            .Select(price => $"{NameOf(pile)} and {NameOf(price)}: {GapBetweenMarks(pile, price):0.00} m")));
    }

    /// <summary>
    /// The mark serves a hero whose ring touches it, and one who covers it with his body, because the camera looks from the south. One with a price serves
    /// him only while his feet are on it, or just in front of it where a building is paid for.
    /// </summary>
    [Theory]
    [MemberData(nameof(AllLevels))]
    public void ZonesReachToWhereTheHeroSeemsToStandOnTheirMarks(string level)
        => Assert.All(FindZones(level, static zone => zone is { stopToActivate: true, CanvasTriggerZone: not null }), static zone =>
        {
            float edge = SizeOf(zone) / 2;
            var shape = zone.Object.Require<TriggerVolume>().Shape;
            var (beside, behind, inFront) = (HalfOf(zone).X - edge, HalfOf(zone).Z + shape.Centre.Z - edge, HalfOf(zone).Z - shape.Centre.Z - edge);
            if (zone.Use == ZoneUse.Costs)
            {
                float beforePrice = zone.CanvasTriggerZone is CanvasBuild ? Spots.BeforePrice : 0;
                Assert.All([beside, behind, inFront - beforePrice], static reach => Assert.Equal(-PersonLook.BodyRadius, reach, .05f));
                return;
            }
            Assert.InRange(beside, .1f, .4f);
            Assert.InRange(behind, .1f, .4f);
            var (least, most) = zone.Object.Name == "Collect" ? (1.5f, 2) : (.4f, 1);
            Assert.InRange(inFront, least, most);
        });

    /// <summary>A mark in the air would hide the hero's legs, and seem to be farther back than it is. The ground would cover one that lies too low.</summary>
    [Theory]
    [MemberData(nameof(AllLevels))]
    public void MarksLieOnTheGround(string level)
    {
        const int Side = 7;
        var corners = new Vector3[4];
        var scene = Assets.Require<ILevel>($"{LevelSwitch.Folder}/{level}").Make();
        var ground = scene.Find<Ground>()!;
        Assert.All(scene.FindAll<TriggerZone>(alsoInactive: true).Where(static zone => zone.CanvasTriggerZone is not null && zone.Object.Name != "End"), zone =>
        {
            zone.CanvasTriggerZone!.Mark!.Rect.GetCorners(corners);
            // Without the rim, whose corners are round.
            Assert.InRange(Enumerable.Range(0, Side * Side).Min(i => GapAt((i % Side + 1) / (Side + 1f), (i / Side + 1) / (Side + 1f))), 0, .2f);
            Assert.InRange(GapAt(.5f, .5f), 0, .3f);
        });

        float GapAt(float x, float y)
        {
            var point = corners[0] + (corners[3] - corners[0]) * x + (corners[1] - corners[0]) * y;
            return point.Y - ground.HeightAt(new Vector2(point.X, point.Z));
        }
    }

    /// <summary>Buildings may hide a part of a zone, but not so much that the player can't see where to stop.</summary>
    [Fact]
    public void BuildingsDontHideZones()
    {
        var buildings = HomeBuildings.All.Select(static plan => (plan.Look.Id, plan.Look[plan.Look.Levels].Bounds,
            Place: new Vector3(plan.X, 0, plan.Z))).ToList();
        var zones = new HomeIsland().Make().FindAll<TriggerZone>(alsoInactive: true).Where(static zone => zone.stopToActivate);
        var hidden = zones.SelectMany(zone => buildings.Where(building => building.Id != zone.Object.Parent!.Name
            && CountHidden(zone, building.Bounds.Min + building.Place, building.Bounds.Max + building.Place) > 6)
            .Select(building => $"{NameOf(zone)} behind {building.Id}"));
        Assert.Empty(hidden);
    }

    /// <summary>The player can read what the next level costs, however large the buildings round the price have become.</summary>
    [Fact]
    public void PricesCanBeReadAtAllLevels()
    {
        const float MaxShare = .06f;
        var prices = FindZones(SceneNames.Home, static zone => zone is { Use: ZoneUse.Costs, CanvasTriggerZone: CanvasBuild });
        Assert.Empty(prices.SelectMany(static price => HomeBuildings.All
            // The building isn't there yet while its first price is.
            .Where(building => building.Look.Id != price.Object.Parent!.Name || price.Object.Name != "Build")
            .SelectMany(building => Enumerable.Range(1, building.Look.Levels)
                .Where(level => ShareBehind(building.Look[level], price, new Vector3(building.X, price.Transform.Position.Y, building.Z)) > MaxShare)
                .Select(level => $"{NameOf(price)} behind {building.Look.Id}, level {level}"))));
    }

    /// <summary>Two buildings with one number would have one level in the save.</summary>
    [Fact]
    public void BuildingsAreListedByTheirNumbers()
        => Assert.Equal(HomeBuildings.All.Select(static plan => plan.Number).Distinct().Order(), HomeBuildings.All.Select(static plan => plan.Number));

    /// <summary>A building site is flat, so a slope would bury a part of it.</summary>
    [Fact]
    public void BuildingsStandOnFlatGround()
        => Assert.Empty(HomeBuildings.All.Where(static plan => RiseWithin(new(plan.X, plan.Z),
            new Vector2(plan.Look.Width, plan.Look.Depth) / 2) > .05f).Select(static plan => plan.Look.Id));

    /// <summary>Returns how far the ground in an area rises above its middle, in metres.</summary>
    private static float RiseWithin(Vector2 middle, Vector2 half)
        => Enumerable.Range(0, 25).Max(i => HomeTerrain.Map.HeightAt(middle + half * new Vector2(i % 5 - 2, i / 5 - 2) / 2)) - HomeTerrain.Map.HeightAt(middle);

    /// <summary>Returns how many of nine points of a zone a box hides from the camera when the hero stands there.</summary>
    private static int CountHidden(TriggerZone zone, Vector3 min, Vector3 max)
    {
        var eye = zone.Transform.Position + Viewpoint.NormalOffset * CameraDistance;
        return Enumerable.Range(0, 9).Count(i => IsBetween(eye, zone.Transform.Position + new Vector3(i % 3 - 1, .1f, i / 3 - 1), min, max));
    }

    /// <summary>Returns the share of a mark that a solid hides from the camera when the hero stands there.</summary>
    private static float ShareBehind(Solid solid, TriggerZone zone, Vector3 place)
    {
        const int Side = 9;
        float size = SizeOf(zone);
        return Enumerable.Range(0, Side * Side).Count(i =>
        {
            var point = zone.Transform.Position - place + new Vector3((i % Side + .5f) / Side - .5f, 0, (i / Side + .5f) / Side - .5f) * size;
            return solid.Intersects(point with { Y = .05f }, point + Viewpoint.NormalOffset * CameraDistance);
        }) / (float)(Side * Side);
    }

    private static bool IsBetween(Vector3 eye, Vector3 point, Vector3 min, Vector3 max)
    {
        // Avoids a division by zero for rays along an axis.
        var (from, to) = ((min - eye) / (point - eye + new Vector3(1e-4f)), (max - eye) / (point - eye + new Vector3(1e-4f)));
        var (enter, leave) = (Vector3.Min(from, to), Vector3.Max(from, to));
        return MathF.Max(0, MathF.Max(enter.X, MathF.Max(enter.Y, enter.Z))) < MathF.Min(1, MathF.Min(leave.X, MathF.Min(leave.Y, leave.Z)));
    }

    private static List<TriggerZone> FindZones(string level, Func<TriggerZone, bool> isMeant)
    {
        var zones = Assets.Require<ILevel>($"{LevelSwitch.Folder}/{level}").Make().FindAll<TriggerZone>(alsoInactive: true).FindAll(zone => isMeant(zone));
        Assert.NotEmpty(zones);
        return zones;
    }

    /// <summary>Returns the pairs of zones in which the hero can be at the same time.</summary>
    private static IEnumerable<string> FindCloseZones(string level, Func<TriggerZone, bool> isMeant) => FindClose(FindZones(level, isMeant));

    private static IEnumerable<string> FindClose(List<TriggerZone> zones)
        => zones.SelectMany((first, i) => zones.Skip(i + 1).Select(second => (First: first, Second: second)))
            .Where(static pair => CanBeOpenTogether(pair.First, pair.Second) && GapOf(pair.First, pair.Second) <= 2 * PersonLook.BodyRadius)
            .Select(static pair => $"{NameOf(pair.First)} and {NameOf(pair.Second)}: {GapOf(pair.First, pair.Second):0.00} m");

    /// <summary>
    /// A building's other zones replace the one where it is built, and the market has either the zone Sell or, at higher levels, the zone Trade. A building
    /// has one price at a time.
    /// </summary>
    private static bool CanBeOpenTogether(TriggerZone first, TriggerZone second)
        => first.Object.Parent != second.Object.Parent
            || first.Object.Name != "Build" && second.Object.Name != "Build" && (first.Object.Name, second.Object.Name) is not ("Sell", "Trade")
                && first.Object.Name != second.Object.Name;

    private static Vector3 HalfOf(TriggerZone zone)
    {
        var ground = zone.Object.Require<TriggerVolume>().Shape;
        return ground.HalfSize + new Vector3(ground.Radius);
    }

    private static Vector3 CentreOf(TriggerZone zone) => zone.Transform.Position + zone.Object.Require<TriggerVolume>().Shape.Centre;

    /// <summary>Returns the distance between two zones, in metres.</summary>
    private static float GapOf(TriggerZone first, TriggerZone second)
    {
        var gap = Vector3.Abs(CentreOf(first) - CentreOf(second)) - HalfOf(first) - HalfOf(second);
        return (Vector3.Max(gap, default) with { Y = 0 }).Length();
    }

    /// <summary>Returns the side of a zone's mark, in metres.</summary>
    private static float SizeOf(TriggerZone zone)
    {
        var painted = zone.Object.FindAll<Canvas>(alsoInactive: true).First(static canvas => canvas.Object.Name == "Ground").Rect;
        return painted.Size.X * painted.Transform.Scale.X;
    }

    private static float GapBetweenMarks(TriggerZone first, TriggerZone second)
    {
        var gap = Vector3.Abs(first.Transform.Position - second.Transform.Position) - new Vector3((SizeOf(first) + SizeOf(second)) / 2);
        return (Vector3.Max(gap, default) with { Y = 0 }).Length();
    }

    private static string NameOf(TriggerZone zone) => $"{zone.Object.Parent!.Name}.{zone.Object.Name}";
}

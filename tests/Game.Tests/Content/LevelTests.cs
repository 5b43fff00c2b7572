/*
 * Builds the game's levels and checks that they can be played: keys in saves stay unique, finds
 * give something, marks and prices stay visible, and people can walk where they must but not where
 * they mustn't. Many tests add a level to the loop, step it once, and then question its navigation
 * about places and paths; others run a whole game through a fixture. The theories repeat their
 * checks for the scene of each island plan. Failures are often collected as texts or places first,
 * so that one run shows them together.
 */
using System.Numerics;
using Keepshore.Content;
using Keepshore.Content.Buildings;
using Keepshore.Content.Levels;
using Keepshore.Content.Levels.Islands;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.Models.Props;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Display;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Data;
using Keepshore.Game.Inventory.Finds;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Tests.Buildings;
using Keepshore.Playtest.Players;
using Xunit;

namespace Keepshore.Game.Tests.Content;

public sealed class LevelTests
{
    /// <summary>
    /// The names of the scenes, which the theories append to the folder of the levels to load them.
    /// </summary>
    public static readonly TheoryData<string> Islands = [.. IslandPlans.All.Select(static plan => plan.Scene)];

    /// <summary>
    /// xUnit creates the class anew for each test and each case of a theory, so every one starts
    /// with an empty scene and the same seed.
    /// </summary>
    private readonly GameLoop _loop = new(seed: 1);
    private readonly AssetStore _assets = new();

    public LevelTests() => ContentAssets.AddTo(_assets);

    [Fact]
    public void SavedObjectsHaveUniqueGuids()
    {
        // The index of the level is kept so that the same key in two levels can be told from the
        // same key twice in one.
        var placed = _assets.LoadAll<ILevel>(LevelSwitch.Folder)
            .SelectMany((level, i) => level.Make().FindAll<MapGuid>(alsoInactive: true).Select(thing => (Level: i, thing.Guid, thing.Object.Name)));
        // A key has to parse as a GUID even if it occurs only once.
        Assert.All(placed.GroupBy(thing => thing.Guid),
            same => Assert.True(Guid.TryParse(same.Key, out _) && (same.Count() == 1 || IsSharedByIslands(same)), same.Key));

        // Some buildings of the home island also stand at the landings of all other islands.
        static bool IsSharedByIslands(IEnumerable<(int Level, string Guid, string Name)> same)
            => same.DistinctBy(thing => thing.Level).Count() == same.Count() && same.DistinctBy(thing => thing.Name).Count() == 1
                && same.First().Name.StartsWith("Building", StringComparison.Ordinal);
    }

    /// <summary>A save remembers an opened chest by its key. With another key, the chest would return with its item.</summary>
    [Fact]
    public void ChestsOfIslandsKeepTheirKeys()
    {
        // Levels without such a chest yield null, which OfType drops.
        var keys = _assets.LoadAll<ILevel>(LevelSwitch.Folder)
            .Select(static level => level.Make().FindNamed("CrateGear")?.Require<MapGuid>().Guid).OfType<string>();
        // Compares the last 15 characters of the keys in the order of the whole keys. A new island
        // with a chest needs a new entry here, while the existing ones must stay as they are.
        Assert.Equal(["01-6c2b7e9d2b08", "02-6c2b7e9d2b0c", "03-6c2b7e9d2b0e", "04-6c2b7e9d2b0f", "05-6c2b7e9d2b12", "06-6c2b7e9d2b15", "07-6c2b7e9d2b16",
            "08-6c2b7e9d2b16"], keys.Order().Select(static key => key[^15..]));
    }

    /// <summary>Otherwise nobody could collect a thing, it would be empty, or he would find it again at each visit.</summary>
    [Fact]
    public void FindsAreCompletelyDescribed()
    {
        int count = 0;
        foreach (var find in _assets.LoadAll<ILevel>(LevelSwitch.Folder)
            .SelectMany(static level => level.Make().FindAll<CollectableObject>(alsoInactive: true)))
        {
            count++;
            string name = $"{find.Object.Name} at {find.Transform.Position}";
            // A find need not have these components. Each is checked only where it is present.
            if (find.TryGetComponentValue<DestroyWhenPlayerStayTimeValues>(out var stay))
                Assert.True(stay is { timeoutS: > 0, triggerRadius: > 0 }, name);
            if (find.TryGetComponentValue<SaveDestroyedMapGuidValues>(out var saved))
                Assert.True(saved.mapGuid is not null, name);
            // The gift may be listed in the component itself or in the contents beside it. One
            // item, skin or drop in either place is enough.
            if (find.TryGetComponentValue<GiveItemOnDestroyValues>(out var gift))
                Assert.True(gift.items.Count + gift.skins.Count > 0 || find.Object.Get<FindContents>() is { Gives: var gives, Drops: var drops }
                    && gives.Count + drops.Count > 0, name);
        }
        // Guards against a search that finds nothing, which would let the loop pass without a
        // check.
        Assert.True(count > 0);
    }

    /// <summary>
    /// Asserts nothing itself: an exception while a level loads, or during the wait after it, fails
    /// the test.
    /// </summary>
    [Fact]
    public void EveryLevelRunsWithoutErrors()
    {
        using var game = new GameFixture();
        game.Arrive();
        foreach (string level in game.Get<ISceneController>().GetAllGameScenesInBuild())
        {
            game.Get<ISceneController>().LoadLevel(level);
            game.Arrive(level);
            game.Wait(1);
        }
    }

    /// <summary>The camera looks from the south, so things there would hide the mark.</summary>
    [Fact]
    public void NothingStandsOnAMarkOrSouthOfIt()
    {
        var level = _loop.Scene.Add(new HomeIsland().Make());
        _loop.Step();
        // The marks are read after a first step and include inactive ones, so a mark that appears
        // later in the game is kept free as well.
        var marks = _loop.Scene.FindAll<TriggerZone>(alsoInactive: true).Where(static zone => zone.CanvasTriggerZone is not null)
            .Select(static zone => zone.Transform.Position).ToList();
        var people = FindStrollers();
        var things = level.FindNamed("Props")!.Children.Concat(_loop.Scene.FindAll<InteractiveObject>().Select(static tree => tree.Object))
            .Concat(HomeBuildings.All.SelectMany(plan => level.FindNamed(plan.Look.Id)!.Children.Where(static part => part.Name == "Signpost")));
        // These things stay where they are, so one look suffices. The set keeps a place from being
        // reported again at later steps.
        var found = things.Where(Covers).Select(static thing => $"{thing.Name} at {thing.Transform.Position}").ToHashSet();
        for (int i = 0; i < 60 * 30; i++)
        {
            var before = people.Select(static person => person.Transform.Position).ToList();
            _loop.Step();
            // Only people who stood still during the step count, as walking across a mark is
            // allowed. The inner i is the index of the person, not of the step.
            found.UnionWith(people.Where((person, i) => person.Transform.Position == before[i] && Covers(person.Object))
                .Select(static person => $"{person.Object.Name} at {person.Transform.Position}"));
        }
        Assert.Empty(found);

        bool Covers(SceneObject thing) => marks.Exists(mark =>
        {
            var offset = thing.Transform.Position - mark;
            // The area reaches further to the south, which is negative Z. Something 3 m south of a
            // mark covers it, while something 3 m north of it does not.
            return MathF.Abs(offset.X) < 1.8f && offset.Z is > -3.2f and < 1.8f;
        });
    }

    [Fact]
    public void NoBuildingHidesThePriceOfAnother()
    {
        const float HalfPrice = 1.2f, HeroDistance = 4, CameraDistance = .75f;
        // Greens are listed besides the buildings, since they too can grow high enough to hide
        // something.
        var looks = new List<(BuildingLook Look, Vector3 Middle)>();
        foreach (var plan in HomeBuildings.All)
        {
            looks.Add((plan.Look, new Vector3(plan.X, 0, plan.Z)));
            // The middle of a green is relative to its building, which is the entry added just
            // before.
            if (plan.Green is { } green)
                looks.Add((green.Look, looks[^1].Middle + green.Middle));
        }
        var prices = HomeBuildings.All.Where(static plan => plan.Upgrade is UpgradeMethod.Zone or UpgradeMethod.ShownZone);
        // Pairs each price with the other looks at each level to be compared. With 5 levels for
        // the neighbour and 3 for the building with the price, levels 1 to 3 of the neighbour are
        // tested.
        var found = from price in prices
                    let mark = new Vector3(price.X + price.Front.X, 0, price.Z + price.Front.Y)
                    from other in looks
                    where other.Look != price.Look
                    // A building with few levels has none left to pay for when its neighbours have many.
                    from level in Enumerable.Range(1, Math.Min(other.Look.Levels, price.Look.Levels))
                    where Hides(other.Look[level], mark - other.Middle)
                    select $"{other.Look.Id} {level} hides {price.Look.Id}";
        Assert.Empty(found);

        // Looks at many points of the price while the hero stands on one side of it, and on the other.
        static bool Hides(Solid solid, Vector3 mark)
        {
            const float Step = .2f;
            foreach (int side in SolidBuilder.Sides)
            {
                // The camera follows the hero, so it is shifted with him by 4 m to one side, which
                // changes the angle at which it sees the price.
                var camera = mark + new Vector3(side * HeroDistance, 0, 0) + Viewpoint.NormalOffset * CameraDistance;
                for (float x = -HalfPrice; x <= HalfPrice; x += Step)
                {
                    for (float z = -HalfPrice; z <= HalfPrice; z += Step)
                    {
                        // One hidden point is enough to call the price hidden, so the search stops
                        // there.
                        if (solid.Intersects(camera, mark + new Vector3(x, 0, z)))
                            return true;
                    }
                }
            }
            return false;
        }
    }

    [Fact]
    public void TheHeroCanStandBesideEveryResource()
    {
        const float Arm = 2.5f;
        _loop.Scene.Add(new HomeIsland().Make());
        _loop.Step();
        // The resource itself may block the ground, so walkable ground within arm's length is what
        // counts.
        Assert.Empty(_loop.Scene.FindAll<CollectedResource>().Where(thing => _loop.Navigation.Nearest(thing.Transform.Position, Arm) is null)
            .Select(static thing => $"{thing.Object.Name} at {thing.Transform.Position}"));
    }

    [Fact]
    public void StrollersWalkAndClosedLandsStayClosed()
    {
        _loop.Scene.Add(new HomeIsland().Make());
        var people = FindStrollers();
        var before = people.Select(person => person.Transform.Position).ToList();
        var walked = new HashSet<Agent>();
        for (int i = 0; i < 60 * 12; i++)
        {
            _loop.Step();
            // The set remembers whoever has once been more than 3 m from his start, so a stroller
            // who has returned by the last step still counts.
            walked.UnionWith(people.Where((person, i) => (person.Transform.Position - before[i]).Length() > 3));
        }
        Assert.Equal(people.Count, walked.Count);

        var hero = _loop.Scene.FindTagged(Tags.Hero)!.Transform.Position;
        // A path to the open south must exist, or the missing paths below would prove nothing
        // about closed lands.
        Assert.NotNull(_loop.Navigation.PathLength(hero, new(0, 0, -27)));
        // A path length of null means that no path leads there.
        Assert.All([new(40, 0, 0), new(0, 0, 40), new(-40, 0, 0), new(0, 0, -36)], (Vector3 land) => Assert.Null(_loop.Navigation.PathLength(hero, land)));
    }

    /// <summary>The hero also gets through a gate when he runs beside the road.</summary>
    [Fact]
    public void AnOpenGateLeavesTheGrassBesideItFree()
    {
        using var town = new Town();
        foreach (var (gate, from, to) in ((string, Vector3, Vector3)[])
            [("BuildingGateEast", new(23, 0, -1), new(34, 0, -1)), ("BuildingGateNorth", new(3.3f, 0, 24), new(3.3f, 0, 34)),
                ("BuildingGateWest", new(-23, 0, -5), new(-34, 0, -5))])
        {
            // The gate must block the way at first, otherwise the length measured later would say
            // nothing about opening it.
            Assert.Null(town.Game.Loop.Navigation.PathLength(from, to));
            town[gate].LevelUp(1);
            town.Game.Wait(3);
            // The ends are 11 m apart at the east and west gates and 10 m at the north gate, so
            // the limit leaves little room for a detour. A missing path becomes 0 and fails too.
            Assert.InRange(town.Game.Loop.Navigation.PathLength(from, to) ?? 0, 10, 11.2f);
        }
    }

    /// <summary>From the town, a player can't see exactly where the pier begins, and it is much narrower than the beach.</summary>
    [Fact]
    public void TheHeroFindsThePierEvenIfHeMissesItByAFewSteps()
    {
        // Turns run from -20° to 20° in steps of 4°, which makes 11 directions from each of 7
        // starts.
        const float MaxTurn = 20, Step = .17f;
        using var game = new GameFixture(stage: PreparedGame.FirstIsland);
        game.Arrive();
        game.Wait(3);
        var (agent, end, missed) = (game.Get<ICharactersController>().PlayerMain!.Agent!, new Vector3(0, 0, -36), new List<string>());
        for (float x = -3; x <= 3; x++)
        {
            for (float turn = -MaxTurn; turn <= MaxTurn; turn += 4)
            {
                agent.Warp(new Vector3(x, 0, -14));
                var place = agent.Transform.Position;
                // Height is removed before turning, so that the way stays level and its length is
                // the distance on the ground.
                var way = Vector3.Transform((end - place) with { Y = 0 }, Transform.RotationOf(new Vector3(0, turn, 0)));
                // Walks in one fixed direction without steering towards the pier, so only the
                // edges of the ground can guide the hero. The extra half of the distance makes up
                // for what he loses by sliding along them.
                for (float walked = 0; walked < 1.5f * way.Length(); walked += Step)
                    agent.Walk(Vector3.Normalize(way) * Step, .02f);
                // The pier's end is at Z -36. Whoever gets to -32 or beyond has found the pier.
                if (agent.Transform.Position.Z > -32)
                    missed.Add($"from {x} with {turn}° to {agent.Transform.Position:0.0}");
            }
        }
        Assert.Empty(missed);
    }

    /// <summary>Goods that fall there, or whoever is pushed there, would be out of reach for ever.</summary>
    [Fact]
    public void NoGroundIsCutOffByTheFencesAtThePier()
    {
        const float Step = .2f;
        using var game = new GameFixture(stage: PreparedGame.FirstIsland);
        game.Arrive();
        game.Wait(3);
        var (navigation, pier, corners, cutOff) = (game.Loop.Navigation, new Vector3(0, 0, -30), new List<Vector3>(), new List<Vector3>());
        for (float x = -9; x <= 9; x += Step)
        {
            for (float z = -31; z <= -25; z += Step)
            {
                // Points without walkable ground nearby are skipped. For the others, the path
                // starts at the ground found and not at the point of the grid, which may lie
                // inside a fence.
                if (navigation.Nearest(new Vector3(x, 0, z), Step, GroundAreas.Walkable) is { } place && !navigation.FindPath(place, pier, corners))
                    cutOff.Add(place);
            }
        }
        Assert.Empty(cutOff);
    }

    /// <summary>Checks the paths from the place where the hero lands.</summary>
    [Theory]
    [MemberData(nameof(Islands))]
    public void EverythingOnAnIslandCanBeReached(string name)
    {
        const float Arm = 2;
        var island = _loop.Scene.Add(_assets.Require<ILevel>($"{LevelSwitch.Folder}/{name}").Make());
        _loop.Step();
        var hero = _loop.Scene.FindTagged(Tags.Hero)!.Transform.Position;
        // Each kind of goal has its own reach. Buildings are attacked from a distance, so their
        // offset is added to the arm, while a raider who can move has to stand on the ground
        // himself. Stationary raiders are left out.
        var goals = island.FindAll<OcBuildingTarget>().Select(static target => (Thing: target.Object, Reach: target.AttackDistanceOffset + Arm))
            .Concat(island.FindAll<CharacterView>().Where(static raider => !raider.IsStationary).Select(static raider => (Thing: raider.Object, Reach: .1f)))
            .Concat(island.FindAll<TriggerZone>().Select(static zone => (Thing: zone.Object, Reach: .5f)))
            .Append((Thing: island.FindNamed("CrateGear")!, Reach: 1.2f));
        // A goal fails if there is no ground within its reach, or if no path leads from the hero
        // to that ground.
        Assert.Empty(goals.Where(goal => _loop.Navigation.Nearest(goal.Thing.Transform.Position, goal.Reach) is not { } place
            || _loop.Navigation.PathLength(hero, place) is null)
            .Select(static goal => $"{goal.Thing.Parent?.Name}/{goal.Thing.Name} at {goal.Thing.Transform.Position}"));
    }

    /// <summary>On the mark, the island would be captured before the hero has opened the chest.</summary>
    [Theory]
    [MemberData(nameof(Islands))]
    public void NoWayToTheChestOfAnIslandLeadsOverTheMarkOfTheCapture(string name)
    {
        const float Step = .25f, InSight = 14, FarAside = 9, ToCorner = 3.2f;
        var island = _loop.Scene.Add(_assets.Require<ILevel>($"{LevelSwitch.Folder}/{name}").Make());
        _loop.Step();
        var (zone, court) = (island.Find<CompleteLevelTriggerZone>()!.TriggerZone, island.FindNamed("Castle")!.Transform.Position);
        var (mark, chest, corners) = (zone.Transform.Position, island.FindNamed("CrateGear")!.Transform.Position, new List<Vector3>());
        // The chest must be near enough to be noticed by someone who approaches the mark.
        Assert.True(Vector3.Distance(mark, chest) < InSight);
        // From the landing, from the last camp, and from along the gatehouse, where the keep is attacked.
        var starts = new List<Vector3> { _loop.Scene.FindTagged(Tags.Hero)!.Transform.Position };
        // These 19 starts lie in a row 15 m south of the gatehouse.
        for (float x = -FarAside; x <= FarAside; x++)
            starts.Add(court + new Vector3(x, 0, -15));
        for (float x = -4; x <= 4; x++)
            starts.Add(court + new Vector3(x, 0, 0));
        foreach (var start in starts)
        {
            // Starts and chest are moved to the nearest walkable ground within 2 m. If there is
            // none, reading the value throws and the test fails.
            Assert.True(_loop.Navigation.FindPath(_loop.Navigation.Nearest(start, 2)!.Value, _loop.Navigation.Nearest(chest, 2)!.Value, corners));
            // Each pair of neighbouring corners is one straight stretch of the path.
            foreach (var (from, to) in corners.Zip(corners.Skip(1)))
            {
                // Tests a place every quarter of a metre, because a stretch can cross the mark
                // although both its corners lie outside. Where two corners coincide, the loop
                // doesn't run and no zero vector is normalised.
                for (float walked = 0; walked < Vector3.Distance(from, to); walked += Step)
                    Assert.False(IsOnMark(from + Vector3.Normalize(to - from) * walked), $"from {start - court:0.0}");
            }
        }

        // Ignores height, so a path on higher or lower ground still counts as crossing the mark.
        bool IsOnMark(Vector3 place) => Vector3.Distance(place with { Y = mark.Y }, mark) < ToCorner;
    }

    /// <summary>Checks each corner of the plants and stones up to a man's head.</summary>
    [Theory]
    [MemberData(nameof(Islands))]
    public void NothingLiesOnAMarkOfAnIslandBetweenSoldiersOrInTheBoat(string name)
    {
        const float HalfMark = 1.2f, Head = 1.6f;
        var island = _loop.Scene.Add(_assets.Require<ILevel>($"{LevelSwitch.Folder}/{name}").Make());
        _loop.Step();
        // Squads are kept free like marks, so that no soldier of a formation stands in a bush or a
        // stone.
        var places = island.FindAll<TriggerZone>(alsoInactive: true).Where(static zone => zone.CanvasTriggerZone is not null)
            .Select(static zone => zone.Transform.Position)
            .Concat(island.FindAll<SquadFormation>(alsoInactive: true).Select(static squad => squad.Transform.Position)).ToList();
        var boat = island.FindAll<Model>().Single(static model => model.Solid == Yard.Boat);
        var found = from thing in island.FindNamed("Nature")!.FindAll<Model>()
                    where thing.Solid.Vertices.ToArray().Any(vertex => IsInTheWay(thing.Transform.ToWorld(vertex.Position)))
                    select $"{thing.Solid.Name} at {thing.Transform.Position}";
        Assert.Empty(found);

        // A corner is in the boat if adding it to the boat's bounds leaves them unchanged. It is
        // converted to the boat's own space first, so the boat may be turned.
        bool IsInTheWay(Vector3 corner) => places.Exists(place => Vector3.Abs(corner - place) is { X: < HalfMark, Y: < Head, Z: < HalfMark })
            || boat.Solid.Bounds.With(new(boat.Transform.ToLocal(corner), boat.Transform.ToLocal(corner))) == boat.Solid.Bounds;
    }

    /// <summary>On the bank of a pond, a hut would stand in the ground up to its door.</summary>
    [Theory]
    [MemberData(nameof(Islands))]
    public void TheGroundDoesNotRiseBeforeTheDoorOfAHut(string name)
    {
        const float ToDoorstep = 2.5f, MaxRise = .1f;
        var island = _loop.Scene.Add(_assets.Require<ILevel>($"{LevelSwitch.Folder}/{name}").Make());
        _loop.Step();
        var huts = island.FindAll<OcBuildingTarget>().Where(static target => target.Object.Name is "EnemyHut" or "EnemyBarracks").ToList();
        // Each island has to have such a hut, or the check after this would pass for an empty
        // list.
        Assert.NotEmpty(huts);
        // The door faces negative Z in the hut's own space, so its doorstep is found wherever the
        // hut is turned. Ground that drops away by more than .1 m fails as well as ground that
        // rises.
        Assert.All(huts, hut => Assert.InRange(
            _loop.Navigation.Nearest(hut.Transform.ToWorld(new Vector3(0, 0, -ToDoorstep)), .5f)!.Value.Y - hut.Transform.Position.Y, -MaxRise, MaxRise));
    }

    [Theory]
    [MemberData(nameof(Islands))]
    public void NobodyClimbsACliff(string name)
    {
        // A rise of .3 m over .25 m is a slope of about 50°, the steepest that passes.
        const float Step = .25f, MaxRise = .3f;
        _loop.Scene.Add(_assets.Require<ILevel>($"{LevelSwitch.Folder}/{name}").Make());
        _loop.Step();
        var found = new List<Vector3>();
        for (float z = -50; z < 90; z += Step)
        {
            for (float x = -25; x < 25; x += Step)
            {
                var place = new Vector3(x, 0, z);
                // Comparing with the next points in X and Z is enough, as the other two neighbours
                // make the same comparison from their side. Where either point has no ground,
                // nobody can cross, so nothing is reported.
                if (GroundAt(place) is { } ground && (Rises(ground, place + new Vector3(Step, 0, 0)) || Rises(ground, place + new Vector3(0, 0, Step))))
                    found.Add(ground);
            }
        }
        Assert.Empty(found);

        Vector3? GroundAt(Vector3 place) => _loop.Navigation.Nearest(place, .01f);

        bool Rises(Vector3 ground, Vector3 next) => GroundAt(next) is { } other && MathF.Abs(other.Y - ground.Y) > MaxRise;
    }

    /// <summary>Checks each corner of the models between knee and head.</summary>
    [Theory]
    [MemberData(nameof(Islands))]
    public void TheWallsOfAKeepAndItsGatehouseCantBeEntered(string name)
    {
        const float Knee = .6f, Head = 1.6f;
        var island = _loop.Scene.Add(_assets.Require<ILevel>($"{LevelSwitch.Folder}/{name}").Make());
        _loop.Step();
        // The gatehouse, then the keep behind it.
        foreach (string part in (string[])["Castle", "EnemyKeep"])
        {
            var look = island.FindNamed(part)!.FindNamed("Look")!;
            foreach (var vertex in look.Require<Model>().Solid.Vertices)
            {
                // Lower parts such as steps and higher ones such as arches are ignored. The look's
                // position is simply added to the corner, which relies on the model being neither
                // turned nor scaled.
                if (vertex.Position.Y is > Knee and < Head)
                    Assert.True(_loop.Navigation.Nearest(look.Transform.Position + vertex.Position, .05f) is null, $"{part} at {vertex.Position}");
            }
        }
    }

    /// <summary>Returns the people who are on the island from the start. Unlike the hero, they have no tag.</summary>
    private List<Agent> FindStrollers() => _loop.Scene.FindAll<Agent>().FindAll(static agent => agent.Object.Tag.Length == 0);
}

/*
 * Checks the queries of the navigation itself: the nearest place, the length and corners of a
 * path, and rebuilds with their callbacks. The constructor builds land whose parts differ in their
 * areas and connections, and the tests ask for places and paths on it. Expected values are put
 * together from the sizes of the shapes, Margin and Bulge. Changed obstacles count from a rebuild
 * on, whereas a deck changes heights without one.
 */
using System.Numerics;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using Xunit;

namespace Keepshore.Engine.Tests.Navigation;

public sealed class GroundTests
{
    /// <summary>
    /// Areas are bits that a land can combine and a query can ask for. The main land has both, the
    /// strip and the islet only this one.
    /// </summary>
    private const uint Walkable = 1;
    private const uint Formation = 2;

    /// <summary>Distance that a walker's centre keeps from every edge, in metres.</summary>
    private const float Margin = .4f;

    /// <summary>Distance by which the long sides of the house stand out in their middle, in metres.</summary>
    private const float Bulge = .35f;

    private readonly GameLoop _loop = new(seed: 1);
    private readonly Obstacle _house = new(Shape.Box(new Vector3(4, 3, 8)));

    /// <summary>Land of 40 m × 40 m with a house in its centre, a pond, a narrow strip of land in the east and an islet in the north.</summary>
    public GroundTests()
    {
        // The main land ends at x = 20 and the strip begins at x = 19, so they overlap by 1 m and
        // are connected. The islet touches neither and can't be reached.
        _loop.Scene.Add(new SceneObject("Ground", new Ground(new Territory(
            new Land(Outline.Box(Vector2.Zero, new Vector2(40, 40)), Walkable | Formation),
            new Land(Outline.Box(new Vector2(24, 0), new Vector2(10, 3)), Walkable),
            new Land(Outline.Ellipse(new Vector2(0, 40), new Vector2(6, 6), waves: .1f), Walkable))
        {
            Holes = [Outline.Ellipse(new Vector2(-12, -12), new Vector2(3, 3))],
        })));
        _loop.Scene.Add(new SceneObject("House", _house));
        _loop.Navigation.RebuildNow();
    }

    /// <summary>
    /// In order: a place on the ground, which stays as it is; one beyond the western edge; one
    /// inside the house, whose way out is at 2 + .35 + .4 = 2.75; one beyond a corner; one in the
    /// pond, which has a radius of 3 m; and one 15 m from the land, too far for the search distance
    /// of 10 m.
    /// </summary>
    public static TheoryData<Vector3, Vector3?> NearestPlaces => new()
    {
        { new Vector3(7.123f, 0, 5.456f), new Vector3(7.123f, 0, 5.456f) },
        { new Vector3(-25, 0, 3.21f), new Vector3(-20 + Margin, 0, 3.21f) },
        { new Vector3(1.9f, 2, .23f), new Vector3(2 + Bulge + Margin, 0, .23f) },
        { new Vector3(-22, 0, -22), new Vector3(-20 + Margin, 0, -20 + Margin) },
        { new Vector3(-12, 0, -10), new Vector3(-12, 0, -9 + Margin) },
        { new Vector3(-35, 0, 0), null },
    };

    [Theory]
    [MemberData(nameof(NearestPlaces))]
    public void TheNearestPlaceOnTheGroundIsFound(Vector3 from, Vector3? expected)
    {
        var found = _loop.Navigation.Nearest(from, 10);
        Assert.Equal(expected is null, found is null);
        if (expected is { } place)
            Assert.InRange(Vector3.Distance(place, found!.Value), 0, .15f);
    }

    /// <summary>
    /// The way to x = 28 is nearly straight and ends on the strip, so it exists for Walkable but
    /// not for Formation. The last two goals fail because the islet is not connected and because x
    /// = −40 is 20 m away from the land.
    /// </summary>
    [Theory]
    [InlineData(10, 5, 10, -5, Walkable, 10f)]
    [InlineData(-10, 0, 10, 0, Walkable, 22.6f)]
    [InlineData(0, 10, 28, 0, Walkable, 29.75f)]
    [InlineData(0, 10, 28, 0, Formation, null)]
    [InlineData(0, 10, 0, 40, Walkable, null)]
    [InlineData(0, 10, -40, 0, Walkable, null)]
    public void PathsAreShortAndStayInTheirAreas(float fromX, float fromZ, float toX, float toZ, uint areas, float? length)
    {
        var (from, to) = (new Vector3(fromX, 0, fromZ), new Vector3(toX, 0, toZ));
        var corners = new List<Vector3>();
        float? found = _loop.Navigation.PathLength(from, to, areas);
        Assert.Equal(length is not null, found is not null);
        Assert.Equal(found is not null, _loop.Navigation.FindPath(from, to, corners, areas));
        if (length is null)
            return;
        Assert.InRange(found!.Value, length.Value * .995f, length.Value * 1.02f);
        Assert.Equal((from, to), (corners[0], corners[^1]));
        Assert.InRange(corners.Count, 2, 4);
        for (int i = 1; i < corners.Count; i++)
        {
            // Samples each leg at every twentieth of its length. A sample that is its own nearest
            // place, within .06 m, lies on permitted ground, so no leg cuts through the house or
            // leaves its areas.
            for (float part = 0; part <= 1; part += .05f)
            {
                var place = Vector3.Lerp(corners[i - 1], corners[i], part);
                Assert.InRange(Vector3.Distance(place, _loop.Navigation.Nearest(place, 1, areas)!.Value), 0, .06f);
            }
        }
    }

    /// <summary>
    /// The goal at x = .2 is closer to the eastern wall, but from the west the path must end at the
    /// western one. Both ways are therefore 10 − 2 − .35 − .4 = 7.25 m long.
    /// </summary>
    [Fact]
    public void APointInsideAnObstacleIsReachedAtTheNearSide()
    {
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            Assert.Equal(10 - 2 - Bulge - Margin, _loop.Navigation.PathLength(new Vector3(10 * side, 0, 0), new Vector3(.2f, 0, 0))!.Value, .1f);
        // The pond is a hole, not an obstacle.
        Assert.Null(_loop.Navigation.PathLength(new Vector3(10, 0, 0), new Vector3(-12, 0, -12)));
    }

    [Fact]
    public void ChangedObstaclesApplyFromTheNextRebuildOnAndItRunsAllCallbacks()
    {
        var (from, to) = (new Vector3(-10, 0, 0), new Vector3(10, 0, 0));
        var calls = new List<string>();
        _house.Object.IsActive = false;
        // The house is already inactive, but without a rebuild the path still leads round it
        // instead of straight on for 20 m.
        Assert.NotEqual(20, _loop.Navigation.PathLength(from, to)!.Value, .01f);

        _loop.Navigation.RebuildNextStep(() => calls.Add($"first {_loop.Navigation.PathLength(from, to):0.0}"));
        // A rebuild requested by a callback belongs to the following step, so "later" is missing
        // after the first one. The callback that throws must cost only itself: "last" still runs,
        // and one exception is logged.
        _loop.Navigation.RebuildNextStep(() => _loop.Navigation.RebuildNextStep(() => calls.Add("later")));
        _loop.Navigation.RebuildNextStep(() => throw new InvalidOperationException());
        _loop.Navigation.RebuildNextStep(() => calls.Add("last"));
        Assert.Empty(calls);
        _loop.Step();
        Assert.Equal(["first 20.0", "last"], calls);
        _loop.Step();
        Assert.Equal("later", calls[^1]);
        Assert.Equal(1, _loop.Log.ExceptionCount);

        _house.Object.IsActive = true;
        _loop.Navigation.RebuildNow(() => calls.Add("now"));
        Assert.Equal("now", calls[^1]);
        Assert.NotEqual(20, _loop.Navigation.PathLength(from, to)!.Value, .01f);
    }

    /// <summary>
    /// The deck is .4 m thick around height 0, so its top is at .2. It covers x from 19 to 29,
    /// which leaves x = 15 at 0. No rebuild is needed after it is added or switched off.
    /// </summary>
    [Fact]
    public void PlacesOnADeckLieOnTopOfIt()
    {
        var jetty = _loop.Scene.Add(new SceneObject("Jetty", new Deck(Shape.Box(new Vector3(10, .4f, 3), new Vector3(24, 0, 0)))));
        Assert.Equal(.2f, _loop.Navigation.Nearest(new Vector3(25, 0, 0))!.Value.Y);
        Assert.Equal(0, _loop.Navigation.Nearest(new Vector3(15, 0, 0))!.Value.Y);

        jetty.IsActive = false;
        Assert.Equal(0, _loop.Navigation.Nearest(new Vector3(25, 0, 0))!.Value.Y);
    }

    [Fact]
    public void WithoutGroundRebuildsCallBackAndThereIsNoPath()
    {
        var loop = new GameLoop(seed: 1);
        int calls = 0;
        loop.Scene.Add(new SceneObject("Walker", new Agent()));
        loop.Navigation.RebuildNow(() => calls++);
        loop.Navigation.RebuildNextStep(() => calls++);
        loop.Step();
        Assert.Equal(2, calls);
        Assert.Null(loop.Navigation.Nearest(Vector3.Zero));
        Assert.Null(loop.Navigation.PathLength(Vector3.Zero, Vector3.One));
        Assert.Equal(0, loop.Log.ExceptionCount);
    }
}

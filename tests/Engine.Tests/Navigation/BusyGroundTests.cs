/*
 * Checks that navigation spreads a large amount of work over several steps and that earlier
 * results stay usable meanwhile. The wall reaches from x = −40 to 40 and PlaceOf yields x from −30
 * to 29, so every way from one side to the other has to go round an end of it. One test follows a
 * hundred agents through StepsUntilAllHavePaths; the other compares lists of lengths, which
 * MeasureAll refines by asking again after each step.
 */
using System.Numerics;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using Xunit;

namespace Keepshore.Engine.Tests.Navigation;

/// <summary>Ground of 100 m × 100 m with a wall through its centre, and more searches than fit into one step.</summary>
public sealed class BusyGroundTests
{
    private readonly GameLoop _loop = new(seed: 1);
    private readonly Obstacle _wall = new(Shape.Box(new Vector3(80, 3, 1)));

    public BusyGroundTests()
    {
        _loop.Scene.Add(new SceneObject("Ground", new Ground(new Territory(new Land(Outline.Box(Vector2.Zero, new Vector2(100, 100)))))));
        _loop.Scene.Add(new SceneObject("Wall", _wall));
        _loop.Navigation.RebuildNow();
    }

    [Fact]
    public void AHundredAgentsWithTwelveGoalsAllHavePathsWithinHalfASecond()
    {
        var people = Enumerable.Range(0, 100)
            .Select(i => _loop.Scene.Add(new SceneObject("Walker", new Agent()) { Transform = { LocalPosition = PlaceOf(i, 1) } }).Get<Agent>()!).ToList();
        _loop.Step();
        for (int i = 0; i < people.Count; i++)
            Assert.True(people[i].SetDestination(PlaceOf(i % 12, -1)));
        Assert.InRange(StepsUntilAllHavePaths(people), 1, 30);

        // After a house has appeared, agents walk on while their new paths are searched.
        _loop.Scene.Add(new SceneObject("House", new Obstacle(Shape.Upright(1, 3))) { Transform = { LocalPosition = new Vector3(0, 0, 45) } });
        _loop.Navigation.RebuildNow();
        _loop.Step(2);
        // At least one new path is still being searched, yet 95 or more agents must be moving.
        Assert.Contains(people, static agent => agent.IsPathPending);
        Assert.InRange(people.Count(static agent => agent.Velocity.Length() > .1f), 95, 100);
        Assert.InRange(StepsUntilAllHavePaths(people), 1, 30);

        // Rebuilding unchanged ground does not invalidate any path.
        _loop.Navigation.RebuildNow();
        Assert.All(people, static agent => Assert.True(agent.HasPath));
    }

    /// <summary>
    /// The first answers may be estimates: they must not exceed the measured lengths by more than
    /// .1 m, and at least one must differ. The new house at z = 45 lies beyond all places, so the
    /// measured values must still be returned right after the rebuild. Without the wall each way
    /// becomes at least 1 m shorter.
    /// </summary>
    [Fact]
    public void ManyLengthsAreMeasuredOverSeveralStepsWhileOldOnesStayInUse()
    {
        var first = Lengths();
        var measured = MeasureAll();
        Assert.All(first.Zip(measured), static pair => Assert.InRange(pair.First, 0, pair.Second + .1f));
        Assert.NotEqual(first, measured);

        _loop.Scene.Add(new SceneObject("House", new Obstacle(Shape.Upright(1, 3))) { Transform = { LocalPosition = new Vector3(0, 0, 45) } });
        _loop.Navigation.RebuildNow();
        Assert.All(Lengths().Zip(measured), static pair => Assert.Equal(pair.First, pair.Second, .2f));

        _wall.Object.IsActive = false;
        _loop.Navigation.RebuildNow();
        Assert.All(MeasureAll().Zip(measured), static pair => Assert.InRange(pair.First, 0, pair.Second - 1));
    }

    /// <summary>
    /// Returns 0 if nobody lacks a path, so a lower limit of 1 in the callers proves that some
    /// paths were missing.
    /// </summary>
    private int StepsUntilAllHavePaths(List<Agent> people)
    {
        int steps = 0;
        for (; people.Exists(static agent => !agent.HasPath); steps++)
            _loop.Step();
        return steps;
    }

    /// <summary>Returns one of many scattered places.</summary>
    /// <param name="side">1 behind the wall, −1 in front of it.</param>
    private static Vector3 PlaceOf(int number, int side) => new(number * 37 % 60 - 30, 0, side * (5 + number * 23 % 35));

    /// <summary>
    /// The results inside the loop are dropped; these calls only keep the requests alive while the
    /// steps work on them.
    /// </summary>
    private List<float> MeasureAll()
    {
        for (int i = 0; i < 60; i++)
        {
            Lengths();
            _loop.Step();
        }
        return Lengths();
    }

    /// <summary>
    /// Yields 240 lengths, target by target with 20 walkers each. The fixed order lets callers pair
    /// two lists with Zip, and the list is filled at once, so later rebuilds don't change it.
    /// </summary>
    private List<float> Lengths()
        => [.. from target in Enumerable.Range(0, 12) from walker in Enumerable.Range(0, 20) select _loop.Navigation.PathLength(PlaceOf(walker, 1),
            PlaceOf(target, -1))!.Value];
}

/*
 * Checks how agents move over sloping ground with a house in its centre, either along paths that
 * SetDestination asks for or by direct calls of Walk. xUnit builds a new instance for each test,
 * so the scene from the constructor is fresh and a test may switch off or destroy the house.
 * AddAgent puts a walker into the scene; the test then gives it a goal and advances the loop
 * through Step or Run, or pushes it with Walk. Tests that change obstacles ask for a rebuild
 * afterwards, because the navigation keeps its old picture of the ground until then.
 */
using System.Numerics;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;
using Keepshore.Engine.Triggers;
using Xunit;

namespace Keepshore.Engine.Tests.Navigation;

public sealed class AgentTests
{
    private readonly GameLoop _loop = new(seed: 1);
    private readonly Obstacle _house = new(Shape.Box(new Vector3(4, 3, 8)));

    public AgentTests()
    {
        // The land reaches from −20 to 20 on both axes. Its height is a tenth of x, so that y is
        // −1 at x = −10 and 1.96 at x = 19.6; this shows whether walkers follow the slope.
        _loop.Scene.Add(new SceneObject("Ground",
            new Ground(new Territory(new Land(Outline.Box(Vector2.Zero, new Vector2(40, 40))))) { Height = place => place.X / 10 }));
        _loop.Scene.Add(new SceneObject("House", _house));
        _loop.Navigation.RebuildNow();
    }

    /// <summary>
    /// The straight way is 20 m long but leads through the house, so a length between 22 and 23
    /// proves the detour. The length is still null after SetDestination has accepted the goal,
    /// since the path is found during the next step. With a stopping distance of 1 the agent must
    /// end about 1 m of path before its goal.
    /// </summary>
    [Fact]
    public void AnAgentWalksRoundTheHouseAndStopsInFrontOfItsGoal()
    {
        var agent = AddAgent(-10, 0);
        agent.StoppingDistance = 1;
        Assert.Null(agent.RemainingLength);
        Assert.True(agent.SetDestination(new Vector3(10, 0, 0)));
        Assert.Null(agent.RemainingLength);

        _loop.Step();
        Assert.InRange(agent.RemainingLength!.Value, 22, 23);
        Run(3);
        Assert.InRange(agent.Velocity.Length(), agent.Speed * .98f, agent.Speed * 1.01f);
        Assert.InRange(agent.Transform.Position.Y, agent.Transform.Position.X / 10 - .01f, agent.Transform.Position.X / 10 + .01f);
        Run(5);
        Assert.InRange(agent.RemainingLength!.Value, .9f, 1.06f);
        Assert.Equal(Vector3.Zero, agent.Velocity);
    }

    /// <summary>
    /// Both refused goals lie off the walkable ground: x = 30 is 10 m beyond the edge, and the
    /// origin is inside the house. A refusal must leave an existing path alone, which is why the
    /// same goal is tried again once the agent has one.
    /// </summary>
    [Fact]
    public void ARefusedDestinationChangesNothingAndADisabledAgentForgetsItsPath()
    {
        var agent = AddAgent(-10, 0);
        Assert.False(agent.SetDestination(new Vector3(30, 0, 0)));
        Assert.False(agent.SetDestination(new Vector3(0, 0, 0)));
        Assert.True(agent.SetDestination(new Vector3(-10, 0, 10)));
        _loop.Step();
        Assert.False(agent.SetDestination(new Vector3(30, 0, 0)));
        Assert.True(agent.HasPath);

        agent.IsEnabled = false;
        Assert.False(agent.SetDestination(new Vector3(-10, 0, 10)));
        Assert.Null(agent.RemainingLength);
        // The ground is at −.5 here, yet y must stay 0: an agent that has lost its path is not
        // moved at all after it is enabled again, not even down to the ground.
        agent.Transform.Position = new Vector3(-5, 0, 15);
        agent.IsEnabled = true;
        Run(.5f);
        Assert.Equal(new Vector3(-5, 0, 15), agent.Transform.Position);
        Assert.False(agent.HasPath);
    }

    [Fact]
    public void AStoppedAgentKeepsItsPathAndAWarpedOneForgetsIt()
    {
        var agent = AddAgent(-10, 0);
        agent.SetDestination(new Vector3(-10, 0, 15));
        Run(1);
        agent.IsStopped = true;
        Run(1);
        Assert.Equal(Vector3.Zero, agent.Velocity);
        Assert.True(agent.HasPath);
        agent.IsStopped = false;
        Run(1);
        Assert.NotEqual(Vector3.Zero, agent.Velocity);

        agent.SetDestination(new Vector3(10, 0, 0));
        Run(.5f);
        // It still arrives after other code has moved it.
        agent.Transform.Position = new Vector3(-3, 0, -1);
        Run(8);
        Assert.InRange(agent.RemainingLength!.Value, 0, .1f);

        // A place 20 m beyond the edge is refused, while one 5 m beyond it is replaced by the
        // nearest place on the ground. That is x = 19.6, as a walker's centre stays .4 m from the
        // edge at x = 20.
        Assert.False(agent.Warp(new Vector3(40, 0, 0)));
        Assert.True(agent.Warp(new Vector3(25, 0, 3)));
        Assert.Equal(19.6f, agent.Transform.Position.X, .02f);
        Assert.False(agent.HasPath);
    }

    /// <summary>
    /// The hero is pushed diagonally, past the house and on into the far corner of the land, where
    /// both edges hold him at 19.6. The division by √2 gives the diagonal step the same length as a
    /// step along one axis.
    /// </summary>
    [Fact]
    public void TheHeroSlidesAlongEdgesAndNeverLeavesTheGround()
    {
        var hero = AddAgent(-6, -10);
        var step = new Vector3(1, 0, 1) * (10 * Clock.StepLength / MathF.Sqrt(2));
        for (int i = 0; i < 600; i++)
        {
            hero.Walk(step);
            _loop.Step();
            Assert.True(hero.IsOnGround);
            var place = hero.Transform.Position;
            // Distance to the rectangle of the house, which reaches 2 m along x and 4 m along z
            // from the origin. Negative parts become 0, so beside a wall only one axis counts: at
            // (3, 0) the result is (1, 0), at (3, 5) it is (1, 1).
            var distanceFromHouse = Vector2.Max(new Vector2(MathF.Abs(place.X) - 2, MathF.Abs(place.Z) - 4), Vector2.Zero);
            Assert.InRange(distanceFromHouse.Length(), .1f, 100);
        }
        Assert.InRange(Vector3.Distance(hero.Transform.Position, new Vector3(19.6f, 1.96f, 19.6f)), 0, .2f);

        // He stands still as soon as nothing moves him any more.
        hero.Walk(-10 * step);
        _loop.Step();
        var released = hero.Transform.Position;
        Run(1);
        Assert.Equal(released, hero.Transform.Position);
    }

    /// <summary>
    /// He starts 6 m before the wall at z = −4 and must get beyond the far one at z = 4. The angle
    /// turns his heading from +z towards +x: from x = −2.2, just outside the house, 12° would take
    /// him to about x = −.9 at the wall, so he meets it near its end. Walk moves him at once, so
    /// the loop isn't stepped.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(.6f, 0)]
    [InlineData(-1.5f, 0)]
    [InlineData(-2.2f, 12)]
    [InlineData(2.2f, -10.5f)]
    public void AHeroWhoRunsStraightAtAWallSlidesPastTheHouse(float x, float degrees)
    {
        var hero = AddAgent(x, -10);
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        for (int i = 0; i < 240; i++)
            hero.Walk(new Vector3(sin, 0, cos) * (10 * Clock.StepLength), .01f);
        Assert.InRange(hero.Transform.Position.Z, 5, 20);
    }

    /// <summary>A finger steers him in any direction, so something nearly faces him everywhere.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, .3f)]
    [InlineData(-15, -.3f)]
    [InlineData(30, .5f)]
    public void AHeroWhoLeansToASideNeverSlidesSlowly(float degrees, float expected)
    {
        // He stands at the eastern edge, and an angle of 0 leads straight against it. The expected
        // value is the part of his full speed that remains along the edge. At 30° it is sin 30° =
        // .5, but at 1° it is .3 instead of .017: a slight lean already gives a minimum speed, and
        // only a straight push leaves him standing.
        const int Steps = 60;
        var hero = AddAgent(19.6f, 0);
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        for (int i = 0; i < Steps; i++)
            hero.Walk(new Vector3(cos, 0, sin) * (10 * Clock.StepLength));
        Assert.Equal(expected, hero.Transform.Position.Z / (Steps * 10 * Clock.StepLength), .01f);
    }

    /// <summary>Keys steer him in eight directions, and the posts of a gate stand where he often passes.</summary>
    [Fact]
    public void AHeroNeverStopsAtAPost()
    {
        var post = new Vector3(-11, 0, -11);
        _loop.Scene.Add(new SceneObject("Post", new Obstacle(Shape.Upright(.4f, 2))) { Transform = { LocalPosition = post, Yaw = 30 } });
        _loop.Navigation.RebuildNow();
        var hero = AddAgent(-11, -15);
        // Sixteen headings, 22.5° apart, are each tried on 13 parallel lanes from .6 m on one side
        // of the post to .6 m on the other. The limit is .65 because the sum of the .1 steps isn't
        // exact and could otherwise miss the last lane.
        for (int direction = 0; direction < 16; direction++)
        {
            var (sin, cos) = MathF.SinCos(direction * MathF.Tau / 16);
            var (heading, side) = (new Vector3(sin, 0, cos), new Vector3(cos, 0, -sin));
            for (float aside = -.6f; aside < .65f; aside += .1f)
            {
                // He starts 3 m before the post, at −3 along his heading, and has to reach at
                // least 1 m behind it.
                hero.Transform.Position = post - 3 * heading + aside * side;
                for (int i = 0; i < 40; i++)
                    hero.Walk(heading * (10 * Clock.StepLength), .01f);
                Assert.InRange(Vector3.Dot(hero.Transform.Position - post, heading), 1, 5);
            }
        }
    }

    /// <summary>Otherwise he would tremble on the spot.</summary>
    [Fact]
    public void AHeroWhoWalksIntoACornerNeverMovesBack()
    {
        // This wall and the slanting one below it form a corner, which the walks from z = −14
        // enter from many places and angles.
        _loop.Scene.Add(new SceneObject("Short wall",
            new Obstacle(Shape.Box(new Vector3(1.5f, 3, 1)))) { Transform = { LocalPosition = new Vector3(-.75f, 0, -10) } });
        _loop.Scene.Add(new SceneObject("Long wall",
            new Obstacle(Shape.Box(new Vector3(6, 3, 1)))) { Transform = { LocalPosition = new Vector3(1.5f, 0, -12.6f), Yaw = 60 } });
        _loop.Navigation.RebuildNow();
        var hero = AddAgent(0, -15);
        for (float yaw = 0; yaw < 80; yaw += 4)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(yaw));
            var heading = new Vector3(sin, 0, cos);
            for (float x = -4; x < 0; x += .2f)
            {
                hero.Transform.Position = new Vector3(x, 0, -14);
                for (int i = 0; i < 120; i++)
                {
                    var before = hero.Transform.Position;
                    hero.Walk(heading * (10 * Clock.StepLength), .02f);
                    // Progress is measured along the heading for each single call. Sliding
                    // sideways counts as 0, and .015 m backwards is tolerated; a larger step back
                    // would show as trembling.
                    Assert.InRange(Vector3.Dot(hero.Transform.Position - before, heading), -.015f, 1);
                }
            }
        }
    }

    /// <summary>
    /// The agent has no goal, so only the rebuilt ground can move it. It stands 1 m from the side
    /// at x = 2 and 3 m from the opposite one, and must leave by the nearer side and stop close to
    /// the wall.
    /// </summary>
    [Fact]
    public void AnAgentWalksOutOfAHouseThatIsBuiltOnIt()
    {
        _house.Object.IsActive = false;
        _loop.Navigation.RebuildNow();
        var agent = AddAgent(1, 0);
        _loop.Step();
        _house.Object.IsActive = true;
        _loop.Navigation.RebuildNextStep();
        Run(2);
        Assert.InRange(agent.Transform.Position.X, 2.3f, 3);
    }

    /// <summary>Each agent changes places with the opposite one, through the crowded centre.</summary>
    [Fact]
    public void ACrowdCrossesWithLittleOverlapAndWithoutSuddenTurns()
    {
        _house.Object.Destroy();
        _loop.Navigation.RebuildNow();
        const int People = 24;
        var agents = new Agent[People];
        for (int i = 0; i < People; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / People);
            agents[i] = AddAgent(12 * cos, 12 * sin);
            agents[i].SetDestination(new Vector3(-12 * cos, 0, -12 * sin));
        }
        float closest = float.MaxValue;
        float sharpest = 0;
        int backwards = 0;
        float[] yaws = new float[People];
        var places = new Vector3[People];
        for (int step = 0; step < 60 * 14; step++)
        {
            _loop.Step();
            for (int i = 0; i < People; i++)
            {
                for (int j = 0; j < i; j++)
                    closest = Math.Min(closest, Vector3.Distance(agents[i].Transform.Position, agents[j].Transform.Position));
                float yaw = agents[i].Transform.Yaw;
                // The first steps are left out, as the agents still turn towards their goals then.
                // IEEERemainder takes the short way round the circle: from 359° to 1° the
                // difference of −358 becomes 2.
                if (step > 30)
                    sharpest = Math.Max(sharpest, MathF.Abs(MathF.IEEERemainder(yaw - yaws[i], 360)));
                yaws[i] = yaw;
                var (place, way) = (agents[i].Transform.Position, agents[i].Transform.Position - places[i]);
                // Counts steps of single agents, not agents. A step is backwards if it is longer
                // than .02 m and points more than about 134° away from where the agent faces,
                // since the cosine of that angle is −.7.
                if (step > 30 && way.Length() > .02f && Vector3.Dot(Vector3.Normalize(way), agents[i].Transform.Forward) < -.7f)
                    backwards++;
                places[i] = place;
            }
        }
        Assert.All(agents, agent => Assert.InRange(agent.RemainingLength!.Value, 0, .5f));
        Assert.InRange(closest, .6f, 10);
        Assert.InRange(sharpest, 0, 8.1f);
        Assert.InRange(backwards, 0, 12);
    }

    /// <summary>
    /// The second house begins at x = 4.1 and the first ends at x = 2, which leaves a lane of 2.1 m
    /// with the standing agent in its middle. An infinite timeout never runs out, so that walker
    /// must still be short of z = 6 after 12 seconds.
    /// </summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(float.PositiveInfinity, false)]
    public void InANarrowLaneOnlyAnAgentWithATimeoutSqueezesPastAnotherOne(float timeout, bool passes)
    {
        _loop.Scene.Add(new SceneObject("Other house",
            new Obstacle(Shape.Box(new Vector3(4, 3, 8)))) { Transform = { LocalPosition = new Vector3(6.1f, 0, 0) } });
        _loop.Navigation.RebuildNow();
        var (standing, walker) = (AddAgent(3.05f, 0), AddAgent(3.05f, -7));
        standing.Priority = 0;
        walker.SqueezeTimeout = timeout;
        walker.SetDestination(new Vector3(3.05f, 0, 7));
        Run(12);
        Assert.Equal(passes, walker.Transform.Position.Z > 6);
        // The standing agent's own height is used for the comparison, so that only a shove to the
        // side or along the lane counts.
        Assert.InRange(Vector3.Distance(standing.Transform.Position, new Vector3(3.05f, standing.Transform.Position.Y, 0)), 0, .5f);
    }

    /// <summary>
    /// The goal is set anew before each step and moves .01 m every time. The path must never be
    /// missing after a step, and the speed must hold except while the agent gets going and on its
    /// last metre.
    /// </summary>
    [Fact]
    public void AnAgentFollowsAMovingGoalWithoutAPause()
    {
        var agent = AddAgent(-10, 0);
        for (int i = 0; i < 60 * 8; i++)
        {
            Assert.True(agent.SetDestination(new Vector3(10, 0, i * .01f)));
            _loop.Step();
            Assert.True(agent.HasPath);
            if (i > 30 && agent.RemainingLength > 1)
                Assert.InRange(agent.Velocity.Length(), agent.Speed * .8f, agent.Speed * 1.01f);
        }
        Assert.InRange(agent.RemainingLength!.Value, 0, .3f);
    }

    /// <summary>
    /// Only one agent can stand on the goal, so the nearest must be within .1 m and the farthest at
    /// least .7 m away. The places are compared exactly: after 12 seconds nobody may push or shift
    /// any more.
    /// </summary>
    [Fact]
    public void AgentsWithOneGoalGatherRoundItAndStandStill()
    {
        var agents = new Agent[7];
        for (int i = 0; i < agents.Length; i++)
        {
            agents[i] = AddAgent(-15 + i, -15);
            agents[i].SetDestination(new Vector3(10, 0, -12));
        }
        Run(12);
        var places = agents.Select(agent => agent.Transform.Position).ToArray();
        Run(2);
        Assert.Equal(places, agents.Select(agent => agent.Transform.Position));
        Assert.InRange(agents.Min(agent => agent.RemainingLength!.Value), 0, .1f);
        Assert.InRange(agents.Max(agent => agent.RemainingLength!.Value), .7f, 3.5f);
    }

    /// <summary>
    /// The height x / 10 repeats the slope from the constructor, so that the walker starts on the
    /// ground.
    /// </summary>
    private Agent AddAgent(float x, float z)
    {
        var agent = new Agent();
        _loop.Scene.Add(new SceneObject("Walker", agent) { Transform = { LocalPosition = new Vector3(x, x / 10, z) } });
        return agent;
    }

    /// <summary>
    /// Advances the loop by whole steps; a remaining fraction of a step is dropped.
    /// </summary>
    private void Run(float seconds) => _loop.Step((int)(seconds * Clock.StepsPerSecond));
}

/*
 * Checks the home island's terrain: its coloured triangles, the ground people can walk on, and the
 * shade and green that go with its buildings. The geometry tests share one list of triangles,
 * flatten it to a view from above, and compare it with the map's signed distance to the shore,
 * which is negative on land. The walking test builds a small scene from the walkable ground, while
 * the test of the green plays a whole town. The shared list is only read, so no test depends on
 * another having run before it.
 */
using System.Numerics;
using Keepshore.Content.Buildings;
using Keepshore.Content.Levels;
using Keepshore.Content.Levels.Terrains;
using Keepshore.Content.Models.Buildings;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Game.Tests.Buildings;
using Xunit;

namespace Keepshore.Game.Tests.Content;

public sealed class HomeGroundTests
{
    /// <summary>Maximum distance between the edge of a path and its true curve, in metres.</summary>
    private const float Slack = .05f;

    /// <summary>
    /// The vertices of a solid come three to a triangle, so each chunk holds the corners of one
    /// triangle in their order.
    /// </summary>
    private static readonly List<SolidVertex[]> Triangles = [.. HomeTerrain.Solids.SelectMany(static solid => solid.Vertices.ToArray().Chunk(3))];

    /// <summary>
    /// Tests seven places of each triangle, because corners can lie exactly on the curve of a path
    /// while the side between them cuts across it.
    /// </summary>
    [Fact]
    public void PathsHaveNeitherCornersNorGaps()
    {
        var path = HomeTerrain.Map.Path;
        // Lower ground belongs to the beaches, which have no paths.
        foreach (var triangle in Triangles.Where(static triangle => Array.TrueForAll(triangle, static corner => corner.Position.Y > -.01f)))
        {
            // One corner of another colour is enough to make a triangle count as grass.
            bool isPath = Array.TrueForAll(triangle, corner => corner.Colour == path);
            var (first, second, third) = (Flat(triangle[0]), Flat(triangle[1]), Flat(triangle[2]));
            foreach (var place in (ReadOnlySpan<Vector2>)[first, second, third, (first + second) / 2, (second + third) / 2, (third + first) / 2,
                (first + second + third) / 3])
            {
                float toShore = HomeTerrain.Map.ToShore(place), toEdge = HomeTerrain.Map.ToVisibleTrail(place, toShore);
                // A path has to end at least half a metre inland of the beach.
                Assert.False(isPath && toShore > -Terrain.Beach - .5f, $"The path at {place} is cut off by the beach");
                // The distance is negative on a path and positive beside it. With the slack, a
                // path may reach .04 m too far and grass may intrude by as much, but .06 m fails.
                Assert.True(isPath ? toEdge < Slack : toEdge > -Slack, $"{(isPath ? "Path" : "Grass")} at {place}, {toEdge:0.00} m from the edge");
            }
        }
    }

    /// <summary>On open sand, the hero would seem to run into an invisible wall.</summary>
    [Fact]
    public void PeopleCanWalkUpToTheWater()
    {
        const float Nearest = 1.5f;
        var loop = new GameLoop(seed: 1);
        loop.Scene.Add(new SceneObject("Ground", new Ground(HomeTerrain.Walkable)));
        var (min, max) = HomeTerrain.Map.Reach;
        for (float z = min.Y; z < max.Y; z++)
        {
            for (float x = min.X; x < max.X; x++)
            {
                // The last 1.5 m before the water are exempt. Further inland, each point of a grid
                // of one metre needs walkable ground within .1 m.
                if (HomeTerrain.Map.ToShore(new(x, z)) < -Nearest)
                    Assert.True(loop.Navigation.Nearest(new(x, 0, z), .1f) is not null, $"{x:0}, {z:0}");
            }
        }
    }

    [Fact]
    public void TheGroundCoversTheIslandOnce()
    {
        // Each sample on land stands for .25 × .25 = .0625 m², so 16 samples make a square metre.
        const float Step = .25f;
        var (min, max) = HomeTerrain.Map.Reach;
        int count = 0;
        for (float z = min.Y - 5; z < max.Y + 5; z += Step)
        {
            for (float x = min.X - 5; x < max.X + 5; x += Step)
                count += HomeTerrain.Map.ToShore(new(x, z)) < 0 ? 1 : 0;
        }
        // Triangles whose centre lies beyond the shore are left out, as the samples count only
        // land too.
        double area = Triangles.Where(static triangle => HomeTerrain.Map.ToShore((Flat(triangle[0]) + Flat(triangle[1]) + Flat(triangle[2])) / 3) < 0)
            .Sum(static triangle =>
        {
            var (a, b) = (Flat(triangle[1]) - Flat(triangle[0]), Flat(triangle[2]) - Flat(triangle[0]));
            // Half the cross product of two sides is the area. Its sign depends on the order of
            // the corners, hence the absolute value.
            return Math.Abs(a.X * b.Y - a.Y * b.X) / 2;
        });
        // Triangles lying on each other raise the ratio above 1, and gaps lower it.
        Assert.InRange(area / (count * Step * Step), .998, 1.002);
        // A triangle without an area has no normal.
        Assert.All(Triangles, static triangle => Assert.InRange(triangle[0].Normal.Length(), .99f, 1.01f));
    }

    /// <summary>Where two triangles lie in the same place, their colours flicker.</summary>
    [Fact]
    public void NoTwoTrianglesOfTheGroundOverlap()
    {
        // The tolerance is a multiple of the step, so it amounts to .002 × .07 = .00014 m.
        const float Step = .07f, Tolerance = .002f;
        var seen = new HashSet<(int X, int Z)>();
        foreach (var triangle in Triangles)
        {
            // Divided by the step, the points of the grid become whole numbers, which serve as
            // exact keys in the set.
            var (a, b, c) = (Flat(triangle[0]) / Step, Flat(triangle[1]) / Step, Flat(triangle[2]) / Step);
            var (min, max) = (Vector2.Min(a, Vector2.Min(b, c)), Vector2.Max(a, Vector2.Max(b, c)));
            for (int z = (int)MathF.Ceiling(min.Y); z <= max.Y; z++)
            {
                for (int x = (int)MathF.Ceiling(min.X); x <= max.X; x++)
                {
                    var place = new Vector2(x, z);
                    float first = SideOf(a, b, place), second = SideOf(b, c, place), third = SideOf(c, a, place);
                    // A point is inside if it lies on the same side of all three lines, whichever
                    // way the corners run. Points on a line are skipped, or neighbours would both
                    // claim their common side.
                    if (MathF.Min(first, MathF.Min(second, third)) > Tolerance || MathF.Max(first, MathF.Max(second, third)) < -Tolerance)
                        Assert.True(seen.Add((x, z)), $"Two triangles at {place * Step}");
                }
            }
        }

        // Returns the distance from a line as a multiple of the step, positive on its left.
        static float SideOf(Vector2 from, Vector2 to, Vector2 place)
        {
            var (along, offset) = (Vector2.Normalize(to - from), place - from);
            return along.X * offset.Y - along.Y * offset.X;
        }
    }

    /// <summary>If their normals differed, each triangle of a slope would show as a flat face.</summary>
    [Fact]
    public void TrianglesOfAHillShareTheirNormals()
    {
        const float Margin = .1f;
        var hill = HomeTerrain.Map.Hills.MaxBy(static hill => hill.SlopeWidth)!;
        // Takes only corners well within the slope and away from the beach, since the ground may
        // bend at the rims and normals may differ there.
        var places = Triangles.SelectMany(static triangle => triangle)
            .Where(corner => hill.Top.ToEdge(Flat(corner)) is > Margin and var edge && edge < hill.SlopeWidth - Margin
                && HomeTerrain.Map.ToShore(Flat(corner)) < -Terrain.Beach - 1)
            .GroupBy(static corner => corner.Position, static corner => corner.Normal).ToList();
        // Without any corners, the next check would pass without testing anything.
        Assert.NotEmpty(places);
        Assert.All(places, static place => Assert.Single(place.Distinct()));
    }

    /// <summary>The shadow map covers everything that casts a shadow. One corner far away would make it too coarse for the rest of the island.</summary>
    [Fact]
    public void TheShadeOfABuildingStaysCloseToIt()
    {
        foreach (var look in HomeBuildings.All.Select(static plan => plan.Look).Append(Greens.Village))
        {
            for (int level = 1; level <= look.Levels; level++)
            {
                var (shade, house) = (FootShade.For(look[level]).Require<Model>().Solid.Bounds.Size, look[level].Bounds.Size);
                // The shade may be up to 1.5 m longer than the building in each direction, both
                // sides taken together.
                Assert.True(shade.X < house.X + 1.5f && shade.Z < house.Z + 1.5f, $"{look.Id} at level {level}: {shade}");
            }
        }
    }

    [Fact]
    public void TheVillageGreenGrowsWithTheCastle()
    {
        using var town = new Town();
        Assert.Equal(Greens.Village[1], GreenIn(town));
        town["Castle"].LevelUp(3);
        Assert.Equal(Greens.Village[3], GreenIn(town));
        // The castle's level outlasts a restart, so the green has to be chosen from it again and
        // not only when the level rises.
        town.Restart();
        Assert.Equal(Greens.Village[3], GreenIn(town));
    }

    /// <summary>
    /// Fails for two greens as well as for none, so the green of the former level must have gone.
    /// The model whose name ends in "Foot" shares the prefix and is left out.
    /// </summary>
    private static Solid GreenIn(Town town)
        => Assert.Single(town.Game.Loop.Scene.FindAll<Model>(),
            static model => model.Solid.Name.StartsWith(Greens.Village.Id) && !model.Solid.Name.EndsWith("Foot")).Solid;

    private static Vector2 Flat(SolidVertex corner) => new(corner.Position.X, corner.Position.Z);
}

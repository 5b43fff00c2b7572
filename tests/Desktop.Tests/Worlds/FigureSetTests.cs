/*
 * Checks which shadow areas FigureSet reports as changed while a house is added, moved and
 * destroyed. Changed runs one step and a refresh, then returns and empties the list, so each call
 * shows only what is new.
 */
using System.Numerics;
using Keepshore.Desktop.Worlds;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Xunit;

namespace Keepshore.Desktop.Tests.Worlds;

public sealed class FigureSetTests
{
    [Fact]
    public void AShadowIsDrawnAgainWhereAHouseAppearsMovesAndFallsButNotWhileItTrembles()
    {
        var loop = new GameLoop(seed: 1);
        var scene = loop.Scene;
        using var figures = new FigureSet(scene, loop.Clock);
        var wall = new Solid("wall", [Corner(0, 0), Corner(0, 4), Corner(4, 0)]);
        var house = scene.Add(new SceneObject("house", new Model(wall) { CastsShadow = true }));
        scene.Add(new SceneObject("person", new Model(wall)));
        Assert.Equal("0", Changed());
        Assert.Equal("", Changed());
        house.Transform.Position = new Vector3(10, 0, 0);
        // Both places count: the shadow must vanish at 0 and appear at 10.
        Assert.Equal("0 10", Changed());
        house.Transform.Position = new Vector3(10.5f, 0, 0);
        Assert.Equal("", Changed());
        // The move of .5 is held back at first, then reported once within 100 steps; joining the
        // answers would reveal a second report.
        Assert.Equal("10 10.5", string.Concat(Enumerable.Range(0, 100).Select(_ => Changed())));
        house.Destroy();
        Assert.Equal("10.5", Changed());

        string Changed()
        {
            loop.Step();
            figures.Refresh();
            string places = string.Join(' ', figures.ChangedShadows.Select(static box => box.Min.X));
            figures.ChangedShadows.Clear();
            return places;
        }

        static SolidVertex Corner(float x, float y) => new(new Vector3(x, y, 0), Vector3.UnitZ, Colour.White);
    }
}

/*
 * Walks the hero behind the castle and out again, and checks that the walls are see-through only
 * in between, with a second of game time for each fade.
 */
using Keepshore.Engine.Solids;
using Keepshore.Game.Shell.Cameras;
using Xunit;

namespace Keepshore.Game.Tests.Shell;

public sealed class WallFaderTests : IDisposable
{
    private readonly GameFixture _game = new();

    [Fact]
    public void TheCastleIsTransparentOnlyWhileItHidesTheHero()
    {
        _game.Arrive();
        Assert.Equal(1, FindOpacity());
        _game.WalkTo(0, 9);
        _game.Wait(1);
        Assert.InRange(FindOpacity(), .1f, .5f);
        // The model of a new level is transparent too.
        _game.Building("Castle").LevelUp(2);
        _game.Wait(1);
        // Levelling up takes the camera away from the hero, so the opacity means something again
        // only once it has returned.
        _game.StepUntil(() => _game.Loop.Director.IsIdle, "the camera to return");
        _game.Wait(1);
        Assert.InRange(FindOpacity(), .1f, .5f);
        _game.WalkTo(0, -5);
        _game.Wait(1);
        Assert.Equal(1, FindOpacity());
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Single throws if the models differ in opacity or if there are none, so a castle that fades
    /// only in part fails the test.
    /// </summary>
    private float FindOpacity() => _game.Building("Castle").Object.FindAll<FadingWalls>().SelectMany(static walls => walls.Object.FindAll<Model>()).Select(static model => model.Opacity).Distinct().Single();
}

using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Game.Characters.Cameras;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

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
        _game.StepUntil(() => _game.Loop.Director.IsIdle, "the camera to return");
        _game.Wait(1);
        Assert.InRange(FindOpacity(), .1f, .5f);
        _game.WalkTo(0, -5);
        _game.Wait(1);
        Assert.Equal(1, FindOpacity());
    }

    /// <summary>Otherwise he would seem to stand in the water.</summary>
    [Fact]
    public void ThePierStaysWhenItHidesTheHerosFeet()
    {
        _game.Arrive();
        _game.Building("BuildingPier").LevelUp(0);
        _game.Put(new Vector3(2.6f, 0, -28.4f));
        _game.Wait(1);
        Assert.All(_game.Building("BuildingPier").Object.FindAll<Model>(), static model => Assert.Equal(1, model.Opacity));
    }

    /// <summary>The meadow falls away below the plot. He would sink into its earth, or see a hole in it from the beach behind it.</summary>
    [Theory]
    [InlineData(18, 44, true)]
    [InlineData(17, 46, false)]
    public void TheEarthOfAPlotCarriesTheHeroAndStaysWhenItHidesHisFeet(float x, float z, bool isOnPlot)
    {
        _game.Arrive();
        _game.Put(new Vector3(x, 0, z));
        _game.Wait(1);
        Assert.Equal(isOnPlot, _game.Hero.Y >= 0);
        Assert.All(_game.Building("BuildingTavern").Object.FindAll<Model>(), static model => Assert.Equal(1, model.Opacity));
    }

    [Theory]
    [InlineData(1.2f, 4, true, true)]
    // One of his sides is still visible.
    [InlineData(1.2f, 4, true, true, .5f)]
    // A post is too thin, a bush too low, and people and goods don't stand firm.
    [InlineData(.15f, 4, true, false)]
    [InlineData(1.2f, .6f, true, false)]
    [InlineData(1.2f, 4, false, false)]
    public void TheHerosSilhouetteShowsOnlyBehindThingsThatHideHimAndStandFirm(float width, float height, bool standsFirm, bool isShown, float aside = 0)
    {
        _game.Arrive();
        _game.Wait(3);
        var cover = new SolidBuilder().At(0, 0, 0).Box(width, height, .1f, Colour.White).Build("Cover");
        _game.Loop.Scene.Add(new SceneObject("Cover", new Model(cover) { CastsShadow = standsFirm })).Transform.Position = _game.Hero
            + new Vector3(aside, 0, -1.2f);
        _game.Wait(.5f);
        Assert.Equal(isShown, _game.Player.Hero.Require<Silhouette>().IsEnabled);
    }

    public void Dispose() => _game.Dispose();

    private float FindOpacity() => _game.Building("Castle").Object.FindAll<FadingWalls>().SelectMany(static walls => walls.Object.FindAll<Model>())
        .Select(static model => model.Opacity).Distinct().Single();
}

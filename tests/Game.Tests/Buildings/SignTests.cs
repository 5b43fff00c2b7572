using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Input;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Monetization;
using Keepshore.Game.Ui;
using Xunit;

namespace Keepshore.Game.Tests.Buildings;

/// <summary>What is written at buildings, as the player sees it.</summary>
public sealed class SignTests : IDisposable
{
    private readonly GameFixture _game = new();

    public SignTests()
    {
        _game.Arrive();
        foreach (string id in (string[])["BuildingHouse1", "BuildingTradeTent", "BuildingSawmill", "BuildingCart", "BuildingGateWest", "BuildingMarket", "BuildingBallista"])
            _game.Building(id).LevelUp(1);
        _game.Wait(5);
        _game.StepUntil(() => _game.Loop.Director.IsIdle, "the view to come home", 200);
    }

    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1024, 768)]
    [InlineData(800, 1200)]
    public void NoSignLiesUnderAnotherOneOrUnderAPanel(int width, int height)
    {
        _game.Loop.Screen.Size = new Vector2(width, height);
        foreach (var (building, zone, sign) in ((string, string, string)[])
            [("BuildingHouse1", "Upgrade", "Board"), ("BuildingHouse1", "Upgrade", "Help"), ("BuildingCart", "Gift", "Gift sign"), ("BuildingSawmill", "Intake", "Work"), ("BuildingMarket", "Sell", "Prices")])
        {
            var place = _game.Building(building).Object.Children.First(child => child.Name == zone);
            _game.WalkTo(place.Transform.Position.X, place.Transform.Position.Z);
            _game.Wait(2);
            var seen = _game.Loop.Scene.FindAll<BuildingSign>().Where(sign => sign.IsSeen && _game.Loop.Cameras.View.Sees(sign.Transform.Position, 0)).ToList();
            Assert.Contains(seen, item => item.Object.Name == sign && item.Object.FindAbove<BuildingView>() == _game.Building(building));
            var areas = seen.ConvertAll(item => PlatesOf(item.Object));
            areas.Add(PlatesOf(_game.Get<IUiCanvasProvider>().Canvas.Object));
            for (int i = 0; i < areas.Count; i++)
                Assert.DoesNotContain(areas[i], area => areas.Skip(i + 1).Any(others => others.Exists(other => other.Grown(-2).Overlaps(area))));
        }
    }

    /// <summary>Also by whom the zone does not serve yet, since it has opened under his feet.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(-1.2f, true)]
    [InlineData(-2.6f, false)]
    public void ThePriceIsReadUnlessItHidesTheHero(float z, bool isRead)
    {
        var zone = _game.Building("BuildingHouse1").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!;
        _game.WalkTo(zone.Transform.Position.X, zone.Transform.Position.Z + z);
        _game.Wait(2);
        zone.ResetState();
        _game.Wait(2);
        Assert.Equal(isRead, zone.Object.FindAll<BuildingSign>().Single(static sign => sign.Object.Name == "Board").IsSeen);
    }

    [Fact]
    public void KeysReachWhatHelpsHimFirst()
    {
        var zone = _game.Building("BuildingHouse1").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!;
        _game.WalkTo(zone.Transform.Position.X, zone.Transform.Position.Z);
        _game.Wait(1);
        _game.Press(Key.Tab);
        _game.Press(Key.Enter);
        _game.Wait(1);
        Assert.True(_game.Get<UiPopupNotEnoughRwView>().IsShow());
    }

    public void Dispose() => _game.Dispose();

    private List<Area> PlatesOf(SceneObject item)
    {
        var plates = new List<Area>();
        _game.Loop.Canvases.CollectPlates(item, plates);
        return plates;
    }
}

/*
 * Checks which camera is active while the hero stands in overlapping camera zones. The constructor
 * brings the game to its arrival, and each call of AddZone puts a camera and a square trigger zone
 * around the hero's current position. The test then walks him outwards and reads the name of the
 * active camera's object.
 */
using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters.Cameras;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Shell.Scenes;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

public sealed class CameraZoneTests : IDisposable
{
    private readonly GameFixture _game = new();

    public CameraZoneTests()
    {
        _game.Arrive();
        // He has been standing there while the camera showed the castle.
        _game.WalkTo(_game.Hero.X, _game.Hero.Z - 1);
    }

    private string Active => _game.Get<CameraSystem>().Active!.Object.Name;

    public void Dispose() => _game.Dispose();

    /// <summary>The hero stands in both zones. The camera of the inner one comes later in the level's list.</summary>
    [Fact]
    public void TheLaterCameraIsUsedUntilTheHeroLeavesItsZone()
    {
        // The boxes reach 2 and 6 metres from their centre. After 4 metres he is out of the inner
        // one only, after 8 metres out of both, and the level's own camera returns.
        string normal = Active;
        AddZone("outer", 12);
        AddZone("inner", 4);
        _game.Step(4);
        Assert.Equal("inner", Active);
        _game.WalkTo(_game.Hero.X, _game.Hero.Z + 4);
        Assert.Equal("outer", Active);
        _game.WalkTo(_game.Hero.X, _game.Hero.Z + 4);
        Assert.Equal(normal, Active);
    }

    /// <summary>
    /// Camera and zone objects share the name, so Active tells which zone won. The order of calls
    /// matters, because it is the order of the cameras in the level's list.
    /// </summary>
    private void AddZone(string name, float size)
    {
        var camera = new VirtualCamera();
        _game.Loop.Scene.Add(new SceneObject(name, camera) { IsActive = false });
        _game.Get<IDataLoadController>().SceneLoadedData!.virtualCameras.Add(camera);
        var zone = new TriggerZone { stopToActivate = false };
        var role = new OcDynamicCameraZone { component = new DynamicCameraZoneComponent { TriggerZone = zone, VirtualCamera = camera } };
        var place = new SceneObject(name, new TriggerVolume(Shape.Box(new Vector3(size, 3, size))), zone, role, new ObjectComponentInjector());
        place.Transform.Position = _game.Hero;
        _game.Loop.Scene.Add(place);
        _game.Services.Inject(place);
    }
}

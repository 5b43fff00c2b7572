/*
 * Checks what the player sees as cameras change, widen, or are moved away from the hero. Tests act
 * through the camera controller, let the game run for a while, and then read the resulting `View`,
 * because most changes take time to arrive there. `AssertHeroIsInTheMiddle` is the common measure
 * of whether the view follows him.
 */
using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Display;
using Keepshore.Engine.Input;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Cameras;
using Keepshore.Game.Data.Config;
using Xunit;

namespace Keepshore.Game.Tests.Characters;

public sealed class TargetCameraTests : IDisposable
{
    private readonly GameFixture _game = new();

    public TargetCameraTests() => _game.Arrive();

    private ITargetCameraController Cameras => _game.Get<ITargetCameraController>();
    private View View => _game.Get<CameraSystem>().View;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheViewFollowsTheHeroEvenIfHeIsReplaced()
    {
        AssertHeroIsInTheMiddle();
        _game.WalkTo(4, -14);
        _game.Wait(1);
        AssertHeroIsInTheMiddle();
        _game.Get<ICharactersController>().RespawnMainCharacter();
        _game.Wait(1.5f);
        AssertHeroIsInTheMiddle();
    }

    [Fact]
    public void PresetsCountFromOneAndLaterCamerasHavePriority()
    {
        var initial = Cameras.VirtualCamera!;
        // A number below the range gives the first preset, just as 99 further down gives the last
        // one.
        Cameras.SetCameraPreset(-3);
        var first = Cameras.VirtualCamera!;
        Assert.NotSame(initial, first);
        // With the priority check, the initial camera replaces the first preset, but not the other
        // way round. `SetDefaultCamera` then goes back to the first preset regardless.
        Cameras.SetVirtualCamera(initial, checkPriority: true);
        Assert.Same(initial, Cameras.VirtualCamera);
        Cameras.SetVirtualCamera(first, checkPriority: true);
        Assert.Same(initial, Cameras.VirtualCamera);
        Cameras.SetDefaultCamera();
        Assert.Same(first, Cameras.VirtualCamera);
        Cameras.SetCameraPreset(99);
        _game.Step(2);
        // The close-ups of buildings aren't presets.
        Assert.Equal("Normal", _game.Get<CameraSystem>().Active!.Object.Name);
    }

    [Fact]
    public void TheViewWidensEvenIfTheCameraChanges()
    {
        float normal = View.FieldOfView, wide = normal + _game.Get<GameConfig>().cameraIncrementFov;
        string events = "";
        Cameras.CameraOut(() => events += "out ");
        _game.Wait(.5f);
        Assert.InRange(View.FieldOfView, normal + .1f, wide - .1f);
        // Changes the camera halfway through the widening, which has to carry on to the full width
        // in the new one.
        Cameras.SetCameraPreset(1);
        _game.Wait(1);
        Assert.Equal(wide, View.FieldOfView, .01f);
        Cameras.CameraIn(() => events += "in");
        _game.Wait(1.1f);
        Assert.Equal(normal, View.FieldOfView, .01f);
        Assert.Equal("out in", events);
    }

    [Fact]
    public void TheFocusReturnsToTheHeroWhenTheCameraIsReleased()
    {
        var far = new Vector3(0, 0, 20);
        // Holding the camera control keeps the focus at the far point. Leaving the block releases
        // it, and the view travels back.
        using (_game.Get<Control>().Take(Controls.Camera))
        {
            Cameras.SetPositionTo(far);
            _game.Step(2);
            Assert.True(Cameras.IsBlockFollowToLeader);
            Assert.True(Vector3.Distance(View.ToGround(View.Size / 2)!.Value, far) < 3);
        }
        _game.Wait(4);
        Assert.False(Cameras.IsBlockFollowToLeader);
        AssertHeroIsInTheMiddle();
    }

    private void AssertHeroIsInTheMiddle()
    {
        // Dividing by the size gives a place from 0 to 1, whatever the resolution; the middle is
        // (0.5, 0.5).
        var seen = View.ToScreen(_game.Hero).Place / View.Size;
        Assert.True(Vector2.Distance(seen, new Vector2(.5f)) < .08f, $"The hero stands at {seen} of the screen");
    }
}

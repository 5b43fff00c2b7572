/*
 * Checks where the main view looks as virtual cameras follow, blend, shake and adapt to the
 * window. The constructor adds a hero at the origin and a camera that follows it, then takes one
 * step, so View starts at the camera's Offset from the hero. Tests move targets or change cameras
 * and step the loop before they read View, because a step is what moves it; FitToWindow refits it
 * without one.
 */
using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Display;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using R3;
using Xunit;

namespace Keepshore.Engine.Tests.Cameras;

public sealed class CameraTests
{
    private readonly GameLoop _loop = new(seed: 1);
    private readonly SceneObject _hero = new("hero");
    private readonly VirtualCamera _camera = new() { Damping = new Vector3(1, 0, 1) };

    public CameraTests()
    {
        _camera.Follow(_hero);
        _loop.Scene.Add(_hero);
        _loop.Scene.Add(new SceneObject("camera", _camera));
        _loop.Step();
    }

    private View View => _loop.Cameras.View;

    [Fact]
    public void EachAxisFollowsWithItsOwnDampingUnlessTheCameraJumps()
    {
        _hero.Transform.Position = new Vector3(10, 5, 0);
        _loop.Step();
        var offset = View.Position - _camera.Offset;
        // Y has no damping and arrives in one step. X, with a damping of 1, covers only part of
        // the 10 m at first, and about 99 % of it after a second.
        Assert.InRange(offset.X, .1f, 2);
        Assert.Equal(5, offset.Y, 3);

        _loop.Step(60);
        Assert.InRange((View.Position - _camera.Offset).X, 9.8f, 9.95f);

        _hero.Transform.Position = new Vector3(-50, 0, 0);
        _camera.JumpToTargets();
        _loop.Step();
        Assert.Equal(-50, View.Position.X, 3);
    }

    [Fact]
    public void TheViewGlidesToTheCameraWithTheHighestPriority()
    {
        var other = new VirtualCamera { Priority = 50, Offset = new Vector3(0, 40, -40), FieldOfView = 60, Blend = 1 };
        other.Follow(_hero);
        _loop.Scene.Add(new SceneObject("other", other));
        _loop.Step(30);
        Assert.Same(other, _loop.Cameras.Active);
        // Halfway through the blend of 1 s the angle is the mean of both cameras: (38 + 60) / 2 =
        // 49.
        Assert.Equal(49, View.FieldOfView, 0);
        _loop.Step(30);
        Assert.Equal((new Vector3(0, 40, -40), 60f), (View.Position, View.FieldOfView));

        other.Object.IsActive = false;
        _loop.Step(60);
        Assert.Equal((_camera.Offset, 38f), (View.Position, View.FieldOfView));
    }

    [Fact]
    public void ACameraFollowsTheMiddleOfItsRemainingTargets()
    {
        var tent = _loop.Scene.Add(new SceneObject("tent"));
        tent.Transform.Position = new Vector3(8, 0, 4);
        _camera.Follow(_hero, tent);
        _camera.JumpToTargets();
        _loop.Step();
        // The middle of (0, 0, 0) and (8, 0, 4) is (4, 0, 2). Targets that are gone drop out, and
        // when none is left the view stays where it is.
        Assert.Equal(new Vector3(4, 0, 2), View.Position - _camera.Offset);

        tent.Destroy();
        _camera.JumpToTargets();
        _loop.Step();
        Assert.Equal(Vector3.Zero, View.Position - _camera.Offset);
        _hero.Destroy();
        _loop.Step();
        Assert.Equal(_camera.Offset, View.Position);
    }

    [Fact]
    public void AShakeEnds()
    {
        // The shake of .5 s lasts 30 steps, so the 31st must show the exact unshaken place.
        _loop.Cameras.Shake(1, .5f);
        float widest = 0;
        for (int i = 0; i < 30; i++)
        {
            _loop.Step();
            widest = Math.Max(widest, Vector3.Distance(View.Position, _camera.Offset));
        }
        Assert.InRange(widest, .3f, 1.5f);
        _loop.Step();
        Assert.Equal(_camera.Offset, View.Position);
    }

    /// <summary>
    /// The main camera looks at x = 0 and sees all layers except for 4, that of previews. The camera of a window looks at x = 80 and sees only that one.
    /// </summary>
    [Theory]
    [InlineData(0, 1u, true)]
    [InlineData(80, 1u, false)]
    [InlineData(0, 2u, true)]
    [InlineData(0, 4u, false)]
    [InlineData(80, 4u, true)]
    public void AnObjectIsSeenWhenACameraSeesOneOfItsModels(float x, uint layer, bool seen)
    {
        var window = new SceneObject("hero in a window", new PictureCamera(new LivePicture(200, 300)));
        window.Transform.Position = new Vector3(80, 0, -5);
        _loop.Scene.Add(window);
        var solid = new SolidBuilder().Box(1, 1, 1, 0xffffff).Build("box");
        var person = new SceneObject("person");
        person.Add(new SceneObject("body", new Model(solid)));
        // The model hangs on a child, so the layer is set on the whole tree, and Sees must find
        // the model through its parent.
        person.SetTreeLayer(new Layers(layer));
        person.Transform.Position = new Vector3(x, 0, 0);
        _loop.Scene.Add(person);
        _loop.Step();

        Assert.Equal(seen, _loop.Cameras.Sees(person));
    }

    [Fact]
    public void ANarrowWindowShowsTheSameWidthAsASquareOne()
    {
        var aside = new Vector3(8, 0, 0);
        _loop.Screen.Size = new Vector2(900, 900);
        _loop.Step();
        float share = View.ToScreen(aside).Place.X / 900;
        _loop.Screen.Size = new Vector2(450, 900);
        _loop.Step();
        // Equal shares mean equal width: a point at 600 of 900 pixels, for instance, must be at
        // 300 of 450.
        Assert.Equal(share, View.ToScreen(aside).Place.X / 450, 3);
    }

    [Fact]
    public void APausedGameFitsItsViewToAResizedWindow()
    {
        _loop.Screen.Size = new Vector2(450, 900);
        _loop.Step();
        var (place, fieldOfView) = (View.ToScreen(new Vector3(8, 0, 0)), View.FieldOfView);
        _loop.Screen.Size = new Vector2(900, 450);
        // This step leaves the view fitted to a wide window, so the comparison below fails unless
        // FitToWindow itself refits it.
        _loop.Step();

        _loop.Screen.Size = new Vector2(450, 900);
        _loop.Cameras.FitToWindow();

        Assert.Equal((place, fieldOfView), (View.ToScreen(new Vector3(8, 0, 0)), View.FieldOfView));
    }

    [Fact]
    public void MovedEmitsAfterTheCameraHasMoved()
    {
        var seen = new List<float>();
        using var _ = _loop.Cameras.Moved.Subscribe(view => seen.Add(view.Position.X));
        _hero.Transform.Position = new Vector3(6, 0, 0);
        _camera.JumpToTargets();

        _loop.Step();

        // One step emits once, with the new place: 6, not the 0 from before the move.
        Assert.Equal([6], seen);
    }
}

/*
 * Drives an Animator through a game loop and checks the pose of the arm and leg and the events it
 * raises. The constructor builds the figure, records events in _calls and runs 20 steps, so each
 * test starts in the idle pose. Tests then set numbers, triggers or weights, step the loop and
 * compare. Clip times are in seconds and the loop runs 60 steps a second, so .3 s is 18 steps.
 */
using System.Numerics;
using Keepshore.Engine.Animation;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Xunit;

namespace Keepshore.Engine.Tests.Animation;

public sealed class AnimatorTests
{
    private static readonly Clip Idle = new("HeroIdle", 1, new Track("Arm", _ => Pose.Turned(0, 0, 10))) { Loops = true };
    private static readonly Clip Run = new("HeroRun", .5f, new Track("Arm", _ => Pose.Turned(0, 0, 50)),
        new Track("Leg", _ => Pose.Moved(0, 1, 0))) { Loops = true };

    /// <summary>
    /// The arm swings from rest to 90 degrees at .3 s and back at .6 s, so step 18 shows the widest
    /// turn and also raises the first event.
    /// </summary>
    private static readonly Clip Strike = new("HeroStrikeAxe", .6f, Track.Keyed("Arm", (0, Pose.Rest), (.3f, Pose.Turned(90)), (.6f, Pose.Rest)))
    {
        Events = [new ClipEvent(.3f, "AttackEvent"), new ClipEvent(.6f, "End", "Hand,true")],
    };

    private static readonly Clip Fall = new("HeroDeath", .2f, new Track("", _ => Pose.Scaled(.5f)));

    /// <summary>
    /// Order matters within a layer: running comes before idle, which has no condition and so plays
    /// when nothing earlier applies. The arms layer comes later and overrides the arm of the body
    /// layer; its motion without a clip serves to end a strike.
    /// </summary>
    private static readonly MotionSet Motions = new(
        new MotionLayer("Body", new Motion(Fall) { Trigger = "die", Holds = true }, new Motion(Run) { While = "Speed", Above = .1f }, new Motion(Idle)),
        new MotionLayer("Arms", new Motion(Strike) { Trigger = "axe", SpeedBy = "AttackSpeed" }, new Motion(null) { Trigger = "stop" }));

    private readonly GameLoop _loop = new(seed: 1);
    private readonly SceneObject _arm = new("Arm");
    private readonly SceneObject _leg = new("Leg");
    private readonly Animator _animator = new(Motions);
    private readonly List<string> _calls = [];

    public AnimatorTests()
    {
        var hero = new SceneObject("Hero", _animator);
        hero.Add(new SceneObject("Body")).Add(_arm);
        hero.Add(_leg);
        _animator.Raised += clipEvent => _calls.Add(clipEvent.Name + clipEvent.Text);
        _loop.Scene.Add(hero);
        _loop.Step(20);
    }

    [Fact]
    public void ConditionsAndTriggersSelectClipsAndLaterLayersOverrideEarlierOnes()
    {
        AssertArmTurned(0, 0, 10);

        _animator.SetNumber("Speed", 1);
        _loop.Step(20);
        AssertArmTurned(0, 0, 50);
        Assert.Equal(1, _leg.Transform.LocalPosition.Y);

        _animator.SetTrigger("axe");
        _loop.Step(18);
        AssertArmTurned(90, 0, 0);
        Assert.Equal(1, _leg.Transform.LocalPosition.Y);
        Assert.True(_animator.IsPlaying("strike"));

        _loop.Step(40);
        // The strike lasts 36 steps and 58 have passed, so both events came once and the arm is
        // back to running.
        Assert.Equal(["AttackEvent", "EndHand,true"], _calls);
        AssertArmTurned(0, 0, 50);

        _animator.SetTrigger("axe");
        _loop.Step(1);
        // Stopped after one step, the strike must not reach its events at steps 18 and 36, so the
        // count stays at 2.
        _animator.SetTrigger("stop");
        _loop.Step(40);
        Assert.Equal(2, _calls.Count);

        _animator.SetNumber("Speed", 0);
        _loop.Step(20);
        Assert.Equal(0, _leg.Transform.LocalPosition.Y);
    }

    [Fact]
    public void AHiddenAnimatorKeepsTimeAndRaisesEventsButDoesNotMove()
    {
        _arm.Add(new Model(new SolidBuilder().Box(1, 1, 1, 0xffffff).Build("arm")));
        _animator.Transform.Position = new Vector3(500, 0, 0);
        // It may still move for some steps.
        _loop.Step(8);
        _animator.SetNumber("AttackSpeed", 2);
        _animator.SetTrigger("axe");
        _loop.Step(8);
        // At double speed the event at .3 s is due after 9 steps: not yet after 8, but raised
        // after 10.
        Assert.Empty(_calls);
        _loop.Step(2);
        Assert.Equal(["AttackEvent"], _calls);
        AssertArmTurned(0, 0, 10);
    }

    [Fact]
    public void NothingAppearsInTheRestPose()
    {
        _arm.Add(new Model(new SolidBuilder().Box(1, 1, 1, 0xffffff).Build("arm")));
        _animator.Transform.Position = new Vector3(500, 0, 0);
        _loop.Step(8);
        // Switching off puts the object back into its rest pose. One step after it returns to
        // view, the arm must already have left that pose.
        _animator.Object.IsActive = false;
        _animator.Transform.Position = Vector3.Zero;
        _animator.Object.IsActive = true;
        _loop.Step(1);
        Assert.True(_arm.Transform.LocalRotation.Z > 0);
    }

    /// <summary>Visibility is checked every few steps, so each of them must be right for a window that opens in it.</summary>
    [Fact]
    public void AWindowShowsACharacterInMotionFromItsFirstPicture()
    {
        for (int i = 0; i < 8; i++)
        {
            var arm = new SceneObject("Arm", new Model(new SolidBuilder().Box(1, 1, 1, 0xffffff).Build("arm"))) { Layer = Layers.Preview };
            var stage = new SceneObject("Stage", new Animator(Motions));
            stage.Transform.Position = new Vector3(0, -300, 0);
            stage.Add(arm);
            stage.Add(new SceneObject("Camera", new PictureCamera(new LivePicture(100, 100))).At(0, 0, -10));
            _loop.Scene.Add(stage);
            for (int step = 0; step < 2; step++)
            {
                float before = arm.Transform.LocalRotation.Z;
                _loop.Step(1);
                Assert.True(arm.Transform.LocalRotation.Z > before, $"window {i}, step {step}");
            }
            stage.Destroy();
            // A pass takes 2 + 7 = 9 steps, so each window opens one step later within a group of
            // 8 than the one before, and the eight passes cover every offset.
            _loop.Step(7);
        }
    }

    [Fact]
    public void ALayerWithoutWeightNeitherMovesNorRaisesEvents()
    {
        _animator.SetWeight("Arms", 0);
        _animator.SetTrigger("axe");
        _loop.Step(18);
        Assert.Empty(_calls);
        AssertArmTurned(0, 0, 10);

        _animator.SetWeight("Arms", .5f);
        _animator.SetTrigger("axe");
        _loop.Step(18);
        Assert.Equal(["AttackEvent"], _calls);
        // Half the weight gives half of each: 45 of the strike's 90 degrees and 5 of idle's 10.
        AssertArmTurned(45, 0, 5);
    }

    [Fact]
    public void AHeldPoseStaysUntilTheObjectIsSwitchedOff()
    {
        _animator.SetTrigger("die");
        _loop.Step(60);
        // The fall lasts 12 steps; after 60 the half scale remains because the motion holds.
        Assert.Equal(.5f, _animator.Transform.LocalScale.X);

        _animator.Object.IsActive = false;
        Assert.Equal(1, _animator.Transform.LocalScale.X);
        _animator.Object.IsActive = true;
        _loop.Step(20);
        Assert.True(_animator.IsPlaying("idle"));
    }

    [Fact]
    public void AListenerThatThrowsDoesNotStopOthersAndADestroyedAnimatorRaisesNothing()
    {
        _animator.Raised += _ => throw new InvalidOperationException("listener");
        _animator.Raised += _ => _animator.Object.Destroy();
        _animator.SetTrigger("axe");
        _loop.Step(60);
        // The recorder from the constructor was added first, so it notes the event before the last
        // listener destroys the animator; the event at .6 s then never comes.
        Assert.Equal(["AttackEvent"], _calls);
        Assert.Equal(1, _loop.Log.ExceptionCount);
    }

    /// <summary>
    /// Case is ignored and the layers are searched in order: "hero" is in all four names but finds
    /// HeroDeath, .2 s, first. No match gives 0.
    /// </summary>
    [Theory]
    [InlineData("hero", .2f)]
    [InlineData("STRIKE", .6f)]
    [InlineData("death", .2f)]
    [InlineData("victory", 0f)]
    public void LengthOfFindsTheFirstClipWhoseNameContainsTheText(string text, float length)
        => Assert.Equal(length, _animator.LengthOf(text));

    [Fact]
    public void ParametersAreFoundByNameAndUnknownOnesAreIgnored()
    {
        Assert.True(_animator.Has("axe"));
        Assert.False(_animator.Has("waving"));
        _animator.SetTrigger("waving");
        _animator.SetFlag("waving", true);
        Assert.Equal(0, _animator.Number("waving"));
    }

    private void AssertArmTurned(float x, float y, float z)
    {
        // The dot product of two unit quaternions is the cosine of half the angle between them,
        // and its sign is ignored because q and -q are the same turn. The limit of .9995 allows
        // about 3.6 degrees.
        float likeness = Quaternion.Dot(Transform.RotationOf(new Vector3(x, y, z)), _arm.Transform.LocalRotation);
        Assert.True(MathF.Abs(likeness) > .9995f, $"The arm is turned by {_arm.Transform.LocalRotation}");
    }
}

/*
 * Tests OvroAnimator on a bare game loop, without the rest of the game. AddAnimator puts an
 * animator with named clips on a scene object and connects it to the loop's tweens, which Wait
 * then advances in fixed steps. Clips report back through two shared fields: RecordProgress stores
 * the latest progress, and callbacks and event nodes append to a list. From these the tests read
 * delays, loops, chained clips, stopping and the effect of each node.
 */
using Keepshore.Engine.Animation;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;
using Keepshore.Game.Visuals.Clips;
using Xunit;

namespace Keepshore.Game.Tests.Visuals;

public sealed class OvroAnimatorTests
{
    private readonly GameLoop _loop = new(seed: 1);
    private readonly List<string> _events = [];
    /// <summary>
    /// Starts outside the range 0 to 1, so a clip that never reported can't be mistaken for one at
    /// its beginning.
    /// </summary>
    private float _progress = -1;

    [Fact]
    public void AClipRepeatsItsDelayInEachPassAndKeepsItsEnd()
    {
        var animator = AddAnimator(new KeyedClip("once", new OvroAnimationClip(1, RecordProgress) { Delay = .5f }),
            new KeyedClip("ever", new OvroAnimationClip(1, RecordProgress) { Delay = .5f, Loop = true }));
        Assert.True(animator.Play("once", () => _events.Add("done")));
        // Play itself applies the first frame, even though the delay has only begun.
        Assert.Equal(0, _progress);
        Wait(.3f);
        Assert.Equal(0, _progress);
        Wait(.7f);
        // 1 s has passed, of which 0.5 s was delay, so half of the 1 s clip is done.
        Assert.Equal(.5f, _progress, .02f);
        Assert.Empty(_events);
        Wait(.6f);
        Assert.Equal(1, _progress);
        Assert.Equal(["done"], _events);

        animator.Play("ever");
        Wait(1.8f);
        // A pass takes 0.5 + 1 = 1.5 s. After 1.8 s the second pass is 0.3 s old and back in its
        // delay. After another 0.7 s it is 1 s old, which gives 0.5 again.
        Assert.Equal(0, _progress);
        Wait(.7f);
        Assert.Equal(.5f, _progress, .03f);
        Assert.Equal(1.5f, animator.GetClipDuration("ever"));
    }

    [Theory]
    [InlineData("nothing", "first, second")]
    [InlineData("kill", "first")]
    [InlineData("again", "first, first, second")]
    public void TheNextClipStartsUnlessTheCallbackStoppedOrReplacedIt(string action, string events)
    {
        OvroAnimator animator = null!;
        // The last argument of "a" names the clip that follows it. "b" records its start through
        // an event at 0.
        animator = AddAnimator(
            new KeyedClip("a", new OvroAnimationClip(.1f), "b"),
            new KeyedClip("b", new OvroAnimationClip(.1f, OvroNodes.Event(0, _ => _events.Add("second")))));
        // The callback runs before the next clip starts and can still prevent it. With "again" the
        // first pass gives way to the replay, and "b" follows only that one, hence one "second"
        // after two "first".
        animator.Play("a", () =>
        {
            _events.Add("first");
            if (action == "kill")
                animator.Kill();
            else if (action == "again")
                animator.Play("a", () => _events.Add("first"));
        });
        Wait(1);
        Assert.Equal(events, string.Join(", ", _events));
    }

    [Fact]
    public void AStoppedClipCallsBackOnlyIfItCompletesOnStop()
    {
        // Each clip names the other as its successor, so a stop that wrongly went on to the next
        // clip would show in the progress.
        var animator = AddAnimator(new KeyedClip("loose", new OvroAnimationClip(1, RecordProgress), "must"),
            new KeyedClip("must", new OvroAnimationClip(1, RecordProgress) { CompleteOnKill = true }, "loose"));
        animator.Play("loose", () => _events.Add("loose"));
        Wait(.5f);
        animator.Kill();
        // Killed halfway, the clip stays where it was, and its callback is dropped.
        Assert.Equal(.5f, _progress, .05f);
        animator.Play("must", () => _events.Add("must"));
        // Deactivating the object stops the clip as Kill does. With CompleteOnKill it jumps to its
        // end and calls back at once.
        animator.Object.IsActive = false;
        Assert.Equal(1, _progress);
        Assert.Equal(["must"], _events);
        Assert.False(animator.Play("must"));
        // Active again, so the next refusal can only come from the unknown name.
        animator.Object.IsActive = true;
        Assert.False(animator.Play("unknown"));
    }

    [Fact]
    public void NodesMoveFadeTintAndRaiseEvents()
    {
        var (group, image) = (new Group(), new Image());
        var root = new SceneObject("root", new Rect());
        // Add returns the added child, so the icon ends up inside the window and its path is
        // "window/icon".
        root.Add(new SceneObject("window", new Rect(), group)).Add(new SceneObject("icon", new Rect(), image));
        // An offset that the clip doesn't animate. X must still be 5 later, which shows that Move
        // adds to the resting position instead of replacing it.
        root.Transform.LocalPosition = new(5, 0, 0);
        var lamp = root.Add(new SceneObject("lamp", new Rect(), new Group())).Require<Group>();
        // The path "nowhere" matches no object, and the other nodes must work regardless.
        var animator = AddAnimator(root, new KeyedClip("all", new OvroAnimationClip(1,
            OvroNodes.Move(Track.Keyed("", (0, Pose.Rest), (1, Pose.Moved(0, 2, 0)))),
            OvroNodes.Fade("window", 0, 1),
            OvroNodes.Colour("window/icon", 0x000000, 0xFFFFFF),
            OvroNodes.Fade("nowhere", 0, 1),
            OvroNodes.Switch("window/icon", isActive: false, at: .8f),
            OvroNodes.During(.2f, .4f, OvroNodes.Fade("lamp", 0, 1)),
            OvroNodes.Event(.5f, _ => _events.Add("middle"))) { Loop = true }));
        animator.Play("all");
        Assert.Equal(0, group.Alpha);
        Wait(.3f);
        // 0.3 s lies in the middle of the span from 0.2 to 0.4, so the lamp is half faded in.
        Assert.Equal(.5f, lamp.Alpha, 1);
        Wait(.2f);
        // Past the end of its span the lamp keeps its final alpha. The icon is still active, since
        // its switch comes at 0.8.
        Assert.Equal((1, true), (lamp.Alpha, image.Object.IsActive));
        Assert.Equal((5, 1, .5f), (root.Transform.LocalPosition.X, MathF.Round(root.Transform.LocalPosition.Y, 1), MathF.Round(group.Alpha, 1)));
        Assert.InRange(image.Tint.R, 100, 150);
        Wait(1.7f);
        // 2.2 s have passed, so the event was raised at 0.5 and 1.5 s. The third pass is at 0.2
        // and hasn't reached it.
        Assert.Equal(["middle", "middle"], _events);
        // The switch of an earlier pass is not undone when the clip starts over.
        Assert.False(image.Object.IsActive);
    }

    /// <summary>
    /// The outer function receives the clip's object, which isn't needed here, and returns the
    /// action that gets the progress.
    /// </summary>
    private Action<float> RecordProgress(SceneObject root) => progress => _progress = progress;

    private OvroAnimator AddAnimator(params KeyedClip[] clips) => AddAnimator(new SceneObject("thing"), clips);

    private OvroAnimator AddAnimator(SceneObject item, params KeyedClip[] clips)
    {
        var animator = item.Add(new OvroAnimator(clips));
        _loop.Scene.Add(item);
        animator.Construct(_loop.Tweens);
        return animator;
    }

    private void Wait(float seconds)
    {
        // Rounds before the cast, because a float product just below a whole number would
        // otherwise lose a step.
        for (int left = (int)MathF.Round(seconds * Clock.StepsPerSecond); left > 0; left--)
            _loop.Step();
    }
}

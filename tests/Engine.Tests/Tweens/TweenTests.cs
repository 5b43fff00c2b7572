/*
 * Starts tweens in a game loop, advances it by whole steps of 1/60 second and compares the values
 * reached and the order of callbacks. Callbacks add a word to a shared list, which shows what was
 * called, how often and in which order. Most tests move one object that the constructor adds to
 * the scene. A tween is held by a handle, which can outlast it, so some tests also use handles
 * after the end.
 */
using System.Numerics;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using R3;
using Xunit;

namespace Keepshore.Engine.Tests.Tweens;

public sealed class TweenTests
{
    private readonly GameLoop _loop = new(seed: 1);
    private readonly SceneObject _object = new("thing");
    private readonly List<string> _calls = [];

    public TweenTests() => _loop.Scene.Add(_object);

    private TweenSystem Tweens => _loop.Tweens;

    /// <summary>
    /// The number of steps is the time in steps, rounded up: .07 seconds are 4.2 steps and end in
    /// the fifth. Zero and negative times still take one step, so the callback never comes from
    /// within the call that creates the tween.
    /// </summary>
    [Theory]
    [InlineData(1f, 60)]
    [InlineData(.1f, 6)]
    [InlineData(.07f, 5)]
    [InlineData(0f, 1)]
    [InlineData(-3f, 1)]
    public void ATweenReachesItsTargetExactlyInTheStepThatIsDue(float seconds, int steps)
    {
        float value = 0;
        Tweens.Value(2, 5, seconds, v => value = v).Then(() => _calls.Add("end"));
        Assert.Empty(_calls);

        _loop.Step(steps - 1);
        Assert.Empty(_calls);
        _loop.Step(1);
        // The last value is compared without tolerance: it must be the target itself, not a
        // rounded result of the ease.
        Assert.Equal(5, value);
        // Further steps must not call back a second time.
        _loop.Step(5);
        Assert.Equal(["end"], _calls);
        Assert.Equal(0, Tweens.RunningCount);
    }

    /// <summary>
    /// After half the time the object is at .75, the value of OutQuad at .5. What kills the tween,
    /// such as the end of its object or lifetime, leaves it there without a callback. Complete
    /// jumps to the target and calls back. A tween of an inactive object runs on to its end.
    /// </summary>
    [Theory]
    [InlineData("kill", "", .75f)]
    [InlineData("complete", "end", 1f)]
    [InlineData("pause", "end", 1f)]
    [InlineData("destroy", "", .75f)]
    [InlineData("end level", "", .75f)]
    [InlineData("clear level", "", .75f)]
    [InlineData("switch off", "end", 1f)]
    public void TheWayInWhichATweenEndsDecidesWhetherItCallsBack(string action, string expected, float value)
    {
        var level = new Lifetime();
        var tween = Tweens.Move(_object, Vector3.UnitX, 1).TiedTo(level).Then(() => _calls.Add("end"));
        _loop.Step(30);

        switch (action)
        {
            case "kill": tween.Kill(); break;
            case "complete": tween.Complete(); break;
            case "pause": tween.Pause(); break;
            case "destroy": _object.Destroy(); break;
            case "end level": level.Dispose(); break;
            case "clear level": level.Clear(); break;
            case "switch off": _object.IsActive = false; break;
        }
        Assert.Equal(action is "pause" or "switch off", tween.IsRunning);
        _loop.Step(60);
        Assert.Equal(action == "pause", tween.IsRunning);
        // Finishes the tween that is still paused. For those that have ended it must do nothing,
        // or "end" would appear twice or after a kill.
        tween.Complete();

        Assert.Equal(expected, string.Concat(_calls));
        Assert.Equal(value, _object.Transform.Position.X, 3);
    }

    /// <summary>
    /// In 60 steps game time passes for 0, .5 or 2 seconds, while real time always passes for one.
    /// At double speed the game delay is due after 30 steps and so comes first.
    /// </summary>
    [Theory]
    [InlineData(0f, "real")]
    [InlineData(.5f, "real")]
    [InlineData(2f, "game real")]
    public void DelaysFollowGameTimeOrRealTime(float scale, string expected)
    {
        _loop.Clock.Scale = scale;
        Tweens.GameDelay(1, () => _calls.Add("game"));
        Tweens.RealDelay(1, () => _calls.Add("real"));

        _loop.Step(60);

        Assert.Equal(expected, string.Join(' ', _calls));
    }

    [Fact]
    public void AConditionIsAwaitedInRealTimeAndCallsBackOnce()
    {
        bool isReady = false;
        _loop.Clock.Scale = 0;
        Tweens.When(() => isReady, () => _calls.Add("ready"));
        // The condition becomes true only after the object is destroyed, so this callback must be
        // lost with it.
        Tweens.When(() => isReady, () => _calls.Add("gone")).TiedTo(_object);
        _loop.Step(60);
        Assert.Empty(_calls);
        _object.Destroy();
        isReady = true;
        // The second step would show a callback that is repeated.
        _loop.Step(2);
        Assert.Equal(["ready"], _calls);
    }

    [Theory]
    [InlineData("to its end")]
    [InlineData("killed")]
    [InlineData("killed in a sequence")]
    [InlineData("punched again")]
    public void APunchOrShakeEndsAtItsStartValue(string ending)
    {
        _object.Transform.LocalScale = new Vector3(2);
        float widest = 0;
        var first = Tweens.Punch(_object, .3f, .4f);
        // The variable now holds the handle of the sequence, which KillAll has to end because of
        // the part that belongs to the object.
        if (ending == "killed in a sequence")
            first = Tweens.Sequence().Append(first);
        Tweens.Shake(_object, .5f, .4f);
        // 8 of the 24 steps leave the punch in full swing, so the endings below begin away from
        // the start value.
        for (int i = 0; i < 8; i++)
        {
            _loop.Step(1);
            widest = Math.Max(widest, _object.Transform.LocalScale.X);
        }
        if (ending.StartsWith("killed"))
            Tweens.KillAll(_object);
        // The second punch finds a changed scale, but has to end at the 2 from before the first
        // one.
        if (ending == "punched again")
            Tweens.Punch(_object, .3f, .4f);
        // After a kill no step follows, so the kill itself must restore the start values.
        // Otherwise 30 steps suffice for the .4 seconds.
        _loop.Step(ending.StartsWith("killed") ? 0 : 30);

        // The strength is added to the scale: 2 + .3 is the most it can reach.
        Assert.InRange(widest, 2.2f, 2.31f);
        Assert.False(first.IsRunning);
        Assert.Equal(new Vector3(2), _object.Transform.LocalScale);
        Assert.Equal(Vector3.Zero, _object.Transform.LocalPosition);
    }

    [Fact]
    public void ASequenceRunsItsPartsInOrderOfTime()
    {
        var inner = Tweens.Sequence().Wait(.1f).Call(() => _calls.Add("inner"));
        // The first move takes second one, and Join starts the inner sequence together with it.
        // The second move takes second two. CallAt counts from the start of the sequence, whatever
        // was appended before, while Call takes the place after the last part. Then comes after
        // everything, so "last" precedes "end".
        Tweens.Sequence()
            .Append(Tweens.Move(_object, Vector3.UnitX, 1).Then(() => _calls.Add("moved")))
            .Join(inner)
            .Append(Tweens.Move(_object, Vector3.Zero, 1))
            .CallAt(.5f, () => _calls.Add("half"))
            .Call(() => _calls.Add("last"))
            .Then(() => _calls.Add("end"));

        _loop.Step(60);
        Assert.Equal(1, _object.Transform.Position.X, 3);
        Assert.Equal(["inner", "half", "moved"], _calls);
        _loop.Step(60);
        Assert.Equal(0, _object.Transform.Position.X, 3);
        Assert.Equal(["inner", "half", "moved", "last", "end"], _calls);
    }

    /// <summary>
    /// After 30 steps only "a" is past. Complete makes up for the missed callbacks in their order,
    /// a kill drops them, and a kill from within "b" also prevents what would follow it.
    /// </summary>
    [Theory]
    [InlineData("complete", "a b c end")]
    [InlineData("kill", "a")]
    [InlineData("kill inside", "a b")]
    [InlineData("part is gone", "a c end")]
    public void ASequenceMayEndEarlyOrLoseAPart(string action, string expected)
    {
        // The callback below reads this variable when it runs, so it needs a value now and gets
        // the real handle before the first step.
        Tween all = default;
        all = Tweens.Sequence()
            .CallAt(.1f, () => _calls.Add("a"))
            .CallAt(.6f, () =>
            {
                _calls.Add("b");
                if (action == "kill inside")
                    all.Kill();
            })
            .Append(Tweens.Move(_object, Vector3.UnitX, 1).Then(() => _calls.Add("c")))
            .Then(() => _calls.Add("end"));
        if (action == "part is gone")
        {
            // This case has its own sequence, in which "b" belongs to the move. As the object is
            // destroyed, the move and its callback are lost, but the rest of the sequence still
            // runs.
            all.Kill();
            all = Tweens.Sequence().CallAt(.1f, () => _calls.Add("a")).Append(Tweens.Move(_object, Vector3.UnitX, 1).Then(() => _calls.Add("b")))
                .Call(() => _calls.Add("c")).Then(() => _calls.Add("end"));
            _object.Destroy();
        }
        _loop.Step(30);

        if (action == "complete")
            all.Complete();
        if (action == "kill")
            all.Kill();
        _loop.Step(90);

        Assert.Equal(expected, string.Join(' ', _calls));
    }

    /// <summary>
    /// 75 steps are 1.25 passes: a restart is at .25, a way back at .75. After 615 steps, or 10.25
    /// passes, the call at .2 was passed 11 times. Back and forth it is 6 times, since only the
    /// ways forward call, here passes 1, 3, 5, 7, 9 and 11.
    /// </summary>
    [Theory]
    [InlineData(2, false, 30, .5f, 1)]
    [InlineData(2, false, 75, .25f, 2)]
    [InlineData(2, false, 200, 1f, 2)]
    [InlineData(2, true, 75, .75f, 1)]
    [InlineData(2, true, 200, 0f, 1)]
    [InlineData(-1, false, 615, .25f, 11)]
    [InlineData(-1, true, 615, .25f, 6)]
    public void LoopsRestartOrRunBackwards(int times, bool backAndForth, int steps, float value, int expectedCalls)
    {
        float plain = 0, inSequence = 0;
        int calls = 0;
        Tweens.Value(0, 1, 1, v => plain = v).Ease(Eases.Linear).Loop(times, backAndForth);
        // Two halves in a sequence must give the same values as the single tween above, also when
        // the way back crosses from one half to the other.
        Tweens.Sequence()
            .Append(Tweens.Value(0, .5f, .5f, v => inSequence = v).Ease(Eases.Linear))
            .Append(Tweens.Value(.5f, 1, .5f, v => inSequence = v).Ease(Eases.Linear))
            .CallAt(.2f, () => calls++)
            .Loop(times, backAndForth);

        _loop.Step(steps);

        Assert.Equal(value, plain, 3);
        Assert.Equal(value, inSequence, 3);
        Assert.Equal(expectedCalls, calls);
    }

    /// <summary>
    /// An endless part would keep the outer sequence from ever ending, so it counts as one pass.
    /// Back and forth, that is the way forward only, and the value ends at 1.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnEndlessTweenRunsOnceInASequence(bool backAndForth)
    {
        float value = 0;
        var inner = Tweens.Sequence().Call(() => _calls.Add("first")).Append(Tweens.Value(0, 1, 1, v => value = v)).Call(() => _calls.Add("last"))
            .Loop(backAndForth: backAndForth);
        float plain = 0;
        Tweens.Sequence().Append(Tweens.Value(0, 1, 1, v => plain = v).Loop(backAndForth: backAndForth)).Join(inner).Then(() => _calls.Add("end"));

        _loop.Step(90);

        Assert.Equal((1, 1), (plain, value));
        Assert.Equal(["first", "last", "end"], _calls);
    }

    [Fact]
    public void TheEndOfALevelEndsAllTweensExceptThoseOfLastingObjects()
    {
        // Only this object is added as lasting, so its tween survives the end of the level.
        var box = _loop.Scene.Add(new SceneObject("message box"), lasting: true);
        Tweens.Scale(box, 2, 1).Then(() => _calls.Add("box"));
        Tweens.Scale(_object, 2, 1).Then(() => _calls.Add("thing"));
        Tweens.Sequence().Append(Tweens.Punch(_object, .5f, 1)).Then(() => _calls.Add("sequence"));
        // A delay has no object, but it ends with the level as well.
        Tweens.GameDelay(1, () => _calls.Add("delay"));
        _loop.Step(10);

        _loop.Scene.Level.Clear();
        _loop.Step(60);

        Assert.Equal(["box"], _calls);
    }

    [Fact]
    public void TweensOfADestroyedObjectHaveNoEffect()
    {
        _object.Destroy();
        // Each call still returns a handle that can be used, but nothing runs behind it.
        Tween[] tweens =
        [
            Tweens.Move(_object, Vector3.UnitX, 1), Tweens.Rotate(_object, Vector3.UnitX, 1), Tweens.Punch(_object), Tweens.Shake(_object, 1, 1),
        ];
        Assert.All(tweens, static tween => Assert.False(tween.IsRunning));
        _loop.Step(1);
        Assert.Equal(0, Tweens.RunningCount);
    }

    [Fact]
    public void AFailingCallbackDoesNotStopOthers()
    {
        var lines = new List<string>();
        using var _ = _loop.Log.Entries.Subscribe(entry => lines.Add(entry.Text));
        Tweens.GameDelay(0, () => throw new InvalidOperationException("oops"));
        // Here the ease fails and not the callback, which must be caught and logged in the same
        // way.
        Tweens.Value(0, 1, 0, _ => { }).Ease(_ => throw new InvalidOperationException("bent"));
        Tweens.GameDelay(0, () => _calls.Add("next"));

        _loop.Step(1);

        // The lines are sorted because their order in the log does not matter here. The prefix
        // names the class whose code has failed.
        Assert.Equal(["bent", "oops"], lines.Order().Select(line => line.Replace("[TweenTests] InvalidOperationException: ", "")));
        Assert.Contains("next", _calls);
    }

    [Fact]
    public void OldHandlesDoNotAffectTheTweenThatReusesTheirState()
    {
        var old = Tweens.GameDelay(0, () => { });
        // Ends the first tween, so that the next one can take over its state.
        _loop.Step(1);
        var next = Tweens.GameDelay(1, () => _calls.Add("next"));

        // The old handle must reach neither the new tween nor its callback, and an empty handle
        // must be harmless. Otherwise "next" would be missing or "old" would appear.
        old.Kill();
        old.Then(() => _calls.Add("old"));
        default(Tween).Complete();
        next.Complete();

        Assert.Equal(["next"], _calls);
    }

    [Fact]
    public void RunningTweensAllocateNothing()
    {
        for (int i = 0; i < 200; i++)
        {
            Tweens.Sequence().Append(Tweens.Move(_object, Vector3.UnitX, .3f)).Append(Tweens.Punch(_object)).Loop();
            Tweens.Value(0, 1, 1, static _ => { }).Loop(backAndForth: true);
        }
        // Lists can grow and code can be compiled in these two seconds, before the measurement
        // begins.
        _loop.Step(120);

        long before = GC.GetAllocatedBytesForCurrentThread();
        // Only the tween system is stepped, so allocations of the rest of the loop do not count.
        // In 120 steps the loops also pass their ends, so a restart must not allocate either.
        for (int i = 0; i < 120; i++)
            Tweens.Step();

        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void EveryEaseLeadsFromStartToEnd()
    {
        // Reads the public fields by reflection, so a new ease is tested without a change here,
        // except for the count below.
        var eases = typeof(Eases).GetFields().Select(field => (field.Name, Ease: (Ease)field.GetValue(null)!)).ToList();

        Assert.Equal(31, eases.Count);
        Assert.All(eases, item =>
        {
            Assert.Equal(0, item.Ease(0), 3);
            Assert.Equal(1, item.Ease(1), 3);
            if (item.Name.StartsWith("InOut"))
                Assert.Equal(.5f, item.Ease(.5f), 3);
        });
        // The back eases leave the range from 0 to 1 on purpose, so code that uses an ease must
        // not rely on that range.
        Assert.True(Eases.OutBack(.7f) > 1 && Eases.InBack(.3f) < 0 && Eases.OutQuad(.5f) == .75f);
    }

    /// <summary>
    /// The first argument is the number of ways between 0 and 1. With 1.70158, one way leads up and
    /// .70158 of the next leads back, which leaves 1 - .70158 = .298 at the end.
    /// </summary>
    [Fact]
    public void FlashesGoBackAndForthAndCanBecomeWeakerOrStronger()
    {
        // A quarter of the time is the middle of the first of two ways: Flash gives .5 there,
        // InFlash .5 * .5 = .25 and OutFlash 1 - .25 = .75.
        Assert.Equal([0, .5f, 1, .5f, 0], At(Eases.Flash(2)));
        Assert.Equal([0, .25f, 1, .25f, 0], At(Eases.InFlash(2)));
        Assert.Equal([0, .75f, 1, .75f, 0], At(Eases.OutFlash(2)));
        // Four ways: the values at the peaks, which lie after one and three quarters.
        Assert.Equal([0, .5f, 0, 0, 0], At(Eases.Flash(4, 1)));
        // The sign decides the direction: the second peak is 1 here and 0 above, while the first
        // is .5 in both.
        Assert.Equal([0, .5f, 0, 1, 0], At(Eases.Flash(4, -1)));
        // A part of a way is left at the end.
        Assert.Equal(.298f, Eases.Flash(1.70158f)(1), 3);

        static float[] At(Ease ease) => [ease(0), ease(.25f), ease(.5f), ease(.75f), ease(1)];
    }
}

/*
 * Checks what happens, and in which order, when a level starts, replaces another, cannot start or
 * ends with the application. Load only notes a request, and a step of the game loop then carries
 * it out. The level's objects and services, the installer and the streams of LevelSwitch write
 * into the shared _events list, which the tests compare with the expected order. Tests often clear
 * the list after the first level, so that only the change itself is compared.
 */
using Keepshore.Engine.Assets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Flights;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tests.Composition;
using R3;
using Xunit;

namespace Keepshore.Engine.Tests.Loop;

public sealed class LevelChangeTests : IDisposable
{
    private readonly GameLoop _loop = new();
    private readonly AssetStore _assets = new();
    private readonly List<string> _events = [];
    private readonly Application _application;
    private readonly LevelSwitch _levels;

    public LevelChangeTests()
    {
        // The function makes a new object for each visit, since the one from an earlier visit is
        // destroyed with its level.
        foreach (string name in new[] { "home", "island" })
            _assets.Add($"{LevelSwitch.Folder}/{name}", new TestLevel(() => new SceneObject(name, new LevelComponent(_events))));
        _assets.Add($"{LevelSwitch.Folder}/broken", new TestLevel(() => throw new InvalidOperationException("no ground")));
        _application = new Application(_loop, _assets, new InlineInstaller(bind =>
        {
            // Passes the same list to the installer and the level services, so that their entries
            // mix with those of the objects in true order.
            bind.Instance(_events);
            bind.Single<LastingObjectMaker>();
            bind.Single<LevelInstaller>();
        }));
        _levels = _application.Services.Get<LevelSwitch>();
        _levels.Unloaded.Subscribe(name => _events.Add($"unloaded {name}"));
        _levels.Failed.Subscribe(name => _events.Add($"failed {name}"));
    }

    public void Dispose() => _application.Dispose();

    [Fact]
    public void TheOldLevelEndsBeforeTheNewOneStarts()
    {
        _levels.Load("home");
        Assert.Empty(_events);
        _loop.Step();
        // The objects are made first, then the level's services are installed, made and
        // initialized. Only after that do the objects receive them, and they start last.
        Assert.Equal(["enter", "install home", "made", "initialize", "services", "start"], _events);

        _events.Clear();
        // Only the latest request counts.
        _levels.Load("nowhere");
        // Replaces the request for "nowhere" before a step could try it, so that unknown level is
        // never reported.
        _levels.Load("island");
        _loop.Step();
        // Pending data is written while the services still exist. They are disposed before the
        // objects leave, and the new level enters only when the old one is reported as unloaded.
        Assert.Equal(
            ["write", "dispose", "leave", "unloaded home", "enter", "install island", "made", "initialize", "services", "start"],
            _events);
        Assert.Equal(0, _loop.Log.ExceptionCount);
    }

    [Fact]
    public void OwedFlightsLandBeforeTheLastSaveOfTheirLevel()
    {
        _levels.Load("home");
        _loop.Step();
        _loop.Flights.Launch(new FlightPlan { Amount = 5, IsOwed = true, Landed = piece => _events.Add($"landed {piece.Units}") });
        _loop.Tweens.GameDelay(1, () => _events.Add("late"));
        // A landing may start something that must not reach the next level.
        _loop.Flights.Launch(new FlightPlan
        {
            Amount = 1,
            IsOwed = true,
            Landed = _ =>
            {
                _loop.Director.WhenIdle(() => _events.Add("late"));
                _loop.Tweens.GameDelay(1, () => _events.Add("late"));
            },
        });
        // Without game time nothing lands by itself, so the change of level has to bring the five
        // units down. It also has to restore the scale, as the last check shows.
        _loop.Clock.Scale = 0;

        _events.Clear();
        _levels.Load("island");
        // Longer than the delays, which must have ended with their level.
        _loop.Step(90);

        // Five units land one by one, and only then is the level saved, so the save includes them.
        // The landing of the second flight writes no entry.
        Assert.Equal(["landed 1", "landed 1", "landed 1", "landed 1", "landed 1", "write"], _events.Take(6));
        Assert.DoesNotContain("late", _events);
        Assert.Equal(1, _loop.Clock.Scale);
    }

    [Fact]
    public void ALevelThatCannotStartIsReported()
    {
        _levels.Load("home");
        _loop.Step();

        _events.Clear();
        // This level throws while its objects are made, and "nowhere" has no asset. Both fail
        // before the current level is touched, so "home" stays active and nothing leaves.
        _levels.Load("broken");
        _loop.Step();
        _levels.Load("nowhere");
        _loop.Step();
        Assert.Equal(["failed broken", "failed nowhere"], _events);
        Assert.Equal("home", _levels.Active);

        _events.Clear();
        // Its objects can be made, but not its services.
        _assets.Add($"{LevelSwitch.Folder}/failing", new TestLevel(() => new SceneObject("failing")));
        _levels.Load("failing");
        _loop.Step();
        // Here "home" has already ended when the services fail, so it cannot stay. The half-made
        // level is unloaded again, and only the lasting object remains in the scene.
        Assert.Equal(["write", "dispose", "leave", "unloaded home", "install failing", "unloaded failing", "failed failing"], _events);
        Assert.Equal("", _levels.Active);
        Assert.Equal(["lasting"], _loop.Scene.Roots.Select(root => root.Name));

        // A failed change must not block the next one.
        _levels.Load("home");
        _loop.Step();
        Assert.Equal("start", _events[^1]);
    }

    [Fact]
    public void ManyLevelsLeakNothing()
    {
        var bus = _application.Services.Get<SignalBus>();
        var gone = new List<WeakReference>();
        for (int i = 0; i < 20; i++)
            Visit(i % 2 == 0 ? "home" : "island", gone);
        // Ends the level of the last visit, whose objects would otherwise still be in use.
        _levels.Load("home");
        _loop.Step();
        // Objects with finalizers are freed only by a collection after those have run, hence the
        // second call.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();

        // Two references from each of the 20 visits; this guards against a check that passes
        // because nothing was collected in the list.
        Assert.Equal(40, gone.Count);
        Assert.DoesNotContain(gone, reference => reference.IsAlive);
        Assert.Equal(["lasting", "home"], _loop.Scene.Roots.Select(root => root.Name));
        _events.Clear();
        // Only the service of the current level still hears signals.
        bus.Fire(new TestSignal());
        Assert.Equal(["signal"], _events);
    }

    [Fact]
    public void PendingDataIsWrittenWhenTheWindowLosesFocusOrCloses()
    {
        var window = _application.Services.Get<WindowState>();
        window.FocusChanged.Subscribe(hasFocus => _events.Add($"focus {hasFocus}"));
        window.Closing.Subscribe(_ => _events.Add("closing"));
        _levels.Load("home");
        _loop.Step();

        _events.Clear();
        _application.SetFocus(false);
        _application.SetFocus(true);
        // xUnit disposes the test afterwards, which disposes the application again, so a second
        // call has to be harmless.
        _application.Dispose();

        // Losing focus writes and regaining it does not. On closing, listeners are told before the
        // last write, and the services are disposed after it.
        Assert.Equal(["focus False", "write", "focus True", "closing", "write", "dispose", "leave"], _events);
        Assert.Empty(_loop.Scene.Roots);
    }

    // A separate method, so that no local variable keeps the objects alive.
    private void Visit(string name, List<WeakReference> gone)
    {
        // The step is needed before the lookups, because the level and its services do not exist
        // until then.
        _levels.Load(name);
        _loop.Step();
        gone.Add(new WeakReference(_application.Services.Get<LevelService>()));
        gone.Add(new WeakReference(_loop.Scene.Find<LevelComponent>()));
    }

    private readonly record struct TestSignal;

    private sealed class TestLevel(Func<SceneObject> make) : ILevel
    {
        public SceneObject Make() => make();
    }

    private sealed class LevelComponent(List<string> events) : Component
    {
        public void Construct(LevelService service) => events.Add("services");

        protected override void OnCreated() => events.Add("enter");

        protected override void OnStarted() => events.Add("start");

        protected override void OnDestroyed() => events.Add("leave");
    }

    /// <summary>Creates an object that stays when a level ends.</summary>
    private sealed class LastingObjectMaker(IServices services) : IInitializable
    {
        /// <summary>
        /// The made object has no name of its own; the scene shows it as "lasting", the name of the
        /// template. It is created for the application, not for a level, so a change of level
        /// leaves it alone.
        /// </summary>
        public void Initialize() => services.Copy(new Template<SceneObject>("lasting", () => new SceneObject("")));
    }

    private sealed class LevelInstaller(LevelSwitch levels, List<string> events) : IInstaller
    {
        public void Install(Bindings bind)
        {
            // The active name is already that of the new level here, which lets the installer
            // choose services by level.
            events.Add($"install {levels.Active}");
            // No other code asks for this service, so it has to be made eagerly for its
            // constructor to fail the start.
            if (levels.Active == "failing")
                bind.Single<FailingService>().Eager();
            bind.Single<LevelService>();
        }
    }

    private sealed class FailingService
    {
        public FailingService() => throw new InvalidOperationException("failing");
    }

    private sealed class LevelService : IInitializable, IPendingWrites, IDisposable
    {
        private readonly List<string> _events;

        public LevelService(List<string> events, SignalBus signals)
        {
            _events = events;
            _events.Add("made");
            // The subscription is not kept or disposed here, but it must end with the level: after
            // 21 levels ManyLevelsLeakNothing expects a single "signal".
            signals.GetStream<TestSignal>().Subscribe(_ => _events.Add("signal"));
        }

        public void Initialize() => _events.Add("initialize");

        /// <summary>
        /// Called when the level ends and also when the window loses focus, so it can run several
        /// times before Dispose.
        /// </summary>
        public void WritePending() => _events.Add("write");

        public void Dispose() => _events.Add("dispose");
    }
}

/*
 * Runs a small world whose three systems write words into one shared list, then compares that list
 * with the calls a step should make. The constructor binds the list and the systems, which take it
 * through their own constructors. Tests step the world, pause, reset or dispose its bootstrap, or
 * mark entities as destroyed, and read the list afterwards. The test runner makes a new instance
 * for each case, so no calls or entities carry over. The interval test stands apart: it updates a
 * system of its own by hand.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Engine.Timing;
using Keepshore.Game.Ecs;
using Xunit;

namespace Keepshore.Game.Tests.Ecs;

public sealed class MainBootstrapTests : IDisposable
{
    private readonly List<string> _calls = [];
    private readonly EcsWorld _world;

    /// <summary>
    /// DestroyedSystem is bound before Phases, and its entry is expected before "update" in the
    /// same step.
    /// </summary>
    public MainBootstrapTests() => _world = new EcsWorld(bind =>
    {
        bind.Instance(_calls);
        bind.Single<DestroyedSystem>();
        bind.Single<Phases>();
        bind.Single<DestroyedCleanupSystem>();
    });

    [Fact]
    public void PhasesRunInOrderAndNothingRunsWhilePaused()
    {
        _world.Step();
        Assert.Equal(["start", "fixed", "update", "late"], _calls);

        _calls.Clear();
        var bootstrap = _world.Services.Get<IBootstrap>();
        bootstrap.Pause(true);
        // A pause holds back the reactions but doesn't lose the changes. One entity is marked
        // after a paused step and one as soon as it is created, and the first step after the pause
        // handles both together.
        var first = _world.Game.CreateEntity();
        _world.Step();
        first.IsDestroyed = true;
        _world.Game.CreateEntity().IsDestroyed = true;
        _world.Step();
        Assert.Empty(_calls);
        Assert.Equal(2, _world.Game.Count);

        bootstrap.Pause(false);
        _world.Step();
        Assert.Equal(["fixed", "destroyed 0 1", "update", "late", "cleanup 0 1"], _calls);
        Assert.Equal(0, _world.Game.Count);
    }

    [Fact]
    public void AnEntityDestroyedInLateUpdateReachesOnlyCleanupSystems()
    {
        _world.Step();
        _calls.Clear();
        // This entity is marked after DestroyedSystem had its turn. The cleanup at the end of the
        // same step still gets it, so the next step has no "destroyed" entry.
        Phases.Of(_world).OnLate = () => _world.Game.CreateEntity().IsDestroyed = true;
        _world.Step();
        Phases.Of(_world).OnLate = null;
        _world.Step();
        Assert.Equal(["fixed", "update", "late", "cleanup 0", "fixed", "update", "late"], _calls);
    }

    [Fact]
    public void ResetRestartsTheSystemsAndDisposeTearsThemDown()
    {
        _world.Game.CreateEntity();
        var bootstrap = _world.Services.Get<MainBootstrap>();
        Assert.Equal("[MainBootstrap] Bootstrap already is initialized", Assert.Throws<InvalidOperationException>(bootstrap.Initialize).Message);
        bootstrap.Reset();
        // No step has run yet: one "start" comes from the first initialization and one from Reset,
        // which adds no "end".
        Assert.Equal(["start", "start"], _calls);
        // Creation indices begin at 0 again after a reset. The counts below are about this entity.
        Assert.Equal(0, _world.Game.CreateEntity().CreationIndex);

        // Nothing is cleaned up while the program ends.
        _world.FakeServices.IsApplicationQuit = true;
        bootstrap.Dispose();
        Assert.Equal(1, _world.Game.Count);

        // The call during the quit must not use up the teardown, because this second one has to do
        // all of it.
        _world.FakeServices.IsApplicationQuit = false;
        bootstrap.Dispose();
        Assert.Equal(0, _world.Game.Count);
        Assert.Equal("end", _calls[^1]);
    }

    /// <summary>
    /// Each number is the count of runs in one update, and the remainder is carried over. At 45 the
    /// sums are 0.75, 1.5, 1.25 and 1, which give 0, 1, 1 and 1 runs and leave nothing, so the
    /// pattern repeats. At 150, 2.5 gives 2 runs and leaves 0.5, so the next update gives 3.
    /// </summary>
    [Theory]
    [InlineData(45, "0 1 1 1 0 1 1 1")]
    [InlineData(150, "2 3 2 3")]
    [InlineData(10, "0 0 0 0 0 1")]
    public void AnIntervalIsKeptAtAnyTimeScale(int timeScale, string runs)
    {
        // An update lasts 1/60 s of real time, so 0.75 s of game time at a scale of 45.
        var clock = _world.Loop.Clock;
        clock.Scale = timeScale;
        var system = new Beat(clock, 1);
        system.Initialize();
        // The expected text also decides how many updates are made, one for each number.
        Assert.Equal(runs, string.Join(' ', runs.Split(' ').Select(_ => system.UpdateAndCount())));
        Assert.Equal("[Beat] Interval must be greater then zero (Parameter 'value')",
            Assert.Throws<ArgumentOutOfRangeException>(() => system.Interval = 0).Message);
    }

    public void Dispose() => _world.Dispose();

    private sealed class Beat(Clock clock, float interval) : IntervalExecuteSystem(clock, interval)
    {
        private int _runs;

        public int UpdateAndCount()
        {
            // Starting from zero gives the runs of this update alone, not the sum so far.
            _runs = 0;
            Update();
            return _runs;
        }

        protected override void UpdateInterval() => _runs++;
    }

    private sealed class Phases(List<string> calls) : IInitializeSystem, IFixedUpdateSystem, IUpdateSystem, ILateUpdateSystem, ITearDownSystem
    {
        public Action? OnLate { get; set; }

        public static Phases Of(EcsWorld world) => world.Services.Get<Phases>();

        public void Initialize() => calls.Add("start");

        public void FixedUpdate() => calls.Add("fixed");

        public void Update() => calls.Add("update");

        public void LateUpdate()
        {
            calls.Add("late");
            OnLate?.Invoke();
        }

        public void TearDown() => calls.Add("end");
    }

    private sealed class DestroyedSystem(GameContext game, List<string> calls) : ReactiveSystem<GameEntity>(game)
    {
        protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) => context.Collect(GameMatcher.Destroyed.Added);

        protected override bool Filter(GameEntity entity) => entity.IsDestroyed;

        protected override void Execute(List<GameEntity> entities) => calls.Add($"destroyed {string.Join(' ', entities.Select(e => e.CreationIndex))}");
    }

    /// <summary>
    /// Trigger and filter equal those of DestroyedSystem, but this base class lets it run after
    /// "late".
    /// </summary>
    private sealed class DestroyedCleanupSystem(GameContext game, List<string> calls) : CleanupReactiveSystem<GameEntity>(game)
    {
        protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) => context.Collect(GameMatcher.Destroyed.Added);

        protected override bool Filter(GameEntity entity) => entity.IsDestroyed;

        protected override void Execute(List<GameEntity> entities) => calls.Add($"cleanup {string.Join(' ', entities.Select(e => e.CreationIndex))}");
    }
}

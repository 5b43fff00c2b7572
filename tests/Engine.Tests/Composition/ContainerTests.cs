using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Xunit;

namespace Keepshore.Engine.Tests.Composition;

public sealed class ContainerTests
{
    private readonly GameLoop _loop = new();
    private readonly List<string> _calls = [];

    [Fact]
    public void ServicesRunInTheOrderOfTheirBindings()
    {
        var project = Build(null, bind =>
        {
            bind.Single<Late>();
            bind.Single<First>().Eager();
        });
        var level = Build(project, bind =>
        {
            bind.Single<Last>().Order(1000);
            bind.Single<Late>();
            bind.Single<Early>().Order(-100);
        });

        foreach (var container in new[] { project, level })
        {
            container.MakeServices();
            container.Initialize();
        }
        level.Tick();
        level.Dispose();
        project.Dispose();

        Assert.Equal(
            ["Late+", "First+", "Late!", "First!", "Last+", "Late+", "Early+", "Early!", "Late!", "Last!",
                "Last.", "Late.", "Early.", "Early-", "Late-", "Last-", "First-", "Late-"],
            _calls);
    }

    [Fact]
    public void AListHoldsEachServiceOnceWithTheParentsFirst()
    {
        var project = Build(null, bind =>
        {
            bind.Single<Late>();
            bind.Single<First>().ToInterfaces();
        });
        var level = Build(project, bind =>
        {
            bind.Single<Last>();
            bind.Single<Early>().Under("hidden");
            bind.Single<Late>().ToItself();
            bind.Instance(new Given());
        });

        Assert.Equal(["Late", "First", "Last", "Given"], level.Get<IReadOnlyList<INamed>>().Select(named => named.GetType().Name));
        Assert.Equal(["Late", "First"], project.Get<IReadOnlyList<INamed>>().Select(named => named.GetType().Name));
        Assert.Same(level.Get<Last>(), level.Get<IReadOnlyList<INamed>>()[2]);
        Assert.Null(level.Find<First>());
        Assert.Null(project.Find<Last>());
        Assert.Null(level.Find<Early>());
        Assert.Equal("Early", level.Get<INamed>("hidden").GetType().Name);
    }

    private Container Build(Container? parent, Action<Bindings> install)
    {
        var container = new Container(_loop.Scene, _loop.Log, [new Lines(bind => { if (parent is null) bind.Instance(_calls); install(bind); })], parent);
        _loop.Scene.Injector = container;
        return container;
    }

    private interface INamed;

    private sealed class Given : INamed;

    private abstract class Noisy : INamed, IInitializable, ITickable, IDisposable
    {
        private readonly List<string> _calls;

        protected Noisy(List<string> calls)
        {
            _calls = calls;
            Say('+');
        }

        public void Initialize() => Say('!');

        public void Tick() => Say('.');

        public void Dispose() => Say('-');

        private void Say(char what) => _calls.Add(GetType().Name + what);
    }

    private sealed class First(List<string> calls) : Noisy(calls);

    private sealed class Early(List<string> calls) : Noisy(calls);

    private sealed class Late(List<string> calls) : Noisy(calls);

    private sealed class Last(List<string> calls) : Noisy(calls);
}

/*
 * Checks how a Container creates, finds, initializes, ticks and disposes its services, and how a
 * child container relates to its parent. Build installs bindings written inline and makes the new
 * container the injector of the scene; the project comes before the level, which takes it as its
 * parent. Recorder services write their life cycle into the shared _calls list, so one assertion
 * checks both the calls and their order. Other nested classes, such as Key and Door, depend on one
 * another through constructors or Construct methods.
 */
using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Xunit;

namespace Keepshore.Engine.Tests.Composition;

public sealed class ContainerTests
{
    private readonly GameLoop _loop = new();
    private readonly List<string> _calls = [];

    /// <summary>
    /// Creation and ticking follow the order of the bindings (Last, Middle, Early), while
    /// Initialize follows Order: Early at -100, Middle without a number, Last at 1000. Disposal
    /// reverses creation. The level also resolves Shared through its eager IDisposable binding, yet
    /// "Shared-" appears once, from the project that created it.
    /// </summary>
    [Fact]
    public void ServicesAreCreatedAndTickedInOrderAndDisposedInReverse()
    {
        var project = Build(null, bind =>
        {
            bind.Single<Middle>();
            bind.Single<Shared>();
        });
        var level = Build(project, bind =>
        {
            bind.Single<Last>().Order(1000);
            bind.Single<Middle>();
            bind.Single<Early>().Order(-100);
            // A service of the project, which the level must not dispose.
            bind.Single<IDisposable>(services => services.Get<Shared>()).Eager();
        });

        // With the project first, the level's eager binding finds Shared already made and adds no
        // second "Shared+".
        foreach (var container in new[] { project, level })
        {
            container.MakeServices();
            container.Initialize();
        }
        level.Tick();
        level.Dispose();
        project.Dispose();

        Assert.Equal(
            ["Middle+", "Shared+", "Middle!", "Shared!", "Last+", "Middle+", "Early+", "Early!", "Middle!", "Last!",
                "Last.", "Middle.", "Early.", "Early-", "Middle-", "Last-", "Shared-", "Middle-"],
            _calls);
    }

    /// <summary>
    /// A plain Single is found by its class and its interfaces, ToInterfaces hides the class,
    /// ToItself hides the interfaces, and Under demands the name. The level's list starts with the
    /// project's matches and goes on with its own, so the "Middle" in it is the project's. Lookups
    /// go from child to parent and not back.
    /// </summary>
    [Fact]
    public void TheBindingDecidesWhichRequestsFindAService()
    {
        var project = Build(null, bind =>
        {
            bind.Single<Middle>();
            bind.Single<Shared>().ToInterfaces();
        });
        var level = Build(project, bind =>
        {
            bind.Single<Last>();
            bind.Single<Early>().Under("hidden");
            bind.Single<Middle>().ToItself();
            bind.Instance(new Given());
        });

        Assert.Equal(["Middle", "Shared", "Last", "Given"], level.Get<IReadOnlyList<INamed>>().Select(named => named.GetType().Name));
        Assert.Equal(["Middle", "Shared"], project.Get<IReadOnlyList<INamed>>().Select(named => named.GetType().Name));
        Assert.Same(level.Get<Last>(), level.Get<IReadOnlyList<INamed>>()[2]);
        Assert.Null(level.Find<Shared>());
        Assert.Null(project.Find<Last>());
        Assert.Null(level.Find<Early>());
        Assert.Equal("Early", level.Get<INamed>("hidden").GetType().Name);
    }

    /// <summary>
    /// Guest draws on three sources: With supplies "Tom" and 7, the Flag list comes from the copied
    /// template, and Given from an instance visible to Guest alone, which is why Find&lt;Given&gt;
    /// returns null.
    /// </summary>
    [Fact]
    public void EachKindOfBindingCreatesItsService()
    {
        var canvas = _loop.Scene.Add(new SceneObject("canvas"));
        var services = Build(null, bind =>
        {
            bind.Instance(new Given()).OnlyFor<Guest>();
            bind.Single<Guest>().With("Tom", 7);
            bind.Transient<Visit>();
            bind.Copy(new Template<Flag>("flag", () => new SceneObject("").Add(new Flag())), canvas);
            bind.Copy(new Template<Sign>("sign", () => new SceneObject("").Add(new Sign())), canvas);
        });

        Assert.Equal(("Tom", 7), (services.Get<Guest>().Name, services.Get<Guest>().Age));
        Assert.NotNull(services.Get<Guest>().Given);
        Assert.Single(services.Get<Guest>().Flags);
        Assert.Null(services.Find<Given>());
        Assert.NotSame(services.Get<Visit>(), services.Get<Visit>());
        Assert.Same(services.Get<Flag>(), _loop.Scene.Find<Flag>());
        Assert.Same(services.Get<Flag>(), services.Get<Flag>());
        Assert.Same(canvas, services.Get<Sign>().Object.Parent);
        Assert.Same(services.Get<Guest>(), services.Get<Sign>().Guest);
        Assert.Equal(0, _loop.Log.ExceptionCount);
    }

    /// <summary>
    /// Egg and Hen form a cycle through constructor parameters, Asking and Asked through Get calls
    /// inside their constructors. Signatures do not reveal the second kind, so the container has to
    /// track what is being created while a constructor runs.
    /// </summary>
    [Fact]
    public void ACycleOfConstructorsIsReported()
    {
        var services = Build(null, bind =>
        {
            bind.Single<Egg>();
            bind.Single<Hen>();
            bind.Single<Asking>();
            bind.Single<Asked>();
        });

        Assert.Contains("Egg -> Hen -> Egg", Assert.Throws<InvalidOperationException>(services.Get<Egg>).Message);
        Assert.Contains("Asking -> Asked -> Asking", Assert.Throws<InvalidOperationException>(services.Get<Asking>).Message);
    }

    /// <summary>
    /// Getting Lock creates Key first. Key takes Lock as a Lazy, read once Lock exists, and
    /// receives Door through Construct, which has to run when Key can already be handed out,
    /// because Door's constructor asks for that same Key.
    /// </summary>
    [Fact]
    public void TwoServicesCanReferToEachOtherThroughLazyOrConstruct()
    {
        var services = Build(null, bind =>
        {
            bind.Single<Lock>();
            bind.Single<Key>();
            bind.Single<Door>();
        });

        var key = services.Get<Lock>().Key;

        Assert.Same(services.Get<Lock>(), key.Lock.Value);
        Assert.Same(key, services.Get<Door>().Key);
        Assert.Same(services.Get<Door>(), key.Door);
    }

    /// <summary>
    /// Key is created for Thief's constructor, which then throws. Key stays in the container, so
    /// its Construct still has to run, or a later Get&lt;Key&gt; would return one without a Door.
    /// </summary>
    [Fact]
    public void ServicesCreatedForAFailingOneAreComplete()
    {
        var services = Build(null, bind =>
        {
            bind.Single<Thief>();
            bind.Single<Key>();
            bind.Single<Door>();
        });

        Assert.Throws<InvalidOperationException>(services.Get<Thief>);

        Assert.NotNull(services.Get<Key>().Door);
    }

    /// <summary>
    /// Failing is bound ahead of Middle, so it throws before Middle's turn. The count of 2 is one
    /// from Initialize and one from Tick: a service that failed to initialize is still ticked.
    /// </summary>
    [Fact]
    public void AFailingServiceDoesNotStopOthers()
    {
        var services = Build(null, bind =>
        {
            bind.Single<Failing>();
            bind.Single<Middle>();
        });

        services.MakeServices();
        services.Initialize();
        services.Tick();

        Assert.Equal(["Middle+", "Middle!", "Middle."], _calls);
        Assert.Equal(2, _loop.Log.ExceptionCount);
    }

    /// <summary>
    /// The list is bound in a root container alone; a child finds it through its parent, so both
    /// write to the same one. The container built last injects the components added to the scene
    /// afterwards.
    /// </summary>
    private Container Build(Container? parent, Action<Bindings> install)
    {
        var container = new Container(_loop.Scene, _loop.Log,
            [new InlineInstaller(bind => { if (parent is null) bind.Instance(_calls); install(bind); })], parent);
        _loop.Scene.Injector = container;
        return container;
    }

    private interface INamed;

    private sealed class Given : INamed;

    private sealed class Guest(string name, int age, IReadOnlyList<Flag> flags, Given? given = null)
    {
        public string Name => name;
        public int Age => age;
        public IReadOnlyList<Flag> Flags => flags;
        public Given? Given => given;
    }

    private sealed class Visit;

    private sealed class Flag : Component;

    private sealed class Sign : Component
    {
        public Guest? Guest { get; private set; }

        public void Construct(Guest guest) => Guest = guest;
    }

    private sealed class Egg(Hen hen)
    {
        public Hen Hen => hen;
    }

    private sealed class Hen(Egg egg)
    {
        public Egg Egg => egg;
    }

    private sealed class Asking
    {
        public Asking(IServices services) => services.Get<Asked>();
    }

    private sealed class Asked
    {
        public Asked(IServices services) => services.Get<Asking>();
    }

    private sealed class Lock(Key key)
    {
        public Key Key => key;
    }

    private sealed class Key(Lazy<Lock> itsLock)
    {
        public Lazy<Lock> Lock => itsLock;
        public Door? Door { get; private set; }

        public void Construct(Door door) => Door = door;
    }

    private sealed class Door(Key key)
    {
        public Key Key => key;
    }

    private sealed class Thief
    {
        public Thief(Key key) => throw new InvalidOperationException($"{key} does not fit");
    }

    private sealed class Failing : IInitializable, ITickable
    {
        public void Initialize() => throw new InvalidOperationException("initialize");

        public void Tick() => throw new InvalidOperationException("tick");
    }

    /// <summary>Records its name with + when it is created, ! when it is initialized, . in each step and - when it is disposed.</summary>
    private abstract class Recorder : INamed, IInitializable, ITickable, IDisposable
    {
        private readonly List<string> _calls;

        protected Recorder(List<string> calls)
        {
            _calls = calls;
            Record('+');
        }

        public void Initialize() => Record('!');

        public void Tick() => Record('.');

        public void Dispose() => Record('-');

        /// <summary>
        /// GetType returns the runtime class even while the base constructor runs, so the first
        /// entry is already "Middle+" and not "Recorder+".
        /// </summary>
        private void Record(char phase) => _calls.Add(GetType().Name + phase);
    }

    private sealed class Shared(List<string> calls) : Recorder(calls);

    private sealed class Early(List<string> calls) : Recorder(calls);

    private sealed class Middle(List<string> calls) : Recorder(calls);

    private sealed class Last(List<string> calls) : Recorder(calls);
}

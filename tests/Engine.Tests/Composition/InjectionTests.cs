/*
 * Checks when components in a scene are injected and how failures are reported. Build sets a
 * container as the scene's injector; Guard then records one entry for its base class and one for
 * itself, so Calls shows how often and in what order injection ran.
 */
using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using R3;
using Xunit;

namespace Keepshore.Engine.Tests.Composition;

public sealed class InjectionTests
{
    private readonly GameLoop _loop = new();

    /// <summary>
    /// Adding house injects its two guards, one of them under an inactive child. InjectAll and
    /// Inject must then pass them over, or their entries would double. The third guard is injected
    /// when it joins.
    /// </summary>
    [Fact]
    public void AComponentIsInjectedOnceWithItsBaseClassFirst()
    {
        var services = Build(bind => bind.Single<Store>());
        var hidden = new SceneObject("hidden", new Guard()) { IsActive = false };
        var house = new SceneObject("house", new Guard());
        house.Add(hidden);

        _loop.Scene.Add(house);
        _loop.Scene.InjectAll();
        services.Inject(house);
        hidden.Add(new Guard());

        var guards = house.FindAll<Guard>(alsoInactive: true);
        Assert.Equal(3, guards.Count);
        Assert.All(guards, guard => Assert.Equal(["base", "derived"], guard.Calls));
        Assert.Equal(0, _loop.Log.ExceptionCount);
    }

    [Fact]
    public void AFailedInjectionIsLoggedWithItsOwner()
    {
        var lines = new List<string>();
        _loop.Log.Entries.Subscribe(entry => lines.Add(entry.Text));
        Build(static _ => { });

        // Injection happens during Add, so the subscription has to exist by now. Person's
        // Construct fails for lack of a Store, and that does not keep Thief from its turn.
        _loop.Scene.Add(new SceneObject("house", new Guard(), new Thief()));

        Assert.Equal(["[Guard] InvalidOperationException: Guard requires Store, which is not bound", "[Thief] InvalidOperationException: caught"], lines);
    }

    /// <summary>
    /// early entered the scene without an injector, so it waits for InjectAll, and so does a guard
    /// added to it after Build: 0 and 0. late arrives after Build and gets its 2 entries at once,
    /// which InjectAll does not repeat.
    /// </summary>
    [Fact]
    public void ObjectsThatWereThereBeforeTheServicesWaitForThem()
    {
        var early = _loop.Scene.Add(new SceneObject("early", new Guard()));
        Build(bind => bind.Single<Store>());
        early.Add(new Guard());
        var late = _loop.Scene.Add(new SceneObject("late", new Guard()));
        late.SetParent(early);

        Assert.Equal([0, 0, 2], CallCounts());
        _loop.Scene.InjectAll();
        Assert.Equal([2, 2, 2], CallCounts());

        IEnumerable<int> CallCounts() => early.FindAll<Guard>().Select(guard => guard.Calls.Count);
    }

    private Container Build(Action<Bindings> install)
    {
        var container = new Container(_loop.Scene, _loop.Log, [new InlineInstaller(install)]);
        _loop.Scene.Injector = container;
        return container;
    }

    private sealed class Store;

    private abstract class Person : Component
    {
        public List<string> Calls { get; } = [];

        public void Construct(Store store) => Calls.Add("base");
    }

    private sealed class Guard : Person
    {
        /// <summary>
        /// No string is bound, so missing has to arrive as its default null for "derived" to be
        /// recorded.
        /// </summary>
        public void Construct(IServices services, string? missing = null)
        {
            if (services is not null && missing is null)
                Calls.Add("derived");
        }
    }

    private sealed class Thief : Component
    {
        public void Construct() => throw new InvalidOperationException("caught");
    }
}

using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Xunit;

namespace Keepshore.Engine.Tests.Composition;

public sealed class InjectionTests
{
    private readonly GameLoop _loop = new();

    [Fact]
    public void AComponentGetsItsServicesOnceTheBaseClassFirst()
    {
        var services = Build(bind => bind.Single<Store>());
        var hidden = new SceneObject("hidden", new Guard()) { IsActive = false };
        var house = new SceneObject("house", new Guard());
        house.Add(hidden);

        _loop.Scene.Add(house);
        _loop.Scene.InjectAll();
        services.Inject(house);
        var late = hidden.Add(new Guard());

        foreach (var guard in house.FindAll<Guard>(alsoInactive: true))
            Assert.Equal(["field", "base", "derived"], guard.Calls);
        Assert.Contains(late, hidden.Components);
        Assert.Equal(0, _loop.Log.ExceptionCount);
    }

    private Container Build(Action<Bindings> install)
    {
        var container = new Container(_loop.Scene, _loop.Log, [new Lines(install)]);
        _loop.Scene.Injector = container;
        return container;
    }

    private sealed class Store;

    private abstract class Person : Component
    {
        [Inject] private readonly Store _store = null!;

        public List<string> Calls { get; } = [];

        public void Construct(Store store)
        {
            if (_store == store)
                Calls.Add("field");
            Calls.Add("base");
        }
    }

    private sealed class Guard : Person
    {
        public void Construct(IServices services, string? missing = null)
        {
            if (services is not null && missing is null)
                Calls.Add("derived");
        }
    }
}

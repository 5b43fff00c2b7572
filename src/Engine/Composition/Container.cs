using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Composition;

/// <summary>
/// The services of the run or of one level. A level's container finds the project's services too, but not the reverse. A parameter with a default
/// value asks for an optional service: it gets null where nothing binds its type, as for a window in a level without canvases.
/// </summary>
public sealed class Container : IServices, IInjector, IDisposable
{
    private readonly Scene _scene;
    private readonly Log _log;
    private readonly Registry _registry;
    private readonly Bindings _bindings = new();
    private readonly Dictionary<Type, Injection> _injections;
    private readonly Func<Type, object?> _find;
    private readonly Container? _parent;
    private readonly Lifetime _lifetime = new();
    private readonly SignalBus _signals;

    private IFixedTickable[] _fixedTicked = [];
    private ITickable[] _ticked = [];
    private ILateTickable[] _lateTicked = [];

    public Container(Scene scene, Log log, IEnumerable<IInstaller> installers, Container? parent = null)
    {
        _scene = scene;
        _log = log;
        _parent = parent;
        _injections = parent?._injections ?? [];
        _signals = new SignalBus(parent?._signals).TiedTo(_lifetime);
        _bindings.Instance<IServices>(this).ToItself();
        _bindings.Instance(_lifetime);
        _bindings.Instance(_signals);
        foreach (var installer in installers)
            installer.Install(_bindings);

        _registry = new Registry(this, _bindings, parent?._registry);
        _find = _registry.Find;
    }

    public T Get<T>() where T : class => Find<T>() ?? throw NotBound(typeof(T));

    public T Get<T>(object id) where T : class => (T?)_registry.Find(typeof(T), id) ?? throw NotBound(typeof(T));

    public T? Find<T>() where T : class => (T?)_registry.Find(typeof(T));

    public T Copy<T>(Template<T> template, SceneObject? parent = null) where T : class, ISceneItem
    {
        var copy = template.Make();
        if (parent is null)
            return _scene.Add(copy, lasting: _parent is null);
        parent.Add(copy.Object);
        return copy;
    }

    public void Inject(object target)
    {
        if (target is SceneObject item)
            _scene.Inject(item, this);
        else if (target is Component component)
            _scene.Inject(component, this);
        else
            Fill(target);
    }

    void IInjector.Inject(Component component) => Fill(component);

    /// <summary>Creates every service that is not created on first use.</summary>
    public void MakeServices()
    {
        foreach (var binding in _bindings.InOrder)
        {
            if (binding.IsEager)
                _registry.Ensure(binding);
        }
        _fixedTicked = Made<IFixedTickable>(_bindings.InOrder);
        _ticked = Made<ITickable>(_bindings.InOrder);
        _lateTicked = Made<ILateTickable>(_bindings.InOrder);
    }

    /// <summary>
    /// Describes every type that a service of this container or a component of the given types requires although nothing binds it. Without this
    /// check, services that are created on first use and components of rare objects would fail only in the middle of the game.
    /// </summary>
    public IEnumerable<string> FindMissing(IEnumerable<Type> components) =>
    [
        .. _bindings.InOrder.SelectMany(binding => _registry.FindMissing(binding).Select(missing => Registry.Unbound(binding.Kind, missing))),
        .. _bindings.InOrder.Select(static binding => binding.Kind).Concat(components).Distinct()
            .SelectMany(kind => new Injection(kind).Required.Where(wanted => !_registry.IsBound(wanted)).Select(missing => Registry.Unbound(kind, missing))),
    ];

    /// <summary>Whether everything that a component of this type requires is bound.</summary>
    public bool CanInject(Type component) => new Injection(component).Required.All(_registry.IsBound);

    public void Initialize()
        => Guard(Made<IInitializable>(_bindings.InOrder.OrderBy(binding => binding.InitializeOrder)), static service => service.Initialize());

    public void FixedTick() => Guard(_fixedTicked, static service => service.FixedTick());

    public void Tick() => Guard(_ticked, static service => service.Tick());

    public void LateTick() => Guard(_lateTicked, static service => service.LateTick());

    public void WritePending() => Guard(Made<IPendingWrites>(_bindings.InOrder), static service => service.WritePending());

    /// <summary>Disposes the services in reverse order of their bindings, then everything tied to this container.</summary>
    public void Dispose()
    {
        Guard(Made<IDisposable>(_bindings.InOrder.Where(binding => !binding.IsExternal).Reverse()), static service => service.Dispose());
        _lifetime.Dispose();
    }

    private static InvalidOperationException NotBound(Type kind) => new($"{kind.Name} is not bound");

    private static T[] Made<T>(IEnumerable<Binding> bindings) where T : class
        => [.. bindings.Where(binding => !binding.IsBorrowed).Select(binding => binding.Instance).OfType<T>()];

    private void Fill(object target) => _injections.GetOrAdd(target.GetType(), static kind => new Injection(kind)).Run(target, _find);

    private void Guard<T>(T[] services, Action<T> call) where T : class
    {
        foreach (var service in services)
            _log.Guard(call, service, service);
    }
}

/// <summary>Called once, after all eager services of the container were created.</summary>
public interface IInitializable
{
    void Initialize();
}

/// <summary>Called in every step, after the triggers and before the agents move.</summary>
public interface IFixedTickable
{
    void FixedTick();
}

/// <summary>Called in every step, after the components' updates.</summary>
public interface ITickable
{
    void Tick();
}

/// <summary>Called in every step, after the components' late updates.</summary>
public interface ILateTickable
{
    void LateTick();
}

/// <summary>Has data that may not be on the disk yet. It is written before a level ends, when the window loses the focus and when the game closes.</summary>
public interface IPendingWrites
{
    /// <summary>Writes at once, even while writing is delayed otherwise; does nothing if nothing has changed.</summary>
    void WritePending();
}

using System.Reflection;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Composition;

/// <summary>Finds the services of a container and its parent by type or identifier, and creates them when needed.</summary>
internal sealed class Registry
{
    private readonly Container _container;
    private readonly Bindings _bindings;
    private readonly Registry? _parent;
    private readonly Request _request;
    private readonly Dictionary<Type, List<Binding>> _byKind = [];
    private readonly Dictionary<(object Id, Type Kind), Binding> _byId = [];

    public Registry(Container container, Bindings bindings, Registry? parent)
    {
        (_container, _bindings, _parent, _request) = (container, bindings, parent, parent?._request ?? new Request());
        foreach (var binding in bindings.InOrder)
        {
            binding.Registry = this;
            foreach (var kind in binding.FoundBy)
            {
                if (binding.Id is { } id)
                    _byId[(id, kind)] = binding;
                else if (_byKind.TryGetValue(kind, out var others))
                    others.Add(binding);
                else
                    _byKind.Add(kind, [binding]);
            }
        }
    }

    /// <summary>
    /// Returns the service of a type, or null. An existing one is returned without an allocation, since each copy of a template asks here for its
    /// services.
    /// </summary>
    public object? Find(Type kind) => Latest(kind)?.Instance ?? FindOrCreate(kind);

    public object? Find(Type kind, object id) => Complete(() => Named(kind, id)?.Make());

    /// <summary>Creates the service of exactly this binding, unless it exists.</summary>
    public void Ensure(Binding binding) => Complete(binding.Make);

    /// <summary>Creates an instance. Only <see cref="Binding.Make"/> may call this, since it keeps the instance.</summary>
    public object Create(Binding binding)
    {
        var path = _request.Path;
        if (path.Contains(binding))
            throw new InvalidOperationException("Services require each other: "
                + string.Join(" -> ", path.Append(binding).Select(static link => link.Kind.Name)));
        path.Add(binding);
        object service;
        try
        {
            service = binding.Recipe?.Invoke(_container) ?? Construct(binding);
        }
        finally
        {
            path.RemoveAt(path.Count - 1);
        }
        binding.IsBorrowed = binding.Recipe is not null && IsKnown(service);
        // Scene objects get their services from the scene.
        if (!binding.IsExternal && !binding.IsBorrowed && service is not ISceneItem)
            _request.Made.Add((_container, service));
        return service;
    }

    /// <summary>Whether a service of this type can be requested. Nothing is created.</summary>
    public bool IsBound(Type kind)
    {
        if (Latest(kind) is not null)
            return true;
        if (!kind.IsConstructedGenericType)
            return false;
        var definition = kind.GetGenericTypeDefinition();
        return definition == typeof(IReadOnlyList<>) || definition == typeof(Lazy<>) && IsBound(kind.GenericTypeArguments[0]);
    }

    /// <summary>Returns the types that the constructor of a binding requires although nothing binds them.</summary>
    public IEnumerable<Type> FindMissing(Binding binding) => binding.Recipe is not null ? [] : ConstructorOf(binding.Kind).GetParameters()
        .Where(parameter => !parameter.HasDefaultValue && !binding.Arguments.Any(parameter.ParameterType.IsInstanceOfType)
            && Named(parameter.ParameterType, binding.Kind) is null && !IsBound(parameter.ParameterType))
        .Select(static parameter => parameter.ParameterType);

    public static string Unbound(Type consumer, Type kind) => $"{consumer.Name} requires {kind.Name}, which is not bound";

    private static ConstructorInfo ConstructorOf(Type kind) => kind.GetConstructors().MaxBy(static constructor => constructor.GetParameters().Length)
        ?? throw new InvalidOperationException($"{kind} has no public constructor");

    /// <summary>Separate from <see cref="Find(Type)"/>, which would otherwise allocate the closure in each call.</summary>
    private object? FindOrCreate(Type kind) => Complete(() => Resolve(kind));

    /// <summary>Runs a search. The services that it creates are injected only when all of them exist, so that two services may refer to each other.</summary>
    private object? Complete(Func<object?> find)
    {
        var outer = _request.Made;
        var made = _request.Made = [];
        try
        {
            return find();
        }
        finally
        {
            // New services stay even if the one that needed them failed, so they have to be complete.
            _request.Made = outer;
            foreach (var (container, service) in made)
                container.Inject(service);
        }
    }

    private object? Resolve(Type kind)
    {
        if (Latest(kind) is { } binding)
            return binding.Make();
        if (!kind.IsConstructedGenericType)
            return null;
        var (definition, wanted) = (kind.GetGenericTypeDefinition(), kind.GenericTypeArguments[0]);
        if (definition == typeof(Lazy<>))
            return Activator.CreateInstance(typeof(LazyService<>).MakeGenericType(wanted), _container);
        if (definition != typeof(IReadOnlyList<>))
            return null;
        object[] all = [.. All(wanted).Select(static binding => binding.Make())];
        var list = Array.CreateInstance(wanted, all.Length);
        all.CopyTo(list, 0);
        return list;
    }

    private Binding? Latest(Type kind) => _byKind.TryGetValue(kind, out var found) ? found[^1] : _parent?.Latest(kind);

    private Binding? Named(Type kind, object id) => _byId.TryGetValue((id, kind), out var binding) ? binding : _parent?.Named(kind, id);

    /// <summary>Returns all bindings of a type, those of the parent first.</summary>
    private IEnumerable<Binding> All(Type kind) => (_parent?.All(kind) ?? []).Concat(_byKind.GetValueOrDefault(kind) ?? []);

    private bool IsKnown(object service) => _bindings.InOrder.Any(binding => binding.Instance == service) || _parent?.IsKnown(service) == true;

    private object Construct(Binding binding)
    {
        var constructor = ConstructorOf(binding.Kind);
        return constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, [.. constructor.GetParameters().Select(Choose)], null);

        object? Choose(ParameterInfo parameter)
        {
            var kind = parameter.ParameterType;
            if (Array.Find(binding.Arguments, kind.IsInstanceOfType) is { } argument)
                return argument;
            return (Named(kind, binding.Kind)?.Make() ?? Resolve(kind))
                ?? (parameter.HasDefaultValue ? parameter.DefaultValue : throw new InvalidOperationException(Unbound(binding.Kind, kind)));
        }
    }

    /// <summary>The state of the current request. All containers of a run share it, since a request may create services of several.</summary>
    private sealed class Request
    {
        /// <summary>The chain of services being created, each of which needs the next one.</summary>
        public List<Binding> Path { get; } = [];

        /// <summary>The services that the innermost search has created. They are injected when it ends.</summary>
        public List<(Container Container, object Service)> Made { get; set; } = [];
    }

    /// <summary>A service that is requested when it is first used.</summary>
    private sealed class LazyService<T>(IServices services) : Lazy<T>(services.Get<T>) where T : class;
}

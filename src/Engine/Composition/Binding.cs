namespace Keepshore.Engine.Composition;

/// <summary>
/// One line of an installer. By default, the service is found by its class, its interfaces (except those of .NET) and the type that the installer named.
/// </summary>
public sealed class Binding
{
    private readonly Type _named;
    private bool _isEager;

    /// <param name="named">The type that the installer named, which may be a base class.</param>
    internal Binding(Type named, Type kind)
    {
        _named = named;
        Kind = kind;
        FoundBy = [.. Interfaces.Append(named).Append(kind).Distinct()];
    }

    internal Type Kind { get; }

    /// <summary>Creates the service in place of its constructor.</summary>
    internal Func<IServices, object>? Recipe { get; init; }

    internal bool IsTransient { get; init; }

    /// <summary>Whether the instance existed before. Then the container doesn't dispose it.</summary>
    internal bool IsExternal { get; init; }

    internal object[] Arguments { get; private set; } = [];
    internal object? Id { get; private set; }
    internal int InitializeOrder { get; private set; }

    /// <summary>Whether the service is created when the container starts, not on first use. A shared one with an initialization or ticks always is.</summary>
    internal bool IsEager => !IsTransient
        && (_isEager || Is<IInitializable>() || Is<ITickable>() || Is<IFixedTickable>() || Is<ILateTickable>());

    /// <summary>The registry that creates the service.</summary>
    internal Registry Registry { get; set; } = null!;

    /// <summary>The only instance, once it was created.</summary>
    internal object? Instance { get; private set; }

    /// <summary>Whether the recipe returned a service of another binding, which also initializes and disposes it.</summary>
    internal bool IsBorrowed { get; set; }

    internal Type[] FoundBy { get; private set; }
    private IEnumerable<Type> Interfaces => Kind.GetInterfaces().Where(kind => kind.Namespace?.StartsWith(nameof(System)) != true);

    /// <summary>Makes the service available by its interfaces only.</summary>
    public Binding ToInterfaces()
    {
        FoundBy = [.. Interfaces];
        return this;
    }

    /// <summary>Makes the service available only by the type that the installer named.</summary>
    public Binding ToItself()
    {
        FoundBy = [_named];
        return this;
    }

    /// <summary>Passes arguments to the constructor: each parameter takes the first one that fits its type.</summary>
    public Binding With(params object[] arguments)
    {
        Arguments = arguments;
        return this;
    }

    /// <summary>Creates the service when the container starts, not on first use.</summary>
    public Binding Eager()
    {
        _isEager = true;
        return this;
    }

    /// <summary>Sets when the service is initialized: lower numbers first, equal ones in the order of their bindings; 0 by default.</summary>
    public Binding Order(int order)
    {
        InitializeOrder = order;
        return this;
    }

    /// <summary>Binds the service under an identifier. Only requests with that identifier find it, and lists leave it out.</summary>
    public Binding Under(object id)
    {
        Id = id;
        return this;
    }

    /// <summary>Binds the service for the constructor of one class only.</summary>
    public Binding OnlyFor<TConsumer>() => Under(typeof(TConsumer));

    /// <summary>Returns the only instance, or a new one if the binding is transient.</summary>
    internal object Make()
    {
        if (Instance is { } known)
            return known;
        object made = Registry.Create(this);
        if (!IsTransient)
            Instance = made;
        return made;
    }

    private bool Is<T>() => typeof(T).IsAssignableFrom(Kind);
}

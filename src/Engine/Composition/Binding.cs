namespace Keepshore.Engine.Composition;

/// <summary>One line of an installer. Unless it says otherwise, the service is found by its interfaces and its own class.</summary>
public sealed class Binding
{
    private readonly Type _named;
    private bool _isEager;

    /// <param name="named">What the installer called it, which may be a base class.</param>
    internal Binding(Type named, Type kind)
    {
        _named = named;
        Kind = kind;
        FoundBy = [.. Interfaces.Append(named).Append(kind).Distinct()];
    }

    internal Type Kind { get; }

    /// <summary>Makes the service in place of its constructor.</summary>
    internal Func<IServices, object>? Recipe { get; init; }

    internal bool IsTransient { get; init; }

    /// <summary>Whoever made a given instance also disposes it.</summary>
    internal bool IsGiven { get; init; }

    internal object[] Arguments { get; private set; } = [];

    internal object? Id { get; private set; }

    internal int InitializeOrder { get; private set; }

    /// <summary>What has to be called cannot wait until it is asked for.</summary>
    internal bool IsEager => !IsTransient
        && (_isEager || Is<IInitializable>() || Is<ITickable>() || Is<IFixedTickable>() || Is<ILateTickable>());

    /// <summary>Who makes its service.</summary>
    internal Registry Home { get; set; } = null!;

    /// <summary>The one instance, once it was made.</summary>
    internal object? Instance { get; private set; }

    /// <summary>A recipe may hand out what another binding made and cares for.</summary>
    internal bool IsBorrowed { get; set; }

    internal Type[] FoundBy { get; private set; }

    private IEnumerable<Type> Interfaces => Kind.GetInterfaces().Where(kind => kind.Namespace?.StartsWith(nameof(System)) != true);

    public Binding ToInterfaces()
    {
        FoundBy = [.. Interfaces];
        return this;
    }

    public Binding ToItself()
    {
        FoundBy = [_named];
        return this;
    }

    /// <summary>Each goes to the constructor's parameters that take its kind.</summary>
    public Binding With(params object[] arguments)
    {
        Arguments = arguments;
        return this;
    }

    /// <summary>Made when the container starts, not when it is first asked for.</summary>
    public Binding Eager()
    {
        _isEager = true;
        return this;
    }

    /// <summary>Lower numbers initialize first, equal ones in the order of their bindings; 0 unless said otherwise.</summary>
    public Binding Order(int order)
    {
        InitializeOrder = order;
        return this;
    }

    /// <summary>Found only by those who name the identifier; it stands in no list.</summary>
    public Binding Under(object id)
    {
        Id = id;
        return this;
    }

    /// <summary>Found only by the constructor of one class.</summary>
    public Binding OnlyFor<TConsumer>() => Under(typeof(TConsumer));

    /// <summary>The one instance, or a new one for each who asks.</summary>
    internal object Make()
    {
        if (Instance is { } known)
            return known;
        object made = Home.Make(this);
        if (!IsTransient)
            Instance = made;
        return made;
    }

    private bool Is<T>() => typeof(T).IsAssignableFrom(Kind);
}

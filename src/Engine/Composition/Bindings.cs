using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Composition;

/// <summary>The bindings of one container, in order.</summary>
public sealed class Bindings
{
    private readonly List<Binding> _inOrder = [];

    internal IReadOnlyList<Binding> InOrder => _inOrder;

    /// <summary>Binds one shared instance.</summary>
    public Binding Single<T>() where T : class => Add(new Binding(typeof(T), typeof(T)));

    /// <summary>Binds one shared instance, created by a function.</summary>
    public Binding Single<T>(Func<IServices, T> make) where T : class => Add(new Binding(typeof(T), typeof(T)) { Recipe = make });

    /// <summary>Binds a new instance for each request. The code that requested it also disposes it.</summary>
    public Binding Transient<T>() where T : class => Add(new Binding(typeof(T), typeof(T)) { IsTransient = true });

    /// <summary>Binds an existing object.</summary>
    public Binding Instance<T>(T instance) where T : class
        => Add(new Binding(typeof(T), instance.GetType()) { Recipe = _ => instance, IsExternal = true });

    /// <summary>Binds one copy of a template as a shared instance, below a parent.</summary>
    public Binding Copy<T>(Template<T> template, SceneObject parent) where T : class, ISceneItem
        => Single(services => services.Copy(template, parent));

    private Binding Add(Binding binding)
    {
        _inOrder.Add(binding);
        return binding;
    }
}

/// <summary>
/// Tells a container which services it holds. The order of bindings is the order of lists, ticks and, by default, initialization.
/// Installers of levels are services of the project, which binds them in order, so their constructors may request other services.
/// </summary>
public interface IInstaller
{
    void Install(Bindings bind);
}

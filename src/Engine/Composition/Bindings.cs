using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Composition;

/// <summary>What the installers of one container bind, in order.</summary>
public sealed class Bindings
{
    private readonly List<Binding> _inOrder = [];

    internal IReadOnlyList<Binding> InOrder => _inOrder;

    /// <summary>One instance for all who ask.</summary>
    public Binding Single<T>() where T : class => Add(new Binding(typeof(T), typeof(T)));

    /// <summary>One instance for all who ask, made by a function.</summary>
    public Binding Single<T>(Func<IServices, T> make) where T : class => Add(new Binding(typeof(T), typeof(T)) { Recipe = make });

    /// <summary>A new instance for each who asks; whoever asked for it also ends it.</summary>
    public Binding Transient<T>() where T : class => Add(new Binding(typeof(T), typeof(T)) { IsTransient = true });

    /// <summary>An object that exists already.</summary>
    public Binding Instance<T>(T instance) where T : class
        => Add(new Binding(typeof(T), instance.GetType()) { Recipe = _ => instance, IsGiven = true });

    /// <summary>The one copy of a template, below a parent.</summary>
    public Binding Copy<T>(Template<T> template, SceneObject parent) where T : class, ISceneItem
        => Single(services => services.Copy(template, parent));

    private Binding Add(Binding binding)
    {
        _inOrder.Add(binding);
        return binding;
    }
}

/// <summary>
/// Tells a container what it holds. The order of bindings is the order of lists, initializing and ticks.
/// Those of the levels are services of the project, which binds them in order; so they may ask for others in their constructor.
/// </summary>
public interface IInstaller
{
    void Install(Bindings bind);
}

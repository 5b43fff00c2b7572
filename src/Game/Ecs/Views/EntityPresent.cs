using System.Diagnostics.CodeAnalysis;
using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Views;

/// <summary>An object placed in a level that gets its entity when the level starts.</summary>
public class EntityPresent : LinkableView<GameEntity>
{
    /// <summary>Whether the object is destroyed together with its entity.</summary>
    public bool autoDestroy = true;
    public Action? onEntityCreateEvents;
    public Action? onEntityDestroyEvents;
    public ObjectComponent[] components = [];

    private List<ICpInit>? _componentInitializers;
    private TweenSystem _tweens = null!;

    /// <summary>Registered on first use, so that an object that is inactive at the start is complete too.</summary>
    private List<ICpInit> ComponentInitializers
    {
        get
        {
            if (_componentInitializers is null)
            {
                _componentInitializers = [];
                RegisterInitializers();
            }
            return _componentInitializers;
        }
    }

    public void Construct(TweenSystem tweens) => _tweens = tweens;

    /// <summary>Destroys the object after some seconds of game time, when it is no longer destroyed with its entity.</summary>
    public void DestroyAfterDelay(float delay) => _tweens.GameDelay(delay, Object.Destroy).TiedTo(this);

    /// <summary>Returns the values of the first enabled feature whose values have this type.</summary>
    public bool TryGetComponentValue<T>([NotNullWhen(true)] out T? value) where T : class
    {
        value = ComponentInitializers.Select(initializer => initializer.Value).OfType<T>().FirstOrDefault();
        return value is not null;
    }

    protected virtual void RegisterInitializers()
    {
    }

    protected void RegisterInitializer(ICpInit initializer)
    {
        if (initializer.Enabled)
            ComponentInitializers.Add(initializer);
    }

    protected override void Subscribe(GameEntity entity)
    {
        entity.AddTransform(Transform);
        foreach (var initializer in ComponentInitializers)
            initializer.Initialize(entity);
        foreach (var component in components)
            component.SetEntity(entity);
        foreach (var initializer in ComponentInitializers)
            initializer.Subscribe(entity);
        onEntityCreateEvents?.Invoke();
    }

    protected override void OnClear()
    {
        onEntityDestroyEvents?.Invoke();
        if (autoDestroy)
            Object.Destroy();
    }
}

/// <summary>A component with values that were set when its object was placed. They are disposed with it.</summary>
public abstract class EpComponent<TValues> : IEntityComponent, IDisposable where TValues : class
{
    public TValues Values = null!;

    public void Dispose()
    {
        (Values as IDisposable)?.Dispose();
        Values = null!;
        GC.SuppressFinalize(this);
    }
}

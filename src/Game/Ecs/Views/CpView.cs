using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Views;

/// <summary>Displays a component of an entity.</summary>
public interface ICpView
{
    void Subscribe(Entity entity);
}

/// <summary>Base of views that display the values of a component.</summary>
public abstract class CpView<TEntity, TComponent, TValue> : ICpView
    where TEntity : Entity where TComponent : EpComponent<TValue> where TValue : class
{
    public TValue Value { get; private set; } = null!;
    protected abstract int ComponentIndex { get; }

    public void Subscribe(Entity entity)
    {
        Value = entity.Get<TComponent>(ComponentIndex).Values;
        Subscribe((TEntity)entity);
    }

    protected abstract void Subscribe(TEntity entity);
}

/// <summary>Base of views that display a component of the game's context.</summary>
public abstract class GameCpView<TComponent, TValue> : CpView<GameEntity, TComponent, TValue>
    where TComponent : EpComponent<TValue> where TValue : class
{
    protected override int ComponentIndex => GameLookup<TComponent>.Index;
}

/// <summary>Adds a component to an entity, with values that were set when the object was placed.</summary>
public interface ICpInit : ICpView
{
    int Index { get; }

    bool Enabled { get; }

    object Value { get; }

    void Initialize(Entity entity);
}

/// <summary>One feature of a placed object: its switch and its values, which it shares with the component.</summary>
public sealed class CpInit<TComponent, TValue> : ICpInit
    where TComponent : EpComponent<TValue>, new() where TValue : class, new()
{
    public bool enabled;
    public TValue values = new();

    public int Index => GameLookup<TComponent>.Index;
    public bool Enabled => enabled;
    public object Value => values;

    public void Initialize(Entity entity)
    {
        var component = entity.Create<TComponent>(Index);
        component.Values = values;
        entity.Add(Index, component);
    }

    public void Subscribe(Entity entity) => (values as ICpViewHolder)?.View?.Subscribe(entity);
}

/// <summary>Values that may have a view.</summary>
public interface ICpViewHolder
{
    ICpView? View { get; }
}

/// <summary>Base of values that may have a view, which is disposed with them.</summary>
public abstract class CpViewHolder<TView> : ICpViewHolder, IDisposable where TView : class, ICpView
{
    public TView? view;

    public ICpView? View => view;

    public virtual void Dispose()
    {
        (view as IDisposable)?.Dispose();
        GC.SuppressFinalize(this);
    }
}

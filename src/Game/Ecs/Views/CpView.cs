using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ecs.Views;

/// <summary>Base of views that follow the values of a component.</summary>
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

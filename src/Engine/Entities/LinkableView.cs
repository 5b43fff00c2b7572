using Keepshore.Engine.Objects;
using R3;

namespace Keepshore.Engine.Entities;

/// <summary>Links a scene object to an entity until one of them is destroyed. Derived classes choose what then happens to the other.</summary>
public abstract class LinkableView<TEntity> : Component where TEntity : Entity
{
    private TEntity? _linked;
    private bool _isTied;

    /// <summary>Links the entity. Does nothing if it is linked already, and throws if another one is.</summary>
    public void Link(TEntity entity)
    {
        if (_linked == entity)
            return;
        if (_linked is not null)
            throw new EntityException($"EntityLink is already linked to {_linked}!");
        _linked = entity;
        entity.Retain(this);
        entity.Destroying += OnEntityDestroying;
        if (!_isTied)
        {
            _isTied = true;
            Disposable.Create(Unlink).TiedTo(this);
        }
        Subscribe(entity);
    }

    public void Unlink()
    {
        if (_linked is not { } entity)
            return;
        _linked = null;
        entity.Destroying -= OnEntityDestroying;
        try
        {
            if (entity.IsEnabled)
                OnUnsubscribe();
            if (!IsGone)
                OnClear();
        }
        finally
        {
            entity.Release(this);
        }
    }

    /// <summary>Called after the view was linked.</summary>
    protected virtual void Subscribe(TEntity entity)
    {
    }

    /// <summary>Called when the view is unlinked while the entity still has its components.</summary>
    protected virtual void OnUnsubscribe()
    {
    }

    /// <summary>Called when the view is unlinked while the scene object still exists.</summary>
    protected virtual void OnClear()
    {
    }

    private void OnEntityDestroying(Entity entity) => Unlink();
}

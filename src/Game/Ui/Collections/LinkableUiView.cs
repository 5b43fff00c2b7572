using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ui.Collections;

/// <summary>A view of one entity. It is unlinked when the entity is destroyed.</summary>
public abstract class LinkableUiView<TEntity> : UiView where TEntity : Entity
{
    private EntityLink? _entityLink;

    /// <summary>Links the entity. Throws if another one is still linked.</summary>
    public void Link(TEntity entity) => (_entityLink ??= Object.Add(new EntityLink(this))).Link(entity);

    public void Unlink() => _entityLink?.Unlink();

    protected abstract void Subscribe(TEntity entity);

    /// <summary>Called when the view is unlinked, if the entity still has its components.</summary>
    protected virtual void OnUnsubscribe()
    {
    }

    /// <summary>Called when the view has lost its entity, unless the view is gone too.</summary>
    protected virtual void OnClear()
    {
    }

    private sealed class EntityLink(LinkableUiView<TEntity> view) : LinkableView<TEntity>
    {
        protected override void Subscribe(TEntity entity) => view.Subscribe(entity);

        protected override void OnUnsubscribe() => view.OnUnsubscribe();

        protected override void OnClear() => view.OnClear();
    }
}

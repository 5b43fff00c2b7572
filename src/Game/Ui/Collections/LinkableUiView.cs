using Keepshore.Engine.Entities;

namespace Keepshore.Game.Ui.Collections;

/// <summary>A view of one entity, cleared when that goes.</summary>
public abstract class LinkableUiView<TEntity> : UiView where TEntity : Entity
{
    private EntityLink? _entityLink;

    public void Link(TEntity entity) => (_entityLink ??= Object.Add(new EntityLink(this))).Link(entity);

    public void Unlink() => _entityLink?.Unlink();

    protected abstract void Subscribe(TEntity entity);

    /// <summary>The view lets go of its entity, which still has its components.</summary>
    protected virtual void OnUnsubscribe()
    {
    }

    /// <summary>The view stands without an entity now.</summary>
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

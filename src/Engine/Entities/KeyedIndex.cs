namespace Keepshore.Engine.Entities;

/// <summary>
/// Follows a group by a key in its component. The key is read from the instance that came or went, so that the old key is
/// known when the entity already has a new one. Made before the first entity.
/// </summary>
public abstract class KeyedIndex<TEntity, TKey> : IEntityIndex where TEntity : Entity where TKey : notnull
{

    protected KeyedIndex(Group<TEntity> group, Func<IEntityComponent, TKey> keyOf)
    {
        group.Added += (entity, component) => Add(keyOf(component!), entity);
        group.Removed += (entity, component) => Remove(keyOf(component!), entity);
        group.Replaced += (entity, previous, current) =>
        {
            Remove(keyOf(previous), entity);
            Add(keyOf(current), entity);
        };
    }

    protected abstract void Add(TKey key, TEntity entity);

    protected abstract void Remove(TKey key, TEntity entity);
}

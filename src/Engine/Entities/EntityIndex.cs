namespace Keepshore.Engine.Entities;

/// <summary>Finds all entities with a key.</summary>
public sealed class EntityIndex<TEntity, TKey>(Group<TEntity> group, Func<IEntityComponent, TKey> keyOf)
    : KeyedIndex<TEntity, TKey>(group, keyOf) where TEntity : Entity where TKey : notnull
{
    private readonly Dictionary<TKey, HashSet<TEntity>> _entities = [];

    /// <summary>Returns the index's own set, which stays up to date. It is empty for an unknown key.</summary>
    public IReadOnlySet<TEntity> GetEntities(TKey key) => SetOf(key);

    protected override void Add(TKey key, TEntity entity) => SetOf(key).Add(entity);

    protected override void Remove(TKey key, TEntity entity) => SetOf(key).Remove(entity);

    private HashSet<TEntity> SetOf(TKey key) => _entities.GetOrAdd(key, static _ => []);
}

/// <summary>Finds the only entity with a key.</summary>
public sealed class PrimaryEntityIndex<TEntity, TKey>(Group<TEntity> group, Func<IEntityComponent, TKey> keyOf)
    : KeyedIndex<TEntity, TKey>(group, keyOf) where TEntity : Entity where TKey : notnull
{
    private readonly Dictionary<TKey, TEntity> _entities = [];

    public TEntity? GetEntity(TKey key) => _entities.GetValueOrDefault(key);

    protected override void Add(TKey key, TEntity entity)
    {
        if (!_entities.TryAdd(key, entity))
            throw new EntityException($"Entity for key '{key}' already exists");
    }

    protected override void Remove(TKey key, TEntity entity)
    {
        // An entity that was refused the key must not remove the one that has it.
        if (_entities.GetValueOrDefault(key) == entity)
            _entities.Remove(key);
    }
}

/// <summary>
/// Keeps track of the entities of a group by a key in their component. The key is read from the added or removed instance, so that the old
/// key is known even if the entity already has a new one. Only changes are followed, so create the index before the first entity.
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

/// <summary>Finds entities by a key in one of their components. The context stores it under a number that the generated code assigns.</summary>
public interface IEntityIndex;

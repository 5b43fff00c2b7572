namespace Keepshore.Engine.Entities;

/// <summary>Finds the one entity that has a key.</summary>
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
        // Whoever was refused the key must not take it from the one that has it.
        if (_entities.GetValueOrDefault(key) == entity)
            _entities.Remove(key);
    }
}

namespace Keepshore.Engine.Entities;

/// <summary>Finds all entities that share a key.</summary>
public sealed class EntityIndex<TEntity, TKey>(Group<TEntity> group, Func<IEntityComponent, TKey> keyOf)
    : KeyedIndex<TEntity, TKey>(group, keyOf) where TEntity : Entity where TKey : notnull
{
    private readonly Dictionary<TKey, HashSet<TEntity>> _entities = [];

    /// <summary>The index's own set, which stays up to date, also when it is empty now.</summary>
    public IReadOnlySet<TEntity> GetEntities(TKey key) => SetOf(key);

    protected override void Add(TKey key, TEntity entity) => SetOf(key).Add(entity);

    protected override void Remove(TKey key, TEntity entity) => SetOf(key).Remove(entity);

    private HashSet<TEntity> SetOf(TKey key)
    {
        if (!_entities.TryGetValue(key, out var set))
            _entities.Add(key, set = []);
        return set;
    }
}

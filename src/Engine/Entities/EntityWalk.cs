namespace Keepshore.Engine.Entities;

/// <summary>Goes through the entities that were there when it began and still are. Made for <c>foreach</c>, without garbage.</summary>
public struct EntityWalk<TEntity> : IDisposable where TEntity : Entity
{
    private readonly EntitySet<TEntity> _set;
    private readonly ListPool<TEntity>.Loan _loan;
    private readonly List<TEntity> _entities;
    private readonly int _newest = -1;
    private int _next;

    internal EntityWalk(EntitySet<TEntity> set, ListPool<TEntity> lists)
    {
        _set = set;
        _loan = lists.Borrow(out _entities);
        set.CopyTo(_entities);
        foreach (var entity in _entities)
            _newest = Math.Max(_newest, entity.CreationIndex);
    }

    public TEntity Current { get; private set; } = null!;

    public readonly EntityWalk<TEntity> GetEnumerator() => this;

    public bool MoveNext()
    {
        while (_next < _entities.Count)
        {
            Current = _entities[_next++];
            // An object that left may already serve a newer entity.
            if (_set.Contains(Current) && Current.CreationIndex <= _newest)
                return true;
        }
        return false;
    }

    public readonly void Dispose() => _loan.Dispose();
}

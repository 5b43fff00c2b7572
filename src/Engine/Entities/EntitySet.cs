using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Entities;

/// <summary>Distinct entities in the order in which they were added.</summary>
internal sealed class EntitySet<TEntity>() : OrderedSet<TEntity>(maxExcessGaps: 16) where TEntity : Entity
{
    public void CopyTo(List<TEntity> list)
    {
        foreach (var member in Members)
        {
            if (member is not null)
                list.Add(member);
        }
    }

    /// <summary>Returns an iteration over the members, which may change meanwhile: removed ones are skipped, new ones are left out.</summary>
    public EntityWalk<TEntity> Walk(ListPool<TEntity> lists) => new(this, lists);
}

/// <summary>
/// Iterates over the entities that were members at its start and still are. A struct with a borrowed list, so that <c>foreach</c> doesn't allocate each
/// time.
/// </summary>
public struct EntityWalk<TEntity> : IDisposable where TEntity : Entity
{
    private readonly EntitySet<TEntity> _set;
    private readonly ListPool<TEntity>.Loan _loan;
    private readonly List<TEntity> _entities;
    private readonly int _maxCreationIndex = -1;
    private int _next;

    internal EntityWalk(EntitySet<TEntity> set, ListPool<TEntity> lists)
    {
        _set = set;
        _loan = lists.Borrow(out _entities);
        set.CopyTo(_entities);
        foreach (var entity in _entities)
            _maxCreationIndex = Math.Max(_maxCreationIndex, entity.CreationIndex);
    }

    public TEntity Current { get; private set; } = null!;

    public readonly EntityWalk<TEntity> GetEnumerator() => this;

    public bool MoveNext()
    {
        while (_next < _entities.Count)
        {
            Current = _entities[_next++];
            // The object of a removed entity may already be reused for a newer one.
            if (_set.Contains(Current) && Current.CreationIndex <= _maxCreationIndex)
                return true;
        }
        return false;
    }

    public readonly void Dispose() => _loan.Dispose();
}

/// <summary>Lends lists; disposing the loan returns the list.</summary>
public sealed class ListPool<T>
{
    private readonly Stack<List<T>> _spares = new();

    public Loan Borrow(out List<T> list)
    {
        list = _spares.Count > 0 ? _spares.Pop() : [];
        return new Loan(this, list);
    }

    public readonly struct Loan(ListPool<T> pool, List<T> list) : IDisposable
    {
        public void Dispose()
        {
            list.Clear();
            pool._spares.Push(list);
        }
    }
}

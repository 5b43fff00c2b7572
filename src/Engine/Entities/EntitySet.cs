using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Entities;

/// <summary>Entities in the order in which they came, each once.</summary>
internal sealed class EntitySet<TEntity>() : OrderedSet<TEntity>(mostGaps: 16) where TEntity : Entity
{
    public void CopyTo(List<TEntity> list)
    {
        foreach (var member in Members)
        {
            if (member is not null)
                list.Add(member);
        }
    }

    /// <summary>Safe while members come and go: who leaves is skipped at once, who comes counts from the next walk on.</summary>
    public EntityWalk<TEntity> Walk(ListPool<TEntity> lists) => new(this, lists);
}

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

/// <summary>Lists on loan: dispose the loan to give the list back.</summary>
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

using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Entities;

/// <summary>Entities in the order in which they came, each once.</summary>
internal sealed class EntitySet<TEntity> where TEntity : Entity
{
    private const int GapsWorthClosing = 16;

    private readonly OrderedSet<TEntity> _set = new();

    public int Count => _set.Count;

    public bool Contains(TEntity entity) => _set.Contains(entity);

    public bool Add(TEntity entity) => _set.Add(entity);

    public bool Remove(TEntity entity)
    {
        if (!_set.Remove(entity))
            return false;
        if (_set.Gaps > GapsWorthClosing + _set.Count)
            _set.CloseGaps();
        return true;
    }

    public void CopyTo(List<TEntity> list)
    {
        foreach (var member in _set.Members)
        {
            if (member is not null)
                list.Add(member);
        }
    }

    /// <summary>Safe while members come and go: who leaves is skipped at once, who comes counts from the next walk on.</summary>
    public EntityWalk<TEntity> Walk(ListPool<TEntity> lists) => new(this, lists);
}

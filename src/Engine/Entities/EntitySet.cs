namespace Keepshore.Engine.Entities;

/// <summary>Entities in the order in which they came, each once.</summary>
internal sealed class EntitySet<TEntity> where TEntity : Entity
{
    private const int GapsWorthClosing = 16;

    private readonly Dictionary<TEntity, int> _places = new(ReferenceEqualityComparer.Instance);
    private readonly List<TEntity?> _members = [];

    public int Count => _places.Count;

    public bool Contains(TEntity entity) => _places.ContainsKey(entity);

    public bool Add(TEntity entity)
    {
        if (!_places.TryAdd(entity, _members.Count))
            return false;
        _members.Add(entity);
        return true;
    }

    public bool Remove(TEntity entity)
    {
        if (!_places.Remove(entity, out int place))
            return false;
        _members[place] = null;
        if (_members.Count - _places.Count > GapsWorthClosing + _places.Count)
            CloseGaps();
        return true;
    }

    public void CopyTo(List<TEntity> list)
    {
        foreach (var member in _members)
        {
            if (member is not null)
                list.Add(member);
        }
    }

    /// <summary>Safe while members come and go: who leaves is skipped at once, who comes counts from the next walk on.</summary>
    public EntityWalk<TEntity> Walk(ListPool<TEntity> lists) => new(this, lists);

    private void CloseGaps()
    {
        int to = 0;
        for (int from = 0; from < _members.Count; from++)
        {
            if (_members[from] is not { } member)
                continue;
            _places[member] = to;
            _members[to++] = member;
        }
        _members.RemoveRange(to, _members.Count - to);
    }
}

namespace Keepshore.Engine.Entities;

/// <summary>All entities of a context that match, in the order in which they came to match.</summary>
public sealed class Group<TEntity> where TEntity : Entity
{
    private readonly EntitySet<TEntity> _members = new();
    private readonly ListPool<TEntity> _lists;

    internal Group(Matcher<TEntity> matcher, ListPool<TEntity> lists)
    {
        Matcher = matcher;
        _lists = lists;
    }

    /// <summary>An entity joined; with the component that made it match, unless that was the lack of one.</summary>
    public event Action<TEntity, IEntityComponent?>? Added;

    /// <summary>An entity left; with the component that went, unless it was one that came.</summary>
    public event Action<TEntity, IEntityComponent?>? Removed;

    /// <summary>A member's component was replaced; with the old and the new one, which may be the same.</summary>
    public event Action<TEntity, IEntityComponent, IEntityComponent>? Replaced;

    public Matcher<TEntity> Matcher { get; }

    public int Count => _members.Count;

    public bool Contains(TEntity entity) => _members.Contains(entity);

    /// <summary>The one member, or none; an error when there are more.</summary>
    public TEntity? GetSingleEntity()
    {
        if (Count > 1)
            throw new EntityException($"{Matcher} fits {Count} entities where one was expected");
        foreach (var entity in this)
            return entity;
        return null;
    }

    /// <summary>Fills a list with the members.</summary>
    public void GetEntities(List<TEntity> into)
    {
        into.Clear();
        _members.CopyTo(into);
    }

    public EntityWalk<TEntity> GetEnumerator() => _members.Walk(_lists);

    public override string ToString() => $"Group({Matcher})";

    /// <summary>Takes an entity that was there before the group.</summary>
    internal void Fill(TEntity entity)
    {
        if (Matcher.Matches(entity))
            _members.Add(entity);
    }

    internal void Handle(TEntity entity, IEntityComponent? previous, IEntityComponent? current)
    {
        // An entity that is being destroyed loses one component after the other and must not join for lack of one.
        if (entity.IsEnabled && Matcher.Matches(entity))
        {
            if (_members.Add(entity))
                Added?.Invoke(entity, current);
            else if (previous is not null && current is not null)
                Replaced?.Invoke(entity, previous, current);
        }
        else if (_members.Remove(entity))
        {
            Removed?.Invoke(entity, previous);
        }
    }
}

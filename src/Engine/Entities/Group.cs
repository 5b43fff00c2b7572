namespace Keepshore.Engine.Entities;

/// <summary>
/// All matching entities of a context, in the order in which they started to match. Those from before the group come first, in the order of their
/// creation.
/// </summary>
public sealed class Group<TEntity> where TEntity : Entity
{
    private readonly EntitySet<TEntity> _members = new();
    private readonly ListPool<TEntity> _lists;

    internal Group(Matcher<TEntity> matcher, ListPool<TEntity> lists)
    {
        Matcher = matcher;
        _lists = lists;
    }

    /// <summary>Raised when an entity starts to match, with the component that was added, or null if one was removed.</summary>
    public event Action<TEntity, IEntityComponent?>? Added;

    /// <summary>Raised when an entity stops matching, with the component that was removed, or null if one was added.</summary>
    public event Action<TEntity, IEntityComponent?>? Removed;

    /// <summary>Raised when a component that the matcher names was replaced in a member, with the old and the new instance, which may be the same.</summary>
    public event Action<TEntity, IEntityComponent, IEntityComponent>? Replaced;

    public Matcher<TEntity> Matcher { get; }
    public int Count => _members.Count;

    public bool Contains(TEntity entity) => _members.Contains(entity);

    /// <summary>Returns the only member, or null. Throws if there are several.</summary>
    public TEntity? GetSingleEntity()
    {
        if (Count > 1)
            throw new EntityException($"{Matcher} matches {Count} entities instead of one");
        foreach (var entity in this)
            return entity;
        return null;
    }

    /// <summary>Replaces the content of a list with the members.</summary>
    public void GetEntities(List<TEntity> into)
    {
        into.Clear();
        _members.CopyTo(into);
    }

    public EntityWalk<TEntity> GetEnumerator() => _members.Walk(_lists);

    public override string ToString() => $"Group({Matcher})";

    /// <summary>Adds an entity that existed before the group, if it matches.</summary>
    internal void Fill(TEntity entity)
    {
        if (Matcher.Matches(entity))
            _members.Add(entity);
    }

    internal void Handle(TEntity entity, IEntityComponent? previous, IEntityComponent? current)
    {
        // An entity that is being destroyed loses one component after the other. It must not join because it lacks one.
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

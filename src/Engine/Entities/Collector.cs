namespace Keepshore.Engine.Entities;

/// <summary>Records the entities that changed, each once, in the order of their first change. Destroyed entities stay until they are taken.</summary>
public sealed class Collector<TEntity> where TEntity : Entity
{
    private readonly List<(Group<TEntity> Group, Change Change)> _watched = [];
    private readonly List<TEntity> _collected = [];
    private readonly Action<TEntity, IEntityComponent?> _onChanged;
    private readonly Action<TEntity, IEntityComponent, IEntityComponent> _onReplaced;
    private bool _isActive;

    internal Collector()
    {
        _onChanged = (entity, _) => Collect(entity);
        _onReplaced = (entity, _, _) => Collect(entity);
    }

    public int Count => _collected.Count;

    public void Activate()
    {
        if (_isActive)
            return;
        _isActive = true;
        foreach (var (group, change) in _watched)
        {
            if (change == Change.Removed)
            {
                group.Removed += _onChanged;
                continue;
            }
            group.Added += _onChanged;
            group.Replaced += _onReplaced;
        }
    }

    /// <summary>Stops recording and clears the collected entities.</summary>
    public void Deactivate()
    {
        _isActive = false;
        foreach (var (group, _) in _watched)
        {
            group.Removed -= _onChanged;
            group.Added -= _onChanged;
            group.Replaced -= _onReplaced;
        }
        Clear();
    }

    public void Clear()
    {
        foreach (var entity in _collected)
            entity.Release(this);
        _collected.Clear();
    }

    internal void Watch(Group<TEntity> group, Change change) => _watched.Add((group, change));

    /// <summary>Moves all entities to a list, whose owner then retains them.</summary>
    internal void MoveTo(List<TEntity> list, object owner)
    {
        foreach (var entity in _collected)
        {
            entity.Retain(owner);
            list.Add(entity);
        }
        Clear();
    }

    private void Collect(TEntity entity)
    {
        if (entity.IsRetainedBy(this))
            return;
        entity.Retain(this);
        _collected.Add(entity);
    }
}

/// <summary>One kind of change that a collector records.</summary>
public readonly record struct Trigger<TEntity>(Matcher<TEntity> Matcher, Change Change) where TEntity : Entity;

/// <summary>The change that triggers a collector. Replacing a component, even by an equal one, counts as adding it.</summary>
public enum Change { Added, Removed }

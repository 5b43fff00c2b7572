namespace Keepshore.Engine.Entities;

/// <summary>Gathers the entities that changed, each once, in the order of their first change. Entities that are gone stay until taken.</summary>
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

    /// <summary>Gathers no more and forgets what it has.</summary>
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

    /// <summary>Hands over all entities, retained for their new owner.</summary>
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

/// <summary>One kind of change that a collector gathers.</summary>
public readonly record struct Trigger<TEntity>(Matcher<TEntity> Matcher, Change Change) where TEntity : Entity;

/// <summary>What a collector waits for. A replaced component counts as added, equal or not.</summary>
public enum Change { Added, Removed }

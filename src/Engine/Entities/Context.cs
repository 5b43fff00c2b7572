namespace Keepshore.Engine.Entities;

/// <summary>One world of entities with its groups, indices and spare instances.</summary>
public abstract class Context<TEntity>(ContextInfo info, Func<TEntity> make) : IContext where TEntity : Entity
{
    private readonly EntitySet<TEntity> _entities = new();
    private readonly Stack<TEntity> _spareEntities = new();
    private readonly Stack<IEntityComponent>?[] _spareComponents = new Stack<IEntityComponent>?[info.ComponentNames.Count];
    private readonly Dictionary<Matcher<TEntity>, Group<TEntity>> _groups = [];
    private readonly List<Group<TEntity>>?[] _groupsByIndex = new List<Group<TEntity>>?[info.ComponentNames.Count];
    private readonly Dictionary<int, IEntityIndex> _indices = [];
    private readonly ListPool<TEntity> _lists = new();
    private int _creationIndex;

    /// <summary>Raised for a new entity that has no components yet.</summary>
    public event Action<TEntity>? EntityCreated;

    public ContextInfo Info => info;

    /// <summary>How many entities there are.</summary>
    public int Count => _entities.Count;

    public TEntity CreateEntity()
    {
        var entity = _spareEntities.Count > 0 ? _spareEntities.Pop() : make();
        entity.Begin(this, _creationIndex++);
        _entities.Add(entity);
        EntityCreated?.Invoke(entity);
        return entity;
    }

    /// <summary>A new entity with copies of the chosen components.</summary>
    public TEntity CloneEntity(TEntity entity, bool replaceExisting, params ReadOnlySpan<int> indices)
    {
        var clone = CreateEntity();
        if (!indices.IsEmpty)
            entity.CopyTo(clone, replaceExisting, indices);
        return clone;
    }

    /// <summary>All entities that match; the group stays up to date and is the same for equal matchers.</summary>
    public Group<TEntity> GetGroup(Matcher<TEntity> matcher)
    {
        if (_groups.TryGetValue(matcher, out var known))
            return known;
        var group = new Group<TEntity>(matcher, _lists);
        foreach (var entity in this)
            group.Fill(entity);
        _groups.Add(matcher, group);
        for (int i = 0; i < _groupsByIndex.Length; i++)
        {
            if (matcher.Watched.Has(i))
                (_groupsByIndex[i] ??= []).Add(group);
        }
        return group;
    }

    /// <summary>Gathers from now on the entities that change in one of these ways.</summary>
    public Collector<TEntity> Collect(params ReadOnlySpan<Trigger<TEntity>> triggers)
    {
        var collector = new Collector<TEntity>();
        foreach (var trigger in triggers)
            collector.Watch(GetGroup(trigger.Matcher), trigger.Change);
        collector.Activate();
        return collector;
    }

    public EntityWalk<TEntity> GetEnumerator() => _entities.Walk(_lists);

    public void AddIndex(int number, IEntityIndex index) => _indices.Add(number, index);

    public TIndex GetIndex<TIndex>(int number) where TIndex : IEntityIndex
        => _indices.TryGetValue(number, out var index) ? (TIndex)index : throw new EntityException($"{info.Name} has no entity index {number}");

    public void Reset()
    {
        foreach (var entity in this)
            entity.Destroy();
        // Objects of the time before are not used again, so that no old creation index fits them.
        _spareEntities.Clear();
        _creationIndex = 0;
    }

    public override string ToString() => info.Name;

    void IContext.Announce(Entity entity, int index, IEntityComponent? previous, IEntityComponent? current)
    {
        if (_groupsByIndex[index] is not { } groups)
            return;
        // Listeners may ask for new groups, which know the entity already; they stand behind the ones counted here.
        int count = groups.Count;
        for (int i = 0; i < count; i++)
            groups[i].Handle((TEntity)entity, previous, current);
    }

    IEntityComponent? IContext.TakeSpare(int index) => _spareComponents[index] is { Count: > 0 } spares ? spares.Pop() : null;

    void IContext.GiveSpare(int index, IEntityComponent component) => (_spareComponents[index] ??= new()).Push(component);

    void IContext.Forget(Entity entity) => _entities.Remove((TEntity)entity);

    void IContext.Reuse(Entity entity) => _spareEntities.Push((TEntity)entity);
}

/// <summary>The name of a context and its components, by index.</summary>
public sealed record ContextInfo(string Name, IReadOnlyList<string> ComponentNames, IReadOnlyList<Type> ComponentTypes);

/// <summary>A context, whatever its entities are.</summary>
public interface IContext
{
    ContextInfo Info { get; }

    /// <summary>Destroys all entities and counts creations from 0 again.</summary>
    void Reset();

    /// <summary>Tells groups of a component that came, went or took another one's place.</summary>
    internal void Announce(Entity entity, int index, IEntityComponent? previous, IEntityComponent? current);

    internal IEntityComponent? TakeSpare(int index);

    internal void GiveSpare(int index, IEntityComponent component);

    /// <summary>The entity is gone.</summary>
    internal void Forget(Entity entity);

    /// <summary>Nobody retains the object any more.</summary>
    internal void Reuse(Entity entity);
}

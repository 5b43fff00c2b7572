namespace Keepshore.Engine.Entities;

/// <summary>A set of entities with its groups, indices and reusable instances.</summary>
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

    /// <summary>Raised for a new entity, before it has any components.</summary>
    public event Action<TEntity>? EntityCreated;

    public ContextInfo Info => info;
    public int Count => _entities.Count;

    public TEntity CreateEntity()
    {
        var entity = _spareEntities.Count > 0 ? _spareEntities.Pop() : make();
        entity.Begin(this, _creationIndex++);
        _entities.Add(entity);
        EntityCreated?.Invoke(entity);
        return entity;
    }

    /// <summary>Creates an entity with copies of the given components.</summary>
    /// <param name="replaceExisting">Whether to overwrite components that a handler of <see cref="EntityCreated"/> has already added.</param>
    public TEntity CloneEntity(TEntity entity, bool replaceExisting, params ReadOnlySpan<int> indices)
    {
        var clone = CreateEntity();
        if (!indices.IsEmpty)
            entity.CopyTo(clone, replaceExisting, indices);
        return clone;
    }

    /// <summary>Returns the group of all matching entities. It stays up to date and is shared by equal matchers.</summary>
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

    /// <summary>Creates a collector that records the entities that change in one of these ways.</summary>
    public Collector<TEntity> Collect(params ReadOnlySpan<Trigger<TEntity>> triggers)
    {
        var collector = new Collector<TEntity>();
        foreach (var trigger in triggers)
            collector.Watch(GetGroup(trigger.Matcher), trigger.Change);
        collector.Activate();
        return collector;
    }

    public EntityWalk<TEntity> GetEnumerator() => _entities.Walk(_lists);

    public void AddIndex(int id, IEntityIndex index) => _indices.Add(id, index);

    public TIndex GetIndex<TIndex>(int id) where TIndex : IEntityIndex
        => _indices.TryGetValue(id, out var index) ? (TIndex)index : throw new EntityException($"{info.Name} has no entity index {id}");

    public void Reset()
    {
        foreach (var entity in this)
            entity.Destroy();
        // The creation indices begin again, so a reused object could pass for an older entity.
        _spareEntities.Clear();
        _creationIndex = 0;
    }

    public override string ToString() => info.Name;

    void IContext.Announce(Entity entity, int index, IEntityComponent? previous, IEntityComponent? current)
    {
        if (_groupsByIndex[index] is not { } groups)
            return;
        // Listeners may request new groups. Those know of the change already and follow after the ones counted here.
        int count = groups.Count;
        for (int i = 0; i < count; i++)
            groups[i].Handle((TEntity)entity, previous, current);
    }

    IEntityComponent? IContext.TakeSpare(int index) => _spareComponents[index] is { Count: > 0 } spares ? spares.Pop() : null;

    void IContext.GiveSpare(int index, IEntityComponent component) => (_spareComponents[index] ??= new()).Push(component);

    void IContext.Forget(Entity entity) => _entities.Remove((TEntity)entity);

    void IContext.Reuse(Entity entity) => _spareEntities.Push((TEntity)entity);
}

/// <summary>The name of a context, and the names and types of its components by index.</summary>
public sealed record ContextInfo(string Name, IReadOnlyList<string> ComponentNames, IReadOnlyList<Type> ComponentTypes);

/// <summary>A context with any type of entity.</summary>
public interface IContext
{
    ContextInfo Info { get; }

    /// <summary>Destroys all entities and restarts the creation index at 0.</summary>
    void Reset();

    /// <summary>Tells the groups that a component was added (without a previous one), removed (without a current one) or replaced.</summary>
    internal void Announce(Entity entity, int index, IEntityComponent? previous, IEntityComponent? current);

    internal IEntityComponent? TakeSpare(int index);

    internal void GiveSpare(int index, IEntityComponent component);

    /// <summary>Removes a destroyed entity.</summary>
    internal void Forget(Entity entity);

    /// <summary>Keeps the object for a new entity, since nothing retains it any more.</summary>
    internal void Reuse(Entity entity);
}

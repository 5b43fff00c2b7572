using System.Diagnostics.CodeAnalysis;
using Keepshore.Engine.Entities.Events;

namespace Keepshore.Engine.Entities;

/// <summary>
/// A set of components in a context. The object is reused for another entity once nothing retains it;
/// <see cref="CreationIndex"/> tells the entities apart.
/// </summary>
public abstract class Entity
{
    private readonly List<object> _owners = [];
    private IEntityComponent?[] _slots = [];
    private ComponentBits _lent;
    private bool _isEnding;
    private IContext? _context;

    /// <summary>Raised while the entity still has all its components.</summary>
    public event Action<Entity>? Destroying;

    /// <summary>Raised when the entity is disabled and has no components left.</summary>
    public event Action<Entity>? Destroyed;

    /// <summary>Raised for a component that was removed or replaced by another instance.</summary>
    public event Action<Entity, IEntityComponent>? ComponentRemoved;

    public int CreationIndex { get; private set; }

    /// <summary>False once the entity is destroyed.</summary>
    public bool IsEnabled { get; private set; }

    public int RetainCount => _owners.Count;

    /// <summary>The indices of its components.</summary>
    internal ComponentBits Components { get; private set; }

    internal IContext Context => _context ?? throw new EntityException($"{GetType().Name} was not created by a context");

    /// <summary>Whether the object still is the entity with this creation index and is not destroyed.</summary>
    public bool Lives(int creationIndex) => IsEnabled && CreationIndex == creationIndex;

    public bool Has(int index) => Components.Has(index);

    public IEntityComponent Get(int index)
        => Has(index) ? _slots[index]! : throw new EntityException($"{this} has no component '{NameOf(index)}'");

    public T Get<T>(int index) where T : class, IEntityComponent => (T)Get(index);

    /// <summary>Returns a reused instance with old values, or a new one. The caller has to write every field before adding it.</summary>
    public T Create<T>(int index) where T : class, IEntityComponent, new() => Context.TakeSpare(index) as T ?? new T();

    /// <param name="isLent">Whether the instance belongs to another owner, so that it is never reused.</param>
    public void Add(int index, IEntityComponent component, bool isLent = false)
    {
        RequireEnabled("add", index);
        if (Has(index))
            throw new EntityException($"{this} already has a component '{NameOf(index)}'");
        Put(index, component, isLent);
        Components |= ComponentBits.Of(index);
        Context.Announce(this, index, null, component);
    }

    /// <summary>Replaces a component, or adds it if there is none. Passing the same instance only announces a change.</summary>
    public void Replace(int index, IEntityComponent component, bool isLent = false)
    {
        if (!Has(index))
        {
            Add(index, component, isLent);
            return;
        }
        var previous = _slots[index]!;
        if (ReferenceEquals(previous, component))
        {
            Context.Announce(this, index, component, component);
            return;
        }
        bool wasLent = IsLent(index);
        Put(index, component, isLent);
        Context.Announce(this, index, previous, component);
        ReleaseComponent(index, previous, wasLent);
    }

    public void Remove(int index)
    {
        RequireEnabled("remove", index);
        if (!Has(index))
            throw new EntityException($"{this} has no component '{NameOf(index)}' to remove");
        Clear(index);
    }

    /// <summary>Adds or removes a component without fields, unless the entity already is in that state.</summary>
    public void SetFlag(int index, bool value, IEntityComponent flag)
    {
        if (value == Has(index))
            return;
        if (value)
            Add(index, flag, isLent: true);
        else
            Remove(index);
    }

    /// <summary>
    /// Copies a component into this entity, with lists of its own, and replaces one that is there. Listeners and components of other contexts are
    /// ignored.
    /// </summary>
    public abstract void CopyComponentTo(IEntityComponent? component);

    /// <summary>Destroys the entity; does nothing if that has happened or is in progress.</summary>
    public void Destroy()
    {
        if (!IsEnabled || _isEnding)
            return;
        _isEnding = true;
        try
        {
            Destroying?.Invoke(this);
        }
        finally
        {
            IsEnabled = false;
            for (int i = 0; !Components.IsEmpty; i++)
            {
                if (Has(i))
                    Clear(i);
            }
            Context.Forget(this);
            var destroyed = Destroyed;
            Destroying = null;
            Destroyed = null;
            ComponentRemoved = null;
            destroyed?.Invoke(this);
            Release(Context);
        }
    }

    /// <summary>Prevents the object from being reused until the owner releases it. An owner can retain it only once.</summary>
    public void Retain(object owner)
    {
        if (IsRetainedBy(owner))
            throw new EntityException($"{this} is already retained by {owner}");
        _owners.Add(owner);
    }

    public void Release(object owner)
    {
        int at = IndexOf(owner);
        if (at < 0)
            throw new EntityException($"{this} is not retained by {owner}");
        _owners.RemoveAt(at);
        if (_owners.Count == 0)
            Context.Reuse(this);
    }

    public override string ToString()
    {
        var parts = new List<string>();
        for (int i = 0; i < _slots.Length; i++)
        {
            if (Has(i))
                parts.Add(_slots[i]!.ToString() is { } text && text != _slots[i]!.GetType().ToString() ? text : NameOf(i));
        }
        return $"Entity_{CreationIndex}({string.Join(", ", parts)})";
    }

    /// <summary>Adds a callback to the listener component, which is created if needed.</summary>
    protected IDisposable Subscribe<TListener, TDelegate>(int listenerIndex, TDelegate callback)
        where TListener : ListenerComponent<TDelegate>, new() where TDelegate : Delegate
    {
        var listener = Has(listenerIndex) ? Get<TListener>(listenerIndex) : Create<TListener>(listenerIndex);
        listener.Add(callback);
        Replace(listenerIndex, listener);
        return new Subscription<TDelegate>(this, listenerIndex, callback);
    }

    /// <summary>Removes a callback, and with the last one the listener. Does nothing if the entity is gone, even if its object is another entity now.</summary>
    protected internal void Unsubscribe<TDelegate>(int listenerIndex, int creationIndex, TDelegate callback) where TDelegate : Delegate
    {
        if (!Lives(creationIndex) || !Has(listenerIndex))
            return;
        var listener = Get<ListenerComponent<TDelegate>>(listenerIndex);
        listener.Remove(callback);
        if (listener.IsEmpty)
            Remove(listenerIndex);
        else
            Replace(listenerIndex, listener);
    }

    internal bool IsRetainedBy(object owner) => IndexOf(owner) >= 0;

    [MemberNotNull(nameof(_context))]
    internal void Begin(IContext context, int creationIndex)
    {
        if (_slots.Length == 0)
            _slots = new IEntityComponent?[context.Info.ComponentNames.Count];
        _context = context;
        _isEnding = false;
        CreationIndex = creationIndex;
        IsEnabled = true;
        Retain(context);
    }

    private bool IsLent(int index) => _lent.Has(index);

    private string NameOf(int index) => Context.Info.ComponentNames[index];

    private void RequireEnabled(string action, int index)
    {
        if (!IsEnabled)
            throw new EntityException($"Cannot {action} component '{NameOf(index)}': {this} is destroyed");
    }

    private void Put(int index, IEntityComponent component, bool isLent)
    {
        var bit = ComponentBits.Of(index);
        _slots[index] = component;
        _lent = isLent ? _lent | bit : _lent & ~bit;
    }

    private void Clear(int index)
    {
        var component = _slots[index]!;
        _slots[index] = null;
        Components &= ~ComponentBits.Of(index);
        bool wasLent = IsLent(index);
        Context.Announce(this, index, component, null);
        ReleaseComponent(index, component, wasLent);
    }

    private void ReleaseComponent(int index, IEntityComponent component, bool wasLent)
    {
        (component as IDisposable)?.Dispose();
        ComponentRemoved?.Invoke(this, component);
        if (!wasLent)
            Context.GiveSpare(index, component);
    }

    private int IndexOf(object owner)
    {
        for (int i = 0; i < _owners.Count; i++)
        {
            if (ReferenceEquals(_owners[i], owner))
                return i;
        }
        return -1;
    }
}

/// <summary>A part of an entity's state. Attributes on the class name its contexts.</summary>
public interface IEntityComponent;

/// <summary>An entity or a context was used in an invalid way.</summary>
public sealed class EntityException(string message) : InvalidOperationException(message);

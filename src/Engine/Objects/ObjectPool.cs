using System.Numerics;

namespace Keepshore.Engine.Objects;

/// <summary>Keeps unused objects, inactive and without a parent, and makes a new one when none is left.</summary>
public sealed class ObjectPool<T> where T : class, ISceneItem
{
    private readonly Func<T> _allocNew;
    private readonly Action<T> _release;
    private readonly int _maxSize;
    private readonly Stack<T> _pool;

    /// <param name="allocNew">Makes an object in the scene, without a parent.</param>
    /// <param name="capacity">Number of objects to make immediately.</param>
    /// <param name="maxSize">Maximum number of unused objects. Any more are destroyed when they come back.</param>
    public ObjectPool(Func<T> allocNew, int capacity, int maxSize = int.MaxValue)
    {
        if (maxSize <= 0)
            throw new ArgumentException("Max Size must be greater than 0");
        (_allocNew, _release, _maxSize) = (allocNew, Release, maxSize);
        _pool = new Stack<T>(capacity);
        while (_pool.Count < Math.Min(capacity, maxSize))
        {
            var item = Create();
            item.Object.IsActive = false;
            _pool.Push(item);
        }
    }

    /// <summary>Number of unused objects.</summary>
    public int Count => _pool.Count;

    public T Spawn()
    {
        // Other code may have destroyed an unused object.
        while (_pool.TryPop(out var idle))
        {
            if (idle.Object.IsGone)
                continue;
            idle.Object.IsActive = true;
            return idle;
        }
        return Create();
    }

    public void Release(T item)
    {
        if (item.Object.IsGone)
            return;
        (item as IPoolable<T>)?.Reset();
        if (_pool.Count >= _maxSize)
        {
            item.Object.Destroy();
            return;
        }
        item.Object.IsActive = false;
        item.Object.SetParent(null);
        // The last user may have turned or scaled it.
        item.Object.Transform.LocalRotation = Quaternion.Identity;
        item.Object.Transform.LocalScale = Vector3.One;
        _pool.Push(item);
    }

    private T Create()
    {
        var item = _allocNew();
        (item as IPoolable<T>)?.SetRelease(_release);
        return item;
    }
}

/// <summary>A pooled object that knows how to return to its pool.</summary>
public interface IPoolable<out T>
{
    /// <summary>Sets the callback that returns the object to its pool. Called once.</summary>
    void SetRelease(Action<T> release);

    /// <summary>Called when the object returns to its pool.</summary>
    void Reset();
}

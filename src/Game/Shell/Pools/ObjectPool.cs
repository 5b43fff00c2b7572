using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Shell.Pools;

/// <summary>Keeps objects of a scene asleep at its top until they are wanted. It never refuses: when none is left it makes one.</summary>
public sealed class ObjectPool<T> where T : class, ISceneItem
{
    private readonly Func<T> _allocNew;
    private readonly Action<T> _release;
    private readonly int _maxSize;
    private readonly Stack<T> _pool;

    /// <param name="allocNew">Makes one more at the top of the scene.</param>
    /// <param name="capacity">Made at once.</param>
    /// <param name="maxSize">Those that come back beyond it are destroyed.</param>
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

    /// <summary>How many are asleep.</summary>
    public int Count => _pool.Count;

    public T Spawn()
    {
        // Whoever bore a sleeper may have taken it along when he went.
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
        // Whoever bore it may have been turned, or of another size.
        (item.Object.Transform.LocalRotation, item.Object.Transform.LocalScale) = (Quaternion.Identity, Vector3.One);
        _pool.Push(item);
    }

    private T Create()
    {
        var item = _allocNew();
        (item as IPoolable<T>)?.SetRelease(_release);
        return item;
    }
}

/// <summary>A pooled thing that wants to know when it is done and how to go back by itself.</summary>
public interface IPoolable<out T>
{
    /// <summary>Gets once what takes it back.</summary>
    void SetRelease(Action<T> release);

    /// <summary>It goes back now.</summary>
    void Reset();
}

/// <summary>Copies of a template that each level keeps ready.</summary>
public sealed record PoolItem(ITemplate PoolItemSceneObject, int Count)
{
    /// <summary>Where the assets keep them.</summary>
    public const string Folder = "Game/PoolItems";
}

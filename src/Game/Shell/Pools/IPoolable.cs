namespace Keepshore.Game.Shell.Pools;

/// <summary>A pooled thing that wants to know when it is done and how to go back by itself.</summary>
public interface IPoolable<out T>
{
    /// <summary>Gets once what takes it back.</summary>
    void SetRelease(Action<T> release);

    /// <summary>It goes back now.</summary>
    void Reset();
}

using R3;

namespace Keepshore.Engine.Objects;

/// <summary>Ends everything that is tied to it when it ends. Subscriptions, tweens and delays then don't call back; flights do.</summary>
public sealed class Lifetime : IDisposable
{
    /// <summary>The lifetime of objects that are already gone.</summary>
    internal static readonly Lifetime Over = new() { IsOver = true };

    private readonly List<IDisposable> _tied = [];

    public bool IsOver { get; private set; }

    /// <summary>Changes whenever the tied items end. A <see cref="Tie"/> compares it instead of being disposed.</summary>
    internal int Generation { get; private set; }

    /// <summary>Ties an item to this lifetime. If that is over, the item ends at once.</summary>
    public void Add(IDisposable tied)
    {
        if (IsOver)
            tied.Dispose();
        else
            _tied.Add(tied);
    }

    /// <summary>Ends everything tied so far; the lifetime itself continues.</summary>
    public void Clear()
    {
        Generation++;
        // The newest ends first, since it may depend on older ones. Disposing one may remove or add others.
        while (_tied.Count > 0)
        {
            var tied = _tied[^1];
            _tied.RemoveAt(_tied.Count - 1);
            try
            {
                tied.Dispose();
            }
            catch (Exception e)
            {
                // Most tied items are subscriptions, so the exception handler of their streams reports this too.
                ObservableSystem.GetUnhandledExceptionHandler()(e);
            }
        }
        // Ends each tie that was made while the items were disposed.
        Generation++;
    }

    /// <summary>Unties an item that has ended by itself.</summary>
    public void Remove(IDisposable tied) => _tied.Remove(tied);

    public void Dispose()
    {
        IsOver = true;
        Clear();
    }
}

/// <summary>Ties items to lifetimes.</summary>
public static class LifetimeExtensions
{
    public static T TiedTo<T>(this T tied, Lifetime lifetime) where T : IDisposable
    {
        lifetime.Add(tied);
        return tied;
    }

    public static T TiedTo<T>(this T tied, ISceneItem item) where T : IDisposable => tied.TiedTo(item.Object.Lifetime);
}

/// <summary>A tie that its holder checks in every step, so that short-lived items are never registered in the lifetime.</summary>
internal readonly struct Tie(Lifetime lifetime)
{
    private readonly int _generation = lifetime.Generation;

    public bool IsOver => lifetime is not null && (lifetime.IsOver || lifetime.Generation != _generation);
}

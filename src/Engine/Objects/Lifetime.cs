using R3;

namespace Keepshore.Engine.Objects;

/// <summary>What is tied to a lifetime ends with it, silently: subscriptions, tweens, delays.</summary>
public sealed class Lifetime : IDisposable
{
    /// <summary>For whatever asks an object that is already gone.</summary>
    internal static readonly Lifetime Over = new() { IsOver = true };

    private readonly List<IDisposable> _tied = [];

    public bool IsOver { get; private set; }

    /// <summary>Grows whenever what is tied ends, for those who look instead of being told.</summary>
    internal int Round { get; private set; }

    /// <summary>What is added to a lifetime that is over ends at once.</summary>
    public void Add(IDisposable tied)
    {
        if (IsOver)
            tied.Dispose();
        else
            _tied.Add(tied);
    }

    /// <summary>Ends what is tied so far; the lifetime goes on.</summary>
    public void Clear()
    {
        Round++;
        // The newest goes first, since it may lean on older ones; disposing one may remove or add others.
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
                // Mostly streams are tied, so their handler hears of it.
                ObservableSystem.GetUnhandledExceptionHandler()(e);
            }
        }
        // What began while the others ended has ended with them.
        Round++;
    }

    /// <summary>Lets go of something that ended by itself.</summary>
    public void Remove(IDisposable tied) => _tied.Remove(tied);

    public void Dispose()
    {
        IsOver = true;
        Clear();
    }
}

/// <summary>Ties what must not outlast something to it.</summary>
public static class LifetimeExtensions
{
    public static T TiedTo<T>(this T tied, Lifetime lifetime) where T : IDisposable
    {
        lifetime.Add(tied);
        return tied;
    }

    public static T TiedTo<T>(this T tied, ISceneItem item) where T : IDisposable => tied.TiedTo(item.Object.Lifetime);
}

/// <summary>A bond to a lifetime that is looked at in every step, so that what is short leaves nothing behind in it.</summary>
internal readonly struct Tie(Lifetime lifetime)
{
    private readonly int _round = lifetime.Round;

    public bool IsOver => lifetime is not null && (lifetime.IsOver || lifetime.Round != _round);
}

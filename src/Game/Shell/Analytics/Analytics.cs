namespace Keepshore.Game.Shell.Analytics;

/// <summary>Tells all who count, from places that have no services. The composition sets them and clears them.</summary>
public sealed class Analytics : IDisposable
{
    private static IReadOnlyList<IAnalyticWrapper> _wrappers = [];

    public Analytics(IReadOnlyList<IAnalyticWrapper> wrappers) => _wrappers = wrappers;

    public static void Event(string key, IReadOnlyDictionary<string, object>? parameters = null)
    {
        foreach (var wrapper in _wrappers)
            wrapper.Event(key, parameters);
    }

    public void Dispose() => _wrappers = [];
}

/// <summary>Somebody who counts what happens in the game.</summary>
public interface IAnalyticWrapper
{
    void Event(string key, IReadOnlyDictionary<string, object>? parameters);
}

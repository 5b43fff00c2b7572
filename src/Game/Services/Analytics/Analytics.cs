namespace Keepshore.Game.Services.Analytics;

/// <summary>Passes events to all wrappers, for code without access to services. The composition sets and clears the wrappers.</summary>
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

/// <summary>Receives the events of the game.</summary>
public interface IAnalyticWrapper
{
    void Event(string key, IReadOnlyDictionary<string, object>? parameters);
}

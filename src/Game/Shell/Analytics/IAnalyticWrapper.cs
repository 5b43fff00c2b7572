namespace Keepshore.Game.Shell.Analytics;

/// <summary>Somebody who counts what happens in the game.</summary>
public interface IAnalyticWrapper
{
    void Event(string key, IReadOnlyDictionary<string, object>? parameters);
}

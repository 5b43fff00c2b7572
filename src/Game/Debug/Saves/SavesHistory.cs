using Keepshore.Engine.Storage;
using Newtonsoft.Json;

namespace Keepshore.Game.Debug.Saves;

/// <summary>Remembers the copies that were loaded last on this computer.</summary>
public sealed class SavesHistory(Preferences preferences, Clock clock)
{
    private const string Key = "Debug.Saves.History";
    private const int Size = 5;

    private HistoryHolder? _history;

    private List<SaveInfoHistory> Values => (_history ??= Read()).values;

    /// <summary>Returns when a copy was loaded, in milliseconds since 1970; 0 when it isn't in the list.</summary>
    public long TimeOf(string name) => Values.Find(value => value.text == name)?.millisecondsTime ?? 0;

    /// <summary>Records that a copy is loaded now.</summary>
    public void Push(string name)
    {
        Values.RemoveAll(value => value.text == name);
        Values.Add(new SaveInfoHistory { text = name, millisecondsTime = new DateTimeOffset(clock.UtcNow).ToUnixTimeMilliseconds() });
        Values.RemoveRange(0, Math.Max(0, Values.Count - Size));
        preferences.Set(Key, JsonConvert.SerializeObject(_history));
        preferences.BeginSave();
    }

    private HistoryHolder Read()
    {
        try
        {
            return JsonConvert.DeserializeObject<HistoryHolder>(preferences.GetString(Key)) ?? new();
        }
        catch (JsonException)
        {
            return new();
        }
    }

    private sealed class HistoryHolder
    {
        /// <summary>Sorted from oldest to newest.</summary>
        public List<SaveInfoHistory> values = [];
    }

    private sealed class SaveInfoHistory
    {
        /// <summary>Name of the copy.</summary>
        public string text = "";
        public long millisecondsTime;
    }
}

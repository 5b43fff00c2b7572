using System.Globalization;
using System.Text;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Newtonsoft.Json;

namespace Keepshore.Engine.Storage;

/// <summary>
/// Settings of this device: integers, floats and strings by key. They are written on request, and at the latest when the window
/// loses the focus or closes.
/// </summary>
public sealed class Preferences : IPendingWrites
{
    public const string FileName = "preferences.json";

    private readonly IFileStore _files;
    private readonly DiskJob _job;
    private readonly Log _log;
    private readonly SortedDictionary<string, string> _values = new(StringComparer.Ordinal);
    private bool _isChanged;

    public Preferences(IFileStore files, Log log)
    {
        (_files, _job, _log) = (files, new DiskJob(files), log);
        try
        {
            if (files.Exists(FileName))
                JsonConvert.PopulateObject(Encoding.UTF8.GetString(files.Read(FileName)), _values);
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            // A start with default settings is better than none.
            log.Warning($"[Preferences] The settings could not be read: {e.Message}");
            IsDamaged = true;
            files.PutAside(FileName);
        }
    }

    /// <summary>Reads one setting from a folder that another run of the program uses, without changing anything there. Returns null if it is missing.</summary>
    public static string? Peek(IFileStore files, string key)
    {
        try
        {
            if (!files.Exists(FileName))
                return null;
            string text = Encoding.UTF8.GetString(files.Read(FileName));
            return JsonConvert.DeserializeObject<Dictionary<string, string>>(text)?.GetValueOrDefault(key);
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>Whether the file could not be read to its end. Then it was put aside, and the settings that are missing have their default values.</summary>
    public bool IsDamaged { get; }

    public bool Has(string key) => _values.ContainsKey(key);

    public int GetInt(string key, int fallback = 0)
        => int.TryParse(_values.GetValueOrDefault(key), CultureInfo.InvariantCulture, out int value) ? value : fallback;

    public float GetFloat(string key, float fallback = 0)
        => float.TryParse(_values.GetValueOrDefault(key), CultureInfo.InvariantCulture, out float value) ? value : fallback;

    public string GetString(string key, string fallback = "") => _values.GetValueOrDefault(key) ?? fallback;

    public void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public void Set(string key, float value) => Set(key, value.ToString("R", CultureInfo.InvariantCulture));

    public void Set(string key, string value)
    {
        if (_values.GetValueOrDefault(key) == value)
            return;
        _isChanged = true;
        _values[key] = value;
    }

    /// <summary>Writes changed settings and waits for the disk.</summary>
    public void Save()
    {
        EndSave();
        BeginSave();
        EndSave();
    }

    /// <summary>Starts to write changed settings in the background. If the disk refuses, the next save writes them.</summary>
    public void BeginSave()
    {
        if (!_job.IsBusy)
            EndSave();
        if (!_isChanged)
            return;
        _isChanged = false;
        byte[] bytes = Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(_values, Formatting.Indented));
        _job.Begin(() => _files.Replace(FileName, bytes));
    }

    public void WritePending() => Save();

    private void EndSave()
    {
        try
        {
            _job.End();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _isChanged = true;
            _log.Warning($"[Preferences] The settings could not be written: {e.Message}");
        }
    }
}

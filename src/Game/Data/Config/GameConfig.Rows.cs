using System.Reflection;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Data.Config;

/// <remarks>Reads tables that are not plain lists: settings, and entries that span several rows.</remarks>
public sealed partial class GameConfig
{
    /// <summary>Maximum number of rows of one entry.</summary>
    public const int MAX_PARSE_COUNT = 100;

    /// <summary>
    /// Writes each row to the field named by its key. Rows may come from the remote configuration, so only public fields of simple types
    /// can be set. A value below the field's minimum is left out.
    /// </summary>
    /// <param name="column">Name of the column with the values.</param>
    public void ConfigSchemeApplyData<T>(T target, IEnumerable<ConfigScheme> rows, string column = nameof(ConfigScheme.Value)) where T : class
    {
        var fields = SettingsOf(target.GetType());
        foreach (var row in rows)
        {
            if (!fields.TryGetValue(row.Key, out var field))
            {
                Log.Warning($"ConfigSchemeApplyData ApplyData error : not found field {row.Key}; target : {target.GetType().Name}"
                    + Suggestion.For(row.Key, fields.Keys));
            }
            else if (field.IsDefined(typeof(MinAttribute)) && ReasonAgainst(field, row.Value) is { } reason)
            {
                Report(row, column, $"{reason}. It stays {field.GetValue(target)}");
            }
            else if (FieldWriter.Write(target, field, row.Value) is { } fault)
            {
                Log.Warning($"{PlaceOf(row, column)}, setting {row.Key}: {fault}");
            }
        }
    }

    /// <summary>Writes single settings over those of the table.</summary>
    public void Apply(IEnumerable<(string Name, string Value)> settings)
        => ConfigSchemeApplyData(this, settings.Select(static setting => new ConfigScheme { Key = setting.Name, Value = setting.Value }));

    /// <summary>Returns the fields of a class that rows can set, by their keys.</summary>
    public static Dictionary<string, FieldInfo> SettingsOf(Type type)
        => FieldWriter.FieldsOf(type).Where(static field => Utilities.CanParse(field.FieldType)).ToDictionary(KeyOf);

    /// <summary>Returns why a setting of the game can't have this value, or null if it can.</summary>
    public static string? ReasonAgainst(string name, string value)
    {
        var settings = SettingsOf(typeof(GameConfig));
        return settings.TryGetValue(name, out var setting) ? ReasonAgainst(setting, value)
            : $"There is no setting {name}{Suggestion.For(name, settings.Keys)}";
    }

    /// <inheritdoc cref="ReasonAgainst(string, string)"/>
    public static string? ReasonAgainst(FieldInfo setting, string value)
    {
        if (setting.FieldType == typeof(string))
            return null;
        Utilities.Parse(value, setting.FieldType, out bool isWrong);
        if (isWrong || value.Length == 0)
            return $"'{value}' is no value for {KeyOf(setting)}. {Utilities.Describe(setting.FieldType, value)}";
        int least = setting.GetCustomAttribute<MinAttribute>()?.Value ?? 0;
        return (setting.FieldType == typeof(int) || setting.FieldType == typeof(float)) && Utilities.ParseFloat(value, out _) < least
            ? $"{value} is too small for {KeyOf(setting)}, whose least value is {least}" : null;
    }

    /// <summary>Returns the settings among the rows of a table: those in which both cells are filled.</summary>
    public IEnumerable<ConfigScheme> GetConfigScheme<T>(IEnumerable<T> rows, Func<T, string> key, Func<T, string> value) where T : class
    {
        foreach (var row in rows.Where(row => key(row).Length > 0 && value(row).Length > 0))
        {
            var setting = new ConfigScheme { Key = key(row), Value = value(row) };
            _places.Link(setting, row);
            yield return setting;
        }
    }

    /// <summary>Returns the rows by a key. If several have the same one, the first counts, and the others are named.</summary>
    /// <param name="column">Name of the column with the key.</param>
    public Dictionary<TKey, T> Index<TKey, T>(IEnumerable<T> rows, Func<T, TKey> key, string column) where TKey : notnull where T : class
    {
        var index = new Dictionary<TKey, T>();
        foreach (var row in rows)
        {
            if (!index.TryAdd(key(row), row))
                Report(row, column, $"'{key(row)}' is already in {PlaceOf(index[key(row)])}, which counts");
        }
        return index;
    }

    /// <summary>
    /// Returns the rows of a table in which an entry may span several rows: each row with an id, and those below it without one,
    /// as long as the target column is filled.
    /// </summary>
    public static IEnumerable<T> GetParseItemsScheme<T>(IReadOnlyList<T> rows, Func<T, string> id, Func<T, string> target, int maxCount = MAX_PARSE_COUNT)
    {
        for (int start = 0; start < rows.Count; start++)
        {
            if (id(rows[start]).Length == 0)
                continue;
            int end = Math.Min(rows.Count, start + maxCount);
            for (int i = start; i < end && (i == start || id(rows[i]).Length == 0) && target(rows[i]).Length > 0; i++)
                yield return rows[i];
        }
    }

    /// <summary>
    /// Returns the rows of <see cref="GetParseItemsScheme"/> grouped by id. If an id occurs again further down, its rows go to the group that was started
    /// last.
    /// </summary>
    public static Dictionary<string, List<T>> GetParseGroups<T>(
        IReadOnlyList<T> rows, Func<T, string> id, Func<T, string> target, int maxCount = MAX_PARSE_COUNT)
    {
        var groups = new Dictionary<string, List<T>>();
        List<T> current = [];
        foreach (var row in GetParseItemsScheme(rows, id, target, maxCount))
        {
            if (id(row).Length > 0 && !groups.ContainsKey(id(row)))
                groups[id(row)] = current = [];
            current.Add(row);
        }
        return groups;
    }

    private static string KeyOf(FieldInfo setting) => setting.GetCustomAttribute<SettingKeyAttribute>()?.Key ?? setting.Name;
}

/// <summary>A setting as a row: the key names the field, the value is written to it.</summary>
[Columns(Needed = [nameof(Key), nameof(Value)])]
public sealed class ConfigScheme
{
    public string Key = "";
    public string Value = "";
}

/// <summary>The key of a field in rows, if it differs from the field's name.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SettingKeyAttribute(string key) : Attribute
{
    public string Key => key;
}

/// <summary>Minimum value of a setting: the game ignores a row with less. Without this it is 0, which only the check of the tables and "--set" ask for.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class MinAttribute(int value) : Attribute
{
    public int Value => value;
}

using System.Reflection;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Data.Config;

/// <remarks>Reads the rows of tables that are no plain lists: settings, and things that span several rows.</remarks>
public sealed partial class GameConfig
{
    /// <summary>The most rows that one thing spans.</summary>
    public const int MAX_PARSE_COUNT = 100;

    private readonly FieldWriter _writer;

    /// <summary>
    /// Writes each row into the field of its key. Rows may come from outside, so they reach only public fields
    /// that hold a text, a number, a yes or no, or a named value. Throws before it writes any when one cannot be played with.
    /// </summary>
    public void ConfigSchemeApplyData<T>(T target, IEnumerable<ConfigScheme> rows) where T : class
    {
        var fields = FieldWriter.FieldsOf(target.GetType()).Where(static field => Utilities.CanParse(field.FieldType))
            .ToDictionary(static field => field.GetCustomAttribute<SettingKeyAttribute>()?.Key ?? field.Name);
        var settings = rows.ToList();
        if (settings.Find(row => fields.GetValueOrDefault(row.Key)?.GetCustomAttribute<LeastAttribute>() is { } least && Utilities.ParseFloat(row.Value, out _) < least.Value) is { } wrong)
            throw new FormatException($"{wrong.Key} cannot be {wrong.Value}");
        foreach (var row in settings)
        {
            if (fields.TryGetValue(row.Key, out var field))
                _writer.Write(target, field, row.Value);
            else
                _log.Warning($"ConfigSchemeApplyData ApplyData error : not found field {row.Key}; target : {target.GetType().Name}");
        }
    }

    /// <summary>The settings among the rows of a table: where both cells are filled.</summary>
    public static IEnumerable<ConfigScheme> GetConfigScheme<T>(IEnumerable<T> rows, Func<T, string> key, Func<T, string> value)
        => rows.Where(row => key(row).Length > 0 && value(row).Length > 0).Select(row => new ConfigScheme { Key = key(row), Value = value(row) });

    /// <summary>
    /// The rows of a table in which one thing spans several: the row with its id, and those below it without any,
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

    /// <summary>The same rows, thing by thing. Where an id comes a second time, its rows belong to the thing before it.</summary>
    public static Dictionary<string, List<T>> GetParseGroups<T>(IReadOnlyList<T> rows, Func<T, string> id, Func<T, string> target, int maxCount = MAX_PARSE_COUNT)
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
}

/// <summary>One setting as a row: the key names the field that takes the value.</summary>
public sealed class ConfigScheme
{
    public string Key = "";
    public string Value = "";
}

/// <summary>The key under which rows set a field, where it is not the field's own name.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SettingKeyAttribute(string key) : Attribute
{
    public string Key => key;
}

/// <summary>The least number with which the game can be played.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class LeastAttribute(int value) : Attribute
{
    public int Value => value;
}

using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Keepshore.Game.Data.Config.Sheets;

/// <summary>
/// Fills the lists of a table from their pages. Each column fills the field of that name. Others may hold remarks. If there is a column "id", lines without
/// an id are left out. What is wrong with the form of a page is named in the log, with its place, and left out.
/// </summary>
public sealed class SheetImporter(ITablePages pages, Log log, RowPlaces places)
{
    /// <summary>What the program puts in place of letters that are not UTF-8.</summary>
    internal const char ForeignLetter = '\uFFFD';

    /// <summary>Maximum number of columns that a message names.</summary>
    private const int MaxExamples = 4;

    /// <summary>Reads the rows. The table derives its data from them later, in <see cref="DataContainerBase.ImportDataComplete"/>.</summary>
    /// <exception cref="InvalidDataException">A page is missing or unusable. The game must not start without it, because the player's progress would be lost
    /// from the save.</exception>
    public void Import(DataContainerBase container)
    {
        foreach (var field in FieldWriter.FieldsOf(container.GetType()))
        {
            if (field.GetCustomAttribute<PageNameAttribute>() is { } page)
                Fill(container, field, pages.Read(page.Name) ?? throw new InvalidDataException($"{page.File} is missing"));
        }
    }

    /// <summary>Fills one list from the text of its page.</summary>
    /// <exception cref="InvalidDataException">The text has no rows, or lacks a column without which they are useless.</exception>
    public void Fill(DataContainerBase container, FieldInfo list, string text)
        => list.SetValue(container, ReadRows(list.GetCustomAttribute<PageNameAttribute>()!.File, text, list.FieldType));

    private IList ReadRows(string file, string text, Type listType)
    {
        var rowType = listType.GetGenericArguments()[0];
        var limit = new FaultLimit(log.Warning);
        var sheet = new Sheet(text, (line, fault) => limit.Add(file, $"{file}, line {line}: {fault}"));
        if (sheet.Count == 0)
            throw new InvalidDataException($"{file} is empty");
        var columns = ReadColumns(file, sheet, rowType, out int line, out int idColumn);
        if (line == sheet.Count)
            throw new InvalidDataException($"{file} has no rows below the names of the columns");
        int needed = Array.FindLastIndex(columns, static column => column is not null) + 1;
        bool hasForeignLetters = text.Contains(ForeignLetter);
        var rows = (IList)Activator.CreateInstance(listType)!;
        var numbers = new List<int>(sheet.Count);
        while (++line <= sheet.Count)
        {
            string[] cells = sheet.Read(line);
            if (idColumn >= 0 && (idColumn >= cells.Length || cells[idColumn].Length == 0))
                continue;
            if (columns.Index().All(column => column.Item is null || cells.ElementAtOrDefault(column.Index) == column.Item.Name))
            {
                limit.Add(file, $"{file}, line {line} has the names of the columns again. Remove it");
                continue;
            }
            if (ReasonAgainst(cells, needed, columns.Length) is { } reason)
                limit.Add(file, $"{file}, line {line} {reason}");
            object row = Activator.CreateInstance(rowType)!;
            for (int i = 0; i < Math.Min(cells.Length, columns.Length); i++)
            {
                if (cells[i].Length == 0 || columns[i] is not { } field)
                    continue;
                string? fault = hasForeignLetters && cells[i].Contains(ForeignLetter)
                    ? $"'{cells[i]}' has letters that can't be read. Save the table as UTF-8" : FieldWriter.Write(row, field, cells[i]);
                if (fault is not null)
                    limit.Add($"{file}, column {field.Name}", $"{file}, line {line}, column {field.Name}: {fault}");
            }
            rows.Add(row);
            numbers.Add(line);
        }
        limit.End();
        places.Keep(rowType, rows, $"{file}, line", index => numbers[index]);
        return rows;
    }

    /// <summary>Returns the field of each column, or null for columns that fill none.</summary>
    /// <param name="line">Number of the line with their names.</param>
    /// <param name="idColumn">Index of the column "id", or -1.</param>
    private FieldInfo?[] ReadColumns(string file, Sheet sheet, Type rowType, out int line, out int idColumn)
    {
        var missing = FieldWriter.FieldsOf(rowType).ToDictionary(static field => field.Name);
        var known = rowType.GetCustomAttribute<ColumnsAttribute>() ?? new ColumnsAttribute();
        if (!sheet.TryReadNames(AreNames, out line, out string[]? names))
        {
            throw new InvalidDataException($"{file}, line 1: the names of the columns are missing, such as "
                + string.Join(", ", known.Needed.Concat(missing.Keys).Distinct().Take(MaxExamples)));
        }
        if (line > 1)
            log.Warning($"{file}, line 1: the names of the columns belong here, but stand in line {line}. What is above them is left out");
        idColumn = Array.FindIndex(names, IsId);
        int last = Array.FindLastIndex(names, static name => name.Length > 0);
        var fields = new FieldInfo?[last + 1];
        var unknown = new List<string>();
        for (int i = 0; i <= last; i++)
        {
            if (missing.Remove(names[i], out var field))
                fields[i] = field;
            else if (names[i].Length > 0 && i != idColumn)
                unknown.Add(names[i]);
        }
        foreach (string name in unknown)
        {
            if (Array.Exists(fields, field => field?.Name == name))
                log.Warning($"{file}, line {line}: there are several columns {name}, of which only the first counts");
            else if (Suggestion.For(name, missing.Keys) is { Length: > 0 } similar)
                log.Warning($"{file}, line {line}: there is an unknown column {name}, which is ignored{similar}");
        }
        if (known.Needed.FirstOrDefault(missing.ContainsKey) is { } needed)
        {
            string? wrong = Misspelt(needed);
            throw new InvalidDataException($"{file}, line {line}: the column {needed} is missing{(wrong is null ? "" : $", but there is {wrong}")}");
        }
        foreach (string name in missing.Keys.Except(known.Optional).Where(name => Misspelt(name) is null))
            log.Warning($"{file}, column {name}: the table has no such column");
        return fields;

        // The cells of a row may have the names of columns, too, and many columns may hold remarks.
        bool AreNames(string[] cells)
        {
            int count = cells.Count(cell => missing.ContainsKey(cell) || IsId(cell));
            return count > 0 && (2 * count >= cells.Count(static cell => cell.Length > 0) || known.Needed.All(cells.Contains));
        }

        string? Misspelt(string name) => unknown.Find(other => Suggestion.For(other, [name]).Length > 0);
    }

    private static bool IsId(string name) => name.Equals("id", StringComparison.OrdinalIgnoreCase);

    /// <summary>Returns what is wrong with a line in which a separator is missing or too many, or which is empty, since each line is a row.</summary>
    /// <param name="needed">Number of columns up to the last one that fills a field.</param>
    /// <param name="count">Number of all columns that have a name.</param>
    private static string? ReasonAgainst(string[] cells, int needed, int count) => !cells.AsSpan().ContainsAnyExcept("") ? "is empty. Remove it"
        : cells.Length < needed ? $"has {cells.Length} cells instead of {count}"
        : cells.Length > count && cells.AsSpan(count).ContainsAnyExcept("")
            ? Advice.Of($"has {cells.Length} cells instead of {count}. Unless these are remarks, a comma is too many") : null;
}

/// <summary>Provides the pages of the tables.</summary>
public interface ITablePages
{
    /// <summary>Returns the text of the page, or null if there is none.</summary>
    /// <exception cref="InvalidDataException">The page can't be read.</exception>
    string? Read(string page);
}

/// <summary>Says which columns of a page may be missing, and which must not. The others are named if they are.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ColumnsAttribute : Attribute
{
    /// <summary>Names of the columns without which no row can be used.</summary>
    public string[] Needed { get; init; } = [];

    /// <summary>Names of the columns that the table needs only if somebody wants to fill them.</summary>
    public string[] Optional { get; init; } = [];
}

/// <summary>Parses texts and writes them to fields.</summary>
public static class FieldWriter
{
    public static FieldInfo[] FieldsOf(Type type) => type.GetFields(BindingFlags.Instance | BindingFlags.Public);

    /// <summary>Writes a value; an empty one if the text is invalid. Returns what is wrong with the text, or null.</summary>
    public static string? Write(object target, FieldInfo field, string text)
    {
        object? value = Utilities.Parse(text, field.FieldType, out bool isWrong);
        // The number of a member counts as its name, but there may be none.
        if (value is Enum && char.IsAsciiDigit(text[^1]) && !Enum.IsDefined(field.FieldType, value))
            (value, isWrong) = (null, true);
        field.SetValue(target, value);
        if (!isWrong)
        {
            return value is not float number || Utilities.WithoutThousands(text) is not { } whole ? null
                : Advice.Of(string.Create(CultureInfo.InvariantCulture, $"'{text}' counts as {number}. For a thousand times as much, write {whole}"));
        }
        string type = field.FieldType == typeof(int) ? "Integer" : field.FieldType.Name;
        return $"Error at parsing '{text}' to {type}. {Utilities.Describe(field.FieldType, text)}"
            + (field.FieldType.IsEnum ? Suggestion.For(text, field.FieldType.GetEnumNames()) : "");
    }
}

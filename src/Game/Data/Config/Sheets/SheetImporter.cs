using System.Collections;
using System.Reflection;

namespace Keepshore.Game.Data.Config.Sheets;

/// <summary>
/// Fills the lists of a table from their pages. Each column fills the field of that name. If there is a column "id", lines without an id are left out.
/// </summary>
public sealed class SheetImporter(ITablePages pages, FieldWriter writer, Log log, RowPlaces places)
{
    /// <summary>Reads the rows. The table derives its data from them later, in <see cref="DataContainerBase.ImportDataComplete"/>.</summary>
    /// <exception cref="InvalidDataException">A page is missing or empty. The game must not start without it, because the player's progress would be lost
    /// from the save.</exception>
    public void Import(DataContainerBase container)
    {
        foreach (var field in FieldWriter.FieldsOf(container.GetType()))
        {
            if (field.GetCustomAttribute<PageNameAttribute>() is not { } page)
                continue;
            if (pages.Read(page.Name) is not { Length: > 0 } text)
                throw new InvalidDataException($"The table page {page.Name} is missing or empty");
            Fill(container, field, text);
        }
    }

    /// <summary>Fills one list from the text of its page.</summary>
    public void Fill(DataContainerBase container, FieldInfo list, string text)
        => list.SetValue(container, ReadRows(list.GetCustomAttribute<PageNameAttribute>()!.Name + ".csv", text, list.FieldType));

    private IList ReadRows(string file, string text, Type listType)
    {
        var rowType = listType.GetGenericArguments()[0];
        var fields = FieldWriter.FieldsOf(rowType).ToDictionary(static field => field.Name);
        var rows = (IList)Activator.CreateInstance(listType)!;
        var numbers = new List<int>();
        string[] lines = WithoutLastBreak(text.ReplaceLineEndings("\n")).Split('\n');
        string[] headers = Split(lines[0]);
        var columns = Array.ConvertAll(headers, fields.GetValueOrDefault);
        int idColumn = Array.FindIndex(headers, static header => header.Equals("id", StringComparison.OrdinalIgnoreCase));
        foreach (string unknown in headers.Where((header, i) => header.Length > 0 && i != idColumn && !fields.ContainsKey(header)))
            log.Warning($"{file} has an unknown column {unknown}, which is ignored{Suggestion.For(unknown, fields.Keys)}");
        for (int line = 1; line < lines.Length; line++)
        {
            string[] cells = Split(lines[line]);
            if (idColumn >= 0 && (idColumn >= cells.Length || cells[idColumn].Length == 0))
                continue;
            if (cells.Length != headers.Length && lines[line].Length > 0)
                log.Warning($"{file}, line {line + 1} has {cells.Length} cells instead of {headers.Length}");
            object row = Activator.CreateInstance(rowType)!;
            for (int i = 0; i < Math.Min(cells.Length, columns.Length); i++)
            {
                if (cells[i].Length > 0 && columns[i] is { } field)
                    writer.Write(row, field, cells[i], file, line + 1);
            }
            rows.Add(row);
            numbers.Add(line + 1);
        }
        places.Keep(rowType, rows, $"{file}, line", index => numbers[index]);
        return rows;
    }

    /// <summary>Returns the cells of a line without the additional one after a last cell in quotes, which would fill the next column of a short line.</summary>
    private static string[] Split(string line) => line.EndsWith('"') ? Utilities.Split(line)[..^1] : Utilities.Split(line);

    /// <summary>Removes the line break at the end of the file, which would otherwise start another row.</summary>
    private static string WithoutLastBreak(string text) => text.EndsWith('\n') ? text[..^1] : text;
}

/// <summary>Provides the pages of the tables.</summary>
public interface ITablePages
{
    /// <summary>Returns the page as comma-separated text, or null if there is none.</summary>
    string? Read(string page);
}

/// <summary>Parses texts and writes them to fields.</summary>
public sealed class FieldWriter(Log log)
{
    public static FieldInfo[] FieldsOf(Type type) => type.GetFields(BindingFlags.Instance | BindingFlags.Public);

    /// <param name="file">Where the text stands, for a message if it is invalid.</param>
    /// <param name="line">Number of the line in that file, from 1.</param>
    public void Write(object target, FieldInfo field, string? text, string file = "", int line = 0)
    {
        object? value = Utilities.Parse(text, field.FieldType, out bool error);
        if (error)
        {
            string type = field.FieldType == typeof(int) ? "Integer" : field.FieldType.Name;
            string place = line > 0 ? $"{file}, line {line}, column {field.Name}" : field.Name;
            log.Warning($"Error at parsing '{text}' to {type}: {place}. {Utilities.Describe(field.FieldType)}");
        }
        field.SetValue(target, value);
    }
}

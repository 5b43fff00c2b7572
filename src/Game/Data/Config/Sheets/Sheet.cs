using System.Diagnostics.CodeAnalysis;

namespace Keepshore.Game.Data.Config.Sheets;

/// <summary>
/// The lines of a page, in the form in which any spreadsheet program saves them: with commas, semicolons or tabs between the cells, and with empty lines and
/// columns at the end.
/// </summary>
/// <param name="fault">Receives the number of a line and what is wrong with it.</param>
internal sealed class Sheet(string text, Action<int, string> fault)
{
    /// <summary>Number of lines among which the names of the columns may stand, below a title.</summary>
    private const int MaxTitles = 5;

    /// <summary>Characters of which a line without content may consist.</summary>
    private const string Nothing = ",;\t \"";

    private readonly string[] _lines = WithoutEmptyEnd(text.TrimStart('\uFEFF').ReplaceLineEndings("\n").Split('\n'));
    private char _separator = ',';

    /// <summary>Number of lines up to the last one with content.</summary>
    public int Count => _lines.Length;

    /// <summary>Finds the line with the names of the columns, which decides what separates the cells.</summary>
    /// <param name="areNames">Whether the cells of a line are these names.</param>
    /// <param name="number">Its number, from 1.</param>
    public bool TryReadNames(Func<string[], bool> areNames, out int number, [NotNullWhen(true)] out string[]? names)
    {
        for (number = 1; number <= Math.Min(_lines.Length, MaxTitles); number++)
        {
            string line = _lines[number - 1];
            _separator = line.Contains(',') ? ',' : line.Contains(';') ? ';' : line.Contains('\t') ? '\t' : ',';
            names = Read(number);
            if (areNames(names))
                return true;
        }
        names = null;
        return false;
    }

    /// <summary>Returns the cells of a line without the spaces around them.</summary>
    /// <param name="number">From 1.</param>
    public string[] Read(int number)
    {
        string line = _lines[number - 1];
        bool isQuoted = line.Contains('"');
        if (isQuoted && line.AsSpan().Count('"') % 2 != 0)
        {
            fault(number, "a quotation mark is missing or too many. A cell can't have several lines either");
            (line, isQuoted) = (line.Replace("\"", ""), false);
        }
        string[] cells = _separator == ',' ? Utilities.Split(line) : Array.ConvertAll(Utilities.Split(Exchange(line)), Exchange);
        // After a last cell in quotes there is an additional one, which would fill the next column of a short line.
        if (isQuoted && line.EndsWith('"'))
            cells = cells[..^1];
        for (int i = 0; i < cells.Length; i++)
            cells[i] = cells[i].Trim();
        return cells;
    }

    /// <summary>Exchanges commas and the separator, since lines are split at commas.</summary>
    private string Exchange(string text)
        => string.Create(text.Length, (text, _separator), static (exchanged, from) =>
        {
            for (int i = 0; i < exchanged.Length; i++)
                exchanged[i] = from.text[i] == ',' ? from._separator : from.text[i] == from._separator ? ',' : from.text[i];
        });

    private static string[] WithoutEmptyEnd(string[] lines)
    {
        int count = lines.Length;
        while (count > 0 && lines[count - 1].AsSpan().Trim(Nothing).IsEmpty)
            count--;
        return lines[..count];
    }
}

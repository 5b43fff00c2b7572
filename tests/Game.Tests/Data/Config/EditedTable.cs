using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Tests.Data.Config;

/// <summary>The shipped tables with another cell in one line: the first that begins with a text.</summary>
internal sealed class EditedTable : ITablePages
{
    private readonly string _table, _text;

    public EditedTable(string table, string start, string column, string value)
    {
        _table = table;
        string[] lines = TableFolder.Shipped.Read(table)!.Split('\n');
        int line = Array.FindIndex(lines, text => text.StartsWith(start + ",", StringComparison.Ordinal));
        string[] cells = lines[line].Split(',');
        cells[Array.IndexOf(lines[0].Split(','), column)] = value;
        lines[line] = string.Join(',', cells);
        (Line, _text) = (line + 1, string.Join('\n', lines));
    }

    /// <summary>Number of the changed line, from 1.</summary>
    public int Line { get; }

    public string? Read(string page) => page == _table ? _text : TableFolder.Shipped.Read(page);
}

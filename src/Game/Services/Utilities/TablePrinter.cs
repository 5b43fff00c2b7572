/*
 * Keeps the rows until they are printed, because a column's width depends on all its cells.
 */
using System.Text;

namespace Keepshore.Game.Services.Utilities;

/// <summary>Prints rows as a plain text table.</summary>
public sealed class TablePrinter(params string[] headers)
{
    private readonly List<string[]> _rows = [];

    /// <summary>Adds a row. Cells beyond the headers are dropped, and missing ones stay empty.</summary>
    public void Push(params ReadOnlySpan<string> values)
    {
        string[] row = new string[headers.Length];
        // A new array holds nulls, on which reading the cell lengths in Print would fail.
        Array.Fill(row, "");
        values[..Math.Min(values.Length, row.Length)].CopyTo(row);
        _rows.Add(row);
    }

    public string Print()
    {
        // Counting the header gives Max a value even without rows; cells of 2 and 5 characters
        // under a header of 4 give 5.
        int[] widths = [.. headers.Select((header, column) => _rows.Select(row => row[column].Length).Append(header.Length).Max())];
        var text = new StringBuilder();
        AddLine(headers);
        // Two more dashes span the spaces around a cell.
        text.Append('|').AppendJoin('+', widths.Select(static width => new string('-', width + 2))).Append('\n');
        foreach (string[] row in _rows)
            AddLine(row);
        return text.ToString();

        void AddLine(string[] cells)
        {
            text.Append("| ");
            for (int i = 0; i < cells.Length; i++)
                text.Append(cells[i].PadRight(widths[i])).Append(" | ");
            text.Append('\n');
        }
    }
}

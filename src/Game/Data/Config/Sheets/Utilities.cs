using System.Globalization;
using System.Text;

namespace Keepshore.Game.Data.Config.Sheets;

/// <summary>Splits the lines of a table page and parses its cells.</summary>
public static class Utilities
{
    private static readonly string[] TrueOptions = ["true", "yes"];
    private static readonly string[] FalseOptions = ["false", "no"];

    /// <summary>
    /// Returns the cells of a line. A cell with commas is in quotes. A line that ends with a quote has one additional cell,
    /// the raw text after its last comma. In a complete line, it lies beyond the last column and is ignored.
    /// </summary>
    public static string[] Split(string line)
    {
        if (!line.Contains('"'))
            return line.Split(',');
        var cells = new List<string>();
        var cell = new StringBuilder();
        bool isQuoted = false;
        for (int i = 0; i < line.Length; i++)
        {
            char letter = line[i];
            if (letter == '"')
            {
                isQuoted = !isQuoted;
                if (i == line.Length - 1)
                    cells.Add(cell.ToString());
            }
            else if (letter == ',' && !isQuoted)
            {
                cells.Add(cell.ToString());
                cell.Clear();
            }
            else
            {
                cell.Append(letter);
            }
        }
        cells.Add(line[(line.LastIndexOf(',') + 1)..]);
        return [.. cells];
    }

    public static bool CanParse(Type type)
        => type == typeof(string) || type == typeof(int) || type == typeof(float) || type == typeof(bool) || type.IsEnum;

    /// <summary>Parses a text. Invalid text results in 0 or false, for an enum in null.</summary>
    public static object? Parse(string? text, Type type, out bool error)
    {
        text ??= "";
        error = false;
        if (type == typeof(string))
            return text;
        if (type == typeof(int))
            return ParseInt(text, out error);
        if (type == typeof(float))
            return ParseFloat(text, out error);
        if (type == typeof(bool))
            return ParseBool(text, out error);
        if (!type.IsEnum)
            return null;
        error = !Enum.TryParse(type, text, ignoreCase: true, out object? member);
        return member;
    }

    /// <summary>Says which texts a cell of this type may have instead of a wrong one.</summary>
    public static string Describe(Type type, string wrong)
        => type == typeof(int) ? WithoutThousands(wrong) is { } whole ? $"Write {whole}" : "Write a whole number, such as 12"
            : type == typeof(float) ? "Write a number, such as 1.5"
            : type == typeof(bool) ? "Write yes or no"
            : $"Write one of: {string.Join(", ", type.GetEnumNames())}";

    /// <summary>Returns a number such as 2.000 or 2,000 without what may be meant to separate the thousands, or null for any other text.</summary>
    public static string? WithoutThousands(string text) => text.Length is >= 5 and <= 7 && text[^4] is '.' or ',' && text[0] is >= '1' and <= '9'
        && text.Count(char.IsAsciiDigit) == text.Length - 1 ? text.Remove(text.Length - 4, 1) : null;

    public static int ParseInt(string text, out bool error)
    {
        int value = 0;
        error = text.Length > 0 && !int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value);
        return value;
    }

    /// <summary>Parses a number with a decimal point or comma.</summary>
    public static float ParseFloat(string text, out bool error)
    {
        error = !float.TryParse(text.Replace(',', '.'), NumberStyles.Float, CultureInfo.InvariantCulture, out float value) || !float.IsFinite(value);
        return error ? 0 : value;
    }

    public static bool ParseBool(string text, out bool error)
    {
        bool isTrue = TrueOptions.Contains(text, StringComparer.OrdinalIgnoreCase);
        error = !isTrue && !FalseOptions.Contains(text, StringComparer.OrdinalIgnoreCase);
        return isTrue;
    }
}

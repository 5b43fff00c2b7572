using System.Globalization;
using System.Reflection;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Content.Tables;

/// <summary>
/// Rows of a table, with the kinds of rules that they can have to follow. A rule names each cell that breaks it. It says nothing about empty cells unless
/// its own comment does, nor about what only follows from a fault that was named before. <see cref="Advice"/> says what is no fault.
/// </summary>
/// <remarks>Columns have their names in the file. <c>Price#</c> stands for Price1, Price2 and so on.</remarks>
/// <param name="placeOf">Returns where a row stands.</param>
internal sealed class Rows<T>(IReadOnlyList<T> rows, Func<T, string> placeOf, Faults faults) where T : class
{
    /// <summary>How many times as much as before is no step any more, but a mistake.</summary>
    private const float MaxStep = 5;

    private static readonly Dictionary<string, FieldInfo> Fields = FieldWriter.FieldsOf(typeof(T)).ToDictionary(static field => field.Name);

    public IReadOnlyList<T> All => rows;

    /// <summary>Whether the rows are all that there are. External ones may be only some.</summary>
    public bool AreComplete => File.EndsWith(".csv", StringComparison.Ordinal);

    private string File => rows.Count > 0 ? Faults.FileOf(placeOf(rows[0])) : "";

    /// <summary>Returns the rows in which a column is filled, for rules that hold only there.</summary>
    public Rows<T> With(string column) => Where(row => Has(row, column));

    public Rows<T> Where(Func<T, bool> condition) => new([.. rows.Where(condition)], placeOf, faults);

    /// <summary>No number is below 0.</summary>
    public Rows<T> NotNegative()
    {
        foreach (string column in Fields.Keys)
            Says(column, row => Fields[column].GetValue(row) is int or float && Number(row, column) < 0 ? $"{Text(row, column)} is below 0" : null);
        return this;
    }

    /// <summary>The cells are filled, and their numbers are above 0.</summary>
    public Rows<T> Filled(params string[] columns)
    {
        foreach (string column in columns)
        {
            Says(column, row => Has(row, column) ? null
                : !Fields.Keys.Any(any => Has(row, any)) ? column == columns[0] ? "the line is empty; remove it" : null
                : Fields[column].FieldType == typeof(string) ? "the cell is empty" : "write a number above 0");
        }
        return this;
    }

    /// <summary>The cells have one of these names.</summary>
    public Rows<T> Known(HashSet<string> names, params string[] columns)
    {
        foreach (string column in Expand(columns))
            Known(column, _ => names);
        return this;
    }

    /// <summary>The cells have one of the names that their row allows.</summary>
    /// <param name="names">Returns null for a row that allows any.</param>
    public Rows<T> Known(string column, Func<T, HashSet<string>?> names)
        => Says(column, row => Has(row, column) && names(row) is { } known && !known.Contains(Text(row, column))
            ? Faults.Unknown(Text(row, column), known, rows.Select(other => Text(other, column)).FirstOrDefault(known.Contains)) : null);

    /// <summary>The cells have none of these names.</summary>
    /// <param name="reason">What is wrong with a cell, before its name.</param>
    public Rows<T> NoneOf(HashSet<string> names, string reason, params string[] columns)
    {
        foreach (string column in Expand(columns))
            Says(column, row => names.Contains(Text(row, column)) ? $"{reason} {Text(row, column)}" : null);
        return this;
    }

    /// <summary>No two rows have the same cells in these columns.</summary>
    public Rows<T> Unique(params string[] columns)
    {
        var first = new Dictionary<string, T>();
        return Says(columns[^1], row =>
        {
            string key = string.Join(" ", columns.Select(column => Text(row, column)));
            return !Has(row, columns[0]) || first.TryAdd(key, row) ? null
                : $"{key} is there already, in {placeOf(first[key])}; change or remove one of them";
        });
    }

    /// <summary>No row has the same name in two of these columns, such as a price with the same currency twice.</summary>
    public Rows<T> Different(string columns)
    {
        string[] all = [.. Expand(columns)];
        for (int i = 1; i < all.Length; i++)
        {
            string[] before = all[..i];
            Says(all[i], row => Has(row, all[i]) && Array.Find(before, column => Text(row, column) == Text(row, all[i])) is { } same
                ? $"this is {same} again" : null);
        }
        return this;
    }

    /// <summary>All rows with the same name in one column have the same name in the other. What most of them have counts as right.</summary>
    public Rows<T> Same(string column, string of)
    {
        var filled = With(column).With(of);
        var usual = filled.All.GroupBy(row => Text(row, of)).ToDictionary(static group => group.Key,
            group => group.CountBy(row => Text(row, column)).MaxBy(static count => count.Value).Key);
        filled.Says(column, row => Text(row, column) == usual[Text(row, of)] ? null
            : $"{Text(row, column)} is wrong, since the other lines of {Text(row, of)} have {usual[Text(row, of)]}");
        return this;
    }

    /// <summary>The filled cells are 1, 2, 3 and so on. With a second column, they begin anew for each of its names.</summary>
    public Rows<T> Counts(string column, string of = "")
    {
        With(of.Length > 0 ? of : column).Follow(column, of, (row, before) =>
        {
            float expected = before is null ? 1 : Number(before, column) + 1;
            return Number(row, column) == expected ? null : $"{Number(row, column)} comes "
                + $"{(before is null ? "first" : $"after {Number(before, column)}")}; write {expected} and renumber what follows, or add the missing line";
        });
        return this;
    }

    /// <summary>Advises that each number is above the one before, also where the cell is empty. The game works with any order.</summary>
    /// <param name="of">A column with names, for each of which the numbers begin anew.</param>
    /// <param name="canStay">Whether it can also be the same.</param>
    public Rows<T> Grows(string column, string of = "", bool canStay = false) => Follow(column, of, (row, before) => before is null
        || Number(row, column) > Number(before, column) || canStay && Number(row, column) == Number(before, column) ? null
        : Advice.Of($"{Number(row, column)} is {(canStay ? "below" : "not above")} the {Number(before, column)} of {placeOf(before).Split(", ")[^1]}"));

    /// <summary>Advises that no number is many times the one before, nor a small part of it, as happens when a decimal point is lost.</summary>
    public Rows<T> Steady(params string[] columns)
    {
        foreach (string column in columns)
        {
            Follow(column, "", (row, before) => before is null || Number(row, column) <= 0 || Number(before, column) <= 0
                || MathF.Max(Number(row, column) / Number(before, column), Number(before, column) / Number(row, column)) < MaxStep ? null
                : Advice.Of($"{Number(row, column)} is far from the {Number(before, column)} of {placeOf(before).Split(", ")[^1]}; is a decimal point wrong?"));
        }
        return this;
    }

    /// <summary>Either both cells are filled or none, such as a currency and its amount.</summary>
    public Rows<T> Pairs(string first, string second)
    {
        foreach (var (left, right) in Expand(first).Zip(Expand(second)))
        {
            Lacks(left, right);
            Lacks(right, left);
        }
        return this;

        void Lacks(string column, string other) => Says(column, row
            => Has(row, column) || !Has(row, other) ? null
                : $"the cell is empty{(Fields[column].FieldType == typeof(string) ? "" : " or 0")}, but {other} has {Text(row, other)}; fill in both or none");
    }

    /// <summary>Advises that the smallest isn't above the largest.</summary>
    /// <param name="isNeeded">Whether the game lacks something otherwise.</param>
    public Rows<T> Ordered(string low, string high, bool isNeeded = false)
    {
        foreach (var (from, to) in Expand(low).Zip(Expand(high)))
            Says(to, row => Number(row, from) <= Number(row, to) ? null : Explain($"{Number(row, to)} is below the {Number(row, from)} of {from}"));
        return this;

        string Explain(string text) => isNeeded ? text : Advice.Of(text);
    }

    /// <param name="reason">Why it can't be more, before the limit.</param>
    public Rows<T> AtMost(float limit, string reason, string column)
        => Says(column, row => Number(row, column) > limit ? $"{Number(row, column)} is too much; {reason} {limit}" : null);

    /// <summary>Advises that the numbers are percentages such as 25, and not the 0.25 that a spreadsheet makes of them.</summary>
    public Rows<T> Percentages(string column) => Says(column, row => Number(row, column) is > 0 and < 1 and var part
        ? Advice.Of(string.Create(CultureInfo.InvariantCulture, $"{part} is less than one percent; write {part * 100:0.#} for {part * 100:0.#} %")) : null);

    /// <summary>The filled cells follow each other from the top on: what comes after a gap isn't read.</summary>
    public Rows<T> Unbroken(string column)
    {
        int end = rows.TakeWhile(row => Has(row, column)).Count();
        return Says(column, row => row == rows.ElementAtOrDefault(end) && rows.Skip(end).Any(next => Has(next, column))
            ? "the cell is empty, so the game ignores this column from here on; move up what stands below" : null);
    }

    /// <summary>The cells stand in a line with a key, or directly below such a line, where the key is empty.</summary>
    /// <param name="isUnique">Whether the cells of one key are all different.</param>
    public Rows<T> Below(string key, string column, bool isUnique = false)
    {
        var entries = new Dictionary<string, T>();
        bool isOwned = false, isWrong = false;
        return Says(column, row =>
        {
            if (Has(row, key))
                entries.Clear();
            isOwned = Has(row, column) && (isOwned || Has(row, key));
            if (isWrong || !Has(row, column) || isOwned && (!isUnique || entries.TryAdd(Text(row, column), row)))
                return null;
            // Whoever sorts a table makes this fault in many lines.
            isWrong = true;
            return (isOwned ? $"{Text(row, column)} is there already, in {placeOf(entries[Text(row, column)])}" : $"{Text(row, column)} stands below no {key}")
                + $". A line whose {key} is empty belongs to the one above, so don't sort this table, and leave no gap";
        });
    }

    /// <summary>Each of these names has a row.</summary>
    public Rows<T> Covers(IEnumerable<string> names, string column)
    {
        if (AreComplete && !faults.Has(File, column) && names.Except(rows.Select(row => Text(row, column))).ToList() is { Count: > 0 } missing)
            faults.Add(File, column, $"there is no line for {string.Join(", ", missing)}");
        return this;
    }

    /// <summary>At least as many cells are filled as a setting says.</summary>
    public Rows<T> Covers(int count, string setting, string column)
    {
        int filled = rows.Count(row => Has(row, column));
        if (AreComplete && !faults.Has(File, column) && filled < count)
            faults.Add(File, column, $"there are only {filled} lines, but {setting} in GameData.csv is {count}");
        return this;
    }

    /// <summary>Each building has as many rows as levels.</summary>
    /// <param name="levels">Returns 0 for a building whose levels aren't known.</param>
    public Rows<T> CoversLevels(string building, Func<string, int> levels)
    {
        foreach (var lines in rows.GroupBy(row => Text(row, building)))
        {
            if (AreComplete && !faults.Has(File) && levels(lines.Key) is > 0 and var count && count != lines.Count())
                faults.Add(placeOf(lines.Last()), building, $"{lines.Key} has {count} levels in BuildingsData.csv, but {lines.Count()} lines here");
        }
        return this;
    }

    /// <summary>The keys are settings of a class, each with a value that it can have. A complete table lacks none of them.</summary>
    public Rows<T> Settings<TSettings>(string key = "Key", string value = "Value", params IEnumerable<string> withoutRow)
    {
        var settings = GameConfig.SettingsOf(typeof(TSettings));
        return Known([.. settings.Keys], key).Unique(key).Covers(settings.Keys.Except(withoutRow), key)
            .Says(value, row => settings.TryGetValue(Text(row, key), out var setting) ? GameConfig.ReasonAgainst(setting, Text(row, value)) : null);
    }

    /// <summary>A rule of its own.</summary>
    /// <param name="reason">Returns what is wrong with the cell, or null.</param>
    public Rows<T> Says(string column, Func<T, string?> reason)
    {
        if (!Fields.ContainsKey(column))
            throw new ArgumentException($"{typeof(T).Name} has no column {column}");
        foreach (var row in rows)
        {
            if (reason(row) is { } fault)
                faults.Add(placeOf(row), column, fault);
        }
        return this;
    }

    /// <summary>Compares each row with the one before, of all rows or of those with the same name in a column, until one is wrong.</summary>
    private Rows<T> Follow(string column, string of, Func<T, T?, string?> compare)
    {
        var last = new Dictionary<string, T>();
        bool isWrong = faults.Has(File, column) || faults.Has(File, of);
        return Says(column, row =>
        {
            string name = of.Length > 0 ? Text(row, of) : "";
            if (isWrong)
                return null;
            string? fault = compare(row, last.GetValueOrDefault(name));
            last[name] = row;
            isWrong = fault is not null;
            return fault;
        });
    }

    private static bool Has(T row, string column) => Text(row, column).Length > 0;

    /// <summary>Returns the cell as text: an empty one for 0 and for no.</summary>
    private static string Text(T row, string column) => Fields[column].GetValue(row) switch
    {
        string text => text,
        0 or 0f or false or null => "",
        true => "yes",
        var other => Convert.ToString(other, CultureInfo.InvariantCulture)!,
    };

    private static float Number(T row, string column) => Fields[column].GetValue(row) switch
    {
        int number => number,
        float number => number,
        string text => Utilities.ParseFloat(text, out _),
        _ => 0,
    };

    private static IEnumerable<string> Expand(params IEnumerable<string> columns) => columns.SelectMany(static column => column.Contains('#')
        ? Enumerable.Range(1, Fields.Count).Select(number => column.Replace("#", $"{number}")).TakeWhile(Fields.ContainsKey) : [column]);
}

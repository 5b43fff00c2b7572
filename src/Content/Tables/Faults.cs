using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Content.Tables;

/// <summary>The faults and the advice that were found, with one for each cell: the first, which mostly explains the others.</summary>
internal sealed class Faults
{
    /// <summary>Maximum number of names that a message lists.</summary>
    private const int MaxListed = 12;

    private readonly List<string> _all = [];
    private readonly HashSet<(string Cell, bool IsAdvice)> _cells = [];
    private readonly HashSet<string> _columns = [];

    public IReadOnlyList<string> All => _all;

    /// <param name="place">A row such as "BuildingsData.csv, line 35", or a whole file.</param>
    public void Add(string place, string column, string fault)
    {
        var (cell, isAdvice) = ($"{place}, {column}", Advice.Is(fault));
        // Advice must not hide a fault that is found later.
        if (_cells.Contains((cell, false)) || !_cells.Add((cell, isAdvice)))
            return;
        _all.Add($"{place}, column {column}: {fault}");
        if (isAdvice)
            return;
        _columns.Add($"{FileOf(place)}, {column}");
        _columns.Add(FileOf(place));
    }

    /// <summary>Whether a column has a fault, or any column of the file.</summary>
    public bool Has(string place, string? column = null) => _columns.Contains(column is null ? FileOf(place) : $"{FileOf(place)}, {column}");

    public static string FileOf(string place) => place.Split(',')[0];

    /// <summary>Says that there is no such name, and which one would be right, or where to add it.</summary>
    /// <param name="example">The one that shows best what they look like, if there are many.</param>
    public static string Unknown(string name, IReadOnlyCollection<string> names, string? example = null)
    {
        string similar = Suggestion.For(name, names), all = string.Join(", ", names);
        return $"there is no '{name}'" + (similar.Length > 0 ? similar
            : names.Count == 0 ? "" : names.Count > MaxListed ? $"; write a name such as {example ?? names.First()}"
            : names.Count == 1 ? $"; write {all}" : $"; write one of: {all}")
            + (names is OpenNames { Way: var way } ? $"{(similar.Length > 0 ? " Or" : ", or")} {way}" : "");
    }
}

/// <summary>Names to which a designer can add others.</summary>
/// <param name="way">How he does it, such as "add a line for it to StoreData.csv".</param>
internal sealed class OpenNames(IEnumerable<string> names, string way) : HashSet<string>(names)
{
    public string Way => way;
}

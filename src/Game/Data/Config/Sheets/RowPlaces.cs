using System.Collections;

namespace Keepshore.Game.Data.Config.Sheets;

/// <summary>
/// Remembers where each row stands, for messages about it, and all rows as they were read, since tables remove those that they can't use.
/// Rows have no members for this, because they are exported.
/// </summary>
public sealed class RowPlaces
{
    private readonly Dictionary<object, (string Source, int Number)> _places = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<Type, object[]> _rows = [];

    /// <summary>Keeps the rows of a list. Returns what puts the earlier ones of their type in their place again.</summary>
    /// <param name="source">What precedes the number, such as "BuildingsData.csv, line".</param>
    /// <param name="number">Returns the number of a row by its index.</param>
    public Action Keep(Type rowType, IList rows, string source, Func<int, int> number)
    {
        object[] kept = new object[rows.Count];
        rows.CopyTo(kept, 0);
        object[] before = _rows.GetValueOrDefault(rowType, []);
        _rows[rowType] = kept;
        for (int i = 0; i < kept.Length; i++)
            _places[kept[i]] = (source, number(i));
        return () => _rows[rowType] = before;
    }

    /// <summary>Gives a row that was made from another one the same place.</summary>
    public void Link(object row, object source)
    {
        if (_places.TryGetValue(source, out var place))
            _places[row] = place;
    }

    /// <summary>Returns the rows of exactly this type, in their order.</summary>
    public IEnumerable<T> Rows<T>() => _rows.GetValueOrDefault(typeof(T), []).Cast<T>();

    /// <summary>Returns a place such as "BuildingsData.csv, line 35, column BuildTime". A row that was never read is named by its type.</summary>
    public string Of(object row, string? column)
        => (_places.TryGetValue(row, out var place) ? $"{place.Source} {place.Number}" : row.GetType().Name) + (column is null ? "" : $", column {column}");
}

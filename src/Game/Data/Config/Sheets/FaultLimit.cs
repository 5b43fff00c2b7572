namespace Keepshore.Game.Data.Config.Sheets;

/// <summary>Names the first faults of each column or file and only counts the others, since one mistake can spoil all its lines.</summary>
/// <param name="name">Receives the lines.</param>
internal sealed class FaultLimit(Action<string> name)
{
    /// <summary>Number of faults that are named.</summary>
    private const int MaxNamed = 5;

    private readonly Dictionary<(string Place, bool IsAdvice), int> _counts = [];

    /// <param name="place">A file with a column, such as "BuildingsData.csv, column BuildTime", or a whole file.</param>
    public void Add(string place, string fault)
    {
        var kind = (place, Advice.Is(fault));
        int count = _counts[kind] = _counts.GetValueOrDefault(kind) + 1;
        if (count <= MaxNamed)
            name(fault);
    }

    /// <summary>Says how many faults were not named.</summary>
    public void End()
    {
        foreach (var ((place, isAdvice), count) in _counts.Where(static each => each.Value > MaxNamed))
        {
            string text = $"{place}: the same in further lines: {count - MaxNamed}";
            name(isAdvice ? Advice.Of(text) : text);
        }
    }
}

namespace Keepshore.Engine.Objects;

/// <summary>
/// Things in the order in which they came, each once. Whoever leaves makes a gap, so that the others keep their places while
/// somebody walks over them.
/// </summary>
internal sealed class OrderedSet<T> where T : class
{
    private readonly Dictionary<T, int> _places = new(ReferenceEqualityComparer.Instance);

    public int Count => _places.Count;

    public int Gaps => Members.Count - _places.Count;

    /// <summary>Among gaps.</summary>
    public List<T?> Members { get; } = [];

    public bool Contains(T member) => _places.ContainsKey(member);

    /// <summary>False if it is there already.</summary>
    public bool Add(T member)
    {
        if (!_places.TryAdd(member, Members.Count))
            return false;
        Members.Add(member);
        return true;
    }

    /// <summary>False if it was not there.</summary>
    public bool Remove(T member)
    {
        if (!_places.Remove(member, out int place))
            return false;
        Members[place] = null;
        return true;
    }

    public void CloseGaps()
    {
        if (Gaps == 0)
            return;
        int to = 0;
        for (int from = 0; from < Members.Count; from++)
        {
            if (Members[from] is not { } member)
                continue;
            _places[member] = to;
            Members[to++] = member;
        }
        Members.RemoveRange(to, Members.Count - to);
    }
}

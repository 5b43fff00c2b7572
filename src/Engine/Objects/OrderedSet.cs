namespace Keepshore.Engine.Objects;

/// <summary>
/// Things in the order in which they came, each once. Whoever leaves makes a gap, so that the others keep their places while
/// somebody walks over them.
/// </summary>
/// <param name="mostGaps">When there are so many more gaps than members they close by themselves; never if left out.</param>
internal class OrderedSet<T>(int mostGaps = int.MaxValue) where T : class
{
    private readonly Dictionary<T, int> _places = new(ReferenceEqualityComparer.Instance);
    private readonly List<T?> _members = [];

    public int Count => _places.Count;

    /// <summary>Among gaps.</summary>
    public List<T?> Members => _members;

    private int Gaps => _members.Count - _places.Count;

    public bool Contains(T member) => _places.ContainsKey(member);

    /// <summary>False if it is there already.</summary>
    public bool Add(T member)
    {
        if (!_places.TryAdd(member, _members.Count))
            return false;
        _members.Add(member);
        return true;
    }

    /// <summary>False if it was not there.</summary>
    public bool Remove(T member)
    {
        if (!_places.Remove(member, out int place))
            return false;
        _members[place] = null;
        if (Gaps - Count > mostGaps)
            CloseGaps();
        return true;
    }

    public void CloseGaps()
    {
        if (Gaps == 0)
            return;
        int to = 0;
        for (int from = 0; from < _members.Count; from++)
        {
            if (_members[from] is not { } member)
                continue;
            _places[member] = to;
            _members[to++] = member;
        }
        _members.RemoveRange(to, _members.Count - to);
    }
}

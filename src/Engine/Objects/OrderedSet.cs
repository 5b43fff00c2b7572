namespace Keepshore.Engine.Objects;

/// <summary>
/// Distinct items in the order in which they were added. A removed item leaves a gap, so that the others keep their indices
/// during an iteration.
/// </summary>
/// <param name="maxExcessGaps">The gaps are closed automatically once they outnumber the members by more than this. By default they stay.</param>
internal class OrderedSet<T>(int maxExcessGaps = int.MaxValue) where T : class
{
    private readonly Dictionary<T, int> _indices = new(ReferenceEqualityComparer.Instance);
    private readonly List<T?> _members = [];

    public int Count => _indices.Count;

    /// <summary>The members, with null for each gap.</summary>
    public List<T?> Members => _members;

    private int Gaps => _members.Count - _indices.Count;

    public bool Contains(T member) => _indices.ContainsKey(member);

    /// <summary>Returns false if it is already a member.</summary>
    public bool Add(T member)
    {
        if (!_indices.TryAdd(member, _members.Count))
            return false;
        _members.Add(member);
        return true;
    }

    /// <summary>Returns false if it was not a member.</summary>
    public bool Remove(T member)
    {
        if (!_indices.Remove(member, out int index))
            return false;
        _members[index] = null;
        if (Gaps - Count > maxExcessGaps)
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
            _indices[member] = to;
            _members[to++] = member;
        }
        _members.RemoveRange(to, _members.Count - to);
    }
}

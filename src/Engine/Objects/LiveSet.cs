using System.Collections;

namespace Keepshore.Engine.Objects;

/// <summary>
/// All live components of one type, in the order in which they became live. Those that were live before the set existed come first,
/// in the order of the tree. Members may come and go during an iteration: removed ones are skipped at once, new ones are included in
/// the next iteration.
/// </summary>
public sealed class LiveSet<T> : ILiveSet, IEnumerable<T> where T : class
{
    private readonly OrderedSet<T> _set = new();

    public int Count => _set.Count;

    /// <summary>Raised when a component becomes live, before its <see cref="Component.OnEnabled"/>.</summary>
    public event Action<T>? Added;

    /// <summary>Raised when a component is no longer live, before its <see cref="Component.OnDisabled"/>.</summary>
    public event Action<T>? Removed;

    public Enumerator GetEnumerator() => new(_set.Members);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    bool ILiveSet.Accepts(Type type) => typeof(T).IsAssignableFrom(type);

    void ILiveSet.Add(Component component)
    {
        var member = (T)(object)component;
        _set.Add(member);
        Added?.Invoke(member);
    }

    void ILiveSet.Remove(Component component)
    {
        var member = (T)(object)component;
        if (_set.Remove(member))
            Removed?.Invoke(member);
    }

    void ILiveSet.Compact() => _set.CloseGaps();

    public struct Enumerator : IEnumerator<T>
    {
        private readonly List<T?> _members;
        private readonly int _end;
        private int _at;

        internal Enumerator(List<T?> members)
        {
            _members = members;
            _end = members.Count;
            _at = -1;
            Current = null!;
        }

        public T Current { get; private set; }
        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            while (++_at < _end)
            {
                if (_members[_at] is not { } member)
                    continue;
                Current = member;
                return true;
            }
            return false;
        }

        public void Reset() => _at = -1;

        public readonly void Dispose()
        {
        }
    }
}

/// <summary>Lets a scene keep its sets up to date.</summary>
internal interface ILiveSet
{
    bool Accepts(Type type);

    void Add(Component component);

    void Remove(Component component);

    /// <summary>Closes the gaps that removed members have left. Must not be called during an iteration.</summary>
    void Compact();
}

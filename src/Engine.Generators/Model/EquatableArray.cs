/*
 * Copies a sequence into a private array and compares it element by element, so that records that
 * hold it, such as MembershipModel, are equal when their contents are; a plain array would compare
 * by reference.
 */
using System.Collections;

namespace Keepshore.Engine.Generators.Model;

/// <summary>A list that compares by value, so that unchanged input doesn't generate code again.</summary>
internal sealed class EquatableArray<T>(IEnumerable<T> items) : IReadOnlyList<T>, IEquatable<EquatableArray<T>> where T : IEquatable<T>
{
    private readonly T[] _items = [.. items];

    public int Count => _items.Length;

    public T this[int index] => _items[index];

    public bool Equals(EquatableArray<T>? other) => other is not null && _items.SequenceEqual(other._items);

    public override bool Equals(object? obj) => Equals(obj as EquatableArray<T>);

    /// <summary>
    /// Goes through the items in order from 17, so 1, 2 gives (17 * 31 + 1) * 31 + 2 = 16370 and an
    /// empty list 17. Overflow wraps round.
    /// </summary>
    public override int GetHashCode() => _items.Aggregate(17, static (hash, item) => unchecked(hash * 31 + item.GetHashCode()));

    public IEnumerator<T> GetEnumerator() => ((IEnumerable<T>)_items).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

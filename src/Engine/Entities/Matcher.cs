/*
 * Holds three bit sets over component indices and tests an entity by masking its components with
 * them. The static factories fill one set, and AndNoneOf returns a new matcher with more in the
 * third, so an instance stays as it was built. Matchers can also stand for indices when others are
 * built from them, provided that each watches a single component.
 */
namespace Keepshore.Engine.Entities;

/// <summary>Selects the entities that have all components of one set, at least one of a second set, and none of a third.</summary>
public sealed class Matcher<TEntity> : IEquatable<Matcher<TEntity>> where TEntity : Entity
{
    private readonly ComponentBits _all;
    private readonly ComponentBits _any;
    private readonly ComponentBits _none;

    private Matcher(ComponentBits all, ComponentBits any, ComponentBits none, IReadOnlyList<string>? names)
    {
        (_all, _any, _none) = (all, any, none);
        Names = names;
    }

    /// <summary>Triggers when an entity starts to match, or when one of the named components is replaced in a matching one.</summary>
    public Trigger<TEntity> Added => new(this, Change.Added);

    /// <summary>Triggers when an entity stops matching.</summary>
    public Trigger<TEntity> Removed => new(this, Change.Removed);

    /// <summary>The names of all components of the context, by index. Used only for the matcher's text.</summary>
    public IReadOnlyList<string>? Names { get; }

    internal ComponentBits Watched => _all | _any | _none;

    public static Matcher<TEntity> AllOf(params ReadOnlySpan<int> indices) => new(Bits(indices), default, default, null);

    public static Matcher<TEntity> AllOf(params ReadOnlySpan<Matcher<TEntity>> matchers) => new(Bits(matchers), default, default, NamesOf(matchers));

    public static Matcher<TEntity> AnyOf(params ReadOnlySpan<int> indices) => new(default, Bits(indices), default, null);

    public static Matcher<TEntity> AnyOf(params ReadOnlySpan<Matcher<TEntity>> matchers) => new(default, Bits(matchers), default, NamesOf(matchers));

    /// <param name="names">See <see cref="Names"/>.</param>
    public static Matcher<TEntity> Of(int index, IReadOnlyList<string> names) => new(ComponentBits.Of(index), default, default, names);

    public Matcher<TEntity> AndNoneOf(params ReadOnlySpan<Matcher<TEntity>> matchers) => new(_all, _any, _none | Bits(matchers), Names);

    public bool Matches(TEntity entity)
    {
        var has = entity.Components;
        // An empty any set needs its own test, because masking with it leaves nothing and would
        // refuse every entity. With all {1, 2} and none {5}, components {1, 2, 3} match and {1, 2,
        // 5} do not.
        return (has & _all) == _all && (has & _none).IsEmpty && (_any.IsEmpty || !(has & _any).IsEmpty);
    }

    /// <summary>
    /// Names count neither here nor in the hash code, so matchers with the same sets are equal even
    /// if their texts differ.
    /// </summary>
    public bool Equals(Matcher<TEntity>? other)
        => other is not null && _all == other._all && _any == other._any && _none == other._none;

    public override bool Equals(object? obj) => Equals(obj as Matcher<TEntity>);

    public override int GetHashCode() => HashCode.Combine(_all, _any, _none);

    public override string ToString()
    {
        return string.Join(".", new[] { Text("AllOf", _all), Text("AnyOf", _any), Text("NoneOf", _none) }.Where(text => text != ""));

        string Text(string kind, ComponentBits bits)
        {
            // Without names the index is printed: all {1, 2} and none {5} give AllOf(1,
            // 2).NoneOf(5).
            var parts = Enumerable.Range(0, ComponentBits.MaxCount).Where(bits.Has).Select(i => Names?[i] ?? i.ToString());
            return bits.IsEmpty ? "" : $"{kind}({string.Join(", ", parts)})";
        }
    }

    private static ComponentBits Bits(ReadOnlySpan<int> indices)
    {
        var bits = default(ComponentBits);
        foreach (int index in indices)
            bits |= ComponentBits.Of(index);
        return bits;
    }

    private static ComponentBits Bits(ReadOnlySpan<Matcher<TEntity>> matchers)
    {
        var bits = default(ComponentBits);
        foreach (var matcher in matchers)
        {
            // Merging keeps the index but not the set it came from, so a matcher of two components
            // would lose its meaning here.
            if (matcher.Watched.Count != 1)
                throw new ArgumentException($"{matcher} does not name exactly one component, so it cannot be part of another matcher");
            bits |= matcher.Watched;
        }
        return bits;
    }

    /// <summary>
    /// The first matcher's names serve for the whole result, so the matchers must share one
    /// context's numbering.
    /// </summary>
    private static IReadOnlyList<string>? NamesOf(ReadOnlySpan<Matcher<TEntity>> matchers) => matchers.IsEmpty ? null : matchers[0].Names;
}

using System.Numerics;

namespace Keepshore.Engine.Entities;

/// <summary>Which components an entity must have, of which it needs one, and which it must not have.</summary>
public sealed class Matcher<TEntity> : IEquatable<Matcher<TEntity>> where TEntity : Entity
{
    /// <summary>Sets of components are kept as bits, so that a match costs a few instructions.</summary>
    internal const int MostComponents = 128;

    private readonly UInt128 _all;
    private readonly UInt128 _any;
    private readonly UInt128 _none;

    private Matcher(UInt128 all, UInt128 any, UInt128 none, IReadOnlyList<string>? names)
    {
        (_all, _any, _none) = (all, any, none);
        Names = names;
    }

    /// <summary>An entity came to match, or one that matches had one of the components replaced.</summary>
    public Trigger<TEntity> Added => new(this, Change.Added);

    /// <summary>An entity ceased to match.</summary>
    public Trigger<TEntity> Removed => new(this, Change.Removed);

    /// <summary>Only for the matcher's text.</summary>
    public IReadOnlyList<string>? Names { get; }

    internal UInt128 Watched => _all | _any | _none;

    public static Matcher<TEntity> AllOf(params ReadOnlySpan<int> indices) => new(Bits(indices), 0, 0, null);

    public static Matcher<TEntity> AllOf(params ReadOnlySpan<Matcher<TEntity>> matchers) => new(Bits(matchers), 0, 0, NamesOf(matchers));

    public static Matcher<TEntity> AnyOf(params ReadOnlySpan<int> indices) => new(0, Bits(indices), 0, null);

    public static Matcher<TEntity> AnyOf(params ReadOnlySpan<Matcher<TEntity>> matchers) => new(0, Bits(matchers), 0, NamesOf(matchers));

    /// <summary>The matcher of one component, whose text names it.</summary>
    public static Matcher<TEntity> Of(int index, IReadOnlyList<string> names) => new(Bit(index), 0, 0, names);

    public Matcher<TEntity> AndNoneOf(params ReadOnlySpan<Matcher<TEntity>> matchers) => new(_all, _any, _none | Bits(matchers), Names);

    public bool Matches(TEntity entity)
    {
        var has = entity.Components;
        return (has & _all) == _all && (has & _none) == 0 && (_any == 0 || (has & _any) != 0);
    }

    public bool Equals(Matcher<TEntity>? other)
        => other is not null && _all == other._all && _any == other._any && _none == other._none;

    public override bool Equals(object? obj) => Equals(obj as Matcher<TEntity>);

    public override int GetHashCode() => HashCode.Combine(_all, _any, _none);

    public override string ToString()
    {
        return string.Join(".", new[] { Text("AllOf", _all), Text("AnyOf", _any), Text("NoneOf", _none) }.Where(text => text != ""));

        string Text(string kind, UInt128 bits)
        {
            var parts = Enumerable.Range(0, MostComponents).Where(i => (bits & Bit(i)) != 0).Select(i => Names?[i] ?? i.ToString());
            return bits == 0 ? "" : $"{kind}({string.Join(", ", parts)})";
        }
    }

    private static UInt128 Bit(int index) => UInt128.One << index;

    private static UInt128 Bits(ReadOnlySpan<int> indices)
    {
        UInt128 bits = 0;
        foreach (int index in indices)
            bits |= Bit(index);
        return bits;
    }

    private static UInt128 Bits(ReadOnlySpan<Matcher<TEntity>> matchers)
    {
        UInt128 bits = 0;
        foreach (var matcher in matchers)
        {
            if (BitOperations.PopCount((ulong)matcher.Watched) + BitOperations.PopCount((ulong)(matcher.Watched >> 64)) != 1)
                throw new ArgumentException($"{matcher} names more than one component and cannot be part of another matcher");
            bits |= matcher.Watched;
        }
        return bits;
    }

    private static IReadOnlyList<string>? NamesOf(ReadOnlySpan<Matcher<TEntity>> matchers) => matchers.IsEmpty ? null : matchers[0].Names;
}

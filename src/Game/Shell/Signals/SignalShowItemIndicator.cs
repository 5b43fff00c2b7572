using System.Numerics;
using Keepshore.Game.Economy;
using Keepshore.Game.Monetization;

namespace Keepshore.Game.Shell.Signals;

/// <summary>Lets an icon with an amount rise from a point in the world. A waiting one takes in the amounts of its equals.</summary>
public sealed class SignalShowItemIndicator(EItemCategoryType category, string id, long amount, Vector3 worldPosition)
    : IEquatable<SignalShowItemIndicator>
{
    public readonly EItemCategoryType Category = category;
    public readonly string Id = id;
    public readonly Vector3 WorldPosition = worldPosition;
    public long Amount = amount;

    public static SignalShowItemIndicator Currency(CurrencyAmount amount, Vector3 worldPosition)
        => new(EItemCategoryType.Currency, amount.Id, amount.Amount, worldPosition);

    public bool Equals(SignalShowItemIndicator? other) => other is not null && Category == other.Category && Id == other.Id;

    public override bool Equals(object? obj) => Equals(obj as SignalShowItemIndicator);

    public override int GetHashCode() => HashCode.Combine(Category, Id);
}

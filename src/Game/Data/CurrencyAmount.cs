using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Data;

/// <summary>An amount of a currency. Each object has its own identity, so two equal amounts stay distinct.</summary>
public sealed class CurrencyAmount : IToJsonWithOutObject
{
    private string _id = "";

    public CurrencyAmount(CurrencyData? currency, long amount) => (Currency, Amount) = (currency, amount);

    [JsonConstructor]
    private CurrencyAmount()
    {
    }

    /// <summary>Id of the currency. An amount read from text has only this id, and no <see cref="Currency"/>.</summary>
    [JsonProperty]
    public string Id
    {
        get => _id.Length > 0 ? _id : Currency?.Id ?? "";
        set => _id = value;
    }

    [JsonProperty]
    public long Amount { get; private set; }

    [JsonIgnore]
    public CurrencyData? Currency { get; }

    /// <summary>Identity of this amount. Created on first use, since most amounts live only for a moment.</summary>
    [JsonIgnore]
    public string Guid => field ??= System.Guid.NewGuid().ToString();

    [JsonIgnore]
    public bool IsValid => Currency is not null;

    public void SetAmount(long amount) => Amount = Math.Max(0, amount);

    /// <summary>Raises a negative amount to zero, since it can be neither gained nor paid.</summary>
    public void RaiseToZero() => SetAmount(Amount);

    public void AddAmount(long amount) => SetAmount(Sum(Amount, amount));

    public bool IsEquivalent(CurrencyData? other) => other is not null && other.Id == Currency?.Id;

    public CurrencyAmount Copy() => new(Currency, Amount);

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        Id.ToJson(nameof(Id), writer);
        Amount.ToJson(nameof(Amount), writer);
    }

    /// <summary>Adds two amounts. Stops at the largest number instead of overflowing below zero.</summary>
    public static long Sum(long one, long other) => one > 0 && other > long.MaxValue - one ? long.MaxValue : one + other;

    /// <summary>Converts units at a rate, rounded down and limited to the largest number.</summary>
    public static long Exchange(long units, decimal rate) => (long)Math.Min(units * rate, long.MaxValue);

    public override string ToString() => $"{Currency?.Id} : {Amount}";
}

using Keepshore.Game.Data.Json;
using Newtonsoft.Json;

namespace Keepshore.Game.Economy.Currencies;

/// <summary>So much of a currency. Each value has its own identity, so two equal amounts stay two.</summary>
public sealed class CurrencyAmount : IToJsonWithOutObject
{
    private string _id = "";

    public CurrencyAmount(CurrencyData? currency, long amount) => (Currency, Amount) = (currency, amount);

    [JsonConstructor]
    private CurrencyAmount()
    {
    }

    /// <summary>What was read back from text has only its id until it is bound to the definition.</summary>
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

    /// <summary>Made when somebody asks, since most amounts live for a moment only.</summary>
    [JsonIgnore]
    public string Guid
    {
        get => field ??= System.Guid.NewGuid().ToString();
        private set;
    }

    [JsonIgnore]
    public bool IsValid => Currency is not null;

    public void SetNewGuid(string guid) => Guid = guid;

    public void SetAmount(long amount) => Amount = Math.Max(0, amount);

    /// <summary>It may have been made with less than nothing, which nobody can gain or pay.</summary>
    public void RaiseToZero() => SetAmount(Amount);

    public void AddAmount(long amount) => SetAmount(Sum(Amount, amount));

    public void RemoveAmount(long amount) => SetAmount(Amount - amount);

    public bool CanRemoveAmount(long amount) => Amount - amount >= 0;

    public bool IsEquivalent(CurrencyData? other) => other is not null && other.Id == Currency?.Id;

    public bool IsAmountEquivalent(CurrencyAmount? other)
        => other is { Currency: not null } && IsEquivalent(other.Currency) && other.Amount == Amount;

    public CurrencyAmount Copy() => new(Currency, Amount);

    public void ToJsonWithOutObject(JsonWriter writer)
    {
        Id.ToJson(nameof(Id), writer);
        Amount.ToJson(nameof(Amount), writer);
    }

    /// <summary>Stops at the largest number there is, where others would begin again below zero.</summary>
    public static long Sum(long one, long other) => one > 0 && other > long.MaxValue - one ? long.MaxValue : one + other;

    /// <summary>What so many units become at a rate, rounded down, up to the largest number there is.</summary>
    public static long Exchange(long units, decimal rate) => (long)Math.Min(units * rate, long.MaxValue);

    public override string ToString() => $"{Currency?.Id} : {Amount}";
}

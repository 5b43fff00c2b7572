using Keepshore.Engine.Objects;
using Keepshore.Game.Economy.Currencies;
using R3;

namespace Keepshore.Game.Economy.Stocks;

/// <summary>
/// The goods that a pile, a tent, a counter or a converter holds: the one truth about them. Pieces, signs and counters show it,
/// and its place in the save is rewritten whenever <see cref="OnChange"/> tells of a change.
/// </summary>
public sealed class Stock : IDisposable
{
    private readonly List<Shelf> _shelves = [];
    private readonly List<Claimed> _claims = [];
    private readonly Dictionary<string, CurrencyAccount> _accounts = [];
    private readonly Subject<string> _onChange = new();

    /// <summary>How many units of a good fit, whatever else is there.</summary>
    public Func<string, long> Capacity { get; set; } = static _ => long.MaxValue;

    /// <summary>How many units fit of all goods together.</summary>
    public long Limit { get; set; } = long.MaxValue;

    /// <summary>The good whose number has changed, told inside the call that changed it.</summary>
    public Observable<string> OnChange => _onChange;

    /// <summary>Units of all goods.</summary>
    public long Total { get; private set; }

    public long this[string good] => Find(good)?.Units ?? 0;

    /// <summary>Goods that are there, in the order in which they first came.</summary>
    public IEnumerable<(string Good, long Units)> Goods
    {
        get
        {
            foreach (var shelf in _shelves)
            {
                if (shelf.Units > 0)
                    yield return (shelf.Good, shelf.Units);
            }
        }
    }

    /// <summary>What payments of a currency fly into.</summary>
    public CurrencyAccount AccountOf(CurrencyData currency)
    {
        if (!_accounts.TryGetValue(currency.Id, out var account))
            _accounts.Add(currency.Id, account = new CurrencyAccount(currency, this));
        return account;
    }

    /// <summary>Units of a good that still fit.</summary>
    public long Room(string good) => Math.Max(0, Math.Min(Capacity(good) - this[good], Limit - Total));

    /// <summary>Takes in what fits and answers how much that was.</summary>
    public long Add(string good, long units)
    {
        units = Math.Min(units, Room(good));
        return units > 0 ? Change(good, units) : 0;
    }

    /// <summary>Gives out what is there and answers how much that was.</summary>
    public long Take(string good, long units)
    {
        units = Math.Min(units, this[good]);
        return units > 0 ? -Change(good, -units) : 0;
    }

    /// <summary>Units that nobody has set aside.</summary>
    /// <param name="but">Whose own claim does not count.</param>
    public long Free(string good, ISceneItem? but = null)
    {
        long free = this[good];
        foreach (var claim in _claims)
            free -= claim.Good == good && claim.Owner != but ? claim.Units : 0;
        return Math.Max(0, free);
    }

    /// <summary>
    /// Sets units aside for somebody, in place of what he had before of this good. The claim ends when it is disposed or
    /// its owner goes, whichever way he goes.
    /// </summary>
    public IDisposable Claim(ISceneItem owner, string good, long units)
    {
        _claims.RemoveAll(claim => claim.Owner == owner && claim.Good == good);
        var claim = new Claimed(owner, good, units);
        _claims.Add(claim);
        return Disposable.Create(() => _claims.Remove(claim)).TiedTo(owner);
    }

    /// <summary>Puts in what the save remembers, as far as it fits by now. Nobody is told.</summary>
    public void Restore(IEnumerable<KeyValuePair<string, long>> goods)
    {
        foreach (var (good, units) in goods)
        {
            long fitting = Math.Clamp(units, 0, Room(good));
            Provide(good).Units += fitting;
            Total += fitting;
        }
    }

    /// <summary>Writes all that is there into its place in the save.</summary>
    public void Save(Dictionary<string, long> place)
    {
        place.Clear();
        foreach (var (good, units) in Goods)
            place[good] = units;
    }

    public void Dispose() => _onChange.Dispose();

    private long Change(string good, long units)
    {
        var shelf = Provide(good);
        shelf.Units = CurrencyAmount.Sum(shelf.Units, units);
        Total = CurrencyAmount.Sum(Total, units);
        _onChange.OnNext(good);
        return units;
    }

    private Shelf? Find(string good)
    {
        foreach (var shelf in _shelves)
        {
            if (shelf.Good == good)
                return shelf;
        }
        return null;
    }

    private Shelf Provide(string good)
    {
        if (Find(good) is { } shelf)
            return shelf;
        _shelves.Add(shelf = new Shelf(good));
        return shelf;
    }

    private sealed class Shelf(string good)
    {
        public string Good => good;

        public long Units { get; set; }
    }

    private sealed class Claimed(ISceneItem owner, string good, long units)
    {
        public ISceneItem Owner => owner;

        public string Good => good;

        public long Units => units;
    }
}

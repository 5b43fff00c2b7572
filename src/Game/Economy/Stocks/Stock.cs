using Keepshore.Engine.Objects;
using Keepshore.Game.Economy.Currencies;
using R3;

namespace Keepshore.Game.Economy.Stocks;

/// <summary>
/// The goods that a pile, a tent, a counter or a converter holds: the one truth about them. Pieces, signs and counters show it,
/// and its place in the save is rewritten whenever <see cref="OnChange"/> tells of a change.
/// </summary>
public sealed class Stock
{
    private readonly List<Shelf> _shelves = [];
    private readonly List<StockClaim> _claims = [];
    private readonly Dictionary<string, CurrencyAccount> _accounts = [];
    private readonly Subject<string> _onChange = new();
    private readonly Subject<Unit> _onRestore = new();

    /// <summary>How many units of a good fit, whatever else is there.</summary>
    public Func<string, long> Capacity { get; set; } = static _ => long.MaxValue;

    /// <summary>How many units fit of all goods together.</summary>
    public long Limit { get; set; } = long.MaxValue;

    /// <summary>The good whose number has changed, told inside the call that changed it.</summary>
    public Observable<string> OnChange => _onChange;

    /// <summary>What the save remembers has come in. Who only shows it has to know; who writes the save does not.</summary>
    public Observable<Unit> OnRestore => _onRestore;

    /// <summary>Units of all goods.</summary>
    public long Total { get; private set; }

    /// <summary>Nothing more fits, of no good.</summary>
    public bool IsFull => Total >= Limit;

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

    /// <summary>Nobody pays any more. Who comes again begins anew, whatever is still in the air.</summary>
    public void StopPayments()
    {
        foreach (var account in _accounts.Values)
            account.StopIncoming();
    }

    /// <summary>Units of a good that still fit.</summary>
    public long Room(string good) => Math.Max(0, Math.Min(Capacity(good) - this[good], Limit - Total));

    /// <summary>Takes in what fits and answers how much that was.</summary>
    public long Add(string good, long units)
    {
        units = Math.Min(units, Room(good));
        return units > 0 ? Change(good, units) : 0;
    }

    /// <summary>Takes in all of it, also what does not fit: what somebody has paid must not be lost.</summary>
    public void Receive(string good, long units)
    {
        if (units > 0)
            Change(good, units);
    }

    /// <summary>Gives out what is there and answers how much that was.</summary>
    public long Take(string good, long units)
    {
        units = Math.Min(units, this[good]);
        return units > 0 ? -Change(good, -units) : 0;
    }

    /// <summary>Units that nobody has set aside.</summary>
    /// <param name="but">Whose own claim does not count.</param>
    public long Free(string good, ISceneItem? but = null) => this[good] - Claimed(good, but);

    /// <summary>Units that nobody is taking just now.</summary>
    public long Untaken(string good) => this[good] - Claimed(good, onlyTaking: true);

    /// <summary>Somebody is taking something just now.</summary>
    public bool IsBeingTaken => _claims.Exists(static claim => claim.IsTaking);

    /// <summary>
    /// Sets units aside for somebody, in place of what he had before of this good. The claim ends when it is disposed or
    /// its owner goes, whichever way he goes.
    /// </summary>
    /// <param name="isTaking">He is served already, so these come before all that others only wish for.</param>
    public IDisposable Claim(ISceneItem owner, string good, long units, bool isTaking = false)
    {
        _claims.Find(claim => claim.Owner == owner && claim.Good == good)?.Dispose();
        var claim = new StockClaim(this, owner, good, units, isTaking);
        _claims.Add(claim);
        return claim.TiedTo(owner);
    }

    /// <summary>Puts in what the save remembers.</summary>
    /// <returns>What has no place any more, since an update may have changed that. It is still the player's.</returns>
    public IReadOnlyList<(string Good, long Units)> Restore(IEnumerable<KeyValuePair<string, long>> goods)
    {
        var rest = new List<(string, long)>();
        foreach (var (good, units) in goods)
        {
            long fitting = Math.Clamp(units, 0, Room(good));
            Provide(good).Units += fitting;
            Total += fitting;
            if (units > fitting)
                rest.Add((good, units - fitting));
        }
        _onRestore.OnNext(Unit.Default);
        return rest;
    }

    /// <summary>Writes all that is there into its place in the save.</summary>
    public void Save(Dictionary<string, long> place)
    {
        place.Clear();
        foreach (var (good, units) in Goods)
            place[good] = units;
    }

    private long Change(string good, long units)
    {
        var shelf = Provide(good);
        shelf.Units = CurrencyAmount.Sum(shelf.Units, units);
        Total = CurrencyAmount.Sum(Total, units);
        _onChange.OnNext(good);
        return units;
    }

    private long Claimed(string good, ISceneItem? but = null, bool onlyTaking = false)
    {
        long units = 0;
        foreach (var claim in _claims)
            units += claim.Good == good && claim.Owner != but && (claim.IsTaking || !onlyTaking) ? claim.Units : 0;
        return Math.Min(units, this[good]);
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

    private sealed class StockClaim(Stock stock, ISceneItem owner, string good, long units, bool isTaking) : IDisposable
    {
        public ISceneItem Owner => owner;

        public string Good => good;

        public long Units => units;

        public bool IsTaking => isTaking;

        public void Dispose()
        {
            stock._claims.Remove(this);
            owner.Object.Lifetime.Remove(this);
        }
    }
}

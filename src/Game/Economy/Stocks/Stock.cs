using Keepshore.Game.Data;

namespace Keepshore.Game.Economy.Stocks;

/// <summary>
/// The goods in one place, such as a pile or a tent, or the paid part of a price. Nothing else holds these amounts: whatever displays
/// or saves them follows <see cref="OnChange"/>.
/// </summary>
public sealed class Stock
{
    private readonly List<Shelf> _shelves = [];
    private readonly List<StockClaim> _claims = [];
    private readonly Dictionary<string, CurrencyAccount> _accounts = [];
    private readonly Subject<string> _onChange = new();
    private readonly Subject<Unit> _onRestore = new();

    /// <summary>Capacity for one good in units, independent of the other goods.</summary>
    public Func<string, long> Capacity { get; set; } = static _ => long.MaxValue;

    /// <summary>Capacity for all goods together, in units.</summary>
    public long Limit { get; set; } = long.MaxValue;

    /// <summary>Emits the good whose amount has changed, during the call that changed it.</summary>
    public Observable<string> OnChange => _onChange;

    /// <summary>Emits when the saved goods were restored. Displays need this event; code that writes the save doesn't.</summary>
    public Observable<Unit> OnRestore => _onRestore;

    /// <summary>Units of all goods.</summary>
    public long Total { get; private set; }

    /// <summary>Whether all goods together have reached <see cref="Limit"/>.</summary>
    public bool IsFull => Total >= Limit;

    public long this[string good] => Find(good)?.Units ?? 0;

    /// <summary>The goods in stock, in the order in which they were first added.</summary>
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

    /// <summary>Returns the account for payments in a currency.</summary>
    public CurrencyAccount AccountOf(CurrencyData currency)
    {
        if (!_accounts.TryGetValue(currency.Id, out var account))
            _accounts.Add(currency.Id, account = new CurrencyAccount(currency, this));
        return account;
    }

    /// <summary>Stops all payments. Pieces in the air still land, but the next payments can begin at once.</summary>
    public void StopPayments()
    {
        foreach (var account in _accounts.Values)
            account.StopIncoming();
    }

    /// <summary>Returns how many more units of a good fit.</summary>
    public long Room(string good) => Math.Max(0, Math.Min(Capacity(good) - this[good], Limit - Total));

    /// <summary>Adds as many units as fit and returns their number.</summary>
    public long Add(string good, long units)
    {
        units = Math.Min(units, Room(good));
        return units > 0 ? Change(good, units) : 0;
    }

    /// <summary>Adds all units, even those that exceed the capacity, so that nothing earned is lost.</summary>
    public void Receive(string good, long units)
    {
        if (units > 0)
            Change(good, units);
    }

    /// <summary>Removes up to this number of units and returns how many were removed.</summary>
    public long Take(string good, long units)
    {
        units = Math.Min(units, this[good]);
        return units > 0 ? -Change(good, -units) : 0;
    }

    /// <summary>Returns the units that aren't reserved by a claim.</summary>
    /// <param name="except">Owner whose own claim is ignored.</param>
    public long Free(string good, ISceneItem? except = null) => this[good] - Claimed(good, except);

    /// <summary>Returns the units that can be handed out now. Claims of those who still wait don't count.</summary>
    public long FreeToServe(string good) => this[good] - Claimed(good, onlyTaking: true);

    /// <summary>Whether any goods are being taken at the moment.</summary>
    public bool IsBeingTaken => _claims.Exists(static claim => claim.IsTaking);

    /// <summary>
    /// Reserves units for an owner, replacing the owner's previous claim on this good. The claim ends when it is disposed or when
    /// its owner leaves the scene, for whatever reason.
    /// </summary>
    /// <param name="isTaking">Whether the owner is already being served. Such units take precedence over claims of those who still wait.</param>
    public IDisposable Claim(ISceneItem owner, string good, long units, bool isTaking = false)
    {
        _claims.Find(claim => claim.Owner == owner && claim.Good == good)?.Dispose();
        var claim = new StockClaim(this, owner, good, units, isTaking);
        _claims.Add(claim);
        return claim.TiedTo(owner);
    }

    /// <summary>Adds saved goods without reporting a change.</summary>
    /// <returns>Goods that no longer fit, for example after an update of the game. They still belong to the player.</returns>
    public IReadOnlyList<(string Good, long Units)> Restore(IEnumerable<KeyValuePair<string, long>> goods)
    {
        var rest = new List<(string, long)>();
        foreach (var (good, units) in goods)
        {
            long fitting = Math.Clamp(units, 0, Room(good));
            GetOrAddShelf(good).Units += fitting;
            Total += fitting;
            if (units > fitting)
                rest.Add((good, units - fitting));
        }
        _onRestore.OnNext(Unit.Default);
        return rest;
    }

    /// <summary>Replaces the saved amounts with the current ones.</summary>
    public void Save(Dictionary<string, long> saved)
    {
        saved.Clear();
        foreach (var (good, units) in Goods)
            saved[good] = units;
    }

    private long Change(string good, long units)
    {
        var shelf = GetOrAddShelf(good);
        shelf.Units = CurrencyAmount.Sum(shelf.Units, units);
        Total = CurrencyAmount.Sum(Total, units);
        _onChange.OnNext(good);
        return units;
    }

    private long Claimed(string good, ISceneItem? except = null, bool onlyTaking = false)
    {
        long units = 0;
        foreach (var claim in _claims)
            units += claim.Good == good && claim.Owner != except && (claim.IsTaking || !onlyTaking) ? claim.Units : 0;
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

    private Shelf GetOrAddShelf(string good)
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

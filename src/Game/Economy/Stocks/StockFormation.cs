using Keepshore.Engine.Flights;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Loot;
using Keepshore.Game.Services.Pools;

namespace Keepshore.Game.Economy.Stocks;

/// <summary>
/// Shows a stock as pieces that lie in places, and hands its goods out piece by piece. Only the stock holds the amounts: goods
/// count from the moment they are sent here, and no longer count as soon as they leave. Each child of the object is one place, in
/// order.
/// </summary>
public sealed class StockFormation : Component
{
    /// <summary>Time in which a piece appears or moves to another place, in seconds.</summary>
    private const float SettleTime = .18f;

    private readonly List<PlacedPiece> _pieces = [];
    private readonly List<Share> _shares = [];
    private GameConfig _config = null!;
    private PoolController _pool = null!;
    private LootShow _loot = null!;
    private FlightSystem _flights = null!;
    private TweenSystem _tweens = null!;
    private int _inAir;

    /// <summary>The value of <see cref="Total"/> after the last change of the stock.</summary>
    private long _lastTotal;
    private bool _isReceiving;

    /// <summary>The stock that is shown here.</summary>
    public Stock Stock { get; init; } = new();

    /// <summary>
    /// Goods that carriers have taken and not delivered yet. They are saved with the pile, so they lie here again if the game is
    /// left in the meantime.
    /// </summary>
    public Stock Lent { get; } = new();

    /// <summary>Whether a good of the stock is shown here. Other formations may show the rest of the same stock.</summary>
    public Func<string, bool> Shows { get; init; } = static _ => true;

    /// <summary>Number of visible pieces.</summary>
    public int Count => _pieces.Count;

    /// <summary>The good of the top piece, or null when no piece lies here.</summary>
    public string? TopGood => _pieces.Count > 0 ? _pieces[^1].Good : null;

    /// <summary>Maximum number of visible pieces: one per unit, as far as there are places.</summary>
    private int MaxPieces => (int)Math.Min(Object.Children.Count, Total);

    /// <summary>Units of the goods that are shown here.</summary>
    private long Total
    {
        get
        {
            long total = 0;
            foreach (var (good, units) in Stock.Goods)
                total += Shows(good) ? units : 0;
            return total;
        }
    }

    public void Construct(GameConfig config, PoolController pool, LootShow loot, FlightSystem flights, TweenSystem tweens)
    {
        _config = config;
        _pool = pool;
        _loot = loot;
        _flights = flights;
        _tweens = tweens;
        Stock.OnChange.Subscribe(_ => Follow()).TiedTo(this);
        Stock.OnRestore.Subscribe(_ => ShowAll()).TiedTo(this);
    }

    /// <summary>Restores saved goods in full, so that nothing earned is lost. The caller sets the capacity afterwards, since it may be lower now.</summary>
    public void Restore(IEnumerable<CurrencyAmount> amounts)
    {
        Stock.Limit = long.MaxValue;
        Stock.Restore(_config.DeserializeCurrencyAmounts(amounts).Select(static amount => KeyValuePair.Create(amount.Id, amount.Amount)));
    }

    /// <summary>Adds the whole amount to the stock at once and shows it flying here.</summary>
    /// <param name="pieces">Maximum number of pieces that fly.</param>
    public Flight Put(CurrencyAmount amount, Vector3 from, int pieces = 1)
    {
        var currency = amount.Currency ?? throw new ArgumentException("The amount has no currency", nameof(amount));
        _isReceiving = true;
        Stock.Receive(amount.Id, amount.Amount);
        _isReceiving = false;
        return _flights.Launch(new FlightPlan
        {
            Amount = amount.Amount,
            UnitsPerPiece = Math.Max(1, (amount.Amount + pieces - 1) / pieces),
            Gap = .07f,
            AirSeconds = currency.lootData.lootDropOnSpendData.durationDrop + currency.lootData.lootDropOnSpendData.durationFlyToTarget,
            IsOwed = false,
            Target = this,
            Show = _ => _loot.Carry(currency, from, PlaceOf(_pieces.Count + _inAir++), height: 0),
            Landed = piece =>
            {
                _inAir--;
                Arrange((int)Math.Min(_pieces.Count + piece.Units, MaxPieces));
            },
        });
    }

    /// <summary>Removes the top piece with its part of the goods. Returns null when there is none.</summary>
    /// <param name="goods">Goods to choose from; any good when null.</param>
    /// <param name="maxUnits">Maximum units to take of a good. The rest of a larger piece stays here.</param>
    public TakenPiece? Take(IReadOnlyCollection<string>? goods = null, Func<string, long>? maxUnits = null)
    {
        int top = _pieces.FindLastIndex(piece => goods?.Contains(piece.Good) != false && maxUnits?.Invoke(piece.Good) is not <= 0);
        if (top < 0)
            return null;
        var (good, piece) = _pieces[top];
        int pieces = CountOf(good);
        long share = (Stock[good] + pieces - 1) / pieces;
        var from = piece.Transform.Position;
        long max = maxUnits?.Invoke(good) ?? share;
        if (share <= max)
            Remove(top);
        long units = Stock.Take(good, Math.Min(share, max));
        return new TakenPiece(new CurrencyAmount(_config.GetCurrencyData(good), units), from);
    }

    /// <summary>Returns the number of pieces of these goods, or of all goods when null.</summary>
    public int CountOf(IReadOnlyCollection<string>? goods) => goods is null ? _pieces.Count : goods.Sum(CountOf);

    private int CountOf(string good)
    {
        int count = 0;
        foreach (var piece in _pieces)
            count += piece.Good == good ? 1 : 0;
        return count;
    }

    private void ShowAll()
    {
        _lastTotal = Total;
        Arrange(MaxPieces);
    }

    /// <summary>
    /// Adapts the pieces to the stock. Goods that fly here become visible when they land. A piece that was taken is not replaced, even
    /// if the stock has more units than pieces.
    /// </summary>
    private void Follow()
    {
        long total = Total;
        bool hasGrown = total > _lastTotal && !_isReceiving;
        _lastTotal = total;
        Arrange(hasGrown ? MaxPieces : Math.Min(_pieces.Count, MaxPieces));
    }

    /// <summary>Lays out this number of pieces, divided between the goods according to their amounts.</summary>
    private void Arrange(int count)
    {
        ShareOut(count);
        for (int i = 0; i < _pieces.Count; i++)
        {
            if (!TryKeep(_pieces[i].Good))
                Shrink(i--);
        }
        foreach (var (good, _, missing) in _shares)
        {
            for (int i = 0; i < missing; i++)
                Add(good);
        }
        FillGaps();
    }

    /// <summary>Divides the pieces: first each good gets one, then each further piece goes to the good that lacks most.</summary>
    private void ShareOut(int count)
    {
        _shares.Clear();
        foreach (var (good, units) in Stock.Goods)
        {
            if (_shares.Count < count && Shows(good))
                _shares.Add(new Share(good, (double)units * count / _lastTotal, 1));
        }
        for (int given = _shares.Count; given < count; given++)
        {
            int next = 0;
            for (int i = 1; i < _shares.Count; i++)
                next = _shares[i].Lacks > _shares[next].Lacks ? i : next;
            _shares[next] = _shares[next] with { Pieces = _shares[next].Pieces + 1 };
        }
    }

    /// <summary>Counts an existing piece against the share of its good. Returns false when that share is used up.</summary>
    private bool TryKeep(string good)
    {
        for (int i = 0; i < _shares.Count; i++)
        {
            if (_shares[i] is not { Pieces: > 0 } share || share.Good != good)
                continue;
            _shares[i] = share with { Pieces = share.Pieces - 1 };
            return true;
        }
        return false;
    }

    private void Add(string good)
    {
        if (_config.GetCurrencyData(good) is not { } currency)
            return;
        var piece = _pool.SpawnLootAnimation(currency);
        piece.Object.SetParent(PlaceOf(_pieces.Count));
        piece.Transform.LocalPosition = default;
        piece.Transform.LocalAngles = default;
        piece.Transform.LocalScale = new Vector3(.6f);
        _tweens.Scale(piece, 1, SettleTime).Ease(Eases.OutBack).TiedTo(piece);
        _pieces.Add(new PlacedPiece(good, piece));
    }

    private void Remove(int index) => Release(PickUp(index));

    /// <summary>Removes a piece whose goods were used up or sold. What was taken flies away instead.</summary>
    private void Shrink(int index)
    {
        var piece = PickUp(index);
        _tweens.Scale(piece, .01f, SettleTime).Ease(Eases.InQuad).TiedTo(piece).Then(() => Release(piece));
    }

    private LootAnimation PickUp(int index)
    {
        var piece = _pieces[index].Piece;
        _pieces.RemoveAt(index);
        _tweens.KillAll(piece);
        return piece;
    }

    private void Release(LootAnimation piece)
    {
        piece.Object.SetParent(null);
        _loot.Release(piece);
    }

    /// <summary>Moves the pieces to the first places, so that no gap remains.</summary>
    private void FillGaps()
    {
        for (int i = 0; i < _pieces.Count; i++)
        {
            var (piece, place) = (_pieces[i].Piece, PlaceOf(i));
            if (piece.Object.Parent == place)
                continue;
            // The piece may still be moving to its previous place.
            _tweens.KillAll(piece);
            piece.Transform.LocalScale = Vector3.One;
            piece.Object.SetParent(place, keepWorldPlace: true);
            _tweens.MoveLocal(piece, default, SettleTime).TiedTo(piece);
            _tweens.Rotate(piece, default, SettleTime).TiedTo(piece);
        }
    }

    /// <summary>Returns the place for a piece. Pieces without a place of their own share the last one.</summary>
    private SceneObject PlaceOf(int index) => Object.Children[Math.Min(index, Object.Children.Count - 1)];

    private readonly record struct PlacedPiece(string Good, LootAnimation Piece);

    /// <param name="Due">Exact, fractional number of pieces for the good.</param>
    private readonly record struct Share(string Good, double Due, int Pieces)
    {
        public double Lacks => Due - Pieces;
    }
}

/// <summary>Goods taken from a pile, and the position where they lay.</summary>
public readonly record struct TakenPiece(CurrencyAmount Amount, Vector3 From);

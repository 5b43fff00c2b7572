using System.Numerics;
using Keepshore.Engine.Flights;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Loot;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Shell.Pools;
using R3;

namespace Keepshore.Game.Economy.Piles;

/// <summary>
/// Shows a stock as pieces that lie in places, and lets goods come and go piece by piece. The stock alone knows how much there is:
/// goods are in it from the moment they are sent here, and out of it as soon as they leave. Each child of its object is one place, in order.
/// </summary>
public sealed class StockFormation : Component
{
    /// <summary>Seconds in which a piece finds its place.</summary>
    private const float SettleTime = .18f;

    private readonly List<Lying> _pieces = [];
    private readonly List<Share> _shares = [];
    private GameConfig _config = null!;
    private PoolController _pool = null!;
    private LootShow _loot = null!;
    private FlightSystem _flights = null!;
    private TweenSystem _tweens = null!;
    private long _total;
    private int _inAir;
    private bool _isReceiving;

    /// <summary>What lies here.</summary>
    public Stock Stock { get; init; } = new();

    /// <summary>What carriers have taken and not delivered yet. When the game is left meanwhile, it lies here again.</summary>
    public Stock Lent { get; } = new();

    /// <summary>Goods that are seen here while others lie elsewhere; all when nothing is said.</summary>
    public Func<string, bool> Shows { get; init; } = static _ => true;

    /// <summary>Pieces that are seen.</summary>
    public int Count => _pieces.Count;

    /// <summary>The good of the top piece; none when nothing lies here.</summary>
    public string? TopGood => _pieces.Count > 0 ? _pieces[^1].Good : null;

    /// <summary>As many as there are units, or places.</summary>
    private int Most => (int)Math.Min(Object.Children.Count, Total);

    /// <summary>Units that belong here.</summary>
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
        (_config, _pool, _loot, _flights, _tweens) = (config, pool, loot, flights, tweens);
        Stock.OnChange.Subscribe(_ => Follow()).TiedTo(this);
        Stock.OnRestore.Subscribe(_ => ShowAll()).TiedTo(this);
    }

    /// <summary>Lays down what the save remembers, all of it: what was earned is there although less fits by now.</summary>
    public void Restore(IEnumerable<CurrencyAmount> amounts)
    {
        Stock.Limit = long.MaxValue;
        Stock.Restore(_config.DeserializeCurrencyAmounts(amounts).Select(static amount => KeyValuePair.Create(amount.Id, amount.Amount)));
    }

    /// <summary>Takes an amount in, all of it, and lets it fly here from somewhere.</summary>
    /// <param name="pieces">In how many it flies.</param>
    public Flight Put(CurrencyAmount amount, Vector3 from, int pieces = 1)
    {
        var currency = amount.Currency ?? throw new ArgumentException("Only goods that there are can lie somewhere", nameof(amount));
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
                Arrange((int)Math.Min(_pieces.Count + piece.Units, Most));
            },
        });
    }

    /// <summary>Takes the top piece away with its part of the goods; nothing when there is none.</summary>
    /// <param name="goods">Only of these, if given.</param>
    public TakenPiece? Take(IReadOnlyCollection<string>? goods = null)
    {
        int top = _pieces.FindLastIndex(piece => goods?.Contains(piece.Good) != false);
        if (top < 0)
            return null;
        var (good, piece) = _pieces[top];
        int pieces = CountOf(good);
        var from = piece.Transform.Position;
        Remove(top);
        long units = Stock.Take(good, (Stock[good] + pieces - 1) / pieces);
        return new TakenPiece(new CurrencyAmount(_config.GetCurrencyData(good), units), from);
    }

    /// <summary>Pieces of these goods, or of all.</summary>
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
        _total = Total;
        Arrange(Most);
    }

    /// <summary>What flies here is seen when it lands, and what was taken leaves a gap.</summary>
    private void Follow()
    {
        long total = Total;
        bool hasGrown = total > _total && !_isReceiving;
        _total = total;
        Arrange(hasGrown ? Most : Math.Min(_pieces.Count, Most));
    }

    /// <summary>Lets so many pieces lie here, of each good its share.</summary>
    private void Arrange(int count)
    {
        ShareOut(count);
        for (int i = 0; i < _pieces.Count; i++)
        {
            if (!IsWanted(_pieces[i].Good))
                Remove(i--);
        }
        foreach (var (good, _, missing) in _shares)
        {
            for (int i = 0; i < missing; i++)
                Add(good);
        }
        LayDown();
    }

    /// <summary>Each good gets one piece at least, and each further piece goes to the one that lacks most.</summary>
    private void ShareOut(int count)
    {
        _shares.Clear();
        foreach (var (good, units) in Stock.Goods)
        {
            if (_shares.Count < count && Shows(good))
                _shares.Add(new Share(good, (double)units * count / _total, 1));
        }
        for (int given = _shares.Count; given < count; given++)
        {
            int next = 0;
            for (int i = 1; i < _shares.Count; i++)
                next = _shares[i].Lacks > _shares[next].Lacks ? i : next;
            _shares[next] = _shares[next] with { Pieces = _shares[next].Pieces + 1 };
        }
    }

    /// <summary>Counts a piece that lies here against the share of its good; false when that is used up.</summary>
    private bool IsWanted(string good)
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
        (piece.Transform.LocalPosition, piece.Transform.LocalAngles, piece.Transform.LocalScale) = (default, default, new Vector3(.6f));
        _tweens.Scale(piece, 1, SettleTime).Ease(Eases.OutBack).TiedTo(piece);
        _pieces.Add(new Lying(good, piece));
    }

    private void Remove(int index)
    {
        var piece = _pieces[index].Piece;
        _pieces.RemoveAt(index);
        _tweens.KillAll(piece);
        piece.Object.SetParent(null);
        _loot.Release(piece);
    }

    /// <summary>Closes the gaps.</summary>
    private void LayDown()
    {
        for (int i = 0; i < _pieces.Count; i++)
        {
            var (piece, place) = (_pieces[i].Piece, PlaceOf(i));
            if (piece.Object.Parent == place)
                continue;
            // It may still be on its way to the place before.
            _tweens.KillAll(piece);
            piece.Transform.LocalScale = Vector3.One;
            piece.Object.SetParent(place, keepWorldPlace: true);
            _tweens.MoveLocal(piece, default, SettleTime).TiedTo(piece);
            _tweens.Rotate(piece, default, SettleTime).TiedTo(piece);
        }
    }

    /// <summary>What has no place of its own goes to the last one.</summary>
    private SceneObject PlaceOf(int index) => Object.Children[Math.Min(index, Object.Children.Count - 1)];

    private readonly record struct Lying(string Good, LootAnimation Piece);

    /// <param name="Due">The exact number of pieces that it should have.</param>
    private readonly record struct Share(string Good, double Due, int Pieces)
    {
        public double Lacks => Due - Pieces;
    }
}

/// <summary>Goods that have left a pile, and the place where they lay.</summary>
public readonly record struct TakenPiece(CurrencyAmount Amount, Vector3 From);

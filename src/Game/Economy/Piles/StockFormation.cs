using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Loot;

namespace Keepshore.Game.Economy.Piles;

/// <summary>A pile of pieces. More may belong to it than have a place: those are counted but not seen.</summary>
public sealed class StockFormation : StockFormationBase
{
    private readonly List<StockData> _items = [];
    private readonly List<LootAnimation> _lootAnimations = [];
    private readonly List<CurrencyAmount> _currencyAmountsCache = [];

    public IReadOnlyList<StockData> Items => _items;

    /// <summary>In the order in which they came.</summary>
    public IReadOnlyList<LootAnimation> LootAnimations => _lootAnimations;

    public void Add(LootAnimation piece, StockData? item)
    {
        item?.LootAnimation = piece;
        _lootAnimations.Add(piece);
    }

    /// <summary>Takes a piece in. Where no more may be seen, it is added to another of its currency and answers no place: nobody needs it then.</summary>
    public StockData? Receive(LootAnimation piece, int maxVisualAmount)
    {
        var place = _lootAnimations.Count < maxVisualAmount ? GetFreeItem() : null;
        if (place is null && GetLastUsedItem(piece.currencyAmount!.Id)?.LootAnimation is { currencyAmount: { } amount })
        {
            amount.AddAmount(piece.currencyAmount.Amount);
            return null;
        }
        Add(piece, place);
        return place ?? _items[^1];
    }

    /// <summary>Lays a piece down on its place.</summary>
    public static void SetPositionInStock(LootAnimation piece, StockData item)
    {
        piece.Object.SetParent(item.Indicator);
        piece.Transform.LocalPosition = default;
        piece.Transform.LocalAngles = default;
    }

    public void Remove(LootAnimation piece)
    {
        GetItemByLootAnimation(piece)?.LootAnimation = null;
        _lootAnimations.Remove(piece);
    }

    public void Clear()
    {
        foreach (var item in _items)
            item.LootAnimation = null;
        _lootAnimations.Clear();
    }

    public StockData? GetFreeItem() => _items.Find(static item => item.LootAnimation is null);

    /// <summary>Below zero when more pieces came than there are places.</summary>
    public int GetFreeItemsCount() => _items.Count - _lootAnimations.Count;

    public StockData? GetItemByLootAnimation(LootAnimation piece) => _items.Find(item => item.LootAnimation == piece);

    public StockData? GetFirstItem(string currencyId) => _items.Find(item => item.LootAnimation?.currencyAmount?.Id == currencyId);

    public StockData? GetLastUsedItem(string currencyId) => _items.FindLast(item => item.LootAnimation?.currencyAmount?.Id == currencyId);

    /// <summary>Closes the gaps: the first pieces take the first places.</summary>
    public void ReapplyItems()
    {
        for (int i = 0; i < _items.Count; i++)
        {
            _items[i].LootAnimation = i < _lootAnimations.Count ? _lootAnimations[i] : null;
            if (_items[i].LootAnimation is { } piece)
                SetPositionInStock(piece, _items[i]);
        }
    }

    /// <summary>Units of all pieces, whatever their currency.</summary>
    public long GetSumCurrencyAmountsFromLootAnimations()
    {
        long sum = 0;
        foreach (var piece in _lootAnimations)
            sum = CurrencyAmount.Sum(sum, piece.currencyAmount?.Amount ?? 0);
        return sum;
    }

    /// <summary>What each piece is worth. The list is good until the next call.</summary>
    public IReadOnlyList<CurrencyAmount> GetCurrencyAmountsFromLootAnimations()
    {
        _currencyAmountsCache.Clear();
        foreach (var piece in _lootAnimations)
        {
            if (piece.currencyAmount is { } amount)
                _currencyAmountsCache.Add(amount.Copy());
        }
        return _currencyAmountsCache;
    }

    protected override void OnCreated()
    {
        foreach (var place in Object.Children)
            _items.Add(new StockData(place));
    }
}

/// <summary>Places where things wait. Each child of its object is one place, in order.</summary>
public abstract class StockFormationBase : Component
{
    /// <summary>Size of the models that <see cref="ShowTemplate"/> puts up.</summary>
    public Vector3 Scale { get; init; } = Vector3.One;

    /// <summary>Puts a model on every place that bears nothing.</summary>
    public void ShowTemplate(Template<SceneObject> template)
    {
        foreach (var place in Object.Children)
        {
            if (place.Children.Count == 0)
                place.Add(template.Make()).Transform.LocalScale = Scale;
        }
    }

    /// <summary>Takes the first thing off every place.</summary>
    public void ClearTemplates()
    {
        foreach (var place in Object.Children)
        {
            if (place.Children.Count > 0)
                place.Children[0].Destroy();
        }
    }
}

/// <summary>One place of a pile and the piece that lies there.</summary>
public sealed class StockData(SceneObject indicator)
{
    private Link<LootAnimation> _lootAnimation;

    public SceneObject Indicator => indicator;

    /// <summary>None once it is gone.</summary>
    public LootAnimation? LootAnimation
    {
        get => _lootAnimation.Value;
        set => _lootAnimation = value;
    }
}

using System.Numerics;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Loot;
using Keepshore.Game.Economy.Piles;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Monetization.Adverts;

namespace Keepshore.Game.Characters;

/// <summary>
/// Loads and unloads a character's back piece by piece, one job at a time. A piece is always on a back, on a pile or in the purse,
/// whoever is called away.
/// </summary>
internal sealed class CharacterLoading(CharacterView character, CharacterStack stack)
{
    /// <summary>The longest pause between two pieces.</summary>
    private const float LongestPause = .1f;

    private GameConfig _config = null!;
    private ICurrencyController _purse = null!;
    private LootShow _loot = null!;
    private TweenSystem _tweens = null!;
    private SignalBus _signals = null!;
    private Tween _job;

    /// <summary>Where a worker's load comes from and still belongs to. The hero's is his own.</summary>
    private StockFormation? _lender;

    public bool IsRunning => _job.IsRunning;

    public void Construct(GameConfig config, ICurrencyController purse, LootShow loot, TweenSystem tweens, SignalBus signals)
        => (_config, _purse, _loot, _tweens, _signals) = (config, purse, loot, tweens, signals);

    /// <summary>Throws everything off: into the purse, or to a place on the ground.</summary>
    public void DropAll(Vector3? target)
    {
        // What came while he was throwing goes too.
        _job.Kill();
        MovePieces(stack.Pieces.Count, DropTop, target is null ? ShowAd : null);

        void DropTop()
        {
            if (stack.RemoveTop() is not { } piece)
                return;
            if (target is { } goal)
                _purse.ThrowOnTheGround(piece.currencyAmount!, piece.Transform.Position, goal);
            else
                _purse.SpendToResourcePanel(piece.currencyAmount!, piece.Transform.Position);
            _loot.Release(piece);
        }
    }

    /// <summary>Lets everything vanish.</summary>
    public void ClearAll()
    {
        if (!IsRunning)
            MovePieces(stack.Pieces.Count, RemoveTop);

        void RemoveTop()
        {
            if (stack.RemoveTop() is { } piece)
                _loot.Release(piece);
        }
    }

    /// <summary>Brings its top pieces to a pile as long as there is room.</summary>
    public bool LayDown(StockFormation pile, Action? complete) => !IsRunning && !pile.Stock.IsFull && stack.Pieces.Count > 0 && BeginToLayDown(pile, complete);

    /// <summary>Brings a stock what it has room for, the lowest pieces first.</summary>
    public bool Bring(Stock goods, ISceneItem target) => !IsRunning && FindWanted(goods) is not null && BeginToBring(goods, target);

    /// <summary>Takes the top pieces of a pile.</summary>
    public bool TakeUp(StockFormation pile, Action? complete, IReadOnlyCollection<string>? currencyIds)
    {
        if (IsRunning)
            return false;
        _lender = character.IsMainPlayer ? null : pile;
        int count = Math.Min(stack.Free, pile.CountOf(currencyIds));
        return count > 0 && BeginToTakeUp(pile, count, complete, currencyIds);
    }

    /// <summary>Takes an amount in no more pieces than fit. The first bears what cannot be shared.</summary>
    public void Share(CurrencyAmount amount, Vector3 from)
    {
        int free = stack.Free;
        for (int i = 0; i < Math.Min(amount.Amount, free); i++)
            stack.TryTake(new CurrencyAmount(amount.Currency, amount.Amount / free + (i == 0 ? amount.Amount % free : 0)), from);
    }

    /// <summary>Gives everything back before the character goes: a worker's load to its pile. What the hero carried is still his.</summary>
    public void Release()
    {
        foreach (var piece in stack.Pieces)
        {
            if (_lender is { IsGone: false } && piece.currencyAmount is { } amount)
                _lender.Stock.Receive(amount.Id, _lender.Lent.Take(amount.Id, amount.Amount));
        }
        stack.Release();
    }

    // Whoever waits asks in every step. So what each move needs is made only when one begins.

    private bool BeginToLayDown(StockFormation pile, Action? complete) => MovePieces(stack.Pieces.Count, () =>
    {
        // Others may have filled it meanwhile.
        if (pile.Stock.IsFull || stack.RemoveTop() is not { } piece)
            return;
        pile.Put(piece.currencyAmount!, piece.Transform.Position);
        _loot.Release(piece);
    }, complete);

    private bool BeginToTakeUp(StockFormation pile, int count, Action? complete, IReadOnlyCollection<string>? currencyIds) => MovePieces(count, () =>
    {
        if (!stack.CanStack || pile.Take(currencyIds) is not { } taken)
            return;
        stack.TryTake(taken.Amount, taken.From);
        _lender?.Lent.Receive(taken.Amount.Id, taken.Amount.Amount);
    }, complete);

    private bool BeginToBring(Stock goods, ISceneItem target) => MovePieces(stack.Pieces.Count, () =>
    {
        if (FindWanted(goods) is not { currencyAmount: { } amount } piece)
            return;
        long brought = goods.Add(amount.Id, amount.Amount);
        amount.RemoveAmount(brought);
        _lender?.Lent.Take(amount.Id, brought);
        if (amount.Amount > 0)
            return;
        stack.Remove(piece);
        piece.Object.SetParent(target.Object, keepWorldPlace: true);
        _tweens.MoveLocal(piece, default, CharacterStack.SecondsToBack).Then(() => _loot.Release(piece));
    });

    /// <summary>
    /// The lowest piece that a stock has room for. Large pieces are shared: else they would wait for an empty stock, which a rest too small
    /// to work with keeps from being empty.
    /// </summary>
    private LootAnimation? FindWanted(Stock goods)
    {
        for (int i = 0; i < stack.Pieces.Count; i++)
        {
            if (stack.Pieces[i] is { currencyAmount: { } amount } piece && goods.Room(amount.Id) is > 0 and var room && room >= Math.Min(amount.Amount, goods.Capacity(amount.Id) / 2))
                return piece;
        }
        return null;
    }

    /// <summary>Does something for each of so many pieces, one after the other; all together never take long. False when there are none.</summary>
    private bool MovePieces(int count, Action move, Action? complete = null)
    {
        if (count <= 0)
            return false;
        float pause = MathF.Min(LongestPause, _config.maxDropDuration / count);
        _job = _tweens.Sequence().TiedTo(character);
        for (int i = 0; i < count; i++)
            _job.CallAt(i * pause, move);
        if (complete is not null)
            _job.Then(complete);
        return true;
    }

    private void ShowAd() => _signals.Fire(new SignalShowInterstitial("ad_interstitial_resource_converted"));
}

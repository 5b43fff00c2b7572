using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Loot;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Pools;

namespace Keepshore.Game.Characters;

/// <summary>
/// Loads and unloads a character's back piece by piece, one job at a time. A piece leaves its old place and is booked at the new one
/// in the same step, so that nothing is lost when a job is broken off.
/// </summary>
internal sealed class CharacterLoading(CharacterView character, CharacterStack stack)
{
    /// <summary>Maximum pause between two pieces, in seconds.</summary>
    private const float MaxPause = .1f;

    /// <summary>Maximum units in a piece that a carrier takes, so that each one fits into a machine of the first level. He can't divide it there.</summary>
    private const int MaxCarried = 25;

    private GameConfig _config = null!;
    private ICurrencyController _purse = null!;
    private LootShow _loot = null!;
    private TweenSystem _tweens = null!;
    private SignalBus _signals = null!;
    private Tween _job;

    /// <summary>The pile from which a carrier took his load, which still belongs to it. Null for everybody else: the hero owns what he takes.</summary>
    private StockFormation? _sourcePile;

    public bool IsRunning => _job.IsRunning;

    public void Construct(GameConfig config, ICurrencyController purse, LootShow loot, TweenSystem tweens, SignalBus signals)
    {
        _config = config;
        _purse = purse;
        _loot = loot;
        _tweens = tweens;
        _signals = signals;
    }

    /// <summary>Throws off the whole load: into the purse, or to a place on the ground.</summary>
    public void DropAll(Vector3? target)
    {
        // The job is restarted, so that pieces which arrived in the meantime are thrown off too.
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

    /// <summary>Removes the whole load without giving it to anyone. Does nothing while another job is running.</summary>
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

    /// <summary>Moves pieces from the top of the back to a pile as long as it has room.</summary>
    public bool UnloadToPile(StockFormation pile, Action? complete)
        => !IsRunning && !pile.Stock.IsFull && stack.Pieces.Count > 0 && BeginUnloadToPile(pile, complete);

    /// <summary>Moves the pieces that fit into a stock, the lowest first.</summary>
    public bool UnloadToStock(Stock goods, ISceneItem target) => !IsRunning && FindFitting(goods) is not null && BeginUnloadToStock(goods, target);

    /// <summary>Loads the top pieces of a pile.</summary>
    /// <param name="target">Where a carrier brings them: he takes no more than there is room for.</param>
    public bool LoadFromPile(StockFormation pile, Action? complete, IReadOnlyCollection<string>? currencyIds, Stock? target)
    {
        if (IsRunning)
            return false;
        _sourcePile = character.IsMainPlayer ? null : pile;
        int count = Math.Min(stack.Free, pile.CountOf(currencyIds));
        return count > 0 && BeginLoadFromPile(pile, count, complete, currencyIds, target);
    }

    /// <summary>
    /// Takes an amount in as many pieces as fit. Each is worth an equal share, and the first one also the remainder. With more free places than units,
    /// the first piece is worth the whole amount, and the others only show how many units there are.
    /// </summary>
    public void TakeInPieces(CurrencyAmount amount, Vector3 from)
    {
        int free = stack.Free;
        for (int i = 0; i < Math.Min(amount.Amount, free); i++)
            stack.TryTake(new CurrencyAmount(amount.Currency, amount.Amount / free + (i == 0 ? amount.Amount % free : 0)), from);
    }

    /// <summary>Gives a carrier's load back to its pile, before the character is removed. The hero's load stays saved as his.</summary>
    public void Release()
    {
        foreach (var piece in stack.Pieces)
        {
            if (_sourcePile is { IsGone: false } && piece.currencyAmount is { } amount)
                _sourcePile.Stock.Receive(amount.Id, _sourcePile.Lent.Take(amount.Id, amount.Amount));
        }
        stack.Release();
    }

    // Waiting characters ask in every step, so the closures of a job are created only when it begins.

    private bool BeginUnloadToPile(StockFormation pile, Action? complete) => MovePieces(stack.Pieces.Count, () =>
    {
        // Others may have filled the pile in the meantime.
        if (pile.Stock.IsFull || stack.RemoveTop() is not { } piece)
            return;
        pile.Put(piece.currencyAmount!, piece.Transform.Position);
        _loot.Release(piece);
    }, complete);

    private bool BeginLoadFromPile(StockFormation pile, int count, Action? complete, IReadOnlyCollection<string>? currencyIds, Stock? target)
    {
        Func<string, long>? maxUnits = character.IsMainPlayer ? null
            : good => Math.Min(MaxCarried, (target?.Room(good) ?? long.MaxValue) - stack.UnitsOf(good));
        return MovePieces(count, () =>
        {
            if (!stack.CanStack || pile.Take(currencyIds, maxUnits) is not { } taken)
                return;
            stack.TryTake(taken.Amount, taken.From);
            _sourcePile?.Lent.Receive(taken.Amount.Id, taken.Amount.Amount);
        }, complete);
    }

    private bool BeginUnloadToStock(Stock goods, ISceneItem target) => MovePieces(stack.Pieces.Count, () =>
    {
        if (FindFitting(goods) is not { currencyAmount: { } amount } piece)
            return;
        goods.Add(amount.Id, amount.Amount);
        _sourcePile?.Lent.Take(amount.Id, amount.Amount);
        stack.Remove(piece);
        piece.Object.SetParent(target.Object, keepWorldPlace: true);
        _tweens.MoveLocal(piece, default, CharacterStack.FlightTime).Then(() =>
        {
            _loot.Release(piece);
            // Carriers work all day, so only the hero's goods are heard.
            if (character.IsMainPlayer)
                _signals.Fire(new SignalPlaySoundFx(amount.Currency!.soundSpendCurrency));
        });
    });

    /// <summary>Returns a piece that fits into a stock. Of each good, only the lowest piece counts.</summary>
    private LootAnimation? FindFitting(Stock goods)
    {
        for (int i = 0; i < stack.Pieces.Count; i++)
        {
            if (stack.Pieces[i] is { currencyAmount: { } amount } piece && amount.Amount <= goods.Room(amount.Id) && stack.GetPieces(amount.Id)[^1] == piece)
                return piece;
        }
        return null;
    }

    /// <summary>Begins a job that runs an action once for each piece, within a maximum total time. Returns false when there are no pieces.</summary>
    private bool MovePieces(int count, Action move, Action? complete = null)
    {
        if (count <= 0)
            return false;
        float pause = MathF.Min(MaxPause, _config.maxDropDuration / count);
        _job = _tweens.Sequence().TiedTo(character);
        for (int i = 0; i < count; i++)
            _job.CallAt(i * pause, move);
        if (complete is not null)
            _job.Then(complete);
        return true;
    }

    private void ShowAd() => _signals.Fire(new SignalShowInterstitial("ad_interstitial_resource_converted"));
}

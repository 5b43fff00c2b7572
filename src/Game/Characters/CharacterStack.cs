using Keepshore.Engine.Solids;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Loot;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Characters;

/// <summary>
/// The goods on a character's back, in columns one behind the other. A piece counts as carried from the moment it is taken; its flight to
/// the back is only animation. The hero's load is saved.
/// </summary>
internal sealed class CharacterStack(CharacterView character)
{
    /// <summary>Flight time of a piece to or from the back.</summary>
    public const float FlightTime = .25f;

    private readonly Subject<CurrencyAmount> _onStack = new();
    private readonly List<LootAnimation> _pieces = [];
    private readonly List<LootAnimation> _piecesOfCurrency = [];
    private GameConfig _config = null!;
    private PoolController _pool = null!;
    private LootShow _loot = null!;
    private TweenSystem _tweens = null!;
    private SignalBus _signals = null!;
    private IGameDataController _save = null!;

    /// <summary>The value of each piece that lands on the back.</summary>
    public Observable<CurrencyAmount> OnStack => _onStack;

    /// <summary>The carried pieces, from the bottom up.</summary>
    public IReadOnlyList<LootAnimation> Pieces => _pieces;

    /// <summary>Number of further pieces that it can carry; negative when its load exceeds the maximum.</summary>
    public int Free => character.MaxStack - _pieces.Count;

    public bool CanStack => character.StackRoot is not null && Free > 0;

    public void Construct(
        GameConfig config, PoolController pool, LootShow loot, TweenSystem tweens, SignalBus signals, IGameDataController save, ISceneController scenes)
    {
        _config = config;
        _pool = pool;
        _loot = loot;
        _tweens = tweens;
        _signals = signals;
        _save = save;
        // The load isn't needed on a journey and would hide the hero in a fight. It is kept all the same.
        character.StackRoot?.IsActive = !scenes.IsTravelLevel;
    }

    /// <summary>Loads the hero with what he carried when the game was saved.</summary>
    public void Restore()
    {
        if (!character.IsMainPlayer)
            return;
        foreach (var amount in _config.DeserializeCurrencyAmounts(_save.CurrentGameData.MainPlayerStack))
        {
            var piece = _pool.SpawnLootAnimation(amount.Currency!);
            piece.currencyAmount = amount;
            Put(piece);
            piece.Transform.LocalPosition = GetPlace(_pieces.Count - 1);
            piece.Transform.LocalAngles = Lie(piece).Angles;
        }
    }

    public bool TryTake(LootAnimation piece)
    {
        if (!CanStack || piece.currencyAmount is not { } amount)
            return false;
        Take(piece, amount);
        return true;
    }

    /// <summary>
    /// Adds the yield of one blow as one piece. Without room for another piece, the yield is added to the top piece of the same currency. If there is
    /// none, the new piece exceeds the maximum, so that nothing is lost.
    /// </summary>
    public void Gather(CurrencyAmount amount, Vector3 from)
    {
        if (!CanStack && GetPieces(amount.Id) is [var top, ..])
        {
            top.currencyAmount!.AddAmount(amount.Amount);
            Save();
            return;
        }
        Take(amount, from);
    }

    /// <summary>Takes an amount as one new piece that flies in from a point; returns false when there is no room.</summary>
    public bool TryTake(CurrencyAmount amount, Vector3 from)
    {
        if (!CanStack)
            return false;
        Take(amount, from);
        return true;
    }

    /// <summary>Returns the pieces of a currency, the top one first. The list is valid until the next call.</summary>
    public IReadOnlyList<LootAnimation> GetPieces(string currencyId)
    {
        _piecesOfCurrency.Clear();
        for (int i = _pieces.Count - 1; i >= 0; i--)
        {
            if (_pieces[i].currencyAmount?.Id == currencyId)
                _piecesOfCurrency.Add(_pieces[i]);
        }
        return _piecesOfCurrency;
    }

    public long UnitsOf(string currencyId)
    {
        long units = 0;
        foreach (var piece in _pieces)
            units += piece.currencyAmount is { } amount && amount.Id == currencyId ? amount.Amount : 0;
        return units;
    }

    /// <summary>Detaches a piece and leaves it where it is; the pieces above it move down. The caller then owns the piece.</summary>
    public void Remove(LootAnimation piece)
    {
        if (!_pieces.Remove(piece))
            return;
        _tweens.KillAll(piece);
        piece.Object.SetParent(null, keepWorldPlace: true);
        for (int i = 0; i < _pieces.Count; i++)
            _pieces[i].Transform.LocalPosition = GetPlace(i);
        ShowLoad();
        Save();
    }

    /// <summary>Detaches the top piece, if there is one.</summary>
    public LootAnimation? RemoveTop()
    {
        if (_pieces.Count == 0)
            return null;
        var piece = _pieces[^1];
        Remove(piece);
        return piece;
    }

    /// <summary>Returns the pieces to the pool before the character is removed.</summary>
    public void Release()
    {
        foreach (var piece in _pieces)
        {
            _tweens.KillAll(piece);
            _loot.Release(piece);
        }
        _pieces.Clear();
    }

    /// <summary>Shows whether the character carries something, and whether its back is full.</summary>
    public void ShowLoad()
    {
        bool isSeen = character.StackRoot is { IsActive: true };
        character.Animator?.SetFlag(CharacterMotions.Carrying, isSeen && _pieces.Count > 0);
        character.LoadSign?.Show(isSeen && Free <= 0);
    }

    /// <summary>Saves the hero's load, for example after a piece has become worth more or less.</summary>
    public void Save()
    {
        if (!character.IsMainPlayer)
            return;
        _save.CurrentGameData.MainPlayerStack = [.. _pieces.Select(static piece => piece.currencyAmount!)];
        _signals.Fire(new SignalSaveGame());
    }

    private void Take(CurrencyAmount amount, Vector3 from)
    {
        var piece = _pool.SpawnLootAnimation(amount.Currency!);
        piece.Transform.Position = from;
        piece.currencyAmount = amount;
        Take(piece, amount);
    }

    private void Take(LootAnimation piece, CurrencyAmount amount)
    {
        Put(piece);
        _tweens.MoveLocal(piece, GetPlace(_pieces.Count - 1), FlightTime).Then(() => Land(piece, amount));
        _tweens.Rotate(piece, Lie(piece).Angles, FlightTime);
        Save();
    }

    private void Land(LootAnimation piece, CurrencyAmount amount)
    {
        // Its place is lower now if pieces below it were removed during the flight.
        piece.Transform.LocalPosition = GetPlace(_pieces.IndexOf(piece));
        _onStack.OnNext(amount);
    }

    private void Put(LootAnimation piece)
    {
        piece.Object.SetParent(character.StackRoot, keepWorldPlace: true);
        _pieces.Add(piece);
        ShowLoad();
    }

    /// <summary>Returns the place of a piece. Behind each full column the next one begins.</summary>
    private Vector3 GetPlace(int index)
    {
        var (angles, thickness, middle) = Lie(_pieces[index]);
        int column = index / _config.playerStackMaxHeight;
        float height = 0;
        for (int i = column * _config.playerStackMaxHeight; i < index; i++)
            height += Lie(_pieces[i]).Thickness;
        return new Vector3(0, height + thickness / 2, -column * _config.stackElementWidth) - Vector3.Transform(middle, Transform.RotationOf(angles));
    }

    /// <summary>Returns how a piece lies across the back. One that stands on the ground, such as a sheaf, is laid on its side.</summary>
    private static (Vector3 Angles, float Thickness, Vector3 Middle) Lie(LootAnimation piece)
    {
        var box = piece.Object.Find<Model>(alsoInactive: true)?.Solid.Bounds ?? default;
        bool isUpright = box.Size.Y > box.Size.X;
        return (isUpright ? new Vector3(0, 0, 90) : Vector3.Zero, MathF.Min(isUpright ? box.Size.X : box.Size.Y, box.Size.Z), box.Centre);
    }
}

using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Economy;
using Keepshore.Game.Economy.Loot;
using Keepshore.Game.Shell.Signals;
using R3;

namespace Keepshore.Game.Characters;

/// <remarks>
/// It carries pieces of goods on its back, in columns one behind the other. A piece is carried from the moment it is taken; its way
/// there is only shown. What the hero carries is saved.
/// </remarks>
public sealed partial class CharacterView : ILootCarrier
{
    private const string CarryingFlag = "Stack";
    private const float SecondsToBack = .25f;

    /// <summary>The longest pause between two pieces that are thrown off.</summary>
    private const float DropPause = .1f;

    /// <summary>Pieces stand on the ground and lie across the back, so they are moved by half their length.</summary>
    private const float HalfPiece = .3f;

    private static readonly Vector3 Lying = new(0, 0, 90);

    private readonly Subject<CurrencyAmount> _onStack = new();
    private readonly List<LootAnimation> _stack = [];
    private readonly List<LootAnimation> _lootAnimationsFromStackByCurrencyId = [];
    private Tween _dropTween;

    public SceneObject? StackRoot { get; init; }

    /// <summary>Seen while there is no room for more.</summary>
    public SceneObject? MaxStackIndicator { get; init; }

    /// <summary>How many pieces it can carry.</summary>
    public int MaxStack => Blackboard.MaxStack.Value;

    /// <summary>The carried pieces from the bottom up.</summary>
    public IReadOnlyList<LootAnimation> Stack => _stack;

    /// <summary>What every piece that lands on the back is worth.</summary>
    public Observable<CurrencyAmount> OnStack => _onStack;

    public bool CanStack() => StackRoot is not null && _stack.Count < MaxStack;

    public bool IsEmptyStack() => _stack.Count == 0;

    /// <summary>He may take up again what he threw down.</summary>
    public bool HasDropTriggerZoneActive { get; set; }

    /// <summary>Whether there is something to throw off and nothing is being thrown off yet.</summary>
    public bool CanDrop() => !IsEmptyStack() && !_dropTween.IsRunning;

    public bool TryTake(LootAnimation piece)
    {
        if (!CanStack() || piece.currencyAmount is not { } amount)
            return false;
        Put(piece);
        Services.Tweens.MoveLocal(piece, GetPlaceInStack(_stack.Count - 1), SecondsToBack).Then(() => _onStack.OnNext(amount));
        Services.Tweens.Rotate(piece, Lying, SecondsToBack);
        SaveStack();
        return true;
    }

    /// <summary>The carried pieces of a currency, the top one first.</summary>
    public IReadOnlyList<LootAnimation> GetLootAnimationsFromStackByCurrencyId(string currencyId)
    {
        _lootAnimationsFromStackByCurrencyId.Clear();
        for (int i = _stack.Count - 1; i >= 0; i--)
        {
            if (_stack[i].currencyAmount?.Id == currencyId)
                _lootAnimationsFromStackByCurrencyId.Add(_stack[i]);
        }
        return _lootAnimationsFromStackByCurrencyId;
    }

    /// <summary>Lets go of a piece where it is; those above it sink down. It belongs to whoever asked for it.</summary>
    public void RemoveLootFromStack(LootAnimation piece)
    {
        if (!_stack.Remove(piece))
            return;
        Services.Tweens.KillAll(piece);
        piece.Object.SetParent(null, keepWorldPlace: true);
        for (int i = 0; i < _stack.Count; i++)
            _stack[i].Transform.LocalPosition = GetPlaceInStack(i);
        ShowLoad();
        SaveStack();
    }

    /// <summary>Throws everything off, the top piece first: into the purse, or to a place on the ground.</summary>
    public void DropLoot(Vector3? target = null)
    {
        // What came while he was throwing goes too.
        _dropTween.Kill();
        if (!IsEmptyStack())
            MovePieces(_stack.Count, () => DropTopPiece(target), target is null ? ShowAd : null);
    }

    /// <summary>Gives the pieces back before the character goes. What the hero carried is still his.</summary>
    public void ReleaseStack()
    {
        foreach (var piece in _stack)
            Services.Loot.Release(piece);
        _stack.Clear();
    }

    /// <summary>Loads the hero with what he carried when he was last seen.</summary>
    private void RestoreStack()
    {
        if (!IsMainPlayer || Services.Save.MainPlayerStack is not { } saved)
            return;
        foreach (var amount in Services.Config.DeserializeCurrencyAmounts(saved))
        {
            var piece = Services.Pool.SpawnLootAnimation(amount.Currency!);
            piece.currencyAmount = amount;
            Put(piece);
            piece.Transform.LocalPosition = GetPlaceInStack(_stack.Count - 1);
            piece.Transform.LocalAngles = Lying;
        }
    }

    private void Put(LootAnimation piece)
    {
        piece.Object.SetParent(StackRoot, keepWorldPlace: true);
        _stack.Add(piece);
        ShowLoad();
    }

    private void ShowLoad()
    {
        Animator?.SetFlag(CarryingFlag, !IsEmptyStack());
        MaxStackIndicator?.IsActive = _stack.Count >= MaxStack;
    }

    /// <summary>Columns are of one height and grow backwards.</summary>
    private Vector3 GetPlaceInStack(int index)
    {
        int column = index / Services.Config.playerStackMaxHeight;
        float height = 0;
        for (int i = column * Services.Config.playerStackMaxHeight; i < index; i++)
            height += _stack[i].currencyAmount!.Currency!.lootData.sizeInStack;
        return new Vector3(HalfPiece, height, -column * Services.Config.stackElementWidth);
    }

    /// <summary>Does something for each of so many pieces, one after the other; all together never take long.</summary>
    private void MovePieces(int count, Action move, Action? complete = null)
    {
        float pause = MathF.Min(DropPause, Services.Config.maxDropDuration / count);
        _dropTween = Services.Tweens.Sequence().TiedTo(this);
        for (int i = 0; i < count; i++)
            _dropTween.CallAt(i * pause, move);
        if (complete is not null)
            _dropTween.Then(complete);
    }

    private void DropTopPiece(Vector3? target)
    {
        if (IsEmptyStack())
            return;
        var piece = _stack[^1];
        var (amount, place) = (piece.currencyAmount!, piece.Transform.Position);
        RemoveLootFromStack(piece);
        if (target is { } goal)
            Services.Currency.ThrowOnTheGround(amount, place, goal);
        else
            Services.Currency.SpendToResourcePanel(amount, place);
        Services.Loot.Release(piece);
    }

    private void ShowAd() => Services.Signals.Fire(new SignalShowInterstitial("ad_interstitial_resource_converted"));

    private void SaveStack()
    {
        if (!IsMainPlayer)
            return;
        Services.Save.MainPlayerStack = [.. _stack.Select(static piece => piece.currencyAmount!)];
        Services.Signals.Fire(new SignalSaveGame());
    }
}

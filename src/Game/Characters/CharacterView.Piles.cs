using System.Numerics;
using Keepshore.Game.Economy;
using Keepshore.Game.Economy.Formations;

namespace Keepshore.Game.Characters;

/// <remarks>Workers carry goods between piles, customers take home what they bought. A piece is always on a back or on a pile, whoever is called away.</remarks>
public sealed partial class CharacterView
{
    /// <summary>Brings its top pieces to a pile; false when it has none or there is no room.</summary>
    /// <param name="maxResourceAmount">Units that the pile can hold.</param>
    /// <param name="maxVisualAmount">Pieces that may be seen there.</param>
    public bool DropLootInStockZone(StockFormation pile, int maxResourceAmount, int maxVisualAmount, Action? complete = null)
    {
        int count = RoomFor(_stack.Count);
        if (count <= 0 || !CanDrop())
            return false;
        MovePieces(count, LayDown, complete);
        return true;

        int RoomFor(int pieces) => CharactersHelper.GetDropCount(pieces, maxResourceAmount, (int)Math.Min(int.MaxValue, pile.GetSumCurrencyAmountsFromLootAnimations()));

        void LayDown()
        {
            // Others may have filled it meanwhile.
            if (IsEmptyStack() || RoomFor(1) <= 0)
                return;
            var piece = _stack[^1];
            RemoveLootFromStack(piece);
            if (pile.Receive(piece, maxVisualAmount) is not { } place)
            {
                Services.Loot.Release(piece);
                return;
            }
            piece.Object.SetParent(place.Indicator, keepWorldPlace: true);
            Services.Tweens.MoveLocal(piece, default, SecondsToBack);
            Services.Tweens.Rotate(piece, default, SecondsToBack);
        }
    }

    /// <summary>Takes the top pieces of a pile on its back; false when there are none or it is laden.</summary>
    /// <param name="currencyIds">Only these, if given.</param>
    public bool DropLootFromStockZone(StockFormation pile, Action? complete = null, IReadOnlyCollection<string>? currencyIds = null)
    {
        int count = Math.Min(MaxStack - _stack.Count, pile.LootAnimations.Count(IsWanted));
        if (count <= 0 || _dropTween.IsRunning)
            return false;
        MovePieces(count, TakeUp, complete);
        return true;

        bool IsWanted(LootAnimation piece) => currencyIds?.Contains(piece.currencyAmount?.Id ?? "") != false;

        void TakeUp()
        {
            if (pile.LootAnimations.LastOrDefault(IsWanted) is not { } piece || !TryTake(piece))
                return;
            pile.Remove(piece);
            pile.ReapplyItems();
        }
    }

    /// <summary>Takes an amount on its back from somewhere, in no more pieces than it can carry. The first bears what cannot be shared.</summary>
    public void DropLootInStackWithVisualClamp(CurrencyAmount amount, Vector3 from)
    {
        int free = MaxStack - _stack.Count;
        for (int i = 0; i < Math.Min(amount.Amount, free); i++)
        {
            var piece = Services.Pool.SpawnLootAnimation(amount.Currency!);
            piece.Transform.Position = from;
            piece.currencyAmount = new CurrencyAmount(amount.Currency, amount.Amount / free + (i == 0 ? amount.Amount % free : 0));
            if (!TryTake(piece))
                Services.Loot.Release(piece);
        }
    }

    /// <summary>Lets all that it carries vanish, the top piece first.</summary>
    public void ClearLootFromStack()
    {
        if (!CanDrop())
            return;
        MovePieces(_stack.Count, () =>
        {
            if (IsEmptyStack())
                return;
            var piece = _stack[^1];
            RemoveLootFromStack(piece);
            Services.Loot.Release(piece);
        });
    }
}

using Keepshore.Engine.Objects;
using Keepshore.Game.Economy;
using R3;

namespace Keepshore.Game.Characters;

/// <remarks>It carries pieces of goods on its back.</remarks>
public sealed partial class CharacterView
{
    private readonly Subject<CurrencyAmount> _onStack = new();
    private readonly List<LootAnimation> _stack = [];

    public SceneObject? StackRoot { get; init; }

    /// <summary>The carried pieces from the bottom up.</summary>
    public IReadOnlyList<LootAnimation> Stack => _stack;

    /// <summary>What every piece that lands on the back is worth.</summary>
    public Observable<CurrencyAmount> OnStack => _onStack;
}

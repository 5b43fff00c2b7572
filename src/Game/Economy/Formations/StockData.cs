using Keepshore.Engine.Objects;

namespace Keepshore.Game.Economy.Formations;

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

using Keepshore.Engine.Objects;

namespace Keepshore.Game.Economy;

/// <summary>Makes the pieces in which currencies fly and fall.</summary>
public sealed class LootAnimationFactory(Scene scene)
{
    public LootAnimation Create(CurrencyData currency) => scene.Add(new SceneObject(currency.Id).Add(new LootAnimation()));
}

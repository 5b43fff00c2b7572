using Keepshore.Engine.Objects;

namespace Keepshore.Game.Economy;

/// <summary>Makes the pieces in which currencies fly and fall.</summary>
public sealed class LootAnimationFactory(Scene scene)
{
    public LootAnimation Create(CurrencyData currency)
    {
        var piece = new SceneObject(currency.Id).Add(new LootAnimation());
        if (currency.model3d is { } model)
            piece.Object.Add(model.Make());
        scene.Add(piece.Object);
        return piece;
    }
}

using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore.Game.Economy;

/// <summary>A rare form in which a thing may grow back after the hero used it up.</summary>
public sealed class InteractiveObjectVariable(Solid look, string currencyId, int amount) : Component
{
    public Solid Look => look;

    public string CurrencyId => currencyId;

    public int Amount => amount;

    /// <inheritdoc cref="InteractiveObject.Worn"/>
    public IReadOnlyList<Solid> Worn { get; init; } = [];

    /// <summary>In percent.</summary>
    public float Chance { get; init; } = 50;

    /// <summary>It must stand before this form is seen, in levels that have such a building.</summary>
    public string RequiredBuilding { get; init; } = "";
}

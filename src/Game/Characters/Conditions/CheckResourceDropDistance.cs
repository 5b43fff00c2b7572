/*
 * Passes when a stock zone is present and the character is no farther from its position than the
 * collect distance; fails without a zone.
 */
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;
using Keepshore.Game.Economy;

namespace Keepshore.Game.Characters.Conditions;

/// <summary>Whether the pile is within reach.</summary>
public sealed class CheckResourceDropDistance(Variable<float> collectDistance, Variable<Link<StockZone>> stockZone) : CharacterCondition
{
    protected override bool Test() => stockZone.Present is { } zone && DistanceTo(zone.Transform.Position) <= collectDistance.Value;
}

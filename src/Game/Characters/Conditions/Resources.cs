using Keepshore.Engine.Behaviour;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Economy.Stocks;

namespace Keepshore.Game.Characters.Conditions;

/// <summary>Whether the character can work on the resource from where it stands.</summary>
public sealed class CheckResourceCanCollect(
    Variable<Link<CollectedResource>> resourceObject, Variable<float> collectDistance, Variable<float> currentNormalizedSpeed) : CharacterCondition
{
    /// <summary>The part of his full speed up to which the hero counts as standing.</summary>
    private const float MaxSpeedAtWork = .1f;

    protected override bool Test()
    {
        if (resourceObject.Present is not { } resource)
            return false;
        var place = resource.Transform.Position;
        if (Character.Entity.HasCharacterResourceHarvest)
            Character.Services.Helper.HasPositionOnNavMesh(place, out place, GroundAreas.Walkable);
        else if (currentNormalizedSpeed.Value > MaxSpeedAtWork)
            return false;
        return resource.CanCollect && DistanceTo(place) <= collectDistance.Value;
    }
}

/// <summary>Whether the pile is within reach.</summary>
public sealed class CheckResourceDropDistance(Variable<float> collectDistance, Variable<Link<StockFormation>> stockZone) : CharacterCondition
{
    protected override bool Test() => stockZone.Present is { } zone && DistanceTo(zone.Transform.Position) <= collectDistance.Value;
}

using Keepshore.Game.Battle.Targets;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>
/// Leads an idle hero to a raider who is just out of his reach, or else to one of the raiders' buildings: the player expects him to fight where he has led
/// him.
/// </summary>
/// <inheritdoc/>
public sealed class StepsToFoe(CharacterBlackboard hero, float maxInactivity) : LastSteps(hero, isAtHome: false, restTime: .3f, maxInactivity)
{
    private ITargetBuildingProvider _buildings = null!;

    /// <summary>Distance at which his weapon surely reaches, in metres.</summary>
    private float WeaponReach => Hero.AttackDistance.Value - Margin;

    protected override void OnSetUp()
    {
        base.OnSetUp();
        _buildings = Character.Services.Container.Get<ITargetBuildingProvider>();
    }

    protected override Vector3? FindGoal()
    {
        if (!Hero.CanBattle.Value)
            return null;
        var (foe, reach) = FindRaider() is { } raider ? (raider, WeaponReach) : FindBuilding();
        if (foe is not { } point || CharactersHelper.FlatDistance(Place, point) <= reach)
            return null;
        var place = Approach(point, reach);
        return MayGoTo(place) ? place : null;
    }

    private Vector3? FindRaider()
    {
        var (nearest, least) = ((Vector3?)null, WeaponReach + MaxDistance);
        foreach (var foe in Hero.CharactersController.Value.Enemies)
        {
            var place = foe.Transform.Position;
            float distance = CharactersHelper.FlatDistance(Place, place);
            if (distance < least && !foe.IsTowerCharacter && foe.CanBeAttacked() && LedTowards(place))
                (nearest, least) = (place, distance);
        }
        return nearest;
    }

    /// <summary>Returns the middle of the nearest building, and the distance from there at which his weapon reaches its walls.</summary>
    private (Vector3? Middle, float Reach) FindBuilding()
    {
        var (nearest, least) = (((Vector3?)null, 0f), MaxDistance);
        foreach (var building in _buildings.GetEnemyTarget(isEnemy: true))
        {
            var middle = building.Transform.Position;
            float reach = WeaponReach + building.AttackDistanceOffset, gap = CharactersHelper.FlatDistance(Place, middle) - reach;
            if (gap < least && !building.IsGuarded && LedTowards(middle))
                (nearest, least) = ((middle, reach), gap);
        }
        return nearest;
    }
}

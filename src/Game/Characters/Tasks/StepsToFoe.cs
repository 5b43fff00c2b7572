namespace Keepshore.Game.Characters.Tasks;

/// <summary>Leads an idle hero to a raider who is just out of his reach: the player expects him to fight where he has led him.</summary>
/// <inheritdoc/>
public sealed class StepsToFoe(CharacterBlackboard hero, float maxInactivity) : LastSteps(hero, isAtHome: false, restTime: .3f, maxInactivity)
{
    protected override Vector3? FindGoal()
    {
        if (!Hero.CanBattle.Value)
            return null;
        float reach = Hero.AttackDistance.Value - Margin, least = reach + MaxDistance;
        CharacterView? nearest = null;
        foreach (var foe in Hero.CharactersController.Value.Enemies)
        {
            float distance = CharactersHelper.FlatDistance(Place, foe.Transform.Position);
            if (distance < least && !foe.IsTowerCharacter && foe.CanBeAttacked() && LedTowards(foe.Transform.Position))
                (nearest, least) = (foe, distance);
        }
        if (nearest is null || least <= reach)
            return null;
        var place = Approach(nearest.Transform.Position, reach);
        return MayGoTo(place) ? place : null;
    }
}

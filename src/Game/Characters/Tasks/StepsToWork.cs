using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Economy.Harvest;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>
/// Leads an idle hero at home to something that he can gather, to what stands next to it when that is used up, to a mark that calls him
/// (<see cref="TriggerZone.CallsHero"/>), or back to one that the player has run past by a step.
/// </summary>
/// <inheritdoc/>
public sealed class StepsToWork(CharacterBlackboard hero, float maxInactivity) : LastSteps(hero, isAtHome: true, restTime: .8f, maxInactivity)
{
    /// <summary>Maximum distance from the ground that he covers on the screen to a mark that calls him, in metres. A player sees it as one step.</summary>
    private const float MaxGap = 2.5f;

    /// <summary>The same to any mark to which the player may be on his way, and to one that calls him after he has run past it, in metres.</summary>
    private const float MaxGapAhead = 3;

    private LiveSet<CollectedResource> _resources = null!;

    /// <summary>The nearest place so far, and its distance in metres.</summary>
    private (Vector3? Place, float Distance) _nearest;

    protected override void OnSetUp()
    {
        base.OnSetUp();
        _resources = Character.Services.Container.Get<Scene>().Live<CollectedResource>();
    }

    protected override Vector3? FindGoal()
    {
        _nearest = (null, float.PositiveInfinity);
        float toMark = float.PositiveInfinity;
        foreach (var mark in Marks)
        {
            float gap = mark.DistanceToBody(Walk.End, MarkReach.Head);
            if (!mark.stopToActivate || gap > MaxGapAhead || mark != Passed && !LedTowards(mark.DistanceToBody(Walk.Start, MarkReach.Head), gap))
                continue;
            if (gap <= GetMaxGap(mark) && mark.NearestTo(Place) is var place && IsOpen(place, mark))
                Compare(place);
            else if (!HasWorked)
                toMark = MathF.Min(toMark, gap);
        }
        // Beside trees, the player rather stops for a mark that calls him, unless he has let the hero work there.
        if (_nearest.Place is not null && !HasWorked)
            return _nearest.Place;
        // A player who is on his way to a mark doesn't want anything that is farther away.
        _nearest.Distance = MathF.Min(_nearest.Distance, toMark);
        foreach (var resource in _resources)
        {
            var place = resource.Transform.Position;
            bool isWanted = resource.CanCollect && IsNear(place, Hero.CollectDistance.Value) && LedTowards(place);
            if (isWanted && Character.CanGather(resource) && FindPlaceAt(place) is { } workplace)
                Compare(workplace);
        }
        return _nearest.Place;
    }

    /// <summary>Returns the maximum distance from which he goes to a mark, in metres; null if he doesn't go there.</summary>
    private float? GetMaxGap(TriggerZone mark)
    {
        if (Stance.IsCalledBy(mark))
            return mark == Passed ? MaxGapAhead : MaxGap;
        return mark == Passed && Stance.IsWorthAStepBack(mark) ? MaxGap : null;
    }

    private void Compare(Vector3 place)
    {
        float distance = CharactersHelper.FlatDistance(Place, place);
        if (distance < _nearest.Distance)
            _nearest = (place, distance);
    }

    /// <summary>Returns the first place on the way to a resource from which his tool reaches it, or null if he may not go there.</summary>
    private Vector3? FindPlaceAt(Vector3 resource)
    {
        float reach = Hero.CollectDistance.Value - Margin, height = resource.Y - Place.Y;
        if (MathF.Abs(height) >= reach)
            return null;
        float flatReach = MathF.Sqrt(reach * reach - height * height);
        var place = Approach(resource, flatReach);
        if (MayGoTo(place))
            return place;
        // A shoal floats off the shore, which may bend.
        if (Character.Services.Navigation.Nearest(resource, flatReach, GroundAreas.Walkable) is not { } shore)
            return null;
        place = Approach(shore, flatReach - CharactersHelper.FlatDistance(shore, resource));
        return MayGoTo(place) ? place : null;
    }
}

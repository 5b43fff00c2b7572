using Keepshore.Engine.Behaviour;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Economy.Harvest;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>
/// Lets an idle hero walk the last steps to what the player has surely stopped for: something that he can gather, what stands next to it when that is used up,
/// or a mark that calls him (<see cref="TriggerZone.CallsHero"/>). In a battle it is a raider just out of his reach. He never leaves a mark, stays close to where
/// the player has led him, and doesn't return to what the player has walked away from.
/// </summary>
/// <param name="maxInactivity">Time without input after which he stays where he is, in seconds.</param>
public sealed class LastSteps(CharacterBlackboard hero, float maxInactivity) : CharacterTask
{
    /// <summary>Maximum distance from the place where the player stopped him, in metres.</summary>
    private const float MaxDistance = 3;

    /// <summary>Time without input before he sets off, in seconds. The player may have stopped for something else.</summary>
    private const float RestTime = .8f;

    /// <summary>Interval between two searches, in frames of 1/30 second.</summary>
    private const int SearchInterval = 12;

    /// <summary>Metres per second.</summary>
    private const float Speed = 4;

    /// <summary>Distance by which he comes nearer than his tool reaches, in metres.</summary>
    private const float Margin = .2f;

    /// <summary>
    /// Maximum distance from the ground that he covers on the screen to a mark that calls him, in metres, which a player sees as a single step, and to any mark
    /// to which the player may be on his way.
    /// </summary>
    private const float MaxGap = 2, MaxGapAhead = 3;

    private LiveSet<TriggerZone> _marks = null!;
    private LiveSet<CollectedResource> _resources = null!;
    private HeroStance _stance = null!;
    private bool _isAtHome;

    /// <summary>Whether the player is steering, or has stopped for no more than a moment.</summary>
    private bool _isWalking;

    /// <summary>Where the player's last walk began and ended; null until he has steered.</summary>
    private (Vector3 Start, Vector3 End)? _walk;

    /// <summary>Whether he has gathered something since the player stopped, so that this is what the player came for.</summary>
    private bool _hasWorked;

    private Vector3? _goal;

    private Vector3 Place => Object.Transform.Position;

    protected override void OnSetUp()
    {
        base.OnSetUp();
        var services = Character.Services.Container;
        var scene = services.Get<Scene>();
        (_marks, _resources, _stance) = (scene.Live<TriggerZone>(), scene.Live<CollectedResource>(), services.Get<HeroStance>());
        _isAtHome = !hero.CharactersController.Value.SceneController.IsTravelLevel;
    }

    protected override Progress OnStep()
    {
        if (hero.InputProvider.Value is not { } input)
            return Progress.Running;
        if (input.InputVector != default)
        {
            _walk = (_isWalking ? _walk!.Value.Start : Place, Place);
            (_isWalking, _hasWorked) = (true, false);
        }
        else if (input.InactivityDelayS >= RestTime)
        {
            _isWalking = false;
        }
        _hasWorked |= !_isWalking && hero.ResourceObject.Present is not null;
        if (_isWalking || input.InactivityDelayS < RestTime || input.InactivityDelayS > maxInactivity || !_stance.IsIdle
            || hero.ResourceObject.Present is not null)
            _goal = null;
        else if (Character.Services.Clock.Every(SearchInterval))
            _goal = _isAtHome ? _goal ?? FindGoal() : FindFoe();
        if (_goal is { } goal)
            WalkTo(goal);
        return Progress.Running;
    }

    private void WalkTo(Vector3 goal)
    {
        var way = (goal - Place) with { Y = 0 };
        float step = Speed * Owner.Delta;
        TurnTowards(way, hero.SpeedRotate.Value);
        if (way.Length() <= step || Character.Agent?.Walk(Vector3.Normalize(way) * step, step / 2) != true)
            _goal = null;
    }

    /// <summary>Returns where he can gather something or comes to a mark that calls him, whichever is nearer.</summary>
    private Vector3? FindGoal()
    {
        if (_walk is not var (start, end))
            return null;
        var (nearest, least) = ((Vector3?)null, float.PositiveInfinity);
        // Distance to a mark to which the player may be on his way. He then doesn't want anything that is farther away.
        float toMark = float.PositiveInfinity;
        foreach (var mark in _marks)
        {
            float gap = mark.DistanceToBody(end, MarkReach.Head);
            if (!mark.stopToActivate || gap > MaxGapAhead || !LedTowards(mark.DistanceToBody(start, MarkReach.Head), gap))
                continue;
            if (gap <= MaxGap && _stance.IsCalledBy(mark) && mark.NearestTo(Place) is var place && IsOpen(place, mark))
                Compare(place);
            else if (!_hasWorked)
                toMark = MathF.Min(toMark, gap);
        }
        least = MathF.Min(least, toMark);
        foreach (var resource in _resources)
        {
            var place = resource.Transform.Position;
            float distance = CharactersHelper.FlatDistance(end, place);
            if (resource.CanCollect && distance < hero.CollectDistance.Value + MaxDistance && LedTowards(CharactersHelper.FlatDistance(start, place), distance)
                && Character.CanGather(resource) && FindPlaceAt(place) is { } workplace)
                Compare(workplace);
        }
        return nearest;

        void Compare(Vector3 place)
        {
            if (CharactersHelper.FlatDistance(Place, place) is var distance && distance < least)
                (nearest, least) = (place, distance);
        }
    }

    /// <summary>Returns the nearest place from which he can strike a raider; null if he already can, or if none is near.</summary>
    private Vector3? FindFoe()
    {
        float reach = hero.AttackDistance.Value - Margin;
        if (!hero.CanBattle.Value || _walk is not var (start, end))
            return null;
        var (nearest, least) = ((Vector3?)null, reach + MaxDistance);
        foreach (var foe in hero.CharactersController.Value.Enemies)
        {
            var place = foe.Transform.Position;
            float distance = CharactersHelper.FlatDistance(Place, place);
            if (distance < least && !foe.IsTowerCharacter && foe.CanBeAttacked()
                && LedTowards(CharactersHelper.FlatDistance(start, place), CharactersHelper.FlatDistance(end, place)))
                (nearest, least) = (place, distance);
        }
        return nearest is { } found && least > reach && MayGoTo(Approach(found, reach)) ? Approach(found, reach) : null;
    }

    /// <summary>
    /// Whether the player's last walk led towards something, or hardly away from it. After work, he may also have walked past what stands next to it.
    /// </summary>
    /// <param name="before">Its distance from the start of the walk, in metres.</param>
    /// <param name="now">Its distance from the end of the walk, in metres.</param>
    private bool LedTowards(float before, float now)
    {
        const float ShortStep = .3f;
        var (start, end) = _walk!.Value;
        return now - before <= (_hasWorked ? MathF.Max(ShortStep, CharactersHelper.FlatDistance(start, end) / 2) : ShortStep);
    }

    /// <summary>Returns the first place on the way to a resource from which his tool reaches it, or null if he may not go there.</summary>
    private Vector3? FindPlaceAt(Vector3 resource)
    {
        float reach = hero.CollectDistance.Value - Margin, height = resource.Y - Place.Y;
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

    /// <summary>Returns the first place on the straight way to a point from which it is within reach.</summary>
    private Vector3 Approach(Vector3 point, float reach)
    {
        float distance = CharactersHelper.FlatDistance(Place, point);
        return distance <= reach ? Place : Vector3.Lerp(Place, point with { Y = Place.Y }, 1 - reach / distance);
    }

    /// <summary>Whether he may go to a place where he can gather or strike.</summary>
    private bool MayGoTo(Vector3 place) => CharactersHelper.FlatDistance(_walk!.Value.End, place) <= MaxDistance && IsOpen(place, goal: null);

    /// <summary>Whether the straight way to a place is free, and no mark but his goal would stop him. What gives him goods may, on his way to a mark.</summary>
    private bool IsOpen(Vector3 place, TriggerZone? goal)
    {
        // All in metres.
        const float Step = .4f, Tolerance = .1f;
        float distance = CharactersHelper.FlatDistance(Place, place);
        for (float walked = Step; walked < distance + Step; walked += Step)
        {
            var next = Vector3.Lerp(Place, place, MathF.Min(1, walked / distance));
            if (Character.Services.Navigation.Nearest(next, Tolerance, GroundAreas.Walkable) is null)
                return false;
            foreach (var mark in _marks)
            {
                if (mark != goal && mark.stopToActivate && (goal is null || mark.Use != ZoneUse.Gives) && MarkReach.Of(mark.Use, isGoal: true).Includes(mark, next))
                    return false;
            }
        }
        return true;
    }
}

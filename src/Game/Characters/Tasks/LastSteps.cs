using Keepshore.Engine.Behaviour;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Economy.Harvest;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>
/// Lets an idle hero walk the last steps to what the player has surely stopped for, or to what stands next to it when that is used up: something that he can
/// gather, or a mark that calls him (<see cref="TriggerZone.CallsHero"/>). At home only. He never leaves a mark, stays close to where the player has led him,
/// and doesn't return to what the player has walked away from.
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

    /// <summary>Maximum distance from the ground that he covers on the screen to a mark, in metres. A player sees it as a single step.</summary>
    private const float MaxGap = 2;

    private LiveSet<TriggerZone> _marks = null!;
    private LiveSet<CollectedResource> _resources = null!;
    private HeroStance _stance = null!;
    private bool _isAtHome;

    /// <summary>Whether the player is steering, or has stopped for no more than a moment.</summary>
    private bool _isWalking;

    /// <summary>Where the player's last walk began and ended; null until he has steered.</summary>
    private (Vector3 Start, Vector3 End)? _walk;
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
        if (!_isAtHome || hero.InputProvider.Value is not { } input)
            return Progress.Running;
        if (input.InputVector != default)
        {
            _walk = (_isWalking ? _walk!.Value.Start : Place, Place);
            _isWalking = true;
        }
        else if (input.InactivityDelayS >= RestTime)
        {
            _isWalking = false;
        }
        if (_isWalking || input.InactivityDelayS < RestTime || input.InactivityDelayS > maxInactivity || !_stance.IsIdle
            || hero.ResourceObject.Present is not null)
            _goal = null;
        else if (_goal is { } goal)
            WalkTo(goal);
        else if (Character.Services.Clock.Every(SearchInterval))
            _goal = FindGoal();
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

    /// <summary>Returns the nearest place from which he can gather something or reach a mark that calls him.</summary>
    private Vector3? FindGoal()
    {
        var (nearest, least) = ((Vector3?)null, float.PositiveInfinity);
        foreach (var resource in _resources)
        {
            if (resource.CanCollect && IsWanted(resource) && Character.CanGather(resource) && FindPlaceAt(resource.Transform.Position) is { } place)
                Compare(place);
        }
        foreach (var mark in _marks)
        {
            if (IsWanted(mark) && _stance.IsCalledBy(mark) && mark.NearestTo(Place) is var place && IsOpen(place))
                Compare(place);
        }
        return nearest;

        void Compare(Vector3 place)
        {
            if (CharactersHelper.FlatDistance(Place, place) is var distance && distance < least)
                (nearest, least) = (place, distance);
        }
    }

    private bool IsWanted(CollectedResource resource)
    {
        var place = resource.Transform.Position;
        return _walk is var (start, end) && IsWanted(
            CharactersHelper.FlatDistance(start, place), CharactersHelper.FlatDistance(end, place), hero.CollectDistance.Value + MaxDistance);
    }

    private bool IsWanted(TriggerZone mark)
        => _walk is var (start, end) && IsWanted(mark.DistanceToBody(start, MarkReach.Head), mark.DistanceToBody(end, MarkReach.Head), MaxGap);

    /// <summary>
    /// Whether something is near the place where the player stopped, and his last walk did not lead away from it. A walk past it, or a short step, doesn't
    /// count.
    /// </summary>
    /// <param name="before">Its distance from the start of the walk, in metres.</param>
    /// <param name="now">Its distance from the end of the walk, in metres.</param>
    private bool IsWanted(float before, float now, float max)
    {
        const float ShortStep = .3f;
        return now < max && now - before <= MathF.Max(ShortStep, CharactersHelper.FlatDistance(_walk!.Value.Start, _walk.Value.End) / 2);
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

    /// <summary>Whether he may go to a place without the player: it is near, the way is free, and no mark would react to him there.</summary>
    private bool MayGoTo(Vector3 place)
    {
        if (CharactersHelper.FlatDistance(_walk!.Value.End, place) > MaxDistance || !IsOpen(place))
            return false;
        foreach (var mark in _marks)
        {
            // Goods serve him from farther away than anything else.
            if (mark.stopToActivate && mark.DistanceToBody(place, MarkReach.Head) <= MarkReach.Goods.Feet)
                return false;
        }
        return true;
    }

    private bool IsOpen(Vector3 place)
    {
        // All in metres.
        const float Step = .4f, Tolerance = .1f;
        float distance = CharactersHelper.FlatDistance(Place, place);
        for (float walked = Step; walked < distance + Step; walked += Step)
        {
            if (Character.Services.Navigation.Nearest(Vector3.Lerp(Place, place, MathF.Min(1, walked / distance)), Tolerance, GroundAreas.Walkable) is null)
                return false;
        }
        return true;
    }
}

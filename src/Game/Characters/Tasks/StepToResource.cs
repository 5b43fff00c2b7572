using Keepshore.Engine.Behaviour;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Economy.Harvest;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>
/// Lets an idle hero walk the last steps to something that he can gather, as the player expects when he has stopped just short of it or has used up what stood
/// beside him. At home only. The hero never leaves a mark or goes to one, and stays close to where the player has led him.
/// </summary>
/// <param name="maxInactivity">Time without input after which he stays where he is, in seconds.</param>
public sealed class StepToResource(CharacterBlackboard hero, float maxInactivity) : CharacterTask
{
    /// <summary>Maximum distance from the place where the player stopped him, in metres.</summary>
    private const float MaxDistance = 2;

    /// <summary>Time for which he stands before he sets off or looks round again, in seconds. The player may only have paused, and a mark beside him comes first.</summary>
    private const float RestTime = .4f;

    /// <summary>Metres per second.</summary>
    private const float Speed = 4;

    /// <summary>Distance by which he comes nearer than his tool reaches, in metres.</summary>
    private const float Margin = .2f;

    /// <summary>Minimum distance between a mark and the ground that he covers on the screen, in metres.</summary>
    private const float MarkDistance = 1.5f;

    private LiveSet<TriggerZone> _marks = null!;
    private HeroStance _stance = null!;
    private ICollectedResourceController _resources = null!;
    private float _rest;

    /// <summary>Where the player stopped him; null until he has steered.</summary>
    private Vector3? _left;
    private Vector3? _goal;

    private Vector3 Place => Object.Transform.Position;

    protected override void OnSetUp()
    {
        base.OnSetUp();
        var services = Character.Services.Container;
        (_marks, _stance, _resources) = (services.Get<Scene>().Live<TriggerZone>(), services.Get<HeroStance>(), services.Get<ICollectedResourceController>());
    }

    protected override Progress OnStep()
    {
        if (hero.InputProvider.Value is not { } input || hero.CharactersController.Value.SceneController.IsTravelLevel)
            return Progress.Running;
        bool isSteered = input.InputVector != default;
        if (isSteered)
            _left = Place;
        if (isSteered || !IsIdle(input))
            (_goal, _rest) = (null, 0);
        else if (_goal is { } goal)
            WalkTo(goal);
        else if ((_rest += Owner.Delta) >= RestTime)
            (_goal, _rest) = (FindGoal(), 0);
        return Progress.Running;
    }

    private bool IsIdle(IInputProvider input)
        => !input.IsMoveBlocked && input.InactivityDelayS <= maxInactivity && hero.ResourceObject.Present is null && _stance.Mark is null;

    private void WalkTo(Vector3 goal)
    {
        var way = (goal - Place) with { Y = 0 };
        float step = Speed * Owner.Delta;
        TurnTowards(way, hero.SpeedRotate.Value);
        if (way.Length() <= step || Character.Agent?.Walk(Vector3.Normalize(way) * step, step / 2) != true)
            _goal = null;
    }

    /// <summary>Returns the nearest place from which he can gather something.</summary>
    private Vector3? FindGoal()
    {
        // More than a full circle, since the edges of a cone don't belong to it.
        const float AllRound = 400;
        var (nearest, least) = ((Vector3?)null, float.PositiveInfinity);
        foreach (var resource in _resources.GetNearestMiningResourcesByAngleRange(Place, Object.Transform.Forward, hero.CollectDistance.Value + MaxDistance, AllRound))
        {
            if (resource.CheckApplyDamageCondition(Character, isBaseTarget: false) && FindPlaceAt(resource.Transform.Position) is { } place
                && CharactersHelper.FlatDistance(Place, place) is var distance && distance < least)
                (nearest, least) = (place, distance);
        }
        return nearest;
    }

    /// <summary>Returns the first place on the way to a resource from which his tool reaches it, or null if he may not go there.</summary>
    private Vector3? FindPlaceAt(Vector3 resource)
    {
        float reach = hero.CollectDistance.Value - Margin, height = resource.Y - Place.Y;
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
        if (_left is not { } left || CharactersHelper.FlatDistance(left, place) > MaxDistance || !IsOpen(place))
            return false;
        foreach (var mark in _marks)
        {
            if (mark.stopToActivate && mark.DistanceToBody(place, HeroStance.HeadReach) < MarkDistance)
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

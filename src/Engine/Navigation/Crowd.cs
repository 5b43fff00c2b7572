using System.Numerics;
using System.Runtime.InteropServices;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Navigation;

/// <summary>Moves all agents by one step while they avoid each other.</summary>
internal sealed class Crowd(NavigationSystem navigation, LiveSet<Agent> agents)
{
    /// <summary>Free distance between two agents beyond which they ignore each other, in metres.</summary>
    private const float SightRange = 3;

    /// <summary>Maximum distance from a goal at which agents stop behind others that have arrived there, in metres.</summary>
    private const float MaxCrowdRadius = 4;

    /// <summary>Approximate time to brake at the goal, in seconds.</summary>
    private const float BrakingTime = .15f;

    /// <summary>Approximate time to change into a new motion, in seconds.</summary>
    private const float ChangeTime = .1f;

    /// <summary>Time to squeeze past another agent, in seconds.</summary>
    private const float SqueezeTime = 1;

    /// <summary>Share of an overlap that is removed in one step.</summary>
    private const float SeparationShare = .3f;

    /// <summary>A slight turn by which agents that meet head on pass each other on the same side.</summary>
    private static readonly Vector2 SmallTurn = new(MathF.Cos(.06f), MathF.Sin(.06f));

    private readonly PathQueue _paths = new(navigation);
    private readonly Steering _steering = new();
    private readonly List<Agent> _agents = [];
    private readonly List<Vector2> _places = [];
    private readonly List<float> _radii = [];
    private readonly List<Vector2> _motions = [];
    private float _maxRadius;

    public void Step(float delta)
    {
        if (delta <= 0)
            return;
        Gather(delta);
        _paths.Step(_agents);
        for (int i = 0; i < _agents.Count; i++)
            _motions.Add(ChooseMotion(i, delta));
        for (int i = 0; i < _agents.Count; i++)
            _places[i] += _motions[i] * delta;
        SeparateOverlaps();
        for (int i = 0; i < _agents.Count; i++)
            Move(_agents[i], _places[i], _motions[i], delta);
    }

    private void Gather(float delta)
    {
        _agents.Clear();
        _places.Clear();
        _radii.Clear();
        _motions.Clear();
        _maxRadius = 0;
        foreach (var agent in agents)
        {
            var place = agent.Place;
            bool wasMovedExternally = agent.IsMovedExternally;
            agent.IsMovedExternally = Vector2.DistanceSquared(place, agent.LastPlace) > 1e-6f;
            // Without this, the agent would run on after other code has stopped moving it.
            if (wasMovedExternally && !agent.IsMovedExternally)
                agent.Motion = Vector2.Zero;
            if (agent.IsMovedExternally)
            {
                var motion = (place - agent.LastPlace) / delta;
                // A jump has no speed that others could avoid.
                agent.Motion = motion.Length() < 3 * agent.Speed ? motion : Vector2.Zero;
                agent.LastPlace = place;
                agent.HasArrived = false;
            }
            _agents.Add(agent);
            _places.Add(place);
            _radii.Add(agent.Radius);
            _maxRadius = Math.Max(_maxRadius, agent.Radius);
        }
    }

    private Vector2 ChooseMotion(int index, float delta)
    {
        var agent = _agents[index];
        var place = _places[index];
        if (agent.IsMovedExternally)
            return agent.Motion;
        var desired = FollowPath(agent, place);
        bool isStill = desired == Vector2.Zero && agent.Motion == Vector2.Zero;
        var motion = desired;
        _steering.Begin();
        var map = agent.Finder!.Map;
        float room = map.RoomAt(place);
        if (room < 1)
            _steering.AddEdge(room, map.Inwards(place));
        CountStuckTime(agent, desired, delta);
        if (agent.Avoids && !agent.IsSqueezing && AddNeighbours(index, isStill))
            motion = new Vector2(desired.X * SmallTurn.X + desired.Y * SmallTurn.Y, desired.Y * SmallTurn.X - desired.X * SmallTurn.Y);
        motion = _steering.Choose(motion, agent.Speed);
        var change = (motion - agent.Motion) * Math.Min(1, delta / ChangeTime);
        float max = agent.Acceleration * delta;
        if (change.Length() > max)
            change *= max / change.Length();
        motion = agent.Motion + change;
        return desired == Vector2.Zero && motion.LengthSquared() < 1e-3f ? Vector2.Zero : motion;
    }

    /// <summary>Notes how far the agent has come on its path, and returns the motion towards the next corner, slower near the goal.</summary>
    private Vector2 FollowPath(Agent agent, Vector2 place)
    {
        if (agent.Corners.Count == 0 || agent.IsStopped)
            return Vector2.Zero;
        var map = agent.Finder!.Map;
        var corners = agent.Corners;
        while (agent.NextCorner < corners.Count - 1
            && (Vector2.DistanceSquared(place, corners[agent.NextCorner]) < .04f || map.Sees(place, corners[agent.NextCorner + 1])))
            agent.NextCorner++;
        agent.IsOffPath |= !map.Sees(place, corners[agent.NextCorner]);
        var offset = corners[agent.NextCorner] - place;
        float length = offset.Length();
        if (agent.NextCorner < corners.Count - 1)
            return offset * (agent.Speed / length);
        float near = agent.StoppingDistance + .03f;
        // After arriving, a small push does not make it walk again.
        float slack = agent.HasArrived ? agent.Radius : 0;
        agent.HasArrived = length <= near + slack || (length < MaxCrowdRadius && IsGoalTaken(agent, place, length, slack));
        if (agent.HasArrived)
            return Vector2.Zero;
        return offset / length * Math.Min(agent.Speed, (length - agent.StoppingDistance) / BrakingTime);
    }

    private static void CountStuckTime(Agent agent, Vector2 desired, float delta)
    {
        bool isStuck = agent.Motion.LengthSquared() < desired.LengthSquared() * .01f;
        agent.StuckTime = (isStuck || agent.IsSqueezing) && agent.StuckTime < agent.SqueezeTimeout + SqueezeTime ? agent.StuckTime + delta : 0;
    }

    /// <summary>Whether the agent stands beside one that is nearer to the goal and has arrived there or at a goal close by.</summary>
    private bool IsGoalTaken(Agent agent, Vector2 place, float length, float slack)
    {
        for (int i = 0; i < _agents.Count; i++)
        {
            var other = _agents[i];
            if (other == agent || !other.HasArrived || other.Goal is not { } goal)
                continue;
            float reach = agent.Radius + other.Radius;
            if (Vector2.Distance(goal, agent.Goal!.Value) < reach
                && Vector2.Distance(place, _places[i]) < reach + .1f + slack
                && Vector2.Distance(_places[i], agent.Goal.Value) < length)
                return true;
        }
        return false;
    }

    /// <returns>Whether there are any neighbours to avoid.</returns>
    private bool AddNeighbours(int index, bool isStill)
    {
        var agent = _agents[index];
        // Every agent looks at all others. Spans make that faster than lists.
        var places = CollectionsMarshal.AsSpan(_places);
        var radii = CollectionsMarshal.AsSpan(_radii);
        var place = places[index];
        // An agent that stands still gives way only when it is touched.
        float sightRange = isStill ? 0 : SightRange;
        float range = agent.Radius + _maxRadius + sightRange;
        bool hasAny = false;
        for (int i = 0; i < places.Length; i++)
        {
            // Most agents are far away, and one coordinate is enough to skip them.
            if (MathF.Abs(places[i].X - place.X) > range)
                continue;
            var offset = places[i] - place;
            float distanceSquared = offset.LengthSquared();
            float reach = agent.Radius + radii[i];
            float sight = reach + sightRange;
            if (distanceSquared > sight * sight || i == index)
                continue;
            var other = _agents[i];
            float share = ShareOf(agent, other);
            if (share <= 0)
                continue;
            _steering.AddNeighbour(agent.Motion, new Neighbour(offset, other.Motion, reach, share));
            hasAny = true;
        }
        return hasAny;
    }

    private static float ShareOf(Agent agent, Agent other)
    {
        if (other.Priority > agent.Priority)
            return 0;
        bool otherYields = other.Avoids && !other.IsMovedExternally && other.Motion != Vector2.Zero;
        return other.Priority == agent.Priority && otherYields ? .5f : 1;
    }

    /// <summary>Moves overlapping agents apart, a little in each step, since steering can't always keep them apart.</summary>
    private void SeparateOverlaps()
    {
        var places = CollectionsMarshal.AsSpan(_places);
        var radii = CollectionsMarshal.AsSpan(_radii);
        for (int i = 1; i < places.Length; i++)
        {
            for (int j = 0; j < i; j++)
            {
                if (MathF.Abs(places[i].X - places[j].X) > 2 * _maxRadius)
                    continue;
                var offset = places[i] - places[j];
                float distanceSquared = offset.LengthSquared();
                float reach = radii[i] + radii[j];
                if (distanceSquared >= reach * reach)
                    continue;
                var (one, other) = (_agents[i], _agents[j]);
                if (one.IsSqueezing || other.IsSqueezing)
                    continue;
                float distance = MathF.Sqrt(distanceSquared);
                var apart = distance > 1e-4f ? offset / distance : Vector2.UnitX;
                float part = MobilityOf(one, other);
                float counterpart = MobilityOf(other, one);
                apart *= (reach - distance) * SeparationShare / Math.Max(part + counterpart, 1);
                places[i] += apart * part;
                places[j] -= apart * counterpart;
            }
        }
    }

    private static float MobilityOf(Agent agent, Agent other)
        => agent.IsMovedExternally || !agent.Avoids || other.Priority > agent.Priority ? 0 : 1;

    private void Move(Agent agent, Vector2 next, Vector2 motion, float delta)
    {
        agent.Motion = motion;
        var place = agent.Place;
        if (agent.IsMovedExternally || next == place)
            return;
        var map = agent.Finder!.Map;
        // An agent on which a building was placed may walk out of it.
        if (map.RoomAt(next) < Math.Min(0, map.RoomAt(place)))
            next = map.Nearest(next, GroundMap.Margin) ?? place;
        agent.LastPlace = next;
        agent.Transform.Position = navigation.OnGround(next);
        if (motion.Length() > agent.Speed * .15f)
            Turn(agent, float.RadiansToDegrees(MathF.Atan2(motion.X, motion.Y)), delta);
    }

    private static void Turn(Agent agent, float yaw, float delta)
    {
        float turn = MathF.IEEERemainder(yaw - agent.Transform.Yaw, 360);
        // The turn slows down over the last degrees, so that it does not snap into a direction.
        float max = Math.Min(agent.TurnSpeed * delta, MathF.Abs(turn) * .25f);
        if (max > .01f)
            agent.Transform.Yaw += Math.Clamp(turn, -max, max);
    }
}

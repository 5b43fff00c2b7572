using System.Numerics;
using System.Runtime.InteropServices;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Navigation;

/// <summary>Moves all agents by one step, each with regard to the others.</summary>
internal sealed class Crowd(NavigationSystem navigation, LiveSet<Agent> agents)
{
    /// <summary>Agents with more room than this between them never mind each other.</summary>
    private const float Sight = 3;

    /// <summary>The widest crowd that gathers round one place.</summary>
    private const float Throng = 4;

    /// <summary>Seconds in which a walker brakes, and in which a change of direction becomes a curve.</summary>
    private const float BrakingTime = .15f;
    private const float CurveTime = .1f;

    /// <summary>Seconds that it takes to squeeze past somebody.</summary>
    private const float SqueezeTime = 1;

    /// <summary>The part of an overlap that is gone after one step.</summary>
    private const float Parting = .3f;

    /// <summary>People who meet head on pass each other on the same side.</summary>
    private static readonly Vector2 SmallTurn = new(MathF.Cos(.06f), MathF.Sin(.06f));

    private readonly PathQueue _paths = new(navigation);
    private readonly Steering _steering = new();
    private readonly List<Agent> _agents = [];
    private readonly List<Vector2> _places = [];
    private readonly List<float> _radii = [];
    private readonly List<Vector2> _motions = [];
    private float _widest;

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
        Part();
        for (int i = 0; i < _agents.Count; i++)
            Move(_agents[i], _places[i], _motions[i], delta);
    }

    private void Gather(float delta)
    {
        _agents.Clear();
        _places.Clear();
        _radii.Clear();
        _motions.Clear();
        _widest = 0;
        foreach (var agent in agents)
        {
            var place = agent.Place;
            bool wasLed = agent.IsLed;
            agent.IsLed = Vector2.DistanceSquared(place, agent.LastPlace) > 1e-6f;
            // Once let go, it does not run on by itself.
            if (wasLed && !agent.IsLed)
                agent.Motion = Vector2.Zero;
            if (agent.IsLed)
            {
                var motion = (place - agent.LastPlace) / delta;
                // A jump is no walk.
                agent.Motion = motion.Length() < 3 * agent.Speed ? motion : Vector2.Zero;
                agent.LastPlace = place;
                agent.HasArrived = false;
            }
            _agents.Add(agent);
            _places.Add(place);
            _radii.Add(agent.Radius);
            _widest = Math.Max(_widest, agent.Radius);
        }
    }

    private Vector2 ChooseMotion(int index, float delta)
    {
        var agent = _agents[index];
        var place = _places[index];
        if (agent.IsLed)
            return agent.Motion;
        var wish = Wish(agent, place);
        bool isStill = wish == Vector2.Zero && agent.Motion == Vector2.Zero;
        var motion = wish;
        _steering.Begin();
        var map = agent.Finder!.Map;
        float room = map.RoomAt(place);
        if (room < 1)
            _steering.AddEdge(room, map.Inwards(place));
        CountHeld(agent, wish, delta);
        if (agent.Avoids && !agent.IsSqueezing && Heed(index, isStill))
            motion = new Vector2(wish.X * SmallTurn.X + wish.Y * SmallTurn.Y, wish.Y * SmallTurn.X - wish.X * SmallTurn.Y);
        motion = _steering.Choose(motion, agent.Speed);
        var change = (motion - agent.Motion) * Math.Min(1, delta / CurveTime);
        float most = agent.Acceleration * delta;
        if (change.Length() > most)
            change *= most / change.Length();
        motion = agent.Motion + change;
        return wish == Vector2.Zero && motion.LengthSquared() < 1e-3f ? Vector2.Zero : motion;
    }

    /// <summary>The motion that leads to the next corner, slower towards the end.</summary>
    private Vector2 Wish(Agent agent, Vector2 place)
    {
        if (agent.Corners.Count == 0 || agent.IsStopped)
            return Vector2.Zero;
        var map = agent.Finder!.Map;
        var corners = agent.Corners;
        while (agent.NextCorner < corners.Count - 1
            && (Vector2.DistanceSquared(place, corners[agent.NextCorner]) < .04f || map.Sees(place, corners[agent.NextCorner + 1])))
            agent.NextCorner++;
        agent.IsAstray |= !map.Sees(place, corners[agent.NextCorner]);
        var way = corners[agent.NextCorner] - place;
        float length = way.Length();
        if (agent.NextCorner < corners.Count - 1)
            return way * (agent.Speed / length);
        // Once there, a small push is no reason to walk again.
        float near = agent.StoppingDistance + .03f;
        float slack = agent.HasArrived ? agent.Radius : 0;
        agent.HasArrived = length <= near + slack || (length < Throng && IsGoalTaken(agent, place, length, slack));
        if (agent.HasArrived)
            return Vector2.Zero;
        return way / length * Math.Min(agent.Speed, (length - agent.StoppingDistance) / BrakingTime);
    }

    private static void CountHeld(Agent agent, Vector2 wish, float delta)
    {
        bool isHeld = agent.Motion.LengthSquared() < wish.LengthSquared() * .01f;
        agent.Held = (isHeld || agent.IsSqueezing) && agent.Held < agent.Patience + SqueezeTime ? agent.Held + delta : 0;
    }

    /// <summary>Whether somebody who wanted to the same place stands there, or in the throng round it, and is in the way.</summary>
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

    /// <returns>False if there is nobody to heed.</returns>
    private bool Heed(int index, bool isStill)
    {
        var agent = _agents[index];
        // Everybody looks at everybody, so the lists are walked as arrays.
        var places = CollectionsMarshal.AsSpan(_places);
        var radii = CollectionsMarshal.AsSpan(_radii);
        var place = places[index];
        float farthest = agent.Radius + _widest + Sight;
        bool hasAny = false;
        for (int i = 0; i < places.Length; i++)
        {
            // Most are far off, and one number tells.
            if (MathF.Abs(places[i].X - place.X) > farthest)
                continue;
            var way = places[i] - place;
            float distance = way.LengthSquared();
            float reach = agent.Radius + radii[i];
            // Who stands gives way only when he is touched.
            float sight = isStill ? reach : reach + Sight;
            if (distance > sight * sight || i == index)
                continue;
            var other = _agents[i];
            float share = ShareOf(agent, other);
            if (share <= 0)
                continue;
            _steering.Add(agent.Motion, new Neighbour(way, other.Motion, reach, share));
            hasAny = true;
        }
        return hasAny;
    }

    private static float ShareOf(Agent agent, Agent other)
    {
        if (other.Priority > agent.Priority)
            return 0;
        bool otherYields = other.Avoids && !other.IsLed && other.Motion != Vector2.Zero;
        return other.Priority == agent.Priority && otherYields ? .5f : 1;
    }

    /// <summary>Where the throng left no way out, people who touch are moved apart bit by bit.</summary>
    private void Part()
    {
        var places = CollectionsMarshal.AsSpan(_places);
        var radii = CollectionsMarshal.AsSpan(_radii);
        for (int i = 1; i < places.Length; i++)
        {
            for (int j = 0; j < i; j++)
            {
                if (MathF.Abs(places[i].X - places[j].X) > 2 * _widest)
                    continue;
                var way = places[i] - places[j];
                float distance = way.LengthSquared();
                float reach = radii[i] + radii[j];
                if (distance >= reach * reach)
                    continue;
                var (one, other) = (_agents[i], _agents[j]);
                if (one.IsSqueezing || other.IsSqueezing)
                    continue;
                distance = MathF.Sqrt(distance);
                var apart = distance > 1e-4f ? way / distance : Vector2.UnitX;
                float part = WeightOf(one, other);
                float counterpart = WeightOf(other, one);
                apart *= (reach - distance) * Parting / Math.Max(part + counterpart, 1);
                places[i] += apart * part;
                places[j] -= apart * counterpart;
            }
        }
    }

    private static float WeightOf(Agent agent, Agent other)
        => agent.IsLed || !agent.Avoids || other.Priority > agent.Priority ? 0 : 1;

    private void Move(Agent agent, Vector2 next, Vector2 motion, float delta)
    {
        agent.Motion = motion;
        var place = agent.Place;
        if (agent.IsLed || next == place)
            return;
        var map = agent.Finder!.Map;
        // Whoever has had a building set on him walks out of it.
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
        // The last degrees are taken ever slower, so that nobody snaps into a direction.
        float most = Math.Min(agent.TurnSpeed * delta, MathF.Abs(turn) * .25f);
        if (most > .01f)
            agent.Transform.Yaw += Math.Clamp(turn, -most, most);
    }
}

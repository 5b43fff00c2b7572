using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Navigation;

/// <summary>
/// Walks its object over the ground, round obstacles and other agents. Whoever writes the object's place instead, as the
/// hero's control does, is heeded: the agent goes on from there.
/// </summary>
public sealed class Agent : Component
{
    private bool _isStopped;

    public float Radius { get; set; } = .4f;

    /// <summary>Metres a second.</summary>
    public float Speed { get; set; } = 3.5f;

    public float Acceleration { get; set; } = 30;

    /// <summary>Degrees a second.</summary>
    public float TurnSpeed { get; set; } = 480;

    public float StoppingDistance { get; set; }

    public uint Areas { get; set; } = Ground.AllAreas;

    /// <summary>Switched off, it walks straight on and leaves it to others to make room.</summary>
    public bool Avoids { get; set; } = true;

    /// <summary>Agents make room for those with a lower number; equals share the effort.</summary>
    public int Priority { get; set; } = 50;

    /// <summary>Seconds after which it squeezes past whoever stands in its way. Most wait for ever.</summary>
    public float Patience { get; set; } = float.PositiveInfinity;

    /// <summary>Halts without forgetting the way.</summary>
    public bool IsStopped
    {
        get => _isStopped;
        set
        {
            _isStopped = value;
            HasArrived = false;
        }
    }

    public Vector3 Velocity => new(Motion.X, 0, Motion.Y);

    public bool IsOnGround => Finder is { } finder && finder.Map.RoomAt(Place) >= -GroundMap.Margin;

    /// <summary>A way was found and is still valid; also true when the agent has reached its end.</summary>
    public bool HasPath => Corners.Count > 0 && !IsPathPending;

    /// <summary>The way is looked for in the next step.</summary>
    public bool IsPathPending { get; internal set; }

    /// <summary>It stands at the end of its way, or beside those who stand there already.</summary>
    public bool HasArrived { get; internal set; }

    /// <summary>Unknown while there is no valid way.</summary>
    public float? RemainingLength
    {
        get
        {
            if (!HasPath)
                return null;
            float length = 0;
            var at = Place;
            for (int i = NextCorner; i < Corners.Count; i++)
            {
                length += Vector2.Distance(at, Corners[i]);
                at = Corners[i];
            }
            return length;
        }
    }

    internal NavigationSystem? Navigation { get; private set; }

    internal PathFinder? Finder => Navigation?.FinderFor(Areas);

    internal Vector2? Goal { get; private set; }

    internal List<Vector2> Corners { get; } = [];

    internal int NextCorner { get; set; }

    /// <summary>Seconds for which it has got nowhere.</summary>
    internal float Held { get; set; }

    internal bool IsSqueezing => Held > Patience;

    /// <summary>Pushed or put where the next corner is out of sight, so the way has to be found anew.</summary>
    internal bool IsAstray { get; set; }

    internal Vector2 Motion { get; set; }

    /// <summary>Where the agent itself last put its object.</summary>
    internal Vector2 LastPlace { get; set; }

    /// <summary>Somebody else moved the object since the last step.</summary>
    internal bool IsLed { get; set; }

    internal Vector2 Place
    {
        get
        {
            var position = Transform.Position;
            return new Vector2(position.X, position.Z);
        }
    }

    /// <summary>Refused, without a change, while the agent is off or the point lies off its ground.</summary>
    public bool SetDestination(Vector3 point)
    {
        if (Finder?.Map.Nearest(new Vector2(point.X, point.Z), NavigationSystem.Tolerance) is not { } goal || !IsOnGround)
            return false;
        if (Goal == goal && !IsPathPending && Corners.Count > 0)
            return true;
        Goal = goal;
        HasArrived = false;
        IsPathPending = true;
        return true;
    }

    /// <summary>Forgets the way and stands.</summary>
    public void ResetPath()
    {
        Goal = null;
        HasArrived = false;
        IsPathPending = IsAstray = false;
        Corners.Clear();
    }

    /// <summary>Puts the object on the ground nearest to a point, without a way in between.</summary>
    public bool Warp(Vector3 point, float within = 10)
    {
        if (Finder?.Map.Nearest(new Vector2(point.X, point.Z), within) is not { } place)
            return false;
        ResetPath();
        Motion = Vector2.Zero;
        LastPlace = place;
        Transform.Position = Navigation!.OnGround(place);
        return true;
    }

    /// <summary>Moves the object by a step of its owner's, along the edge where the ground ends and round whatever is narrow.</summary>
    /// <param name="least">A shorter way is not worth a move.</param>
    /// <returns>False if it stays where it is.</returns>
    public bool Walk(Vector3 step, float least = 1e-4f)
    {
        const float Slack = .5f, Held = .35f;
        var (from, way) = (Place, new Vector2(step.X, step.Z));
        if (Finder?.Map is not { } map || map.Nearest(from + way, Slack) is not { } place)
            return false;
        if (Vector2.Distance(from, place) < way.Length() * Held && map.FindWayRound(from, way) is { } aside)
            place = map.Nearest(from + aside * way.Length(), Slack) ?? place;
        if (Vector2.Distance(from, place) < least)
            return false;
        Transform.Position = Navigation!.OnGround(place);
        return true;
    }

    internal void Enter(NavigationSystem navigation)
    {
        Navigation = navigation;
        LastPlace = Place;
    }

    /// <summary>The ground has changed, so the way has to be found anew. Till then the agent goes on by the old one, unless it is on other ground.</summary>
    internal void LoseWay(bool isGone)
    {
        if (isGone)
            Corners.Clear();
        IsPathPending = IsAstray = Goal is not null;
    }

    internal void Leave()
    {
        Navigation = null;
        Motion = Vector2.Zero;
        ResetPath();
    }
}

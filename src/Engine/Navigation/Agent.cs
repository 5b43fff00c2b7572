using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Navigation;

/// <summary>
/// Walks its object over the ground, round obstacles and other agents. When other code writes the object's position, as the
/// hero's control does, the agent continues from there.
/// </summary>
public sealed class Agent : Component
{
    private bool _isStopped;

    public float Radius { get; set; } = .4f;

    /// <summary>Metres per second.</summary>
    public float Speed { get; set; } = 3.5f;

    public float Acceleration { get; set; } = 30;

    /// <summary>Degrees per second.</summary>
    public float TurnSpeed { get; set; } = 480;

    public float StoppingDistance { get; set; }

    public uint Areas { get; set; } = Ground.AllAreas;

    /// <summary>Whether it steers round others. Otherwise it walks straight on and they make room.</summary>
    public bool Avoids { get; set; } = true;

    /// <summary>Agents make room for those with a lower number; equal ones share the effort.</summary>
    public int Priority { get; set; } = 50;

    /// <summary>Time until it squeezes past an agent that stands in its way, in seconds. Infinite by default.</summary>
    public float SqueezeTimeout { get; set; } = float.PositiveInfinity;

    /// <summary>Whether it halts while keeping its path.</summary>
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

    /// <summary>Whether there is a valid path; also true at its end.</summary>
    public bool HasPath => Corners.Count > 0 && !IsPathPending;

    /// <summary>The path is searched in the next step.</summary>
    public bool IsPathPending { get; internal set; }

    /// <summary>It stands at the end of its path, or beside agents that already stand there.</summary>
    public bool HasArrived { get; internal set; }

    /// <summary>Length of the rest of the path, in metres; null without a valid path.</summary>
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

    /// <summary>Time without progress, in seconds.</summary>
    internal float StuckTime { get; set; }

    internal bool IsSqueezing => StuckTime > SqueezeTimeout;

    /// <summary>The next corner is out of sight, because the agent was pushed or moved, so the path has to be searched again.</summary>
    internal bool IsOffPath { get; set; }

    internal Vector2 Motion { get; set; }

    /// <summary>Where the agent itself last placed its object.</summary>
    internal Vector2 LastPlace { get; set; }

    /// <summary>Other code has moved the object since the last step.</summary>
    internal bool IsMovedExternally { get; set; }

    internal Vector2 Place
    {
        get
        {
            var position = Transform.Position;
            return new Vector2(position.X, position.Z);
        }
    }

    /// <summary>Sets where to walk. Returns false and changes nothing while the agent is off or when the point lies off its ground.</summary>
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

    /// <summary>Forgets the path and stands still.</summary>
    public void ResetPath()
    {
        Goal = null;
        HasArrived = false;
        IsPathPending = IsOffPath = false;
        Corners.Clear();
    }

    /// <summary>Places the object on the ground nearest to a point, without walking there.</summary>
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

    /// <summary>Moves the object by one step of its owner, along the edge of the ground and round narrow obstacles.</summary>
    /// <param name="minDistance">Minimum distance, in metres; the object stays where it is for a shorter one.</param>
    /// <returns>Whether the object has moved.</returns>
    public bool Walk(Vector3 step, float minDistance = 1e-4f)
    {
        const float Slack = .5f, MinShare = .35f;
        var (from, offset) = (Place, new Vector2(step.X, step.Z));
        if (Finder?.Map is not { } map || map.Nearest(from + offset, Slack) is not { } place)
            return false;
        if (Vector2.Distance(from, place) < offset.Length() * MinShare && map.FindDetour(from, offset) is { } aside)
            place = map.Nearest(from + aside * offset.Length(), Slack) ?? place;
        if (Vector2.Distance(from, place) < minDistance)
            return false;
        Transform.Position = Navigation!.OnGround(place);
        return true;
    }

    internal void Enter(NavigationSystem navigation)
    {
        Navigation = navigation;
        LastPlace = Place;
    }

    /// <summary>Searches the path again after the ground has changed. Until it is found, the agent follows the old one, unless it is on other ground.</summary>
    internal void InvalidatePath(bool isGone)
    {
        if (isGone)
            Corners.Clear();
        IsPathPending = IsOffPath = Goal is not null;
    }

    internal void Leave()
    {
        Navigation = null;
        Motion = Vector2.Zero;
        ResetPath();
    }
}

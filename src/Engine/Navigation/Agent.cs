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

    /// <summary>Metres per second squared.</summary>
    public float Acceleration { get; set; } = 30;

    /// <summary>Degrees per second.</summary>
    public float TurnSpeed { get; set; } = 480;

    /// <summary>Distance from the goal at which it has arrived, in metres.</summary>
    public float StoppingDistance { get; set; }

    public uint Areas { get; set; } = Ground.AllAreas;

    /// <summary>Whether it steers round others; otherwise it walks straight on.</summary>
    public bool Avoids { get; set; } = true;

    /// <summary>An agent makes room for those with a lower number and ignores those with a higher one; equal ones share the effort.</summary>
    public int Priority { get; set; } = 50;

    /// <summary>Time without progress until it squeezes past the agents in its way, in seconds. Infinite by default.</summary>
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

    /// <summary>The path to the current goal has yet to be searched, which may take a few steps.</summary>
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

    /// <summary>Time without progress, in seconds. It also runs on while the agent squeezes past others.</summary>
    internal float StuckTime { get; set; }

    internal bool IsSqueezing => StuckTime > SqueezeTimeout;

    /// <summary>The path has to be searched again, because the ground has changed or the agent was pushed out of sight of the next corner.</summary>
    internal bool IsOffPath { get; set; }

    /// <summary>Metres per second, along x and z.</summary>
    internal Vector2 Motion { get; set; }

    /// <summary>Where the agent last placed or found its object. If it stands elsewhere, other code has moved it.</summary>
    internal Vector2 LastPlace { get; set; }

    /// <summary>Other code has moved the object since the last step.</summary>
    internal bool IsMovedExternally { get; set; }

    internal Vector2 Place => Transform.Position.Flat;

    /// <summary>Sets where to walk. Returns false and changes nothing if the agent is off the ground or the point too far from it.</summary>
    public bool SetDestination(Vector3 point)
    {
        if (Finder?.Map.Nearest(point.Flat, NavigationSystem.Tolerance) is not { } goal || !IsOnGround)
            return false;
        if (Goal == goal && !IsPathPending && Corners.Count > 0)
            return true;
        Goal = goal;
        HasArrived = false;
        IsPathPending = true;
        return true;
    }

    /// <summary>Forgets the goal and the path, so that the agent stops.</summary>
    public void ResetPath()
    {
        Goal = null;
        HasArrived = false;
        IsPathPending = IsOffPath = false;
        Corners.Clear();
    }

    /// <summary>Places the object on the ground nearest to a point, without walking there. Returns false if there is none within 10 metres.</summary>
    public bool Warp(Vector3 point)
    {
        const float MaxDistance = 10;
        if (Finder?.Map.Nearest(point.Flat, MaxDistance) is not { } place)
            return false;
        ResetPath();
        Motion = Vector2.Zero;
        LastPlace = place;
        Transform.Position = Navigation!.OnGround(place);
        return true;
    }

    /// <summary>
    /// Moves the object by an offset instead of along a path, as the hero's control does. It gets to the place on the ground that is nearest to the end of
    /// the offset, so it slides along the edge, and stops if it heads straight for it.
    /// </summary>
    /// <param name="minDistance">Minimum distance, in metres; the object stays where it is for a shorter one.</param>
    /// <returns>Whether the object has moved.</returns>
    public bool Walk(Vector3 offset, float minDistance = 1e-4f)
    {
        // Maximum distance between the end of the offset and the ground for a walker that is off the ground, in metres.
        const float Slack = .5f;
        var from = Place;
        if (Finder?.Map.Advance(from, from + offset.Flat, Slack) is not { } place || Vector2.Distance(from, place) < minDistance)
            return false;
        Transform.Position = Navigation!.OnGround(place);
        return true;
    }

    internal void Enter(NavigationSystem navigation)
    {
        Navigation = navigation;
        LastPlace = Place;
    }

    /// <summary>
    /// Requests a new path after the ground has changed. Until it is found, the agent follows the old one, unless that leads over the ground of another
    /// level.
    /// </summary>
    internal void InvalidatePath(bool isOtherGround)
    {
        if (isOtherGround)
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

using System.Numerics;
using System.Runtime.InteropServices;

namespace Keepshore.Engine.Navigation;

/// <summary>
/// Chooses a motion that is close to the desired one and, if possible, leads to no collision soon. Each neighbour forbids a half-plane
/// of motions, and so does an edge of the ground.
/// </summary>
internal sealed class Steering
{
    /// <summary>Time that agents look ahead for collisions with each other, in seconds.</summary>
    private const float LookAheadTime = 1.2f;

    /// <summary>Time in which an agent leaves another agent or an edge that it overlaps, in seconds.</summary>
    private const float SeparationTime = .2f;

    private const int MaxRounds = 10;

    /// <summary>For each forbidden half-plane, a motion on its border, and the direction from there to the free motions.</summary>
    private readonly List<(Vector2 Border, Vector2 Free)> _limits = [];

    public void Begin() => _limits.Clear();

    /// <summary>Slows motion towards an edge, so that it ends there. Motion along the edge stays free.</summary>
    /// <param name="room">Distance that is left before the edge, in metres; negative beyond it.</param>
    public void AddEdge(float room, Vector2 inwards)
    {
        if (inwards != Vector2.Zero)
            _limits.Add((inwards * (-room / SeparationTime), inwards));
    }

    public void AddNeighbour(Vector2 motion, in Neighbour other)
    {
        var (change, free) = FindAvoidance(other.Offset, motion - other.Motion, other.Reach);
        _limits.Add((motion + change * other.Share, free));
    }

    public Vector2 Choose(Vector2 desired, float maxSpeed)
    {
        var motion = desired;
        for (int round = 0; round < MaxRounds; round++)
        {
            bool isFree = true;
            foreach (ref readonly var limit in CollectionsMarshal.AsSpan(_limits))
            {
                float clearance = Vector2.Dot(motion - limit.Border, limit.Free);
                if (clearance >= -1e-3f)
                    continue;
                motion -= limit.Free * clearance;
                isFree = false;
            }
            float length = motion.Length();
            if (length > maxSpeed)
                motion *= maxSpeed / length;
            if (isFree)
                break;
        }
        return motion;
    }

    /// <summary>
    /// Returns the smallest change of the relative motion after which both just miss each other, or separate within
    /// <see cref="SeparationTime"/> if they overlap, and the direction in which they miss by more.
    /// </summary>
    private static (Vector2 Change, Vector2 Free) FindAvoidance(Vector2 offset, Vector2 motion, float reach)
    {
        float distance = offset.Length();
        if (distance <= reach)
        {
            var apart = distance > 1e-4f ? -offset / distance : Vector2.UnitX;
            float partingSpeed = (reach - distance) / SeparationTime;
            return (apart * (partingSpeed - Vector2.Dot(motion, apart)), apart);
        }
        // Motions that lead to a collision within the look-ahead time fill a cone with a round tip.
        var fromTip = motion - offset / LookAheadTime;
        float tipDistance = fromTip.Length();
        if (-Vector2.Dot(fromTip, offset) > reach * tipDistance)
        {
            var free = fromTip / tipDistance;
            return (free * (reach / LookAheadTime - tipDistance), free);
        }
        float sin = reach / distance;
        float cos = MathF.Sqrt(1 - sin * sin);
        var ahead = offset / distance;
        var aside = new Vector2(ahead.Y, -ahead.X);
        if (Vector2.Dot(motion, aside) < 0)
            aside = -aside;
        var side = aside * cos - ahead * sin;
        return (side * -Vector2.Dot(motion, side), side);
    }
}

/// <summary>Another agent as one agent sees it in a step.</summary>
/// <param name="Offset">From the agent to the other one.</param>
/// <param name="Reach">The sum of both radii, in metres.</param>
/// <param name="Share">The agent's part of the avoidance, from 0 to 1.</param>
internal readonly record struct Neighbour(Vector2 Offset, Vector2 Motion, float Reach, float Share);

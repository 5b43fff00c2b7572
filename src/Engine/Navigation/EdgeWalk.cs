using System.Numerics;
using System.Runtime.InteropServices;
using Keepshore.Engine.Triggers;

namespace Keepshore.Engine.Navigation;

/// <summary>
/// Follows the edge of the ground. Obstacles close by are measured exactly: between the points of the grid their corners would be blunt, and a hero who runs
/// at one would stop there.
/// </summary>
internal sealed class EdgeWalk(GroundMap map)
{
    /// <summary>Distance up to which obstacles are close, in metres.</summary>
    private const float Near = 2;

    private readonly List<ObstacleSides> _near = [];

    /// <summary>Measures the obstacles round a place from now on.</summary>
    public void Approach(Vector2 place, List<PlacedShape> obstacles)
    {
        _near.Clear();
        foreach (ref readonly var obstacle in CollectionsMarshal.AsSpan(obstacles))
        {
            var beyond = Vector2.Max(obstacle.Bounds.Min.Flat - place, place - obstacle.Bounds.Max.Flat);
            if (MathF.Max(beyond.X, beyond.Y) < Near)
                _near.Add(new ObstacleSides(obstacle));
        }
    }

    /// <summary>Follows the grid only.</summary>
    public void Leave() => _near.Clear();

    /// <inheritdoc cref="GroundMap.RoomAt"/>
    public float RoomAt(Vector2 place)
    {
        float room = map.RoomAt(place);
        foreach (ref readonly var obstacle in CollectionsMarshal.AsSpan(_near))
            room = MathF.Min(room, obstacle.Distance(place) - GroundMap.Margin);
        return room;
    }

    /// <summary>Returns the place at which the line from outside to inside reaches the ground.</summary>
    public Vector2 CrossEdge(Vector2 outside, Vector2 inside)
    {
        for (int i = 0; i < 12; i++)
        {
            var middle = (outside + inside) / 2;
            if (RoomAt(middle) >= 0)
                inside = middle;
            else
                outside = middle;
        }
        return inside;
    }

    /// <summary>
    /// Returns where a walker gets who heads for a place beyond the edge. He slides to the side to which he leans, and never slowly, so he gets round whatever
    /// nearly faces him.
    /// </summary>
    public Vector2 Pass(Vector2 from, Vector2 to)
    {
        // Shares of the way. Whoever leans less than the first faces the edge, and stops.
        const float Lean = .005f, Slowest = .3f;
        var (way, onEdge) = (to - from, Slide(to, CrossEdge(to, from)));
        float length = way.Length(), share = Vector2.Distance(from, onEdge) / length;
        // Heading for a place farther on in the same direction takes him further along the edge, but never out of a hollow, where he would tremble.
        return share is < Lean or > Slowest ? onEdge : Slide(from + way * (Slowest / share), onEdge, length * (Slowest - share));
    }

    /// <summary>Follows the edge from a place on it, until that leads no nearer to the given place.</summary>
    /// <param name="most">Maximum distance along the edge, in metres.</param>
    public Vector2 Slide(Vector2 place, Vector2 onEdge, float most = float.MaxValue)
    {
        // At the tip of a corner, both sides lead nearer, and the edge faces neither.
        const float Aside = .2f;
        float part = 1;
        for (int i = 0; i < 16 && part > .05f && most > 0; i++)
        {
            var inwards = Inwards(onEdge);
            var along = new Vector2(inwards.Y, -inwards.X);
            float step = Vector2.Dot(place - onEdge, along) * part;
            if (MathF.Abs(step) < 1e-3f)
            {
                if (i > 0)
                    break;
                step = Aside * Vector2.Distance(place, onEdge);
            }
            step = Math.Clamp(step, -most, most);
            var next = onEdge + along * step;
            for (int round = 0; round < 4 && MathF.Abs(RoomAt(next)) > 1e-4f; round++)
                next -= Inwards(next) * RoomAt(next);
            if (RoomAt(next) < 0)
                next += Inwards(next) * (1e-4f - RoomAt(next));
            if (RoomAt(next) >= 0 && Vector2.DistanceSquared(place, next) < Vector2.DistanceSquared(place, onEdge))
                (onEdge, most) = (next, most - MathF.Abs(step));
            else
                part /= 2;
        }
        return onEdge;
    }

    private Vector2 Inwards(Vector2 place)
    {
        const float Step = .02f;
        var direction = new Vector2(
            RoomAt(place + new Vector2(Step, 0)) - RoomAt(place - new Vector2(Step, 0)),
            RoomAt(place + new Vector2(0, Step)) - RoomAt(place - new Vector2(0, Step)));
        return direction.LengthSquared() < 1e-8f ? Vector2.Zero : Vector2.Normalize(direction);
    }
}

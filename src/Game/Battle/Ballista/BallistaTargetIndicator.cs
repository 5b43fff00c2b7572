using Keepshore.Game.Battle.Attacks;

namespace Keepshore.Game.Battle.Ballista;

/// <summary>A ring on the ground that the ballista aims at. It takes no damage itself: the bolts hurt what is around it.</summary>
public sealed class BallistaTargetIndicator : Component, ITargetDamage
{
    public SceneObject TargetGo => Object;
    public bool IsTowerCharacter => false;
    public float AttackDistanceOffset => 0;

    public Vector3 GetTargetPoint() => Transform.Position;

    public void ApplyDamage(DamageData data, bool isBaseTarget)
    {
    }
}

/// <summary>Dots along the path that a bolt would take.</summary>
public sealed class TrajectoryLine(IReadOnlyList<SceneObject> dots) : Component
{
    public void Draw(Vector3 from, Vector3 to, Ease curve)
    {
        for (int i = 0; i < dots.Count; i++)
            dots[i].Transform.Position = BulletBallista.PointAt(from, to, curve, (i + 1f) / (dots.Count + 1));
    }
}

/// <summary>Dashes on the ground round all that the ring can cover.</summary>
public sealed class ReachLine(IReadOnlyList<SceneObject> dashes) : Component
{
    /// <param name="boxes">Boxes in which the middle of the ring can move.</param>
    /// <param name="radius">Radius of the ring, in metres.</param>
    public void Draw(IReadOnlyList<SceneObject> boxes, float radius, Func<Vector3, Vector3> toGround)
    {
        for (int i = 0; i < dashes.Count; i++)
        {
            dashes[i].IsActive = boxes.Count > 0;
            if (boxes.Count == 0)
                continue;
            var box = boxes[i % boxes.Count].Transform;
            var (middle, half) = (box.Position, box.Scale / 2);
            var corner = new Vector2(half.X, half.Z) + new Vector2(radius);
            var place = middle + PointAlong(corner, (float)i / dashes.Count);
            // The middle of the ring when its edge is there, which makes the corners round.
            var nearest = Vector3.Clamp(place, middle - half, middle + half);
            var outwards = Vector3.Normalize((place - nearest) with { Y = 0 });
            dashes[i].Transform.Position = toGround(nearest + outwards * radius);
            dashes[i].Transform.Rotation = Transform.RotationTowards(outwards);
        }
    }

    /// <summary>Returns the point at a share of the way round a rectangle, relative to its middle.</summary>
    private static Vector3 PointAlong(Vector2 corner, float share)
    {
        float way = share * 4 * (corner.X + corner.Y);
        var (width, depth) = (2 * corner.X, 2 * corner.Y);
        if (way < width)
            return new(way - corner.X, 0, -corner.Y);
        if (way < width + depth)
            return new(corner.X, 0, way - width - corner.Y);
        if (way < 2 * width + depth)
            return new(corner.X - (way - width - depth), 0, corner.Y);
        return new(-corner.X, 0, corner.Y - (way - 2 * width - depth));
    }
}

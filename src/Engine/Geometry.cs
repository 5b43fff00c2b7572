using System.Numerics;

namespace Keepshore.Engine;

/// <summary>Measures places and directions. On the ground, heights don't count.</summary>
public static class Geometry
{
    extension(Vector3 place)
    {
        /// <summary>The place on the ground: x and z.</summary>
        public Vector2 Flat => new(place.X, place.Z);

        /// <summary>Returns the distance on the ground in metres.</summary>
        public float FlatDistanceTo(Vector3 other) => Vector2.Distance(place.Flat, other.Flat);

        public bool IsSamePoint(Vector3 other) => Vector3.DistanceSquared(place, other) < 1e-10f;
    }

    extension(Vector3 direction)
    {
        /// <summary>Returns the angle to another direction in degrees, or 0 when one of them has no length.</summary>
        public float AngleTo(Vector3 other)
        {
            float lengths = MathF.Sqrt(direction.LengthSquared() * other.LengthSquared());
            return lengths < 1e-15f ? 0 : float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(direction, other) / lengths, -1, 1)));
        }

        /// <summary>Whether the direction lies in a cone round another one. The cone's angle is measured from edge to edge, in degrees.</summary>
        public bool IsInCone(Vector3 forward, float degrees)
        {
            float angle = forward.AngleTo(direction);
            return angle < degrees / 2 || angle > 360 - degrees / 2;
        }
    }
}

using System.Numerics;

namespace Keepshore.Engine.Animation;

/// <summary>How a part stands away from its rest: moved, turned in degrees, and scaled.</summary>
public readonly record struct Pose(Vector3 Move, Vector3 Turn, Vector3 Scale)
{
    public static readonly Pose Rest = new(Vector3.Zero, Vector3.Zero, Vector3.One);

    public static Pose Moved(float x, float y, float z) => Rest with { Move = new Vector3(x, y, z) };

    public static Pose Turned(float x, float y = 0, float z = 0) => Rest with { Turn = new Vector3(x, y, z) };

    public static Pose Scaled(float all) => Rest with { Scale = new Vector3(all) };

    /// <summary>Grows in height by this factor and gets thinner for it, or the other way round.</summary>
    public static Pose Stretched(float height)
    {
        float width = height > 0 ? 1 / MathF.Sqrt(height) : 1;
        return Rest with { Scale = new Vector3(width, height, width) };
    }

    public static Pose Mix(in Pose from, in Pose to, float share)
        => new(Vector3.Lerp(from.Move, to.Move, share), Vector3.Lerp(from.Turn, to.Turn, share), Vector3.Lerp(from.Scale, to.Scale, share));
}

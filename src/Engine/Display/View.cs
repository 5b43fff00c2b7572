using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Display;

/// <summary>
/// What a camera sees, with the matrices to draw it. Screen points are in pixels from the lower left corner, y up.
/// The matrices are for row vectors in the left-handed world; depth runs from −1 (near) to 1 (far).
/// </summary>
public sealed class View
{
    private readonly Plane[] _sides = new Plane[6];
    private Matrix4x4 _toEye;
    private Matrix4x4 _toClip;
    private Matrix4x4 _worldToClip;

    public View() => Set(Viewpoint.Normal, new Vector2(1280, 720));

    public Vector3 Position { get; private set; }
    public Quaternion Rotation { get; private set; }

    /// <summary>Vertical field of view, in degrees.</summary>
    public float FieldOfView { get; private set; }

    public float Near { get; init; } = .5f;
    public float Far { get; init; } = 400;

    /// <summary>Size of the picture in pixels.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>The layers that are drawn.</summary>
    public Layers Layers { get; internal set; } = Layers.World;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    /// <summary>World space to eye space, which looks along +z.</summary>
    public ref readonly Matrix4x4 ToEye => ref _toEye;

    /// <summary>Eye space to clip space.</summary>
    public ref readonly Matrix4x4 ToClip => ref _toClip;

    /// <summary>World space to clip space.</summary>
    public ref readonly Matrix4x4 WorldToClip => ref _worldToClip;

    /// <summary>
    /// Returns the matrix from world space to clip space, with depths as if everything were nearer to the camera by this share of its distance.
    /// </summary>
    public Matrix4x4 Nearer(float share)
    {
        var toClip = _toClip;
        toClip.M43 /= 1 - share;
        return _toEye * toClip;
    }

    public ScreenPoint ToScreen(Vector3 world)
    {
        var clip = Vector4.Transform(world, _worldToClip);
        // Behind the camera the signs are reversed. The absolute value restores them, so the point still tells on which side it lies.
        float depth = Math.Max(MathF.Abs(clip.W), 1e-4f);
        return new ScreenPoint(new Vector2(clip.X / depth + 1, clip.Y / depth + 1) / 2 * Size, clip.W);
    }

    /// <summary>Returns the world point behind a screen point, at this depth along the view, in metres.</summary>
    public Vector3 ToWorld(Vector2 screen, float depth)
    {
        var clip = screen / Size * 2 - Vector2.One;
        var eye = new Vector3(clip.X / _toClip.M11, clip.Y / _toClip.M22, 1) * depth;
        return Position + Vector3.Transform(eye, Rotation);
    }

    /// <summary>Returns where a screen point meets the horizontal plane at height 0, or null if it doesn't.</summary>
    public Vector3? ToGround(Vector2 screen)
    {
        var direction = ToWorld(screen, 1) - Position;
        float depth = -Position.Y / direction.Y;
        return depth > 0 && float.IsFinite(depth) ? Position + direction * depth : null;
    }

    /// <summary>Whether any part of a ball may be visible.</summary>
    public bool Sees(Vector3 centre, float radius)
    {
        foreach (ref readonly var side in _sides.AsSpan())
        {
            if (Plane.DotCoordinate(side, centre) < -radius)
                return false;
        }
        return true;
    }

    /// <summary>Whether any part of a box may be visible. For something flat and wide, this is far more exact than the ball around it.</summary>
    public bool Sees(in Bounds box)
    {
        var (centre, half) = (box.Centre, box.Size / 2);
        foreach (ref readonly var side in _sides.AsSpan())
        {
            if (Plane.DotCoordinate(side, centre) < -Vector3.Dot(Vector3.Abs(side.Normal), half))
                return false;
        }
        return true;
    }

    internal void Set(in Viewpoint viewpoint, Vector2 size)
    {
        Position = viewpoint.Position;
        Rotation = viewpoint.Rotation;
        FieldOfView = viewpoint.FieldOfView;
        Size = size;
        _toEye = Matrix4x4.CreateTranslation(-Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Rotation));
        float zoom = 1 / MathF.Tan(float.DegreesToRadians(FieldOfView) / 2);
        _toClip = new Matrix4x4
        {
            M11 = zoom * size.Y / size.X,
            M22 = zoom,
            M33 = (Far + Near) / (Far - Near),
            M34 = 1,
            M43 = -2 * Far * Near / (Far - Near),
        };
        _worldToClip = _toEye * _toClip;
        var across = Column(_worldToClip.M11, _worldToClip.M21, _worldToClip.M31, _worldToClip.M41);
        var up = Column(_worldToClip.M12, _worldToClip.M22, _worldToClip.M32, _worldToClip.M42);
        var away = Column(_worldToClip.M13, _worldToClip.M23, _worldToClip.M33, _worldToClip.M43);
        var depth = Column(_worldToClip.M14, _worldToClip.M24, _worldToClip.M34, _worldToClip.M44);
        (_sides[0], _sides[1]) = (Side(depth + across), Side(depth - across));
        (_sides[2], _sides[3]) = (Side(depth + up), Side(depth - up));
        (_sides[4], _sides[5]) = (Side(depth + away), Side(depth - away));

        static Vector4 Column(float x, float y, float z, float w) => new(x, y, z, w);

        static Plane Side(Vector4 plane) => Plane.Normalize(new Plane(plane));
    }
}

/// <summary>
/// The position of a world point on the screen, in pixels, and its distance along the view, in metres. For a point behind the camera, the place still
/// tells on which side it lies.
/// </summary>
public readonly record struct ScreenPoint(Vector2 Place, float Depth)
{
    public bool IsAhead => Depth > 0;
}

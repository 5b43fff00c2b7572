using System.Numerics;

namespace Keepshore.Engine.Objects;

/// <summary>The position, rotation and scale of an object: x right, y up, z forward, in metres; angles in degrees.</summary>
public sealed class Transform(SceneObject owner)
{
    private Vector3 _position;
    private Quaternion _rotation = Quaternion.Identity;
    private Vector3 _scale = Vector3.One;
    private Matrix4x4 _world = Matrix4x4.Identity;
    private bool _isStale = true;
    private int _version;

    public SceneObject Object => owner;

    /// <summary>Differs after each change of <see cref="World"/>.</summary>
    public int Version
    {
        get
        {
            // Changes are counted only while the transform is up to date.
            if (_isStale)
                Refresh();
            return _version;
        }
    }

    public Vector3 LocalPosition
    {
        get => _position;
        set => Write(ref _position, value);
    }

    public Quaternion LocalRotation
    {
        get => _rotation;
        set => Write(ref _rotation, value);
    }

    public Vector3 LocalScale
    {
        get => _scale;
        set => Write(ref _scale, value);
    }

    /// <summary>Sets the rotations round x, y and z in degrees; a positive y turns clockwise.</summary>
    public Vector3 LocalAngles
    {
        set => LocalRotation = RotationOf(value);
    }

    /// <summary>Transforms from this object's space to the world, for row vectors.</summary>
    public ref readonly Matrix4x4 World
    {
        get
        {
            if (_isStale)
                Refresh();
            return ref _world;
        }
    }

    public Vector3 Position
    {
        get => World.Translation;
        set => LocalPosition = owner.ParentTransform is { } parent ? parent.ToLocal(value) : value;
    }

    public Quaternion Rotation
    {
        get => owner.ParentTransform is { } parent ? parent.Rotation * _rotation : _rotation;
        set => LocalRotation = owner.ParentTransform is { } parent ? Quaternion.Inverse(parent.Rotation) * value : value;
    }

    /// <summary>The scale in the world. It is exact unless something rotated stands below something scaled unevenly.</summary>
    public Vector3 Scale => owner.ParentTransform is { } parent ? parent.Scale * _scale : _scale;

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    /// <summary>The rotation round the vertical axis in degrees: 0 faces forward, 90 to the right. Setting it also makes the object upright.</summary>
    public float Yaw
    {
        get
        {
            var forward = Forward;
            return float.RadiansToDegrees(MathF.Atan2(forward.X, forward.Z));
        }
        set => Rotation = RotationOf(new Vector3(0, value, 0));
    }

    /// <summary>Returns the rotation with these angles round x, y and z.</summary>
    public static Quaternion RotationOf(Vector3 degrees)
    {
        var radians = degrees * (MathF.PI / 180);
        return Quaternion.CreateFromYawPitchRoll(radians.Y, radians.X, radians.Z);
    }

    /// <summary>Returns the rotation that faces this direction, without roll.</summary>
    public static Quaternion RotationTowards(Vector3 direction)
        => Quaternion.CreateFromYawPitchRoll(MathF.Atan2(direction.X, direction.Z),
            -MathF.Atan2(direction.Y, direction.Flat.Length()), 0);

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, World);

    public Vector3 ToLocal(Vector3 world)
        => Matrix4x4.Invert(World, out var inverse) ? Vector3.Transform(world, inverse) : Vector3.Zero;

    /// <summary>Turns the object by a share of the angle towards a direction. A direction of no length has no effect.</summary>
    public void TurnTowards(Vector3 direction, float share)
    {
        if (direction.LengthSquared() > 1e-10f)
            Rotation = Quaternion.Lerp(Rotation, RotationTowards(direction), Math.Clamp(share, 0, 1));
    }

    internal void SetWorld(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        var parent = owner.ParentTransform;
        _scale = parent is null ? scale : scale / parent.Scale;
        _rotation = parent is null ? rotation : Quaternion.Inverse(parent.Rotation) * rotation;
        _position = parent?.ToLocal(position) ?? position;
        NotifyMoved();
    }

    internal void Invalidate()
    {
        // Reading the transform updates it. Until then everything below it is outdated too and needn't be marked again.
        if (_isStale)
            return;
        _isStale = true;
        _version++;
        var children = owner.Children;
        for (int i = 0; i < children.Count; i++)
            children[i].Transform.Invalidate();
    }

    /// <summary>
    /// Writes a value if it has changed. Many objects are set to the same value in every step, such as signs that face the camera; this saves computing
    /// them again.
    /// </summary>
    private void Write<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        NotifyMoved();
    }

    private void NotifyMoved()
    {
        Invalidate();
        owner.Watcher?.OnMoved();
    }

    private void Refresh()
    {
        _world = Matrix4x4.CreateScale(_scale) * Matrix4x4.CreateFromQuaternion(_rotation);
        _world.Translation = _position;
        if (owner.ParentTransform is { } parent)
            _world *= parent.World;
        _isStale = false;
    }
}

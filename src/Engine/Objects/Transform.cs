using System.Numerics;

namespace Keepshore.Engine.Objects;

/// <summary>The place of an object: x right, y up, z away, angles in degrees.</summary>
public sealed class Transform(SceneObject owner)
{
    private Vector3 _position;
    private Quaternion _rotation = Quaternion.Identity;
    private Vector3 _scale = Vector3.One;
    private Matrix4x4 _world = Matrix4x4.Identity;
    private bool _isStale = true;

    public SceneObject Object => owner;

    /// <summary>Grows whenever the place in the world may have changed.</summary>
    public int Version { get; private set; }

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

    /// <summary>Turns round x, y and z in degrees; a positive y turns to the right.</summary>
    public Vector3 LocalAngles
    {
        set => LocalRotation = Turn(value);
    }

    /// <summary>From this object's space to the world, for row vectors.</summary>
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
        set => LocalPosition = owner.Place is { } parent ? parent.ToLocal(value) : value;
    }

    public Quaternion Rotation
    {
        get => owner.Place is { } parent ? parent.Rotation * _rotation : _rotation;
        set => LocalRotation = owner.Place is { } parent ? Quaternion.Inverse(parent.Rotation) * value : value;
    }

    /// <summary>The scale in the world, right as long as no parent is squeezed askew.</summary>
    public Vector3 Scale => owner.Place is { } parent ? parent.Scale * _scale : _scale;

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    /// <summary>The turn round the up axis in degrees: 0 looks away from the viewer, 90 to the right.</summary>
    public float Yaw
    {
        get
        {
            var forward = Forward;
            return float.RadiansToDegrees(MathF.Atan2(forward.X, forward.Z));
        }
        set => Rotation = Turn(new Vector3(0, value, 0));
    }

    public static Quaternion Turn(Vector3 degrees)
    {
        var radians = degrees * (MathF.PI / 180);
        return Quaternion.CreateFromYawPitchRoll(radians.Y, radians.X, radians.Z);
    }

    /// <summary>The turn that looks this way, upright.</summary>
    public static Quaternion Look(Vector3 way)
        => Quaternion.CreateFromYawPitchRoll(MathF.Atan2(way.X, way.Z), -MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()), 0);

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, World);

    public Vector3 ToLocal(Vector3 world)
        => Matrix4x4.Invert(World, out var inverse) ? Vector3.Transform(world, inverse) : Vector3.Zero;

    /// <summary>Turns a part of the way towards where something lies; a way of no length turns nothing.</summary>
    public void TurnTowards(Vector3 way, float share)
    {
        if (way.LengthSquared() > 1e-10f)
            Rotation = Quaternion.Lerp(Rotation, Look(way), Math.Clamp(share, 0, 1));
    }

    /// <summary>Takes a place in the world; used when a new parent shall not move the object.</summary>
    internal void SetWorld(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        var parent = owner.Place;
        _scale = parent is null ? scale : scale / parent.Scale;
        _rotation = parent is null ? rotation : Quaternion.Inverse(parent.Rotation) * rotation;
        _position = parent?.ToLocal(position) ?? position;
        Tell();
    }

    internal void Touch()
    {
        // Whoever read the place since the last change made it fresh; until then nobody below needs to hear again.
        if (_isStale)
            return;
        _isStale = true;
        Version++;
        var children = owner.Children;
        for (int i = 0; i < children.Count; i++)
            children[i].Transform.Touch();
    }

    /// <summary>Many are put in every step to where they are already, such as signs that face the viewer; nothing has to be reckoned anew for them.</summary>
    private void Write<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        Tell();
    }

    private void Tell()
    {
        Touch();
        owner.Watcher?.OnMoved();
    }

    private void Refresh()
    {
        _world = Matrix4x4.CreateScale(_scale) * Matrix4x4.CreateFromQuaternion(_rotation);
        _world.Translation = _position;
        if (owner.Place is { } parent)
            _world *= parent.World;
        _isStale = false;
    }
}

using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Solids;

/// <summary>Shows a solid where its object is.</summary>
public sealed class Model(Solid solid) : Component
{
    private Ball _ball;
    private Solid? _measured;
    private int _version;

    public Solid Solid { get; set; } = solid;

    /// <summary>Light added to every colour, for a flash or a highlight.</summary>
    public Vector3 Glow { get; set; }

    /// <summary>A colour laid over all others; its alpha is its share.</summary>
    public Colour Tint { get; set; } = Colour.Clear;

    /// <summary>
    /// Whether it casts a shadow in the sun. Each move of such a model redraws a part of the shadow map, so things that often move have a
    /// <see cref="BlobShadow"/> instead.
    /// </summary>
    public bool CastsShadow { get; init; }

    /// <summary>Colour of the line round the model; none when clear.</summary>
    public Colour Outline { get; set; } = Colour.Clear;

    /// <summary>How opaque the model is where it hides the <see cref="Opening"/>.</summary>
    public float Opacity { get; set; } = 1;

    /// <summary>A sphere around the whole model, in world space.</summary>
    public Ball Ball
    {
        get
        {
            if (_measured == Solid && _version == Transform.Version)
                return _ball;
            ref readonly var world = ref Transform.World;
            (_measured, _version) = (Solid, Transform.Version);
            var box = Solid.Bounds;
            var (right, up, away) = (new Vector3(world.M11, world.M12, world.M13), new Vector3(world.M21, world.M22, world.M23),
                new Vector3(world.M31, world.M32, world.M33));
            float stretch = Math.Max(right.Length(), Math.Max(up.Length(), away.Length()));
            return _ball = new Ball(Vector3.Transform(box.Centre, world), box.Size.Length() / 2 * stretch);
        }
    }

    /// <summary>Whether one of its faces lies between two points in world space.</summary>
    public bool Hides(Vector3 point, Vector3 eye)
    {
        var (offset, ball) = (eye - point, Ball);
        float nearest = Math.Clamp(Vector3.Dot(ball.Centre - point, offset) / offset.LengthSquared(), 0, 1);
        return Vector3.DistanceSquared(point + offset * nearest, ball.Centre) < ball.Radius * ball.Radius
            && Matrix4x4.Invert(Transform.World, out var toLocal) && Solid.Intersects(Vector3.Transform(point, toLocal), Vector3.Transform(eye, toLocal));
    }
}

/// <summary>
/// Makes the models on and below its object visible through everything that casts a shadow, as a shape that keeps each channel of the colours behind it
/// between two limits.
/// </summary>
/// <param name="darkest">Lower limits. They make the shape visible on dark things.</param>
/// <param name="brightest">Upper limits. They make it visible on bright things.</param>
public sealed class Silhouette(Colour darkest, Colour brightest) : Component
{
    /// <summary>Makes a flat shape of one colour.</summary>
    public Silhouette(Colour colour) : this(colour, colour)
    {
    }

    public Colour Darkest => darkest;

    public Colour Brightest => brightest;
}

/// <summary>Shows the models on and below its object in front of others that are only a little nearer to the viewer.</summary>
public sealed class Foreground : Component;

/// <summary>A round area with a soft edge in which a model that hides it has its <see cref="Model.Opacity"/>. A scene has at most one.</summary>
/// <param name="radius">In metres.</param>
/// <param name="height">Height of its middle above the ground, in metres. What lies lower than that ground, such as planks to stand on, hides nothing.</param>
public sealed class Opening(float radius, float height) : Component
{
    public float Radius => radius;
    public float Height => height;
}

using System.Numerics;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

/// <summary>Where a round shadow lies on the ground. The slope is measured again only when the shadow or the ground has changed.</summary>
internal sealed class Footing(BlobShadow blob, NavigationSystem navigation)
{
    /// <summary>Minimum height of the disc above the ground, in metres: enough to lie above paving, too little to be noticed.</summary>
    private const float Lift = .08f;

    /// <summary>Height of a wide disc above the ground, as a share of its radius. The ground bulges more below it, and would cut it to pieces.</summary>
    private const float WideLift = .1f;

    private Matrix4x4 _disc;
    private float _radius;
    private (int Place, int Ground) _version = (-1, -1);

    public BlobShadow Blob => blob;

    /// <summary>Transforms a disc with a radius of one metre into the shadow.</summary>
    public ref readonly Matrix4x4 Disc => ref _disc;

    /// <param name="radius">Radius of the shadow in metres.</param>
    public void Refresh(float radius)
    {
        var version = (blob.Transform.Version, navigation.Version);
        if (_version == version && _radius == radius)
            return;
        _disc = Measure(blob.Transform.Position, radius);
        (_version, _radius) = (version, radius);
    }

    /// <summary>Returns a disc as steep as the ground below three points of a ring round it.</summary>
    private Matrix4x4 Measure(Vector3 place, float radius)
    {
        const float Sin60 = .8660254f;
        float reach = radius * BlobShadow.RingSize;
        float right = HeightAt(1, 0), far = HeightAt(-.5f, Sin60), near = HeightAt(-.5f, -Sin60);
        var disc = Matrix4x4.CreateScale(radius);
        disc.M12 = (2 * right - far - near) / 3 / BlobShadow.RingSize;
        disc.M32 = (far - near) / (2 * Sin60) / BlobShadow.RingSize;
        disc.Translation = place with { Y = MathF.Max(place.Y, (right + far + near) / 3) + MathF.Max(Lift, reach * WideLift) };
        return disc;

        float HeightAt(float x, float z)
        {
            float height = navigation.OnGround(new Vector2(place.X + x * reach, place.Z + z * reach)).Y;
            // Walls and chasms are not part of the slope.
            return MathF.Abs(height - place.Y) < radius ? height : place.Y;
        }
    }
}

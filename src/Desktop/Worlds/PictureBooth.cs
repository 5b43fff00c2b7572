using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Raylib_cs;
using Transform = Keepshore.Engine.Objects.Transform;

namespace Keepshore.Desktop.Worlds;

/// <summary>Renders the pictures that canvases show, with premultiplied alpha and the first row at the bottom.</summary>
internal sealed class PictureBooth(Scene scene, WorldRenderer world) : IDisposable
{
    private readonly LiveSet<PictureCamera> _cameras = scene.Live<PictureCamera>();
    private readonly Dictionary<Picture, PixelTarget> _livePictures = [];

    /// <summary>Renders a solid. The result belongs to the caller.</summary>
    public PixelTarget Render(ModelPicture picture)
    {
        var (yaw, pitch) = (Transform.RotationOf(new Vector3(0, picture.Yaw, 0)), Transform.RotationOf(new Vector3(-picture.Pitch, 0, 0)));
        var place = Matrix4x4.CreateTranslation(-picture.Solid.Bounds.Centre) * Matrix4x4.CreateFromQuaternion(yaw);
        var toEye = Matrix4x4.CreateFromQuaternion(pitch);
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (ref readonly var vertex in picture.Solid.Vertices)
        {
            var seen = Vector3.Transform(vertex.Position, place * toEye);
            (low, high) = (Vector3.Min(low, seen), Vector3.Max(high, seen));
        }
        // A narrow empty margin keeps the edges smooth.
        var size = (high - low) * 1.04f + new Vector3(1e-3f);
        float halfSide = MathF.Max(size.X, size.Y) / 2;
        var toClip = toEye * Matrix4x4.CreateTranslation(-(low + high) / 2) * Matrix4x4.CreateScale(1 / halfSide, 1 / halfSide, 2 / (size.Z * 1.1f));
        var target = MakeTarget(picture);
        world.DrawInto(target, picture.Solid, place, toClip);
        return target;
    }

    /// <summary>Renders the view of a camera. Without a camera, returns what the last one drew, or null.</summary>
    public PixelTarget? RenderView(Picture picture)
    {
        var target = _livePictures.GetValueOrDefault(picture);
        if (CameraOf(picture) is { } camera)
            world.DrawInto(target ??= _livePictures[picture] = MakeTarget(picture), camera.View);
        return target;
    }

    public void Dispose()
    {
        foreach (var target in _livePictures.Values)
            target.Dispose();
    }

    private static PixelTarget MakeTarget(Picture picture) => new((int)picture.Size.X, (int)picture.Size.Y, PixelFormat.UncompressedR8G8B8A8, hasDepth: true);

    private PictureCamera? CameraOf(Picture picture)
    {
        foreach (var camera in _cameras)
        {
            if (camera.Picture == picture)
                return camera;
        }
        return null;
    }
}

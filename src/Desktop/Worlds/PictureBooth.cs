using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Raylib_cs;
using Transform = Keepshore.Engine.Objects.Transform;

namespace Keepshore.Desktop.Worlds;

/// <summary>Renders the pictures that canvases show: a solid once, the view of a camera on every request.</summary>
internal sealed class PictureBooth(Scene scene, WorldRenderer world) : IDisposable
{
    private readonly LiveSet<PictureCamera> _cameras = scene.Live<PictureCamera>();

    /// <summary>The still pictures by their content, since many objects create a picture of the same solid.</summary>
    private readonly Dictionary<(Solid Solid, float Yaw, float Pitch), PixelTarget> _stillPictures = [];

    private readonly Dictionary<Picture, PixelTarget> _livePictures = [];

    /// <summary>Returns the rendered picture with premultiplied alpha. Its first row is at the bottom.</summary>
    public PixelTarget? Take(Picture picture) => picture is ModelPicture model ? TakeStill(model) : TakeLive(picture);

    public void Dispose()
    {
        foreach (var target in _stillPictures.Values.Concat(_livePictures.Values))
            target.Dispose();
    }

    private static PixelTarget MakeTarget(Picture picture) => new((int)picture.Size.X, (int)picture.Size.Y, PixelFormat.UncompressedR8G8B8A8, hasDepth: true);

    private PixelTarget TakeStill(ModelPicture picture)
    {
        var key = (picture.Solid, picture.Yaw, picture.Pitch);
        if (_stillPictures.TryGetValue(key, out var target))
            return target;
        target = _stillPictures[key] = MakeTarget(picture);
        Render(picture, target);
        return target;
    }

    /// <summary>Without a camera, returns what the last one drew, or null.</summary>
    private PixelTarget? TakeLive(Picture picture)
    {
        var target = _livePictures.GetValueOrDefault(picture);
        if (CameraOf(picture) is { } camera)
            world.DrawInto(target ??= _livePictures[picture] = MakeTarget(picture), camera.View);
        return target;
    }

    private PictureCamera? CameraOf(Picture picture)
    {
        foreach (var camera in _cameras)
        {
            if (camera.Picture == picture)
                return camera;
        }
        return null;
    }

    private void Render(ModelPicture picture, PixelTarget target)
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
        world.DrawInto(target, picture.Solid, place, toClip);
    }
}

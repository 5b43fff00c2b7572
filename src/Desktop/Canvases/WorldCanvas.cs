using System.Numerics;
using Keepshore.Engine.Canvases;
using Raylib_cs;

namespace Keepshore.Desktop.Canvases;

/// <summary>The texture of a canvas in the world, redrawn only when the canvas changes.</summary>
internal sealed class WorldCanvas : IDisposable
{
    /// <summary>Number of frames without a change after which the mipmaps are rebuilt.</summary>
    private const int SettledFrames = 10;

    private CanvasTexture? _texture;
    private int _unchangedFrames;
    private int _version;
    private float _alpha;

    /// <summary>The last frame in which it was visible.</summary>
    public int LastShown { get; set; }

    public void Refresh(SharedContext context, CanvasPainter painter, Canvas canvas)
    {
        var painting = canvas.Painting;
        int width = (int)MathF.Ceiling(canvas.TextureSize.X), height = (int)MathF.Ceiling(canvas.TextureSize.Y);
        _alpha = painting.Alpha;
        if (_texture is null || _texture.Width != width || _texture.Height != height)
        {
            _texture?.Dispose();
            _texture = new CanvasTexture(context, width, height);
        }
        else if (_version == painting.Version)
        {
            if (++_unchangedFrames == SettledFrames)
                _texture.Soften(withMipmaps: true);
            return;
        }
        _version = painting.Version;
        using var picture = painter.Record(painting);
        _texture.Paint(picture, painting.Place);
        // In a series of changes, only the first and the last one are worth new mipmaps.
        _texture.Soften(withMipmaps: _unchangedFrames >= SettledFrames);
        _unchangedFrames = 0;
    }

    public void Draw(ReadOnlySpan<Vector3> corners)
    {
        byte opacity = (byte)(_alpha * 255 + .5f);
        Rlgl.SetTexture(_texture!.Id);
        Rlgl.Begin(DrawMode.Quads);
        Rlgl.Color4ub(opacity, opacity, opacity, opacity);
        Put(0, 1, corners[0]);
        Put(1, 1, corners[3]);
        Put(1, 0, corners[2]);
        Put(0, 0, corners[1]);
        Rlgl.End();
        Rlgl.SetTexture(0);

        static void Put(float u, float v, Vector3 at)
        {
            Rlgl.TexCoord2f(u, v);
            Rlgl.Vertex3f(at.X, at.Y, at.Z);
        }
    }

    public void Dispose() => _texture?.Dispose();
}

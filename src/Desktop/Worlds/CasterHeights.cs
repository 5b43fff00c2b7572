using System.Numerics;
using Keepshore.Desktop.Windows;
using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

/// <summary>
/// The heights in the shadow map, in the program's own memory. They tell what is entirely in the sun and can be drawn without a look-up in the map for each
/// pixel, which takes long without a graphics card.
/// </summary>
internal sealed unsafe class CasterHeights
{
    private const int Red = 0x1903;

    private readonly delegate* unmanaged<int, int, int, int, int, int, float*, void> _read =
        (delegate* unmanaged<int, int, int, int, int, int, float*, void>)NativeCalls.Find("glReadPixels");

    private float[] _part = [];
    private float[] _heights = [];
    private int _size;

    public bool IsKnown { get; private set; }

    /// <summary>The highest caster over a pixel of the map, in metres.</summary>
    public float this[int x, int y] => _heights[y * _size + x];

    /// <summary>Copies a part of the map that was drawn again, or the whole map if nothing is known of it.</summary>
    public void Read(PixelTarget map, PixelArea part, Vector2 heightScale)
    {
        if (!IsKnown)
            part = map.Area;
        int count = part.Width * part.Height;
        if (_read is null || part.Width <= 0 || part.Height <= 0)
            return;
        _size = (int)map.Size.X;
        if (_heights.Length == 0)
            _heights = new float[_size * _size];
        if (_part.Length < count)
            _part = new float[count];
        map.Begin();
        fixed (float* pixels = _part)
            _read(part.Left, part.Bottom, part.Width, part.Height, Red, SolidMesh.FloatType, pixels);
        PixelTarget.End();
        for (int y = 0; y < part.Height; y++)
            ToHeights(_part.AsSpan(y * part.Width, part.Width), _heights.AsSpan((part.Bottom + y) * _size + part.Left, part.Width), heightScale);
        IsKnown = true;
    }

    /// <summary>Ends the use of heights that belong to an earlier map.</summary>
    public void Forget() => IsKnown = false;

    private static void ToHeights(ReadOnlySpan<float> pixels, Span<float> heights, Vector2 heightScale)
    {
        for (int i = 0; i < pixels.Length; i++)
        {
            // The bits of a float are close to its logarithm: the height is at most a centimetre too high, and found many times faster.
            float halvings = 127 - BitConverter.SingleToInt32Bits(pixels[i]) * (1f / (1 << 23));
            heights[i] = heightScale.X + halvings / heightScale.Y;
        }
    }
}

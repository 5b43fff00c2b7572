using System.Numerics;
using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

/// <summary>
/// The heights in the shadow map, in the program's own memory. They tell what is entirely in the sun and can be drawn without a look-up in the map for each
/// pixel, which takes long without a graphics card.
/// </summary>
internal sealed class CasterHeights
{
    /// <summary>Side of a cell in pixels.</summary>
    private const int Cell = 4;

    /// <summary>
    /// Height above the lowest point of a thing up to which casters are ignored, in metres: the ground rises a little below everything that stands on it.
    /// </summary>
    private const float GroundTolerance = .25f;

    private float[] _part = [];
    private float[] _heights = [];

    /// <summary>The highest caster over each cell.</summary>
    private float[] _cells = [];

    private int _size;

    public bool IsKnown { get; private set; }

    /// <summary>Goes up with each change.</summary>
    public int Version { get; private set; }

    /// <summary>The highest caster over a pixel of the map, in metres.</summary>
    public float this[int x, int y] => _heights[y * _size + x];

    /// <summary>Copies a part of the map that was drawn again, or the whole map if nothing is known of it.</summary>
    public void Read(PixelTarget map, PixelArea part, Vector2 heightScale)
    {
        if (!IsKnown)
            part = map.Area;
        int count = part.Width * part.Height;
        if (part.Width <= 0 || part.Height <= 0)
            return;
        _size = (int)map.Size.X;
        if (_heights.Length == 0)
            (_heights, _cells) = (new float[_size * _size], new float[_size / Cell * (_size / Cell)]);
        if (_part.Length < count)
            _part = new float[count];
        map.Begin();
        Gl.ReadRed(part.Left, part.Bottom, part.Width, part.Height, _part);
        PixelTarget.End();
        for (int y = 0; y < part.Height; y++)
            ToHeights(_part.AsSpan(y * part.Width, part.Width), _heights.AsSpan((part.Bottom + y) * _size + part.Left, part.Width), heightScale);
        for (int y = part.Bottom / Cell; y <= (part.Top - 1) / Cell; y++)
        {
            for (int x = part.Left / Cell; x <= (part.Right - 1) / Cell; x++)
                _cells[y * (_size / Cell) + x] = HighestIn(x * Cell, y * Cell);
        }
        IsKnown = true;
        Version++;
    }

    /// <summary>Ends the use of heights that belong to an earlier map.</summary>
    public void Forget()
    {
        IsKnown = false;
        Version++;
    }

    /// <summary>Returns whether no shadow falls on a thing.</summary>
    /// <param name="box">The box around it in the world.</param>
    public bool LeaveInSun(in Bounds box, in Matrix4x4 toMap)
    {
        if (!IsKnown)
            return false;
        int side = _size / Cell;
        var place = box.Placed(toMap);
        int left = Math.Max((int)(place.Min.X * side), 0), right = Math.Min((int)(place.Max.X * side), side - 1);
        int bottom = Math.Max((int)(place.Min.Y * side), 0), top = Math.Min((int)(place.Max.Y * side), side - 1);
        for (int y = bottom; y <= top; y++)
        {
            for (int x = left; x <= right; x++)
            {
                if (_cells[y * side + x] > box.Min.Y + GroundTolerance)
                    return false;
            }
        }
        return true;
    }

    private static void ToHeights(ReadOnlySpan<float> pixels, Span<float> heights, Vector2 heightScale)
    {
        for (int i = 0; i < pixels.Length; i++)
        {
            // The bits of a float are close to its logarithm: the height is at most a centimetre too high, and found many times faster.
            float halvings = 127 - BitConverter.SingleToInt32Bits(pixels[i]) * (1f / (1 << 23));
            heights[i] = heightScale.X + halvings / heightScale.Y;
        }
    }

    private float HighestIn(int left, int bottom)
    {
        float highest = float.MinValue;
        for (int y = bottom; y < bottom + Cell; y++)
        {
            for (int x = left; x < left + Cell; x++)
                highest = MathF.Max(highest, this[x, y]);
        }
        return highest;
    }
}

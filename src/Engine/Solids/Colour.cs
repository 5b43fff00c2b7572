/*
 * Holds a colour as four bytes; blending works on each channel alone, alpha included, and rounds
 * back to bytes.
 */
using System.Numerics;

namespace Keepshore.Engine.Solids;

/// <summary>A colour with alpha. A number 0xRRGGBB converts to an opaque one.</summary>
public readonly record struct Colour(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Colour White = new(255, 255, 255);
    public static readonly Colour Black = new(0, 0, 0);
    public static readonly Colour Clear = new(0, 0, 0, 0);

    /// <summary>
    /// Each cast keeps the lowest eight bits, so 0xFF8000 gives 255, 128, 0.
    /// </summary>
    public Colour(uint rgb) : this((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb)
    {
    }

    public static implicit operator Colour(uint rgb) => new(rgb);

    /// <summary>
    /// The cast truncates, so .5 is added to round: .5 gives 128.
    /// </summary>
    public Colour WithAlpha(float alpha) => this with { A = (byte)Math.Clamp(alpha * 255 + .5f, 0, 255) };

    public static Colour Mix(Colour from, Colour to, float share)
    {
        return new Colour(MixByte(from.R, to.R), MixByte(from.G, to.G), MixByte(from.B, to.B), MixByte(from.A, to.A));

        // A share beyond 1 overshoots until the clamp: 100 to 200 at 2 gives 255.
        byte MixByte(byte a, byte b) => (byte)Math.Clamp(a + (b - a) * share + .5f, 0, 255);
    }

    public Vector4 ToVector() => new Vector4(R, G, B, A) / 255;
}

using System.Numerics;

namespace Keepshore.Engine.Solids;

/// <summary>A colour as designers write it: 0xRRGGBB, or four bytes with alpha.</summary>
public readonly record struct Colour(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Colour White = new(255, 255, 255);
    public static readonly Colour Black = new(0, 0, 0);
    public static readonly Colour Clear = new(0, 0, 0, 0);

    public Colour(uint rgb) : this((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb)
    {
    }

    public static implicit operator Colour(uint rgb) => new(rgb);

    public Colour WithAlpha(float alpha) => this with { A = (byte)Math.Clamp(alpha * 255 + .5f, 0, 255) };

    public static Colour Mix(Colour from, Colour to, float share)
    {
        return new Colour(One(from.R, to.R), One(from.G, to.G), One(from.B, to.B), One(from.A, to.A));

        byte One(byte a, byte b) => (byte)Math.Clamp(a + (b - a) * share + .5f, 0, 255);
    }

    public Vector4 ToVector() => new Vector4(R, G, B, A) / 255;
}

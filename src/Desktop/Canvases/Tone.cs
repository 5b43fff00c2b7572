using Keepshore.Engine.Solids;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>Changes the colours of a picture: turns them grey if required, and multiplies them by a tint.</summary>
internal readonly record struct Tone(Colour Tint, bool IsGrey = false)
{
    public SKColor Of(Colour colour)
    {
        if (IsGrey)
        {
            float light = colour.R * .3f + colour.G * .59f + colour.B * .11f;
            byte grey = (byte)(light * .7f + 45);
            colour = new Colour(grey, grey, grey, colour.A);
        }
        return new SKColor(Multiply(colour.R, Tint.R), Multiply(colour.G, Tint.G), Multiply(colour.B, Tint.B), colour.A);

        static byte Multiply(byte channel, byte tint) => (byte)((channel * tint + 127) / 255);
    }

    /// <summary>Returns the same change as a filter, for pictures that are already rendered.</summary>
    public SKColorFilter? Filter()
    {
        if (!IsGrey && Tint == Colour.White)
            return null;
        var tint = Tint.ToVector();
        Span<float> matrix = stackalloc float[20];
        for (int i = 0; i < 3; i++)
        {
            // Nearly the same grey as in Of: .21 is .3 * .7, and .17 is about 45 / 255.
            if (IsGrey)
            {
                matrix[i * 5] = .21f * tint[i];
                matrix[i * 5 + 1] = .41f * tint[i];
                matrix[i * 5 + 2] = .08f * tint[i];
                matrix[i * 5 + 4] = .17f * tint[i];
            }
            else
                matrix[i * 6] = tint[i];
        }
        matrix[18] = 1;
        return SKColorFilter.CreateColorMatrix(matrix);
    }
}

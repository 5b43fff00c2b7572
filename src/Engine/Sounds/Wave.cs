namespace Keepshore.Engine.Sounds;

/// <summary>One period of a tone, given by the strength of its harmonics.</summary>
public sealed class Wave
{
    private const int Size = 2048;

    public static readonly Wave Sine = new(1);
    public static readonly Wave Soft = new(1, .28f, .11f, .04f);
    public static readonly Wave Strings = new(1, .5f, .33f, .25f, .2f, .16f, .14f, .12f, .1f, .09f, .08f, .07f);

    private readonly float[] _table = new float[Size + 1];

    public Wave(params ReadOnlySpan<float> harmonics)
    {
        for (int i = 0; i <= Size; i++)
        {
            for (int n = 0; n < harmonics.Length; n++)
                _table[i] += harmonics[n] * MathF.Sin(MathF.Tau * i * (n + 1) / Size);
        }
    }

    /// <param name="phase">At least 0 and less than 1.</param>
    public float At(float phase)
    {
        float position = phase * Size;
        int left = (int)position;
        return _table[left] + (_table[left + 1] - _table[left]) * (position - left);
    }
}

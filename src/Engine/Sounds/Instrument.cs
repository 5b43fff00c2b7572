namespace Keepshore.Engine.Sounds;

/// <summary>Voices that sound together for each note.</summary>
public sealed class Instrument(params Voice[] voices)
{
    public IReadOnlyList<Voice> Voices => voices;
}

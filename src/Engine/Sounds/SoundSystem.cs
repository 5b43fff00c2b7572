using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;

namespace Keepshore.Engine.Sounds;

/// <summary>Advances all sources. Sound follows real time, independent of the clock's scale.</summary>
public sealed class SoundSystem(Scene scene)
{
    /// <summary>Maximum number of audible sources with the same clip; more would only sound harsh.</summary>
    private const int MaxAudible = 4;

    private readonly LiveSet<SoundSource> _sources = scene.Live<SoundSource>();

    /// <summary>Pauses all sound. A source started during the pause begins after it.</summary>
    public bool IsPaused { get; set; }

    public void Step()
    {
        foreach (var source in _sources)
        {
            if (source.IsNew)
            {
                source.IsNew = false;
                source.IsMuted = CountAudible(source) >= MaxAudible;
            }
            if (!IsPaused)
                source.Advance(Clock.StepLength);
        }
    }

    private int CountAudible(SoundSource like)
    {
        int count = 0;
        foreach (var source in _sources)
        {
            if (source != like && source is { IsPlaying: true, IsMuted: false, IsNew: false } && source.Clip == like.Clip)
                count++;
        }
        return count;
    }
}

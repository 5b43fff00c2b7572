using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Sounds;

/// <summary>Keeps the time of all sources. Sound follows real time, whatever the clock's scale is.</summary>
public sealed class SoundSystem(Scene scene)
{
    /// <summary>More of the same clip at once only make it harsh.</summary>
    private const int MostEqual = 4;

    private readonly LiveSet<SoundSource> _sources = scene.Live<SoundSource>();

    /// <summary>Holds all sound. What is started meanwhile begins when it goes on.</summary>
    public bool IsPaused { get; set; }

    public void Step()
    {
        foreach (var source in _sources)
        {
            if (source.IsNew)
            {
                source.IsNew = false;
                source.IsMuted = CountHeard(source) >= MostEqual;
            }
            if (!IsPaused)
                source.Advance(Clock.StepLength);
        }
    }

    private int CountHeard(SoundSource like)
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
